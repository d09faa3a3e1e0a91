namespace DuridaRuvir;

/// <summary>
/// The fielding side: how it stands, and the map that shows it. Places on the field are points of the ground, x and z; with x below 0 the
/// off side.
/// </summary>
public sealed partial class Fielding : Component
{
    /// <summary>Where everybody stands.</summary>
    public sealed class Layout
    {
        public const int BitMask_STOPSINGLES = 1, BitMask_STOPBOUNDARIES = 2;

        /// <summary>Bowler, keeper, and seven more.</summary>
        public readonly Vector2[] positions = [new(2.4f, 48), new(0.04f, -2.04f), .. new Vector2[7]];
        public int bfAttrib;
    }

    public const float SCALE_WLD_TO_MAP = 0.41428572f, ballScaleStart = 5, ballScaleFactor = 0.3f, INFIELD_RADIUS_SQ = 7225,
        GROUND_RADIUS = 300, GROUND_RADIUS_SQ = 90000;

    public static Fielding? inst;
    /// <summary>Metres, and km/h.</summary>
    public static float initReach = 0.6f, initRunSpeed = 20;

    public readonly List<Layout> layouts = new(8);
    public readonly List<int> layoutsStopSingle = new(8), layoutsStopBoundary = new(8);
    public int iLayout = -1, nFieldersOnOffSide;

    /// <summary>Centimetres and km/h more.</summary>
    public float reachBoost, speedBoost, reflexBoostMax, sprintBoostMax;
    public int[] outFieldShotDirDistribution = new int[4], sectorIndxToShotDir = [0, 1, 2, 3];
    public int minOutFieldersShotDir;
    public float findFielderMaxRotDegAI = 15, findFielderMaxRotDegPL = 5, findFielderMaxDegToFielder = 30;

    public Vector2 fieldCenter;
    public Vector3 pitchCornerMin, pitchCornerMax;

    protected override void Wake() => inst = this;

    protected override void WhenDestroyed()
    {
        if (ReferenceEquals(inst, this)) inst = null;
    }

    public void UpdateAppSettings(Json jn) { }
    /// <summary>Before every ball.</summary>
    public void Reset() { }

    // ---- layouts

    public void SetLayout(int i) { }
    public void IncrementLayout(int step) { }
    public void RandomLayout() { }
    public int GetLayout() => iLayout;
    public int GetLayoutStopSingle() => 0;
    public int GetLayoutStopBoundary() => 0;
    public static Json LayoutToJsonArray(Layout layout) => Json.NewArray();
    public void OnNewDeliveryStart() { }

    // ---- power-ups

    public void SetBoosts(float reach, float speed) => (reachBoost, speedBoost) = (reach, speed);
    public float ReachBoost { get => reachBoost; set => reachBoost = value; }
    public float SpeedBoost { get => speedBoost; set => speedBoost = value; }
    public float GetAIReflexBoost() => 0;
    public float GetAISprintBoost() => 0;
    public void UpdateBoostParams() { }

    // ---- asked

    public bool IsMoreOnOffSide() => nFieldersOnOffSide > 5;
    public bool IsMoreOnLegSide() => nFieldersOnOffSide < 4;
    public int MinOutfieldersShotDir => minOutFieldersShotDir;
    public float GetInOutFieldRatio(Vector2 dir, float coneDeg, out int nIn, out int nOut)
    {
        nIn = nOut = 0;
        return 1;
    }

    public bool IsInFielder(Vector2 place) => Vector2.DistanceSquared(place, fieldCenter) <= INFIELD_RADIUS_SQ;
    public bool IsInFielder(int i) => false;
    public bool IsPositionOnPitch(Vector3 p) =>
        p.X >= pitchCornerMin.X && p.X <= pitchCornerMax.X && p.Z >= pitchCornerMin.Z && p.Z <= pitchCornerMax.Z;
    public static float GetGroundRadius() => GROUND_RADIUS;
    public static float GetGroundRadiusSq() => GROUND_RADIUS_SQ;
}
