namespace DuridaRuvir;

/// <summary>The match stands still in the middle of whatever it did. Leaving to the menu keeps the run.</summary>
public sealed partial class PauseScreen : BaseScreen
{
    private static int TotalOfMode => StatsService.Get()?.GetCurrGMStats()?.GetTotalStat1() ?? 0;

    protected override bool SavesOnShow => true;

    public override void Show()
    {
        base.Show();
        if (Globals.match is not { } match) return;
        InPlay.Hud.MakeRoom(true);
        bool run = Globals.IsHighScoreMode(), shootout = !run && StatsService.Get()?.GetCurrMatchStats() is not null;
        btnRestart.Node.SetActive(run);
        btnQuitMatch.Node.SetActive(shootout);
        btnMatchStats.Node.SetActive(shootout);
        btnReplay.Node.SetActive(match.CanReplay);
        // During play a click is the kick, wherever it lands: so what the board beside the goal leads to is opened here.
        btnMore.Node.SetActive(BrandNativeManager.HasMore());
        // A result that everybody saw counts first: leaving must not undo it.
        btnMenu.Interactable = !match.IsDeliveryResultPending() && !match.bIsReplaying;
        icoMenu.Name = btnMenu.Interactable ? "icon/home" : "icon/clock";
        goMenuNote.SetActive(!btnMenu.Interactable);
    }

    /// <summary>Not before: while the page still stands there until the next one comes, nothing may pop up beside it.</summary>
    protected override void WhenDisabled() => Globals.hud?.MakeRoom(false);

    protected override void OnBack() => OnBtnResume();

    /// <summary>Back to the match behind this screen.</summary>
    private void HideAndLogBackScreen()
    {
        Hide(false);
        InPlay.Hud.MakeRoom(false);
        GALogBackScreen();
    }

    private void OnBtnResume() => ShowAdmobInterstitial("PauseResume", TotalOfMode, HideAndLogBackScreen);

    private void OnBtnMenu()
    {
        UtilExt.StartActivityIndicator();
        ShowAdmobInterstitial("PauseToMenu", TotalOfMode, () =>
        {
            Hide(false);
            GameModeControllerBase.s_OnGoToMenu();
        });
    }

    private void OnBtnReplay()
    {
        HideAndLogBackScreen();
        InPlay.Match.ReplayLastDelivery();
    }

    private void OnBtnRestart() => Ask("Restart", "svmeRestart", () => ShowAdmobInterstitial("PauseDoRestart", TotalOfMode, () =>
    {
        HideAndLogBackScreen();
        InPlay.Hud.OnRestartPausedMatch();
    }));

    /// <summary>The match as it stands, without this screen.</summary>
    private void OnBtnScreenshotShareNative()
    {
        if (FacebookService.Get() is not { } network) return;
        TouchDisable();
        Log("Start");
        network.CaptureScreenshot(Screen.Height, _ =>
        {
            UIShare.SetData(network.GetCapturedRegion(), screenName);
            UIShare.callbackOnShared = () => Log("Finished");
            GoTo(() => UIShare.LoadAndShow(this));
        }, without: uiCam);

        static void Log(string label) => UtilExt.GA_LogEvent("ScreenshotShare", "PauseScreen", label, logToFB: true,
            fullName: "ScreenshotSharePauseScreen" + label, evCode: "SSP" + label[0]);
    }

    private void OnBtnMatchStats() => GoTo(() => MatchStatsScreen.LoadAndShow(this));

    private void OnBtnMore() => BrandNativeManager.OnBtnMore(this);

    private void OnBtnQuitMatch() => Ask("Quit Match", "msgQuitMatchBody", () =>
    {
        UtilExt.StartActivityIndicator();
        InPlay.Match.QuitLOMatch();
        StatsService.Get()?.QuitMatch();
        Hide(false);
        InPlay.Hud.OnGoToMenuFromPauseScreen();
    });

    /// <summary>Only a yes does something.</summary>
    private void Ask(string title, string body, Action yes) =>
        DialogService.Get().ShowMessge(Loc(title), Loc(body), MessageBoxType.YesNoCancel, answer =>
        {
            if (answer == MessageResponse.Yes) TimerService.Get()?.ExecuteOnNextUpdate(yes);
            else LeadAnew(); // not on the same question again
        });
}
