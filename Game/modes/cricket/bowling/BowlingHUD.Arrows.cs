namespace DuridaRuvir;

// Two arrows that sweep along a meter, for the swing and for the speed.
public sealed partial class BowlingHUD
{
    public Node goArrowSwing = null!, goArrowSpeed = null!, goWide = null!;
    public TweenPosition tpArrowSwing = null!, tpArrowSpeed = null!;
    /// <summary>The zone in which the ball does not count.</summary>
    public Widget sWide = null!;
    /// <summary>Where the running arrow is to stop by itself; -1 for nowhere.</summary>
    public float arrowStopVal = -1, lastArrowVal = -1, lastArrowDisplacement;

    public void ActivateSwingArrow() { }
    public void ActivateSpeedArrow() { }
    public void SetSwingArrowToVal(float v) { }
    public void SetSpeedArrowToVal(float v) { }
    /// <summary>For the computer: as if pressed when the arrow is there.</summary>
    public void StopSwingArrowAt(float v) { }
    public void StopSpeedArrowAt(float v) { }
    public void OnBtnSelectSwing() { }
    public void OnBtnSelectSpeed() { }
}
