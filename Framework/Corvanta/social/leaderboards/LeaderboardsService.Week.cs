namespace DuridaRuvir;

// Weeks end on Monday at 00:00 UTC, by the server's clock. This machine's may be wrong: the difference is asked for once.
public sealed partial class LeaderboardsService
{
    public const string DateForm = "yyyyMMddHHmm";
    /// <summary>Of lists that nobody has begun anew.</summary>
    public const string NoVersion = "-1";
    private static readonly TimeSpan OneWeek = TimeSpan.FromDays(7);

    private string currWeekTableName = "";
    private int nWeeklyLBProcessingMins = 60;
    private TimeSpan ahead;
    private bool isWeekKnown;
    private DateTime weekStart;
    /// <summary>The times that a score counts for; another text means that one of them is over.</summary>
    private string versionNow = NoVersion, weekNow = "";

    private DateTime Now => Time.UtcNow + ahead;

    private static DateTime StartOfWeek(DateTime t) => t.Date.AddDays(-(((int)t.DayOfWeek + 6) % 7));

    /// <summary>Without a name for the week in the settings there are no weeks.</summary>
    public bool IsUsingWeeklyLeaderboard() => currWeekTableName.Length > 0;
    public bool IsUsingWeeklyLeaderboard(GameMode gm) => IsUsingWeeklyLeaderboard() && BoardOf(gm)?.IsUsingWeeklyLeaderboard() == true;

    /// <summary>A new week takes the old one's scores and lists away. Nobody else moves the week on.</summary>
    public void UpdateWeeklyLBState()
    {
        var start = StartOfWeek(Now);
        bool isNew = start != weekStart;
        weekStart = start;
        if (isNew) NameTimes();
        foreach (var board in gmLBMap.Values)
        {
            if (isNew) board.ClearCurAndPrevWeekScores();
            board.SetupWeeklyLB(start);
        }
    }

    private void NameTimes()
    {
        versionNow = Util.ToString(leaderboardVersion);
        weekNow = $"{versionNow} {Util.GetStringFromDateTime(DateForm, weekStart + OneWeek)}";
    }

    public eWeeklyLBState GetWeeklyLBState() =>
        IsUsingWeeklyLeaderboard() && GetWeeklyLBProcessingSecsLeft() > 0 ? eWeeklyLBState.ProcessingResult : eWeeklyLBState.Live;
    public bool IsWeeklyLeaderboardProcessingResults() => GetWeeklyLBState() == eWeeklyLBState.ProcessingResult;
    public int GetWeeklyLBSecsLeft() => (int)(weekStart + OneWeek - Now).TotalSeconds;
    /// <summary>0 or less once the week before is settled.</summary>
    public int GetWeeklyLBProcessingSecsLeft() => (int)(weekStart - Now).TotalSeconds + nWeeklyLBProcessingMins * 60;

    private void AskForWeek()
    {
        if (Online.IsThere) Online.Ask("GET", "/week", null, answer =>
        {
            if (!answer.Ok || ReadWeek(answer.Body) is not { } start) return;
            isWeekKnown = true;
            UpdateWeeklyLBState();
            var before = weekNow;
            ahead = start + OneWeek - TimeSpan.FromSeconds(answer.Body["secsToNext"].AsDouble) - Time.UtcNow;
            UpdateWeeklyLBState();
            if (weekNow != before)
                foreach (var board in gmLBMap.Values) board.OnClockSet(before);
        });
    }

    private static DateTime? ReadWeek(Json answer) =>
        DateTime.TryParse(answer["weekStart"].AsText, CultureInfo.InvariantCulture,
            DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var start) ? start : null;
}
