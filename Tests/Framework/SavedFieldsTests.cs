using DuridaRuvir;

namespace Tests;

/// <summary>
/// Everything.json is a player with a value of its own in every field that is kept, and one row of each table. Whoever keeps a new field
/// gives it a value there.
/// </summary>
public class SavedFieldsTests
{
    /// <summary>One row of the tables that come from the settings.</summary>
    private const string Settings = """
        {"ProgressService":{"ProgressIndices":[{"Name":"XP","InitVal":1,"BandThresholds":[0,10,25]}]},
        "CollectorService":{"Collectors":[{"Name":"Quarry","Currency":"HC"}]},
        "AdsService":{"FreeCurrencyAds":[{"strKey":"Taste","currency":"HC","nReward":1,"cooldownHrs":1}]},
        "Upgradables":[{"Key":"Whistle","InitValue":10,"InitBalance":1,"Upgrades":[[0,0,600,0,5,0],[0,0,600,0,5,0],[0,0,600,0,5,0]]}]}
        """;

    /// <summary>Tables whose rows are all of one kind.</summary>
    private static readonly string[] Tables = ["Commodities", "ProgressIndices", GMDailyChallenges.Counts, "Achievements"];
    /// <summary>Part of the format, though nobody asks for it.</summary>
    private static readonly string[] AlwaysTheSame = ["bNearMilestoneMakeHard"];
    /// <summary>The day goes on, whoever sits down.</summary>
    private static readonly string[] OfTheDay = [DailyChallengeService.KeyEnd];

    [Fact]
    public void What_a_player_has_comes_back_whole_and_nothing_of_it_is_left_for_the_next_one() => Fresh.Run(() =>
    {
        Platform.Version = "7.0.0";
        Player.ArrivesAndIsReady();
        Player.GetsSettings(Settings);
        Player.Saves();
        var everything = Json.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Framework", "Everything.json")))!;
        var (newcomer, player, next) =
            (KeptAfterReading(Json.NewObject()), KeptAfterReading(everything), KeptAfterReading(Json.NewObject()));

        var faults = new List<string>();
        FindForgotten(everything, player, newcomer, "", faults);
        FindLeftOvers(newcomer, next, "", faults);
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    });

    /// <summary>
    /// A screen hears nothing while it is hidden: it would miss the load, and write a new player's values over what was kept.
    /// </summary>
    [Fact]
    public void Only_services_keep_fields()
    {
        var keep = typeof(PlayerProgressService.Observer).GetMethod(nameof(PlayerProgressService.Observer.Keep))!;
        var keepers = typeof(Service).Assembly.GetTypes().Concat(typeof(GameServices).Assembly.GetTypes()).Where(Keeps).ToList();
        Assert.Contains(typeof(StatsService), keepers);
        var others = string.Join(", ", keepers.Where(static t => !t.IsSubclassOf(typeof(Service))).Select(static t => t.Name));
        Assert.True(others.Length == 0,
            $"Saved fields live in services. What these keep belongs into the Keep of the service of their subject: {others}");

        bool Keeps(Type t)
        {
            if (!t.IsClass || !t.IsAssignableTo(keep.DeclaringType)) return false;
            var map = t.GetInterfaceMap(keep.DeclaringType!);
            return !map.TargetMethods[Array.IndexOf(map.InterfaceMethods, keep)].DeclaringType!.IsInterface;
        }
    }

    /// <summary>Only what the fields themselves remember: the document still holds what nobody reads.</summary>
    private static Json KeptAfterReading(Json document)
    {
        PlayerProgressService.Get()!.ProgressFromString(document.ToString());
        PlayerProgressService.GetProgressJson()!.Clear();
        Player.Saves();
        return PlayerProgressService.GetProgressJson()!.Clone();
    }

    private static void FindForgotten(Json given, Json kept, Json newcomer, string path, List<string> faults)
    {
        foreach (var key in given.Keys)
        {
            string at = $"{path}/{key}", value = given[key].ToString();
            if (given[key].IsObject && kept[key].IsObject) FindForgotten(given[key], kept[key], newcomer[key], at, faults);
            else if (kept[key].ToString() != value) faults.Add($"{at}: {value} came back as {(kept.Has(key) ? kept[key] : "nothing")}");
            else if (AlwaysTheSame.Contains(key)) continue;
            else if (newcomer[key].ToString() == value)
                faults.Add($"{at}: every new player has {value}; give it another value in Everything.json");
            else if (value is not ("true" or "false") && given.Items.Count(i => i.ToString() == value) > 1)
                faults.Add($"{at}: another field beside it is {value} too; give it a value of its own in Everything.json");
        }
        foreach (var key in kept.Keys)
            if (!given.Has(key) && !Tables.Contains(path[(path.LastIndexOf('/') + 1)..])
                && !given.Items.Any(row => row.IsObject && Fields(row) == Fields(kept[key])))
                faults.Add($"{path}/{key} is kept; give it a value in Everything.json");
    }

    private static void FindLeftOvers(Json before, Json after, string path, List<string> faults)
    {
        foreach (var key in after.Keys)
            if (before[key].IsObject && after[key].IsObject) FindLeftOvers(before[key], after[key], $"{path}/{key}", faults);
            else if (before[key].ToString() != after[key].ToString() && !OfTheDay.Contains(key))
                faults.Add($"{path}/{key}: {after[key]} is left for the next player");
    }

    /// <summary>Rows of one table have the same.</summary>
    private static string Fields(Json row) => string.Join(" ", row.Keys.Select(k =>
        row[k].IsObject && !Tables.Contains(k) ? $"{k}({Fields(row[k])})" : k));
}
