/*
 * Loads field layouts from the app settings, keeps one of them in force and answers questions
 * about it. UpdateAppSettings turns the settings' rows into layouts and index lists; SetLayout
 * then picks one by index, draws it and derives the off-side count and the spread of far men.
 * Those derived numbers are refreshed only there, so a layout changed in place would leave them
 * stale. Reset clears the state of the last ball, while the layout stays. The boosts for the
 * computer's side come from the upgrade tracks, with their maxima read once in Wake.
 */
namespace DuridaRuvir;

/// <summary>
/// The fielding side: how it stands, and the map that shows it.
/// Places on the field are points of the ground, x and z; with x below 0 the off side.
/// </summary>
public sealed partial class Fielding : Component
{
    /// <summary>Where everybody stands.</summary>
    public sealed class Layout
    {
        /// <summary>
        /// Bits that can be combined: a layout with 3 is listed under both aims.
        /// </summary>
        public const int BitMask_STOPSINGLES = 1, BitMask_STOPBOUNDARIES = 2;

        /// <summary>Bowler, keeper, and seven more.</summary>
        public readonly Vector2[] positions = [new(2.4f, 48), new(0.04f, -2.04f), .. new Vector2[7]];
        public int bfAttrib;
    }

    /// <summary>
    /// Places 0 and 1 belong to bowler and keeper and never come from the settings; loops over the
    /// seven others start here.
    /// </summary>
    private const int FirstFielder = 2;
    private const string Reflex = "FieldingPowerupReflex", Sprint = "FieldingPowerupSprint";
    /// <summary>
    /// The squared radii spare a square root when distances are compared: 7225 is 85 squared, 90000
    /// is 300 squared.
    /// </summary>
    public const float SCALE_WLD_TO_MAP = 0.41428572f, ballScaleStart = 5, ballScaleFactor = 0.3f, INFIELD_RADIUS_SQ = 7225,
        GROUND_RADIUS = 300, GROUND_RADIUS_SQ = 90000;

    public static Fielding? inst;
    /// <summary>Metres, and km/h.</summary>
    public static float initReach = 0.6f, initRunSpeed = 20;

    public readonly List<Layout> layouts = new(8);
    /// <summary>
    /// Indices into layouts, not layouts themselves, so all three lists must be cleared and filled
    /// together.
    /// </summary>
    public readonly List<int> layoutsStopSingle = new(8), layoutsStopBoundary = new(8);
    /// <summary>
    /// With iLayout at -1 no layout is in force, and questions that need one answer with a
    /// fallback.
    /// </summary>
    public int iLayout = -1, nFieldersOnOffSide;

    /// <summary>Centimetres and km/h more.</summary>
    public float reachBoost, speedBoost, reflexBoostMax, sprintBoostMax;
    public int[] outFieldShotDirDistribution = new int[4], sectorIndxToShotDir = [0, 1, 2, 3];
    public int minOutFieldersShotDir;
    public float findFielderMaxRotDegAI = 15, findFielderMaxRotDegPL = 5, findFielderMaxDegToFielder = 30;

    public Vector2 fieldCenter;
    public Vector3 pitchCornerMin, pitchCornerMax;

    protected override void Wake()
    {
        inst = this;
        lblFieldNum.Node.SetActive(false);
        // Must come before SetLayout(0), which finds nothing to choose while the list is empty.
        if (AppSettingsService.Get()?.GetJson() is { } settings) UpdateAppSettings(settings);
        SetLayout(0);
        UpdateBoosterLabel();
        (reflexBoostMax, sprintBoostMax) = (Track(Reflex)?.GetValueMax() ?? 0, Track(Sprint)?.GetValueMax() ?? 0);
    }

    protected override void WhenDestroyed()
    {
        // Another instance may have taken the place since; only its own entry is cleared.
        if (ReferenceEquals(inst, this)) inst = null;
    }

    /// <summary>Before every ball.</summary>
    public void Reset()
    {
        (diveType, fieldedSide, runsScored) = (eDiveType.None, eFieldedSide.None, eRunsScoredType.None);
        bJump = bDive = bBallGrounded = bCaught = bHitWall = bFoul = false;
        sqDistCoveredByBall = distCoveredByFielder = 0;
        iFieldedBy = -1;
        timeFielded = timeCrossFence = timeAtGround = Never;
        bUpdateBallPos = true;
        CancelAllCalls();
        UpdateBoosterLabel();
        pnlFieldSettings.Node.LocalScale = new Vector3(float.Parse(UserSettings.FieldMapSize, CultureInfo.InvariantCulture));
    }

    // ---- layouts

    public void UpdateAppSettings(Json jn)
    {
        initReach = AppSettingsService.GetFloatVal("Fielding.initReach", 0.6f, false, jn);
        initRunSpeed = AppSettingsService.GetFloatVal("Fielding.initRunSpeed", 20, false, jn);
        findFielderMaxRotDegAI = AppSettingsService.GetFloatVal("Fielding.FindFielderMaxRotDegAI", 15, false, jn);
        findFielderMaxRotDegPL = AppSettingsService.GetFloatVal("Fielding.FindFielderMaxRotDegPL", 5, false, jn);
        findFielderMaxDegToFielder = AppSettingsService.GetFloatVal("Fielding.FindFielderMaxDegToFielder", 15, false, jn);
        layouts.Clear();
        layoutsStopSingle.Clear();
        layoutsStopBoundary.Clear();
        foreach (var row in jn["FieldingSettings"].Items)
        {
            if (Read(row) is not { } layout)
            {
                // A refused row takes no index, so the layouts after it move down by one.
                UtilExt.GA_LogException("Field layout cannot be read: " + row, false);
                continue;
            }
            // The count before Add is the index this layout is about to get; adding it earlier
            // would make both lists point one too far.
            if ((layout.bfAttrib & Layout.BitMask_STOPSINGLES) != 0) layoutsStopSingle.Add(layouts.Count);
            if ((layout.bfAttrib & Layout.BitMask_STOPBOUNDARIES) != 0) layoutsStopBoundary.Add(layouts.Count);
            layouts.Add(layout);
            // True when all seven places are still (0, 0). The layout is reported but kept.
            if (layout.positions.AsSpan(FirstFielder).IndexOfAnyExcept(default(Vector2)) < 0)
                UtilExt.GA_LogException("Field layout without men: " + row, false);
        }
        // Before the first choice there is nothing to restore; Wake makes that choice itself.
        if (iLayout < 0) return;
        // The one that was chosen may stand differently now, or be gone.
        int i = Math.Min(iLayout, layouts.Count - 1);
        // Without this SetLayout would see the same index and return, leaving the old places on
        // the map. With index 5 and three layouts left, 2 is chosen.
        iLayout = -1;
        if (i >= 0) SetLayout(i);
        else ShowFielders(false);
    }

    /// <summary>[attributes, [[x, y], ...]] with up to seven places; more than those are nobody's.</summary>
    private static Layout? Read(Json row)
    {
        if (row is not { IsArray: true, Count: >= 2 } || !row[1].IsArray
            || !int.TryParse(row[0].IsValue ? row[0].AsText : "", CultureInfo.InvariantCulture, out int attributes)) return null;
        var layout = new Layout { bfAttrib = attributes };
        // A row with fewer than seven places leaves the rest at (0, 0).
        for (int i = 0; i < Math.Min(row[1].Count, layout.positions.Length - FirstFielder); i++)
        {
            var place = row[1][i];
            // One bad place refuses the whole row, not just that man.
            if (place is not { IsArray: true, Count: 2 } || !IsNumber(place[0]) || !IsNumber(place[1])) return null;
            layout.positions[FirstFielder + i] = new Vector2(place[0].AsFloat, place[1].AsFloat);
        }
        return layout;

        // Parsing alone would let NaN and infinity through, hence the check for a finite number.
        static bool IsNumber(Json n) =>
            n.IsValue && float.TryParse(n.AsText, NumberStyles.Float, CultureInfo.InvariantCulture, out float f) && float.IsFinite(f);
    }

    public void SetLayout(int i)
    {
        if (i == iLayout) return;
        // An index out of range keeps the current layout, and is logged only if there are layouts
        // at all.
        if (i < 0 || i >= layouts.Count)
        {
            if (layouts.Count > 0) Log.Error("Field Layout not found: " + i);
            return;
        }
        iLayout = i;
        SetHUDFromLayout(layouts[i]);
        // A man at exactly x = 0 is not counted as off side.
        nFieldersOnOffSide = layouts[i].positions.Skip(FirstFielder).Count(static p => p.X < 0);
        CountOutfielders(layouts[i]);
    }

    public void IncrementLayout(int step)
    {
        int i = iLayout + step;
        // Overshooting lands on the far end, not on a remainder: with five layouts, 4 + 3 gives 0,
        // and 0 - 1 gives 4.
        SetLayout(i >= layouts.Count ? 0 : i >= 0 ? i : layouts.Count - 1);
    }

    public void RandomLayout() => SetLayout(Rng.Range(0, layouts.Count));
    public int GetLayout() => iLayout;
    public int GetLayoutStopSingle() => OneOf(layoutsStopSingle);
    public int GetLayoutStopBoundary() => OneOf(layoutsStopBoundary);
    /// <summary>
    /// Only returns an index, without applying it; 0, the first layout, when none has the wanted
    /// bit.
    /// </summary>
    private static int OneOf(List<int> among) => among.Count == 0 ? 0 : among[Rng.Range(0, among.Count)];

    /// <summary>The seven places as the settings hold them.</summary>
    public static Json LayoutToJsonArray(Layout layout)
    {
        var places = Json.NewArray();
        foreach (var p in layout.positions.AsSpan(FirstFielder))
        {
            var pair = Json.NewArray();
            // Rounds to at most two decimals, with a point whatever the culture: 12.346 becomes
            // 12.35.
            foreach (float v in (ReadOnlySpan<float>)[p.X, p.Y]) pair.Add(v.ToString(".##", CultureInfo.InvariantCulture));
            places.Add(pair);
        }
        return places;
    }

    public void OnNewDeliveryStart()
    {
        // Draws the layout again without counting anew, which SetLayout would refuse for the same
        // index.
        if (iLayout >= 0) SetHUDFromLayout(layouts[iLayout]);
    }

    // ---- power-ups

    public void SetBoosts(float reach, float speed)
    {
        (reachBoost, speedBoost) = (reach, speed);
        UpdateBoosterLabel();
    }

    /// <summary>
    /// Unlike SetBoosts, these setters leave the label as it is.
    /// </summary>
    public float ReachBoost { get => reachBoost; set => reachBoost = value; }
    public float SpeedBoost { get => speedBoost; set => speedBoost = value; }
    public float GetAIReflexBoost() => AIBoost(Reflex, reflexBoostMax);
    public float GetAISprintBoost() => AIBoost(Sprint, sprintBoostMax);
    public void UpdateBoostParams() { }

    private static Upgradable? Track(string key) => UpgradesService.Get() is { } s && s.HasUpradable(key) ? s.GetUpradable(key) : null;

    private static float AIBoost(string key, float most)
    {
        // A locked track gives 0 only while locked power-ups are barred; otherwise its value
        // counts all the same.
        if (Track(key) is not { } track || BowlingController.bLockedPowerupsUnusable && !track.IsUnlocked()) return 0;
        return BowlingController.AICanUsePowerupMaxLevel ? most : track.value;
    }

    // ---- asked

    public bool IsMoreOnOffSide() => nFieldersOnOffSide > 5;
    /// <summary>
    /// Of seven men, 0 to 3 on the off side means more on leg, 6 or 7 more on off; with 4 or 5 both
    /// answers are false.
    /// </summary>
    public bool IsMoreOnLegSide() => nFieldersOnOffSide < 4;
    public int MinOutfieldersShotDir => minOutFieldersShotDir;

    /// <summary>Each man far out guards one of four directions. The keeper counts, the bowler does not.</summary>
    private void CountOutfielders(Layout layout)
    {
        Array.Clear(outFieldShotDirDistribution);
        foreach (var p in layout.positions.AsSpan(1))
        {
            if (IsInFielder(p)) continue;
            int sector = (int)MathF.Floor(Util.AngleFull(Vector2.One, p) * 8 / MathF.PI);
            outFieldShotDirDistribution[sectorIndxToShotDir[Math.Clamp(sector, 0, 3)]]++;
        }
        // On a tie the lowest direction wins: counts 2, 0, 1, 0 give 1.
        minOutFieldersShotDir = Array.IndexOf(outFieldShotDirDistribution, outFieldShotDirDistribution.Min());
    }

    /// <summary>How many stand near and far in that direction.</summary>
    public float GetInOutFieldRatio(Vector2 dir, float coneDeg, out int nIn, out int nOut)
    {
        nIn = nOut = 0;
        if (iLayout < 0) return 1;
        foreach (var p in layouts[iLayout].positions.AsSpan(1))
        {
            // The cone is split evenly about dir: 30 degrees admits 15 to either side.
            if (Math.Abs(Util.AngleFull(dir, p)) > coneDeg * Mathx.Deg2Rad / 2) continue;
            if (IsInFielder(p)) nIn++;
            else nOut++;
        }
        return nOut > 0 ? nIn / nOut : nIn > 0 ? 1000 : 1;
    }

    public bool IsInFielder(Vector2 place) => Vector2.DistanceSquared(place, fieldCenter) <= INFIELD_RADIUS_SQ;
    /// <summary>
    /// Counts as the layout does, 0 being the bowler; a negative index or no layout gives false,
    /// but an index past the last place throws.
    /// </summary>
    public bool IsInFielder(int i) => i >= 0 && iLayout >= 0 && IsInFielder(layouts[iLayout].positions[i]);
    /// <summary>
    /// Height is ignored, and the edges belong to the pitch.
    /// </summary>
    public bool IsPositionOnPitch(Vector3 p) =>
        p.X >= pitchCornerMin.X && p.X <= pitchCornerMax.X && p.Z >= pitchCornerMin.Z && p.Z <= pitchCornerMax.Z;
    public static float GetGroundRadius() => GROUND_RADIUS;
    public static float GetGroundRadiusSq() => GROUND_RADIUS_SQ;
}
