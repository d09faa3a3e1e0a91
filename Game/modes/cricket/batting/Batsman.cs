namespace DuridaRuvir;

/// <summary>The man with the bat: he waits, steps aside and plays the stroke that was chosen, at the time that was found for it.</summary>
public sealed partial class Batsman : CharacterBase
{
    public interface Observer
    {
        /// <param name="velocity">With which the ball leaves.</param>
        void OnBallHittingBat(Vector3 velocity, float timing);
        void OnUserStrokePlayed();
    }

    /// <summary>How far he may step to either side.</summary>
    public const float MOVE_X_MIN = -0.9f, MOVE_X_MAX = 2.9f;
    public const float LEAVE_ALONE_PERIOD = 0.8f, LEAVE_ALONE_MOVEOUTTIME = 0.4f, LEAVE_ALONE_MOVEOUTDIST = 0.9f;
    public const float D_PERFECT_Z = 0.55f, CATCH_REACTION_TIME = 0.9f;
    public float D_EDGE_Z;

    public Observer? observer;
    public eBatsmanState iState;
    public eBatsmanType type;
    /// <summary>The computer plays him.</summary>
    public bool autoMode;

    // Where he began, where the stroke began, how far it takes him to the side and where it strikes.
    public Vector3 initPos, iResetLoc, lDispStartPos, strikeLoc;
    public Quaternion initRot;
    public float lDisp;

    /// <summary>The ball's clock when the stroke began; 0 while none did.</summary>
    public float playStrokeBallTime, playStrokeDelay;
    public float sndSwingNMissDelay = 0.3f;
    public bool bPlayStrokeLateUpdate, bUserStrokePlayed, bAIStrokePlayed, ballMissed, bMissNonStrikerStumps;
    /// <summary>How much of the bat's own speed goes into the ball.</summary>
    public static float currBatVelSpeedF = 1.3f;
    /// <summary>Share of its speed with which the ball leaves: less than 1 after a press that came early.</summary>
    public float strokePower = 1;

    // Where the ball met the bat, told by the ball.
    public Vector3 batVelAtHitPt, batSpcHitPt, batSpcTouchingSphCtr;

    /// <summary>The bat that is seen, its place at rest, and the one that the ball meets.</summary>
    public Node goBat = null!, goBatHelper = null!, goBatMotion = null!;
    public Node? goHelmet;
    public Collider? colBatMotion;
    public readonly List<Collider> colliders = [];
    public TweenPosition? tp;
    /// <summary>Beyond this the bat cannot meet the ball.</summary>
    public float batMotionSampleBallZMax = 3;

    public readonly List<Material> clrChngrMats = [];
    public float clr1Scale = 0.25f;
    public readonly List<MaterialScale> matClrScales = [];
    public readonly Dictionary<string, float> mapMatNameToClrScl = [];

    protected override string GetAnimPath() => ANIM_PATH + "/Hitter";
    protected override void Wake() { }
    public override void Standby() => StartBatting();

    public void LoadCharacter() { }
    public override void Reset() { }
    public void StartBatting() { }
    public void SetState(eBatsmanState state) => iState = state;
    public eBatsmanState GetState() => iState;
    public eBatsmanType GetBatsmanType() => type;
    public void SetType(eBatsmanType to) => type = to;

    // ---- strokes

    /// <param name="delay">How late the stroke begins: so far into the clip.</param>
    public void PlayStroke(short animIndx, float delay) { }
    /// <summary>The player has pressed.</summary>
    public void PlayStrokeUser() { }
    /// <summary>Plays the recorded stroke again.</summary>
    public void StartReplay(float ballReleaseCallbackDelay) { }
    public void CancelShotTimers() { }
    /// <summary>Puts the bat where the stroke has it at that time of the ball's clock.</summary>
    public void SampleAnimationBatMotion(float ballTime, Vector3 ballPos) { }
    /// <summary>The ball tells how it leaves the bat.</summary>
    public void OnBallHittingBat(Vector3 velocity, float timing) => observer?.OnBallHittingBat(velocity, timing);

    // ---- steps

    public void UserLateralMovement(Vector3 delta) { }
    public void MoveBatsman(float distance) { }
    public float GetCurrentDisplacement() => Node.Position.X - iResetLoc.X;

    public void SetColliders(bool bEnabled) { }
    public bool IsBatColliderEnabled() => colBatMotion is { Enabled: true };
    public void SetOutfitColor(Color clr) { }
    public void SetOutfitColor(Color clr1, Color clr2, Color clr3) { }

    public void RecordReplayData_Batsman() { }
    public void OnNewMatchStart() { }
    public void OnMatchStart() { }

    // ---- asked

    /// <summary>He plays a stroke, and does not just wait.</summary>
    public bool IsAnimShot() => false;
    public bool UserStrokePlayed() => bUserStrokePlayed;
    public bool AIStrokePlayed() => bAIStrokePlayed;
    public bool GetMissNonStrikerStumps() => bMissNonStrikerStumps;
    public static float GetBatVelSpeedF() => currBatVelSpeedF;
    public Node GetBat() => goBat;
    public Node? GetHelmet() => goHelmet;
    public Node GetBatMotionGo() => goBatMotion;
    public Vector3 GetRootBonePos() => transRootBone.Position;
    public void SetBallMissed() => (lDisp, ballMissed) = (0, true);
    public void UpdateAnim(float dt) { }
}
