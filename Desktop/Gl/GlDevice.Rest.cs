namespace DuridaRuvir;

/// <summary>
/// Most frames of a menu are like the one before. Then nothing is drawn, or only the interface over the kept picture of the scene: a
/// laptop's fans stay quiet. What has versions is noticed when it is sent to the card; the rest is compared.
/// </summary>
internal sealed unsafe partial class GlDevice
{
    private readonly Imprint _scene = new(), _interface = new();
    private bool _sent, _hasKept;

    /// <summary>The window lost its picture: the next frame is drawn, however still everything is.</summary>
    public bool Stale { get; set; } = true;

    private bool SceneRests(int samples, float share)
    {
        _scene.Add((Screen.Width, Screen.Height, samples, share, Quality.Shadows ? 1 : 0, Graphics.Shadows.Length));
        foreach (var light in Graphics.Shadows) _scene.Add((light.Towards, light.Color));
        for (int i = 0; i < Camera.Active.Count; i++)
        {
            var c = Camera.Active[i];
            _scene.Add((c.Viewport, c.LayerMask, c.Clears ? 1 : 0, c.InvertCulling ? 1 : 0, c.Sky is null ? 0 : 1));
            _scene.Add(ViewOf(c, Screen.Width * c.Viewport.Width / (Screen.Height * c.Viewport.Height)));
        }
        var all = Renderer.Active;
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i].Drawn is not GlPart { Count: > 0 } p) continue;
            var m = p.Material!;
            var mesh = all[i] as MeshRenderer;
            int marks = (m.Striped ? 1 : 0) | (mesh is { Hidden: true } ? 2 : 0) | (mesh is { Touches: true } ? 4
                : 0) | (mesh is { CastsShadow: true } ? 8 : 0);
            _scene.Add((p.First, p.Count, all[i].Node.Layer, m.Order, marks, TextureOf(p)));
        }
        bool rests = _scene.IsUnchanged() && !_sent;
        _sent = false;
        return rests;
    }

    private bool InterfaceRests(UIPainter painter)
    {
        _interface.Add(painter.Vertices);
        for (int i = 0; i < painter.Runs.Count; i++)
        {
            var run = painter.Runs[i];
            _interface.Add((run.FirstQuad, run.Quads, run.Page, run.Clip ?? default, run.Clip is null ? 0 : 1));
            if (run.Texture is { } t)
                _interface.Add((System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(t), t.Version, t.IsDestroyed ? 1 : 0));
        }
        return _interface.IsUnchanged();
    }
}
