/*
 * Keeps a fixed number of star slots and one mesh with room for all of them, so a new flash needs
 * no new mesh. The constructor sets the triangles once. Go counts the slots down, lets Somewhere
 * refill a spent one when a flash is due, and calls Draw while a star is alive. Draw then rewrites
 * only places and colours in the mesh.
 */
namespace DuridaRuvir;

/// <summary>Cameras that flash in the stands: short stars, in the stand behind the goal or at the far end, whichever is seen.</summary>
internal sealed class Flashes
{
    private const int Most = 10, Points = 8;
    private const float Secs = 0.11f;
    /// <summary>Half the width of a star near by and far off, and of the narrow part between its rays.</summary>
    private const float Near = 0.85f, Far = 1.5f, Waist = 0.36f;

    private readonly Mesh _mesh;
    private readonly MeshRenderer _renderer;
    private readonly (float Left, Vector3 Place, float Size)[] _stars = new (float, Vector3, float)[Most];
    private Dice _dice = new(23);
    /// <summary>
    /// Flashes owed, counted in fractions; each new star takes 1 away.
    /// </summary>
    private float _due;

    public Flashes(Node stadium)
    {
        const int corners = Most * (Points + 1);
        // Draw moves the corners without touching the bounds, so these are wide enough from the
        // start.
        var all = new Vector3(1000);
        _mesh = new Mesh
        {
            Name = "flashes", Positions = new Vector3[corners], Colors = new uint[corners], Bounds = (-all, all),
            Normals = [.. Enumerable.Repeat(Vector3.UnitY, corners)],
            Indices = [.. Enumerable.Range(0, Most * Points).SelectMany(static i =>
                (int[])[Star(i / Points), Star(i / Points) + 1 + i % Points, Star(i / Points) + 1 + (i + 1) % Points])],
        };
        _renderer = stadium.Add("Flashes").Add<MeshRenderer>(r =>
            (r.Mesh, r.Enabled, r.Material) =
                (_mesh, false, new Material { Name = "flashes", Shading = Shading.Glow, Fog = false, DoubleSided = true, Order = 1 }));

        // Index of a star's middle; its eight rim corners follow. Triangle 15 belongs to star 1
        // and joins 9, 17 and 10, which closes the ring.
        static int Star(int i) => i * (Points + 1);
    }

    /// <param name="dt">While no time passes the picture stays as it is.</param>
    /// <param name="aSecond">So many new ones.</param>
    public void Go(float dt, float aSecond)
    {
        if (dt <= 0) return;
        // The random factor from 0 to 2 varies the gaps between flashes. A rate of 0 also drops
        // what is still owed.
        _due = aSecond > 0 ? _due + aSecond * dt * _dice.Next(0, 2) : 0;
        bool any = false;
        for (int i = 0; i < Most; i++)
        {
            ref var star = ref _stars[i];
            star.Left -= dt;
            if (star.Left <= 0 && _due >= 1)
            {
                _due--;
                star = Somewhere(StadiumView.Scene()?.Node.Forward.Z > 0);
            }
            any |= star.Left > 0;
        }
        // With all slots busy the debt could pile up and come out later as a burst, so at most one
        // flash is carried over.
        _due = Math.Min(_due, 1);
        _renderer.Enabled = any;
        if (any) Draw();
    }

    private (float, Vector3, float) Somewhere(bool farEnd)
    {
        if (farEnd) return (Secs, new(_dice.Next(-10, 34), _dice.Next(2.6f, 8), 112), Far);
        // The height is drawn first because the depth follows from it: the star has to lie just
        // before the row at that height.
        float y = _dice.Next(3.2f, 9.6f);
        return (Secs, new(_dice.Next(-14, 14), y, GoalEnd.Before(y)), Near);
    }

    private void Draw()
    {
        for (int i = 0, at = 0; i < Most; i++)
        {
            var (left, place, size) = _stars[i];
            // The root keeps a star bright for longer: with a quarter of its time left it still
            // has half its light.
            float part = Math.Clamp(left / Secs, 0, 1), light = MathF.Sqrt(part);
            _mesh.Colors[at] = new Color(light, light, light).Packed | 0xFF000000;
            _mesh.Positions[at++] = Metres.ToUnits(place);
            for (int k = 0; k < Points; k++)
            {
                var (s, c) = MathF.SinCos(k * 2 * MathF.PI / Points);
                // A spent star shrinks to a point, so it shows nothing while others in the same
                // mesh still burn.
                float ray = part <= 0 ? 0 : k % 2 == 0 ? size : size * Waist;
                _mesh.Positions[at++] = Metres.ToUnits(place + new Vector3(c * ray, s * ray, 0));
            }
        }
        _mesh.Version++;
    }
}
