namespace DuridaRuvir;

// The power-ups of the bowling side.
public sealed partial class BowlingHUD
{
    public BtnBoostHelper btnBoostAero = null!, btnBoostSpeed = null!, btnBoostReflex = null!, btnBoostSprint = null!;
    public Table tblBoosters = null!;
    public Label lblBoostSpeed = null!, lblBoostSwing = null!;

    public void UpdateBoosterHUD() { }
    public void UpdateBoosterLabels() { }
    public static bool IsWorthActivatingBowlingPwUp() => true;
    public static bool IsWorthActivatingFieldingPwUp() => false;

    public void OnBtnBoostSwing() { }
    public void OnBtnBoostSwingDeactivate() { }
    public void OnBtnBoostSpeed() { }
    public void OnBtnBoostSpeedDeactivate() { }
    public void OnBtnBoostAgility() { }
    public void OnBtnBoostAgilityDeactivate() { }
    public void OnBtnBoostSprint() { }
    public void OnBtnBoostSprintDeactivate() { }
}
