using Silk.NET.OpenGL;

namespace DuridaRuvir;

/// <summary>
/// All OpenGL calls of the game (3.3 core). A frame is drawn into a picture of its own and then shown, so that it can be captured at any time
/// and drawing needs no window.
/// </summary>
internal sealed unsafe partial class GlDevice : IGraphicsDevice
{
    private readonly GL _gl;
    private InterfaceAtlas _atlas;
    private readonly GlCanvas _frame, _samples, _coarse;
    private int _maxSamples;
    private bool _due;

    /// <summary>Drawn by the processor: then smooth edges cost too much.</summary>
    public bool IsSoftware { get; }
    public string Name { get; }
    public string Version { get; }
    public int LargestTexture { get; }
    /// <summary>Frames are drawn only when somebody looks: a play script runs faster then.</summary>
    public bool OnDemand { get; set; }
    /// <summary>Smooth edges even without a graphics card, for pictures that people look at.</summary>
    public int? ForcedSamples { get; set; }
    public int DrawCalls { get; private set; }
    public int Triangles { get; private set; }

    public GlDevice(Func<string, nint> find, InterfaceAtlas atlas)
    {
        _gl = GL.GetApi(find);
        _atlas = atlas;
        Name = _gl.GetStringS(StringName.Renderer) ?? "";
        Version = _gl.GetStringS(StringName.Version) ?? "";
        LargestTexture = _gl.GetInteger(GetPName.MaxTextureSize);
        IsSoftware = Name.Contains("llvmpipe") || Name.Contains("softpipe") || Name.Contains("SwiftShader") || Name.Contains("Basic Render") || Name.Contains("GDI Generic");
        _maxSamples = _gl.GetInteger((GetPName)0x8D57);
        float anisotropy = 0;
        if (_gl.IsExtensionPresent("GL_EXT_texture_filter_anisotropic")) _gl.GetFloat((GetPName)0x84FF, &anisotropy);
        _anisotropy = IsSoftware ? 0 : anisotropy;
        _gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        _gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        (_frame, _samples, _coarse) = (new GlCanvas(_gl), new GlCanvas(_gl), new GlCanvas(_gl));
        OpenParts();
        OpenScene();
        OpenInterface();
    }

    /// <summary>Takes the letters of an atlas that follows the old one.</summary>
    public void Use(InterfaceAtlas atlas)
    {
        _atlas = atlas;
        foreach (uint page in _pages) _gl.DeleteTexture(page);
        _pages.Clear();
    }

    private void Counted(int triangles)
    {
        DrawCalls++;
        Triangles += triangles;
    }

    /// <summary>Called by the frame loop when everything stands in its place.</summary>
    public void Draw()
    {
        _due = true;
        if (!OnDemand) DrawNow();
    }

    private void DrawNow()
    {
        _due = false;
        DrawCalls = Triangles = 0;
        if (Time.FrameCount % 64 == 0) SweepTextures();
        TakeParts();
        int wanted = ForcedSamples ?? (IsSoftware ? 0 : Quality.AntiAliasing);
        // Lower quality draws the scene in fewer pixels; the interface over it stays sharp.
        float share = Quality.Level switch { 0 => 0.6f, 1 => 0.8f, _ => 1 };
        if (share == 1) DrawScene(_frame, Screen.Width, Screen.Height, wanted, null);
        else
        {
            _frame.Size(Screen.Width, Screen.Height, 0);
            DrawScene(_coarse, (int)(Screen.Width * share), (int)(Screen.Height * share), wanted, null);
            _coarse.CopyTo(_frame.Framebuffer, Screen.Width, Screen.Height);
            _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame.Framebuffer);
        }
        DrawInterface(UIPainter.Shared);
    }

    /// <summary>All cameras, or only one, into the picture.</summary>
    private void DrawScene(GlCanvas into, int width, int height, int samples, Camera? only)
    {
        samples = Math.Min(samples, _maxSamples);
        into.Size(width, height, 0);
        var target = into;
        if (samples > 1)
        {
            _samples.Size(width, height, samples);
            target = _samples;
        }
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, target.Framebuffer);
        _gl.ClearColor(0, 0, 0, 1);
        _gl.Clear(ClearBufferMask.ColorBufferBit);
        if (only is not null) DrawCamera(only, width, height);
        else
            for (int i = 0; i < Camera.Active.Count; i++) DrawCamera(Camera.Active[i], width, height);
        if (samples > 1) _samples.CopyTo(into.Framebuffer, width, height);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, into.Framebuffer);
    }

    /// <summary>Puts the finished frame into the window.</summary>
    public void Show(int width, int height)
    {
        if (_due) DrawNow();
        if (_frame.Width == 0) return;
        if (DrawCalls == 0)
        {
            // An empty frame needs no copy, which makes the very first one wait for the system to get its copier ready.
            _gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            _gl.ClearColor(0, 0, 0, 1);
            _gl.Clear(ClearBufferMask.ColorBufferBit);
            return;
        }
        _frame.CopyTo(0, width, height);
    }

    public Texture Capture(Rect? region = null)
    {
        if (_due || _frame.Width == 0) DrawNow();
        var r = region ?? new Rect(0, 0, _frame.Width, _frame.Height);
        int x = Math.Clamp((int)r.X, 0, _frame.Width - 1), y = Math.Clamp((int)r.Y, 0, _frame.Height - 1);
        return _frame.Read(x, y, Math.Clamp((int)r.Width, 1, _frame.Width - x), Math.Clamp((int)r.Height, 1, _frame.Height - y));
    }

    public Texture Render(Camera camera, int width, int height)
    {
        TakeParts();
        using var picture = new GlCanvas(_gl);
        DrawScene(picture, width, height, ForcedSamples ?? (IsSoftware ? 0 : 4), camera);
        return picture.Read(0, 0, width, height);
    }
}
