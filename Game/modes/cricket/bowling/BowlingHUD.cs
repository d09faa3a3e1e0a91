/*
 * Holds the choices for one delivery and shows the control that is due. Wake prepares everything
 * once; Reset clears what the last ball left, running flights included, and sets who bowls next. A
 * choice is stored first and then reported to the observer, who can read it through the getters.
 * The class does not start the next arrow by itself: the Activate, Show and Stop methods are there
 * for a caller to move on with. Presses and the computer's calls end in the same reports.
 */
namespace DuridaRuvir;

/// <summary>
/// The player's controls while he bowls: the cell, the way and the amount of the swing, the speed, and four power-ups. The computer's
/// balls are shown on the same meter.
/// </summary>
public sealed partial class BowlingHUD : Component
{
    public interface Observer
    {
        /// <summary>
        /// The cell is passed along because SelectPitchCell does not store it; iCellPitching
        /// follows the player's finger only.
        /// </summary>
        void OnPitchCellSelected(Vector3 pitchPoint, int cell);
        void OnSwingDirSelected();
        void OnSwingAmountSelected();
        void OnSpeedSelected();
        void OnPowerUpSelectionDone();
    }

    private const int LeftSwing = 3, RightSwing = 5, NoSwing = 4;
    private const string SwingButton = "btnSwing_";

    public static float[] arrDurationFEq = [0, 0, 0, 1, 1];

    public Observer? observer;
    /// <summary>0 to 8 as on a key pad; 4 until one is chosen.</summary>
    public int iSwing = NoSwing;
    /// <summary>Where the two arrows stopped, 0 to 1; a speed above 1 is a no-ball.</summary>
    public float nSwing, nSpeed;

    public Panel pnlBowlingMeter = null!, pnlPitchPad = null!, pnlBowlingControls = null!, pnlBowlingHUD = null!,
        pnlBowlingPowerups = null!, pnlPitching = null!;
    public Node goSwing = null!, goBtnSelectSwing = null!, goBtnSelectSpeed = null!, goSwingDir = null!,
        goPowerupsDone = null!;
    public TweenScale? tsHSwingDir;
    public Label lblMtrMax = null!, lblMtrNoBall = null!, lblBadShotProb = null!;
    public Node goFastForward = null!;
    public TweenScale? tsFastForwardHighlight;
    /// <summary>The computer bowls this ball.</summary>
    private bool auto;

    protected override void Wake()
    {
        InitBoosts();
        // Before Reset, which puts camPitching back to the view remembered here. Without settings
        // the durations and chances keep the values they had.
        InitPitching();
        if (AppSettingsService.Get()?.GetJson() is { } settings) UpdateAppSettings(settings);
        Reset(false);
    }

    public void UpdateAppSettings(Json jn)
    {
        // The time of one sweep from end to end; a shorter one makes the arrow harder to stop
        // where it is wanted.
        tpArrowSwing.Duration = AppSettingsService.GetFloatVal("BowlingSettings.ArrowSwingDuration", 0.7f, true, jn);
        tpArrowSpeed.Duration = AppSettingsService.GetFloatVal("BowlingSettings.ArrowSpeedDuration", 0.7f, true, jn);
        arrDurationFEq = UtilExt.JsonArrToFloatArr(jn, "BowlingSettings.ArrowDurationFEq");
        btnBoostAero.bHighlightingEnabled = AppSettingsService.GetBoolVal("PowerupHints.Aero", true, true, jn);
        btnBoostSpeed.bHighlightingEnabled = AppSettingsService.GetBoolVal("PowerupHints.Speed", true, true, jn);
        btnBoostReflex.bHighlightingEnabled = AppSettingsService.GetBoolVal("PowerupHints.Reflex", true, true, jn);
        btnBoostSprint.bHighlightingEnabled = AppSettingsService.GetBoolVal("PowerupHints.Sprint", true, true, jn);
        pipcBall = UtilExt.JsonArrToFloatArr(jn, "Pitching.ProbConstBall");
        pipcStrike = UtilExt.JsonArrToFloatArr(jn, "Pitching.ProbConstStrike");
        camTweenPeriod = AppSettingsService.GetFloatVal("Pitching.CamTweenPeriod", 1, true, jn);
    }

    /// <param name="auto">The computer bowls: no controls.</param>
    public void Reset(bool auto)
    {
        // Set before anything is shown, since ShowNoBallZone picks its caption by it.
        this.auto = auto;
        CancelAllCalls();
        // Before EndPitching, or a flight or drift still under way would go on moving the camera
        // and report a cell for a ball that is over.
        StopAllRoutines();
        // The camera may have been on its way, and everybody waits for the end of that.
        HUDFPS.inst?.PerformanceCriticalSectionEnd();
        EndPitching();
        // The meter is missing from this list because the computer's balls use it too.
        foreach (var panel in (ReadOnlySpan<Panel>)[pnlPitchPad, pnlBowlingControls, pnlBowlingHUD, pnlBowlingPowerups])
            panel.Node.SetActive(!auto);
        // Choosing the spot comes first, so only its pad is on; the controls and power-ups wait
        // for their turn.
        pnlPitchPad.Enabled = pnlBowlingHUD.Enabled = !auto;
        pnlBowlingControls.Enabled = pnlBowlingPowerups.Enabled = false;
        pnlBowlingMeter.Enabled = true;
        ShowNoBallZone(false);
        InPlay.Hud.ShowBallSpeedUI(false);
        Show(lblBadShotProb.Node.Parent!, false);
        Show(goFastForward, !auto && ServicesMediator.Get()?.IsFastForwardAvailable() == true);
        tsFastForwardHighlight?.ToStart();
        // Both arrows rest at the bottom end, where the reading is 0.
        tpArrowSwing.ToEnd();
        tpArrowSpeed.ToEnd();
        goSwingDir.LocalRotation = Quaternion.Identity;
        tsHSwingDir?.ToStart();
        (iSwing, nSpeed, nSwing, arrowStopVal, lastArrowVal) = (NoSwing, 0, 0, NoStop, -1);
        if (!auto) UpdateBoosterHUD();
        UpdateBoosterLabels();
    }

    /// <summary>
    /// Scales and does not deactivate, so a hidden piece stays active. Showing always sets the
    /// scale to 1, so a piece with a scale of its own would lose it here.
    /// </summary>
    private static void Show(Node piece, bool show) => piece.LocalScale = show ? Vector3.One : Vector3.Zero;

    public int GetSwingDir() => iSwing;
    public float GetSwingAmt() => nSwing;
    public float GetSpeed() => nSpeed;
    /// <summary>
    /// Exactly 1 still counts: that is the arrow on the edge of the red zone.
    /// </summary>
    public bool IsNoBall() => nSpeed > 1;
    /// <summary>Degrees.</summary>
    public static int SwingDirToRotationDeg(int swing) =>
        swing switch { 0 => -45, 1 => -90, 2 => -135, 4 => 22, 5 => 180, 6 => 45, 7 => 90, 8 => 135, _ => 0 };
    /// <summary>The way the ball is pulled.</summary>
    public Vector3 GetSwingDirVec()
    {
        // Code 3 turns by 0 degrees and gives (1, 0, 0); code 1 turns by -90 and gives (0, 1, 0),
        // as the sine changes sign. Code 4, nothing chosen, still yields a direction, from its 22
        // degrees.
        var (sin, cos) = MathF.SinCos(SwingDirToRotationDeg(iSwing) * MathF.PI / 180);
        return new Vector3(cos, -sin, 0);
    }

    // ---- from step to step

    public void HighlightSwingDir(bool highlight)
    {
        // Played backwards from the end, so the pulse begins at full size; without the highlight
        // the arrow simply stays enlarged.
        tsHSwingDir?.ToEnd();
        if (highlight) tsHSwingDir?.PlayBackwards();
    }

    public void ShowSwingButtons(bool bShow)
    {
        // The two stop buttons are on this panel as well. Offer only scales them, so they can be
        // seen only while the panel is enabled.
        pnlBowlingControls.Enabled = bShow;
        Show(goSwing, bShow);
        Show(goBtnSelectSwing, false);
        Show(goBtnSelectSpeed, false);
    }

    public void ShowSelectSwingButton(bool bShow) => Offer(goBtnSelectSwing, bShow);
    public void ShowSelectSpeedButton(bool bShow) => Offer(goBtnSelectSpeed, bShow);

    public void ShowPowerUpSelection(bool bShow)
    {
        // False does nothing: the panel is closed by OnBtnBowlingPUDone or by Reset.
        if (!bShow) return;
        pnlBowlingPowerups.Enabled = true;
        Offer(goPowerupsDone, true);
    }

    /// <summary>The one thing to press now: keys and pad are on it.</summary>
    private static void Offer(Node place, bool show)
    {
        Show(place, show);
        if (show) place.GetBelow<Button>()?.TakeFocus();
    }

    public void ShowBowlingMeter(bool bShow) => pnlBowlingMeter.Enabled = bShow;
    public void HighlightArrowSwing(bool highlight) { }
    public void HighlightArrowSpeed(bool highlight) { }
    public void HidePitchPoint() { }

    /// <summary>Chosen, by a button or by the computer.</summary>
    public void SetSwingDir(int swing)
    {
        // Stored before the report, so that the observer finds the new direction in GetSwingDir.
        iSwing = swing;
        goSwingDir.LocalEuler = new Vector3(0, 0, SwingDirToRotationDeg(swing));
        tsHSwingDir?.ToStart();
        observer?.OnSwingDirSelected();
    }

    /// <summary>
    /// Only reports; unlike OnBtnBowlingPUDone it leaves the panel and the fast-forward button
    /// alone.
    /// </summary>
    public void SetPowerupSelectionDone() => observer?.OnPowerUpSelectionDone();

    /// <summary>How likely the batsman plays this ball badly: by what was chosen, and by power-ups.</summary>
    public void UpdateBadShotProbUI()
    {
        var (controls, powerups) = (InPlay.Batsman.GetOutProbBowler_Controls(), InPlay.Batsman.GetOutProbBowler_Powerups());
        string text = Util.FormatUI("[ffff00]{0}[-]", Percent("{0:0}%", controls));
        // The second line appears only when power-ups add something; otherwise the label shows the
        // share of the controls alone.
        if (powerups > 0) text += "\n" + Util.FormatUI("[ff0000]{0}[-]", Percent("+{0:0}%", powerups));
        lblBadShotProb.Text = text;
    }

    private static string Percent(string format, float value) => BaseScreen.LocNum(Util.FormatUI(format, value));

    private void TellBadShotProb()
    {
        // First the batsman recomputes, then the label reads; the other way round it would show
        // the chance from before the choice.
        InPlay.Batsman.UpdateLOMatchAIBattingOutProb();
        UpdateBadShotProbUI();
    }

    // ---- pressed

    public void OnBtnSwingDir(Button b) => ChooseSwingDir(Util.ParseInt(b.Node.Name.Replace(SwingButton, "")));
    public void OnBtnSwingLeft() => ChooseSwingDir(LeftSwing);
    public void OnBtnSwingRight() => ChooseSwingDir(RightSwing);

    private void ChooseSwingDir(int swing)
    {
        // Only the two direction buttons go; the panel stays enabled for the stop buttons that
        // follow.
        Show(goSwing, false);
        Show(lblBadShotProb.Node.Parent!, true);
        SetSwingDir(swing);
        UpdateBadShotProbUI();
    }

    public void OnBtnBowlingPUDone()
    {
        pnlBowlingPowerups.Enabled = false;
        observer?.OnPowerUpSelectionDone();
        Show(goFastForward, false);
        InPlay.Hud.HidePitchText();
    }

    public void OnBtnBadShotProbInfo(Button b)
    {
        var (controls, powerups) = (InPlay.Batsman.GetOutProbBowler_Controls(), InPlay.Batsman.GetOutProbBowler_Powerups());
        string all = Percent("{0:0}", controls + powerups), own = Percent("{0:0}", controls), more = Percent("{0:0}", powerups);
        UIToolTip.Show(Util.FormatUI(BaseScreen.Loc("BadShotChanceToolTip"), all, own, more), b.Node, true);
    }

    public void OnBtnFastForward()
    {
        SoundList.PlaySoundButtonClick();
        BaseScreen.Open<FastForwardScreen>(GameScreen.instance);
        tsFastForwardHighlight?.ToStart();
    }

    public static int BowlingChangeUnlockLevel() =>
        AppSettingsService.GetIntVal("BowlingSettings.PlayerAroundTheWicketUnlocksAtBowlSPLevel", 16);
    /// <summary>
    /// The level itself is enough: with the default of 16, level 15 is locked and level 16 is open.
    /// </summary>
    public static bool IsPlayerBowlingChangeUnlocked() => PlayerProgressService.GetProgressLevelSafe(0) >= BowlingChangeUnlockLevel();
}
