namespace DuridaRuvir;

/// <summary>
/// Frame-rate meter and gate. While a kick is in its timing-critical phases nothing else may take frame time; deferrable work asks here.
/// Its two clocks carry the seconds delays of <see cref="TimerService"/> and stand still until the meter exists.
/// </summary>
public sealed class HUDFPS : Component
{
    public static HUDFPS? inst;
    /// <summary>Foreground seconds of game time and of real time. Doubles: single precision stops moving after days.</summary>
    public static double scaledTime, unscaledTime;
    public static float NFPSChangeMinDelta = 0.2f, NFPSCalPeriod = 5;
    public static int ActionPhaseLowFPSEventMinSecs = 10, ActionPhaseLowFPSEventMinFPS = 20;

    private bool bIsPerformanceCriticalSection;

    public static double ScaledTime => scaledTime;
    public static double UnscaledTime => unscaledTime;

    public static bool IsInPerformanceCriticalSection() => inst is { bIsPerformanceCriticalSection: true };
    public static bool NotInPerformanceCriticalSection() => !IsInPerformanceCriticalSection();

    /// <summary>In the next update, or at the end of the section; never before this call returns.</summary>
    public static void ExecuteInNonPerformanceCriticalSection(Action ac) => Util.ExecuteOnNextUpdate(ac);
    public static void ExecuteOnPerformanceCriticalSectionStart(Action ac) { }
    public static void ExecuteOnPerformanceCriticalSectionEnd(Action ac) { }
    public static double GetTotalTimeInNonPerfCriti() => 0;
    public static void HideOnLoad() { }

    public void PerformanceCriticalSectionStart() => bIsPerformanceCriticalSection = true;
    public void PerformanceCriticalSectionEnd() => bIsPerformanceCriticalSection = false;
    public void OnActionPhaseStart() { }
    public void OnActionPhaseStop() { }
    public float GetFPS() => 0;
    public float GetActionPhaseAvgFPS() => 0;
    public float GetActionPhaseTime() => 0;
    public string GetActionPhaseFPSLogString() => "";
    public void Show() { }
    public void Hide() { }
    public bool IsVisible() => false;

    protected override void Wake() => inst ??= this;
    protected override void Update()
    {
        scaledTime += Time.DeltaTime;
        unscaledTime += Time.UnscaledDeltaTime;
    }
    protected override void WhenDestroyed()
    {
        if (ReferenceEquals(inst, this)) inst = null;
    }
}
