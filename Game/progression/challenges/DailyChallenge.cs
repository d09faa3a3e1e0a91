namespace DuridaRuvir;

/// <summary>Something to do today in one mode, for coins.</summary>
public sealed class DailyChallenge
{
    private readonly GMDailyChallenges gmDCs;
    private readonly int nTarget = 1, rewardCoins;

    public ChallengeKind Kind { get; }

    /// <summary>Steps that are missing; at 0 it is done.</summary>
    public int NLeft { get; set; }
    /// <summary>The same when the player last looked at his ticket.</summary>
    public int NSeen { get; set; }

    /// <param name="owner">Its mode's.</param>
    /// <param name="definition">"Goals,16,0.2": what, how often, and its reward as a part of the mode's base coins.</param>
    /// <param name="baseCoins">What a reward counts from.</param>
    public DailyChallenge(GMDailyChallenges owner, string definition, int baseCoins)
    {
        gmDCs = owner;
        var fields = definition.Split(',');
        Kind = ChallengeKind.Of(StringToType(fields[0]));
        (Key, KeyTarget) = ($"{Kind.Type}", $"{Kind.Type}.target");
        float scale = 1;
        if (fields.Length > 1 && fields[1].Length > 0) Util.TryParseInt(fields[1], out nTarget);
        if (fields.Length > 2 && fields[2].Length > 0) Util.TryParseFloat(fields[2], out scale);
        rewardCoins = Math.Max(0, (int)(scale * baseCoins));
        NLeft = NSeen = nTarget;
    }

    public static eChallengeType StringToType(string name)
    {
        if (Enum.TryParse<eChallengeType>(name, out var type) && Enum.IsDefined(type)) return type;
        UtilExt.GA_LogExceptionFormat("Unknown DailyChallenge type name: {0}", false, name);
        return eChallengeType.HS100;
    }

    /// <summary>A target above 0 can be reached.</summary>
    public bool IsReadable => nTarget > 0;
    public new eChallengeType GetType() => Kind.Type;
    /// <summary>Under which its count and its target are kept.</summary>
    public string Key { get; }
    public string KeyTarget { get; }
    public int GetNTarget() => nTarget;
    public int GetRewardCoins() => rewardCoins;

    public bool IsCompleted(out float percent)
    {
        percent = 100 - NLeft * 100f / nTarget;
        return NLeft == 0;
    }

    // ---- counting

    public bool Counts(in SettledKick kick, in Standing now) => Kind.Counts(kick, now);

    /// <summary>One step is done. True when it was the last.</summary>
    public bool Step()
    {
        if (--NLeft > 0) return false;
        UtilExt.GA_LogEvent("DailyChallengeCompleted", $"{gmDCs.GetGameMode()}_{Key}", $"{rewardCoins}", evCode: "dcCp");
        return true;
    }

    /// <summary>A challenge that was drawn.</summary>
    public void LogGAEvent() => UtilExt.GA_LogEvent("DailyChallenge", $"{gmDCs.GetGameMode()}_{Key}",
        $"rew:{rewardCoins}, tar:{nTarget}, left:{NLeft}", evCode: "dlCh");

    // ---- words

    /// <summary>What is to be done, and how much of it is left.</summary>
    public string GetDescription(bool bStriking) => GetTask(bStriking) + GetCountLeft();

    public string GetTask(bool bStriking) => Util.FormatUI(Loc(bStriking ? Kind.Words : Kind.WordsKeeping ?? Kind.Words),
        Kind.Score > 0 ? Kind.Score : nTarget, Kind.KicksASide);

    /// <summary>A score is reached or it is not.</summary>
    public string GetCountLeft() => Kind.Score > 0 || NLeft == 0 ? "" : Util.FormatUI(Loc("dcCountLeft"), NLeft);
}
