namespace DuridaRuvir;

/// <summary>
/// Guides the first games: lessons in their order, of which one message at a time waits for its moment. A lesson never holds anybody up:
/// what it points at must be in sight, and it can be left at any time.
/// </summary>
public sealed partial class TutorialService
    : Service<TutorialService, Service.Nobody>, AppSettingsService.Observer, PlayerProgressService.Observer, UpgradesService.Observer
{
    private const string keyStrTut = "Tutorial";
    /// <summary>Of this version of the game.</summary>
    private string keyCompletedAll = "";
    /// <summary>
    /// How long a message looks for its target: the first of a lesson then waits for its next moment, a later one ends the lesson.
    /// </summary>
    private const float FirstLookSecs = 3, LookSecs = 20;

    /// <summary>A player who has had all lessons already: for tests, benches and plays by script.</summary>
    public static bool bKnowsAll;

    private List<Tutorial> tutorials = [];
    private Tutorial? currTutorial;
    /// <summary>Key of the lesson that has begun; the last one stays until the next.</summary>
    private string keyTutorialInProgress = "";
    private TutorialMessage? currMsg;
    private int currMsgIndx, nMsgsToSkip;
    /// <summary>How long the current message still looks for what it points at.</summary>
    private double lookUntil;
    /// <summary>Looks for the target of the current message and shows it.</summary>
    private Routine showing;

    protected override bool Start()
    {
        Button.AnyClicked += OnAnyUIButtonMessageClicked;
        keyCompletedAll = "CompletedAll" + Util.GetVersion();
        (nDeliveriesSinceLastMsg, nRunsSinceLastMsg) = (Prefs.GetInt(KeyDeliveries), Prefs.GetInt(KeyRuns));
        return false;
    }

    protected override void WhenDestroyed()
    {
        Button.AnyClicked -= OnAnyUIButtonMessageClicked;
        base.WhenDestroyed();
    }

    // ---- from message to message

    private void ShowMsgConditionally(eTutorialMessageStartCondition condition)
    {
        if (currMsg?.StartCondition != condition || UITutorial.HasMessage || !AreConditionsMet(currMsg)) return;
        if (string.IsNullOrWhiteSpace(currMsg.Message))
        {
            OnUITutorialClosed(currMsg);
            return;
        }
        lookUntil = Time.RealTime + currMsg.StartDelay + (currMsgIndx == 0 ? FirstLookSecs : LookSecs);
        // A second event while the message is being prepared only gives it more time.
        if (!showing.IsRunning) showing = Run(corShowMsg(currMsg));
    }

    private async Routine corShowMsg(TutorialMessage msg)
    {
        if (msg.StartDelay > 0) await Wait.RealSeconds(msg.StartDelay);
        if (msg.StartDelay2 > 0)
        {
            UITutorial.LetTimeRun();
            await Wait.Seconds(msg.StartDelay2);
            lookUntil = Math.Max(lookUntil, Time.RealTime + FirstLookSecs);
        }
        Node? target = null;
        while (msg.goToPoint.Length > 0 && (target = UITutorial.FindTarget(msg)) is null)
        {
            await Wait.NextFrame;
            if (Time.RealTime < lookUntil) continue;
            // The first message waits for its page, and is asked at all others too.
            if (currMsgIndx == 0) return;
            if (!UITutorial.IsLaidOut(msg)) UtilExt.GA_LogException("UITutorial couldnt find: " + msg.goToPoint);
            EndTutorial();
            return;
        }
        GiveWhatItCosts(target);
        GivePowerup(msg);
        UtilExt.GA_LogEvent("TutorialStepStart", GetCurrTutorialMsgName(), TimerService.GetTotalUpdateTimeAllSessionsString(),
            currMsgIndx, evCode: Util.Format("t{0}{1:00}", tutorials.IndexOf(currTutorial!), currMsgIndx));
        if (currMsgIndx == 0)
        {
            currTutorial!.nAttempts++;
            keyTutorialInProgress = currTutorial.key;
        }
        (nDeliveriesSinceLastMsg, nRunsSinceLastMsg) = (0, 0);
        UITutorial.Show(msg, target);
    }

    /// <summary>Nobody learns to pay before a price that he cannot pay. Once a lesson, as each is had only once.</summary>
    private static void GiveWhatItCosts(Node? target)
    {
        if (target is null || UpgradesService.Get() is not { } upgrades) return;
        if (target.Name == "btnUpgrade" && TrackAbove(target) is { } track
            && track.GetUpgradeCoinsReq() - CommodityService.GetSC1Balance() is > 0 and var coins)
            CommodityService.CreditSC1(coins, "Tutorial", true);
        if (target.Name == "btnSpendDiamonds" && upgrades.GetCurrentlyUpgradingUpradable() is { } running
            && running.GetUpgradeFinishCost() - CommodityService.GetHCBalance() is > 0 and var diamonds)
            CommodityService.CreditHC(diamonds, "Tutorial");
        // The button says at once that it can be pressed.
        target.GetAbove<UIUpgradesPanel>()?.PopulateUI();

        Upgradable? TrackAbove(Node n)
        {
            for (Node? up = n; up is not null; up = up.Parent)
                if (upgrades.HasUpradable(up.Name)) return upgrades.GetUpradable(up.Name);
            return null;
        }
    }

    /// <summary>The bubble has gone. Each message closes once, whatever closed it.</summary>
    public void OnUITutorialClosed(TutorialMessage closed)
    {
        if (closed != currMsg) return;
        UtilExt.GA_LogEvent("TutorialStepFinish", GetCurrTutorialMsgName(), TimerService.GetTotalUpdateTimeAllSessionsString(),
            currMsgIndx, fullName: Util.Format("TutStpFn_{0}_{1}", NameOf(currTutorial!), currMsgIndx),
            evCode: Util.Format("T{0}{1:00}", tutorials.IndexOf(currTutorial!), currMsgIndx));
        currMsgIndx += 1 + nMsgsToSkip;
        nMsgsToSkip = 0;
        if (currMsgIndx >= currTutorial!.msgs.Count)
        {
            EndTutorial();
            return;
        }
        currMsg = currTutorial.msgs[currMsgIndx];
        // What happens in the match never comes while the match stands still.
        if (currMsg.StartCondition != eTutorialMessageStartCondition.WithPrevMsgClosed) UITutorial.LetTimeRun();
        ShowMsgConditionally(eTutorialMessageStartCondition.WithPrevMsgClosed);
    }

    /// <summary>"Upgrade" of "ActionPhase_Upgrade".</summary>
    private static string NameOf(Tutorial t) => t.key.Split('_') is [_, var name, ..] ? name : t.key;

    /// <summary>
    /// What the message points at went out of sight. A lesson that has only begun waits for its next moment, as if it had not.
    /// </summary>
    public void OnTargetGone(double secs)
    {
        if (currMsgIndx > 0)
        {
            if (secs > LookSecs) SkipTutorial();
        }
        else if (secs > FirstLookSecs)
        {
            UITutorial.CloseImmediate();
            currTutorial!.nAttempts--;
        }
    }

    private void EndTutorial()
    {
        if (currTutorial is null) return;
        // The last message may have left the screen blocked, or the game slow.
        UITutorial.CloseImmediate();
        currTutorial.bCompleted = true;
        if (currTutorial.IsAboutUpgrades) AddCoachIfHaveNone();
        InitCurrentTutorial();
        PlayerProgressService.Get()?.SaveDelayed();
    }

    private void InitCurrentTutorial()
    {
        currTutorial = bKnowsAll ? null : tutorials.Find(static t => !t.bCompleted);
        (currMsgIndx, nMsgsToSkip) = (0, 0);
        currMsg = currTutorial?.msgs[0];
    }

    // ---- leaving a lesson

    /// <summary>The player presses in vain: perhaps the lesson stands in his way.</summary>
    public void TutorialMsgNotAbleToRespondToUserInteraction()
    {
        var picture = Util.Format("{0:yyyyMMddHHmmss}_{1}", Time.UtcNow, Rng.Range(0, 9999));
        UtilExt.GA_LogEvent("TutorialPotentialSoftLock", GetCurrTutorialMsgName(),
            Util.Format("{0:0.##}, xp:{1}, sp:{2}, di:{3}, co:{4}, ssnm:{5}", TimerService.GetTotalUpdateTimeAllSessions(), Points(0),
                Points(1), CommodityService.GetHCBalance(), CommodityService.GetSC1Balance(), picture), evCode: "TPSL");
        if (AppSettingsService.GetBoolVal("debug.UploadTutSoftLockScrShot", true, false))
            AnalyticsService.Get()?.UploadDbgScreenshot(picture, 20);
        PromptWouldYouLikeToSkip();

        static int Points(int index) => PlayerProgressService.GetProgressIndexSafe(index)?.GetProgress() ?? 0;
    }

    public void PromptWouldYouLikeToSkip()
    {
        if (DialogService.Get().IsDialogActive()) return;
        UtilExt.GA_LogEvent("TutorialSkip", "Prompt", "", 0, evCode: "TSPr");
        DialogService.Get().ShowMessge(Loc("Skip Tutorial"), Loc("msgSkipTutorialBody"), MessageBoxType.YesNo, null,
            null, bPauseResumeTimeScale: true, callback: answer =>
        {
            bool yes = answer == MessageResponse.Yes;
            UtilExt.GA_LogEvent("TutorialSkip", yes ? "Yes" : "No", GetCurrTutorialMsgName(), 0, evCode: yes ? "TSYs" : "TSNo");
            if (yes) SkipTutorial();
        });
    }

    public void SkipTutorial()
    {
        showing.Stop();
        UITutorial.CloseImmediate();
        EndTutorial();
    }

    private static void AddCoachIfHaveNone()
    {
        if (CoachesManager.Get() is { } coaches && coaches.TotalCoachesOwned() == 0) coaches.HireNewCoach(free: true);
    }

    // ---- progress

    void PlayerProgressService.Observer.OnInitialized(Json json) => m_Initialized = true;

    void PlayerProgressService.Observer.Keep(Ledger l)
    {
        l = l[keyStrTut];
        l.Keep("TutorialInProgress", ref keyTutorialInProgress);
        // A player who had them all need not repeat one that this version has changed; a new version may bring more.
        bool all = tutorials.Count > 0 && tutorials.TrueForAll(static t => t.bCompleted);
        l.Keep(keyCompletedAll, ref all);
        var (completions, attempts) = (l["Completions"], l["nAttempts"]);
        foreach (var t in tutorials)
        {
            completions.Keep(t.key, ref t.bCompleted);
            attempts.Keep(t.key, ref t.nAttempts);
            // Cut short, it is over: nothing it gave is given again.
            if (l.Reads && (all || t.bSkipIfInterrupted && t.nAttempts > 0)) t.bCompleted = true;
        }
        if (!l.Reads)
        {
            Prefs.SetInt(KeyDeliveries, nDeliveriesSinceLastMsg);
            Prefs.SetInt(KeyRuns, nRunsSinceLastMsg);
            return;
        }
        showing.Stop();
        UITutorial.CloseImmediate();
        InitCurrentTutorial();
    }
}
