namespace DuridaRuvir;

/// <summary>One tournament of a shoot-out mode: its ladder of nations, all its kicks, and the match in progress.</summary>
public sealed class TournamentStats : KickTallies
{
    public readonly SubGameMode sgm;
    public readonly GMMatchesStatsBase gmMStats;
    public readonly MatchStats currMatchStats;
    public readonly NationLadder ladder = new();

    private readonly int[] playedWonLost = new int[3];
    private readonly string key;
    private int unlocksAt, rewHC = 1, rewSC = 10;

    public TournamentStats(GMMatchesStatsBase owner, SubGameMode subGameMode)
    {
        (gmMStats, sgm) = (owner, subGameMode);
        currMatchStats = new MatchStats(this);
        key = $"tournamentStatsPS{KicksASide:00}";
    }

    /// <summary>3, 5, 7, 9 or 11.</summary>
    public int KicksASide => 1 + 2 * (int)sgm;
    public GameMode GetGameMode() => gmMStats.GetGameMode();
    public SubGameMode GetSubGameMode() => sgm;

    public int TotalPlayed => playedWonLost[0];
    public int TotalWon => playedWonLost[1];
    public int TotalLost => playedWonLost[2];

    // ---- the ladder

    public int GetTotalMatchesWon() => ladder.Won;
    public int GetPercentMatchesComleted() => ladder.Won * 100 / NationLadder.Matches;
    public bool IsWon() => ladder.IsWon;
    /// <summary>A win now wins the tournament.</summary>
    public bool IsTournamentWinMatch() => ladder.Won == NationLadder.Matches - 1;

    // ---- how strong the computer is: a level for each number of matches won, the last one for ever

    private LevelData Level(int won)
    {
        var levels = gmMStats.Setting("CpuLevels");
        int i = Math.Clamp(won, 0, Math.Max(0, levels.Count - 1));
        return new LevelData(i, 0, levels[i]);
    }

    public LevelData GetCurrLevelData() => Level(ladder.Won);

    /// <summary>0 for the first match, 1 for the last.</summary>
    public float GetCurrMatchDifficulty()
    {
        float first = Level(0).delaySeqCell, last = Level(NationLadder.Matches - 1).delaySeqCell;
        return first == last ? 0 : Math.Clamp((GetCurrLevelData().delaySeqCell - first) / (last - first), 0, 1);
    }

    // ---- settings

    /// <summary>"PS05": [opens after, [diamonds, coins a win]].</summary>
    public void UpdateFromAppSettings(Json subGameModeData)
    {
        var own = subGameModeData[sgm.ToString().Replace("PenaltyShootout", "PS")];
        unlocksAt = own[0].AsInt;
        rewHC = own[1].Count > 0 ? own[1][0].AsInt : 1;
        rewSC = own[1].Count > 1 ? own[1][1].AsInt : 10;
    }

    /// <summary>Goals and saves in the mode that open the tournament.</summary>
    public int UnlocksAt() => unlocksAt;
    public bool IsLocked() => gmMStats.GetTotalStat1() < unlocksAt;
    public void GetMatchRewards(out int coins, out int diamonds) => (coins, diamonds) = (rewSC, rewHC);

    // ---- news of the match

    public void OnMatchFinish(bool won)
    {
        playedWonLost[0]++;
        playedWonLost[won ? 1 : 2]++;
        UtilExt.GA_LogEvent("WinStats", $"{GetGameMode()}.{sgm}",
            Util.Format("M:{0}, W:{1}, L:{2}, T:{3}", TotalPlayed, TotalWon, TotalLost, TotalPlayed - TotalWon - TotalLost));
    }

    public void LogDetails(string category) => UtilExt.GA_LogEvent(category, "TournamentStats",
        Util.Format("gm:{0}, sgm:{1}, vsCountry:{2}, variation:{3}, %_Completion:{4}",
            GetGameMode(), sgm, currMatchStats.VSCountryCode, ladder.NextVariation, GetPercentMatchesComleted()), evCode: "trSt");

    // ---- keeping

    /// <summary>A tournament that nobody has touched leaves nothing behind.</summary>
    public void Keep(Ledger l)
    {
        if (!l.Reads && GetTotalKicks() + GetTotalKeeps() == 0 && !currMatchStats.HasBegun)
        {
            l.Node.Remove(key);
            return;
        }
        l = l[key];
        currMatchStats.Keep(l["MatchStats"]);
        // Nothing asks for it, as the ladder knows it; it is part of the format.
        int next = ladder.NextVariation;
        if (!l.Reads) l.Keep("currMatchVar", ref next);
        ladder.Keep(l);
        l.Keep("nPWL", playedWonLost);
        KeepTallies(l);
    }
}
