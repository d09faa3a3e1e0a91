/*
 * Adds random amounts to both currencies and to two progress indexes, refreshes the HUD and leaves
 * a timer behind. When that fires, the score is read from progress index 0 as it then stands, not
 * as it was when the timer was set.
 */
namespace DuridaRuvir;

/// <summary>Balances and experience by the dice, and a score made of them.</summary>
internal static class RandomPlayer
{
    private const string Source = "DbgRandomize";
    private const float SecsToSubmit = 2;

    private static readonly Action Submit = SubmitScore;

    public static void Randomize()
    {
        CommodityService.CreditHC(Rng.Range(0, 10), Source);
        CommodityService.CreditSC1(Rng.Range(0, 10), Source, bOverFill: true);
        for (int i = 0; i < 2; i++) PlayerProgressService.Get()!.IncrementProgressIndex(i, Rng.Range(0, 10), true);
        Globals.currGMController?.UpdateHUD();
        // Cancelled first, so that repeated calls within two seconds end in one submission.
        TimerService.m_Instance.DelayedCall_SecsRealTime_Cancel(Submit);
        TimerService.m_Instance.DelayedCall_SecsRealTime(SecsToSubmit, Submit);
    }

    /// <summary>Only into the lists of invented players: it was never played.</summary>
    private static void SubmitScore()
    {
        if (!Deployment.Json[LocalOnline.Mark].AsBool || PlayerProgressService.GetSocialId().Length == 0) return;
        int score = PlayerProgressService.Get()!.GetProgress(0);
        // The parts add up to the score: 10 gives "7,1,1,1", while 3 or less stands alone.
        LeaderboardsService.Get()?.SubmitHighScore(Modes.Playing, score, 0, score > 3 ? $"{score - 3},1,1,1" : Util.ToString(score),
            PlayerProgressService.GetSocialId(), PlayerProgressService.GetSocialName(true), false);
    }
}
