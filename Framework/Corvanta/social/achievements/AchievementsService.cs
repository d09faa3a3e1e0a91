namespace DuridaRuvir;

/// <summary>
/// The achievements of every game mode, and those of none. A mode's set is there before the progress is read, or the next save would write
/// zeros over it.
/// </summary>
public sealed partial class AchievementsService : Service<AchievementsService, AchievementsService.Observer>,
    PlayerProgressService.Observer, AppSettingsService.Observer
{
    public interface Observer
    {
        /// <summary>A tier was reached for the first time; several at once are told once.</summary>
        void OnAchievementTargetReached(Achievement achv) { }
        void OnAchievementRewardClaimed(Achievement achv) { }
    }

    private const string KeyNode = "Achievements";

    public static bool bEnabled = true, bSetupDefaultAchvs = true;

    private readonly OrderedDictionary<GameMode, GMAchievements> gmAchvsMap = [];

    protected override bool Start()
    {
        bEnabled = AppSettingsService.GetBoolVal("AchievementsService.Enabled", true, false);
        if (bEnabled && bSetupDefaultAchvs) AddGameModeAchievements(GameMode.None);
        return true;
    }

    public void AddGameModeAchievements(GameMode gm)
    {
        var set = new GMAchievements(gm);
        if (!gmAchvsMap.TryAdd(gm, set))
        {
            Log.Error($"The achievements of {gm} are there already");
            return;
        }
        set.ReadConfig();
        Change(set, null);
    }

    private GMAchievements? SetOf(GameMode gm, string operation)
    {
        if (gmAchvsMap.TryGetValue(gm, out var set)) return set;
        Log.Error($"{operation} unknown game mode: {(int)gm}");
        return null;
    }

    // ---- progress

    public void UpdateProgress(GameMode gm, string key, int progress)
    {
        if (bEnabled) SetOf(gm, nameof(UpdateProgress))?.UpdateProgress(key, progress);
    }

    public void IncrementProgress(GameMode gm, string key, int incr)
    {
        if (bEnabled) SetOf(gm, nameof(IncrementProgress))?.IncrementProgress(key, incr);
    }

    public void OnAchievementTargetReached(Achievement achv) =>
        observers.Tell(static (o, achv) => o.OnAchievementTargetReached(achv), achv);

    // ---- rewards

    /// <summary>
    /// Collects the lowest tier that waits. Diamonds and mark go into one save: whoever is killed has either, never both or none.
    /// </summary>
    public void OnRewardClaimed(GameMode gm, string key)
    {
        if (SetOf(gm, nameof(OnRewardClaimed))?.OnRewardClaimed(key) is not { } achv) return;
        PlayerProgressService.SaveNow();
        observers.Tell(o => o.OnAchievementRewardClaimed(achv));
    }

    /// <summary>In display order; empty for a mode without achievements.</summary>
    public IReadOnlyDictionary<string, Achievement> GetAchievements(GameMode gm) =>
        SetOf(gm, nameof(GetAchievements))?.GetAchievements() ?? new Dictionary<string, Achievement>();

    public int GetTotalRewardsPendingClaim()
    {
        int n = 0;
        for (int i = 0; i < gmAchvsMap.Count; i++) n += gmAchvsMap.GetAt(i).Value.GetTotalRewardsPendingClaim();
        return n;
    }

    public int GetTotalRewardsPendingClaim(GameMode gm) =>
        SetOf(gm, nameof(GetTotalRewardsPendingClaim))?.GetTotalRewardsPendingClaim() ?? 0;

    /// <summary>The first mode where a reward waits; none when none does.</summary>
    public GameMode GetGameModeRewardPendingClaim()
    {
        foreach (var (gm, set) in gmAchvsMap)
            if (set.GetTotalRewardsPendingClaim() > 0) return gm;
        return GameMode.None;
    }

    public void Clear()
    {
        foreach (var set in gmAchvsMap.Values) set.Clear();
    }

    // ---- settings and keeping

    public void SetFromAppSettings(Json? node)
    {
        foreach (var set in gmAchvsMap.Values) Change(set, node);
    }

    private static void Change(GMAchievements set, Json? settings)
    {
        var changes = AppSettingsService.GetJsonNode("AchievementsService.GameMode." + set.GetGameModeName(), false, settings);
        set.UpdateOrderFromAppSettings(changes);
        set.UpdateTargetsAndRewardsFromAppSettings(changes);
    }

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings) => SetFromAppSettings(jnSettings);

    void PlayerProgressService.Observer.Keep(Ledger l)
    {
        if (!bEnabled) return;
        if (l.Reads) MoveOlder(l.Node);
        foreach (var (_, set) in gmAchvsMap) set.Keep(l[set.GetGameModeName()][KeyNode]);
    }

    /// <summary>Once those of no mode stood by themselves, and modes had numbers.</summary>
    private void MoveOlder(Json root)
    {
        if (root.Has(KeyNode))
        {
            root.ObjectAt(GameMode.None.ToString())[KeyNode] = root[KeyNode];
            root.Remove(KeyNode);
        }
        foreach (var gm in gmAchvsMap.Keys)
            if (root[((int)gm).ToString(CultureInfo.InvariantCulture)] is { IsObject: true } older && !root.Has(gm.ToString()))
                root.ObjectAt(gm.ToString())[KeyNode] = older[KeyNode];
    }
}
