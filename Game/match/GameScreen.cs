namespace DuridaRuvir;

/// <summary>
/// The screen of the match itself: the root of the scene that holds ball, players and goal. Every screen of a run lies over it.
/// </summary>
public sealed partial class GameScreen : BaseScreen
{
    public bool bSplashUseShowHideTween = true;

    public override bool IsMatch => true;
    protected override bool TakesBanner => false;
    protected override void OnBack() => InPlay.Hud.OnBack();

    protected override void Wake()
    {
        screenName = "GameScreen";
        base.Wake();
    }

    public void SetScreenNamePostFix(string postfix) => screenNamePostFix = postfix;

    /// <summary>The display of the match, which other screens may switch off while they lie over it.</summary>
    public void EnableCam(bool enable) { if (uiCam.Exists()) uiCam.Visible = enable; }

    public override void Show()
    {
        Splash.s_UseShowHideTween = bSplashUseShowHideTween;
        Util.SetBackgroundThreadPriority(0);
        base.Show();
        EnableCam(true);
        AnalyticsService.ActionPhaseLoaded();
        UtilExt.StartActivityIndicator();
        TimerService.Get()?.Run(corStopIndicator());
    }

    private static async Routine corStopIndicator()
    {
        await Wait.RealSeconds(0.1);
        UtilExt.StopActivityIndicator();
    }

    public static void UpdateControlsAlpha() => Pale.UpdateAll();

    protected override void WhenEnabled() => Splash.ShowSplash(false);

    protected override void WhenDisabled()
    {
        if (HUDFPS.IsInPerformanceCriticalSection()) HUDFPS.inst?.PerformanceCriticalSectionEnd();
        Splash.ShowSplash(true);
    }
}
