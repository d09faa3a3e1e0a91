namespace DuridaRuvir;

/// <summary>
/// The bar under a delivery: from the release to the moment at which the stroke must begin, with a mark that runs along it. It says how a
/// press fell.
/// </summary>
public sealed class TimingHint : Component
{
    public enum State { Init = 0, Updating = 1, Stopped = 2 }

    /// <summary>Up to these scores and deliveries the hint and the help with the line are there.</summary>
    public static int timingHintUptoRuns = 45, timingHintUptoDeliveries = 6, alignAssistUptoRuns = 45;

    /// <summary>The one in the display; null while nobody bats.</summary>
    public static TimingHint? inst;

    public Panel pnlTimingHint = null!;
    /// <summary>The whole bar, its two zones, and the mark.</summary>
    public Widget red = null!, yellow = null!, green = null!, marker = null!;
    public Label lblStatus = null!;

    /// <summary>Seconds from the start of the run-up until it is seen.</summary>
    public float runupToShowDelay = 1;
    public State state;
    public eTimingStatus timingStatus;
    public string strStatus = "";
    public float initMarkerX, perfectDelay, dynamicPerfectTimingMaxDelay;
    public int nLateStrikePress;

    protected override void Wake() => inst = this;

    protected override void WhenDestroyed()
    {
        if (ReferenceEquals(inst, this)) inst = null;
    }

    public void UpdateAppSettings(Json jnAS) { }
    public void Localize() { }

    // ---- told

    public void OnRunupStart() { }
    public void OnShowFrameReached() { }
    public void OnBowlerSpeedSelected() { }
    public void OnBatsmanShotUpdated() { }
    public void OnBallReleased() { }
    public void OnBatsmanHit() { }
    /// <summary>Judges the press.</summary>
    public void OnStrikeBtnPressed() { }
    public void OnBtnTimingHintTip() { }

    public void UpdatePerfectDelay() { }
    public void UpdateHintMeters() { }
    public void UpdateMarkerPosition() { }

    public static bool ShowTimingHint() => true;
    public static bool ShowAllignAssist() => true;
}
