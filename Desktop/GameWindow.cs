using SDL;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>The window and its OpenGL context. Without a display it is a picture in memory.</summary>
internal sealed unsafe partial class GameWindow : IDisposable, IFullScreen
{
    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;

    public bool Offscreen { get; }
    public DeskNotices Notices { get; } = new();
    /// <summary>Showing a picture waits for the display.</summary>
    public bool HasBeat { get; }
    /// <summary>The player closed the window, or the system ends the program.</summary>
    public bool Closed { get; private set; }

    /// <param name="title">Names the window and, to the system, the program.</param>
    /// <param name="width">Of a window whose size nobody chose, on a display without magnification.</param>
    /// <param name="height">The same.</param>
    /// <param name="offscreen">Only a picture in memory.</param>
    /// <param name="placeFile">Keeps where the player put the window; without it the window is exactly as large as asked for.</param>
    public GameWindow(string title, int width, int height, bool offscreen, string? placeFile = null)
    {
        Offscreen = offscreen;
        _placeFile = offscreen ? null : placeFile;
        SDL_SetAppMetadata(title, Platform.Version, title);
        // The environment's own choice still wins over the hint.
        bool hidden = offscreen && !OperatingSystem.IsLinux(); // only Linux can draw without a window
        if (offscreen && !hidden) SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "offscreen"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
        else if (OperatingSystem.IsLinux()) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new DesktopException($"No display can be used: {SDL_GetError()}");

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        var flags =
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        if (hidden) flags |= SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        (_place, _filling) = FindPlace(width, height);
        _full = (_filling & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        _window = Open(title, _place, flags | _filling);
        if (_window is null) throw new DesktopException($"No window can be opened: {SDL_GetError()}");
        SDL_SetWindowMinimumSize(_window, 480, 270);
        _context = SDL_GL_CreateContext(_window);
        if (_context is null) throw new DesktopException($"The graphics driver offers no OpenGL 3.3: {SDL_GetError()}");
        // A Wayland desktop that ends never answers whoever waits for its beat.
        HasBeat = !offscreen && SDL_GetCurrentVideoDriver() != "wayland";
        SDL_GL_SetSwapInterval(HasBeat ? 1 : 0);
        if (offscreen) Screen.SetSize(width, height);
        else
        {
            TakeSize();
            WatchEvents();
            if (OperatingSystem.IsWindows())
                SessionEnd.Watch(SDL_GetPointerProperty(SDL_GetWindowProperties(_window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0),
                    KeepPlace);
        }
    }

    private static SDL_Window* Open(string title, in SDL_Rect place, SDL_WindowFlags flags)
    {
        var wanted = SDL_CreateProperties();
        SDL_SetStringProperty(wanted, SDL_PROP_WINDOW_CREATE_TITLE_STRING, title);
        SDL_SetNumberProperty(wanted, SDL_PROP_WINDOW_CREATE_X_NUMBER, place.x);
        SDL_SetNumberProperty(wanted, SDL_PROP_WINDOW_CREATE_Y_NUMBER, place.y);
        SDL_SetNumberProperty(wanted, SDL_PROP_WINDOW_CREATE_WIDTH_NUMBER, place.w);
        SDL_SetNumberProperty(wanted, SDL_PROP_WINDOW_CREATE_HEIGHT_NUMBER, place.h);
        SDL_SetNumberProperty(wanted, SDL_PROP_WINDOW_CREATE_FLAGS_NUMBER, (long)(ulong)flags);
        var window = SDL_CreateWindowWithProperties(wanted);
        SDL_DestroyProperties(wanted);
        return window;
    }

    /// <summary>The program's sign, in its window's title and beside its notices.</summary>
    public void SetIcon(Texture picture)
    {
        Notices.Icon = picture;
        fixed (byte* pixels = picture.Pixels)
        {
            var surface = Surface(picture, pixels);
            SDL_SetWindowIcon(_window, surface);
            SDL_DestroySurface(surface);
        }
    }

    /// <summary>The scene can be drawn into the window itself.</summary>
    public bool HasDepth
    {
        get
        {
            int depth, stencil;
            return SDL_GL_GetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, &depth)
                && SDL_GL_GetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, &stencil) && depth >= 24 && stencil >= 8;
        }
    }

    /// <summary>The display that shows most of the window.</summary>
    public SDL_DisplayID Display => SDL_GetDisplayForWindow(_window);

    public nint Find(string function) => SDL_GL_GetProcAddress(function);

    private void TakeSize()
    {
        int w, h;
        if (SDL_GetWindowSizeInPixels(_window, &w, &h)) Screen.SetSize(w, h);
    }

    /// <summary>Gives the window a new size in pixels.</summary>
    public void Resize(int width, int height)
    {
        if (Offscreen) { Screen.SetSize(width, height); return; }
        float density = SDL_GetWindowPixelDensity(_window);
        SDL_SetWindowSize(_window, (int)(width / density), (int)(height / density));
        SDL_SyncWindow(_window);
        TakeSize();
    }

    /// <summary>Lives no longer than the pixels stay in their place.</summary>
    internal static SDL_Surface* Surface(Texture picture, byte* pixels) => SDL_CreateSurfaceFrom(picture.Width, picture.Height,
        SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, (nint)pixels, picture.Width * 4);

    /// <summary>
    /// Takes the window off the screen and back. Not every system has a place to minimise it to, and hidden is the same to the game.
    /// </summary>
    public void Show(bool show)
    {
        if (show)
        {
            SDL_ShowWindow(_window);
            if ((SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0) SDL_RestoreWindow(_window);
            SDL_RaiseWindow(_window);
        }
        else SDL_HideWindow(_window);
        SDL_SyncWindow(_window);
    }

    public void Swap() => SDL_GL_SwapWindow(_window);

    public void Dispose()
    {
        if (ReferenceEquals(_open, this)) _open = null;
        KeepPlace();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_Quit();
    }
}
