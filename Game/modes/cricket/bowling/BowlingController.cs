namespace DuridaRuvir;

/// <summary>
/// Leads the bowling side through a delivery: cell, swing, its amount, speed and power-ups, then the run-up and the ball.
/// </summary>
public sealed partial class BowlingController : Component, BowlingHUD.Observer, Bowler.Observer
{
    public enum State
    {
        PowerUpSel = 0, PitchPointSel1 = 1, PitchPointSel2 = 2, SwingDirSel = 3, SwingAmountSel = 4, SpeedSel = 5, Runup = 6,
        BallReleased = 7, Standby = 8
    }

    public interface Observer
    {
        void OnRunupStarted();
        /// <param name="delay">Seconds that have passed since the release.</param>
        void OnBallReleased(float delay);
        void OnSpeedSelected();
        void OnPitchPtSelected1();
        void OnPitchPtSelected2();
    }

    public static bool bLogPlayerDeliveryBowled, bLockedPowerupsUnusable, AICanUsePowerupMaxLevel = true;

    public Observer? observer;
    public State state;
    public BowlingHUD bowlingHUD = null!;
    /// <summary>The computer bowls.</summary>
    public bool auto;
    /// <summary>The ball that is chosen, and where it is to arrive.</summary>
    public AutoBallData iPitchCoords;
    public Vector3 pitchPoint;
    public readonly Dictionary<ePitchRegions, List<int>> pitchRegionTypeToCellsMap = [];

    public readonly Dictionary<GameMode, int> nextFieldChangeAtDeliver = [];
    public int fieldAutoChangeHoldMin = 2, fieldAutoChangeHoldMax = 5, hsModeMakeEasyFieldHold = 3;

    public void UpdateAppSettings(Json jn) { }
    public void SetAuto(bool bAuto) => auto = bAuto;
    /// <summary>Begins a delivery.</summary>
    public void StartBowling() { }
    public void SetState(State s) { }
    public State GetState() => state;
    public BowlingHUD GetHUD() => bowlingHUD;
    public Vector3 GetPitchPoint() => pitchPoint;
    public AutoBallData GetPitchCoords() => iPitchCoords;
    public bool IsInPitchPointSelectionState() => state is State.PitchPointSel1 or State.PitchPointSel2;
    public void Reset() { }

    // ---- the grid

    public bool IsNoBall() => false;
    public bool IsPitchBall() => false;
    public bool IsCellInRegion(int cell, ePitchRegions region) => false;
    public int GetRandomPitchCell(ePitchRegions region) => 0;
    public int GetClosestPitchCell(Vector3 to, ePitchRegions region) => 0;
    public static float GetPitchPointSelectionDelay() => 0.3f;
    public float GetCurrDeliverySpeedKmph() => 0;

    // ---- the display

    public void OnPitchCellSelected(Vector3 point, int cell) { }
    public void OnSwingDirSelected() { }
    public void OnSwingAmountSelected() { }
    public void OnSpeedSelected() { }
    public void OnPowerUpSelectionDone() { }

    // ---- run-up, ball and end

    public void StartRunup() { }
    public void PlayBowlAnimation() { }
    public void OnBallReleased(float delay) { }
    public bool OnDeliveryFinished(ePitchType deliveryType, bool bPlayerBatting) => false;
    public void RecordReplayData_Bowling() { }
    public void RecordReplayData_HBP() { }
    public int NextFieldChangeDeliveryDelta(int deliveriesFaced) => deliveriesFaced;
}
