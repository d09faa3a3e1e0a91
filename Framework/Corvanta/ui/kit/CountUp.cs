namespace DuridaRuvir;

/// <summary>Counts a label to its new amount, evenly, in real time.</summary>
public sealed class CountUp : Component
{
    private long _from, _to;
    private float _time, _seconds;

    /// <summary>How an amount is written; the screens put the language's own way here.</summary>
    public static Func<long, string> Write { get; set; } = static n => n.ToString(CultureInfo.InvariantCulture);

    public void Start(long to, float seconds)
    {
        (_from, _to, _time, _seconds) = (_to, to, 0, seconds);
        Enabled = true;
    }

    protected override void Update()
    {
        _time += Time.UnscaledDeltaTime;
        float f = _seconds <= 0 ? 1 : Math.Min(1, _time / _seconds);
        long shown = f >= 1 ? _to : _from + (long)((_to - _from) * (double)f);
        Node.Need<Label>().Text = Write(shown);
        if (f >= 1) Enabled = false;
    }
}
