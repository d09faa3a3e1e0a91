namespace DuridaRuvir;

/// <summary>Something to do today in one mode, for coins.</summary>
public sealed class DailyChallenge
{
    private readonly GMDailyChallenges gmDCs;
    private readonly eChallengeType type;
    private readonly int nTarget = 1, rewardCoins;

    /// <summary>The score of HS200, the kicks a side of TMPS07Win.</summary>
    public int Number { get; }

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
        type = StringToType(fields[0]);
        (Key, KeyTarget) = ($"{type}", $"{type}.target");
        foreach (char c in type.ToString())
            if (char.IsDigit(c)) Number = Number * 10 + c - '0';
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
    public new eChallengeType GetType() => type;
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

    /// <summary>Whether the kick was a step.</summary>
    public bool Counts(in SettledKick kick) => type switch
    {
        <= eChallengeType.HS1200 => kick.Reaches(Number),
        eChallengeType.Goals or eChallengeType.Saves => kick.Success,
        eChallengeType.Kicks or eChallengeType.Keeps => true,
        eChallengeType.LeftGoals or eChallengeType.LeftSaves => kick.Success && kick.Region == GoalRegion.Left,
        eChallengeType.CenterGoals or eChallengeType.CenterSaves => kick.Success && kick.Region == GoalRegion.Center,
        eChallengeType.RightGoals or eChallengeType.RightSaves => kick.Success && kick.Region == GoalRegion.Right,
        eChallengeType.LuckyLuke => kick.Success && kick.Chance <= 30,
        eChallengeType.Perfectionist => kick.Success && kick.Chance >= 100,
        >= eChallengeType.Perfect25 and <= eChallengeType.Perfect100 => kick.Kicks == kick.Score && kick.Reaches(Number),
        _ => kick.WonOver == Number,
    };

    /// <summary>One step is done. True when it was the last.</summary>
    public bool Step()
    {
        if (--NLeft > 0) return false;
        UtilExt.GA_LogEvent("DailyChallengeCompleted", $"{gmDCs.GetGameMode()}_{type}", $"{rewardCoins}", evCode: "dcCp");
        return true;
    }

    /// <summary>A challenge that was drawn.</summary>
    public void LogGAEvent() => UtilExt.GA_LogEvent("DailyChallenge", $"{gmDCs.GetGameMode()}_{type}",
        $"rew:{rewardCoins}, tar:{nTarget}, left:{NLeft}", evCode: "dlCh");

    // ---- words and sign

    /// <summary>What a step is stamped with.</summary>
    public string Icon => type switch
    {
        eChallengeType.Kicks => "kick",
        >= eChallengeType.TMPS03Win => "trophy",
        >= eChallengeType.Saves => "glove",
        eChallengeType.LuckyLuke or eChallengeType.Perfectionist => "star",
        _ => "ball",
    };

    public bool IsScore => type <= eChallengeType.HS1200;
    public bool IsMatch => type >= eChallengeType.TMPS03Win;

    /// <summary>What is to be done, and how much of it is left.</summary>
    public string GetDescription(bool bStriking) => GetTask(bStriking) + GetCountLeft();

    public string GetTask(bool bStriking) => IsScore ? Util.FormatUI(Loc("dcDescHSN"), Number)
        : IsMatch ? Util.FormatUI(Loc("dcDescTMPSNWin"), nTarget, Number)
        : Util.FormatUI(Loc(KeyOf(type, bStriking)), nTarget);

    /// <summary>A score is reached or it is not.</summary>
    public string GetCountLeft() => IsScore || NLeft == 0 ? "" : Util.FormatUI(Loc("dcCountLeft"), NLeft);

    /// <summary>The words are those of the achievements that count the same.</summary>
    public static string KeyOf(eChallengeType type, bool striking) => type switch
    {
        eChallengeType.Goals => "achGoldenBootDesc",
        eChallengeType.Kicks => "achPersistenceDesc",
        eChallengeType.Saves => "achPnSvGoldenGloveDesc",
        eChallengeType.Keeps => "achPnSvPersistenceDesc",
        eChallengeType.LeftGoals or eChallengeType.CenterGoals or eChallengeType.RightGoals => $"ach{type}Desc",
        >= eChallengeType.LeftSaves => $"achPnSv{type}Desc",
        _ => $"ach{(striking ? "" : "PnSv")}{type}Desc",
    };
}

/// <summary>A settled kick, as challenges see it.</summary>
/// <param name="Success">A goal of the striker, a save of the keeper.</param>
/// <param name="Region">Where it went.</param>
/// <param name="Chance">How sure it was, in percent.</param>
/// <param name="Score">Of the run, with this kick.</param>
/// <param name="Kicks">The same.</param>
/// <param name="WonOver">It won a shoot-out over so many kicks; 0 if not.</param>
public readonly record struct SettledKick(bool Success, GoalRegion Region, int Chance, int Score, int Kicks, int WonOver)
{
    /// <summary>The run has just come so far.</summary>
    public bool Reaches(int score) => Success && Score == score;
}
