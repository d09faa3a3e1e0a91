/*
 * Builds the "Stadium/Cricket" template: one strip mesh, which also holds the lines and the rope,
 * and one wicket mesh that both ends share. Meshes are made once, on first use, and measured in
 * metres; nodes and colliders count two units to the metre. Put hangs a mesh on a scaled child, so
 * the nodes above keep a scale of 1.
 */
namespace DuridaRuvir;

/// <summary>What makes the stadium a ground for bat and ball: the strip with its lines, three stumps at both ends, and the rope.</summary>
internal static class GroundArt
{
    /// <summary>Metres from the batsman's stumps to the bowler's, as the game has them: 40 units.</summary>
    private const float Length = 20;
    private const float Line = 0.05f, High = 0.012f, Stump = 0.71f;
    private static readonly Lazy<Mesh> Strip = new(BuildStrip), Wicket = new(BuildWicket);

    /// <summary>"Stumps1" are the batsman's.</summary>
    [Template("Stadium/Cricket")]
    private static Node Build()
    {
        var root = new Node("Ground");
        Put("Strip", Strip.Value, false);
        for (int end = 0; end < 2; end++)
        {
            var stumps = root.Add($"Stumps{end + 1}");
            stumps.LocalPosition = new Vector3(0, 0, 2 * Length * end);
            // In units, on the unscaled node: 2 * 0.71 high with its centre at 0.71, so it stands
            // on the ground.
            stumps.Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0, Stump, 0), new Vector3(0.46f, 2 * Stump, 0.08f)));
            Put("Picture", Wicket.Value, true, stumps);
        }
        return root;

        void Put(string name, Mesh mesh, bool shadow, Node? under = null) => (under ?? root).Add(name, n =>
        {
            n.LocalScale = new Vector3(Doll.Scale);
            n.Add<MeshRenderer>(r => (r.Mesh, r.Material, r.CastsShadow) = (mesh, new Material { Name = "cricket" }, shadow));
        });
    }

    private static Mesh BuildStrip()
    {
        // Each layer lies a little higher than the one below, at 0.012, 0.0156 and 0.024, so that
        // they do not flicker through each other.
        var s = new Solid();
        s.Paint(0xC9A86A);
        Flat(3.05f, 22.5f, 0, Length / 2, High);
        s.Paint(0xBD9B5E);
        foreach (float z in (ReadOnlySpan<float>)[1.9f, Length - 1.9f]) Flat(1.5f, 3, 0, z, 1.3f * High);
        s.Paint(0xF4F7FF);
        // d points to the other end: the second line lies at 1.22 before the batsman and at 20 -
        // 1.22 = 18.78 before the bowler.
        foreach (var (z, d) in (ReadOnlySpan<(float, float)>)[(0, 1), (Length, -1)])
        {
            Flat(2.64f, Line, 0, z, 2 * High);
            Flat(3.66f, Line, 0, z + 1.22f * d, 2 * High);
            foreach (float side in (ReadOnlySpan<float>)[-1.32f, 1.32f]) Flat(Line, 2.44f, side, z, 2 * High);
        }
        s.At(0, 0.04f, 28, 90).Torus(82, 0.09f, 5, 120);
        return s.Build("strip");

        void Flat(float w, float d, float x, float z, float y)
        {
            (w, d) = (w / 2, d / 2);
            // The corners go round so that the face looks up; turned about, it would look into the
            // ground.
            s.At(x, y, z).Quad(new(-w, 0, d), new(w, 0, d), new(w, 0, -d), new(-w, 0, -d));
        }
    }

    private static Mesh BuildWicket()
    {
        var s = new Solid();
        // The outer edges are at 0.096 + 0.019 = 0.115 from the middle, 0.23 across, which is the
        // 0.46 units of the collider.
        for (int i = -1; i <= 1; i++)
            s.Paint(0xFFD21E).At(i * 0.096f, 0, 0).Loft(8, 2, new(0, 0.019f, 0.019f), new(Stump - 0.02f, 0.019f, 0.019f),
                new(Stump, 0.014f, 0.014f));
        foreach (float x in (ReadOnlySpan<float>)[-0.052f, 0.052f]) s.Paint(0xFFF0A8).At(x, Stump + 0.006f, 0).Box(0.1f, 0.018f, 0.02f);
        return s.Build("stumps");
    }
}
