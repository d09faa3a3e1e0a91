namespace DuridaRuvir;

// The one road from the menus into a match. Its routines run on the scheduler: the menu is hidden before they end.
public sealed partial class MenuScreen
{
    /// <summary>False when the match itself could not be loaded, and the player is told so.</summary>
    public static bool CanPlay()
    {
        if (!GameScreen.CannotLoad()) return true;
        // The next press may find it there.
        GameScreen.LoadAsync();
        UtilExt.SayMissing("Game");
        return false;
    }

    /// <summary>Starts a mode at once, without a menu of its own in between.</summary>
    public static void StartGameMode(GameMode gm, SubGameMode sgm) => TimerService.Get()?.Run(corStartGameMode(gm, sgm));

    private static async Routine corStartGameMode(GameMode gm, SubGameMode sgm)
    {
        UtilExt.StartActivityIndicator();
        await Yielders.WaitForFrames(3);
        OnPlayGameMode(gm, sgm);
        while (Globals.gameMode != gm) await Wait.NextFrame;
        ReleaseMatch();
    }

    /// <summary>Into the match, with the newest progress.</summary>
    public static void EnterMatch(GameMode gm, SubGameMode sgm) => PlayerProgressService.OnceCompared(isOther =>
    {
        // A shoot-out stands elsewhere now, if there is one.
        if (isOther && Modes.Of(gm)?.IsRun != true) s_Show(null);
        else OpenMatch(gm, sgm);
    }, asked: static () => s_Show(null));

    /// <summary>
    /// Where the match is not loaded yet, a curtain comes down, behind it the match takes the stage, and it begins as the curtain rises.
    /// </summary>
    private static void OpenMatch(GameMode gm, SubGameMode sgm)
    {
        Globals.SaveLastPlayedGameMode(gm, sgm);
        if (GameScreen.instance.Exists())
        {
            StartGameMode(gm, sgm);
            return;
        }
        LoadingAPScreen.DoTransition(true,
            funcPostTweenIn: () => OnPlayGameMode(gm, sgm),
            funcPostTweenInWait: () =>
            {
                if (Globals.hudUICam is { } taps) taps.Enabled = false;
                return Globals.gameMode != gm;
            },
            funcPreTweenOut: ReleaseMatch,
            funcPostTweenOut: static () =>
            {
                if (Globals.hudUICam is { } taps) taps.Enabled = true;
            });
    }

    /// <summary>Shows the match and switches it to the mode, as soon as its screens are there.</summary>
    public static void OnPlayGameMode(GameMode mode, SubGameMode sgm)
    {
        UtilExt.StartActivityIndicator();
        AnalyticsService.PlayPressed();
        TimerService.Get()?.Run(corOnPlay(mode, sgm));
    }

    private static async Routine corOnPlay(GameMode mode, SubGameMode sgm)
    {
        UtilExt.SetMediumFPS();
        if (Globals.IsHighScoreMode(mode)) await corHave<SaveMeScreen>();
        if (StatsService.Get()?.GetMatchStats(mode, sgm)?.IsEndOfMatch() == true) await corHave<MatchResultScreen>();
        await corHave<GameScreen>();
        GameScreen.instance!.SetScreenNamePostFix(mode.ToString());
        GameScreen.LoadAndShow(null);
        Globals.SetGameMode(mode, sgm);
    }

    /// <summary>Waits for a screen, as long as it can still come.</summary>
    private static async Routine corHave<T>() where T : BaseScreen
    {
        BaseScreen.Preload<T>();
        while (BaseScreen.Instance<T>() is null && !BaseScreen.CannotLoad<T>()) await Wait.NextFrame;
    }

    /// <summary>
    /// Lets the match begin. Only once the mode is switched: the match sets its wait in the switch, and a release before that would be
    /// lost. A run that had already ended shows its own screen instead and waits for nothing.
    /// </summary>
    public static void ReleaseMatch()
    {
        if (InPlay.Match.GetWaitBeforeStartMatch()) InPlay.Match.ResetWaitBeforeStartMatch();
    }
}
