namespace DuridaRuvir;

/// <summary>
/// Statistics of an endless mode: the run in progress, the runs that went far, the weekly medals and the ladder of milestones.
/// </summary>
public abstract partial class GMHSStatsBase(Mode mode) : GMStatsBase(mode)
{
    private static readonly string[] MedalKeys = ["WeeklyLBGoldMedals", "WeeklyLBSilverMedals", "WeeklyLBBronzeMedals"];
    private static readonly string[] MedalAchievements = ["goldmedalist", "silvermedalist", "bronzemedalist"];

    /// <summary>Scores whose runs are counted.</summary>
    public static readonly int[] Thresholds = [25, 50, 100, 200, 300, 500, 1000];
    private static readonly string[] RunKeys = [.. Thresholds.Select(static n => $"total{n}s")];

    private int topScore, totalGames;
    protected readonly int[] runsThatReached = new int[Thresholds.Length];
    private readonly Tallied_Int[] weeklyMedals = [new(2), new(2), new(2)];

    /// <summary>The record of the run in progress; reset in place, never replaced.</summary>
    public InnStatsHS innStats = null!;

    public abstract int GetCurrStatLeft();
    public abstract int GetCurrStatCenter();
    public abstract int GetCurrStatRight();

    public override int GetCurrStat1() => innStats.GetStat1();
    public override int GetCurrStat2() => innStats.GetStat2();

    /// <summary>Prices of the next continue: diamonds, coins, video views.</summary>
    public int GetContinueDiamondCost() => innStats.GetContinueDiamondCost();
    public int GetContinueCoinsCost() => innStats.GetContinueCoinsCost();
    public int GetContinueAdCost() => innStats.GetContinueAdCost();
    public bool IsHSMatchVideoAvailable() => innStats.IsVideoRewardAvailable();
    public void OnHSMatchAdRewardUsed() => innStats.OnAdRewardUsed();
    public void OnHSMatchContinueDiamondsSpent() => innStats.OnContinueDiamondsSpent();
    public void OnHSMatchContinueCoinsSpent() => innStats.OnContinueCoinsSpent();
    public void OnDiamondsEarned(int amt, string src) => innStats.OnDiamondsEarned(amt, src);
    public void OnCoinsEarned(int amt, string src) => innStats.OnCoinsEarned(amt, src);
    public bool IsGameOver { get => innStats.IsGameOver; set => innStats.IsGameOver = value; }

    /// <summary>The points of a head start pay no milestones.</summary>
    public void OnHSMatchHeadStart(int nRuns, int nDeliveries)
    {
        innStats.OnHeadStart(nRuns, nDeliveries);
        BuildMilestoneStack();
    }

    // ---- the life of a run

    public override bool IsMatchInProgress() => GetCurrStat2() > 0;

    public override void OnNewMatchStart()
    {
        SubmitPrevHSMatchScore();
        HSMatchDataReset();
        BuildMilestoneStack();
        innStats.OnNewMatchStart();
        totalGames++;
    }

    public override void OnMatchResume() => BuildMilestoneStack();

    public void OnHSMatchEnd()
    {
        SubmitPrevHSMatchScore();
        HSMatchDataReset();
    }

    public void HSMatchDataReset()
    {
        topScore = Math.Max(topScore, GetCurrStat1());
        PayWhatIsOwed();
        innStats.Reset();
        PlayerProgressService.SaveNow();
    }

    public void SubmitPrevHSMatchScore() =>
        LeaderboardsService.Get()?.SubmitHighScore(gm, innStats.GetStat1(), innStats.GetHeadStart(), innStats.GetStat1TransStr(),
            PlayerProgressService.GetSocialId(), PlayerProgressService.GetSocialName(true), false);

    // ---- scores and medals

    /// <summary>The best known score of the mode. Kept in memory only; the leaderboards remember it.</summary>
    public int GetTopScore() => topScore = Math.Max(topScore, LeaderboardsService.Get()?.GetHighScore(gm) ?? 0);

    public bool IsNewHighScore() => GetCurrStat1() > (LeaderboardsService.Get()?.GetHighScore(gm) ?? 0);
    public void ClearTopScore() => topScore = 0;

    public void OnWeeklyLeaderboardMedalEarned(int rank)
    {
        if (rank is < 1 or > 3) return;
        weeklyMedals[rank - 1].Credit(1);
        AchievementsService.Get()?.UpdateProgress(gm, MedalAchievements[rank - 1], weeklyMedals[rank - 1]);
    }

    public int GetTotalWeeklyGoldMedals() => weeklyMedals[0];
    public int GetTotalWeeklySilverMedals() => weeklyMedals[1];
    public int GetTotalWeeklyBronzeMedals() => weeklyMedals[2];
    public int GetTotalGames() => totalGames;
    /// <summary>How many runs got as far as that one of the <see cref="Thresholds"/>.</summary>
    public int GetTotalRunsTo(int threshold) => runsThatReached[threshold];
    public int GetTotal25s() => runsThatReached[0];
    public int GetTotal50s() => runsThatReached[1];
    public int GetTotal100s() => runsThatReached[2];
    public int GetTotal200s() => runsThatReached[3];
    public int GetTotal300s() => runsThatReached[4];
    public int GetTotal500s() => runsThatReached[5];
    public int GetTotal1000s() => runsThatReached[6];
    public int total25s => runsThatReached[0];

    // ---- keeping

    public override void Keep(Ledger l)
    {
        base.Keep(l);
        if (l.Reads) ClearTopScore();
        l.Keep("totalGames", ref totalGames);
        for (int i = 0; i < Thresholds.Length; i++) l.Keep(RunKeys[i], ref runsThatReached[i]);
        for (int i = 0; i < MedalKeys.Length; i++) weeklyMedals[i].Keep(l, MedalKeys[i]);
    }
}
