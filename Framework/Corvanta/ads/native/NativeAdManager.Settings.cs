/*
 * Takes the numbers that steer the loading of cards out of the settings and puts them into static
 * fields, here and on the network classes. SetFromAppSettings reads them first and calls Load
 * last, since Load compares the hosts and builds slots that read some of these values. PreloadAds
 * and PreloadAdsNow then go by them in each round.
 */
namespace DuridaRuvir;

// How many cards are kept ready, and how long each step may take.
public sealed partial class NativeAdManager
{
    private const string Node = "AdsService.NativeAdManager.";

    /// <summary>Of all networks together; below 1 there is no limit.</summary>
    public static int MAX_SIMULTANEOUS_LOADS { get; private set; }
    /// <summary>Cards kept ready for places that do not scroll only, and for all.</summary>
    public static int PRELOAD_N_Static { get; private set; } = 2;
    /// <summary>
    /// Slots still loading count too: at 2, one loaded and one loading slot keep PreloadAdsNow from
    /// starting a third. At 0 it starts none of this kind.
    /// </summary>
    public static int PRELOAD_N_Scrollable { get; private set; } = 2;
    /// <summary>
    /// Stands at 2 only until the settings are read; if they lack it, it becomes 180.
    /// </summary>
    public static float STATUS_TIMEOUT { get; private set; } = 2;
    /// <summary>
    /// PreloadAds reads it anew before each wait, so a change counts from the next round on.
    /// </summary>
    private static float tryPreloadPeriodSecs = 5;
    /// <summary>Failures outlive the program.</summary>
    public static bool bSaveNFails { get; private set; }
    /// <summary>The game itself loads the pictures of a network that could draw them.</summary>
    public static bool bManualImgDownload { get; private set; }
    /// <summary>
    /// Set by Load from the node of the places, not below. It can hold back the first slot for up
    /// to LongestStart seconds.
    /// </summary>
    public static bool bWaitForAdmobToInitialize { get; private set; }

    public void SetFromAppSettings(Json root)
    {
        // If a read throws, the values before it are already in force, the later ones stay as they
        // were, and Load is not reached, so the slots remain.
        try
        {
            MAX_SIMULTANEOUS_LOADS = Int("MaxSimultaneousLoadsAll", 0);
            PRELOAD_N_Static = Int("Preload_N.Static", 2);
            PRELOAD_N_Scrollable = Int("Preload_N.Scrollable", 2);
            STATUS_TIMEOUT = Float("StatusTimeOut", 180);
            tryPreloadPeriodSecs = Float("TryPreloadPeriodSecs", 5);
            // Needed before Load, because the constructor of a slot fetches its stored failures
            // only if this is on.
            bSaveNFails = AppSettingsService.GetBoolVal(Node + "SaveNFails", true, false, root);
            bManualImgDownload = AppSettingsService.GetBoolVal_PS(Node + "ManualImgDownload", true, false, root);
            BaseNativeAd.maxCooldownForPreload = Int("MaxCooldownForPreload", 60);
            BaseNativeAd.bIgnoreTextureLoadFail = AppSettingsService.GetBoolVal(Node + "IgnoreTextureLoadFail", true, false, root);
            BaseNativeAd.expoBackoffAmplitude = Float("LoadFailExpBackoff.Amplitude", 30);
            BaseNativeAd.expoBackoffBase = Float("LoadFailExpBackoff.Base", 2);
            BaseNativeAd.expoBackoffMaxMins = Float("LoadFailExpBackoff.MaxMins", 15);
            AFNativeAd.maxSimultaneousPreloads = Limit("Preloads.Affiliate");
            AFNativeAd.maxSimultaneousLoads = Limit("Loads.Affiliate");
            AdMobNativeAd.maxSimultaneousPreloads = Limit("Preloads.AdMob");
            AdMobNativeAd.maxSimultaneousLoads = Limit("Loads.AdMob");
            ApplovinNativeAd.maxSimultaneousPreloads = Limit("Preloads.Applovin");
            ApplovinNativeAd.maxSimultaneousLoads = Limit("Loads.Applovin");
            SmaatoNativeAd.maxSimultaneousPreloads = Limit("Preloads.Smaato");
            AppnextNativeAd.maxSimultaneousPreloads = Limit("Preloads.Appnext");
            SmaatoNativeAd.bForceUsePAOff = AppSettingsService.GetBoolVal_PS(Node + "SmaatoForceUsePAOff", false, false, root);
            SmaatoNativeAd.publisherID = Text("SmaatoPublisherID");
            SmaatoNativeAd.Host = Text("SmaatoHost");
            AppnextNativeAd.Host = Text("AppnextHost");
            // TryParse also accepts bare numbers, so IsDefined turns away those without a name; an
            // empty or unknown text gives LANDSCAPE as well.
            AdmobNativeAd.mediaAspect = Enum.TryParse(Text("AdmobAspect"), out AdmobNativeAd.eMediaAspect aspect) && Enum.IsDefined(aspect)
                ? aspect : AdmobNativeAd.eMediaAspect.LANDSCAPE;
            // Forced, because Load otherwise returns once a list is there. Slots are still kept if
            // list, switches and hosts are unchanged.
            Load(root, true);
        }
        catch (Exception e) { UtilExt.GA_LogException(e, false); }

        int Int(string key, int otherwise) => AppSettingsService.GetIntVal(Node + key, otherwise, false, root);
        float Float(string key, float otherwise) => AppSettingsService.GetFloatVal(Node + key, otherwise, false, root);
        string Text(string key) => AppSettingsService.GetStringVal(Node + key, "", false, root);
        // "Loads.AdMob" reads "AdsService.NativeAdManager.MaxSimultaneousLoads.AdMob", and 1 if
        // that is missing.
        int Limit(string of) => AppSettingsService.GetIntVal_PS(Node + "MaxSimultaneous" + of, 1, false, root);
    }
}
