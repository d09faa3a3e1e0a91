namespace DuridaRuvir;

/// <summary>
/// The one scheduler: hands work to the main thread and puts work off by seconds, by frames or until something holds.
/// Seconds count foreground time only (the clocks of <see cref="HUDFPS"/>), so a delay never runs out while the player is away.
/// </summary>
public sealed partial class TimerService : Service<TimerService, TimerService.Observer>
{
    private readonly List<Action> executeOnNextUpdate = new(4), executeOnNextUpdate_Copy = new(4);
    private readonly List<ExcAfterSecsData> executeAfterSecs = new(4), executeAfterSecs_Copy = new(4);
    private readonly List<ExcAfterFramesData> executeAfterFrames = new(4), executeAfterFrames_Copy = new(4);
    private int frameCount;

    /// <summary>Number of the frame, taken at the start of this frame's update.</summary>
    public int FrameCount => frameCount;

    public static void SetTimeScale(float timeScale) => Time.TimeScale = timeScale;
    public static void ScaleTimeScale(float scale) => Time.TimeScale *= scale;
    public static float GetTimeScale() => Time.TimeScale;

    /// <summary>From any thread; runs in the next update, in posting order.</summary>
    public void ExecuteOnNextUpdate(Action? func)
    {
        lock (executeOnNextUpdate) executeOnNextUpdate.Add(func!);
    }

    /// <summary>At once when called on the main thread, else in the next update.</summary>
    public void ExecuteOnMainThread(Action? func)
    {
        if (func is null) return;
        if (Util.IsMainThread()) func();
        else ExecuteOnNextUpdate(func);
    }

    /// <summary>On the main thread and outside performance-critical sections; never before this call returns.</summary>
    public void ExecuteOnMainThread_NCS(Action? func)
    {
        if (func is null) return;
        if (Util.IsMainThread()) HUDFPS.ExecuteInNonPerformanceCriticalSection(func);
        else ExecuteOnMainThread(() => HUDFPS.ExecuteInNonPerformanceCriticalSection(func));
    }

    public void ExecuteAfterSecs(float secs, Action? callback, bool bUseRealtime = false, Func<bool>? funcCheck = null,
        bool inNonCriticalSecOnly = false) =>
        ExecuteOnMainThread(() =>
        {
            var data = new ExcAfterSecsData();
            data.Init(secs, callback, bUseRealtime, funcCheck, inNonCriticalSecOnly);
            lock (executeAfterSecs) executeAfterSecs.Add(data);
        });

    public void ExecuteAfterFrames(int frames, Action? callback) =>
        ExecuteOnMainThread(() =>
        {
            var data = new ExcAfterFramesData();
            data.Init(frames, callback);
            lock (executeAfterFrames) executeAfterFrames.Add(data);
        });

    /// <summary>Game time: stands still at time scale 0.</summary>
    public void DelayedCall_Secs(float secs, Action? callback) => ExecuteAfterSecs(secs, callback);
    public void DelayedCall_SecsRealTime(float secs, Action? callback) => ExecuteAfterSecs(secs, callback, bUseRealtime: true);
    public void DelayedCall_SecsRealTime_NCS(float secs, Action? callback) =>
        ExecuteAfterSecs(secs, callback, bUseRealtime: true, inNonCriticalSecOnly: true);
    /// <summary>As soon as <paramref name="chkFunc"/> holds, at the latest after <paramref name="timeOutSecs"/> of real time.</summary>
    public void DelayedCall_ChkFunc(Func<bool>? chkFunc, Action? callback, float timeOutSecs) =>
        ExecuteAfterSecs(timeOutSecs, callback, true, chkFunc);
    public void DelayedCall_Frames(int frames, Action? callback) => ExecuteAfterFrames(frames, callback);

    /// <summary>Ends every waiting call of that action, also in the pass under way.</summary>
    public void DelayedCall_Secs_Cancel(Action callback) => Cancel(executeAfterSecs, executeAfterSecs_Copy, callback);
    public void DelayedCall_SecsRealTime_Cancel(Action callback) => DelayedCall_Secs_Cancel(callback);

    public void DelayedCall_Frames_Cancel(Action callback) => Cancel(executeAfterFrames, executeAfterFrames_Copy, callback);

    /// <summary>A routine that ends when the predicate holds or the time is over, then runs the callback.</summary>
    public async Routine corDelayedCall_ChkFunc(Func<bool> chkFunc, Action? callback, float timeOutSecs)
    {
        double start = Time.RealTime;
        while (!chkFunc() && Time.RealTime - start < timeOutSecs) await Yielders.EndOfFrame;
        callback?.Invoke();
    }

    public void Deinitialize() => m_Initialized = false;

    protected override void Update()
    {
        frameCount = Time.FrameCount;
        lock (executeOnNextUpdate)
        {
            executeOnNextUpdate_Copy.AddRange(executeOnNextUpdate);
            executeOnNextUpdate.Clear();
        }
        foreach (var a in executeOnNextUpdate_Copy)
            try { a?.Invoke(); } catch (Exception e) { UtilExt.GA_LogException(e, false); }

        executeOnNextUpdate_Copy.Clear();

        Pass(executeAfterSecs, executeAfterSecs_Copy);
        Pass(executeAfterFrames, executeAfterFrames_Copy);
        UpdateTimes();
    }

    private interface IWaiting
    {
        /// <summary>Ran or was cancelled.</summary>
        bool Finished { get; set; }
        bool MatchesCallback(Action a);
        bool Update();
    }

    // Callbacks run outside the lock and may register and cancel calls, those of this very pass included.
    private static void Pass<T>(List<T> waiting, List<T> copy) where T : struct, IWaiting
    {
        lock (waiting)
        {
            if (waiting.Count == 0) return;
            copy.AddRange(waiting);
            waiting.Clear();
        }
        for (int i = 0; i < copy.Count; i++)
        {
            if (copy[i].Finished) continue;
            bool finished = false;
            try { finished = copy[i].Update(); } catch (Exception e) { UtilExt.GA_LogException(e, false); }
            if (finished) Finish(copy, i);
        }
        int kept = 0;
        for (int i = 0; i < copy.Count; i++)
            if (!copy[i].Finished) copy[kept++] = copy[i];
        copy.RemoveRange(kept, copy.Count - kept);
        lock (waiting) waiting.InsertRange(0, copy);
        copy.Clear();
    }

    private static void Cancel<T>(List<T> waiting, List<T> copy, Action callback) where T : struct, IWaiting
    {
        lock (waiting)
            for (int i = waiting.Count - 1; i >= 0; i--)
                if (waiting[i].MatchesCallback(callback)) waiting.RemoveAt(i);
        for (int i = 0; i < copy.Count; i++)
            if (copy[i].MatchesCallback(callback)) Finish(copy, i);
    }

    private static void Finish<T>(List<T> copy, int i) where T : struct, IWaiting
    {
        var entry = copy[i];
        entry.Finished = true;
        copy[i] = entry;
    }

    private struct ExcAfterSecsData : IWaiting
    {
        public bool Finished { get; set; }
        private float secs;
        private Action? callback;
        private double tStart;
        private Func<bool>? funcCheck;
        private bool inNonCriticalSecOnly, bUseRealtime;

        public void Init(float secs, Action? callback, bool bUseRealtime, Func<bool>? funcCheck, bool inNonCriticalSecOnly)
        {
            (this.secs, this.callback, this.bUseRealtime, this.funcCheck, this.inNonCriticalSecOnly) =
                (secs, callback, bUseRealtime, funcCheck, inNonCriticalSecOnly);
            tStart = Now;
        }

        private readonly double Now => bUseRealtime ? HUDFPS.unscaledTime : HUDFPS.scaledTime;

        public readonly bool MatchesCallback(Action a) => callback == a;

        /// <summary>Runs the callback when its time has come; true when the entry is done with.</summary>
        public readonly bool Update()
        {
            if (inNonCriticalSecOnly && HUDFPS.IsInPerformanceCriticalSection()) return false;
            bool holds = funcCheck is not null && funcCheck();
            if (!holds && Now < tStart + secs) return false;
            try { callback?.Invoke(); } catch (Exception e) { UtilExt.GA_LogException(e, false); }
            return true;
        }
    }

    private struct ExcAfterFramesData : IWaiting
    {
        public bool Finished { get; set; }
        private int frames, fStart;
        private Action? callback;

        public void Init(int frames, Action? callback) => (this.frames, this.callback, fStart) = (frames, callback, Time.FrameCount);
        public readonly bool MatchesCallback(Action a) => callback == a;

        public readonly bool Update()
        {
            if (m_Instance.frameCount < fStart + frames) return false;
            try { callback?.Invoke(); } catch (Exception e) { UtilExt.GA_LogException(e, false); }
            return true;
        }
    }
}
