namespace DuridaRuvir;

/// <summary>One-shot timers of the game scene on game time: slow motion slows them, a stopped game stops them.</summary>
public sealed class GE
{
    public readonly geTimerManager timerMngr = new();
    public geTimer TimerCreate() => timerMngr.CreateTimer();
    public void Update(float dt) => timerMngr.Update(dt);
}

public interface geTimerCallback
{
    /// <param name="callbackDelay">How late the timer came, in seconds.</param>
    void TimeUp(float callbackDelay);
}

public sealed class geTimerManager
{
    private readonly List<geTimer> _Timers = [];

    public geTimer CreateTimer()
    {
        var t = new geTimer();
        _Timers.Add(t);
        return t;
    }

    public void Update(float dt)
    {
        // One created meanwhile waits for the next frame.
        for (int i = 0, n = _Timers.Count; i < n; i++)
            if (_Timers[i].IsActive()) _Timers[i].Update(dt);
    }
}

public sealed class geTimer
{
    private const int Active = 1, Paused = 2;
    private int flag;
    private float period, timeElapsed;
    private geTimerCallback? iCalBkObj;

    public void Start(float aPeriod, geTimerCallback callback) => (flag, period, timeElapsed, iCalBkObj) = (Active, aPeriod, 0, callback);
    public void Cancel() => flag &= ~Active;
    public bool IsActive() => (flag & Active) != 0;
    public bool IsPaused() => (flag & Paused) != 0;

    public void Update(float dt)
    {
        if (IsPaused()) return;
        timeElapsed += dt;
        if (timeElapsed <= period) return;
        flag &= ~Active;
        // The callback may start this timer again: what it sets must stay.
        float late = timeElapsed - period;
        timeElapsed = 0;
        iCalBkObj?.TimeUp(late);
    }
}
