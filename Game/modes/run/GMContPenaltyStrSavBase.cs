namespace DuridaRuvir;

/// <summary>The four endless runs: the player strikes or keeps until a kick fails, and every level is harder.</summary>
public abstract partial class GMContPenaltyStrSavBase : GMContPenaltyBase
{
    /// <summary>Posts of this colour, and striped, say that a failed kick does not end the run.</summary>
    public Color clrPolesNoGameOver = Color.Rgb(0x00C389);
    /// <summary>Nations of the computer's side, one a level in turn.</summary>
    public string ccCpuLevelCycleCSV = "BR,AR,FR,ES,DE,PT,NL,IT,HR,MA,JP,US";
    /// <summary>Hints already shown since the program started.</summary>
    public static bool bHintStopInGreenCell, bHintStopArrowMiddle, bHintRewardCellsShown, bHintInGameMysteryBox, bHintHeadStart;

    public GMHUDPenaltyStrSavBase hud = null!;
    private List<string> ccCpuLevelCycle = [];
    private string prevCpuCC = "";

    public override GMHUDPenaltyBase Hud => hud;
    public override SubGameMode GetSubGameMode() => SubGameMode.None;
    protected abstract CharacterBase CharacterCPU { get; }
    protected static GMHSStatsBase? RunStats => StatsService.Get()?.GetCurrGMHSStats();
    public override void UpdateHUD() => hud.UpdateScore();
    public override bool TakePayingRing() => RunStats?.innStats.TakePayingRing() != false;
    public void CountHeadStart() => hud.CountsFrom = GMHUDPenaltyStrSavBase.Score;

    protected override void Wake()
    {
        base.Wake();
        UpdateStrikerLevelCycle();
    }

    public override void OnNewMatchStart()
    {
        base.OnNewMatchStart();
        hud.CountsFrom = null;
        // The match has dressed him for its start.
        prevCpuCC = "";
    }

    public override void Exit()
    {
        base.Exit();
        prevCpuCC = "";
    }

    public override void Reset()
    {
        base.Reset();
        SetLevelConfig();
        StatsService.Get()?.GetGMStats(GetGameMode())?.LogLevelReachedEvent(GetLevelNum());
        if (CanShowSaveMe()) return;
        Globals.matPoles.Color = clrPolesNoGameOver;
        Globals.matPoles.Striped = true;
    }

    public override void StartNewKick()
    {
        if (UpdateCPUCharacterCC(out var nation)) CharacterCPU.SetOutfitColor(WorldCupModeConfig.Get().cpn.GetNationData(nation));
        SetState(State.Standby);
        hud.UpdateScore();
    }

    /// <summary>A kick left after its bad draw is counted now.</summary>
    public override void CheatPreventCheck()
    {
        if (!RequiresCheatPrevent()) return;
        // The score decides whether the run forgives it, as it would have.
        SetLevelConfig();
        bGoal = !IsPlayerStriking();
        StatsService.Get()?.KickResult(Settle(bGoal, GoalRegion.Center));
        ClearRequiresCheatPrevent();
    }

    // ---- the computer's nations

    public override void OnCountryChanged() => UpdateStrikerLevelCycle();

    public void UpdateStrikerLevelCycle()
    {
        List<string>? all = null;
        Util.StringSplit(ccCpuLevelCycleCSV, ',', ref all);
        ccCpuLevelCycle = all;
        ccCpuLevelCycle.Remove(Globals.PlayerCountry());
        prevCpuCC = "";
    }

    /// <summary>True when the computer's character must change his colours.</summary>
    public bool UpdateCPUCharacterCC(out string code)
    {
        code = prevCpuCC;
        if (ccCpuLevelCycle.Count == 0) return false;
        code = ccCpuLevelCycle[currLvlData.iLevel % ccCpuLevelCycle.Count];
        if (code == prevCpuCC) return false;
        prevCpuCC = code;
        return true;
    }

    // ---- when a hint is due

    // Said once; after that the words at the edge do.
    public bool IsShowHintStopInGreenCell() =>
        currLvlData.iLevel == 0 && !CanShowSaveMe() && (!bMaxCellSelPrev || RunStats?.GetTotalStat2() == 0)
            && Once(ref bHintStopInGreenCell);
    public bool IsShowHintStopArrowMiddle() =>
        currLvlData.iLevel == iLevelFirstChanceArrow && chanceSldValPrev < 50 && !CanShowSaveMe() && Once(ref bHintStopArrowMiddle);
    public static bool IsShowHintRewardCells() => Once(ref bHintRewardCellsShown);
    public static bool IsShowHintInGameMysteryBox() => Once(ref bHintInGameMysteryBox);
    public static bool IsShowHintHeadStart() => Once(ref bHintHeadStart);

    private static bool Once(ref bool shown)
    {
        bool due = !shown;
        shown = true;
        return due;
    }
}
