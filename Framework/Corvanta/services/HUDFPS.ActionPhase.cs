/*
 * Measures the frame rate of action phases, both as a plain average and as a share of the wanted
 * rate. Update hands MeasureActionPhase the frame time while the phase flag is set, the timer
 * service is ready and no screen is tweening. When a measuring window closes on a rate far enough
 * from the last one kept, the change is queued and sent outside performance-critical sections. The
 * two reports go out when focus is lost, that of frames and duration also at quitting.
 */
namespace DuridaRuvir;

// How close the game comes to its wanted frame rate while something moves fast.
public sealed partial class HUDFPS
{
    private const string KeyNFPSPrev = "NFPSPrev";

    /// <summary>Least change of the rate that is reported, and the seconds over which it is measured.</summary>
    public static float NFPSChangeMinDelta = 0.2f, NFPSCalPeriod = 5;
    public static int ActionPhaseLowFPSEventMinSecs = 10, ActionPhaseLowFPSEventMinFPS = 20;

    private bool bIsActionPhase;
    private int actionPhaseFrames;
    private double actionPhaseTime;
    // Normalised: a frame counts one part of the wanted rate, so 1 a second is on target.
    private double actionPhaseNFPSFramesT, actionPhaseNFPSTimeT, actionPhaseNFPSFrames, actionPhaseNFPSTime;
    /// <summary>
    /// Wake loads it from the preferences, so the first window of a launch is compared with an
    /// earlier launch. It moves only with a reported change, so a slow drift adds up until it
    /// passes the least delta.
    /// </summary>
    private float NFPSPrev = 0.95f;

    private readonly record struct NFPSChangedEvData(float delta, int iNFPS, string strLFE);
    private static readonly Queue<NFPSChangedEvData> pendingChanges = new(4);
    /// <summary>
    /// One shared delegate, so the list of actions for the section's end recognises it and keeps it
    /// once; a single run empties the queue.
    /// </summary>
    private static readonly Action sendPending = SendPending;

    public void OnActionPhaseStart() => bIsActionPhase = true;
    public void OnActionPhaseStop() => bIsActionPhase = false;
    public float GetActionPhaseAvgFPS() => actionPhaseTime == 0 ? 0 : (float)(actionPhaseFrames / actionPhaseTime);
    public float GetActionPhaseTime() => (float)actionPhaseTime;
    public string GetActionPhaseFPSLogString() =>
        Util.Format("apT:{0:0}, apF:{1}, apAvgFPS:{2:0}", actionPhaseTime, actionPhaseFrames, GetActionPhaseAvgFPS());

    private void MeasureActionPhase(float d)
    {
        actionPhaseFrames++;
        actionPhaseTime += d;
        // With 60 wanted, each frame adds 1/60, so 30 frames in one second give 0.5. The lower
        // bound of 1 prevents a division by zero.
        double n = 1.0 / Math.Max(1, UtilExt.GetFPSSet());
        actionPhaseNFPSTimeT += d;
        actionPhaseNFPSTime += d;
        actionPhaseNFPSFrames += n;
        actionPhaseNFPSFramesT += n;
        if (actionPhaseNFPSTime <= NFPSCalPeriod) return;
        float now = (float)(actionPhaseNFPSFrames / actionPhaseNFPSTime);
        // Only the window starts again; the totals ending in T run on until they are reported.
        actionPhaseNFPSFrames = actionPhaseNFPSTime = 0;
        if (Math.Abs(now - NFPSPrev) <= NFPSChangeMinDelta) return;
        // A fall from 0.95 to 0.5 is sent as a delta of -0.45 and a whole percentage of 50.
        pendingChanges.Enqueue(new NFPSChangedEvData(now - NFPSPrev, (int)(now * 100), UtilExt.GetPrevEvCodesCSV()));
        NFPSPrev = now;
        Prefs.SetFloat(KeyNFPSPrev, now);
        ExecuteInNonPerformanceCriticalSection(sendPending);
    }

    private static void SendPending()
    {
        while (pendingChanges.TryDequeue(out var c))
            UtilExt.GA_LogEvent("ActionPhaseNFPSChanged", Util.ToString(c.delta),
                Util.Format("LFE:{0},FullFPS:{1}", c.strLFE, UtilExt.GetFullFPS()), c.iNFPS, evCode: "AFNC");
    }

    private void ReportFramesAndDuration()
    {
        if (actionPhaseNFPSFramesT <= 0) return;
        UtilExt.GA_LogEvent("APNFPS", "FramesAndDuration", Util.Format("{0:#.##}, {1:#.##}", actionPhaseNFPSFramesT, actionPhaseNFPSTimeT),
            fullName: "APNFPSFramesAndDuration", evCode: "ANFD");
        // Cleared so that quitting after a loss of focus does not report the same frames twice.
        actionPhaseNFPSFramesT = actionPhaseNFPSTimeT = 0;
    }

    private void ReportLowRate()
    {
        float avg = GetActionPhaseAvgFPS();
        if (actionPhaseTime < ActionPhaseLowFPSEventMinSecs || avg >= ActionPhaseLowFPSEventMinFPS) return;
        // The label is rounded up to a step of 5 and the value to the nearest whole: 12.3 gives 15
        // and 12.
        UtilExt.GA_LogEvent("ActionPhaseLowFPS", Util.ToString((int)MathF.Ceiling(avg / 5) * 5), GetActionPhaseFPSLogString(),
            (long)MathF.Round(avg), evCode: "AFLF");
    }
}
