namespace DuridaRuvir;

/// <summary>The record of the run in progress. It is stored with its mode, so that a run goes on after the program was closed.</summary>
public abstract partial class InnStatsHS
{
    private readonly Tallied_Int nOuts = new(2), nCurrOuts = new(2);
    /// <summary>The score and the attempts with their history.</summary>
    protected readonly Tallied_Int points = new(4), attempts = new(4);
    private readonly string keyPoints, keyAttempts;
    private readonly int[] pointsIn = new int[3];

    private int nContinueWithDiamonds, nContinueWithVideo, nContinueWithCoins, headStart, earnedDiamonds, earnedCoins;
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
    public bool IsVideoRewardAvailable() => playerTypeBasedRewAdAvailable;

    public void Reset()
    {
        IsGameOver = false;
        nContinueWithDiamonds = nContinueWithVideo = nContinueWithCoins = headStart = earnedDiamonds = earnedCoins = 0;
        nOuts.Clear();
        nCurrOuts.Clear();
        points.Clear();
        attempts.Clear();
        Array.Clear(pointsIn);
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
    }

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

    public void WriteToJson(Json jn, string key)
    {
        if (!jn[key].IsObject) jn[key] = Json.NewObject();
        jn = jn[key];
        jn["IsGameOver"] = IsGameOver;
        nOuts.WriteToJson(jn, "Outs");
        nCurrOuts.WriteToJson(jn, "CurrOuts");
        jn["nContinueWithDiamonds"] = nContinueWithDiamonds;
        jn["nContinueWithCoins"] = nContinueWithCoins;
        jn["nContinueWithVideo"] = nContinueWithVideo;
        jn["bNearMilestoneMakeHard"] = true;
        jn["PTBasedRewAdAvai"] = playerTypeBasedRewAdAvailable;
        jn["HeadStart"] = headStart;
        jn["EarnedDiamonds"] = earnedDiamonds;
        jn["EarnedCoins"] = earnedCoins;
        attempts.WriteToJson(jn, keyAttempts);
        points.WriteToJson(jn, keyPoints);
        jn["left"] = pointsIn[0];
        jn["center"] = pointsIn[1];
        jn["right"] = pointsIn[2];
    }

    public void ReadFromJson(Json jn)
    {
        if (jn.IsObject)
        {
            IsGameOver = jn["IsGameOver"].AsBool;
            nOuts.ReadFromJson(jn, "Outs");
            nCurrOuts.ReadFromJson(jn, "CurrOuts");
            nContinueWithDiamonds = jn["nContinueWithDiamonds"].AsInt;
            nContinueWithCoins = jn["nContinueWithCoins"].AsInt;
            nContinueWithVideo = jn["nContinueWithVideo"].AsInt;
            playerTypeBasedRewAdAvailable = jn["PTBasedRewAdAvai"].AsBool;
            headStart = jn["HeadStart"].AsInt;
            earnedDiamonds = jn["EarnedDiamonds"].AsInt;
            earnedCoins = jn["EarnedCoins"].AsInt;
        }
        attempts.ReadFromJson(jn, keyAttempts);
        points.ReadFromJson(jn, keyPoints);
        pointsIn[0] = jn["left"].AsInt;
        pointsIn[1] = jn["center"].AsInt;
        pointsIn[2] = jn["right"].AsInt;
    }
}
