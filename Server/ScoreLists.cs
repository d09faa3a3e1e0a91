using System.Text.Json.Nodes;

namespace DuridaRuvir;

/// <summary>A result as a game sends it. Everything in it is a stranger's word.</summary>
internal sealed record SentScore(int TpSc, int HeadStart = 0, string Trans = "", string Cn = ScoreLists.NoCountry, int SpLBat = 0,
    int SpLBow = 0, int SpLFld = 0, int XpL = 0, string AppVer = "", int GoldM = 0, int SilverM = 0, int BronzeM = 0, int Platf = 0);

/// <summary>The best scores of all time, of each week and of each country, one line for each player and mode.</summary>
internal sealed class ScoreLists(ServerSettings settings, ITables tables, TimeProvider clock)
{
    public const string NoCountry = "AB";
    public const int Modes = 6, Shown = 50;
    private const int Kept = 6, FirstShootout = 5, Cleared = 1, LongestText = 16;

    public static readonly StoredTable AllTime = new("TopScores", "gID", "fbID", "TpSc", IsLarge: true);
    public static readonly StoredTable Weekly = new("TopScores_Week", "gID", "fbID", "TpSc", IsLarge: true);
    public static readonly StoredTable National = new("TopScores_Country", "gID_Cn", "fbID", "TpSc", IsLarge: true);
    /// <summary>By social id: the identity, and each country in whose list the player has ever stood.</summary>
    public static readonly StoredTable Players = new("Players");

    private static readonly string[] Shows =
        ["Nm", "Cn", "xpL", "spLBat", "appVer", "platf", "headStart", "goldM", "silverM", "bronzeM"];

    /// <summary>Monday, 00:00 UTC.</summary>
    public DateTime WeekStart
    {
        get
        {
            var today = clock.GetUtcNow().UtcDateTime.Date;
            return today.AddDays(-(((int)today.DayOfWeek + 6) % 7));
        }
    }

    /// <summary>Until a month after their end: the clock may have jumped.</summary>
    public IEnumerable<DateTime> KeptWeeks => Enumerable.Range(0, Kept).Select(n => WeekStart.AddDays(-7 * n));

    public int SecsToNextWeek => (int)Math.Ceiling((WeekStart.AddDays(7) - clock.GetUtcNow().UtcDateTime).TotalSeconds);
    /// <summary>The week that ended is final after an hour.</summary>
    public int SecsToProcessed => Math.Max(0, (int)Math.Ceiling((WeekStart.AddHours(1) - clock.GetUtcNow().UtcDateTime).TotalSeconds));

    public string Group(int mode) => $"{settings.GameId}_{mode}";
    public string WeekGroup(int mode, DateTime start) => $"{Group(mode)}_{start:yyyyMMdd}";

    public static bool IsCountry(string country) => country.Length == 2 && country.All(char.IsAsciiLetterUpper) && country != NoCountry;

    /// <returns>The table and group of a list; none if there is no such list.</returns>
    public (StoredTable Table, string Group)? Find(int mode, string list, string country) => list switch
    {
        _ when mode is < 1 or > Modes => null,
        "all" => (AllTime, Group(mode)),
        "current" when mode < FirstShootout => (Weekly, WeekGroup(mode, WeekStart)),
        "previous" when mode < FirstShootout => (Weekly, WeekGroup(mode, WeekStart.AddDays(-7))),
        "country" => (National, $"{Group(mode)}_{country}"),
        _ => null,
    };

    /// <summary>
    /// Nobody can prove a score that was played alone. This is what the rules allow: a head start that the game offers, no more kicks than
    /// fit into a run, and a history that adds up.
    /// </summary>
    public bool IsBelievable(int mode, SentScore score)
    {
        if (score.TpSc == Cleared) return true;
        var rules = settings.Scores;
        long sum = 0;
        foreach (var piece in score.Trans.Split(','))
            if (int.TryParse(piece, NumberStyles.None, CultureInfo.InvariantCulture, out int credit) && credit > 0) sum += credit;
            else return false;
        return sum == score.TpSc && score.Trans.Length <= 64
            && (mode < FirstShootout ? rules.HeadStarts : [0]).Contains(score.HeadStart)
            && score.TpSc - score.HeadStart is >= 0 and var above && above <= (mode < FirstShootout ? rules.Most : rules.MostInShootouts)
            && (score.Cn == NoCountry || IsCountry(score.Cn))
            && score.AppVer.Length <= LongestText && score.AppVer.All(static c => char.IsAsciiLetterOrDigit(c) || c is '.' or '-')
            && new[] { score.XpL, score.SpLBat, score.SpLBow, score.SpLFld, score.GoldM, score.SilverM, score.BronzeM, score.Platf }
                .All(static n => n is >= 0 and < 10000);
    }

    /// <summary>Only players with a country stand in such a list; all can leave it.</summary>
    public static bool Fits(string list, SentScore score) => list != "country" || score.TpSc == Cleared || IsCountry(score.Cn);

    /// <returns>The better line that the player has there, or none: the score was taken.</returns>
    public async Task<JsonObject?> Put(int mode, string list, (StoredTable Table, string Group) where, SentScore score, string identity,
        string socialId, string name)
    {
        // Noted before the line is there, and for good: whoever is to be forgotten is found in every list.
        if (list == "country")
        {
            long last = (await CountriesOf(mode, socialId)).Select(static p => p.Order).FirstOrDefault();
            await tables.Put(Players, new(socialId, $"country {mode} {score.Cn}", last + 1, new() { ["group"] = where.Group }));
        }
        if (score.TpSc == Cleared)
        {
            await tables.Delete(where.Table, where.Group, socialId);
            if (list == "country") await LeaveCountries(mode, socialId, 0);
            return null;
        }
        var better = await tables.Put(where.Table, new(where.Group, socialId, score.TpSc, new()
        {
            ["Nm"] = name, ["TpScTr"] = score.Trans, ["awsID"] = identity, ["Cn"] = score.Cn, ["xpL"] = score.XpL,
            ["spLBat"] = score.SpLBat, ["spLBow"] = score.SpLBow, ["spLFld"] = score.SpLFld,
            ["appVer"] = score.AppVer, ["platf"] = score.Platf, ["headStart"] = score.HeadStart,
            ["goldM"] = score.GoldM, ["silverM"] = score.SilverM, ["bronzeM"] = score.BronzeM,
        }), PutOnly.IfHigher);
        if (list == "country") await LeaveCountries(mode, socialId, 1);
        return better is null ? null : Line(better);
    }

    /// <summary>Where the player has stood, the last one first.</summary>
    private async Task<IEnumerable<StoredRow>> CountriesOf(int mode, string socialId) =>
        (await tables.Top(Players, socialId, int.MaxValue))
            .Where(p => p.Member.StartsWith($"country {mode}", StringComparison.Ordinal))
            .OrderByDescending(static p => p.Order).ThenBy(static p => p.Member, StringComparer.Ordinal);

    /// <summary>
    /// Nobody is in the lists of two countries.
    /// Each of several requests at once looks when its own line is there: the last one sees them all.
    /// </summary>
    private async Task LeaveCountries(int mode, string socialId, int stays)
    {
        foreach (var p in (await CountriesOf(mode, socialId)).Skip(stays)) await tables.Delete(National, p.Text("group"), socialId);
    }

    public async Task<JsonArray> Top((StoredTable Table, string Group) where) =>
        Lines(await tables.Top(where.Table, where.Group, Shown));

    public async Task<JsonArray> Of((StoredTable Table, string Group) where, string[] socialIds) =>
        Lines(await tables.Get(where.Table, where.Group, socialIds));

    /// <summary>Removes the weeks before the kept ones, as far back as a server may have slept.</summary>
    public async Task Sweep()
    {
        for (int mode = 1; mode < FirstShootout; mode++)
            for (int week = Kept; week < 60; week++)
                await tables.DeleteAll(Weekly, WeekGroup(mode, WeekStart.AddDays(-7 * week)));
    }

    private static JsonArray Lines(IEnumerable<StoredRow> rows) => new([.. rows.Select(Line)]);

    /// <summary>Without the cloud identity, which is nobody else's business.</summary>
    private static JsonObject Line(StoredRow row)
    {
        var line = new JsonObject { ["TpSc"] = row.Order, ["fbID"] = row.Member };
        foreach (var name in Shows)
        {
            // Moved, as a copy takes longer than everything else here.
            var value = row.Body[name];
            row.Body.Remove(name);
            line[name] = value;
        }
        return line;
    }
}
