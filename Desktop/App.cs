using System.Diagnostics;
using System.Reflection;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>Plugs the rooms of the house together and runs frames until the player leaves or the play script ends.</summary>
internal sealed class App : IDisposable
{
    private static readonly string[] Rooms = ["Engine", "Framework", "Game", "Art", Program.Title];
    private const string FirstScene = "Empty";
    /// <summary>How the log says when it came.</summary>
    internal const string FirstPicture = "First picture after";
    /// <summary>The date on which a play script starts, so that two runs are equal.</summary>
    private static readonly DateTime ScriptDate = new(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc);

    private readonly CommandLine _options;
    private readonly string _folder;
    private readonly GameWindow _window;
    private readonly GlDevice _graphics;
    private readonly MachineFacts _machine;
    private readonly PlayScript? _script;
    private readonly Task<bool> _started;
    private InterfaceAtlas _letters;
    private int _screen = Screen.Version;
    private readonly LogFile _log;
    private SoundDevice? _sound;
    private int _shown;
    private volatile bool _ends;

    /// <summary>Called when a frame was shown.</summary>
    public Action? Shown { get; set; }

    public App(CommandLine options, params string[] moreRooms)
    {
        _options = options;
        TutorialService.bKnowsAll = options.Play is not null && !options.Lessons;
        if (options.Play is { } file) _script = PlayScript.Load(TextOf(file, "The play script"));
        if (options.Deployment is { } deployment)
            Deployment.Json = Json.Parse(TextOf(deployment, "The deployment")) ?? throw new DesktopException("The deployment is no JSON.");
        _folder = options.Data ?? Host.UsualDataFolder(Program.Title);
        Log.Sink = TakeLog;
        _log = new LogFile(_folder);
        // The letters, the lists of scenes, what the game starts with and the stadium are made ready while the system opens the window.
        var letters = Task.Run(static () => new InterfaceAtlas(Path.Combine(AppContext.BaseDirectory, "Fonts", "Inter.bin")));
        _started = Task.Run(() =>
        {
            Assembly[] rooms = [.. Rooms.Concat(moreRooms).Select(Assembly.Load)];
            foreach (var room in rooms) Resources.AddRoom(room);
            Begin(static () => Host.WorkAhead(later: false));
            _ = Scenes.CanLoad("") || Resources.HasTemplate("");
            return Host.Start(new HostSetup
            {
                DataFolder = _folder, Seed = options.Seed, Rooms = rooms,
                SteppedFrom = _script is null ? null : ScriptDate
            });
        });
        // A script, or a size that was asked for, ignores where the player left the window.
        var place = _script is null && options.Size is null ? Path.Combine(_folder, "window") : null;
        var (width, height) = options.Size ?? (1280, 720);
        _window = new GameWindow(Program.Title, width, height, options.Offscreen, place);
        _letters = letters.Result;
        _graphics = new GlDevice(_window.Find, _letters)
        {
            ForcedSamples = options.Samples, OnDemand = options.Offscreen,
            DrawsIntoWindow = _window.HasDepth
        };
        // On a card fewer pixels cost less, and a strong one gets them all at the first start.
        // For the processor it is the copying that costs.
        if (!_graphics.IsSoftware) Quality.Level = 1;
        _machine = new MachineFacts(_window, _graphics);
        TextTools.Atlas = _letters;
        Notices.Register(_letters.Fonts);
        Graphics.Device = _graphics;
        Images.Codec = new ImageCodec();
        World.Draw = _graphics.Draw;
        Platform.Device = _machine;
        Platform.ResizeWindow = _window.Resize;
        if (!options.Offscreen)
        {
            Platform.ShowWindow = _window.Show;
            Platform.FullScreen = _window;
            Platform.Notices = _window.Notices;
        }
        Platform.Exit = () => _ends = true;
        // A script plays without the world outside, which answers differently every time, unless it is told of a server.
        if (_script is null || options.Deployment is not null)
            (Platform.Http, Platform.Accounts) = (new HttpService(), new BrowserAccounts(_window.CallBack));
        var pictures = Path.Combine(_folder, "Pictures");
        if (_script is not null)
        {
            // Nobody pastes what a script has shared, and the player's own clipboard is left alone.
            Platform.Share = new DesktopShare([pictures], static (_, _, _) => true);
            return;
        }
        var own = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify);
        Platform.Share = new DesktopShare([own.Length > 0 ? Path.Combine(own, Program.Title) : "", pictures], Clipboard.Offer);
        Platform.OpenAddress = _window.OpenAddress;
        Platform.GetClipboard = static () => SDL_GetClipboardText() ?? "";
        Platform.SetClipboard = static text => SDL_SetClipboardText(text);
    }

    private static string TextOf(string file, string what)
    {
        try { return File.ReadAllText(file); }
        catch (Exception e) when (SafeFile.IsRefusal(e))
        {
            throw new DesktopException($"{what} cannot be read: {e.Message}");
        }
    }

    /// <summary>The program's exit code.</summary>
    public int Run()
    {
        // Told to end from outside, the game still writes what it keeps.
        using var term = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
        AppDomain.CurrentDomain.UnhandledException += static (_, e) => Log.Error($"The program ends: {e.ExceptionObject}");
        if (!_started.GetAwaiter().GetResult()) throw new DesktopException("The game is already running.");
        // .NET would end the program at the first secret or secure request.
        if (Deployment.NamesServers && OperatingSystem.IsLinux()
            && !NativeLibrary.TryLoad("libssl.so.3", out _) && !NativeLibrary.TryLoad("libssl.so.1.1", out _))
        {
            Log.Warning("There is no OpenSSL on this computer: the game plays without its server and newer settings.");
            Deployment.Json = Json.NewObject();
        }
        var scene = _options.Scene ?? FirstScene;
        if (!Scenes.CanLoad(scene)) throw new DesktopException($"There is no scene '{scene}'.");
        if (_options.Console) debugConsole.Open();
        Scenes.Load(scene);

        if (_script is null) Play();
        else Play(_script);
        Host.Stop();
        if (_script?.Failure is not { } failure) return 0;
        Console.Error.WriteLine(failure);
        return 1;
    }

    private void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        _ends = true;
        MainThread.WaitNoLonger();
    }

    private void Frame()
    {
        if (World.HasFocus) _graphics.Stale |= _window.TakeExposed();
        // Letters are drawn for one size of window. After many sizes most pages hold what nobody needs again.
        if (_screen != Screen.Version)
        {
            _screen = Screen.Version;
            if (_letters.PageCount > 1)
            {
                _letters = _letters.Renew();
                TextTools.Atlas = _letters;
                _graphics.Use(_letters);
            }
        }
        Host.Frame();
    }

    /// <summary>False when the window shows the same picture already.</summary>
    private bool Present()
    {
        if (!_graphics.TakeFresh()) return false;
        _window.Swap();
        return true;
    }

    /// <summary>The stadium is still being built.</summary>
    private static bool ShowsOnlySky => Camera.Active.Count == 0 && Scenes.Find(FirstScene) is not null;

    /// <summary>
    /// What takes long to find and is not needed for the first picture: one after each that was shown, however late the first one comes.
    /// </summary>
    private void OpenNext()
    {
        // Every core builds the stadium first.
        if (ShowsOnlySky) return;
        switch (_shown++)
        {
            case 0:
                Log.Info(string.Create(CultureInfo.InvariantCulture,
                    $"{FirstPicture} {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.000} s"));
                DiskNotice.Watch();
                Task.Run(PrepareLater);
                break;
            case 1: _sound = new SoundDevice(); break;
            case 2: _window.OpenPads(); break;
            case 3 when Resources.Load<VectorArt>("icon/ball")
                is { } ball:
                _window.SetIcon(InterfaceAtlas.Picture(ball, 64, Palette.Blue)); break;
        }
    }

    /// <summary>At once: on a computer with two cores, tasks wait for each other.</summary>
    internal static void Begin(ThreadStart work) => new Thread(work) { IsBackground = true }.Start();

    private static void PrepareLater()
    {
        LowMemory.Watch();
        ThreadStacks.RemoveFiles();
        Host.WorkAhead(later: true);
        FontShelf.ReadSystemFonts();
    }

    private void Play()
    {
        var pace = new FramePace(_machine, _window.HasBeat);
        _window.Dragged = () =>
        {
            Frame();
            Present();
        };
        while (!_window.Closed && !_ends)
        {
            double slept = _machine.SleptSeconds;
            _window.TakeEvents(World.HasFocus ? 0 : 100);
            Frame();
            if (!World.HasFocus)
            {
                if (!_window.TakeExposed()) continue;
                _graphics.Stale = true;
                World.Redraw();
                Present();
                continue;
            }
            bool shown = Present();
            Shown?.Invoke();
            // Until there is more to see than the sky, nothing waits for the display.
            if (ShowsOnlySky) Thread.Yield();
            else pace.Wait(shown);
            OpenNext();
            // The machine went to sleep in the middle: the game was away.
            if (_machine.SleptSeconds - slept > 1) World.LookAway();
        }
    }

    private void Play(PlayScript script)
    {
        if (_options.Offscreen)
        {
            DiskNotice.Watch();
            Task.Run(PrepareLater);
        }
        var pace = _options.Live ? new FramePace(_machine, _window.HasBeat) : null;
        for (script.Step(); !script.Done && !_window.Closed && !_ends; script.Step())
        {
            // Whoever takes the window away from a script has as long as from a player. What the script does itself passes at once.
            _window.TakeEvents(World.HasFocus || script.IsAway ? 0 : 16);
            Frame();
            if (_options.Offscreen || !World.HasFocus) continue;
            bool shown = Present();
            pace?.Wait(shown);
            OpenNext();
        }
    }

    private void TakeLog(string message, LogKind kind)
    {
        _log.Write(message, kind);
        debugConsole.inst?.Take(message, kind);
        if (_script is not null && kind != LogKind.Info) Console.Error.WriteLine($"{kind}: {message}");
    }

    public void Dispose()
    {
        ThreadStacks.End();
        _sound?.Dispose();
        _log.Dispose();
        _window.Dispose();
    }
}
