namespace DuridaRuvir;

/// <summary>A shoot-out against another nation: the player strikes on his side's kicks and keeps goal on the rival's.</summary>
public sealed class GMContPenaltyShootout : GMContPenaltyBase
{
    /// <summary>Hints already shown since the program started: each stops play once.</summary>
    public static bool bHintRewardCellsShown, bHintInGameMysteryBox, bHintArrowShown;

    public GMHUDPenaltyShootout hud = null!;
    private bool strikes = true;

    public override GMHUDPenaltyBase Hud => hud;
    private static MatchStats? Stats => StatsService.Get()?.GetCurrMatchStats();

    public override SubGameMode GetSubGameMode() => Stats?.tStats.sgm ?? SubGameMode.None;
    /// <summary>
    /// Of the kick that is seen: the score turns the sides over as soon as it has counted, the pitch with the next kick.
    /// </summary>
    public override bool IsPlayerStriking() => strikes;
    public override int GetLevelNum() => (Stats?.tStats.GetTotalMatchesWon() ?? 0) + 1;
    public override bool TakePayingRing() => Stats?.TakePayingRing() != false;
    public override bool CanShowSaveMe() => true;
    public override float GetSavemeCostF() => Stats?.tStats.GetCurrLevelData().savemeCostF ?? 1;
    public override void UpdateHUD() => hud.ShowResult();
    /// <summary>Those of its own tournament: a kick of another one must not count for the mark.</summary>
    protected override int KicksCounted() => Stats is { } m ? m.tStats.GetTotalKicks() + m.tStats.GetTotalKeeps() : 0;

    /// <summary>The rival's goals have their place in the match stats too: where the ball went in, not where the player dived.</summary>
    public override GoalRegion GetGoal1Region() =>
        bGoal && !strikes ? GetGoal1Region(hud.GetIndxCellMaxChance()) : base.GetGoal1Region();

    private void TakeSide() => strikes = Stats?.IsPlayerStriking() ?? true;

    public override void Reset()
    {
        TakeSide();
        Globals.gmhStriking.Node.SetActive(strikes);
        Globals.gmhKeeping.Node.SetActive(!strikes);
        base.Reset();
        if (Stats is not { } m) return;
        Play(m.tStats.GetCurrLevelData(), m.dynamicDifficultyF, rewards: true);
        m.tStats.gmMStats.LogLevelReachedEvent(GetLevelNum());
        Globals.SetOutfits();
    }

    public override void StartNewKick()
    {
        SetState(State.Standby);
        hud.ShowWhoKicks();
    }

    /// <summary>A kick left after its bad draw is counted now, in its own match.</summary>
    public override void CheatPreventCheck()
    {
        TakeSide();
        if (!RequiresCheatPrevent()) return;
        if (Stats is { } m && m.DidStart() && !m.IsEndOfMatch())
        {
            bGoal = !strikes;
            StatsService.Get()!.KickResult(Settle(bGoal, GoalRegion.Center));
        }
        ClearRequiresCheatPrevent();
        TakeSide();
    }

    // ---- when a hint is due

    /// <summary>The first level with a chance meter.</summary>
    private int LevelFirstChanceArrow()
    {
        var levels = mode.Setting("CpuLevels");
        for (int i = 0; i < levels.Count; i++)
            if (levels[i][3].AsInt > 0) return i + 1;
        return -1;
    }

    /// <summary>The same star as in a run: who heard of it there hears no more.</summary>
    public bool IsShowHintStopInGreenCell() => Stats is { } m
        && (m.tStats.gmMStats.GetTotalStat2() == 0 || !bMaxCellSelPrev && m.tStats.GetTotalMatchesWon() <= 2
            && m.Player.GetTotalKicks() + m.Player.GetTotalKeeps() > 0)
        && Once(ref GMContPenaltyStrSavBase.bHintStopInGreenCell);
    public bool IsShowHintStopArrowMiddle() =>
        chanceSldValPrev < 50 && GetLevelNum() == LevelFirstChanceArrow() && Once(ref bHintArrowShown);
    public static bool IsShowHintRewardCells() => Once(ref bHintRewardCellsShown);
    public static bool IsShowHintInGameMysteryBox() => Once(ref bHintInGameMysteryBox);

    private static bool Once(ref bool shown)
    {
        bool due = !shown;
        shown = true;
        return due;
    }
}
