namespace DuridaRuvir;

// What lessons of cricket need beyond those of the penalties:
// balls and runs counted, the batsman's help, balls that are bowled on purpose.
public sealed partial class TutorialService
{
    private const string KeyDeliveries = "&", KeyRuns = "(";
    /// <summary>Less help than this is none, and no reason to speak of it.</summary>
    private const int LeastAssist = 10;
    /// <summary>How near the batsman must come to his place.</summary>
    private const float NearEnough = 0.5f;

    /// <summary>Since the last message; they outlive the game.</summary>
    private int nDeliveriesSinceLastMsg, nRunsSinceLastMsg;

    /// <summary>All the help that the batsman has; none while nobody bats.</summary>
    public static int AssistTotal { get; set; }

    private static int Threshold(string name, int usual) => AppSettingsService.GetIntVal(keyStrTut + "." + name, usual, false);

    // ---- further conditions

    private bool AreConditionsMet(TutorialMessage msg) => msg.StartCondition2 switch
    {
        eTutorialMessageStartCondition2.N1DeliveriesSinceLastMsg => nDeliveriesSinceLastMsg >= Threshold("N1DeliveriesSinceLastMsg", 15),
        eTutorialMessageStartCondition2.N2DeliveriesSinceLastMsg => nDeliveriesSinceLastMsg >= Threshold("N2DeliveriesSinceLastMsg", 30),
        eTutorialMessageStartCondition2.N1RunsSinceLastMsg => nRunsSinceLastMsg >= Threshold("N1RunsSinceLastMsg", 15),
        eTutorialMessageStartCondition2.N2RunsSinceLastMsg => nRunsSinceLastMsg >= Threshold("N2RunsSinceLastMsg", 30),
        eTutorialMessageStartCondition2.None => true,
        _ => PowerupOf(msg)?.IsUnlocked() == true,
    } && msg.StartCondition3 switch
    {
        eTutorialMessageStartCondition3.AssistMinThresh1 => AssistTotal >= Threshold("Cond3AssistMinThresh1", 40),
        eTutorialMessageStartCondition3.AssistMaxThresh1 => AssistTotal <= Threshold("Cond3AssistMaxThresh1", 70),
        _ => true,
    };

    private static Upgradable? PowerupOf(TutorialMessage msg)
    {
        string key = msg.StartCondition2 switch
        {
            eTutorialMessageStartCondition2.TimingPowerupUnlocked => "BattingPowerupTiming",
            eTutorialMessageStartCondition2.GapsPowerupUnlocked => "BattingPowerupGaps",
            _ => "",
        };
        return key.Length > 0 && UpgradesService.Get() is { } s && s.HasUpradable(key) ? s.GetUpradable(key) : null;
    }

    /// <summary>A player who is told of a power-up gets some to try.</summary>
    private static void GivePowerup(TutorialMessage msg)
    {
        if (PowerupOf(msg) is { } u && u.GetBalanceLimit() - u.GetBalance() is > 0 and var missing) u.CreditBalance(missing, "Tutorial");
    }

    // ---- told

    public static void OnRunupStarted() => Raise(eTutorialMessageStartCondition.RunupStarted);
    public static void OnSwingDirSelected() => Raise(eTutorialMessageStartCondition.SwingDirSelected);
    public static void OnSwingAmtSelected() => Raise(eTutorialMessageStartCondition.SwingAmtSelected);
    public static void OnSpeedSelected() => Raise(eTutorialMessageStartCondition.SpeedSelected);

    public static void OnBallReleased()
    {
        if (!CanStartTutorial()) return;
        m_Instance.nDeliveriesSinceLastMsg++;
        Raise(eTutorialMessageStartCondition.BallReleased);
        CallOnce(ballReleaseCallbacks);
    }

    /// <summary>However many runs it was.</summary>
    public static void OnHitScored()
    {
        if (CanStartTutorial()) m_Instance.nRunsSinceLastMsg++;
    }

    public static void OnPitchPointSelected()
    {
        Raise(eTutorialMessageStartCondition.PitchPointSelected);
        if (AssistTotal < LeastAssist) return;
        if (AssistTotal <= Threshold("Cond1AssistFallThresh1", 98)) Raise(eTutorialMessageStartCondition.AssistFallsBelowThresh1);
        if (AssistTotal <= Threshold("Cond1AssistFallThresh2", 40)) Raise(eTutorialMessageStartCondition.AssistFallsBelowThresh2);
    }

    public static void OnSwipedToPitch()
    {
        if (CanStartTutorial() && m_Instance.currMsg!.Interaction == eTutorialInteraction.Swipe) UITutorial.Close();
    }

    /// <summary>Near his place he is put right on it.</summary>
    public static void OnBatsmanMoved(Node batsman)
    {
        if (!CanStartTutorial() || m_Instance.currMsg is not { Interaction: eTutorialInteraction.MoveBatsmanToPos } msg) return;
        var at = batsman.LocalPosition;
        if (!UITutorial.HasMessage || Math.Abs(at.X - msg.xPos) >= NearEnough) return;
        batsman.LocalPosition = at with { X = msg.xPos };
        UITutorial.Close();
    }

    // ---- asked

    /// <summary>The ball that the lesson wants: cell, swing, its amount and speed. Empty when any will do.</summary>
    public static string[] GetDeliveryConfigArr()
    {
        if (!CanStartTutorial()) return [];
        var msg = m_Instance.currMsg!;
        string text = (m_Instance.AreConditionsMet(msg) ? msg.DeliveryConfig2 : msg.DeliveryConfig1).Trim();
        return text.Length == 0 ? [] : text.Split(',');
    }

    public static string GetCurrTutMsgAdditionalData(string key) => m_Instance?.currMsg?.GetAdditionalData(key) ?? "";
}
