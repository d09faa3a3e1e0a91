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

    public Observer? observer;
    public Panel pnlDirPad = null!, pnlBattingControls = null!, pnlSwipeMove = null!, pnlMilestones = null!, pnlBattingHUD = null!;
    public readonly List<UISaveMeMilestoneRewardItem> milestoneItems = [];
    public Button btnAerial = null!, btnShotDir = null!, btnStrike = null!, btnReady = null!;
    public Button btnDir0 = null!, btnDir1 = null!, btnDir2 = null!, btnDir3 = null!;
    public Widget sprStrikeBkg = null!;
    /// <summary>Of the ground of Strike: before the ball is released, and from then on.</summary>
    public Color clrStrikeDisabled, clrStrikeInit;
    public Node goArrowBtnShotDir = null!, goIconBtnAerial = null!, goHeadStart = null!;
    public BtnBoostHelper btnBoostTiming = null!, btnBoostGaps = null!;
    public Table tblBoosters = null!;
    public TweenScale? tsHeadStartHighlight;
    public SwipeController swipeController = null!;

    public int iDir = 1, iAerial;
    /// <summary>The settings leave the Ready button out, whatever the player chose.</summary>
    public bool bReadyForceOff;

    public void UpdateAppSettings(Json jn) { }
    /// <param name="auto">The computer bats: no controls.</param>
    public void Reset(bool auto) { }
    public void SetStrikeBtnEnabledClr() { }
    public bool OnDeliveryFinished(ePitchType deliveryType, bool bPlayerBatting) => false;
    public void UpdateBoosterHUD() { }
    public void UpdateBoostHighlightState() { }
    public void ShowMilestonesHUD(bool show) { }

    public SwipeController GetSwipeController() => swipeController;
    public int GetSelectedDir() => iDir;
    public int GetSelectedAerial() => iAerial;
    /// <summary>Degrees of the arrow; -1 for a direction without one.</summary>
    public static int DirToAngle(int dir) => dir switch { 0 => 50, 1 => 80, 2 => 100, 3 => 140, _ => -1 };
    public void SetSelectedDir(int dir) => iDir = dir;
    public void SetSelectedAerial(int aerial) => iAerial = aerial;
    public static bool ShouldHighlightPwupTimingBtn() => true;
    public static bool ShouldHighlightPwupGapsBtn() => false;

    // ---- pressed

    public void OnBtnStrike() { }
    public void OnBtnReady() { }
    public void OnBtnShotDir() { }
    public void OnBtnShotAerial() { }
    public void OnBtnDir() { }
    public void OnBtnDirLB() { }
    public void OnBtnDirCB() { }
    public void OnBtnDirRB() { }
    public void OnBtnDirLC() { }
    public void OnBtnDirRC() { }
    public void OnBtnDirLT() { }
    public void OnBtnDirCT() { }
    public void OnBtnDirRT() { }
    public void OnBtnBoostTiming() { }
    public void OnBtnBoostTimingDeactivate() { }
    public void OnBtnBoostGaps() { }
    public void OnBtnBoostGapsDeactivate() { }
    public void OnBtnHeadStart() { }
}
