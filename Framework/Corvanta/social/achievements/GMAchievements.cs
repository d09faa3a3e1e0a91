/*
 * Holds the achievements of one game mode by key. AchievementsService calls ReadConfig first and
 * then the two settings methods; Keep must come after the definitions, as it walks only the
 * achievements that exist. Tiers from the definitions and from the settings both pass through
 * Achievement.SetTiers, which refuses unusable ones. A tier reached for the first time is logged
 * and handed to AchievementsService, which tells its observers.
 */
namespace DuridaRuvir;

/// <summary>What there is to achieve in one mode, in the order in which it is shown.</summary>
public sealed class GMAchievements(GameMode gameMode)
{
    /// <summary>Keys that are passed over when the definitions are read.</summary>
    public static readonly List<string> toIgnore = [];

    /// <summary>
    /// Replaced as a whole when the order changes, so a map taken earlier from GetAchievements
    /// keeps the old order, though it holds the same achievements.
    /// </summary>
    private OrderedDictionary<string, Achievement> achievements = [];

    public GameMode GameMode => gameMode;
    private readonly string name = gameMode.ToString();
    public string GetGameModeName() => name;
    public IReadOnlyDictionary<string, Achievement> GetAchievements() => achievements;

    // ---- definitions

    /// <summary>
    /// Lines of a name and a value; "DefinitionEnd" makes an achievement of what was read last, so one that leaves a line out has that of
    /// the one before.
    /// </summary>
    public void ReadConfig()
    {
        // Reading again makes new objects: progress in the old ones is gone unless Keep restores
        // it.
        achievements.Clear();
        var path = gameMode == GameMode.None ? "Text/Achievements_Config" : "Text/AchievementsConfig_" + GetGameModeName();
        var said = new Dictionary<string, string>();
        foreach (var line in (Resources.Text(path) ?? "")
            .Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            // Blank lines were dropped by the split, so there is a first character.
            if (line[0] == '#') continue;
            int colon = line.IndexOf(':');
            var name = colon < 0 ? line : line[..colon];
            // Only the first colon divides, so a value may contain more. Without one, colon is -1
            // and the slice starts at 0: the line is its own value.
            if (name != "DefinitionEnd") said[name] = line[(colon + 1)..].Trim();
            else if (!toIgnore.Contains(said.GetValueOrDefault("Key", "")) && !Define(said))
                Log.Error($"{path}: '{said.GetValueOrDefault("Key")}' is there twice, or cannot be read");
        }
    }

    private bool Define(Dictionary<string, string> said)
    {
        var a = new Achievement
        {
            gmAchvs = this, title = said.GetValueOrDefault("Title", ""), description = said.GetValueOrDefault("Description", ""),
            icon = said.GetValueOrDefault("Icon", ""),
        };
        // TryAdd comes last, so a refused definition leaves no trace, and of two with the same key
        // the first stays.
        return said.TryGetValue("Key", out var key) && Numbers(said.GetValueOrDefault("Targets")) is { } targets
            && Numbers(said.GetValueOrDefault("Rewards")) is { } pays && a.SetTiers(targets, pays) && achievements.TryAdd(key, a);
    }

    /// <summary>
    /// One bad item voids the whole list, since leaving it out would shift the later targets
    /// against their rewards.
    /// </summary>
    private static int[]? Numbers(string? text)
    {
        var numbers = new List<int>();
        foreach (var item in (text ?? "").Split(','))
        {
            if (!Util.TryParseInt(item, out int v)) return null;
            numbers.Add(v);
        }
        return [.. numbers];
    }

    // ---- settings

    /// <summary>Those named come first; false when none are named.</summary>
    public bool UpdateOrderFromAppSettings(Json? node)
    {
        if (node?.Has("AchievementsOrder") != true || node["AchievementsOrder"] is not { IsArray: true, Count: > 0 } order) return false;
        var ordered = new OrderedDictionary<string, Achievement>(achievements.Count);
        // The present keys follow the named ones, so none is lost; unknown names are skipped and
        // TryAdd ignores repeats. With a, b, c and the order c, x, c the result is c, a, b.
        foreach (var key in order.Items.Select(static k => k.AsText).Concat(achievements.Keys))
            if (achievements.TryGetValue(key, out var a)) ordered.TryAdd(key, a);
        achievements = ordered;
        return true;
    }

    /// <summary>Other targets and rewards; false when there are none. The tiers reached follow them.</summary>
    public bool UpdateTargetsAndRewardsFromAppSettings(Json? node)
    {
        if (node?.Has("Achievements") != true || node["Achievements"] is not { IsArray: true, Count: > 0 } changes) return false;
        // Unknown keys are passed over silently. A refused change leaves that achievement's tiers
        // as they were and the rest still apply, so true does not mean that all were accepted.
        foreach (var change in changes.Items)
            if (achievements.TryGetValue(change["key"].AsText, out var a) && !a.SetTiers(Ints(change["targets"]), Ints(change["rewards"])))
                Log.Error($"Settings of {GetGameModeName()}: the targets or rewards of '{change["key"].AsText}' cannot be used");
        return true;

        static int[] Ints(Json list) => [.. list.Items.Select(static i => i.AsInt)];
    }

    // ---- progress

    public void UpdateProgress(string key, int progress)
    {
        if (!achievements.TryGetValue(key, out var a)) return;
        // Read before the progress moves the tier on. When several are passed at once it is the
        // reward of the first: with targets 10, 20, 30, going from 5 to 25 logs the first reward
        // under the key ending in _2.
        int reward = a.GetTargetReward();
        // The new value is stored even when this is false, a lower one too; only the event and the
        // notice are left out.
        if (!a.UpdateProgress(progress)) return;
        double played = TimerService.GetTotalUpdateTimeAllSessions();
        UtilExt.GA_LogEvent("Achievement", $"{key}_{a.currTargetIndx}", $"{reward}, {played:0}", (long)(played / 60), evCode: "Achv");
        AchievementsService.Get()?.OnAchievementTargetReached(a);
    }

    public void IncrementProgress(string key, int increment)
    {
        if (achievements.TryGetValue(key, out var a)) UpdateProgress(key, a.progress + increment);
    }

    /// <summary>
    /// Null both for an unknown key and when nothing waits. Otherwise the diamonds are already
    /// credited, and the caller has to save.
    /// </summary>
    public Achievement? OnRewardClaimed(string key) => achievements.TryGetValue(key, out var a) && a.OnRewardClaimed() ? a : null;

    public int GetTotalRewardsPendingClaim()
    {
        int n = 0;
        for (int i = 0; i < achievements.Count; i++) n += achievements.GetAt(i).Value.GetTotalRewardsPendingClaim();
        return n;
    }

    public void Clear()
    {
        foreach (var a in achievements.Values) a.Clear();
    }

    public void Keep(Ledger l)
    {
        // Stored by key and not by place, so the order may change freely, but an achievement whose
        // key is renamed no longer finds its progress.
        foreach (var (key, a) in achievements) a.Keep(l[key]);
    }
}
