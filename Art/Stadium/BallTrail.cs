namespace DuridaRuvir;

/// <summary>
/// A streak of light behind a fast ball: a ribbon through the places of its last moments, its broad side to the camera. Each piece shines
/// as the ball was fast there, so that the streak runs into a ball that is stopped.
/// </summary>
internal sealed class BallTrail : Component
{
    private const float Secs = 0.20f, Width = 0.21f, EndWidth = 0.15f, Strength = 0.8f;
    /// <summary>Metres a second from which it begins to show, and is whole; at the last the ball was put somewhere.</summary>
    private const float Shows = 6, Whole = 14, Put = 80;
    private const int Parts = 9, Kept = 48;
    private static readonly Color Ball = Color.Rgb(0xFFF3D0), End = Color.Rgb(0x2F49FF);

    private readonly (double Time, Vector3 Place)[] _way = new (double, Vector3)[Kept];
    private readonly Vector3[] _at = new Vector3[Parts + 1];
    /// <summary>The newest one, and how many there are.</summary>
    private int _last, _count;
    private Mesh _mesh = null!;
    private MeshRenderer _renderer = null!;
    private readonly Action _follow;

    public BallTrail() => _follow = Follow;

    public static void AddTo(Node ball) => ball.Add("Trail").Add<BallTrail>();

    protected override void Wake()
    {
        const int corners = 3 * (Parts + 1);
        var far = new Vector3(1000);
        _mesh = new Mesh
        {
            Name = "trail", Positions = new Vector3[corners], Colors = new uint[corners], Bounds = (-far, far),
            Normals = [.. Enumerable.Repeat(Vector3.UnitY, corners)],
            Indices = [.. Enumerable.Range(0, Parts).SelectMany(static i => (int[])
                [3 * i, 3 * i + 1, 3 * i + 4, 3 * i, 3 * i + 4, 3 * i + 3,
                    3 * i + 1, 3 * i + 2, 3 * i + 5, 3 * i + 1, 3 * i + 5, 3 * i + 4])],
        };
        _renderer = Node.Add<MeshRenderer>(r =>
            (r.Mesh, r.Enabled, r.Material) =
                (_mesh, false, new Material { Name = "trail", Shading = Shading.Glow, Fog = false, DoubleSided = true, Order = 1 }));
    }

    /// <summary>The last kick's streak may have been left standing in the air: the ball was hidden in full flight.</summary>
    protected override void WhenEnabled() => (_count, _renderer.Enabled) = (0, false);

    protected override void LateUpdate()
    {
        if (Time.DeltaTime > 0) World.OncePlaced(_follow);
    }

    /// <summary>Not before the ball has rolled on: its turn would carry the ribbon along.</summary>
    private void Follow()
    {
        Remember(Node.Parent!.Position);
        bool shines = false;
        for (int i = 0; i <= Parts; i++)
        {
            _at[i] = At(Time.GameTime - Secs * i / Parts);
            shines |= i > 0 && Light(i) > 0;
        }
        _renderer.Enabled = shines;
        if (shines) Lay(StadiumView.Scene()?.Node.Position ?? default);
    }

    private void Remember(Vector3 place)
    {
        var before = _way[_last];
        if (_count > 0 && Vector3.Distance(place, before.Place) > Put * Metres.Units * Math.Max(1e-4, Time.GameTime - before.Time))
            _count = 0;
        // On a fast display the newest place moves along until it is due.
        int older = (_last + Kept - 1) % Kept;
        if (_count < 2 || before.Time - _way[older].Time > 1.1 * Secs / Kept) _last = (_last + 1) % Kept;
        else _count--;
        _way[_last] = (Time.GameTime, place);
        _count = Math.Min(Kept, _count + 1);
    }

    /// <summary>Where the ball was; before the first place that is known, there.</summary>
    private Vector3 At(double time)
    {
        var later = _way[_last];
        for (int i = 1; i < _count; i++)
        {
            var before = _way[(_last + Kept - i) % Kept];
            if (before.Time <= time)
                return Vector3.Lerp(before.Place, later.Place, (float)Math.Clamp((time - before.Time) / (later.Time - before.Time), 0, 1));
            later = before;
        }
        return later.Place;
    }

    /// <summary>Of the piece that ends there, 0 to 1.</summary>
    private float Light(int i) => Math.Clamp(
        (Vector3.Distance(_at[i], _at[i - 1]) / Metres.Units / (Secs / Parts) - Shows) / (Whole - Shows), 0, 1);

    private void Lay(Vector3 eye)
    {
        // Its places are the world's, however the ball rolls and however small it is.
        float size = Node.Parent!.LossyScale.X;
        (Node.Position, Node.Rotation, Node.LocalScale) = (default, Quaternion.Identity, new Vector3(1 / size));
        var side = Vector3.UnitX;
        for (int i = 0; i <= Parts; i++)
        {
            float k = 1 - (float)i / Parts;
            var across = Vector3.Cross(_at[Math.Min(i + 1, Parts)] - _at[Math.Max(i - 1, 0)], eye - _at[i]);
            if (across.LengthSquared() > 1e-6f) side = Vector3.Normalize(across);
            var half = side * (size * Width / 2 * Metres.Units * Mathx.Lerp(EndWidth, 1, k));
            (_mesh.Positions[3 * i], _mesh.Positions[3 * i + 1], _mesh.Positions[3 * i + 2]) = (_at[i] - half, _at[i], _at[i] + half);
            // Dark where it ends, too: at the foot that has just struck the ball.
            float light = Strength * k * Math.Min(Light(Math.Max(1, i)), Light(Math.Min(i + 1, Parts)));
            _mesh.Colors[3 * i + 1] = (Color.Lerp(End, Ball, k * k) * new Color(light, light, light)).Packed | 0xFF000000;
        }
        _mesh.Version++;
    }
}
