namespace DuridaRuvir;

/// <summary>
/// The display of a shoot-out: around the two choices of every kick stands the score card, which says who kicks and what hangs on it.
/// </summary>
public sealed class GMHUDPenaltyShootout : GMHUDPenaltyBase
{
    public ShootoutScoreCard scoreCard = null!;
    private GMContPenaltyShootout controller = null!;

    protected override GMContPenaltyBase Controller => controller;
    protected override Tween[] GroupsForHints => [twGoalSelCommon, twInfo, twMisc, Globals.twHUDMain];
    protected override bool IsRewardHintDue() => GMContPenaltyShootout.IsShowHintRewardCells();
    protected override bool IsGreenCellHintDue() => controller.IsShowHintStopInGreenCell();
    protected override bool IsArrowHintDue() => controller.IsShowHintStopArrowMiddle();
    /// <summary>
    /// True while the player keeps: he is seen from behind his goal, as in Save, and a save at the left of the picture counts as one on
    /// the left. The cells are where they are either way.
    /// </summary>
    public override bool IsGoalCellSelectorFlipped() => !controller.IsPlayerStriking();

    protected override GMHintsPenaltyStrSavBase AddHints(Node root) => root.Add<GMHintsPenaltyShootout>();

    public static Node Layout(Mode mode)
    {
        var root = new Node("GMCont_" + mode.Name);
        var controller = root.Add<GMContPenaltyShootout>();
        controller.mode = mode;
        var node = root.Add("HUD");
        var hud = controller.hud = node.Add<GMHUDPenaltyShootout>();
        hud.controller = controller;
        var at = node.Add("Canvas").At(-640, -360);
        hud.LayOutChoices(at, mode, strikes: true);

        var misc = at.Group("pnlMisc");
        (hud.pnlMisc, hud.twMisc) = Fading(misc);
        hud.scoreCard = ShootoutScoreCard.Build(Pale.Group(misc.Corner(Pivot.TopLeft))).At(28, 24);
        var pace = Pale.Group(misc.Corner(Pivot.TopRight)).Row(0, Pivot.TopRight, "Pace").At(1176, 38);
        if (mode.IsTurbo) pace.Tag("Turbo", "turbo", Palette.Flame, 32, 17);
        else pace.Tag("Relax", "relax", Palette.Blue, 32, 17, Palette.Chalk);
        hud.LayOutHints(at);
        hud.LayOutHelp(at, strikes: true);
        return root;
    }

    /// <summary>From the start of a kick on the card shows whose it is, and whether it can be the last.</summary>
    public void ShowWhoKicks()
    {
        if (StatsService.Get()?.GetCurrMatchStats() is not { } match) return;
        NameChance(controller.IsPlayerStriking());
        scoreCard.UpdateUI(match);
        if (pnlMisc.Alpha != 1) UtilExt.TWResetAndPlay(twMisc, true);
        if (match.statsShootout.CanEndNow()) scoreCard.StartBeating();
    }

    /// <summary>Everybody saw how the kick ended: the card says so before the result is settled.</summary>
    public void ShowResult()
    {
        if (!scoreCard.ShowResult(InPlay.Match.bGoal)) return;
        UtilExt.TWResetAndPlay(twMisc, true);
    }

    /// <summary>How it stands now, in the order of the score card.</summary>
    public override void ShowPoint()
    {
        if (StatsService.Get()?.GetCurrMatchStats() is not { } match) return;
        int a = match.statsShootout.teamShootoutStatsA.Goals, b = match.statsShootout.teamShootoutStatsB.Goals;
        if (controller.IsPlayerStriking())
        {
            if (match.IsPlayerBattingFirst()) a++;
            else b++;
        }
        Run(corBigNumber(GetStanding(a, b)));
    }

    protected override async Routine corBeforeChoice()
    {
        InPlay.Hud.apMysteryBoxButton.HopIfFull();
        if (Globals.pnlMain.Alpha != 1) await corIn(Globals.twHUDMain);
        if (pnlInfo.Alpha != 1) UtilExt.TWResetAndPlay(twInfo, true);
        if (hints.Exists() && APMysteryBoxManager.Inst?.IsNews == true && GMContPenaltyShootout.IsShowHintInGameMysteryBox())
            await hints.corShowHint(GMHintsPenaltyStrSavBase.HintType.InGameMysteryBox, [twInfo, twMisc], [InPlay.Hud.btnPause.Node]);
        lblTapToSelect.SetActive(controller.GetLevelNum() < 2);
        if (pnlMisc.Alpha != 1) await corIn(twMisc);
        scoreCard.StopBeating();
    }
}
