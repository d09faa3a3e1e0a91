namespace DuridaRuvir;

/// <summary>Covers the view of the match while cameras change. Runs on real time, so that slow motion or a stopped game does not stretch it.</summary>
public sealed class FadeEffect : Component
{
    public interface Observer
    {
        void FadeInComplete();
        void FadeOutComplete();
    }

    public enum State { None = 0, FadingIn = 1, FadingOut = 2 }

    /// <summary>Told of the next end of a fade. Whoever starts a fade sets it first.</summary>
    public Observer? observer;
    /// <summary>The cover; only its alpha changes.</summary>
    public Widget cover = null!;

    private State state;
    private float period;
    private double fadeStartTime;

    protected override void Wake() => Reset();

    public void StartFadeIn(float aPeriod) => Begin(State.FadingIn, aPeriod);
    public void StartFadeOut(float aPeriod) => Begin(State.FadingOut, aPeriod);
    public bool IsFading() => state != State.None;
    public static double GetTime() => Time.RealTime;

    public void Reset()
    {
        state = State.None;
        observer = null;
        cover.Alpha = 0;
        cover.Node.SetActive(false);
    }

    private void Begin(State direction, float aPeriod)
    {
        (state, period, fadeStartTime) = (direction, aPeriod, GetTime());
        cover.Node.SetActive(true);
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
