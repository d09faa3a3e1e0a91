/*
 * Builds the gallery's 3D stage from code alone: lights, ground shadows, two cameras and a set of
 * objects that use different materials, clipping, particles and a skinned figure. Stage puts
 * everything into the scene it is given, but the shadows go to Graphics, outside the scene. Block
 * makes the meshes, Put places them and returns the renderer so that Stage can change its
 * material, and Figure joins two blocks into one mesh moved by two joints.
 */
namespace DuridaRuvir;

internal sealed partial class Gallery
{
    private static void Stage(Scene scene)
    {
        scene.Add("Lights", static n =>
        {
            n.Add<Light>(static l => (l.Hemisphere, l.Color, l.Ground, l.Intensity) = (true, Color.Rgb(0x8FA4FF),
                Color.Rgb(0x6787B4), 0.49f));
            foreach (var (rgb, power, from) in (ReadOnlySpan<(int, float, Vector3)>)[
                (0xFFF6E4, 0.73f, new(6, 10, 7)), (0xE8EDFF, 0.29f, new(-5, 2.5f, 9)),
                (0xCFE0FF, 0.27f, new(0, -8, 5)), (0x9DB4FF, 0.64f, new(-5, 7, -9))])
                n.Add<Light>(l => (l.Color, l.Intensity, l.Direction) = (Color.Rgb(rgb), power, from));
        });
        // Four directions, one shadow each. The two with a positive Z get 0.19, the other two
        // 0.14.
        Graphics.Shadows = [.. from v in (Vector3[])[new(0.62f, 1, 0.55f), new(-0.62f, 1, 0.55f), new(0.55f, 1, -0.7f),
            new(-0.55f, 1, -0.7f)]
            select new GroundShadow(v, Color.Rgb(0x041B2E, v.Z > 0 ? 0.19f : 0.14f))];

        scene.Add("Camera", static n =>
        {
            n.LocalPosition = new Vector3(12, 9, 44);
            n.LookAt(new Vector3(12, 5.5f, 0));
            n.Add<Camera>(static c =>
            {
                c.FieldOfView = 30;
                c.Sky = new Sky(Color.Rgb(0x070A26), Color.Rgb(0x141B5C), Color.Rgb(0x3B4BC4));
                c.Fog = new Fog(Color.Rgb(0x27349A), 60, 400);
            });
            // The same view in a mirror, in the window's upper right corner.
            n.Add<Camera>(static c =>
            {
                (c.Order, c.Viewport, c.InvertCulling, c.FieldOfView) = (1, new Rect(0.85f, 0.68f, 0.14f, 0.2f), true, 30);
                // The aspect is that of the small viewport in a 16 to 9 window: 2.24 / 1.8, about
                // 1.24. Scaling X by -1 mirrors the picture and with it the winding of the
                // triangles, which is why culling is inverted above; the two belong together.
                c.Projection = c.GetProjection(0.14f * 16 / (0.2f * 9)) * Matrix4x4.CreateScale(-1, 1, 1);
                c.Sky = new Sky(Color.Rgb(0x070A26), Color.Rgb(0x141B5C), Color.Rgb(0x3B4BC4));
            });
        });

        // The block is 0.1 thick and centred at -0.05, so its top lies at 0. The post, 9 high and
        // centred at 4.5, stands on it.
        Put(scene, "Ground", Block(new Vector3(300, 0.1f, 200), 0x1B9160), new Vector3(0, -0.05f, 0));
        var kit = new Material();
        kit.SetColor("_Clr1", Palette.Chalk);
        kit.SetColor("_Clr2", Palette.Blue);
        Figure(scene, kit);
        var post = Put(scene, "Post", Block(new Vector3(0.8f, 9, 0.8f), 0xFFFFFF), new Vector3(4, 4.5f, -4));
        post.Material = new Material { Color = Color.Rgb(0x00C389), Emission = 0.35f, Striped = true };
        post.CastsShadow = true;
        var glass = Put(scene, "Glass", Block(new Vector3(5, 4, 0.2f), 0x23B8FF), new Vector3(1, 3, 3));
        glass.Material = new Material { Blend = true, Color = Color.White.WithAlpha(0.5f) };
        Put(scene, "Glow", Block(new Vector3(0.4f, 12, 0.4f), 0x9DB4FF), new Vector3(-2, 6, -8)).Material =
            new Material { Shading = Shading.Glow, Color = Color.White.WithAlpha(0.5f) };

        scene.Add("Words", static n =>
        {
            n.LocalPosition = new Vector3(5, 9.5f, 2);
            n.LocalEuler = new Vector3(0, 180, 0);
            n.Add<Text3D>(static t => (t.Text, t.Size) = ("Goal 10", 2));
        });
        scene.Add("Clipped", static n =>
        {
            n.LocalPosition = new Vector3(5, 7.5f, 2);
            n.LocalEuler = new Vector3(0, 180, 0);
            // The softness is 1.5 across and 0 upwards, so the text fades only at the left and
            // right of the clip.
            n.Add<Panel>(static p => (p.Clip, p.Softness) = (new Rect(-3, -0.6f, 6, 2), new Vector2(1.5f, 0)));
            n.Add("text").Add<Text3D>(static t => (t.Text, t.Size) = ("Fades at its sides", 1.5f));
            n.Add<TextMeshExt>(static c => c.bSoftClipped = true);
        });
        scene.Add("Paper", static n => n.Add<Particles>(static p =>
        {
            (p.Items, p.Count, p.Gravity, p.Drag) = (new Particles.Particle[40], 40, new Vector3(0, -4, 0), 1.5f);
            // Places come from the index and not from dice, so the start is the same in each run.
            // Number 7 starts at X 13.3 % 12 - 4 = -2.7, Y 9 + 4.9 % 4 = 9.9 and Z 2.
            for (int i = 0; i < 40; i++)
                p.Items[i] = new Particles.Particle
                {
                    Position = new Vector3(i * 1.9f % 12 - 4, 9 + i * 0.7f % 4, i % 5), Size = new Vector2(0.25f, 0.5f),
                    Spin = new Vector3(3, i, 1), Life = 8,
                    Color = ((i % 3) switch { 0 => Palette.Sun, 1 => Palette.Chalk, _ => Palette.Flame }).Packed,
                };
        }));
    }

    /// <summary>Two joints, one mesh, and a clip that bows for ever.</summary>
    private static void Figure(Scene scene, Material kit)
    {
        // Each part is modelled about its own joint. The legs reach from -2 to 2 around the hips,
        // which the clip holds at 2, so the feet are at 0; the body reaches from 0 to 4 above the
        // spine, which sits 2 above the hips.
        Mesh legs = Block(new Vector3(2, 4, 1.6f), 0, slot: 2), body = Block(new Vector3(2.6f, 4, 2), 0, slot: 1, lift: 2);
        var both = new Mesh
        {
            Name = "figure",
            Positions = [.. legs.Positions, .. body.Positions], Normals = [.. legs.Normals, .. body.Normals],
            Colors = [.. legs.Colors, .. body.Colors],
            Bones = [.. legs.Positions.Select(static _ => (byte)0), .. body.Positions.Select(static _ => (byte)1)],
        };
        scene.Add("Figure", n =>
        {
            n.LocalPosition = new Vector3(-1.5f, 0, 0);
            var hips = n.Add("Hips");
            var spine = hips.Add("Spine");
            spine.LocalPosition = new Vector3(0, 2, 0);
            // The order of the joints is a contract: bone 0 in the mesh is the hips and 1 the
            // spine, and the animation's joints and the turns in each of the clip's keys follow
            // the same order.
            n.Add<MeshRenderer>(r => (r.Mesh, r.Material, r.Bones, r.CastsShadow) = (both, kit, [hips, spine], true));
            var upright = Quaternion.Identity;
            var turned = Quaternion.CreateFromYawPitchRoll(0.6f, 0, 0);
            var bow = Quaternion.CreateFromYawPitchRoll(0, 0.7f, 0.3f);
            n.Add<Animation>(a =>
            {
                a.Joints = [hips, spine];
                a.AddClip(new Clip
                {
                    Name = "bow", Length = 2, Loop = true, Times = [0, 1, 2], Hips = [new(0, 2, 0), new(0, 2, 0), new(0, 2, 0)],
                    Joints = [[turned, upright], [turned, bow], [turned, upright]],
                });
            }).Play("bow");
        });
    }

    private static MeshRenderer Put(Scene scene, string name, Mesh mesh, Vector3 place)
    {
        // The callback fills this in, so scene.Add has to run it before returning; callers use the
        // result at once.
        MeshRenderer made = null!;
        scene.Add(name, n =>
        {
            n.LocalPosition = place;
            made = n.Add<MeshRenderer>(r => r.Mesh = mesh);
        });
        return made;
    }

    /// <summary>
    /// Makes 36 corners, two triangles for each of six sides, with none shared, so that each side
    /// keeps its own flat normal. The lift moves the block up from its centre.
    /// </summary>
    private static Mesh Block(Vector3 size, int rgb, int slot = 255, float lift = 0)
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        for (int axis = 0; axis < 3; axis++)
            for (int side = -1; side <= 1; side += 2)
            {
                Vector3 n = default, u = default, v = default;
                n[axis] = side;
                u[(axis + 1) % 3] = 1;
                // V takes the sign of the side, so U cross V points outwards on both sides of an
                // axis and the triangles wind the same way seen from outside.
                v[(axis + 2) % 3] = side;
                foreach (var corner in (ReadOnlySpan<Vector3>)[n - u - v, n + u - v, n + u + v, n - u - v, n + u + v, n - u + v])
                {
                    positions.Add(corner * size / 2 + new Vector3(0, lift, 0));
                    normals.Add(n);
                }
            }
        // The top byte carries the slot in place of alpha, so a slot has to be within 0 to 255.
        // Slot 2 with colour 0, as for the legs, gives 0x02000000.
        uint color = Color.Rgb(rgb).Packed & 0xFFFFFF | (uint)slot << 24;
        return new Mesh { Name = "block", Positions = [.. positions], Normals = [.. normals], Colors = [.. positions.Select(_ => color)] };
    }
}
