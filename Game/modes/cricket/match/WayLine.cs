/*
 * Draws the sampled way of the ball as two crossed bands in one mesh. Wake builds it once for a
 * fixed number of points, with indices that stay as they are; LateUpdate then only moves the
 * corners.
 */
namespace DuridaRuvir;

/// <summary>Draws the way of a ball that is looked at again: a band and one across it, so that it is seen from everywhere.</summary>
public sealed class WayLine : Component
{
    private const int Most = 256, Corners = 4;

    public float width = 0.12f;
    public Material material = new() { Name = "way", Shading = Shading.Flat, Fog = false, DoubleSided = true, OnTop = true, Order = 9 };
    private Mesh mesh = null!;
    private MeshRenderer lines = null!;

    protected override void Wake()
    {
        // The positions are still zero here, so the bounds are given by hand, wide enough for
        // where the corners go later.
        var far = new Vector3(1000);
        mesh = new Mesh
        {
            Name = "way", Positions = new Vector3[Corners * Most], Normals = [.. Enumerable.Repeat(Vector3.UnitY, Corners * Most)],
            Colors = [.. Enumerable.Repeat(Color.White.Packed, Corners * Most)], Bounds = (-far, far),
            Indices = [.. Enumerable.Range(0, Most - 1).SelectMany(static i => Band(Corners * i).Concat(Band(Corners * i + 2)))],
        };
        lines = Node.Add<MeshRenderer>(r => (r.Mesh, r.Material, r.Enabled) = (mesh, material, false));

        // Two triangles join a pair of corners to the same pair of the next point, 4 further on: a
        // = 0 gives 0, 1, 5 and 0, 5, 4.
        static int[] Band(int a) => [a, a + 1, a + Corners + 1, a, a + Corners + 1, a + Corners];
    }

    protected override void LateUpdate()
    {
        var way = InPlay.Ball.SampleWay();
        lines.Enabled = way.Count > 1;
        if (!lines.Enabled) return;
        Vector3 side = new(width / 2, 0, 0), up = new(0, width / 2, 0);
        for (int i = 0; i < Most; i++)
        {
            // Points past the end repeat the last one, so the spare quads shrink to nothing.
            var at = way[Math.Min(i, way.Count - 1)];
            (mesh.Positions[Corners * i], mesh.Positions[Corners * i + 1]) = (at - side, at + side);
            (mesh.Positions[Corners * i + 2], mesh.Positions[Corners * i + 3]) = (at - up, at + up);
        }
        mesh.Version++;
    }
}
