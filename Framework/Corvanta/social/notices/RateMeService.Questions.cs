/*
 * Leads the player through the questions about rating, one dialog at a time. ShowEnjoyingPrompt
 * comes first; a yes leads to the rating question and any other answer to the feedback question.
 * Both finish in End, which brings back the node hidden at the start and, on OK, opens the store
 * page or the mail.
 */
namespace DuridaRuvir;

// Whoever likes the game is asked to tell others, whoever does not is asked to tell us.
public sealed partial class RateMeService
{
    private Node? m_goHideUnhide;

    /// <summary>
    /// TryShowPrompt sets the points to 0 right after the first question is opened, so only that
    /// first report carries the points that led to it.
    /// </summary>
    private string GetEventLabel() => Util.Format("gptm:{0:0.##}, lastEngKey:{1}, engPts:{2}",
        TimerService.GetTotalUpdateTimeAllSessions(), lastEngagementEventKey, engagementEventPts);

    private void Report(string action, string evCode) =>
        UtilExt.GA_LogEvent("RateMe", action, GetEventLabel(), logToFB: true, fullName: "RateMe" + action, evCode: evCode);

    private static void Ask(string body, MessageBoxType buttons, Action<MessageResponse> answer) =>
        DialogService.Get().ShowMessge(Loc("msgRateMe"), body, buttons, null, null, callback: answer, bExpectsYes: true, bYesWaits: true,
            above: ShowFace);

    /// <summary>
    /// Half of 112 to the left and up puts the middle of the icon on the given node.
    /// </summary>
    private static void ShowFace(Node at) => at.Icon("glad", 112, Palette.Chalk).At(-56, -56);

    /// <summary>Once the answered question is gone.</summary>
    private static void Then(Action next) => TimerService.Get()?.ExecuteAfterFrames(3, next);

    /// <summary>
    /// The node stays hidden through the second question too; only End shows it again.
    /// </summary>
    private void ShowEnjoyingPrompt()
    {
        Report("PromptEnjoying", "RMPE");
        m_goHideUnhide.OrNull()?.SetActive(false);
        Ask(Util.FormatUI(Loc("msgRateMeBody1"), Loc(Util.GetAppName())), MessageBoxType.YesNo, answer =>
            Then(answer == MessageResponse.Yes ? ShowRatingPrompt : ShowFeedbackPrompt));
    }

    private void ShowRatingPrompt()
    {
        Report("PromptRating", "RMPR");
        Ask(Loc("msgRateMeBody3"), MessageBoxType.OKCancel, answer => End(answer, GoToAppStoreListing));
    }

    /// <summary>Only where there is an address to write to.</summary>
    private void ShowFeedbackPrompt()
    {
        // Without an address the round still has to pass through End, or the hidden node would
        // never come back. Cancel keeps the mail from being opened.
        if (!UtilExt.HasSupportAddress)
        {
            End(MessageResponse.Cancel, LaunchFeedbackEmail);
            return;
        }
        Report("PromptFeedback", "RMPF");
        Ask(Loc("msgRateMeBody4"), MessageBoxType.OKCancel, answer => End(answer, LaunchFeedbackEmail));
    }

    public void ShowHowToRateMsg()
    {
        Report("ShowHowToRateMsg", "RMSH");
        Ask(Loc("msgRateMeHowToReview"), MessageBoxType.OK, static _ => { });
    }

    /// <summary>
    /// The node returns at once, while the action waits three frames. The reference is dropped so
    /// that a later round cannot touch an old node.
    /// </summary>
    private void End(MessageResponse answer, Action action)
    {
        if (answer == MessageResponse.OK) Then(action);
        m_goHideUnhide.OrNull()?.SetActive(true);
        m_goHideUnhide = null;
    }

    private void GoToAppStoreListing()
    {
        Report("GoingToRate", "RMGR");
        // Raises the count of prompts to Answered, 128, far above the default limit of 3 for a
        // version.
        OnRateNowPressed();
        UtilExt.GoToAppStoreListing("RateMeService");
    }

    private void LaunchFeedbackEmail()
    {
        Report("GivingFeedback", "RMGF");
        OnGiveFeedbackPressed();
        UtilExt.LaunchFeedbackEmail();
    }
}
