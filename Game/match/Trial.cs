/*
 * Enters a game mode directly. Wake starts the services if they are not up yet and runs corEnter
 * for a first mode; Update runs it again for each text event that names a GameMode. corEnter waits
 * for the player's progress, loads the scenes that are absent, and switches the mode around
 * showing GameScreen.
 */
namespace DuridaRuvir;

/// <summary>
/// Straight into a run, without menus: for benches, tests and pictures. <c>--scene Trial</c> plays Strike Turbo; a typed text such as
/// <c>type PenaltySaveRelax</c> changes to that mode.
/// </summary>
public sealed class Trial : Component
{
    [Scene("Trial")]
    private static void Layout(Scene scene) => scene.Add("Trial").Add<Trial>();

    protected override void Wake()
    {
        // The timer service stands for the whole set: if it is there, nothing is started twice.
        if (!TimerService.IsInitialized()) StartServices();
        Run(corEnter(GameMode.VuvodidOzavudUrovo));
    }

    protected override void Update()
    {
        // The name must match in case; TryParse also takes digits as the enum's value.
        foreach (var e in Input.Events)
            if (e.Kind == InputKind.Text && Enum.TryParse(e.Text, out GameMode gm)) Run(corEnter(gm));
    }

    /// <summary>Every service that play needs, in the order of the real start.</summary>
    public static void StartServices()
    {
        AnalyticsService.ReadFirstLaunch();
        AppSettingsService.Initialize();
        TimerService.Initialize();
        // Needs the timer service from the line above, since Get() is dereferenced at once.
        Util.s_ExecuteOnNextUpdate = TimerService.Get()!.ExecuteOnNextUpdate;
        Scenes.Persistent.Add("HUDFPS").Add<HUDFPS>();
        AppleService.Initialize();
        GoogleService.Initialize();
        FacebookService.Initialize();
        PlayerProgressService.Initialize("", "");
        CommodityService.Get().Initialize();
        AnalyticsService.Initialize();
        LeaderboardsService.Initialize("0");
        AchievementsService.Initialize();
        NotificationsService.Initialize();
        UpgradesService.Initialize();
        EnergyService.Initialize();
        StatsService.Initialize();
        // Walks the enum by value, so the order of its members matters: the flag is true up to
        // PenaltySaveRelax and false after it.
        for (var gm = GameMode.VuvodidOzavudUrovo; gm <= GameMode.PenaltyShootoutRelax; gm++) LeaderboardsService.Get()!.AddGameModeLeaderboard(gm, gm <= GameMode.PenaltySaveRelax);
        PlayerProgressService.bAllServicesCreated = true;
    }

    public static async Routine corEnter(GameMode gm)
    {
        while (!PlayerProgressService.IsInitialized()) await Wait.NextFrame;
        // Scenes already loaded are kept when the mode changes.
        if (Scenes.Find("SoundList") is null) Scenes.Load("SoundList");
        if (Scenes.Find("Game") is null) Scenes.Load("Game");
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
        GameScreen.LoadAndShow(null);
        Globals.SetGameMode(gm, SubGameMode.None);
        // The match is touched only a frame after the mode is set.
        await Wait.NextFrame;
        Globals.match.ResetWaitBeforeStartMatch();
    }
}
