namespace DuridaRuvir;

/// <summary>Whatever any game needs running, in the order of its start: later ones ask earlier ones.</summary>
public static class FrameworkServices
{
    public static List<Action> All { get; } =
    [
        Splash.StartLogCapture,
        CrashResponse.Init,
        TimerService.Initialize,
        static () => AnalyticsService.ReadFirstLaunch(),
        UserSettings.LoadFromPlayerPrefs,
        AppSettingsService.Initialize,
        HUDFPS.Initialize,
        CachingService.Initialize,
        AppleService.Initialize,
        GoogleService.Initialize,
        FacebookService.Initialize,
        static () => Splash.bAmazonLogging = false,
        PlayerProgressService.Initialize,
        CommodityService.Initialize,
        AnalyticsService.Initialize,
        IAPPackService.Initialize,
        Checkout.Initialize,
        ServerMessagingService.Initialize,
        RateMeService.Initialize,
        LeaderboardsService.Initialize,
        AchievementsService.Initialize,
        NotificationsService.Initialize,
        AdsService.Initialize,
        AffiliateService.Initialize,
        CRMService.Initialize,
        SpecialOfferService.Initialize,
        BrandPlacementService.Initialize,
        BrandAdService.Initialize,
        static () => CrashResponse.ExecuteIfNotCrashed("InitAudioMob", AudioMobManager.Initialize),
        UpgradesService.Initialize,
        EnergyService.Initialize,
        CollectorService.Initialize,
        ANRDetector.Initialize,
    ];

    /// <summary>
    /// Without a splash. The progress opens after the last row:
    /// a service that came later would find its node read, and write zeros over it.
    /// </summary>
    public static void Start(IEnumerable<Action> rows)
    {
        foreach (var start in rows) start();
        PlayerProgressService.bAllServicesCreated = true;
    }

    /// <summary>A service without which nothing can be played, and which could not start.</summary>
    public static string? Missing =>
        TimerService.Get() is null ? nameof(TimerService)
        : AppSettingsService.Get()?.GetJson() is null ? nameof(AppSettingsService)
        : PlayerProgressService.Get() is null ? nameof(PlayerProgressService)
        : CommodityService.Get() is null ? nameof(CommodityService)
        : null;
}
