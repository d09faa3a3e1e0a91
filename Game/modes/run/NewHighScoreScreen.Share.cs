namespace DuridaRuvir;

// The photo and the score below it go to whoever the player likes.
public sealed partial class NewHighScoreScreen
{
    private const int SharedHeight = 800;

    /// <summary>The player only looked at what is shared: nothing is celebrated again.</summary>
    private bool comesBack;
    private const double SecsToSettle = 1;
    private double shownAt;

    private void OnBtnShareFB() => Run(CaptureAndShare());

    private async Routine CaptureAndShare()
    {
        if (FacebookService.Get() is not { } network) return;
        TouchDisable();
        // The photo still falls, or the score still counts.
        while (Time.RealTime - shownAt < SecsToSettle) await Wait.NextFrame;
        network.InitCaptureNShare(GlobalsBase.GetCaptureNShareData(Loc("nhsCheckMyHS"), screenName, null, card.Node));
        await network.GetCapturedScreen(SharedHeight, true, false);
        UIShare.SetData(network.GetCapturedRegion(), screenName);
        comesBack = true;
        Hide(false);
        (UIShare.bOverlayMsg, UIShare.subject) = (false, Util.FormatUI(Loc("shareTxtNewHighScore"), LocNum(iScore)));
        UIShare.LoadAndShow(this);
    }
}
