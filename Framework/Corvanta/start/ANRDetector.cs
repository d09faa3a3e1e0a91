namespace DuridaRuvir;

/// <summary>
/// Watches the main thread, and the one of the interface where a system has one, for hangs. A hang is filed in the data folder, with the
/// method in which the thread is stuck.
/// </summary>
public sealed partial class ANRDetector : Service<ANRDetector, Service.Nobody>, AppSettingsService.Observer
{
    /// <summary>One replacement that makes a report shorter.</summary>
    public readonly record struct Strings2(string str1, string str2);

    private const string BlockKey = "ANRDet";
    private const float UsualUT = 5, UsualMT = 10;

    // Read by the watchdogs' threads.
    public static volatile float UT_ANRTimeOutSecs = 4.5f, MT_ANRTimeOutSecs = 9.5f;
    public static new volatile bool Enabled = true;
    public static volatile bool GetAllStackTraces = true, DumpToS3;
    public static Action<string>? callbackANROnUIThread, callbackANROnMainThread;
    private static string dataPath = "";

    /// <summary>Hands work to the thread of the interface; null where window and game share one.</summary>
    public static Action<Action>? RunOnUIThread { get; set; }
    /// <summary>Frames on stepped clocks are no real time, so nobody watches them unless this is set before the start.</summary>
    public static bool WatchesSteppedRuns { get; set; }

    /// <summary>What comes often in a report. No result may hold the key of a later pair.</summary>
    public List<Strings2> setCompressionDic =
    [
        new("DuridaRuvir.", ""), new("System.Runtime.CompilerServices.", "SRC."), new("System.Collections.Generic.", "SCG."),
        new("System.Threading.", "ST."), new("System.Net.", "SN."), new("PortableThreadPool+", "Pool+"),
    ];
    public List<Strings2> setCompressionDic_Android = [];
    private readonly Dictionary<string, string> dicCompress = [];

    private Watchdog? t_UT, t_MT;
    private volatile bool bPlayerPaused;
    private Action? excOnMainThread;

    /// <summary>Without a detector for the whole run when it is switched off now.</summary>
    public static new void Initialize()
    {
        UpdateAppSettings();
        if (Enabled) Initialize<ANRDetector>();
    }

    public static void UpdateAppSettings(Json? jn = null)
    {
        var node = AppSettingsService.GetJsonNode("ANRDetector", false, jn) ?? jn;
        var (model, system, ram) = (Platform.Device.Model, Util.GetOSVersion(), Platform.Device.MemoryMegabytes);
        bool on = Enabled;
        UtilExt.SetBlockFlag(BlockKey, node, model, system, ram, AdsService.GetLocCountryCode(), ref on);
        UtilExt.EnableForOnly(BlockKey, node, model, system, ram, ref on);
        Enabled = on;
        if (!on) return;
        GetAllStackTraces = AppSettingsService.GetBoolVal_PS("GetAllStackTraces", true, true, node);
        DumpToS3 = AppSettingsService.GetBoolVal_PS("DumpToS3", false, true, node);
        UT_ANRTimeOutSecs = Usable(AppSettingsService.GetFloatVal_PS("UT_ANRTimeOutSecs", UsualUT, true, node), UsualUT);
        MT_ANRTimeOutSecs = Usable(AppSettingsService.GetFloatVal_PS("MT_ANRTimeOutSecs", UsualMT, true, node), UsualMT);
    }

    private static float Usable(float seconds, float usual) => seconds > 0 ? seconds : usual;

    public void OnAppSettingsUpdating(Json jnSettings) => UpdateAppSettings(jnSettings);

    protected override bool Start()
    {
        dataPath = Platform.DataFolder;
        Fill(setCompressionDic, nameof(setCompressionDic));
        Fill(setCompressionDic_Android, "setCompressionDic_OS");
        return true;

        void Fill(List<Strings2> pairs, string name)
        {
            foreach (var p in pairs)
                if (!dicCompress.TryAdd(p.str1, p.str2)) Log.Error($"Dupicate entry in {name}. Ignoring: {p.str1}");
        }
    }

    protected override void FirstFrame()
    {
        KeepState();
        if (Time.IsStepped && !WatchesSteppedRuns) return;
        if (RunOnUIThread is { } run)
        {
            t_UT = new Watchdog("ANRDetector_UT", run, static () => !Enabled, static () => UT_ANRTimeOutSecs,
                static () => Tell("ANR in UI Thread. Timeout: {0}\n\n{1}", UT_ANRTimeOutSecs, callbackANROnUIThread ?? OnUIThreadANR));
            t_UT.Start();
        }
        t_MT = new Watchdog("ANRDetector_MT", action => Interlocked.Exchange(ref excOnMainThread, action),
            () => !Enabled || bPlayerPaused || Platform.IsHeld, static () => MT_ANRTimeOutSecs,
            static () => Tell("ANR in Main Thread. Timeout: {0}\n\n{1}", MT_ANRTimeOutSecs, callbackANROnMainThread ?? OnMainThreadANR));
        t_MT.Start();
    }

    protected override void Update()
    {
        // In every frame: the next one may be the one that hangs.
        KeepState();
        if (excOnMainThread is not null) Interlocked.Exchange(ref excOnMainThread, null)?.Invoke();
    }

    protected override void FocusChanged(bool focus) => bPlayerPaused = !focus;
    /// <summary>From here on the game only writes what it keeps, and the program ends.</summary>
    protected override void Quitting() => EndWatch();

    protected override void WhenDestroyed()
    {
        EndWatch();
        base.WhenDestroyed();
    }

    private void EndWatch()
    {
        t_UT?.Dispose();
        t_MT?.Dispose();
    }

    // ---- on the watchdogs' threads

    private static void Tell(string format, float timeOut, Action<string> told) =>
        told(Util.Format(format, timeOut, GetAllThreadStackTraces()) + "\n\n" + DescribeState());

    public static string GetAllThreadStackTraces() => GetAllStackTraces ? Platform.Device.GetAllThreadStackTraces() : "DISABLED";

    public static void OnUIThreadANR(string str) => Write("ANR_UT.txt", str);
    public static void OnMainThreadANR(string str) => Write("ANR_MT.txt", str);

    /// <summary>Not by way of those who log what goes wrong: the thread that hangs may hold the log.</summary>
    private static void Write(string file, string text)
    {
        if (dataPath.Length == 0) return;
        var path = Path.Combine(dataPath, file);
        try
        {
            File.WriteAllText(path + ".new", text);
            File.Move(path + ".new", path, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            UtilExt.Report($"{file} could not be written: {e.GetType().Name}", false, false);
        }
    }

    public string GetDicCompressedStackDump(string stackDump)
    {
        foreach (var (from, to) in dicCompress) stackDump = stackDump.Replace(from, to);
        return stackDump;
    }
}
