namespace DuridaRuvir;

/// <summary>The game's own start: with the game's services, and its menu at the end.</summary>
public sealed class Splash2 : Splash
{
    [Scene("Splash")]
    private static void Layout(Scene scene)
    {
        var s = Layout<Splash2>(scene, MenuScreen.LayOutWords);
        // A player who knows the game waits for nothing; a newcomer can read the tip.
        (s.splashHoldTime, s.firstLaunchAdditionalSplashHoldTime) = (0, 1.5f);
    }

    protected override IReadOnlyList<Action> Services => GameServices.All;
    protected override void ShowMenu() => MenuScreen.s_Show(null);
    protected override UICamera? MenuCamera => MenuScreen.instance.OrNull()?.uiCam;

    protected override void Wake()
    {
        // Whoever has connected an advert network stays.
        if (!Platform.Adverts.IsThere) Platform.Adverts = new HouseAds();
        base.Wake();
        DressFigures();
    }

    protected override async Routine corDelayedInit(float progress)
    {
        if (SoundManager.Get().OrNull() is { } sound)
        {
            sound.UpdateMusic();
            sound.PlayMusic(null, 0, true, false);
        }
        await base.corDelayedInit(progress);
        CurrencyBar.Load();
        UIAchievementsNotifier.Load();
    }

    /// <summary>
    /// Those a player can work on: the champion's title of an open tournament, digging with the first mine, company for those who know the
    /// game. What this installation does not have is listed only where the player has brought something along.
    /// </summary>
    public static IReadOnlyDictionary<string, Achievement> GetActiveAchievements(GameMode gm)
    {
        bool social = PlayerProgressService.GetProgressLevelSafe(0)
            >= AppSettingsService.GetIntVal("AchievementsService.SocialAchUnlockXpLevel", 3, false);
        return AchievementsService.Get()!.GetAchievements(gm).Where(a => a.Key switch
        {
            GlobalsBase.kStrAchConnected or GlobalsBase.kStrAchAmbassador =>
                social && FacebookService.IsSigninAvailable() || a.Value.progress > 0,
            GlobalsBase.kStrAchComGoldAdWhale or GlobalsBase.kStrAchComGemAdWhale =>
                Platform.Adverts.IsThere && AdsService.freeCurrAds.Count > 0 && UIShop.HasCards || a.Value.progress > 0,
            GlobalsBase.kStrAchComGoldMiningTycoon or GlobalsBase.kStrAchComGemMiningTycoon =>
                UIShop.HasMine || a.Value.progress > 0,
            "goldmedalist" or "silvermedalist" or "bronzemedalist" =>
                Online.IsThere && LeaderboardsService.bEnabled || a.Value.progress > 0,
            "PS03Champ" => IsOpen(SubGameMode.PenaltyShootout03),
            "PS05Champ" => IsOpen(SubGameMode.PenaltyShootout05),
            "PS07Champ" => IsOpen(SubGameMode.PenaltyShootout07),
            "PS09Champ" => IsOpen(SubGameMode.PenaltyShootout09),
            "PS11Champ" => IsOpen(SubGameMode.PenaltyShootout11),
            _ => true,
        }).ToDictionary();

        bool IsOpen(SubGameMode sgm) => StatsService.Get()?.GetGMMatchesStats(gm)?.GetTournamentStats(sgm) is { } t && !t.IsLocked();
    }
}
