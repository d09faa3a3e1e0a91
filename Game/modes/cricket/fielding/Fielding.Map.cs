namespace DuridaRuvir;

// The map in the corner: a mark for each man and for the ball.
public sealed partial class Fielding
{
    public Panel pnlFieldSettings = null!;
    public Node goFielders = null!, goBall = null!, goBowler = null!, goBtnPrev = null!, goBtnNext = null!;
    public UILabelWithBG lblBgBoost = null!;
    public Label lblFieldNum = null!;
    /// <summary>B, K, F1 to F7.</summary>
    public readonly List<TweenPosition> tpUIFielders = new(11);
    public Vector3 ballPos;
    /// <summary>The mark follows the ball.</summary>
    public bool bUpdateBallPos;

    public void OnBtnFieldNext() { }
    public void OnBtnFieldPrev() { }
    public void ShowFieldConfigNum() { }
    public void ShowFieldSettingButtons(bool show) { }
    public void ShowFielders(bool show) { }
    public void StopAllFielderMotion() { }
    public void SetHUDFromLayout(Layout layout) { }
    public void GetLayoutFromHUD(Layout layout) { }
    public void UpdateBoosterLabel() { }
    public void OnBtnBoosterLabelTip() { }
    public string GetReachBoostString() => "";
    public string GetSpeedBoostString() => "";
    public void UpdateBowlerAndBallPosition() { }
    public void StopUpdatingBallPos() => bUpdateBallPos = false;
}
