/*
 * Handles the two buttons for a disputed ball. Undo just opens its screen. A report first asks the
 * player, comes back through OnMessageResponse, and DoReportDelivery then sends the record and may
 * offer a letter.
 */
namespace DuridaRuvir;

// A player who thinks that a ball went wrong can take it back, or report it.
public sealed partial class HUD : MessageResponseReceiver
{
    private const string kMsgReportDelivery = "REPORTDELIVERY";

    /// <summary>
    /// This one and the next ignore the game mode, unlike ShowScore, so the caller has to pick the
    /// right panel.
    /// </summary>
    public void ShowScore_HighScores(bool show) { if (pnlHSModeScore is not null) pnlHSModeScore.Enabled = show; }
    public void ShowScores_LOMatch(bool show) { if (pnlLOModeScore is not null) pnlLOModeScore.Enabled = show; }

    public static bool ShouldHighlightUndoDeliveryBtn() => false;
    public void OnBtnUndoDelivery() => UndoDeliveryScreen.LoadAndShow(GameScreen.instance);

    public void OnBtnReportDelivery() => DialogService.Get().ShowMessge(BaseScreen.Loc("Report Delivery"),
        BaseScreen.Loc("reportDeliveryAsk"), MessageBoxType.YesNoCancel, kMsgReportDelivery, this, bPauseResumeTimeScale: true);

    public void OnMessageResponse(MessageResponse mr, object? userObj)
    {
        // The key tells this question from others answered here. The report runs from a delayed
        // call and not inside the answer, as it may open a dialog itself.
        if (userObj is kMsgReportDelivery && mr == MessageResponse.Yes) CallAfter(0, DoReportDelivery);
    }

    /// <summary>The figures of the ball go out at once. A letter goes only where somebody reads it.</summary>
    private void DoReportDelivery()
    {
        if (!UtilExt.IsInternetConnectedElsePrompt()) return;
        var record = InPlay.Match.rData;
        record.SendReport();
        if (!UtilExt.HasSupportAddress) return;
        DialogService.Get().ShowMessge(BaseScreen.Loc("Report Delivery"), BaseScreen.Loc("reportDeliveryThanks"), MessageBoxType.YesNo,
            null, null, bPauseResumeTimeScale: true, callback: answer =>
            {
                // This answer comes through the callback, not through OnMessageResponse. The
                // report has already gone out, so a no only drops the letter.
                if (answer == MessageResponse.Yes)
                    UtilExt.LaunchFeedbackEmail("RData", Util.Format("{0}\ngm: {1}\nwt: {2}", record.ToString(), Globals.gameMode,
                        record.wicketType));
            });
    }
}
