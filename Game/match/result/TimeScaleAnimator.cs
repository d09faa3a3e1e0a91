namespace DuridaRuvir;

/// <summary>Plays timed steps of the game's pace during a result scene.</summary>
public sealed class TimeScaleAnimator : Component
{
    /// <summary>Seconds of game time after the step before, and the time scale from then on.</summary>
    public List<Vector2> timeScalePairs = new(2);
    private int iNext;

    public void Play()
    {
        if (TimerService.GetTimeScale() < 1) TimerService.SetTimeScale(1);
        Skip();
        iNext = 0;
        if (timeScalePairs.Count > 0) CallAfter(timeScalePairs[0].X, SetTimeScale);
    }

    public void Skip() => CancelAllCalls();

    private void SetTimeScale()
    {
        TimerService.SetTimeScale(timeScalePairs[iNext++].Y);
        if (iNext < timeScalePairs.Count) CallAfter(timeScalePairs[iNext].X, SetTimeScale);
    }
}
