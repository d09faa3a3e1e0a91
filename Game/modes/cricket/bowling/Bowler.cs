namespace DuridaRuvir;

/// <summary>Runs up and throws the ball at the wicket.</summary>
public sealed partial class Bowler : CharacterBase
{
    public interface Observer
    {
        /// <param name="delay">Seconds that have passed since the release.</param>
        void OnBallReleased(float delay);
    }

    public Observer? observer;
    public readonly List<BowlerTypeData> bowlerTypes = [];
    public readonly Dictionary<eBowlerType, BowlerTypeData> bowlerTypeToData = [];
    public BowlerTypeData btdCurr = null!;
    public eBowlerType initBowlerType, type;
    /// <summary>The computer plays him.</summary>
    public bool autoMode;
    public Node goRHand = null!;
    public short iAnmSTAND = -1;
    public float prevAnimTime;

    /// <summary>From where the arrows stop to the ball: units a second, and to the square.</summary>
    public float swingAccMinBase, swingAccMaxBase = 7.5f, speedMinBase = 111.11f, speedMaxBase = 215.275f;
    /// <summary>Between the speed of the ball and the one that is shown.</summary>
    public float speedHUDF = 1.6f;
    /// <summary>Percent.</summary>
    public float speedBoost, swingBoost, speedBoostMax, swingBoostMax;

    public readonly List<Material> clrChngrMats = [];
    public float clr1Scale = 0.5f;
    public readonly List<MaterialScale> matClrScales = [];
    public readonly Dictionary<string, float> mapMatNameToClrScl = [];

    protected override string GetAnimPath() => "Animations/Bowler";
    protected override void Wake() { }
    public override void Standby() { }
    public override void Reset() { }
    public void UpdateAppSettings(Json jn) { }

    public void SetType(eBowlerType to) => type = to;
    public eBowlerType GetBowlerType() => type;
    public void ResetType() => SetType(eBowlerType.RightArm);
    public void ChangeType() { }

    public void Bowl() { }
    public void PlayAnimation(short index) { }
    public bool IsBowlAnimActive() => false;
    public float GetCurrAnimTime() => 0;
    public Vector3 GetBallReleaseLoc() => default;
    public void GetPosition(out Vector3 pos) => pos = transRootBone.Position;
    public bool IsOverTheWicket() => true;

    // ---- speed and swing

    public float SpeedMax => speedMaxBase * (1 + speedBoost * 0.01f);
    public float SwingAccMax => swingAccMaxBase * (1 + swingBoost * 0.01f);
    public float GetAbsoluteSpeed(float n) => speedMinBase + Math.Abs(n) * (SpeedMax - speedMinBase);
    public float GetAbsoluteSwing(float n) => swingAccMinBase + n * (SwingAccMax - swingAccMinBase);
    public float GetAbsoluteSpeedKmph(float n) => speedHUDF * GetAbsoluteSpeed(n) * 3600 / 5000;
    public float GetQuantizedSpeed(float n) => MathF.Round(GetAbsoluteSpeed(n) / 17);
    public float GetQuantizedSwing(float n) => MathF.Round(GetAbsoluteSwing(n) * 0.125f);

    public float SpeedBoost { get => speedBoost; set => speedBoost = value; }
    public float SwingBoost { get => swingBoost; set => swingBoost = value; }
    public void SetBoosts(float swing, float speed) => (swingBoost, speedBoost) = (swing, speed);
    public void UpdateBoostParams() { }
    public float GetAISwingBoost() => 0;
    public float GetAISpeedBoost() => 0;
    public static float GetAIMaxSwingSpeedF() => 1;

    public void SetOutfitColor(Color c) { }
    public void SetOutfitColor(Color c1, Color c2, Color c3) { }

    // ---- moments of his clip

    public void AnimFrameAchievedFootStep01(float delay) { }
    public void AnimFrameAchievedFootStep02(float delay) { }

    public static string GetProfileDataKey(eBowlerType bowler, eBatsmanType batsman) =>
        bowler == eBowlerType.RightArm ? "RightArm" : "LeftArm";
}
