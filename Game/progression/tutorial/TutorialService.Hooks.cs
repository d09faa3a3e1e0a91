/*
 * Passes game events to the current lesson and answers what other code asks about it. Events go
 * through Raise, which drops them unless CanStartTutorial holds; ShowMsgConditionally then
 * compares them with the start condition of the current message. A finished upgrade or a pressed
 * button can instead close a message, and OnUITutorialClosed moves the lesson on.
 */
namespace DuridaRuvir;

// What the rest of the game tells the lessons, and asks them.
public sealed partial class TutorialService
{
    /// <summary>
    /// Outside a match the batting side does not matter; in one it must match the message, and
    /// without a StatsService the comparison with null fails.
    /// </summary>
    private static bool CanStartTutorial() =>
        m_Instance is { currMsg: { } msg } && Globals.gameMode != GameMode.Practice
        && Globals.match is not { bIsReplaying: true }
        && (Globals.gameMode == GameMode.None || StatsService.Get()?.IsPlayerBatting() == msg.playerBatting);

    // ---- told

    private static void Raise(eTutorialMessageStartCondition condition)
    {
        if (CanStartTutorial()) m_Instance.ShowMsgConditionally(condition);
    }

    public static void OnScreenShown() => Raise(eTutorialMessageStartCondition.ScreenShown);
    public static void OnNewDeliveryStart() => Raise(eTutorialMessageStartCondition.NewDeliveryStart);

    /// <summary>Closes a message that waited for it. One that is not shown yet goes too: it would speak of what is over.</summary>
    void UpgradesService.Observer.OnUpgradeCompleted(Upgradable u)
    {
        if (currMsg is not { AutoCloseCondition: { Length: > 0 } condition } msg || currMsgIndx == 0) return;
        if (condition.Split(',') is not ["UpgradeFinished", "Skip", .. var more]) return;
        // "UpgradeFinished,Skip,2" at message 1 gives 2 here, and OnUITutorialClosed then steps 1
        // + 2 to message 4. A missing or negative number skips none.
        nMsgsToSkip = more.Length > 0 && int.TryParse(more[0], CultureInfo.InvariantCulture, out int n) ? Math.Max(0, n) : 0;
        if (UITutorial.HasMessage)
        {
            // Close calls OnUITutorialClosed itself, so calling it here too would be wrong.
            UITutorial.Close();
            return;
        }
        // The search must stop first, or it would still show the message just passed over.
        showing.Stop();
        OnUITutorialClosed(msg);
    }

    private void OnAnyUIButtonMessageClicked(Button pressed)
    {
        if (currMsg is { Interaction: eTutorialInteraction.PressButton } && UITutorial.IsTarget(pressed.Node)) UITutorial.Close();
    }

    // ---- asked

    public static bool IsTutorialActive(string key) => m_Instance?.currTutorial?.key == key;
    public static bool IsTutorialActiveAndStarted() => UITutorial.IsOpen();
    /// <param name="key">Empty for any.</param>
    public static bool IsTutorialActiveAndConditionsMet(string key) =>
        CanStartTutorial() && (key.Length == 0 || IsTutorialActive(key)) && m_Instance.AreConditionsMet(m_Instance.currMsg!);
    /// <summary>
    /// An unknown key, or no service, counts as completed: null is not false.
    /// </summary>
    public static bool IsTutorialCompleted(string key) => bKnowsAll || m_Instance?.tutorials.Find(t => t.key == key)?.bCompleted != false;
    public int GetTotalTutorials() => tutorials.Count;
    public static bool AllTutorialsCompleted() => bKnowsAll || m_Instance is not { } s || s.tutorials.TrueForAll(static t => t.bCompleted);
    public static string GetCurrTutorialMsgName() =>
        m_Instance is { currTutorial: { } t } s ? t.key + "." + Util.ToString(s.currMsgIndx) : "";
    public static int GetCurrTutorialAttemptCount() => m_Instance?.currTutorial?.nAttempts ?? 0;
}
