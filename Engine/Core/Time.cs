namespace DuridaRuvir;

/// <summary>All clocks of the game. Kept as doubles; only a frame's length is a float.</summary>
public static class Time
{
    /// <summary>Number of the current frame.</summary>
    public static int FrameCount { get; internal set; }
    /// <summary>Length of this frame in game time.</summary>
    public static float DeltaTime { get; internal set; }
    /// <summary>Length of this frame in real time.</summary>
    public static float UnscaledDeltaTime { get; internal set; }
    /// <summary>Game time at the start of this frame.</summary>
    public static double GameTime { get; internal set; }
    /// <summary>Real time at the start of this frame, without the time spent out of focus.</summary>
    public static double UnscaledTime { get; internal set; }
    /// <summary>Real seconds since the program started; moves inside a frame.</summary>
    public static double RealTime => Clock();
    /// <summary>0 stands still; slow motion goes down to 0.004.</summary>
    public static float TimeScale { get => _scale; set => _scale = float.IsFinite(value) ? Math.Clamp(value, 0f, 100f) : 1f; }
    private static float _scale = 1f;
    /// <summary>Frames a second wanted; 0 means every refresh of the display.</summary>
    public static int TargetFrameRate { get; set; }
    public const float FixedDeltaTime = 1f / 60f;
    /// <summary>Sixty sixtieths may add up to a hair less than one second; that is still a second.</summary>
    internal const double Rest = 1e-6;
    /// <summary>Date and time in UTC.</summary>
    public static DateTime UtcNow => UtcClock();

    /// <summary>Replaceable clocks, so that a test or a play script steps them.</summary>
    public static Func<double> Clock { get; set; } = SystemClock();
    public static Func<DateTime> UtcClock { get; set; } = static () => DateTime.UtcNow;

    /// <summary>Seconds since the machine started, sleep included. On stepped clocks it was started long ago, or when said.</summary>
    public static double Uptime => _stepped ? (UtcNow - _machineStarted).TotalSeconds : Platform.Device.UptimeSeconds;

    private static Func<double> SystemClock()
    {
        long start = System.Diagnostics.Stopwatch.GetTimestamp();
        return () => System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    // ---- stepped clocks

    private static double _passed;
    private static bool _stepped;
    /// <summary>A frame says nothing about real time.</summary>
    public static bool IsStepped => _stepped;
    private static DateTime _machineStarted = DateTime.UnixEpoch;

    /// <summary>
    /// Both clocks move only with the frames (and with <see cref="Pass"/>), from this date on: the same run twice is the same.
    /// </summary>
    public static void StepClocks(DateTime utcStart)
    {
        _passed = 0;
        Clock = static () => _passed;
        UtcClock = () => utcStart.AddSeconds(_passed);
        _stepped = true;
    }

    /// <summary>Moves stepped clocks on without a frame: the night between two sessions.</summary>
    public static void Pass(double seconds) => _passed += seconds;

    /// <summary>On stepped clocks the machine was off until now.</summary>
    public static void StartMachine() => _machineStarted = UtcNow;
}
