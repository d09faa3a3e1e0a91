namespace DuridaRuvir;

// The part of the display that only a delivery needs: its speed, the batsman's help, his place, and a line of text over the pitch.
public sealed partial class HUD
{
    public Node? goAlignAssistCurrPos, goAlignAssistPerfectPos, goUndoDelivery;
    public Panel? pnlHSModeScore, pnlLOModeScore, pnlAlignAssist;
    public Vector3 allignAssistOffset;
    public Label? lblBallSpeed, lblBallSpeedUnits, lblPractice, lblReplayCam;
    public Table? tblBallSpeed;
    public Slider? sldAssistTotal, sldAssistSP, sldTimeScale;
    public SmartTextMesh? pitchText;
    public TweenScale? tsPitchText;
    /// <summary>On a tap there the batsman steps to that side.</summary>
    public (Vector3 Center, Vector3 Extents) goSwipeMoveLeftBounds, goSwipeMoveRightBounds;

    public void ShowPitchText(string text) { }
    public void HidePitchText() { }

    public void ShowScore(bool show) { }
    public void ShowPracticeLabel(bool show) { }
    public void ShowUndoDeliveryUI(bool show) { }
    public void ShowAPMysteryBoxButton(bool show) => apMysteryBoxButton.Node.LocalScale = show ? Vector3.One : Vector3.Zero;
    public void UpdateBallSpeedUI() { }

    public void UpdateAssistSliders() { }
    public void ShowAssistBar(bool show) { }
    public void OnBtnBattingMeter() { }
    public void OnBtnSwingDirTip() { }
    public void OnBtnSpeedTip() { }
    public void OnBtnSwingTip() { }
    public void OnBtnWideZoneTip() { }

    public bool IsAlignAssistPerfectPosVisible() => false;
    public bool IsAlignAssistCurrPosVisible() => false;
    public void ShowAllignAssistPerfectPos(bool show) { }
    public void UpdateAlignAssistPerfectMarkerPos() { }
    public void OnTimingHintShown(bool shown) { }
}
