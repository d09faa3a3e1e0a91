/*
 * Holds the player's choice of direction and loft and leads him through the presses of one ball.
 * Reset opens the direction pad, SelectDir closes it and opens the controls, OnBtnReady puts
 * Strike in the place of Ready, and OnBtnStrike closes everything once the observer accepts the
 * press. Pieces are hidden in three ways that must not be confused: nodes are made inactive,
 * panels are disabled, and single buttons are scaled to zero. The observer reads the choice
 * through GetSelectedDir and GetSelectedAerial, so it is stored before the observer is told.
 */
namespace DuridaRuvir;

/// <summary>The player's controls while he bats: direction, loft, Ready and Strike, the field for swipes, and two power-ups.</summary>
public sealed partial class BattingHUD : Component
{
    public interface Observer
    {
        /// <summary>False leaves the controls as they are.</summary>
        bool OnStrike();
        void OnAerialToggled();
        void OnDirSelected();
        void OnReadyPressed();
    }

    private const int FirstDir = 1;

    public Observer? observer;
    public Panel pnlDirPad = null!, pnlBattingControls = null!, pnlSwipeMove = null!, pnlMilestones = null!, pnlBattingHUD = null!;
    public readonly List<UISaveMeMilestoneRewardItem> milestoneItems = [];
    public Button btnAerial = null!, btnShotDir = null!, btnStrike = null!, btnReady = null!;
    public Button btnDir0 = null!, btnDir1 = null!, btnDir2 = null!, btnDir3 = null!;
    public ButtonFace sprStrikeBkg = null!;
    /// <summary>Of the ground of Strike: before the ball is released, and from then on.</summary>
    public Color clrStrikeDisabled, clrStrikeInit;
    public Node goArrowBtnShotDir = null!, goIconBtnAerial = null!, goHeadStart = null!;
    public BtnBoostHelper btnBoostTiming = null!, btnBoostGaps = null!;
    public Table tblBoosters = null!;
    public TweenScale? tsHeadStartHighlight;
    public SwipeController swipeController = null!;

    /// <summary>
    /// iAerial is 0 or 1, as OnBtnShotAerial toggles it; the pad gives iDir values from 0 to 3.
    /// </summary>
    public int iDir = FirstDir, iAerial;
    /// <summary>The settings leave the Ready button out, whatever the player chose.</summary>
    public bool bReadyForceOff;

    protected override void Wake()
    {
        btnBoostTiming.highlightCheckFunc = ShouldHighlightPwupTimingBtn;
        btnBoostGaps.highlightCheckFunc = ShouldHighlightPwupGapsBtn;
        btnBoostTiming.Init("BattingPowerupTiming");
        btnBoostGaps.Init("BattingPowerupGaps");
        // Must come before Reset, which paints the button in its disabled colour; read later, the
        // lit colour would be lost.
        clrStrikeInit = sprStrikeBkg.Fill;
        if (AppSettingsService.Get()?.GetJson() is { } settings) UpdateAppSettings(settings);
        Reset(false);
    }

    public void UpdateAppSettings(Json jn)
    {
        // Hints are on unless the settings say otherwise.
        btnBoostTiming.bHighlightingEnabled = AppSettingsService.GetBoolVal("PowerupHints.Timing", true, true, jn);
        btnBoostGaps.bHighlightingEnabled = AppSettingsService.GetBoolVal("PowerupHints.Gaps", true, true, jn);
        bReadyForceOff = UISettings.GetAppSettingsReadyForceOff(jn);
    }

    /// <param name="auto">The computer bats: no controls.</param>
    public void Reset(bool auto)
    {
        // Without a statistics service the comparison with false still holds, so the player counts
        // as batting.
        bool bats = StatsService.Get()?.IsPlayerBatting() != false;
        foreach (var panel in (ReadOnlySpan<Panel>)[pnlDirPad, pnlBattingControls, pnlSwipeMove]) panel.Node.SetActive(!auto);
        pnlMilestones.Node.SetActive(!auto && Globals.gameMode == GameMode.HighScore);
        pnlBattingHUD.Node.SetActive(bats);
        swipeController.Reset();
        // Switched on again here, because OnBtnReady and OnBtnStrike disable them during a ball.
        pnlDirPad.Enabled = pnlSwipeMove.Enabled = swipeController.Enabled = !auto;
        // The controls wait until SelectDir has a direction.
        pnlBattingControls.Enabled = false;
        pnlBattingHUD.Enabled = bats;
        Show(goHeadStart, false);
        InPlay.Hud.ShowAlignAssistCurrPos(!auto);
        SetSelectedDir(FirstDir);
        SetSelectedAerial(0);
        Show(tblBoosters.Node, true);
        if (bats) UpdateBoosterHUD();
        ShowChoices(true);
        // Undoes the pulses and locks of the last ball; the list is then emptied, or they would be
        // undone again at every later Reset.
        foreach (var undo in resetCallbacks) undo();
        resetCallbacks.Clear();
        PaintStrike(clrStrikeDisabled, Palette.ChalkBase);
        // Drops a Ready press that SelectDir has scheduled but that has not happened yet, so it
        // cannot fall into the new ball.
        CancelAllCalls();
    }

    /// <summary>
    /// Runs after the Update calls of the frame, so the marker follows positions that are already
    /// settled.
    /// </summary>
    protected override void LateUpdate() => InPlay.Hud.UpdateAlignAssistCurrMarkerPos();

    /// <summary>
    /// The node stays active while hidden; only its size goes to zero.
    /// </summary>
    private static void Show(Node piece, bool show) => piece.LocalScale = show ? Vector3.One : Vector3.Zero;

    private void ShowChoices(bool show)
    {
        // The parent is the group that holds this button alone.
        Show(btnAerial.Node.Parent!, show);
        Show(btnShotDir.Node.Parent!, show);
    }

    private void ShowReady(bool ready)
    {
        // One of the two is always hidden, and the visible one takes the focus for players without
        // a pointer.
        Show(btnReady.Node.Parent!, ready);
        Show(btnStrike.Node.Parent!, !ready);
        (ready ? btnReady : btnStrike).TakeFocus();
    }

    public void SetStrikeBtnEnabledClr() => PaintStrike(clrStrikeInit, Palette.SunBase);
    private void PaintStrike(Color fill, Color edge) => (sprStrikeBkg.Fill, sprStrikeBkg.Box.BaseColor) = (fill, edge);

    /// <summary>True when the ball counted against either power-up: both are asked.</summary>
    public bool OnDeliveryFinished(ePitchType deliveryType, bool bPlayerBatting) =>
        btnBoostTiming.OnDeliveryFinished(deliveryType, bPlayerBatting) | btnBoostGaps.OnDeliveryFinished(deliveryType, bPlayerBatting);

    public void UpdateBoosterHUD()
    {
        btnBoostTiming.PopulateUI();
        btnBoostGaps.PopulateUI();
        // Comes after both buttons are filled, so the table arranges what they now show.
        tblBoosters.Reposition();
    }

    /// <summary>A ball that does not count is no reason for a power-up.</summary>
    public void UpdateBoostHighlightState()
    {
        if (InPlay.Bowling.IsNoBall()) return;
        btnBoostTiming.UpdateHighlightState();
        btnBoostGaps.UpdateHighlightState();
    }

    public void ShowMilestonesHUD(bool show)
    {
        pnlMilestones.Enabled = show;
        // The size setting is text: "1.5" scales the strip by 1.5, and text that is no number
        // gives 1. An empty list, or hiding, leaves the scale as it is.
        if (show && milestoneItems is [var first, ..] && first.Node.Ancestor(2) is { } strip)
            strip.LocalScale = new Vector3(Util.TryParseFloat(UserSettings.MilestonesSize, out float size) ? size : 1);
    }

    public SwipeController GetSwipeController() => swipeController;
    public int GetSelectedDir() => iDir;
    public int GetSelectedAerial() => iAerial;
    /// <summary>Degrees of the arrow; -1 for a direction without one.</summary>
    public static int DirToAngle(int dir) => dir switch { 0 => 50, 1 => 80, 2 => 100, 3 => 140, _ => -1 };

    public void SetSelectedDir(int dir)
    {
        iDir = dir;
        // Direction 0 turns the arrow by 50 degrees and direction 3 by 140, as on the pad.
        goArrowBtnShotDir.LocalEuler = new Vector3(0, 0, DirToAngle(dir));
    }

    public void SetSelectedAerial(int aerial)
    {
        iAerial = aerial;
        // A lofted shot tilts the icon by -45 degrees; any value other than 1 lays it flat.
        goIconBtnAerial.LocalEuler = new Vector3(0, 0, aerial == 1 ? -45 : 0);
    }

    public static bool ShouldHighlightPwupTimingBtn() => true;
    public static bool ShouldHighlightPwupGapsBtn() => false;

    // ---- pressed

    private bool UsesReady => UserSettings.UseReady && !bReadyForceOff;

    private void SelectDir(int dir)
    {
        SetSelectedDir(dir);
        (pnlDirPad.Enabled, pnlBattingControls.Enabled) = (false, true);
        // Once the bowling animation is active, Ready and Strike stay as they are, so a late
        // choice does not bring Ready back.
        if (!InPlay.Bowler.IsBowlAnimActive()) ShowReady(true);
        // When the Ready button is not in use it is pressed for the player, by a scheduled call
        // that Reset can still cancel.
        if (!UsesReady)
            CallAfter(0, () =>
            {
                // An active tutorial keeps the step to itself, so nothing is pressed for the
                // player.
                if (!TutorialService.IsTutorialActiveAndConditionsMet("")) OnBtnReady();
            });
        TutorialService.OnShotDirSelected();
        observer?.OnDirSelected();
    }

    public void OnBtnReady()
    {
        ShowReady(false);
        Show(tblBoosters.Node, false);
        // From here on the shot can no longer be changed with these buttons.
        ShowChoices(false);
        // With the Ready button in use, pressing it also ends the swiping. Without it, the batsman
        // can still be moved until the stroke.
        if (UsesReady) pnlSwipeMove.Enabled = swipeController.Enabled = false;
        UpdateBoostHighlightState();
        InPlay.Hud.HidePitchText();
        TutorialService.OnBtnReadySelected();
        observer?.OnReadyPressed();
    }

    public void OnBtnStrike()
    {
        // A refused press, or no observer at all, leaves the controls open for another try.
        if (observer?.OnStrike() != true) return;
        pnlSwipeMove.Enabled = swipeController.Enabled = pnlBattingControls.Enabled = false;
        Show(goHeadStart, false);
    }

    public void OnBtnShotDir()
    {
        (pnlDirPad.Enabled, pnlBattingControls.Enabled) = (true, false);
        UpdateBoostHighlightState();
    }

    public void OnBtnShotAerial()
    {
        // Turns 0 into 1 and 1 into 0.
        SetSelectedAerial(1 - iAerial);
        UpdateBoostHighlightState();
        TutorialService.OnShotAerialSelected();
        observer?.OnAerialToggled();
    }

    /// <summary>
    /// The pad's buttons share this handler: "btnDir2" leaves "2" and selects direction 2.
    /// </summary>
    public void OnBtnDir(Button b) => SelectDir(Util.ParseInt(b.Node.Name.Replace("btnDir", "")));
    public void OnBtnDirLB() => SelectDir(0);
    public void OnBtnDirCB() => SelectDir(1);
    public void OnBtnDirRB() => SelectDir(2);
    public void OnBtnDirLC() => SelectDir(3);
    public void OnBtnDirRC() => SelectDir(5);
    public void OnBtnDirLT() => SelectDir(6);
    public void OnBtnDirCT() => SelectDir(7);
    public void OnBtnDirRT() => SelectDir(8);

    public void OnBtnBoostTiming()
    {
        // The sliders show the batsman's assistance, so it is worked out first.
        InPlay.Batsman.UpdateAssistParams();
        InPlay.Hud.UpdateAssistSliders();
    }

    public void OnBtnBoostTimingDeactivate() => OnBtnBoostTiming();
    public void OnBtnBoostGaps() { }
    public void OnBtnBoostGapsDeactivate() { }

    public void OnBtnHeadStart()
    {
        SoundList.PlaySoundButtonClick();
        BaseScreen.Open<HeadStartScreen>(GameScreen.instance);
        tsHeadStartHighlight?.ToStart();
    }
}
