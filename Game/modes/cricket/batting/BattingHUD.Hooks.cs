namespace DuridaRuvir;

// Lessons and hints let a control beat, or close it, until the next ball.
public sealed partial class BattingHUD
{
    /// <summary>Undo what was done for this ball.</summary>
    public readonly List<Action> resetCallbacks = new(4);

    public void HighlightBtnDir0() { }
    public void HighlightBtnDir1() { }
    public void HighlightBtnDir2() { }
    public void HighlightBtnDir3() { }
    public void HighlightBtnAerial() { }
    public void HighlightBtnReady() { }
    public void HighlightBtnStrike() { }
    public void StopHighlightBtnAerial() { }
    public void DisableBtnAerial() { }
    public void DisableBtnShotDir() { }
    public void DisableBtnDir0() { }
    public void DisableBtnDir1() { }
    public void DisableBtnDir2() { }
    public void DisableBtnDir3() { }
}
