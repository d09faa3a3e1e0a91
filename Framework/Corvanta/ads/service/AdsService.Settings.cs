/*
 * Holds the advert settings in static fields and refills them from a settings document.
 * SetFromAppSettings is the way in: the settings observer passes it the new document, and without
 * an argument it takes the one in force. It works through device blocks, single values, low-memory
 * rules, lists, units and offers. Single values go through the Take overloads, which put a default
 * where the key is absent, while TakeTexts, TakeTable and TakeEquation read arrays and leave the
 * old content where there is none. Code that reads the fields later sees the new values without a
 * restart.
 */
namespace DuridaRuvir;

// What the settings say. A value of the wrong kind is reported and leaves the last good one.
public sealed partial class AdsService
{
    /// <summary>
    /// SetFromAppSettings passes each of these as its own default, so a document that doesn't name
    /// them leaves the last value in place.
    /// </summary>
    public static string APPLOVIN_SDK_KEY = "", unityAdsPlacementID = "rewardedVideo";
    public static bool interstitialVideoEnabled = true, rewardedVideoEnabled = true;
    /// <summary>
    /// These start as true, so nothing is blocked before SetDeviceBlocks has run for the first
    /// time.
    /// </summary>
    public static bool bAppSettingsVideoEnabled = true, bAppSettingsInterstitialEnabled = true, bAppSettingsNativeFBEnabled = true,
        bAppSettingsNativeAdmobEnabled = true, bAppSettingsNativeMopubEnabled = true, bAppSettingsAdinmoEnabled = true,
        bAppSettingsBannerEnabled = true, bAppSettingsNativeAffiliateEnabled = true, bAppSettingsAudioAdsEnabled = true,
        bAppSettingsMediationEnabled = true, bAppSettingsNativeAppnextEnabled = true, bAppSettingsNativeSmaatoEnabled = true,
        bAppSettingsAdvertyEnabled = true, bAppSettingsGADSMEEnabled = true, bAppSettingsGrowzeeEnabled = true,
        bAppSettingsNativeApplovinEnabled = true;
    public static bool preloadRewardedVideo, preloadInterstitial, preloadBanner;
    private static int rewVideoExpiryMins = 60;
    public static int rewVideoMaxCooldownForPreload = 60, interstitialMaxCooldownForPreload = 60, bannerMaxCooldownForPreload = 15;
    public static float rewdedVidLoadNShowTimeout = 15, interstitialLoadNShowTimeout = 15;
    /// <summary>
    /// True only until the first document is read. From then on a missing key means false for each
    /// of them except bLowMemReqRewardVideo.
    /// </summary>
    public static bool bLowMemReqRewardVideo = true, bLowMemReqInterstitial = true, bLowMemReqNativeAF = true, bLowMemReqNativeFB = true,
        bLowMemReqNativeAdMob = true, bLowMemReqBanner = true, bLowMemReqAdInMo = true, bLowMemReqNativeAN = true,
        bLowMemReqAudioMob = true, bLowMemReqNativeSM = true, bLowMemReqNativeApplovin = true;
    public static bool bLogNativeLoadFailedEvent = true, bUseOnPaidEventListener, bannerOnlyIfNativeUnavailable;
    /// <summary>
    /// In seconds. The 3600 holds until a document is read; after that an absent key gives 3595.
    /// </summary>
    private static int fbAdLifeSecs = 3600;
    private static bool admobOnFocusForceCloseRewAd, admobOnFocusForceCloseInters, admobLoadingTimeoutEnabled = true;
    private static float admobLoadingTimeoutSecs = 120, reloadBannerAfterSeenSecs = 3;
    /// <summary>
    /// TakeTexts changes these lists in place and never replaces them, so whoever holds one sees
    /// the new entries.
    /// </summary>
    private static readonly List<string> adaptersToDiscardIfDontPreload = [], adaptersToDiscardReward = [], adaptersToDiscardInters = [],
        adaptersToDiscardBanner = [], activeInterstitialPlacements = [];

    /// <summary>Seconds for which a loaded native advert is good.</summary>
    public static int GetFBAdLifeSecs() => fbAdLifeSecs;
    /// <summary>
    /// Two switches, and both must be on: the first is decided by SetDeviceBlocks for this machine
    /// and country, the second is the plain setting.
    /// </summary>
    public static bool RewardedVideoEnabled() => bAppSettingsVideoEnabled && rewardedVideoEnabled;
    public static bool InterstitialVideoEnabled() => bAppSettingsInterstitialEnabled && interstitialVideoEnabled;

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings) => SetFromAppSettings(jnSettings);

    /// <summary>
    /// Every call sets the single values anew, so a key that has gone from the document falls back
    /// to the default given here, not to what an earlier document said.
    /// </summary>
    public static void SetFromAppSettings(Json? jn = null)
    {
        // With neither an argument nor a settings service there is nothing to read, and all fields
        // stay as they are.
        if ((jn ?? AppSettingsService.Get()?.GetJson()) is not { } root) return;
        var a = root["AdsService"];
        SetDeviceBlocks(a);
        Take(a, "UnityAdsPlacementID", ref unityAdsPlacementID, unityAdsPlacementID);
        Take(a, "ApplovinSDKKey", ref APPLOVIN_SDK_KEY, APPLOVIN_SDK_KEY);
        Take(a, "FBCachedAdLifeSecs", ref fbAdLifeSecs, 3595);
        Take(a, "NativeAdsLogLoadFailedEvent", ref bLogNativeLoadFailedEvent, true);
        // Asked of the root, because the key names a section of its own and does not lie under
        // AdsService. The RewardVideo keys below are read the same way.
        Take(root, "RewardInterstitial.ShowBannerAlso", ref NativeInterstitialView.bShowBannerAlso, false);

        Take(a, "RewardedVideoEnabled", ref rewardedVideoEnabled, true);
        Take(a, "InterstitialVideoEnabled", ref interstitialVideoEnabled, true);
        Take(a, "BannerPreload", ref preloadBanner, false);
        Take(a, "BannerMaxCooldownForPreload", ref bannerMaxCooldownForPreload, 20);
        Take(a, "InterstitialPreload", ref preloadInterstitial, false);
        Take(a, "InterstitialMaxCooldownForPreload", ref interstitialMaxCooldownForPreload, 60);
        Take(a, "InterstitialLoadNShowTimeout", ref interstitialLoadNShowTimeout, 15);
        Take(root, "RewardVideo.Preload", ref preloadRewardedVideo, false);
        Take(root, "RewardVideo.ExpiryMins", ref rewVideoExpiryMins, 60);
        Take(root, "RewardVideo.MaxCooldownForPreload", ref rewVideoMaxCooldownForPreload, 60);
        Take(root, "RewardVideo.LoadNShowTimeout", ref rewdedVidLoadNShowTimeout, 15);
        Take(a, "AdmobLoadingTimeout.Enabled", ref admobLoadingTimeoutEnabled, true);
        Take(a, "AdmobLoadingTimeout.Secs", ref admobLoadingTimeoutSecs, 120);
        Take(a, "AdmobOnFocusForceClose.RewAd", ref admobOnFocusForceCloseRewAd, true);
        Take(a, "AdmobOnFocusForceClose.Inters", ref admobOnFocusForceCloseInters, true);
        Take(a, "BannerOnlyIfNativeUnavailable", ref bannerOnlyIfNativeUnavailable, false);
        Take(a, "ReloadBannerAfterSeenSecs", ref reloadBannerAfterSeenSecs, 3);
        Take(a, "ScaleNativeProbUsingBannerRevRatio", ref BaseScreen.bScaleNativeProbUsingBannerRevRatio, true);
        initAfterGPTM = AppSettingsService.GetIntVal_PS("InitAfterGPTM", 900, false, a);
        // Gets the root, not the AdsService node, because it looks up that node itself.
        UpdateInitAfterGPTMExtra(root);
        bUseOnPaidEventListener = AppSettingsService.GetBoolVal_PS("UseOnPaidEventListener", false, false, a);

        SetLowMemory(a["LowMemRequestAd"]);
        SetPacing(root, a);
        SetLists(a);
        UpdateVideoProb(root);
        UpdateVideoAppoDealProb(root);
        SetOffers(a);
        NativeAdManager.inst.SetFromAppSettings(root);
        UpdateNativeAdViews(root);
    }

    /// <summary>Formats and networks that some machines and countries do without.</summary>
    private static void SetDeviceBlocks(Json a)
    {
        // Read once here and captured by Block, so that all the flags are judged by the same
        // model, system, memory and country.
        var (model, system, ram, country) = (Platform.Device.Model, Util.GetOSVersion(), Platform.Device.MemoryMegabytes,
            GetLocCountryCode());
        Block("MediationInit", ref bAppSettingsMediationEnabled);
        Block("Video", ref bAppSettingsVideoEnabled);
        Block("Interstitial", ref bAppSettingsInterstitialEnabled);
        Block("Banner", ref bAppSettingsBannerEnabled);
        Block("NativeFB", ref bAppSettingsNativeFBEnabled);
        Block("NativeAdmob", ref bAppSettingsNativeAdmobEnabled);
        Block("NativeApplovin", ref bAppSettingsNativeApplovinEnabled);
        Block("NativeMopub", ref bAppSettingsNativeMopubEnabled);
        Block("NativeAffiliate", ref bAppSettingsNativeAffiliateEnabled);
        Block("NativeAppnext", ref bAppSettingsNativeAppnextEnabled);
        Block("NativeSmaato", ref bAppSettingsNativeSmaatoEnabled);
        Block("Adinmo", ref bAppSettingsAdinmoEnabled);
        Block("Adverty", ref bAppSettingsAdvertyEnabled);
        Block("GADSME", ref bAppSettingsGADSMEEnabled);
        Block("Growzee", ref bAppSettingsGrowzeeEnabled);
        Block("AudioAds", ref bAppSettingsAudioAdsEnabled);

        void Block(string key, ref bool flag) => UtilExt.SetBlockFlag(key, a, model, system, ram, country, ref flag);
    }

    /// <summary>What may be asked for while the machine is short of memory.</summary>
    private static void SetLowMemory(Json low)
    {
        // The only format still asked for by default when memory is short. If the whole
        // LowMemRequestAd node is absent, Take sees a missing node and these defaults apply.
        Take(low, "RewardVideo", ref bLowMemReqRewardVideo, true);
        Take(low, "Interstitial", ref bLowMemReqInterstitial, false);
        Take(low, "NativeAF", ref bLowMemReqNativeAF, false);
        Take(low, "NativeAN", ref bLowMemReqNativeAN, false);
        Take(low, "NativeSM", ref bLowMemReqNativeSM, false);
        Take(low, "NativeFB", ref bLowMemReqNativeFB, false);
        Take(low, "NativeAdMob", ref bLowMemReqNativeAdMob, false);
        Take(low, "NativeApplovin", ref bLowMemReqNativeApplovin, false);
        Take(low, "Banner", ref bLowMemReqBanner, false);
        Take(low, "AdInMo", ref bLowMemReqAdInMo, false);
        Take(low, "AudioMob", ref bLowMemReqAudioMob, false);
    }

    private static void SetLists(Json a)
    {
        // HelperScene must be in the list after every call. A list that was just taken has
        // replaced the old content, so the name is added again; without a new list it is added
        // only if it isn't there yet. With ["Shop"] the result is "Shop", "HelperScene", and a
        // later document without the key leaves it so.
        if (TakeTexts(a, "ActiveInterstitialPlacements", activeInterstitialPlacements)
            || !activeInterstitialPlacements.Contains("HelperScene")) activeInterstitialPlacements.Add("HelperScene");
        // Unlike the single values, these lists keep their entries when the key is absent. To
        // empty one, the settings must give an empty array.
        TakeTexts(a, "AdaptersToDiscardIfDontPreload", adaptersToDiscardIfDontPreload);
        TakeTexts(a["AdaptersToDiscard"], "Reward", adaptersToDiscardReward);
        TakeTexts(a["AdaptersToDiscard"], "Inters", adaptersToDiscardInters);
        TakeTexts(a["AdaptersToDiscard"], "Banner", adaptersToDiscardBanner);
        TakeTexts(a, "RewardedAdLimitOffFeatures", rewAdLimitOffFeatures);
        // The equation is static in AdFormatUnitManager, so one value serves all three formats.
        TakeEquation(a, "UnitManagerExpBackoffEq", ref AdFormatUnitManager.eqExpBackoff);
        // The units are built anew, but each AdUnitData reads its failures from Prefs by its ID,
        // so a resting unit goes on resting after new settings.
        foreach (var units in (AdFormatUnitManager[])[unitManagerInterstitials, unitManagerRewarded, unitManagerBanner])
            units.UpdateAppSettings(a);
    }

    /// <summary>New offers take the place of the old ones and go on where those stood.</summary>
    private static void SetOffers(Json a)
    {
        // Without the key, or with something that isn't an array, the present offers stay.
        if (!a.Has("FreeCurrencyAds") || AppSettingsService.GetJsonArr("FreeCurrencyAds", false, a) is not { } list) return;
        // Keep finds the saved state of an offer by its strKey, so an offer whose key changes in
        // the settings does not take over a running cooldown. Without a service there is no state
        // to carry across, and the list is just filled.
        if (Get() is { } service) PlayerProgressService.KeepOver(service.Keep, Fill);
        else Fill();

        void Fill()
        {
            // Cleared first, so that the search for a duplicate below compares the new entries
            // only with each other.
            freeCurrAds.Clear();
            foreach (var entry in list.Items)
                if (FreeCurrencyAd.From(entry) is { } offer && GetFreeCurrencyAd(offer.strKey) is null) freeCurrAds.Add(offer);
                else UtilExt.GA_LogException("FreeCurrencyAds: not an offer, or there twice: " + entry, false);
        }
    }

    // ---- one value, checked

    private delegate bool Parser<T>(string? text, out T value);

    /// <summary>
    /// Any text will do here, so there is nothing to parse and nothing to refuse.
    /// </summary>
    private static void Take(Json from, string key, ref string field, string otherwise) =>
        field = AppSettingsService.GetStringVal(key, otherwise, false, from);
    private static void Take(Json from, string key, ref int field, int otherwise) =>
        Take(from, key, ref field, otherwise, Util.TryParseInt);
    private static void Take(Json from, string key, ref float field, float otherwise) =>
        Take(from, key, ref field, otherwise, Util.TryParseFloat);
    private static void Take(Json from, string key, ref bool field, bool otherwise) =>
        Take(from, key, ref field, otherwise, Util.TryParseBool);

    /// <summary>
    /// All numbers and switches end up here. The caller's parser decides what is valid, and the
    /// field is written only with a parsed value or the default.
    /// </summary>
    private static void Take<T>(Json from, string key, ref T field, T otherwise, Parser<T> parse)
    {
        // A node that is missing must not send the question on to the document in force.
        var text = from.IsMissing ? "" : AppSettingsService.GetStringVal(key, "", false, from);
        // Absent and unreadable are different cases. If RewardVideo.ExpiryMins was 30, a document
        // without it gives 60, while one that says "abc" is reported and leaves 30.
        if (text.Length == 0) field = otherwise;
        else if (parse(text, out var value)) field = value;
        else Refuse(key, text);
    }

    private static void Refuse(string key, object value) =>
        UtilExt.GA_LogExceptionFormat("AdsService: {0} keeps its value, this is none: {1}", false, key, value);

    /// <summary>Six numbers or none at all.</summary>
    private static void TakeEquation(Json from, string key, ref float[] equation)
    {
        // The array is swapped as a whole and only after all six numbers were read, so nobody
        // computes with a mixture of old and new. There is no default: a missing equation is
        // reported and the old one stays.
        if (!from.IsMissing && AppSettingsService.GetJsonArr(key, false, from) is { Count: 6 } list && Numbers(list) is { } six)
            equation = six;
        else Refuse(key, from.IsMissing ? "missing" : AppSettingsService.GetJsonNode(key, false, from)?.ToString() ?? "missing");
    }

    private static float[]? Numbers(Json list)
    {
        var numbers = new float[list.Count];
        // One unreadable entry makes the whole list null, which lets the callers take all or
        // nothing.
        for (int i = 0; i < numbers.Length; i++)
            if (!Util.TryParseFloat(list[i].AsText, out numbers[i])) return null;
        return numbers;
    }

    /// <summary>One number for each kind of player; a shorter list changes the first ones.</summary>
    private static void TakeTable(Json from, string key, int[] table)
    {
        // An absent table is normal and isn't reported.
        if (from.IsMissing || !from.Has(key)) return;
        // All entries are parsed before the first is written, so a bad one at the end leaves the
        // table untouched. Fractions are cut off, 2.9 becoming 2. With four places, [5, 7] changes
        // the first two, and entries beyond the fourth are ignored.
        if (from[key] is { IsArray: true } list && Numbers(list) is { } numbers)
            for (int i = 0; i < Math.Min(table.Length, numbers.Length); i++) table[i] = (int)numbers[i];
        else Refuse(key, from[key]);
    }

    /// <summary>False, and nothing changed, where the settings have no such list.</summary>
    private static bool TakeTexts(Json from, string key, ICollection<string> texts)
    {
        // SetLists relies on this result to know whether the old entries are gone.
        if (from.IsMissing || !from.Has(key)) return false;
        if (from[key] is not { IsArray: true } list)
        {
            Refuse(key, from[key]);
            return false;
        }
        // Cleared only once the value is known to be an array, so a wrong kind of value costs no
        // entries.
        texts.Clear();
        foreach (var text in list.Items) texts.Add(text.AsText);
        return true;
    }
}
