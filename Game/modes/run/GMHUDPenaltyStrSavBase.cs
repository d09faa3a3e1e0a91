/*
 * Drives the board of an endless run from one kick to the next. Reset puts everything back to
 * hidden, corBeforeChoice brings it in step by step before the player chooses, HideForKick clears
 * the view, and ShowPoint writes a point won. Numbers come from the current run's stats unless
 * CountsFrom holds older ones back. The head start button and the milestone strip are hidden by a
 * scale of zero, not by deactivating them, and other methods read that scale as their state.
 */
namespace DuridaRuvir;

/// <summary>
/// The display of an endless run: score, level, milestones ahead and the head start, around the two choices of every kick.
/// </summary>
public abstract partial class GMHUDPenaltyStrSavBase : GMHUDPenaltyBase
{
    public Label lblGoals = null!, lblKicks = null!, lblLevel = null!;
    public Node goTurbo = null!, goRelax = null!, goHeadStart = null!, goLevel = null!, goFaster = null!;
    public Panel pnlMilestones = null!;
    public TweenAlpha twMilestones = null!;
    public TweenScale animCLevel = null!;
    public List<UISaveMeMilestoneRewardItem> milestoneItems = [];

    private const float CountSecs = 0.4f;
    private const int KicksToLearnIn = 9;
    private GMContPenaltyStrSavBase controller = null!;
    /// <summary>The words and the number last written: most kicks change neither.</summary>
    private (string Words, int Level) speedShown;
    private static GMHSStatsBase? Stats => StatsService.Get()?.GetCurrGMHSStats();

    protected override GMContPenaltyBase Controller => controller;
    /// <summary>Said in this game, in whichever run.</summary>
    private static bool bHintNoGameOver;
    protected virtual bool CanHintNoGameOver() => true;
    protected override Tween[] GroupsForHints => [twGoalSelCommon, twInfo, twMilestones, twMisc, Globals.twHUDMain];
    protected override bool IsRewardHintDue() => GMContPenaltyStrSavBase.IsShowHintRewardCells();
    protected override bool IsGreenCellHintDue() => controller.IsShowHintStopInGreenCell();
    protected override bool IsArrowHintDue() => controller.IsShowHintStopArrowMiddle();

    /// <summary>
    /// Inactive nodes are searched too, so the controller is found even if its node is switched off
    /// at this moment.
    /// </summary>
    protected override void Wake() => controller = Node.GetAbove<GMContPenaltyStrSavBase>(includeInactive: true)!;

    protected override void FirstFrame()
    {
        bool turbo = controller.IsTurobo();
        goTurbo.SetActive(turbo);
        goRelax.SetActive(!turbo);
        lblGoals.Node.WillMove();
    }

    /// <summary>Some kicks of a level are faster than the others.</summary>
    public void ShowPace(bool fast) => goFaster.SetActive(fast);

    /// <summary>Points were bought: before the first choice they are counted up from what the board showed until then.</summary>
    public (int Goals, int Kicks)? CountsFrom { get; set; }
    /// <summary>
    /// Goals and kicks of the current run; without stats both are 0.
    /// </summary>
    public static (int Goals, int Kicks) Score => Stats is { } s ? (s.GetCurrStat1(), s.GetCurrStat2()) : default;

    /// <summary>
    /// While CountsFrom is set the board keeps the old numbers, so the call at the start of a kick
    /// does not show bought points before they are counted up.
    /// </summary>
    public void UpdateScore()
    {
        var (goals, kicks) = CountsFrom ?? Score;
        lblGoals.Text = LocNum(goals);
        lblKicks.Text = LocNum(kicks);
    }

    public override void ShowPoint()
    {
        // Writes one more than innStats holds: 4 goals in 6 kicks there appear as 5 and 7. That
        // fits only while this kick has not been entered there.
        if (Stats is { } s) Run(corPoint(s.innStats.GetStat1() + 1, s.innStats.GetStat2() + 1));
    }

    /// <summary>First where one looks, then in its corner.</summary>
    private async Routine corPoint(int goals, int kicks)
    {
        string score = LocNum(goals);
        UtilExt.TWResetAndPlay(twMisc, true);
        // The corner is written after the big number has finished, so the two don't change at
        // once.
        await corBigNumber(score);
        lblGoals.Text = score;
        lblKicks.Text = LocNum(kicks);
        lblGoals.Bump(1.35f);
    }

    public override void Reset(bool bAuto)
    {
        base.Reset(bAuto);
        pnlMilestones.Alpha = 0;
        // Stopped as well as cleared, or a fade still running would bring the strip back.
        twMilestones.Halt();
        animCLevel.ToEnd();
        // Visibility comes first, because UpdateMilestonesHUD returns early while the strip's
        // scale is zero.
        UpdateMilestonesHUDVisibility();
        UpdateMilestonesHUD();
        goHeadStart.LocalScale = Vector3.Zero;
    }

    protected override void HideButtons()
    {
        base.HideButtons();
        goHeadStart.LocalScale = Vector3.Zero;
    }

    protected override void HideForKick()
    {
        if (IsMilestoneUIEnabled()) Aside(twMilestones);
        base.HideForKick();
    }

    // ---- the way to the choice

    protected override async Routine corBeforeChoice()
    {
        // Asked anew before each choice, since HideButtons and Reset put the button's scale to
        // zero.
        bool headStart = controller.IsHeadStartAvailable();
        goHeadStart.LocalScale = headStart ? Vector3.One : Vector3.Zero;
        // To the left of the box, if there is one.
        if (InPlay.Hud.apMysteryBoxButton.Node.ActiveSelf) goHeadStart.At(1176, 688);
        else goHeadStart.At(1252, 692);
        InPlay.Hud.apMysteryBoxButton.HopIfFull();
        if (Globals.pnlMain.Alpha != 1) await corIn(Globals.twHUDMain);
        await corMilestones();
        // corMilestones may have sent the information and the main HUD aside, so both are checked
        // again although the main HUD was brought in above.
        if (pnlInfo.Alpha != 1) UtilExt.TWResetAndPlay(twInfo, true);
        if (Globals.pnlMain.Alpha != 1)
        {
            UtilExt.TWResetAndPlay(Globals.twHUDMain, true);
            await Wait.For(twInfo);
        }
        // The hint question stands last because asking it marks the hint as shown; asked earlier,
        // it would be used up while another condition fails.
        if (hints.Exists() && APMysteryBoxManager.Inst?.IsNews == true && GMContPenaltyStrSavBase.IsShowHintInGameMysteryBox())
            await hints.corShowHint(GMHintsPenaltyStrSavBase.HintType.InGameMysteryBox, [twInfo, twMilestones],
                [InPlay.Hud.btnPause.Node]);

        int level = controller.GetLevelNum();
        lblTapToSelect.SetActive(level < 2);
        goLevel.SetActive(level > 1);
        // The word is compared along with the number, so a change of language at the same level
        // also rewrites the label.
        var speed = (Loc("SpeedN"), level);
        bool changed = speed != speedShown;
        if (changed) UtilExt.SetText(lblLevel, speed.Item1, LocNum(level));
        speedShown = speed;
        // Due at level 1 after exactly one kick, while GetTotalStat1 is at most 9. The flag is
        // static, so a later run doesn't repeat it.
        if (!bHintNoGameOver && CanHintNoGameOver() && level == 1 && Stats?.GetCurrStat2() == 1
            && Stats.GetTotalStat1() <= KicksToLearnIn && hints.Exists())
        {
            bHintNoGameOver = true;
            await hints.corShowHint(GMHintsPenaltyStrSavBase.HintType.NoGameOver, [twInfo, twMilestones, twMisc, Globals.twHUDMain],
                null);
        }
        var from = CountsFrom;
        // Cleared before the counting starts, so a later UpdateScore writes the real score. With 0
        // held back and 25 in the stats, the label runs from 0 to 25 in 0.4 seconds.
        CountsFrom = null;
        if (from is { } before)
        {
            lblGoals.CountTo(Score.Goals, before.Goals, CountSecs, written: static n => LocNum(n));
            lblKicks.CountTo(Score.Kicks, before.Kicks, CountSecs, bump: 1, written: static n => LocNum(n));
        }
        if (pnlMisc.Alpha != 1) await corIn(twMisc);
        // The labels count by themselves; this holds the choice back until they are done.
        if (from is not null) await Wait.RealSeconds(CountSecs);
        if (hints.Exists() && IsHeadStartButtonActivated() && GMContPenaltyStrSavBase.IsShowHintHeadStart())
            await hints.corShowHint(GMHintsPenaltyStrSavBase.HintType.HeadStart, [twInfo, twMilestones, Globals.twHUDMain], null);
        // Played last, when the group holding the level tag has faded in and the hints are over.
        if (changed && level > 1) animCLevel.Restart();
    }

    /// <summary>
    /// Compares with a small tolerance, as a scale is made of floats.
    /// </summary>
    public bool IsHeadStartButtonActivated() => Vector3.DistanceSquared(goHeadStart.LocalScale, Vector3.One) < 1e-10f;

    public void OnBtnHeadStart()
    {
        // A press is ignored at moments when the game may not be paused.
        if (!InPlay.Hud.CanPause) return;
        SoundList.PlaySoundButtonClick();
        HeadStartScreen.LoadAndShow(GameScreen.instance);
    }
}
