namespace DuridaRuvir;

/// <summary>Adverts in the stadium itself. It puts up the board beside the goal once the player has played long enough.</summary>
public sealed class BrandAdService : Service<BrandAdService, Service.Nobody>, AppSettingsService.Observer
{
    private const float SecsBetweenLooks = 0.2f, LongestSettingsWait = 30;

    /// <summary>So long must somebody see it for it to count.</summary>
    public static int minShowTimeForSeen { get; private set; } = 3;
    public static float nwSwitchAfterInactiveSecs { get; private set; } = 60;

    private string csvNWOrder = "Native,Adverty,Adinmo";
    private List<BrandNetwork>? lstNWOrder;
    private BrandNetwork nwToEnable;

    protected override bool Start()
    {
        Run(InitNative());
        return true;
    }

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings)
    {
        nwSwitchAfterInactiveSecs = AppSettingsService.GetFloatVal("BrandAdService.NWSwitchAfterInactiveSecs", 60, false, jnSettings);
        minShowTimeForSeen = AppSettingsService.GetIntVal("BrandAdService.MinShowTimeForSeen", 5, false, jnSettings);
        csvNWOrder = AppSettingsService.GetStringVal_PS("BrandAdService.NetworkOrder", "Adverty,Adinmo", false, jnSettings);
        BrandNativeManager.UpdateAppSettings(jnSettings);
    }

    /// <summary>The board shows the game's own cards too, so it waits for no network.</summary>
    private async Routine InitNative()
    {
        while (!AdsService.CheckInitAfterGPTM("BrandAd")) await Wait.RealSeconds(SecsBetweenLooks);
        await Wait.Frames(10);
        if (AppSettingsService.Get() is { } settings) await settings.WaitIfDownloading(LongestSettingsWait);
        InitLstNWOrder();
        UpdateNWToEnable();
        await Yielders.WaitUnscaledTime(BrandNativeManager.initDelay);
        while (nwToEnable != BrandNetwork.Native || !UserSettings.Ads || AdsService.GetPlTypBrandAdProb() == 0
            || !AdsService.bLowMemReqAdInMo && AnalyticsService.IsMemoryLow() || UtilExt.GetGameScreen() is null)
            await Wait.RealSeconds(SecsBetweenLooks);
        await Yielders.PerformanceCriticalSecEnd;
        CrashResponse.ExecuteIfNotCrashed("InitBrandNative", BrandNativeManager.Initialize);
    }

    /// <summary>An unknown name ends it: then nothing is shown there.</summary>
    private void InitLstNWOrder() =>
        lstNWOrder ??= [.. csvNWOrder.Split(',', StringSplitOptions.TrimEntries).Select(static name => Enum.Parse<BrandNetwork>(name))];

    /// <summary>The first in the order that this game can start.</summary>
    private void UpdateNWToEnable()
    {
        while (lstNWOrder is { Count: > 0 } && nwToEnable != BrandNetwork.Native)
        {
            nwToEnable = lstNWOrder[0] == BrandNetwork.Native ? BrandNetwork.Native : BrandNetwork.None;
            lstNWOrder.RemoveAt(0);
        }
    }

    public void OnNWDeInitialized(BrandNetwork network)
    {
        lstNWOrder?.Remove(network);
        nwToEnable = BrandNetwork.None;
        UpdateNWToEnable();
    }

    /// <summary>Between two kicks, while the picture changes anyway.</summary>
    public static void OnFadeOutComplete()
    {
        try { BrandNativeManager.OnFadeOutComplete(); } catch (Exception e) { UtilExt.GA_LogException(e); }
    }

    public static void BannersShow(bool bShow) { }
    public static void OnCameraChanged(Camera camera) { }
    public static void OnDeliveryStart() { }
    public static void OnPersonalizedAdsSettingsChanged(bool bUse) { }
    public static void OnPerformanceCriticalSectionStart() { }
    public static void OnPerformanceCriticalSectionEnd() { }
    public static void OnScreenShown() { }
}
