/*
 * Describes the player through user properties in AnalyticsFile. GA_LogEvent_Send calls
 * SetFirebaseUserProperties before it writes an event, so the whole list is gathered anew each
 * time and each value should be cheap to read. Each property goes through SetFirebaseUserProp,
 * which applies the skip list and clears empty values; the game's own hook runs last and can
 * therefore replace what was set before it.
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
        SetFirebaseUserProp("cD_gptmAllT", Util.ToString((long)(TimerService.Get()?.m_TotalSecsAllTime ?? 0)));
        SetFirebaseUserProp("cD_ABNv", AppSettingsService.appSettingsABNv);
        SetFirebaseUserProp("cD_PrgBand", PlayerProgressService.GetProgressBandString(0));
        SetFirebaseUserProp("cD_HCBand", CommodityService.GetCommodityBalanceBandString(CommodityService.keyStrHC));
        SetFirebaseUserProp("cD_SCBand", CommodityService.GetCommodityBalanceBandString(CommodityService.keyStrSC1));
        SetFirebaseUserProp("cD_BrandP", BrandPlacementService.GetNetworkBrandNameString());
        SetFirebaseUserProp("cD_PlTyp", Util.ToString(PlayerProgressService.GetPlayerTypeInt()));
        SetFirebaseUserProp("cD_TAdVal", Util.ToString(PlayerProgressService.GetTotalAdValue()));
        // English is sent as empty and so cleared: a player without this property plays in
        // English.
        SetFirebaseUserProp("cD_Lang", Localization.GetCurrLanguageISO2() is var language and not "en" ? language : "");
        if (FirebaseTrackingEnabled())
            AnalyticsFile.SetUserId(PlayerProgressService.GetFirebaseFriendlyUserID(PlayerProgressService.GetCachedIdentityId()));
        SetFirebaseUserProp("cD_CnSel", progress.GetCodeForCountrySet());
        SetFirebaseUserProp("cD_CnLoc", AdsService.GetLocCountryCode());
        // Twelve numbers told apart only by their position, so a new one belongs at the end and a
        // dropped one needs a 0 in its place.
        SetFirebaseUserProp("cD_UFlags", Util.Format("{0},{1},{2},{3},{4},{5},{6},{7},{8},{9},{10},{11}",
            Util.BoolToInt(IsNetworkReachable()), Util.BoolToInt(UserSettings.Ads), Util.BoolToInt(UserSettings.Music),
                Util.BoolToInt(UserSettings.Sound),
            Util.BoolToInt(UserSettings.TimingHint), UserSettings.GetCurrGraphicsQualitySettingIndex(),
                progress.progressFastUsageCountDaily,
            PlayerProgressService.GetLoggedInSocialNwCode(), Util.BoolToInt(AnalyticsService.IsMemoryLow()),
            0, Util.BoolToInt(AdsService.bAppSettingsMediationEnabled), 0)); // the zeros: adverts in the scene, of which there are none
        SetFirebaseUserProp("cD_LFE", GetPrevEvCodesCSV());
        // Outside a mode the last one played counts; if that is 0 as well, the property is
        // cleared.
        int mode = GlobalsBase.GetGameMode() is not 0 and var current ? current : GlobalsBase.GetLastPlayedGameMode();
        SetFirebaseUserProp("cD_GameMode", mode == 0 ? "" : GlobalsBase.GetGameModeName(mode));
        fucSetGameFirebaseUserProp?.Invoke();
    }

    /// <summary>An empty value or "0" clears the property.</summary>
    public static void SetFirebaseUserProp(string name, string? value)
    {
        if (!FirebaseTrackingEnabled()) return;
        bool skip;
        lock (pendingGALogs) skip = firebaseUserPropsToSkip.Contains(name);
        // A skipped property is cleared, not just left alone, so a value set before the settings
        // changed does not linger.
        AnalyticsFile.SetUserProperty(name, skip || value is null or "" or "0" ? null : value);
    }
}
