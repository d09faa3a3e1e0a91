namespace DuridaRuvir;

/// <summary>
/// Covers the view of the match while cameras change. Runs on real time, so that slow motion or a stopped game does not stretch it.
/// </summary>
public sealed class FadeEffect : Component
{
    public interface Observer
    {
        void FadeInComplete();
        void FadeOutComplete();
    }

    private const float HoldSecs = 1000;

    public enum State { None = 0, FadingIn = 1, FadingOut = 2 }

    /// <summary>Told of the next end of a fade. Whoever starts a fade sets it first.</summary>
    public Observer? observer;
    /// <summary>The cover; only its alpha changes.</summary>
    public Widget cover = null!;

    /// <summary>Dark until a fade-in takes it over: the next picture is not ready yet.</summary>
    public bool Holds { get; private set; }

    private State state;
    private bool covers;
    private float period;
    private double fadeStartTime;

    protected override void Wake() => Reset();

    public void StartFadeIn(float aPeriod) => Begin(State.FadingIn, aPeriod);

    /// <param name="covers">False: the same time passes in full view, and a cut follows.</param>
    public void StartFadeOut(float aPeriod, bool covers = true) => Begin(State.FadingOut, aPeriod, covers);

    public void Hold()
    {
        StartFadeIn(HoldSecs);
        Holds = true;
    }

    public bool IsFading() => state != State.None;
    public static double GetTime() => Time.RealTime;

    public void Reset()
    {
        state = State.None;
        Holds = false;
        observer = null;
        cover.Alpha = 0;
        cover.Node.SetActive(false);
    }

    private void Begin(State direction, float aPeriod, bool aCovers = true)
    {
        (state, period, fadeStartTime, covers, Holds) = (direction, aPeriod, GetTime(), aCovers, false);
        cover.Node.SetActive(covers);
        // Over the words, whoever came last: they fade with the picture.
        cover.Node.SiblingIndex = int.MaxValue;
        Step();
    }

    protected override void Update()
    {
        if (state != State.None) Step();
    }

    private void Step()
    {
        double e = GetTime() - fadeStartTime;
        float f = period <= 0 ? 1 : (float)(Math.Min(e, period) / period);
        cover.Alpha = state == State.FadingIn ? 1 - f : f;
        if (e <= period) return;
        bool wasIn = state == State.FadingIn;
        state = State.None;
        cover.Node.SetActive(false);
        if (wasIn) observer?.FadeInComplete();
        else observer?.FadeOutComplete();
    }
}
