namespace DuridaRuvir;

/// <summary>Changes the pace of the game at given times of a clock, and tells each of them.</summary>
public sealed class TimeScaleAnimator2 : Component
{
    /// <param name="bDelayAbsolute">False: counted from when the one before took effect.</param>
    public readonly record struct Key(bool bDelayAbsolute, float delay, float timeScale, Action<int>? callback);

    public readonly List<Key> keys = new(4);
    /// <summary>Null for the game's own.</summary>
    public Func<float>? GetTime;
    public int iCurr;
    public float startTime, prevKeyApplicationTime;

    public void Clear() => keys.Clear();
    public int AddKey(bool bDelayAbsolute, float delay, float timeScale, Action<int>? callback = null)
    {
        keys.Add(new Key(bDelayAbsolute, delay, timeScale, callback));
        return keys.Count - 1;
    }

    public void Play() { }
    public void Skip() => Clear();
    /// <summary>Tells what is left at once.</summary>
    public void UpdateToAllRemainingKeys() { }
}
