/*
 * Shows two messages during a delivery and handles their answers. The run-up leads to AskForShot
 * and the release to CheckForLowFPS; both pass a constant as user object, by which
 * OnMessageResponse tells them apart.
 */
namespace DuridaRuvir;

// Two things a player is told once: that a stroke wants a direction, and that his computer is slow.
public sealed partial class Match : MessageResponseReceiver
{
    private const string LowFPS = "LOWFPSCHECK", NoShot = "ShotNotSelectedMessage", NoShotDontShow = "SelectShotDirMessageDontShow";
    private const float LeastFPS = 20;

    private void AskForShot()
    {
        // Stays silent once the player has ticked the box, while the mediator's switch is off, or
        // when the direction pad is disabled.
        if (Prefs.Has(NoShotDontShow) || !ServicesMediator.puMsgShotNotSelected || !InPlay.Batting.GetHUD().pnlDirPad.Enabled) return;
        DialogService.Get().ShowMessge(BaseScreen.Loc("Select Shot"), BaseScreen.Loc("Select Shot Direction and then press Strike"),
            MessageBoxType.OK, NoShot, this, bPauseResumeTimeScale: true, bDontShowAgainEnabled: true);
        UtilExt.GA_LogEvent("ShotNotSelected", "MsgShown", logToFB: true, fullName: "ShotNotSelectedMsgShown", evCode: "SNSS");
    }

    public void CheckForLowFPS()
    {
        // A missing counter, a rate of zero or less, and 20 or more all end here. At 14.8 the
        // message appears and names 14, as the cast cuts off the fraction.
        if (!UserSettings.FPSCheck || !Globals.IsPlayerStriking() || TutorialService.IsTutorialActiveAndStarted()
            || HUDFPS.inst.OrNull()?.GetFPS() is not (> 0 and < LeastFPS and var fps)) return;
        var rate = BaseScreen.LocNum((int)fps);
        DialogService.Get().ShowMessge(BaseScreen.Loc("msgLowFPSTitle"), Util.FormatUI(BaseScreen.Loc("msgLowFPS"), rate),
            MessageBoxType.OK, LowFPS, this, bPauseResumeTimeScale: true);
        UtilExt.GA_LogEvent("CheckForLowFPS", "MsgShown", Util.ToString((int)fps), logToFB: true, fullName: "CheckForLowFPSMsgShown",
            evCode: "LFMS");
    }

    public void OnMessageResponse(MessageResponse mr, object? userObj)
    {
        // The mere presence of this key silences AskForShot; its text is not read there.
        if (userObj is NoShot && DialogService.Get().MessageDialogIsDontShowAgainSelected()) Prefs.SetText(NoShotDontShow, "true");
        if (userObj is not LowFPS) return;
        Globals.SlowMKeeper.Reset();
        Globals.SlowMStriker.Reset();
        if (Globals.cutsceneManager.IsActive())
        {
            Globals.cutsceneManager.Abort();
            ResetAfterCutscene();
        }
        // The ball that stuttered does not count.
        CancelAllCalls();
        TimePause.Release(this);
        // Scheduled after CancelAllCalls, which would otherwise drop this call along with those of
        // the abandoned ball.
        CallAfter(0.1f, ContinueToNextDelivery);
    }
}
