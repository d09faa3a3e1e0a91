namespace DuridaRuvir;

// Further questions to the lessons.
public sealed partial class TutorialService
{
    private const string UpgradeLesson = "ActionPhase_Upgrade";

    public static bool IsTutorialActive() => m_Instance is { currMsg: not null };
    public static bool IsAerialTutorialActive() => IsTutorialActive() && IsTutorialActive("ActionPhase_AerialShot");
    public static bool IsBattingTutorialActive() => m_Instance is { currMsg.playerBatting: true };
    public static bool IsTimingPowerupTutorialActiveAndConditionsMet() => IsTutorialActiveAndConditionsMet("ActionPhase_TimingPowerup");
    public static bool IsUpgradeTutorialActiveAndConditionsMet() => IsTutorialActiveAndConditionsMet(UpgradeLesson);

    public static bool IsUpgradeTutorialCompleted() => AllTutorialsCompleted() || GetTutorial(UpgradeLesson) is { bCompleted: true };
    public static bool IsUpgradeTutorialActiveOrCompleted() =>
        IsUpgradeTutorialCompleted() || IsTutorialActive(UpgradeLesson) && UITutorial.IsOpen();

    /// <summary>The message that is there, or the next one to come, points at that piece or at something on it.</summary>
    public static bool PointsAt(string piece) => m_Instance?.currMsg?.PathToPoint.Contains(piece) == true;

    public static Tutorial? GetTutorial(string key) => m_Instance?.tutorials.Find(t => t.key == key);
    public static int GetUpgradesTutAssistMinThreshold() => Threshold("Cond1AssistFallThresh2", 40);
    public static bool AllowNoBall() => bAllowNoBall;

    /// <param name="runs">That are missing before the current message may come.</param>
    public static bool IsCurrTutorialMsgWaitingOnRuns(out int runs)
    {
        runs = !CanStartTutorial() ? 0 : m_Instance.currMsg!.StartCondition2 switch
        {
            eTutorialMessageStartCondition2.N1RunsSinceLastMsg => Threshold("N1RunsSinceLastMsg", 15) - m_Instance.nRunsSinceLastMsg,
            eTutorialMessageStartCondition2.N2RunsSinceLastMsg => Threshold("N2RunsSinceLastMsg", 30) - m_Instance.nRunsSinceLastMsg,
            _ => 0,
        };
        return runs > 0;
    }

    /// <summary>The direction of the shot that a scripted ball asks for; the smallest number for any.</summary>
    public static int GetDeliveryForcedShotDir() => Field(0) is { } f && Util.TryParseInt(f, out int dir) ? dir : int.MinValue;

    public static bool ShouldLogExcIfUsingRandomDeliveryConfig() => Globals.gameMode != GameMode.Practice
        && IsBattingTutorialActive() && m_Instance.currTutorial!.bLogExcIfUsingRandomDeliveryConfig;

    public static void OnMenuReached() { }
    public static void OnActionPhaseReached() { }
    public static void ExecuteAdditionalDataInstructions() { }
}
