namespace DuridaRuvir;

// The end of a match: what counts, what is paid, and who is told.
public sealed partial class MatchStats
{
    /// <summary>Percent of the kicks from which a match that is left counts as lost.</summary>
    private const float CountsFrom = 50;

    /// <summary>
    /// Pays the match, counts it and makes room for the next, all in one save. A step that fails is reported and holds up no other: the
    /// match is never paid twice, and never lost.
    /// </summary>
    public void OnLOMatchCompleted()
    {
        var state = GetResult();
        TutorialService.OnMatchEnd();
        float completion = state == MatchFinishState.Abandoned ? statsShootout.GetPercentCompletion() : 100;
        Try(() => LogMatchStats(state));
        // While the opponent is still the one just played.
        Try(() => tStats.LogDetails("MatchEnd"));
        if (state == MatchFinishState.Won)
        {
            tStats.GetMatchRewards(out int coins, out int diamonds);
            string source = $"MatchWon.{(int)tStats.GetGameMode()}.{tStats.sgm}";
            Try(() => CommodityService.CreditSC1(coins, source, bOverFill: true));
            Try(() => CommodityService.CreditHC(diamonds, source));
            if (coins > 0) SoundList.PlaySoundReceiveCoins();
            if (diamonds > 0) SoundList.PlaySoundReceiveDiamonds(behindCoins: coins > 0);
            tStats.ladder.OnWon();
            dynamicDifficultyF = 1;
            tStats.OnMatchFinish(won: true);
        }
        else if (completion >= CountsFrom)
        {
            dynamicDifficultyF += tStats.GetCurrLevelData().lossesDeltaCenti / (state == MatchFinishState.Lost ? 100 : 200);
            tStats.OnMatchFinish(won: false);
        }
        Clear();
        PlayerProgressService.SaveNow();

        if (state == MatchFinishState.Won)
            Try(() => AchievementsService.Get()?.UpdateProgress(tStats.GetGameMode(), $"PS{tStats.KicksASide:00}Champ",
                tStats.GetTotalMatchesWon()));
        Try(() => RateMeService.Get()?.OnEngagementEvent("LOMatch" + state));
        Try(tStats.gmMStats.SubmitProgressAsScore);
    }

    /// <summary>They are his at once: the match pays its own reward when it is continued, which may be another day.</summary>
    public void OnRewardTipHeard(int diamonds)
    {
        tipDiamonds = diamonds;
        CommodityService.CreditHC(diamonds, "MatchResultMultiplier");
        PlayerProgressService.SaveNow();
    }

    private static void Try(Action step)
    {
        try { step(); } catch (Exception e) { UtilExt.GA_LogException(e); }
    }

    /// <summary>What the player's defeats have earned him stays.</summary>
    public void Clear()
    {
        float difficulty = dynamicDifficultyF;
        Keep(Ledger.Empty);
        dynamicDifficultyF = difficulty;
    }

    private void LogMatchStats(MatchFinishState state) => UtilExt.GA_LogEvent("MatchEnd", tStats.GetGameMode().ToString(), Util.Format(
        "playerBattingFirst:{0}, teamA:{1}, teamB:{2}, bestOfN:{3}, toss:{4}, result:{5}, ", IsPlayerBattingFirst(),
        Util.ListToCSV_int(statsShootout.GetGoalsA()), Util.ListToCSV_int(statsShootout.GetGoalsB()), shootoutBestOfN, tossState, state));
}
