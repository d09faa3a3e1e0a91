namespace DuridaRuvir;

/// <summary>
/// The bar under a delivery: from the release to the moment at which the stroke must begin,
/// with a mark that runs along it. It says how a press fell.
/// </summary>
public sealed partial class TimingHint : Component
{
    public enum State { Init = 0, Updating = 1, Stopped = 2 }

    /// <summary>Up to these scores and deliveries the hint and the help with the line are there.</summary>
    public static int timingHintUptoRuns = 45, timingHintUptoDeliveries = 6, alignAssistUptoRuns = 45;

    /// <summary>The one in the display; null while nobody bats.</summary>
    public static TimingHint? inst;

    public Panel pnlTimingHint = null!;
    /// <summary>The whole bar, its two zones, and the mark. The zones end with the bar; their scale is their share of it.</summary>
    public Widget red = null!, yellow = null!, green = null!, marker = null!;
    public Label lblStatus = null!;

    /// <summary>Seconds from the start of the run-up until it is seen.</summary>
    public float runupToShowDelay = 1;
    public State state;
    public eTimingStatus timingStatus;
    public string strStatus = "";
    public float initMarkerX, perfectDelay, dynamicPerfectTimingMaxDelay;
    public int nLateStrikePress;

    /// <summary>Where a press would be helped out after many that came late. Nobody is, yet.</summary>
    public float[] minLateStirkesForAssistEq = [];
    public int strikeAssistUptoMatchRuns = 10, strikeAssistToastUptoTRuns = 10;
    public bool bStrikeAssistIgnoreRunsLimitForTut = true;
    public List<string>? strikeAssistTutKeys = new(4);

    private static readonly string[] Words = ["Too Early", "Early", "Early Assisted", "Perfect", "Late"];
    private readonly string[] verdicts = new string[Words.Length];

    protected override void Wake()
    {
        inst = this;
        initMarkerX = marker.Node.LocalPosition.X;
        if (AppSettingsService.Get()?.GetJson() is { } settings) UpdateAppSettings(settings);
        Reset();
        Localize();
        Localization.OnLocalize += Localize;
    }

    protected override void WhenDestroyed()
    {
        Localization.OnLocalize -= Localize;
        if (ReferenceEquals(inst, this)) inst = null;
    }

    public void UpdateAppSettings(Json jnAS)
    {
        const string Node = "BattingSettings.StrikeAssist.";
        minLateStirkesForAssistEq = UtilExt.JsonArrToFloatArr(jnAS, Node + "MinLateStirkesForAssistEq");
        strikeAssistUptoMatchRuns = AppSettingsService.GetIntVal(Node + "UptoMatchRuns", 10, true, jnAS);
        bStrikeAssistIgnoreRunsLimitForTut = AppSettingsService.GetBoolVal(Node + "IgnoreRunsLimitForTut", true, true, jnAS);
        strikeAssistToastUptoTRuns = AppSettingsService.GetIntVal(Node + "ShowToastUptoTRuns", 10, true, jnAS);
        UtilExt.JsonArrToStringList(jnAS, Node + "TutKeys", ref strikeAssistTutKeys);
    }

    /// <summary>Before every delivery: nothing is known, and nothing seen.</summary>
    public void Reset()
    {
        CancelAllCalls();
        state = State.Init;
        pnlTimingHint.Enabled = false;
        lblStatus.Node.Parent!.LocalScale = Vector3.Zero;
        marker.Node.LocalPosition = marker.Node.LocalPosition with { X = initMarkerX };
    }

    public void Localize()
    {
        for (int i = 0; i < Words.Length; i++) verdicts[i] = BaseScreen.Loc(Words[i]);
    }

    // ---- told

    public void OnRunupStart()
    {
        dynamicPerfectTimingMaxDelay = InPlay.Batsman.dynamicPerfectTimingMaxDelay;
        CancelAllCalls();
        CallAfter(runupToShowDelay, OnShowFrameReached);
    }

    /// <summary>It helps the player only.</summary>
    public void OnShowFrameReached()
    {
        if (InPlay.Batsman.autoMode) return;
        pnlTimingHint.Enabled = true;
        InPlay.Hud.OnTimingHintShown(true);
        Measure();
    }

    private void Measure()
    {
        UpdatePerfectDelay();
        UpdateHintMeters();
    }

    public void OnBowlerSpeedSelected()
    {
        if (Node.ActiveInTree) Measure();
    }

    public void OnBatsmanShotUpdated()
    {
        var ball = InPlay.Ball;
        if (Node.ActiveInTree && !ball.collidedWithBatsman && !ball.collidedWithWicket && !ball.bPassedStumpsWithoutCollision) Measure();
    }

    public void OnBallReleased()
    {
        if (Node.ActiveInTree) state = State.Updating;
    }

    public void OnBatsmanHit()
    {
        if (Node.ActiveInTree) state = State.Stopped;
    }

    /// <summary>Judges the press.</summary>
    public void OnStrikeBtnPressed()
    {
        float t = InPlay.Ball.GetTime();
        nLateStrikePress = t > perfectDelay ? nLateStrikePress + 1 : 0;
        timingStatus = t > perfectDelay ? eTimingStatus.Late
            : t > perfectDelay - dynamicPerfectTimingMaxDelay ? eTimingStatus.Perfect
            : t <= perfectDelay - Batsman.EARLY_TIMING_SECS ? eTimingStatus.TooEarly
            : InPlay.Batsman.IsAssisted() ? eTimingStatus.EarlyAssisted : eTimingStatus.Early;
        strStatus = verdicts[(int)timingStatus];
        if (!Node.ActiveInTree) return;
        state = State.Stopped;
        UpdateMarkerPosition();
        lblStatus.Node.Parent!.LocalScale = Vector3.One;
        lblStatus.Text = strStatus;
    }

    public void OnBtnTimingHintTip()
    {
        if (Button.LastClicked is { } place)
            UIToolTip.Show(Util.FormatUI(BaseScreen.Loc("TimingHintToolTip"), BaseScreen.LocNum(timingHintUptoRuns)), place, true);
    }

    // ---- the bar

    /// <summary>Before the release the way of the ball is known only in thought.</summary>
    public void UpdatePerfectDelay()
    {
        if (InPlay.Ball.IsInHand())
        {
            InPlay.Ball.BallPhysicsInit_ComputeOnly(InPlay.Bowling.GetPitchPoint(), InPlay.Bowler.GetBallReleaseLoc());
            InPlay.Batsman.SelectShotAnim(false);
        }
        if (InPlay.Batsman.GetPefectShotDelay() is > 0 and var delay) perfectDelay = delay;
    }

    public void UpdateHintMeters()
    {
        // Nobody knows yet how long the bar is: no zones.
        float whole = perfectDelay > 0 ? red.Node.LocalScale.X / perfectDelay : 0;
        Share(yellow, InPlay.Batsman.IsPlayingDefense() && whole > 0 ? red.Node.LocalScale.X : whole * Batsman.EARLY_TIMING_SECS);
        Share(green, whole * dynamicPerfectTimingMaxDelay);

        static void Share(Widget zone, float x) => zone.Node.LocalScale = zone.Node.LocalScale with { X = x };
    }

    public void UpdateMarkerPosition()
    {
        float way = perfectDelay > 0 ? -2 * initMarkerX * InPlay.Ball.GetTime() / perfectDelay : 0;
        marker.Node.LocalPosition = marker.Node.LocalPosition with { X = initMarkerX + way };
    }

    protected override void Update()
    {
        if (state == State.Updating) UpdateMarkerPosition();
    }

    public static bool ShowTimingHint() => true;
    public static bool ShowAllignAssist() => true;
}
