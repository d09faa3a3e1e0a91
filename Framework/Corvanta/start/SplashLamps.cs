namespace DuridaRuvir;

/// <summary>The floodlights of the backdrop, lit one row after the other from the left as the loading goes on.</summary>
public sealed class SplashLamps : Component
{
    private const int Rows = 7;
    private static readonly Color Dark = new(0.2f, 0.25f, 0.6f);

    private readonly List<(MeshRenderer Renderer, Mesh Whole)> _lights = [];
    private MeshRenderer? _off;
    private int _lit = -1;

    /// <summary>Rows stand in these meshes one after the other, from the left.</summary>
    protected override void Wake()
    {
        foreach (var name in (ReadOnlySpan<string>)["Bulbs", "Halos", "RoofShafts"])
            if (Node.Find(name)?.Get<MeshRenderer>() is { Mesh: { } mesh } r) _lights.Add((r, mesh));
        if (_lights.Count == 0) return;
        var off = _lights[0].Renderer.Node.Add("Off");
        _off = off.Add<MeshRenderer>(r =>
            r.Material = new Material { Name = "lamps off", Shading = Shading.Flat, Fog = false, Color = Dark });
        Light(0);
    }

    /// <summary>0 none, 1 all.</summary>
    public void Light(float share)
    {
        int lit = (int)MathF.Round(Math.Clamp(share, 0, 1) * Rows);
        if (lit == _lit || _off is null) return;
        _lit = lit;
        foreach (var (renderer, whole) in _lights)
        {
            renderer.Enabled = lit > 0;
            renderer.Mesh = lit == Rows ? whole : Part(whole, 0, lit);
        }
        _off.Enabled = lit < Rows;
        _off.Mesh = Part(_lights[0].Whole, lit, Rows);
    }

    private static Mesh Part(Mesh m, int from, int to)
    {
        int[] all = m.Indices ?? [.. Enumerable.Range(0, m.Positions.Length)];
        return new Mesh { Name = $"{m.Name} {from}-{to}", Positions = m.Positions, Normals = m.Normals, Colors = m.Colors, Uv = m.Uv,
            Indices = all[(all.Length * from / Rows)..(all.Length * to / Rows)] };
    }
}
