/*
 * Builds a fixed test scene of lights, camera, ground, one box and a line of text. Layout,
 * registered under the scene name Gallery, adds one node for each of these and fills it in a
 * callback. Set writes a light's values in one call, and Box makes the meshes in code, so both
 * solids share one routine.
 */
namespace DuridaRuvir;

/// <summary>Everything the engine draws, on one page.</summary>
internal static class Gallery
{
    [Scene("Gallery")]
    private static void Layout(Scene scene)
    {
        scene.Add("Lights", static n =>
        {
            n.Add<Light>().Set(hemisphere: true, 0x8FA4FF, 0.493f, ground: 0x6787B4);
            n.Add<Light>().Set(false, 0xFFF6E4, 0.732f, new Vector3(6, 10, 7));
            n.Add<Light>().Set(false, 0xE8EDFF, 0.286f, new Vector3(-5, 2.5f, 9));
            n.Add<Light>().Set(false, 0xCFE0FF, 0.271f, new Vector3(0, -8, 5));
            n.Add<Light>().Set(false, 0x9DB4FF, 0.637f, new Vector3(-5, 7, -9));
        });
        Graphics.Shadows = [new(new Vector3(0.62f, 1, 0.55f), Color.Rgb(0x041B2E, 0.19f)), new(new Vector3(-0.62f, 1, 0.55f), Color.Rgb(0x041B2E, 0.19f))];
        scene.Add("Camera", static n =>
        {
            // The position comes first, because LookAt turns the node from where it stands.
            n.LocalPosition = new Vector3(0, 12, 60);
            n.LookAt(new Vector3(0, 5, 0));
            var c = n.Add<Camera>();
            c.FieldOfView = 30;
            c.Sky = new Sky(Color.Rgb(0x070A26), Color.Rgb(0x141B5C), Color.Rgb(0x3B4BC4));
            c.Fog = new Fog(Color.Rgb(0x27349A), 120, 600);
        });
        scene.Add("Ground", static n =>
        {
            var r = n.Add<MeshRenderer>();
            r.Mesh = Box("ground", new Vector3(200, 0.01f, 100), 0x1B9160);
        });
        scene.Add("Box", static n =>
        {
            // Box centres its mesh on the node, so half the height of 6 puts the bottom at y = 0.
            n.LocalPosition = new Vector3(4, 3, 0);
            n.LocalEuler = new Vector3(0, 30, 0);
            var r = n.Add<MeshRenderer>();
            r.Mesh = Box("box", new Vector3(4, 6, 4), 0xFFD21E);
            r.CastsShadow = true;
        });
        scene.Add("Text", static n =>
        {
            n.LocalPosition = new Vector3(-6, 4, 0);
            n.LocalEuler = new Vector3(0, 180, 0);
            var t = n.Add<Text3D>();
            (t.Text, t.Size) = ("Goal 10", 3);
        });
    }

    /// <summary>
    /// Writes all five values: a hemisphere light called without a direction gets the zero vector,
    /// a directed one ground colour 0.
    /// </summary>
    private static void Set(this Light l, bool hemisphere, int color, float intensity, Vector3 direction = default, int ground = 0) =>
        (l.Hemisphere, l.Color, l.Intensity, l.Direction, l.Ground) = (hemisphere, Color.Rgb(color), intensity, direction, Color.Rgb(ground));

    private static Mesh Box(string name, Vector3 size, int rgb)
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        for (int axis = 0; axis < 3; axis++)
            for (int side = -1; side <= 1; side += 2)
            {
                // Side is in v as well as n, so u × v equals n on both sides and the corners keep
                // one winding seen from outside.
                Vector3 n = default, u = default, v = default;
                n[axis] = side;
                u[(axis + 1) % 3] = 1;
                v[(axis + 2) % 3] = side;
                Vector3[] c = [n - u - v, n + u - v, n + u + v, n - u + v];
                // Corners lie at ±1, so size (4, 6, 4) gives ±2, ±3, ±2. Faces share no vertices,
                // 36 in all, which keeps each normal flat.
                foreach (int i in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]) { positions.Add(c[i] * size / 2); normals.Add(n); }
            }
        return new Mesh { Name = name, Positions = [.. positions], Normals = [.. normals], Colors = [.. positions.Select(_ => Color.Rgb(rgb).Packed)] };
    }
}
