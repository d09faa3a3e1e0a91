using Silk.NET.OpenGL;

namespace DuridaRuvir;

/// <summary>
/// All OpenGL calls of the game (3.3 core). A frame is drawn into the window, if it differs from the one before; without a window, or for
/// a picture to keep, into one of its own.
/// </summary>
internal sealed unsafe partial class GlDevice : IGraphicsDevice
{
    private readonly GL _gl;
    private InterfaceAtlas _atlas;
    private readonly GlCanvas _frame, _samples, _coarse, _kept;
    private int _maxSamples;
    private bool _due, _fresh;

    /// <summary>Drawn by the processor: then smooth edges cost too much.</summary>
    public bool IsSoftware { get; }
    public string Name { get; }
    public string Version { get; }
    public int LargestTexture { get; }
    /// <summary>Of the card itself; 0 where the driver does not tell.</summary>
    public int MemoryMegabytes { get; }
    /// <summary>The window has depth and stencil of its own: then a scene without smooth edges needs no picture in between.</summary>
    public bool DrawsIntoWindow { get; set; }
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
        IsSoftware = Name.Contains("llvmpipe") || Name.Contains("softpipe") || Name.Contains("SwiftShader")
            || Name.Contains("Basic Render") || Name.Contains("GDI Generic");
        if (_gl.IsExtensionPresent("GL_NVX_gpu_memory_info")) MemoryMegabytes = _gl.GetInteger((GetPName)0x9047) >> 10;
        _maxSamples = _gl.GetInteger((GetPName)0x8D57);
        float anisotropy = 0;
        if (_gl.IsExtensionPresent("GL_EXT_texture_filter_anisotropic")) _gl.GetFloat((GetPName)0x84FF, &anisotropy);
        _anisotropy = IsSoftware ? 0 : anisotropy;
        _gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        _gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        (_frame, _samples, _coarse, _kept) = (new GlCanvas(_gl), new GlCanvas(_gl), new GlCanvas(_gl), new GlCanvas(_gl));
        OpenParts();
        OpenScene();
        OpenInterface();
    }

    /// <summary>Takes the letters of an atlas that follows the old one.</summary>
    public void Use(InterfaceAtlas atlas)
    {
        _atlas = atlas;
        foreach (var page in _pages) _gl.DeleteTexture(page.Id);
        _pages.Clear();
        Stale = true;
    }

    private void Counted(int triangles)
    {
        DrawCalls++;
        Triangles += triangles;
    }

    private int Samples => ForcedSamples ?? (IsSoftware ? 0 : Quality.AntiAliasing);
    /// <summary>Lower quality draws the scene in fewer pixels; the interface over it stays sharp.</summary>
    private static float Share => Quality.Level switch { 0 => 0.6f, 1 => 0.8f, _ => 1 };

    /// <summary>Called by the frame loop when everything stands in its place.</summary>
    public void Draw()
    {
        _due = true;
        if (!OnDemand) DrawIntoWindow();
    }

    private void DrawIntoWindow()
    {
        Prepare();
        bool sceneRests = SceneRests(Samples, Share), rests = InterfaceRests(UIPainter.Shared) && sceneRests && !Stale;
        _hasKept &= sceneRests;
        if (rests) return;
        (_fresh, Stale) = (true, false);
        DrawCalls = Triangles = 0;
        if (sceneRests)
        {
            // The interface moves over a scene that rests.
            if (!_hasKept) DrawScene(_kept);
            _hasKept = true;
            _kept.CopyTo(0, Screen.Width, Screen.Height);
            _gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        }
        else if (Samples <= 1 && Share == 1 && DrawsIntoWindow) DrawCameras(0, Screen.Width, Screen.Height, 0, null);
        else
        {
            DrawScene(_frame);
            _frame.CopyTo(0, Screen.Width, Screen.Height);
            _gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        }
        DrawInterface(UIPainter.Shared, Screen.Width, Screen.Height);
    }

    private void Prepare()
    {
        if (Time.FrameCount % 64 == 0) SweepTextures();
        TakeParts();
    }

    /// <summary>The whole frame into a picture that can be read.</summary>
    private void DrawNow()
    {
        _due = false;
        Prepare();
        DrawCalls = Triangles = 0;
        DrawScene(_frame);
        DrawInterface(UIPainter.Shared, _frame.Width, _frame.Height);
    }

    /// <summary>What all cameras see, in the quality that the player chose.</summary>
    private void DrawScene(GlCanvas into)
    {
        into.Size(Screen.Width, Screen.Height, 0);
        if (Share == 1)
        {
            DrawCameras(into.Framebuffer, into.Width, into.Height, Samples, null);
            return;
        }
        _coarse.Size((int)(Screen.Width * Share), (int)(Screen.Height * Share), 0);
        DrawCameras(_coarse.Framebuffer, _coarse.Width, _coarse.Height, Samples, null);
        _coarse.CopyTo(into.Framebuffer, into.Width, into.Height);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, into.Framebuffer);
    }

    /// <summary>All cameras, or only one, into a framebuffer of that size, which is the current one then.</summary>
    private void DrawCameras(uint framebuffer, int width, int height, int samples, Camera? only)
    {
        samples = Math.Min(samples, _maxSamples);
        if (samples > 1) _samples.Size(width, height, samples);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, samples > 1 ? _samples.Framebuffer : framebuffer);
        _gl.ClearColor(0, 0, 0, 1);
        _gl.Clear(ClearBufferMask.ColorBufferBit);
        if (only is not null) DrawCamera(only, width, height);
        else
            for (int i = 0; i < Camera.Active.Count; i++) DrawCamera(Camera.Active[i], width, height);
        if (samples > 1) _samples.CopyTo(framebuffer, width, height);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
    }

    /// <summary>Whether the window's hidden side holds a new picture, which is to be shown.</summary>
    public bool TakeFresh()
    {
        if (_due && OnDemand) DrawNow();
        bool fresh = _fresh;
        _fresh = false;
        return fresh;
    }

    public Texture Capture(Rect? region = null, bool anew = false)
    {
        if (_due || anew || _frame.Width == 0) DrawNow();
        _due = anew;
        var r = region ?? new Rect(0, 0, _frame.Width, _frame.Height);
        int x = Math.Clamp((int)r.X, 0, _frame.Width - 1), y = Math.Clamp((int)r.Y, 0, _frame.Height - 1);
        return _frame.Read(x, y, Math.Clamp((int)r.Width, 1, _frame.Width - x), Math.Clamp((int)r.Height, 1, _frame.Height - y));
    }

    public Texture Render(Camera camera, int width, int height)
    {
        TakeParts();
        using var picture = new GlCanvas(_gl);
        picture.Size(width, height, 0);
        DrawCameras(picture.Framebuffer, width, height, ForcedSamples ?? (IsSoftware ? 0 : 4), camera);
        return picture.Read(0, 0, width, height);
    }
}
