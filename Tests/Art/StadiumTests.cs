/*
 * Loads the stadium with the opening scene or in a game mode, sorts its solid triangles by the
 * plane they lie in, and fails where two of them cover the same spot. The planes are the keys of a
 * dictionary, so that only triangles filed under one key are compared. Each is flattened to two
 * axes lying in its plane, and Overlap then clips one triangle by the other to get the area they
 * share.
 */
using DuridaRuvir;

namespace Tests;

public class StadiumTests
{
    /// <summary>
    /// Middle is in world metres and serves the message; A, B and C are the corners on the two axes
    /// of the plane, also in metres, and mean something only beside faces of the same plane.
    /// </summary>
    private readonly record struct Face(string Name, uint Color, Vector3 Middle, Vector2 A, Vector2 B, Vector2 C)
    {
        public Vector2 Min => Vector2.Min(A, Vector2.Min(B, C));
        public Vector2 Max => Vector2.Max(A, Vector2.Max(B, C));
    }

    /// <summary>
    /// Of two colours in one plane now the one wins and now the other, and on each card differently: a wall flickers as the camera moves.
    /// </summary>
    [Theory]
    [InlineData(GameMode.None)]
    [InlineData(GameMode.VuvodidOzavudUrovo)]
    [InlineData(GameMode.PenaltySaveTurbo)]
    public void No_two_faces_of_the_stadium_share_a_place(GameMode gm) => Fresh.Run(() =>
    {
        if (gm != GameMode.None) KickTests.Enter(gm);
        else Scenes.Load("Splash");
        Fresh.StepUntil(static () => StadiumView.Current is not null, 5);
        // What the camera does not need is left out.
        Fresh.Steps(5);
        var planes = new Dictionary<(int, int, int, int), List<Face>>();
        int faces = 0;
        foreach (var r in StadiumView.Current!.Node.GetAllBelow<MeshRenderer>())
        {
            if (r.Hidden || r.Mesh is not { } m || r.Material is { Blend: true } or { Color.A: < 1 } or { Shading: Shading.Glow })
                continue;
            var place = r.Node.LocalToWorld;
            for (int i = 0; i < m.TriangleCount * 3; i += 3)
            {
                // Takes the corner through the index list if there is one, then from the node's
                // space to the world and from units to metres.
                Vector3 At(int k) => Vector3.Transform(m.Positions[m.Indices?[i + k] ?? i + k], place) / Metres.Units;
                Vector3 a = At(0), b = At(1), c = At(2), n = Vector3.Normalize(Vector3.Cross(b - a, c - a));
                // The axes come from the normal alone, so that triangles of one plane get matching
                // coordinates. The world's Y axis serves unless the normal nearly follows it,
                // where the cross product would shrink towards zero; then X does.
                var right = Vector3.Normalize(Vector3.Cross(MathF.Abs(n.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX, n));
                var up = Vector3.Cross(n, right);
                var face = new Face(r.Node.Name, m.Colors[m.Indices?[i] ?? i], (a + b + c) / 3, On(a), On(b), On(c));
                // Less than a millimetre apart is one plane. Only what faces the same way is seen together.
                int x = (int)MathF.Round(n.X * 500), y = (int)MathF.Round(n.Y * 500), z = (int)MathF.Round(n.Z * 500);
                // The distance of the plane from the origin, in whole millimetres. Filing under
                // this number and the next joins neighbours that rounding parts: 2.0004 m goes to
                // 2000 and 2001, 2.0011 m to 2001 and 2002, and they meet in 2001. Two with the
                // same number meet twice and are then listed twice.
                int away = (int)MathF.Floor(Vector3.Dot(n, a) * 1000);
                for (int k = 0; k < 2; k++)
                {
                    if (!planes.TryGetValue((x, y, z, away + k), out var list)) planes[(x, y, z, away + k)] = list = [];
                    list.Add(face);
                }
                faces++;

                Vector2 On(Vector3 p) => new(Vector3.Dot(p, right), Vector3.Dot(p, up));
            }
        }
        // Without this the test would pass on a stadium that was not found or whose meshes were
        // all skipped.
        Assert.True(faces > 1000, $"{faces} faces");
        var shared = new List<string>();
        foreach (var list in planes.Values)
            for (int i = 0; i < list.Count; i++)
                for (int k = 0; k < i; k++)
                {
                    var (a, b) = (list[i], list[k]);
                    // Overlap between faces of one node and one colour is allowed, as is a shared
                    // area of up to 0.1 m².
                    if ((a.Color, a.Name) != (b.Color, b.Name) && Overlap(a, b) is > 0.1f and var area)
                        shared.Add($"{a.Name} at {a.Middle} and {b.Name} at {b.Middle}: {area} m²");
                }
        Assert.True(shared.Count == 0, $"{shared.Count}:\n{string.Join('\n', shared.Take(20))}");
    });

    /// <summary>The area of what two triangles have in common.</summary>
    private static float Overlap(in Face a, in Face b)
    {
        // Boxes that only touch count as apart, which spares most pairs the clipping.
        if (a.Max.X <= b.Min.X || b.Max.X <= a.Min.X || a.Max.Y <= b.Min.Y || b.Max.Y <= a.Min.Y) return 0;
        List<Vector2> left = [a.A, a.B, a.C];
        Vector2[] cutter = [b.A, b.B, b.C];
        // 1 or -1 by the way the cutter's corners run, so that inside is positive for either.
        float turn = MathF.Sign(Cross(b.B - b.A, b.C - b.A));
        for (int i = 0; i < 3 && left.Count > 0; i++)
        {
            var (from, along) = (cutter[i], cutter[(i + 1) % 3] - cutter[i]);
            var kept = new List<Vector2>();
            for (int k = 0; k < left.Count; k++)
            {
                var (p, q) = (left[k], left[(k + 1) % left.Count]);
                // Positive on the inner side of the cutter's edge. Where the signs differ, the
                // crossing lies at inP / (inP - inQ) of the way: with 3 and -1 at three quarters.
                // The divisor cannot be zero there.
                float inP = turn * Cross(along, p - from), inQ = turn * Cross(along, q - from);
                if (inP >= 0) kept.Add(p);
                if (inP >= 0 != inQ >= 0) kept.Add(Vector2.Lerp(p, q, inP / (inP - inQ)));
            }
            left = kept;
        }
        float area = 0;
        // The cross products of neighbouring corners add up to twice the area, negative if they
        // run clockwise, hence the absolute value below.
        for (int i = 0; i < left.Count; i++) area += Cross(left[i], left[(i + 1) % left.Count]) / 2;
        return MathF.Abs(area);
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
