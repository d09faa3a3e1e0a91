namespace DuridaRuvir;

/// <summary>The record of the run in progress. It is stored with its mode, so that a run goes on after the program was closed.</summary>
public abstract partial class InnStatsHS
{
    private readonly Tallied_Int nOuts = new(2), nCurrOuts = new(2);
    /// <summary>The score and the attempts with their history.</summary>
    protected readonly Tallied_Int points = new(4), attempts = new(4);
    private readonly string keyPoints, keyAttempts;
    private readonly int[] pointsIn = new int[3];

    private int nContinueWithDiamonds, nContinueWithVideo, nContinueWithCoins, headStart, earnedDiamonds, earnedCoins, milestonesPaidTo,
        specialPaidTo;
    private readonly PayingRing ring = new();
    private bool playerTypeBasedRewAdAvailable = true;

    protected InnStatsHS(string keyPoints, string keyAttempts) => (this.keyPoints, this.keyAttempts) = (keyPoints, keyAttempts);

    /// <summary>The last attempt ended the run and no continue has been taken since.</summary>
    public bool IsGameOver { get; set; }

    public int Outs => nOuts;
    public int CurrOuts => nCurrOuts;
    public int EarnedDiamonds => earnedDiamonds;
    public int EarnedCoins => earnedCoins;
    public int Left => pointsIn[0];
    public int Center => pointsIn[1];
    public int Right => pointsIn[2];

    public int GetStat1() => points;
    public int GetStat2() => attempts;
    public string GetStat1TransStr() => points.GetTransStr();
    public void Stat1Add(int n) => points.Credit(n);
    public void Stat2Add(int n) => attempts.Credit(n);
    public void OnPointIn(GoalRegion gr) => pointsIn[(int)gr]++;
    public int GetHeadStart() => headStart;
    public int GetTotalContinueWithHC() => nContinueWithDiamonds;
    public int GetTotalContinueWithSC1() => nContinueWithCoins;
    /// <summary>
    /// Scores up to which the milestones and the special ones are paid. A game that is killed before it could pay owes the rest.
    /// </summary>
    public int MilestonesPaidTo => milestonesPaidTo;
    public int SpecialPaidTo => specialPaidTo;
    public bool IsVideoRewardAvailable() => playerTypeBasedRewAdAvailable;

    /// <summary>The run is over. Whether it could be continued for a video stays known until the next one begins.</summary>
    public void Reset()
    {
        bool available = playerTypeBasedRewAdAvailable;
        Keep(Ledger.Empty);
        playerTypeBasedRewAdAvailable = available;
    }

    /// <summary>A new run begins, right after the reset: the dice say whether it may be continued for a video.</summary>
    public void OnNewMatchStart() => playerTypeBasedRewAdAvailable = Util.IsEventProbable(AdsService.GetPlTypRewardedAdProb());

    public void OnOut()
    {
        nCurrOuts.Credit(1);
        nOuts.Credit(1);
        IsGameOver = true;
    }

    public void OnHeadStart(int stat1, int stat2)
    {
        Stat1Add(stat1);
        Stat2Add(stat2);
        headStart = stat1;
        ForgoMilestones();
    }

    /// <summary>Nothing is owed for the points so far.</summary>
    public void ForgoMilestones() => milestonesPaidTo = specialPaidTo = GetStat1();

    public void OnMilestonePaid(int score, bool special)
    {
        if (special) specialPaidTo = Math.Max(specialPaidTo, score);
        else milestonesPaidTo = Math.Max(milestonesPaidTo, score);
    }

    public bool TakePayingRing() => ring.Take(attempts);

    public void OnAdRewardUsed()
    {
        IsGameOver = false;
        nContinueWithVideo++;
    }

    public void OnContinueDiamondsSpent()
    {
        IsGameOver = false;
        nContinueWithDiamonds++;
    }

    public void OnContinueCoinsSpent()
    {
        IsGameOver = false;
        nContinueWithCoins++;
    }

    public void OnDiamondsEarned(int amt, string src)
    {
        earnedDiamonds += amt;
        CommodityService.CreditHC(amt, src);
        RateMeService.Get()?.OnEngagementEvent("HSMilestoneHCReward");
    }

    public void OnCoinsEarned(int amt, string src)
    {
        earnedCoins += amt;
        CommodityService.CreditSC1(amt, src, false);
    }

    public void Keep(Ledger l)
    {
        bool over = IsGameOver, hard = true;
        l.Keep("IsGameOver", ref over);
        IsGameOver = over;
        nOuts.Keep(l, "Outs");
        nCurrOuts.Keep(l, "CurrOuts");
        l.Keep("nContinueWithDiamonds", ref nContinueWithDiamonds);
        l.Keep("nContinueWithCoins", ref nContinueWithCoins);
        l.Keep("nContinueWithVideo", ref nContinueWithVideo);
        if (!l.Reads) l.Keep("bNearMilestoneMakeHard", ref hard); // nothing asks for it; it is part of the format
        l.Keep("PTBasedRewAdAvai", ref playerTypeBasedRewAdAvailable, otherwise: true);
        l.Keep("HeadStart", ref headStart);
        l.Keep("EarnedDiamonds", ref earnedDiamonds);
        l.Keep("EarnedCoins", ref earnedCoins);
        attempts.Keep(l, keyAttempts);
        points.Keep(l, keyPoints);
        l.Keep("MilestonesPaidTo", ref milestonesPaidTo, otherwise: points);
        l.Keep("SpecialPaidTo", ref specialPaidTo, otherwise: points);
        ring.Keep(l);
        l.Keep("left", ref pointsIn[0]);
        l.Keep("center", ref pointsIn[1]);
        l.Keep("right", ref pointsIn[2]);
    }
}
