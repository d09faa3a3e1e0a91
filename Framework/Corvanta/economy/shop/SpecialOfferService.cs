namespace DuridaRuvir;

/// <summary>
/// Decides when a pack is sold at the price of a smaller one: a while of real time, after enough time of play, once for each player. Only
/// with a store.
/// </summary>
public sealed partial class SpecialOfferService
    : Service<SpecialOfferService, SpecialOfferService.Observer>, AppSettingsService.Observer, PlayerProgressService.Observer
{
    public interface Observer;

    private const string PrefLastTime = "SpecialOfferService.LastOfferTimeStamp", PrefLastPlay = "SpecialOfferService.LastOfferTTAS";

    /// <summary>Names of the bands whose offer the player took.</summary>
    public string csvSpecialOfferBandsAvailed = "";
    /// <summary>The settings of the player's spending band, refreshed by <see cref="GetSpecialOfferSecsLeft"/>.</summary>
    public Json? jnPlayerBand;
    private double playMoreSecsForOffer;
    private int notificationDelayHrs = 48;

    public bool AlreadyAvailed() => csvSpecialOfferBandsAvailed.Length > 0;
    public int GetNotificationDelayHrs() => notificationDelayHrs;
    /// <summary>Play time still needed before an offer can open.</summary>
    public long GetPlayMoreSecsForOffer() => (long)playMoreSecsForOffer;

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings) =>
        notificationDelayHrs = AppSettingsService.GetIntVal("SpecialOfferService.NotificationDelayHrs", 48, false, jnSettings);
    void PlayerProgressService.Observer.Keep(Ledger l) => l.Keep("csvSpecialOfferBandsAvailed", ref csvSpecialOfferBandsAvailed);

    /// <summary>
    /// The band with the lowest limit that covers what was spent; null when there is none, or its packs are not for sale.
    /// </summary>
    public static Json? GetPlayerBandJson(float iapSpent) =>
        AppSettingsService.GetJsonArr("SpecialOfferService.PlayerBands", false)?.Items.Where(b => b["MaxIAPSpent"].AsFloat >= iapSpent)
            .MinBy(static b => b["MaxIAPSpent"].AsFloat) is { } band && PacksOf(band) is not null ? band : null;

    private static (IAPPack Offered, IAPPack AtPrice)? PacksOf(Json band) =>
        IAPPackService.Get() is { } packs && packs.GetIAPPackByID(band["OfferedPack"].AsText) is { product: not null, price: > 0 } offered
            && packs.GetIAPPackByID(band["AtPricePack"].AsText) is { product: not null, price: > 0 } atPrice ? (offered, atPrice) : null;

    // ---- the offer

    /// <summary>Null while none runs. May open one.</summary>
    public static SpecialOffer? GetOffer() =>
        Get() is { } s && s.GetSpecialOfferSecsLeft() >= 1 && PacksOf(s.jnPlayerBand!) is var (offered, atPrice)
            ? new SpecialOffer(s.jnPlayerBand!["Name"].AsText, offered, atPrice) : null;

    /// <summary>What comes for the price of this pack while the offer runs; null when it is only itself.</summary>
    public IAPPack? AvailSpecialOffer_GetAmount(IAPPack pack) => GetOffer() is { } o && o.AtPrice == pack ? o.Offered : null;

    public void OnOfferAvailed(string playerBand) =>
        csvSpecialOfferBandsAvailed += AlreadyAvailed() ? "," + playerBand : playerBand;

    /// <summary>0 when no offer runs. The first call after its conditions are met opens it.</summary>
    public int GetSpecialOfferSecsLeft()
    {
        playMoreSecsForOffer = 0;
        jnPlayerBand = IAPPackService.Get()?.IsBillerInitSuccessful() == true
            ? GetPlayerBandJson(PlayerProgressService.Get()?.totalIAPSpend ?? 0) : null;
        if (jnPlayerBand is not { } band || AlreadyAvailed()) return 0;
        double play = TimerService.GetTotalUpdateTimeAllSessions();
        if (MustPlayOn(band["MinPlayMins"].AsFloat * 60 - play)) return 0;
        if (band.Has("HCBalanceRange") && band["HCBalanceRange"] is var range
            && CommodityService.GetHCBalance() is var diamonds && (diamonds < range[0].AsInt || diamonds > range[1].AsInt)) return 0;

        double length = band["LimitedRealTimeHrs"].AsInt * 3600.0;
        // One from the future was left by another clock: it would keep the offer until then.
        if (Util.PlayerPrefsGetDateTime(PrefLastTime) is { } last && (Time.UtcNow - last).TotalSeconds is >= 0 and var since)
        {
            if (since < length) return (int)(length - since);
            Util.TryParseDouble(Prefs.GetText(PrefLastPlay), out double playThen);
            if (MustPlayOn(band["MinPlayMinsSinceLastOffer"].AsInt * 60 - (play - playThen))) return 0;
        }
        Open(play);
        return (int)length;
    }

    private bool MustPlayOn(double secs)
    {
        playMoreSecsForOffer = Math.Max(0, secs);
        return secs > 0;
    }

    private static void Open(double play)
    {
        UtilExt.GA_LogEvent("SpecialOffer", "Start", Util.Format("tutas:{0}, dtLastOffer:{1}", play, Prefs.GetText(PrefLastTime)), 0,
            logToFB: true, fullName: "SpecialOfferStart", evCode: "SOBg");
        Util.PlayerPrefsSetDateTime(PrefLastTime, Time.UtcNow);
        Prefs.SetText(PrefLastPlay, Util.ToString(play));
    }
}
