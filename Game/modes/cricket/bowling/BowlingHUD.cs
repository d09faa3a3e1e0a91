namespace DuridaRuvir;

/// <summary>
/// The player's controls while he bowls: the cell, the way and the amount of the swing, the speed, and four power-ups. The computer's
/// balls are shown on the same pieces.
/// </summary>
public sealed partial class BowlingHUD : Component
{
    public interface Observer
    {
        void OnPitchCellSelected(Vector3 pitchPoint, int cell);
        void OnSwingDirSelected();
        void OnSwingAmountSelected();
        void OnSpeedSelected();
        void OnPowerUpSelectionDone();
    }

    public static float[] arrDurationFEq = [0, 0, 0, 1, 1];

    public Observer? observer;
    /// <summary>0 to 8 as on a key pad; 4 until one is chosen.</summary>
    public int iSwing = 4;
    /// <summary>Where the two arrows stopped, 0 to 1; a speed above 1 is a no-ball.</summary>
    public float nSwing, nSpeed;

    public Panel pnlBowlingMeter = null!, pnlPitchPad = null!, pnlBowlingControls = null!, pnlBowlingHUD = null!,
        pnlBowlingPowerups = null!, pnlPitching = null!;
    public Node goSwing = null!, goBtnSelectSwing = null!, goBtnSelectSpeed = null!, goSwingDir = null!;
    public TweenScale? tsHSwingDir;
    public Label lblMtrMax = null!, lblMtrNoBall = null!, lblBadShotProb = null!;
    public Node goFastForward = null!;
    public TweenScale? tsFastForwardHighlight;

    public void UpdateAppSettings(Json jn) { }
    /// <param name="auto">The computer bowls: no controls.</param>
    public void Reset(bool auto) { }
    public bool OnDeliveryFinished(ePitchType deliveryType, bool bPlayerBatting) => false;

    public int GetSwingDir() => iSwing;
    public float GetSwingAmt() => nSwing;
    public float GetSpeed() => nSpeed;
    public bool IsNoBall() => nSpeed > 1;
    /// <summary>Degrees.</summary>
    public static int SwingDirToRotationDeg(int swing) =>
        swing switch { 0 => -45, 1 => -90, 2 => -135, 4 => 22, 5 => 180, 6 => 45, 7 => 90, 8 => 135, _ => 0 };
    /// <summary>The way the ball is pulled.</summary>
    public Vector3 GetSwingDirVec()
    {
        var (sin, cos) = MathF.SinCos(SwingDirToRotationDeg(iSwing) * MathF.PI / 180);
        return new Vector3(cos, -sin, 0);
    }

    // ---- from step to step

    public void HighlightSwingDir(bool highlight) { }
    public void ShowSwingButtons(bool bShow) { }
    public void ShowSelectSwingButton(bool bShow) { }
    public void ShowSelectSpeedButton(bool bShow) { }
    public void ShowPowerUpSelection(bool bShow) { }
    public void ShowBowlingMeter(bool bShow) { }
    public void HighlightArrowSwing(bool highlight) { }
    public void HighlightArrowSpeed(bool highlight) { }
    public void HidePitchPoint() { }

    /// <summary>Chosen, by a button or by the computer.</summary>
    public void SetSwingDir(int swing) { }
    public void SetPowerupSelectionDone() { }
    public void UpdateBadShotProbUI() { }

    // ---- pressed

    public void OnBtnSwingDir() { }
    public void OnBtnSwingLeft() { }
    public void OnBtnSwingRight() { }
    public void OnBtnBowlingPUDone() { }
    public void OnBtnBadShotProbInfo() { }
    public void OnBtnFastForward() { }

    public static int BowlingChangeUnlockLevel() => 16;
    public static bool IsPlayerBowlingChangeUnlocked() => false;
}
