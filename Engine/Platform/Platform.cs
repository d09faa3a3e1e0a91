namespace DuridaRuvir;

/// <summary>
/// What the machine and the services around it offer, each behind a small interface with an answer that never pretends. "Not available"
/// comes as a clean later answer, never inside the call that asked and never as silence.
/// </summary>
public static class Platform
{
    public static IHttp Http { get; set; } = new NoHttp();
    public static IDevice Device { get; set; } = new PlainDevice();
    public static IStore Store { get; set; } = new NoStore();
    public static INotices Notices { get; set; } = new NoNotices();
    public static IAccounts Accounts { get; set; } = new NoAccounts();
    /// <summary>Whatever a provider throws counts as "none".</summary>
    public static IAdverts Adverts { get; set => field = GuardedAdverts.Around(value); } = new NoAdverts();
    public static IShare Share { get; set; } = new NoShare();
    /// <summary>Null where the system has none of these classes.</summary>
    public static IJavaBridge? Java { get; set; }
    /// <summary>Opens an address outside the game. Only absolute http, https and mailto addresses ever reach it.</summary>
    public static Func<string, bool> OpenAddress { get; set; } = static _ => false;
    public static Func<string> GetClipboard { get; set; } = static () => "";
    public static Action<string> SetClipboard { get; set; } = static _ => { };
    /// <summary>Folder for everything the game keeps.</summary>
    public static string DataFolder { get; set; } = "";
    /// <summary>"1.0.0", stamped by the build.</summary>
    public static string Version { get; set; } = typeof(Platform).Assembly.GetName().Version?.ToString(3) ?? "0";
    /// <summary>Gives the window a new size in pixels; without a window only the canvas learns of it.</summary>
    public static Action<int, int> ResizeWindow { get; set; } = Screen.SetSize;
    public static IFullScreen FullScreen { get; set; } = new NoFullScreen();
    /// <summary>Takes the window off the screen and back; without one only the game learns of it.</summary>
    public static Action<bool> ShowWindow { get; set; } = World.SetFocus;
    /// <summary>
    /// The main thread is in the system's hands: some systems keep it for as long as the player drags the window. Asked on any thread.
    /// </summary>
    public static bool IsHeld { get => Volatile.Read(ref _isHeld); set => Volatile.Write(ref _isHeld, value); }
    private static bool _isHeld;
    /// <summary>Called when the machine runs out of memory, on any thread.</summary>
    public static Action MemoryIsLow { get; set; } = static () => { };
    /// <summary>Ends the program after the current frame.</summary>
    public static Action Exit { get; set; } = static () => { };
}

public sealed record HttpAnswer(int Status, byte[] Body, IReadOnlyDictionary<string, string> Headers, string? Error)
{
    public bool Ok => Error is null && Status is >= 200 and < 300;
    public string Text => System.Text.Encoding.UTF8.GetString(Body);

    public static HttpAnswer Failed(string why) => new(0, [], new Dictionary<string, string>(), why);
    public static HttpAnswer TooLarge => Failed("the answer is too large");
}

/// <summary>Requests run beside the frames; the answer comes on the main thread, in a later frame.</summary>
public interface IHttp
{
    void Send(string method, string address, byte[]? body,
        IReadOnlyDictionary<string, string>? headers, double timeoutSeconds, Action<HttpAnswer> answer);

    /// <summary>From somebody who may send anything: an answer of more than so many bytes is an error.</summary>
    void Send(string method, string address, double timeoutSeconds, int mostBytes, Action<HttpAnswer> answer) =>
        Send(method, address, null, null, timeoutSeconds, got => answer(got.Body.Length <= mostBytes ? got : HttpAnswer.TooLarge));
}

/// <summary>The window over the whole display.</summary>
public interface IFullScreen
{
    /// <summary>False without a window.</summary>
    bool IsThere { get; }
    /// <summary>What is wished counts at once; the window follows when the system lets it.</summary>
    bool On { get; set; }
}

public interface IDevice
{
    string Id { get; }
    string Model { get; }
    string OperatingSystem { get; }
    int MemoryMegabytes { get; }
    /// <summary>Seconds since the machine started, sleep included.</summary>
    double UptimeSeconds { get; }
    /// <summary>Like "en-US".</summary>
    string Locale { get; }
    bool HasNetwork { get; }
    int RefreshRate { get; }

    // 0 and "" where the machine does not tell.
    int ProcessorCount => Environment.ProcessorCount;
    int ProcessorMegahertz => 0;
    int GraphicsMemoryMegabytes => 0;
    int MaxTextureSize => 0;
    string GraphicsName => "";
    string GraphicsVersion => "";
    float DotsPerInch => 96;

    /// <summary>
    /// Where each thread of the program is, the main one first. May take seconds, and waits for no other thread: whoever asks does so
    /// because one hangs.
    /// </summary>
    string GetAllThreadStackTraces() => "UNAVAILABLE";

    /// <summary>The system has a question of its own for programs that would follow the player.</summary>
    bool AsksAboutTracking => false;
    /// <summary>True where the system has no such question.</summary>
    bool AllowsTracking => true;
    /// <param name="answered">Once, on the main thread, in a later frame.</param>
    void AskAboutTracking(Action answered) => MainThread.Post(answered);
}

internal sealed class NoHttp : IHttp
{
    public void Send(string method, string address, byte[]? body,
        IReadOnlyDictionary<string, string>? headers, double timeoutSeconds, Action<HttpAnswer> answer) =>
        MainThread.Post(() => answer(HttpAnswer.Failed("not available")));
}

internal sealed class NoFullScreen : IFullScreen
{
    public bool IsThere => false;
    public bool On { get => false; set { } }
}

internal sealed class PlainDevice : IDevice
{
    public string Id => "";
    public string Model => "";
    public string OperatingSystem => Environment.OSVersion.ToString();
    public int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public double UptimeSeconds => Environment.TickCount64 / 1000.0;
    public string Locale => "";
    public bool HasNetwork => false;
    public int RefreshRate => 60;
}

/// <summary>Hands work from any thread to the start of a later frame.</summary>
public static class MainThread
{
    private static readonly Lock Gate = new();
    private static List<Action> _posted = [], _running = [];

    public static void Post(Action action)
    {
        lock (Gate) _posted.Add(action);
    }

    private const int FramesOfWorkers = 6;
    /// <summary>Seconds in which every worker is done: requests are given up earlier. Only people take longer, or never answer.</summary>
    private const double LongestWork = 30;
    private static readonly List<(int Frame, Action Then)> Awaited = [];
    private static CancellationTokenSource _wait = new();

    /// <summary>
    /// Uses what a worker has made, in a later frame. On stepped clocks that is always so many frames later, and that frame waits for the
    /// worker: the real world has its own time, and two runs must be equal.
    /// </summary>
    public static void Once<T>(Task<T> work, Action<T> then)
    {
        if (Scenes.WaitForWorkers) lock (Gate) Awaited.Add((Time.FrameCount + FramesOfWorkers, WaitAndUse));
        else UseLater();

        void UseLater() => work.ContinueWith(_ => Post(() => then(work.Result)), TaskScheduler.Default);

        void WaitAndUse()
        {
            try { work.Wait(TimeSpan.FromSeconds(LongestWork), _wait.Token); }
            catch (OperationCanceledException) { /* the frames go on */ }
            if (work.IsCompleted) then(work.Result);
            else UseLater();
        }
    }

    /// <summary>The frame that waits for a worker at the moment goes on without it. On any thread.</summary>
    public static void WaitNoLonger() => Interlocked.Exchange(ref _wait, new()).Cancel();

    private static void TakeAwaited()
    {
        lock (Gate)
            for (int i = 0; i < Awaited.Count; i++)
                if (Awaited[i] is var (frame, then) && frame <= Time.FrameCount)
                {
                    _posted.Add(then);
                    Awaited.RemoveAt(i--);
                }
    }

    internal static void Advance()
    {
        TakeAwaited();
        lock (Gate)
        {
            if (_posted.Count == 0) return;
            (_posted, _running) = (_running, _posted);
        }
        foreach (var a in _running)
            try { a(); } catch (Exception e) { Log.Exception(e); }
        _running.Clear();
    }
}
