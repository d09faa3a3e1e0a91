using DuridaRuvir;

namespace Tests;

/// <summary>
/// The lists of a server that everybody believes: it keeps the highest score of each player in each list. One player is signed in.
/// </summary>
internal sealed class FakeBoards
{
    public const string Me = "gl_AinoAinoAinoAino";

    public readonly FakeServer Server = FakeServer.Start();
    /// <summary>By mode and list, as in the routes ("1/all"), and there by player.</summary>
    public readonly Dictionary<string, Dictionary<string, Json>> Lists = [];
    public DateTime WeekStart = new(2026, 3, 2);
    /// <summary>The game's clock may be wrong; the server's is not.</summary>
    public TimeSpan Ahead;
    public readonly List<string> Commands = [];

    public FakeBoards(string accounts = "{\"Google\":{\"socialId\":\"" + Me + "\",\"name\":\"Aino\"}}")
    {
        var open = Server.Routes["POST /session"];
        Server.Routes["POST /session"] = (body, session) =>
        {
            var (status, text) = open(body, session);
            return (status, text.Replace("{ }", accounts, StringComparison.Ordinal));
        };
        Server.Routes["GET /week"] = (_, _) =>
            (200, $"{{{Week},\"secsToNext\":{(int)(WeekStart.AddDays(7) - Time.UtcNow - Ahead).TotalSeconds}}}");
        for (int mode = 1; mode <= 6; mode++)
            foreach (var name in (string[])["all", "current", "previous", "country"])
            {
                var list = Lists[$"{mode}/{name}"] = [];
                var route = $"/boards/{mode}/{name}";
                Server.Routes["GET " + route + (name == "country" ? "?country=FI" : "")] = (_, _) => (200, Best(list.Values));
                Server.Routes[$"POST {route}/of"] = (body, _) =>
                    (200, Best(list.Values.Where(l => body["ids"].Items.Any(id => id.AsText == l["fbID"].AsText))));
                Server.Routes["PUT " + route] = (body, _) => Put(list, Me, "Aino", body);
            }
    }

    private string Week => $"\"weekStart\":\"{WeekStart:yyyy-MM-ddTHH:mm:ssZ}\"";

    private string Best(IEnumerable<Json> lines)
    {
        var best = string.Join(',', lines.OrderByDescending(static l => l["TpSc"].AsInt).Take(50));
        return $$"""{"lines":[{{best}}],{{Week}},"secsToProcessed":{{(int)(WeekStart.AddHours(1) - Time.UtcNow - Ahead).TotalSeconds}}}""";
    }

    private (int, string) Put(Dictionary<string, Json> list, string id, string name, Json line)
    {
        if (line["TpSc"].AsInt == 1)
        {
            list.Remove(id);
            return (200, "{}");
        }
        if (line["trans"].AsText.Split(',').Sum(int.Parse) != line["TpSc"].AsInt) return (400, """{"error":"history"}""");
        if (list.TryGetValue(id, out var there) && there["TpSc"].AsInt >= line["TpSc"].AsInt) return (409, $$"""{"line":{{there}}}""");
        line["fbID"] = id;
        line["Nm"] = name;
        list[id] = line;
        return (200, "{}");
    }

    /// <summary>Somebody else has played.</summary>
    public void Has(string list, string id, int score, string name = "")
    {
        var line = Json.NewObject();
        line["TpSc"] = score;
        line["headStart"] = 0;
        line["trans"] = Util.ToString(score);
        line["Cn"] = "FR";
        Put(Lists[list], id, name.Length > 0 ? name : id, line);
    }

    /// <summary>Some time after midnight on the next Monday, for the server and for the player.</summary>
    public void NextWeek(double minutes)
    {
        for (int mode = 1; mode <= 6; mode++)
        {
            Lists[$"{mode}/previous"].Clear();
            foreach (var (id, line) in Lists[$"{mode}/current"]) Lists[$"{mode}/previous"][id] = line;
            Lists[$"{mode}/current"].Clear();
        }
        WeekStart = WeekStart.AddDays(7);
        Time.Pass((WeekStart.AddMinutes(minutes) - Time.UtcNow - Ahead).TotalSeconds);
    }

    /// <summary>The player's scores in the lists of a mode: all time, week, country.</summary>
    public string Mine(int mode) => string.Join(' ', ((string[])["all", "current", "country"])
        .Select(l => Lists[$"{mode}/{l}"].TryGetValue(Me, out var line)
            ? $"{line["TpSc"]}+{line["headStart"]}({line["trans"].AsText})" : "-"));
}
