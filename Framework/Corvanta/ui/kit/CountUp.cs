namespace DuridaRuvir;

/// <summary>Counts a label to its new amount, evenly, in real time, and bumps it there.</summary>
public sealed class CountUp : Component
{
    private long from, to;
    private float time, seconds, bump;
    private Func<long, string> write = Write;

    /// <summary>How an amount is written; the screens put the language's own way here.</summary>
    public static Func<long, string> Write { get; set; } = static n => n.ToString(CultureInfo.InvariantCulture);

    public void Start(long first, long last, float secs, float delay, float bumpTo, Func<long, string>? written)
    {
        (from, to, time, seconds, bump, write) = (first, last, -delay, secs, bumpTo, written ?? Write);
        Enabled = true;
        Show(0);
    }

    /// <summary>A player who looks away meanwhile comes back to the true number.</summary>
    protected override void WhenDisabled() => Show(1);

    protected override void Update()
    {
        time += Time.UnscaledDeltaTime;
        if (time < seconds) Show(Math.Max(0, time / seconds));
        else
        {
            Enabled = false; // shows the last one
            if (bump > 1) Node.Need<Label>().Bump(bump);
        }
    }

    private void Show(float f) => Node.Need<Label>().Text = write(f >= 1 ? to : from + (long)((to - from) * (double)f));
}
