namespace DuridaRuvir;

/// <summary>Works on one upgrade at a time.</summary>
public sealed class Coach
{
    /// <summary>Key of the track he works on; null while he is free.</summary>
    public string? uKey { get; private set; }
    public bool IsBusy => uKey is not null;

    public void SetBusy(string uKey) => this.uKey = uKey;
    public void SetFree() => uKey = null;
    public bool IsUpgradingUpgradable(Upgradable u) => uKey == u.key;

    /// <summary>New settings replace the tracks, so it is fetched each time.</summary>
    public Upgradable? Track => uKey is not null && UpgradesService.Get() is { } s && s.HasUpradable(uKey) ? s.GetUpradable(uKey) : null;

    /// <param name="total">Seconds that the whole upgrade takes.</param>
    public int GetTimeLeft(out int total)
    {
        total = Track?.GetUpgadeTime() ?? 0;
        return Track?.GetUpgadeTimeSecsLeft() ?? int.MaxValue;
    }

    /// <summary>Diamonds finish his work. False when they do not suffice: then he works on.</summary>
    public bool FreeUp()
    {
        if (Track is { } u && u.IsUpgrading() && !u.FinishUpgrade()) return false;
        SetFree();
        return true;
    }
}
