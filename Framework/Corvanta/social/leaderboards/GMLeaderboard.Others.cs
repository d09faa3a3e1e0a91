namespace DuridaRuvir;

// What is known of others: the lists, those whom the player has put onto a list of his own, and the last week that was rewarded.
public sealed partial class GMLeaderboard
{
    private readonly Dictionary<ScoreList.Kind, ScoreList> lists = [];
    private readonly List<string> privateLBParticipantIDs = [];
    /// <summary>The same as they are kept; null after a change.</summary>
    private string? participants;
    private string strProcessedWeeklyTop3Res = "", processedWeek = "";

    public ScoreList this[ScoreList.Kind kind] => lists.TryGetValue(kind, out var l) ? l : lists[kind] = new();

    /// <summary>A new week has begun.</summary>
    public void ClearCurAndPrevWeekScores()
    {
        foreach (var (kind, list) in lists)
            if (kind.OfWeek) list.Forget();
    }

    /// <summary>Weekly scores as texts, by player. The own one is as new as this machine knows.</summary>
    public IReadOnlyDictionary<string, string> WeeklyScores(ScoreList.Kind kind, string ownId)
    {
        var scores = new Dictionary<string, string>();
        foreach (var text in this[kind].Lines)
            if (ScoreLine.Read(text) is { } line) scores.TryAdd(line.Id, Util.ToString(line.Score));
        scores[ownId] = Util.ToString(GetWeeklyHighScore());
        return scores;
    }

    // ---- the private list

    public IReadOnlyList<string> GetPrivateLBParticipantIDs() => [.. privateLBParticipantIDs];

    public bool RemovePrivateLBParticipantID(string id)
    {
        participants = null;
        return privateLBParticipantIDs.Remove(id);
    }

    public void AddPrivateLBParticipantID(string id)
    {
        if (privateLBParticipantIDs.Contains(id)) return;
        participants = null;
        privateLBParticipantIDs.Add(id);
    }

    public bool ClearPrivateLBParticipantIDs()
    {
        bool any = privateLBParticipantIDs.Count > 0;
        participants = null;
        privateLBParticipantIDs.Clear();
        return any;
    }

    // ---- the medals of a week

    /// <summary>The rank of the player in the week that ended, if it earns a medal and has not been looked at yet; else 0.</summary>
    /// <param name="week">Names the week: one that lost a line since is still the same.</param>
    public int AwardPrevWeekLBMedal(string week, string ownId)
    {
        var lines = this[ScoreList.PrevWeek].Lines;
        if (lines.Count == 0 || ownId.Length == 0 || string.CompareOrdinal(week, processedWeek) <= 0) return 0;
        (processedWeek, strProcessedWeeklyTop3Res) = (week, GetTop3ResString(lines));
        for (int i = 0; i < Math.Min(3, lines.Count); i++)
            if (ScoreLine.Read(lines[i])?.Id == ownId) return i + 1;
        return 0;
    }

    public static string GetTop3ResString(IReadOnlyList<string> scores) =>
        string.Join(',', scores.Take(3).Select(ScoreLine.Read).OfType<ScoreLine>().Select(static l => $"{l.Score}-{l.Id}"));

    private void KeepOthers(Ledger l)
    {
        l.Keep("ProcessedWeeklyTop3Res", ref strProcessedWeeklyTop3Res);
        l.Keep("ProcessedWeek", ref processedWeek);
        if (!l.Reads)
        {
            l.Put("PrivateLBParticipantIDs", participants ??= string.Join(',', privateLBParticipantIDs));
            return;
        }
        participants = null;
        privateLBParticipantIDs.Clear();
        privateLBParticipantIDs.AddRange(l.Node["PrivateLBParticipantIDs"].AsText.Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Distinct());
    }
}
