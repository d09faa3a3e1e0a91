namespace DuridaRuvir;

/// <summary>The coaches who carry out upgrades: as many can run at once as the player has hired. More are hired for diamonds.</summary>
public sealed class CoachesManager
    : Service<CoachesManager, Service.Nobody>, UpgradesService.Observer, PlayerProgressService.Observer, AppSettingsService.Observer
{
    /// <summary>More than any settings sell; a document that claims more is broken.</summary>
    private const int MostEver = 20;
    private const int NotForSale = 999999;

    /// <summary>Everybody owns one coach at least.</summary>
    public static bool bMinOneCoach = true;

    private readonly List<Coach> coaches = [];
    /// <summary>The price in diamonds for a player who owns none, one, two ...; as many as can be owned.</summary>
    private int[] coachesCosts = [];

    public IReadOnlyList<Coach> Coaches => coaches;
    public int TotalCoachesOwned() => coaches.Count;
    /// <summary>Hired and free.</summary>
    public int TotalCoachesAvailable() => coaches.Count(static c => !c.IsBusy);
    public int IndexOf(Coach coach) => coaches.IndexOf(coach);
    public Coach? CoachOf(Upgradable u) => coaches.Find(c => c.IsUpgradingUpgradable(u));

    // ---- hiring

    public bool MaxCoachesOwned() => coaches.Count >= coachesCosts.Length;
    /// <summary>There is one to hire, and he would have something to do: each works on a track of his own.</summary>
    public bool HasWorkForOneMore() => !MaxCoachesOwned()
        && UpgradesService.Get()?.GetUpgradablesEnumerable().Count(static u => !u.IsAtMaxLevel()) > coaches.Count;
    public int NewCoachCost() => MaxCoachesOwned() ? NotForSale : coachesCosts[coaches.Count];
    public string NewCoachCostString() => NewCoachCost() == 0 ? Loc("Free") : CurrencyBar.Written(NewCoachCost());

    /// <summary>False when there is none to hire or the diamonds do not suffice.</summary>
    /// <param name="free">A present.</param>
    public bool HireNewCoach(bool free = false)
    {
        if (MaxCoachesOwned() || !free && !CommodityService.DebitHC(NewCoachCost(), "HireNewCoach")) return false;
        coaches.Add(new Coach());
        return true;
    }

    // ---- freeing one who works

    /// <summary>Whose work ends first; null when nobody works.</summary>
    public Coach? GetMinimumTimeLeftCoach() => coaches.Where(static c => c.IsBusy).MinBy(static c => c.GetTimeLeft(out _));

    public int CostToFreeACoach() =>
        GetMinimumTimeLeftCoach() is { } c
            && UpgradesService.Get() is { } s ? s.ConvetResourcesToDiamonds(c.GetTimeLeft(out int total), total, 0) : 0;

    public bool FreeACoach() => GetMinimumTimeLeftCoach()?.FreeUp() == true;

    // ---- who works on what

    void UpgradesService.Observer.OnUpgradeStarted(Upgradable u)
    {
        if (coaches.Find(static c => !c.IsBusy) is { } coach) coach.SetBusy(u.key);
        else Log.Error("Upgrade started with no available coach");
    }

    void UpgradesService.Observer.OnUpgradeCompleted(Upgradable u)
    {
        if (CoachOf(u) is { } coach) coach.SetFree();
        else Log.Error("Upgrade completed with no coach tasked to it");
    }

    /// <summary>Gives each running upgrade a coach, who keeps the one he had.</summary>
    private void Assign()
    {
        foreach (var c in coaches)
            if (c.Track?.IsUpgrading() != true) c.SetFree();
        foreach (var u in UpgradesService.Get()?.GetUpgradablesEnumerable() ?? [])
        {
            if (!u.IsUpgrading() || CoachOf(u) is not null) continue;
            if (coaches.Find(static c => !c.IsBusy) is { } coach)
            {
                coach.SetBusy(u.key);
                continue;
            }
            Log.Error($"Fewer coaches than upgrades in progress: {coaches.Count}");
            return;
        }
    }

    // ---- progress and settings; the upgrades have read both before

    void PlayerProgressService.Observer.Keep(Ledger l)
    {
        int owned = coaches.Count;
        l["Coaches"].Keep("Owned", ref owned);
        if (!l.Reads) return;
        coaches.Clear();
        for (int i = Math.Clamp(owned, bMinOneCoach ? 1 : 0, MostEver); i > 0; i--) coaches.Add(new Coach());
        Assign();
    }

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings)
    {
        coachesCosts = [.. jnSettings["CoachesConfig"]["CoachesCost"].Items.Select(static i => i.AsInt)];
        Assign();
    }
}
