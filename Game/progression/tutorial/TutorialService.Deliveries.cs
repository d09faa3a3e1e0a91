namespace DuridaRuvir;

// What waits for the player's next choice at the bat, and the balls that a lesson wants bowled.
public sealed partial class TutorialService
{
    /// <summary>Each is called at the next choice of its kind, and then forgotten.</summary>
    public static readonly List<Action> shotDirSelectedCallbacks = [], shotAerialSelectedCallbacks = [], ballReleaseCallbacks = [],
        btnReadySelectedCallbacks = [], pitchPointSel1Callbacks = [];
    /// <summary>A lesson may have a ball that does not count.</summary>
    public static bool bAllowNoBall;
    private const float NoBallSpeed = 1.1f;

    /// <summary>Those that are there now: what they add waits for the next time.</summary>
    private static void CallOnce(List<Action> waiting)
    {
        if (waiting.Count == 0) return;
        var now = waiting.ToArray();
        waiting.Clear();
        foreach (var call in now) call();
    }

    /// <summary>What waited for a choice in that match waits no longer.</summary>
    public static void OnMatchEnd()
    {
        foreach (var list in (ReadOnlySpan<List<Action>>)[shotDirSelectedCallbacks, shotAerialSelectedCallbacks, ballReleaseCallbacks,
            btnReadySelectedCallbacks, pitchPointSel1Callbacks]) list.Clear();
    }

    public static void OnShotDirSelected()
    {
        Raise(eTutorialMessageStartCondition.ShotDirSelected);
        if (CanStartTutorial()) CallOnce(shotDirSelectedCallbacks);
    }

    public static void OnShotAerialSelected()
    {
        if (!CanStartTutorial()) return;
        Globals.battingController.OrNull()?.GetHUD().StopHighlightBtnAerial();
        CallOnce(shotAerialSelectedCallbacks);
    }

    public static void OnBtnReadySelected()
    {
        if (CanStartTutorial()) CallOnce(btnReadySelectedCallbacks);
    }

    public static void OnPitchPointSel1() => CallOnce(pitchPointSel1Callbacks);

    public static bool IsTutorialWithSwipeActive() => m_Instance?.currMsg?.Interaction == eTutorialInteraction.MoveBatsmanToPos;
    public static bool IsBowlingTutorialActive() => m_Instance is { currMsg: { playerBatting: false } };

    // ---- the ball that the lesson wants: see GetDeliveryConfigArr

    public static void GetDeliveryPitchCoords(ref AutoBallData ball)
    {
        if (GetDeliveryConfigArr() is [var cell, var swing, ..]) (ball.iCell, ball.iSwing) = (Util.ParseInt(cell), Util.ParseInt(swing));
    }

    public static float DeliverySwingAmt() => Field(2) is { } f ? f == "x" ? Rng.Value : Number(f) : 0;

    public static float DeliverySpeed() =>
        Field(3) is not { } f ? 0
        : f != "x" ? Number(f)
        : Util.IsEventProbable(Globals.bowler?.ProbAINoBall ?? 0) ? NoBallSpeed : Rng.Value;

    private static string? Field(int i) => GetDeliveryConfigArr() is { } fields && i < fields.Length ? fields[i].Trim() : null;
    private static float Number(string text) => Util.TryParseFloat(text, out float v) ? v : 0;
}
