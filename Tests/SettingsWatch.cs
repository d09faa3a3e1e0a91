using System.Collections.Concurrent;
using System.IO.Enumeration;
using DuridaRuvir;

namespace Tests;

/// <summary>
/// Listens, in every test, to what the game asks of the settings document. A key that is not there is a wrong letter or a forgotten
/// default, unless it stands below.
/// </summary>
internal static class SettingsWatch
{
    /// <summary>Keys that may be absent, and why. A star is any text.</summary>
    private static readonly (string Key, string Why)[] MayBeAbsent =
    [
        ("*-Android", "the platform's own value goes before the one for all"),
        ("AdsService.*Block_Android", "an advert format is blocked where the settings name machines or countries"),
        ("AdsService.UnityAdsPlacementID", "the network's own stays"),
        ("AdsService.ApplovinSDKKey", "a secret never stands in a document that everybody can read"),
        ("AdsService.AdImpValue*", "an advert is worth what its network pays"),
        ("AdsService.RewardAdFeature.*", "a feature may show adverts until it is switched off by its name"),
        ("GameMode.*.Milestones", "those of all modes count"),
        ("GameMode.*.DailyChallenges", "modes may share a list"),
        ("GameMode.*.SaveMeScreen", "those of all modes count"),
        ("GameMode.CommonData.PenShootout.Turbo", "what a pace has for itself stands with its one mode"),
        ("GameMode.CommonData.PenShootout.Relax", "what a pace has for itself stands with its one mode"),
        ("AchievementsService.GameMode", "achievements are as they come until the settings change them"),
        ("AchievementsService.GameMode.*", "... and so are those of a mode"),
        ("AffiliateService.FeedSets*", "a set of feeds, and a feed, says only what it needs"),
        ("Test", "the tests' own"),
        ("New*", "the tests' own"),
    ];

    private static readonly ConcurrentDictionary<(Json Node, string Key), bool> Misses = [];
    private static readonly ConcurrentDictionary<Json, bool> Documents = [];

    public static void Start() => Json.Missed = static (node, key) =>
    {
        Misses.TryAdd((node, key), true);
        Remember();
    };

    // New settings replace the document: each one counts that was there while the game asked.
    private static void Remember()
    {
        if (AppSettingsService.Get()?.GetJson() is { } now) Documents.TryAdd(now, true);
    }

    /// <summary>Paths of the keys that the game asked for in vain, unless the shipped document knows them or they may be absent.</summary>
    public static string[] Missing()
    {
        Json.Missed = null;
        Remember();
        var nodes = new Dictionary<Json, string>();
        foreach (var document in Documents.Keys) Walk(document, "", nodes);
        var asked = Misses.Keys.Where(m => nodes.ContainsKey(m.Node)).Select(m => nodes[m.Node] + m.Key).Distinct().ToArray();
        return asked.Length == 0 ? [] : [.. asked.Except(ShippedKeys()).Where(static p => !IsOptional(p)).Order()];
    }

    /// <summary>Paths of all keys in the document that comes with the game, and in the one that the nets lay over it.</summary>
    public static HashSet<string> ShippedKeys()
    {
        var nodes = new Dictionary<Json, string>();
        Walk(Json.Parse(Resources.Text("Text/AppSettings"))!.Under(Nets.Settings), "", nodes);
        return [.. nodes.SelectMany(static n => n.Key.Keys.Select(key => n.Value + key))];
    }

    /// <summary>Names every object by the keys that lead to it; those of one list share a name.</summary>
    private static void Walk(Json node, string path, Dictionary<Json, string> nodes)
    {
        if (node.IsObject) nodes[node] = path;
        for (int i = 0; i < node.Count; i++) Walk(node.Items[i], node.IsObject ? path + node.Keys[i] + "." : path, nodes);
    }

    private static bool IsOptional(string path) =>
        MayBeAbsent.Any(o => FileSystemName.MatchesSimpleExpression(o.Key, path, ignoreCase: false));
}
