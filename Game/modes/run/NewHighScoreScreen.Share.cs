namespace DuridaRuvir;

// The photo and the score below it go to whoever the player likes.
public sealed partial class NewHighScoreScreen
{
    /// <summary>The player only looked at what is shared: nothing is celebrated again.</summary>
    private bool comesBack;
    private const double SecsToSettle = 1;
    private double shownAt;

    private void OnBtnShareFB() => Run(CaptureAndShare());

    private async Routine CaptureAndShare()
    {
        TouchDisable();
        // The photo still falls, or the score still counts.
        while (Time.RealTime - shownAt < SecsToSettle) await Wait.NextFrame;
        comesBack = true;
        await UIShare.ShowPart(this, card.Node, screenName, Loc("nhsCheckMyHS"),
            Util.FormatUI(Loc("shareTxtNewHighScore"), CurrencyBar.Written(iScore)));
    }
}
