/*
 * Gathers what is known of the player from progress, commodity, advert, settings and game services
 * and writes it as named user properties to AnalyticsFile. SetFirebaseUserProperties collects the
 * values; the private span overload decides in one place whether a value is written, withheld or
 * cleared. The user id takes its own path and goes out only when it differs from the last one. The
 * trail and the skip list are read under the lock on pendingGALogs.
 */
namespace DuridaRuvir;

// What is known of the player goes with every event.
public static partial class UtilExt
{
    /// <summary>The game's addition.</summary>
    public static Action? fucSetGameFirebaseUserProp;

    /// <summary>Refreshes all of them; nothing before the player's progress is there.</summary>
    public static void SetFirebaseUserProperties()
    {
        if (!PlayerProgressService.m_Initialized || PlayerProgressService.Get().OrNull() is not { } progress) return;
        // Whole seconds: below one second this gives "0", which clears the property.
        SetFirebaseUserProp("cD_gptmAllT", $"{(long)(TimerService.Get()?.m_TotalSecsAllTime ?? 0)}");
        SetFirebaseUserProp("cD_ABNv", AppSettingsService.appSettingsABNv);
        SetFirebaseUserProp("cD_PrgBand", $"{PlayerProgressService.GetProgressIndexSafe(0)?.GetBandThreshold() ?? 0}");
        SetFirebaseUserProp("cD_HCBand", $"{CommodityService.GetHCBalanceBand()}");
        SetFirebaseUserProp("cD_SCBand", $"{CommodityService.GetSC1BalanceBand()}");
        SetFirebaseUserProp("cD_BrandP", BrandPlacementService.GetNetworkBrandNameString());
        SetFirebaseUserProp("cD_PlTyp", $"{PlayerProgressService.GetPlayerTypeInt()}");
        SetFirebaseUserProp("cD_TAdVal", $"{PlayerProgressService.GetTotalAdValue():G7}");
        SetFirebaseUserProp("cD_Lang", Localization.GetCurrLanguageISO2() is var language and not "en" ? language : "");
        // Tested here because SetUserId, unlike SetFirebaseUserProp, does not test it and would
        // note the id as sent.
        if (FirebaseTrackingEnabled()) SetUserId(PlayerProgressService.GetCachedIdentityId());
        SetFirebaseUserProp("cD_CnSel", progress.GetCodeForCountrySet());
        SetFirebaseUserProp("cD_CnLoc", AdsService.GetLocCountryCode());
        // The zeros: adverts in the scene, of which there are none.
        SetFirebaseUserProp("cD_UFlags", $"{Flag(IsNetworkReachable())},{Flag(UserSettings.Ads)},{Flag(UserSettings.Music)},"
            + $"{Flag(UserSettings.Sound)},{Flag(UserSettings.TimingHint)},{UserSettings.GetCurrGraphicsQualitySettingIndex()},"
            + $"{progress.progressFastUsageCountDaily},{PlayerProgressService.GetLoggedInSocialNwCode()},"
            + $"{Flag(AnalyticsService.IsMemoryLow())},0,{Flag(AdsService.bAppSettingsMediationEnabled)},0");
        SetTrail();
        // Outside a match the last mode stands in: current 0 and last 9 give 9. If both are 0 the
        // property is cleared without a name lookup.
        int mode = GlobalsBase.GetGameMode() is not 0 and var current ? current : GlobalsBase.GetLastPlayedGameMode();
        SetFirebaseUserProp("cD_GameMode", mode == 0 ? "" : GlobalsBase.GetGameModeName(mode));
        // Runs last, so the game may overwrite what was set above.
        fucSetGameFirebaseUserProp?.Invoke();
    }

    private static int Flag(bool on) => Util.BoolToInt(on);

    private static string userId = "";

    private static void SetUserId(string id)
    {
        // Compares the raw id, not the converted one that is sent.
        if (id == userId) return;
        userId = id;
        AnalyticsFile.SetUserId(PlayerProgressService.GetFirebaseFriendlyUserID(id));
    }

    private static void SetTrail()
    {
        var codes = new EventText(0, 0);
        lock (pendingGALogs)
            foreach (var code in qPrevEventCodes) codes.AppendLiteral(code);
        SetFirebaseUserProp("cD_LFE", codes);
    }

    public static void SetFirebaseUserProp(string name, string? value) => SetFirebaseUserProp(name, value.AsSpan());

    public static void SetFirebaseUserProp(string name, EventText value) => SetFirebaseUserProp(name, value.Letters);

    /// <summary>An empty value or "0" clears the property.</summary>
    private static void SetFirebaseUserProp(string name, ReadOnlySpan<char> value)
    {
        if (!FirebaseTrackingEnabled()) return;
        bool skip;
        lock (pendingGALogs) skip = firebaseUserPropsToSkip.Contains(name);
        // A skipped name is still written, but empty, so no earlier value stays. A band of 0 ends
        // the same way.
        AnalyticsFile.SetUserProperty(name, skip || value is "0" ? default : value);
    }
}
