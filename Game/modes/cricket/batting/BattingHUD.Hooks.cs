/*
 * Pulses or locks single buttons of the display for one ball. Highlight and Disable act at once
 * and leave an undo action in resetCallbacks; BattingHUD.Reset runs these actions and empties the
 * list.
 */
namespace DuridaRuvir;

// Lessons and hints let a control beat, or close it, until the next ball.
public sealed partial class BattingHUD
{
    /// <summary>Undo what was done for this ball.</summary>
    public readonly List<Action> resetCallbacks = new(4);

    public void HighlightBtnDir0() => Highlight(btnDir0);
    public void HighlightBtnDir1() => Highlight(btnDir1);
    public void HighlightBtnDir2() => Highlight(btnDir2);
    public void HighlightBtnDir3() => Highlight(btnDir3);
    public void HighlightBtnAerial() => Highlight(btnAerial);
    public void HighlightBtnReady() => Highlight(btnReady);
    public void HighlightBtnStrike() => Highlight(btnStrike);
    /// <summary>
    /// The undo action stays in the list, so ToStart is called once more at Reset.
    /// </summary>
    public void StopHighlightBtnAerial() => Pulse(btnAerial)?.ToStart();
    public void DisableBtnAerial() => Disable(btnAerial);
    public void DisableBtnShotDir() => Disable(btnShotDir);
    public void DisableBtnDir0() => Disable(btnDir0);
    public void DisableBtnDir1() => Disable(btnDir1);
    public void DisableBtnDir2() => Disable(btnDir2);
    public void DisableBtnDir3() => Disable(btnDir3);

    private static TweenScale? Pulse(Button b) => b.Node.GetBelow<TweenScale>(includeInactive: true);

    private void Highlight(Button b)
    {
        // A button with no TweenScale below it is passed over, and nothing is added to undo.
        if (Pulse(b) is not { } pulse) return;
        pulse.PlayForwards();
        resetCallbacks.Add(pulse.ToStart);
    }

    private void Disable(Button b)
    {
        b.Interactable = false;
        // The undo switches the button on, whatever it was before Disable.
        resetCallbacks.Add(() => b.Interactable = true);
    }
}
