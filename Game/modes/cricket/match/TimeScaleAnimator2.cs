namespace DuridaRuvir;

/// <summary>Changes the pace of the game at given times of a clock, and tells each of them. It holds time until it is cleared.</summary>
public sealed class TimeScaleAnimator2 : Component
{
    /// <param name="bDelayAbsolute">False: counted from when the one before took effect.</param>
    public readonly record struct Key(bool bDelayAbsolute, float delay, float timeScale, Action<int>? callback);

    public readonly List<Key> keys = new(4);
    /// <summary>Null for the game's own.</summary>
    public Func<float>? GetTime;
    public int iCurr;
    public double startTime;
    public float prevKeyApplicationTime;
    private float pace = 1;

    public int AddKey(bool bDelayAbsolute, float delay, float timeScale, Action<int>? callback = null)
    {
        keys.Add(new Key(bDelayAbsolute, delay, timeScale, callback));
        return keys.Count - 1;
    }

    public void Play()
    {
        Enabled = true;
        (iCurr, prevKeyApplicationTime, startTime, pace) = (0, 0, Time.GameTime, 1);
    }

    /// <summary>Gives the pace back.</summary>
    public void Clear()
    {
        keys.Clear();
        TimePause.Release(this);
    }

    public void Skip()
    {
        CancelAllCalls();
        Clear();
    }

    /// <summary>Tells what is left at once.</summary>
    public void UpdateToAllRemainingKeys()
    {
        while (iCurr < keys.Count)
        {
            int i = iCurr++;
            keys[i].callback?.Invoke(i);
        }
    }

    protected override void LateUpdate()
    {
        if (iCurr >= keys.Count)
        {
            Enabled = false;
            return;
        }
        // Somebody else has stopped the game: this goes on with it.
        if (Time.TimeScale == 0 && pace != 0) return;
        float now = GetTime?.Invoke() ?? (float)(Time.GameTime - startTime);
        var key = keys[iCurr];
        if ((key.bDelayAbsolute ? key.delay : key.delay + prevKeyApplicationTime) >= now) return;
        prevKeyApplicationTime = now;
        pace = key.timeScale;
        TimePause.Hold(this, pace);
        key.callback?.Invoke(iCurr);
        iCurr++;
    }

    protected override void WhenDestroyed() => TimePause.Release(this);
}
