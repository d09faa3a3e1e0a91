namespace DuridaRuvir;

/// <summary>
/// Leads the batsman through a delivery: takes what the player chooses on the display, with swipes and with taps, and tells what becomes
/// of it.
/// </summary>
public sealed class BattingController
    : Component, BattingHUD.Observer, Batsman.Observer, SwipeController.Observer, MessageResponseReceiver, TimerService.TimerCallback
{
    public enum State { unknown = 0, Standby = 1, AlignNDirSel = 2, Striking = 3 }

    public interface Observer
    {
        void OnBallHittingBat(Vector3 velocity, float timing);
        void OnUserStrokePlayed();
        void OnShotDirSelected();
        void OnShotAerialSelected();
    }

    /// <summary>No shot while the bowler still holds the ball.</summary>
    public static bool bNoStrikeWithBallInHand = true;

    public Observer? observer;
    public State state;
    /// <summary>How far a tap moves the batsman.</summary>
    public float tapMoveDelta = 0.1f;
    public BattingHUD battingHUD = null!;
    public bool auto;

    public void UpdateAppSettings(Json jn) { }
    public void Reset() { }
    public void SetAuto(bool bAuto) => auto = bAuto;
    public void StartBatting() { }
    public void SetState(State s) { }
    public State GetState() => state;

    // ---- the bowler

    public void OnBowlerStartedRunup() { }
    public void OnPitcherKneeUp(float delay) { }
    public void OnBallReleased(float delay, ePitchType pitchType) { }
    public bool OnDeliveryFinished(ePitchType deliveryType, bool bPlayerBatting) => false;

    // ---- the display

    /// <summary>False for a press that does not count: the controls stay.</summary>
    public bool OnStrike() => false;
    public void OnAerialToggled() { }
    public void OnDirSelected() { }
    public void OnReadyPressed() { }
    public int GetShotAerial() => 0;
    public static float GetAssistTotalConsideringAerial() => 0;
    public void SetSelectedShotFromHUD() { }
    public void ResetSwipeController() { }
    public void ResetBattingHUD() { }
    public BattingHUD GetHUD() => battingHUD;

    // ---- the batsman

    public void OnBallHittingBat(Vector3 velocity, float timing) => observer?.OnBallHittingBat(velocity, timing);
    public void OnUserStrokePlayed() => observer?.OnUserStrokePlayed();

    // ---- swipes and taps

    public bool ShouldProcessSwipeControl() => false;
    public bool SpriteTapped((Vector3 Center, Vector3 Extents) bounds, (Vector3 Origin, Vector3 Direction) ray) => false;
    public void OnSwipeDrag(Vector3 delta) { }
    public void OnSwipeMouseUp() { }
    public void OnTap() { }

    public void OnMessageResponse(MessageResponse mr, object? userObj) { }
    public void TimerEnded(string userString, object? userObj) { }
}
