namespace DuridaRuvir;

/// <summary>How the toss went. Batting is kicking and bowling is keeping goal here.</summary>
public enum TossState { none = 0, won = 1, lost_puttobat = 2, lost_puttobowl = 3, won_batting = 4, won_bowling = 5 }

public enum MatchFinishState { Won = 0, Lost = 1, Tie = 2, Abandoned = 3 }

/// <summary>The match in progress of one tournament: the toss, the score, the last kick, and what was paid for another try.</summary>
public sealed partial class MatchStats(TournamentStats tournament)
{
    public readonly TournamentStats tStats = tournament;
    public readonly ShootoutStats statsShootout = new(tournament.KicksASide);
    public readonly UndoData undoDelivery = new();
    public TossState tossState;
    /// <summary>The side of the coin that lies up since the toss.</summary>
    public bool bTossHeads;
    /// <summary>What the match brought in and cost besides goals.</summary>
    public int adScore, hcDebitted, hcCreditted;
    /// <summary>What a tip has added to the diamonds of a won match; they are in the chest already.</summary>
    public int tipDiamonds;
    public float iapSpend;
    /// <summary>Grows with every defeat and slows the computer's pace; back to 1 with a win.</summary>
    public float dynamicDifficultyF = 1;

    /// <summary>Paid with diamonds, coins and videos.</summary>
    private readonly int[] tossRetries = new int[3], undos = new int[3];
    private readonly PayingRing ring = new();

    public int shootoutBestOfN => tStats.KicksASide;
    public string VSCountryCode => tStats.ladder.Next.countryCode;

    // ---- how far it is

    public bool DidStart() => statsShootout.DidStart();
    public bool IsInningsInProgress() => DidStart();
    /// <summary>There is something to come back to: a toss, or a kick.</summary>
    public bool HasBegun => DidStart() || tossState != TossState.none || tossRetries.Sum() > 0;
    public bool IsEndOfMatch() => statsShootout.IsGameOver();

    public void StartHalf1()
    {
        statsShootout.Start();
        undoDelivery.Clear();
    }

    public MatchFinishState GetResult()
    {
        if (!IsEndOfMatch()) return MatchFinishState.Abandoned;
        bool teamAWon = statsShootout.teamShootoutStatsA.Goals > statsShootout.teamShootoutStatsB.Goals;
        return teamAWon == IsPlayerBattingFirst() ? MatchFinishState.Won : MatchFinishState.Lost;
    }

    // ---- the toss

    public bool IsInTossLostState() => tossState is TossState.lost_puttobat or TossState.lost_puttobowl;
    public bool IsInTossWonState() => tossState == TossState.won;
    public bool IsPlayerBattingFirst() => tossState is TossState.lost_puttobat or TossState.won_batting;
    public int GetTossHCRetryCount() => tossRetries[0];
    public bool IsAdBasedTossRetryAvailable() => tossRetries[2] == 0;
    public void OnRetriedTossWithHC() => RetryToss(0);
    public void OnRetriedTossWithAd() => RetryToss(2);

    /// <summary>The old toss no longer counts: who comes back now calls again and pays nothing.</summary>
    private void RetryToss(int paidWith)
    {
        tossRetries[paidWith]++;
        SetToss(TossState.none);
    }

    public void SetToss(TossState state)
    {
        tossState = state;
        PlayerProgressService.SaveNow();
    }

    // ---- kicks

    /// <summary>The coming kick is the player's own.</summary>
    public bool IsPlayerStriking() => statsShootout.IsTeamAStriking() == IsPlayerBattingFirst();
    public TeamShootoutStats Player => IsPlayerBattingFirst() ? statsShootout.teamShootoutStatsA : statsShootout.teamShootoutStatsB;
    public TeamShootoutStats Rival => IsPlayerBattingFirst() ? statsShootout.teamShootoutStatsB : statsShootout.teamShootoutStatsA;

    /// <summary>A kick that was taken back has had its ring.</summary>
    public bool TakePayingRing() => ring.Take(statsShootout.GetGoalsA().Count + statsShootout.GetGoalsB().Count);

    public void KickResult(bool bGoal, GoalRegion gr)
    {
        undoDelivery.KickResult(bGoal, gr, statsShootout.IsTeamAStriking());
        statsShootout.KickResult(bGoal, gr);
    }

    // ---- taking back the last one

    private static readonly int[] UndoDiamonds = [1, 3, 10, 30, 100, 300, 1000, 3000, 9000],
        UndoCoins = [10, 30, 100, 300, 1000, 3000, 10000, 30000, 90000],
        UndoVideos = [1, 2, 3, 4, 5, 6, 7, 8, 9];

    public int GetUndoHCCost() => GetContinueCost(undos[0], "BaseHCCost", UndoDiamonds);
    public int GetUndoSCCost() => GetContinueCost(undos[1], "BaseSCCost", UndoCoins);
    public int GetUndoAdCost() => GetContinueCost(undos[2], "BaseAdCost", UndoVideos);
    public void OnUndoHCSpent() => undos[0]++;
    public void OnUndoSCSpent() => undos[1]++;
    public void OnUndoAdSpent() => undos[2]++;
    public int PaidUndos => undos[0] + undos[1];

    private int GetContinueCost(int nUndos, string keyBaseCost, int[] defaultBaseCost)
    {
        var list = UtilExt.JsonArrToIntArr(tStats.gmMStats.Setting("Undo"), keyBaseCost);
        if (list.Length == 0) list = defaultBaseCost;
        return (int)MathF.Ceiling(list[Math.Min(nUndos, list.Length - 1)] * tStats.GetCurrLevelData().savemeCostF);
    }

    /// <summary>Only the card forgets the kick; the counts of a lifetime keep it.</summary>
    public void UndoKick()
    {
        if (!undoDelivery.bAvailable) return;
        UtilExt.GA_LogEvent("UndoKick", undoDelivery.ToString(), "", 0, logToFB: true, evCode: "unKi");
        statsShootout.UndoKick(undoDelivery);
        undoDelivery.Clear();
        PlayerProgressService.SaveNow();
    }

    // ---- keeping

    public void Keep(Ledger l)
    {
        int toss = (int)tossState;
        l.Keep("TossState", ref toss);
        if (l.Reads) tossState = Enum.IsDefined((TossState)toss) ? (TossState)toss : TossState.none;
        l.Keep("bTossHeads", ref bTossHeads);
        statsShootout.Keep(l, "statsShootout");
        undoDelivery.Keep(l["undo"]);
        l.Keep("adScore", ref adScore);
        l.Keep("iapSpend", ref iapSpend);
        l.Keep("tipDiamonds", ref tipDiamonds);
        Span<int> diamonds = [hcDebitted, hcCreditted];
        l.Keep("hcDbCr", diamonds);
        (hcDebitted, hcCreditted) = (diamonds[0], diamonds[1]);
        l.Keep("nTossReWith", tossRetries);
        l.Keep("nUndosWith", undos);
        ring.Keep(l);
        l.Keep("dynDiffF", ref dynamicDifficultyF, otherwise: 1);
        // Below it nobody could follow the cells.
        if (!(dynamicDifficultyF >= 1)) dynamicDifficultyF = 1;
    }
}
