namespace DuridaRuvir;

/// <summary>The menu of one mode, between the main menu and the match.</summary>
public partial class GMMenu : BaseScreenWithRewardedAd
{
    public Mode mode = null!;
    public GameMode gameMode => mode.Id;

    protected override bool TakesBanner => false;

    /// <summary>The menus of the modes are screens of one class, each in a scene of its own.</summary>
    public static void LoadAndShow(GameMode gm) => OpenIn<GMMenu>(Modes.SceneOf(gm));

    protected override void Wake()
    {
        screenName = $"Menu{mode.Name}Screen";
        viewSource = "Menu" + gameMode;
        base.Wake();
    }

    public override void Show()
    {
        Splash.ShowFigures("Backdrops/" + mode.Backdrop);
        playerTypeBasedRewAdAvailable = Util.IsEventProbable(AdsService.GetPlTypRewardedAdProb());
        // A run that was left half-way is not lost, and says so. One that ended still waits for an answer.
        var run = StatsService.Get()?.GetGMHSStats(gameMode);
        int score = run?.GetCurrStat1() ?? 0;
        lblPlay.Raw(score <= 0 || GameModeControllerBase.HasLostKickAhead(run!) ? Loc("Play")
            : Util.FormatUI(Loc(run!.IsGameOver ? "LastRun" : "GoOnAt"), CurrencyBar.Written(score)));
        // The run that waits for its answer counts already.
        int best = run is null ? 0 : run.IsGameOver ? Math.Max(run.GetTopScore(), score) : run.GetTopScore();
        lblBest.Node.SetActive(best > 0);
        lblBest.Raw(Util.FormatUI(Loc("BestScore"), CurrencyBar.Written(best)));
        base.Show();
        SoundManager.Get()?.UnpauseMusic(1);
        SoundList.StopCrowdBG();
        SoundList.StopCrowdMiscSound();
    }

    protected override void OnShown() => Menu.HasCome();
}
