/*
 * Keeps one offer and its cooldown. From builds it out of a settings entry, Collect pays the
 * reward and stamps the start on two clocks, and the queries take the larger elapsed time. The
 * server clock may be unknown at collection; OnServerTimeFetched then supplies that start
 * afterwards.
 */
namespace DuridaRuvir;

/// <summary>A few diamonds or coins for an advert, once in so many hours. Whichever clock saw more time decides.</summary>
public sealed class FreeCurrencyAd
{
    /// <summary>
    /// A mark of its own, since 0 is a possible start time.
    /// </summary>
    private const int Never = int.MinValue;

    public string strKey { get; private init; } = "";
    public eCurrency currency { get; private init; } = eCurrency.HC;
    public float cooldownHrs { get; private init; }
    public int nReward { get; private init; }
    private int ttsflCooldownStart = Never;
    private DateTime? srvTmCooldownStart;

    /// <summary>Null for an entry of the settings that offers nothing.</summary>
    public static FreeCurrencyAd? From(Json entry)
    {
        if (!entry.IsObject) return null;
        var text = entry["currency"].AsText;
        // An unknown currency is only logged; the offer then pays HC.
        if (text is not ("SC1" or "HC")) Log.Error("Unknown eCurrency: " + text);
        var offer = new FreeCurrencyAd
        {
            strKey = entry["strKey"].AsText, currency = text == "SC1" ? eCurrency.SC1 : eCurrency.HC,
            cooldownHrs = entry["cooldownHrs"].AsFloat, nReward = entry["nReward"].AsInt,
        };
        // A cooldown of 0 is allowed and makes the offer available again at once.
        return offer is { strKey.Length: > 0, nReward: > 0, cooldownHrs: >= 0 } ? offer : null;
    }

    private static double Now => TimerService.Get()?.GetTotalTimeSinceFirstLaunch() ?? 0;
    private double CooldownSecs => cooldownHrs * 3600.0;
    /// <summary>
    /// Null until both server times are known; a comparison with null is false, so the local clock
    /// then decides alone.
    /// </summary>
    private double? ServerSecs => TimerService.Get()?.GetServerTime() is { } now && srvTmCooldownStart is { } start
        ? (now - start).TotalSeconds : null;

    public bool CooldownStartTTSFLSet() => ttsflCooldownStart != Never;
    public bool CooldownStartServerTimeSet() => srvTmCooldownStart is not null;
    /// <summary>
    /// With 4 hours, 14400 seconds, and a start at 1000, a local clock at 9000 is not enough, but
    /// 15000 seconds by the server are.
    /// </summary>
    public bool IsRewardAvilable() => !CooldownStartTTSFLSet() || ttsflCooldownStart + CooldownSecs <= Now || ServerSecs >= CooldownSecs;
    public int GetCooldownSecsElapsed() => !CooldownStartTTSFLSet() ? int.MaxValue
        : (int)Math.Clamp(Math.Max(ServerSecs ?? 0, Now - ttsflCooldownStart), int.MinValue, int.MaxValue);
    /// <summary>
    /// Can be negative once the cooldown is over: 14400 less 15000 gives -600.
    /// </summary>
    public int GetCooldownSecsLeft() => CooldownStartTTSFLSet() ? (int)(CooldownSecs - GetCooldownSecsElapsed()) : 0;

    /// <summary>Also into a chest that is full: it was promised.</summary>
    public void Collect()
    {
        if (!IsRewardAvilable()) return;
        bool coins = currency == eCurrency.SC1;
        if (coins) CommodityService.CreditSC1(nReward, "FreeCurrAd_" + strKey, true);
        else CommodityService.CreditHC(nReward, "FreeCurrAd_" + strKey);
        AchievementsService.Get()?.IncrementProgress(GameMode.None,
            coins ? GlobalsBase.kStrAchComGoldAdWhale : GlobalsBase.kStrAchComGemAdWhale, nReward);
        ttsflCooldownStart = (int)Now;
        // Overwritten even with null: an old server start would count from the previous collection
        // and free the reward too early.
        srvTmCooldownStart = TimerService.Get()?.GetServerTime();
        if (srvTmCooldownStart is null) TimerService.Get()?.RequestServerTime();
    }

    /// <summary>Ties a collection to the trusted clock once that is known.</summary>
    public void OnServerTimeFetched(DateTime? serverTime)
    {
        // Collected at 1000 and answered at 1030, the start becomes the server's time less 30
        // seconds. A start already known is kept.
        if (CooldownStartTTSFLSet() && serverTime is { } t) srvTmCooldownStart ??= t.AddSeconds(ttsflCooldownStart - Now);
    }

    public void ScheduleNotification()
    {
        if (IsRewardAvilable()) return;
        NotificationsService.Get()?.ScheduleNotification(strKey,
            Util.FormatUI(Loc("FreeItem"), BaseScreen.LocalizedCurencyName(currency, true)),
            Util.FormatUI(Loc("notifFreeCurrAdBody"), LocNum(nReward),
                BaseScreen.LocalizedCurencyName(currency, false)), GetCooldownSecsLeft(), null);
    }

    public void Clear() => Keep(Ledger.Empty);

    public void Keep(Ledger l)
    {
        // Without a saved value the offer counts as not yet collected, which Clear makes use of.
        l.Keep("ttsflCooldownStart", ref ttsflCooldownStart, otherwise: Never);
        l.Keep("srvTmCooldownStart", ref srvTmCooldownStart);
    }
}
