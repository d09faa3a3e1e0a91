namespace DuridaRuvir;

/// <summary>
/// Gate and frame-rate meter. While a kick is in its timing-critical phases nothing else may take frame time; deferrable work asks here.
/// Its two clocks carry the seconds delays of <see cref="TimerService"/> and stand still until the meter exists.
/// </summary>
public sealed partial class HUDFPS : Component
{
    public static HUDFPS? inst;
    /// <summary>Foreground seconds of game time and of real time. Doubles: single precision stops moving after days.</summary>
    public static double scaledTime, unscaledTime;
    private static bool bHideOnLoad;

    private static readonly List<Action> excOnPerfCriSecStart = new(4), excOnPerfCriSecEnd = new(4), tmpLstActions = new(4);

    private const float updateInterval = 0.5f;
    private double accum, timeleft, timeInNonPerfCriti;
    private int frames;
    private float fps;
    private bool bFirstFrameAfterFocus, bIsPerformanceCriticalSection, bVisible = true;

    [Template("Prefabs/HUDFPS")]
    [Template("Prefabs/Corvanta/HUDFPS")]
    private static Node Build()
    {
        var node = new Node("HUDFPS");
        node.Add<HUDFPS>();
        return node;
    }

    /// <summary>Unseen until somebody shows it.</summary>
    public static void Initialize()
    {
        HideOnLoad();
        Resources.Instantiate(Splash.hudFPSPrefabPath);
    }

    public static double ScaledTime => scaledTime;
    public static double UnscaledTime => unscaledTime;

    /// <summary>A screen opened over the match suspends the section without ending it.</summary>
    public static bool IsInPerformanceCriticalSection()
    {
        if (!inst.Exists() || !inst.bIsPerformanceCriticalSection) return false;
        return !(UtilExt.GetGameScreen() is { Node.ActiveInTree: true } && BaseScreen.GetTotalActiveScreens() > 1);
    }

    public static bool NotInPerformanceCriticalSection() => !IsInPerformanceCriticalSection();

    /// <summary>In the next update, or at the end of the section; never before this call returns.</summary>
    public static void ExecuteInNonPerformanceCriticalSection(Action ac)
    {
        if (IsInPerformanceCriticalSection()) ExecuteOnPerformanceCriticalSectionEnd(ac);
        else TimerService.m_Instance.ExecuteOnNextUpdate(ac);
    }

    /// <summary>An action already in the list is kept once.</summary>
    public static void ExecuteOnPerformanceCriticalSectionStart(Action ac) => AddOnce(excOnPerfCriSecStart, ac);
    public static void ExecuteOnPerformanceCriticalSectionEnd(Action ac) => AddOnce(excOnPerfCriSecEnd, ac);

    private static void AddOnce(List<Action> list, Action ac)
    {
        if (!list.Contains(ac)) list.Add(ac);
    }

    public static double GetTotalTimeInNonPerfCriti() => inst.OrNull()?.timeInNonPerfCriti ?? 0;
    public static void HideOnLoad() => bHideOnLoad = true;

    public void PerformanceCriticalSectionStart()
    {
        if (bIsPerformanceCriticalSection) return;
        bIsPerformanceCriticalSection = true;
        BrandAdService.OnPerformanceCriticalSectionStart();
        RunAll(excOnPerfCriSecStart);
    }

    public void PerformanceCriticalSectionEnd()
    {
        if (!bIsPerformanceCriticalSection) return;
        bIsPerformanceCriticalSection = false;
        AdsService.OnPerformanceCriticalSectionEnd();
        BrandAdService.OnPerformanceCriticalSectionEnd();
        RunAll(excOnPerfCriSecEnd);
    }

    // Actions that are added meanwhile wait for the next time.
    private static void RunAll(List<Action> list)
    {
        int from = tmpLstActions.Count; // an action may start or end a section itself
        tmpLstActions.AddRange(list);
        list.Clear();
        for (int i = from, end = tmpLstActions.Count; i < end; i++)
            try { tmpLstActions[i](); } catch (Exception e) { UtilExt.GA_LogException(e, false); }
        tmpLstActions.RemoveRange(from, tmpLstActions.Count - from);
    }

    public float GetFPS() => fps;
    public void Show() => bVisible = true;
    public void Hide() => bVisible = false;
    public bool IsVisible() => bVisible;

    protected override void Wake()
    {
        if (inst.Exists())
        {
            Node.Destroy();
            return;
        }
        inst = this;
        if (bHideOnLoad) Hide();
        NFPSPrev = Prefs.GetFloat(KeyNFPSPrev, 0.95f);
        timeleft = updateInterval;
    }

    protected override void WhenDestroyed()
    {
        if (ReferenceEquals(inst, this)) inst = null;
    }

    protected override void Update()
    {
        if (!ReferenceEquals(inst, this)) return;
        if (bFirstFrameAfterFocus)
        {
            bFirstFrameAfterFocus = false;
            return;
        }
        float d = Time.UnscaledDeltaTime;
        if (d >= 1) return;
        scaledTime += Time.DeltaTime;
        unscaledTime += d;
        timeleft -= d;
        frames++;
        accum += d;
        if (!bIsPerformanceCriticalSection) timeInNonPerfCriti += d;
        if (bIsActionPhase && TimerService.m_Initialized && !BaseScreen.IsAnyScreenTweening()) MeasureActionPhase(d);
        if (timeleft > 0) return;
        fps = (float)(frames / accum);
        (accum, frames, timeleft) = (0, 0, updateInterval);
    }

    protected override void FocusChanged(bool focus)
    {
        if (focus)
        {
            bFirstFrameAfterFocus = true;
            return;
        }
        ReportFramesAndDuration();
        ReportLowRate();
    }

    protected override void Quitting() => ReportFramesAndDuration();
}
