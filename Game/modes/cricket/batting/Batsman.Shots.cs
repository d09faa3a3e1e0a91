namespace DuridaRuvir;

// His strokes, and which of them meets the ball that comes.
public sealed partial class Batsman
{
    public struct ShotSel
    {
        /// <summary>Direction, 1 for a lofted stroke, and its place among the strokes of both.</summary>
        public int iDir, iAerial, indx;
    }

    public const int SHOT_DIR_LEAVEALONE = 4, SHOT_DIR_DEFENSE = 7;
    public const string ANIM_PATH = "Animations/Batsman";
    private const string BAT_PATH = ANIM_PATH + "/MotionClips/", BAT_PREFIX = "d_Bat-";
    private const int Directions = 9, Columns = 7;

    /// <summary>The blade along the bat's own z axis, and which way its face looks along x.</summary>
    public const float BAT_Z_MIN = -0.512f, BAT_Z_MAX = 0.472f, batForwardAxisMultiplier = -1;
    public const float defenceBallTooHighThreshTINSP = 2.7f, SWEETSPOTDISTFRMBASE = 0.275f;

    /// <summary>By direction and loft; null where there is no stroke.</summary>
    public List<ShotData>?[,] shots = new List<ShotData>?[Directions, 2];
    /// <summary>Where the strokes of a cell can meet a ball: middle and half size.</summary>
    public readonly (Vector3 Center, Vector3 Extents)[,] shotBounds = new (Vector3, Vector3)[Directions, 2];
    /// <summary>By clip, the one that moves the bat which the ball meets.</summary>
    public readonly List<Clip?> animClipsBatMotion = new(32);
    public Animation? animCBatMotion;

    public ShotSel shotSel = new() { iDir = SHOT_DIR_LEAVEALONE };
    public short iShotSelectedAnim, iAnmIdle_Tap, iAnmIdle_Loop, iAnmIdle_HitPretend;
    /// <summary>No stroke of the chosen kind reaches the ball.</summary>
    public bool bNoContactPossible;

    // ---- the table

    public void LoadShotData()
    {
        shots = new List<ShotData>?[Directions, 2];
        for (int i = 0; i < shotBounds.Length; i++) shotBounds[i / 2, i % 2] = (Vector3.Zero, new Vector3(-1e22f));
        animCBatMotion ??= goBatMotion.GetBelow<Animation>(includeInactive: true) ?? goBatMotion.Add<Animation>();
        int number = 0;
        foreach (var line in (Resources.Text("Text/ShotData") ?? "").Split('\n'))
        {
            number++;
            if (line.Trim() is not { Length: > 0 } row || row[0] == '#') continue;
            if (!AddRow(row.Split(',', StringSplitOptions.TrimEntries)))
                UtilExt.GA_LogExceptionFormat("ShotData line {0} is no stroke: {1}", false, number, row);
        }
        iAnmIdle_Tap = LoadAnimation("Idle_TapLiftBat", true);
        iAnmIdle_Loop = LoadAnimation("Idle_Loop", true);
        iAnmIdle_HitPretend = LoadAnimation("Idle_HitPretend", true);
    }

    /// <summary>False for one that cannot be read. The others count.</summary>
    private bool AddRow(string[] row)
    {
        if (row.Length < Columns || !Util.TryParseInt(row[0], out int dir) || dir is < 0 or >= Directions
            || !Util.TryParseInt(row[1], out int aerial) || aerial is < 0 or > 1
            || !Util.TryParseFloat(row[4], out float frame) || frame < 0
            || !short.TryParse(row[5], CultureInfo.InvariantCulture, out short side)
            || !short.TryParse(row[6], CultureInfo.InvariantCulture, out short square)) return false;
        short clip = LoadAnimation(row[3], true);
        if (animC![row[3]] is null) return false;
        AddShotData(dir, aerial, row[2], row[3], frame / FramesASecond, side, square, clip);
        return true;
    }

    public void ReloadShotData()
    {
        (animC, animCBatMotion) = (Emptied(animC), Emptied(animCBatMotion));
        animNames.Clear();
        animClipsBatMotion.Clear();
        Reset();
        LoadShotData();
        StartBatting();

        // The same joints without clips.
        static Animation? Emptied(Animation? old)
        {
            if (!old.Exists()) return null;
            old.Destroy();
            return old.Node.Add<Animation>(a => (a.Joints, a.Halves) = (old.Joints, old.Halves));
        }
    }

    /// <param name="bLoadPropClip">With the way of the bat.</param>
    public short LoadAnimation(string animName, bool bLoadPropClip)
    {
        short i = LoadAnimation(animName);
        while (animClipsBatMotion.Count <= i) animClipsBatMotion.Add(null);
        if (bLoadPropClip && animClipsBatMotion[i] is null)
            animClipsBatMotion[i] = Resources.Load<Clip>(BAT_PATH + BAT_PREFIX + animName);
        return i;
    }

    /// <summary>Plays the stroke unseen up to its strike, and keeps where the bat is then.</summary>
    public void AddShotData(int iDir, int iAerial, string shotName, string anmName, float strikeyTime, short offStraightLeg,
        short frontSqrBehind, short animIndx)
    {
        var s = new ShotData
        {
            name = shotName, animID = animIndx, offStraightLeg = offStraightLeg, frontSqrBehind = frontSqrBehind, strikeTime = strikeyTime,
            strikeBatPrevTM = BatAt(strikeyTime - 0.001f), strikeBatTM = BatAt(strikeyTime),
            camSlowMo = (Node.Find("SlowMoCams/Cam" + shotName)
                ?? Node.Find(shotName.Contains("Aerial") ? "SlowMoCams/CamAerial" : "SlowMoCams/CamGrounded"))?.Get<Camera>(),
        };
        var (x, _, z, o) = Axes(s.strikeBatTM);
        var before = x * batForwardAxisMultiplier * Globals.inst.ballRad;
        s.strikeBallSegP1 = o + z * BAT_Z_MAX + before;
        s.strikeBallSegP2 = o + z * BAT_Z_MIN + before;
        (shots[iDir, iAerial] ??= []).Add(s);
        ref var box = ref shotBounds[iDir, iAerial];
        box = Grown(Grown(box, s.strikeBallSegP1), s.strikeBallSegP2);

        Matrix4x4 BatAt(float time)
        {
            animC!.Sample(anmName, time);
            return goBat.LocalToWorld;
        }

        static (Vector3, Vector3) Grown((Vector3 Center, Vector3 Extents) box, Vector3 by)
        {
            if (box.Extents.X < 0) return (by, Vector3.Zero);
            Vector3 min = Vector3.Min(box.Center - box.Extents, by), max = Vector3.Max(box.Center + box.Extents, by);
            return ((min + max) / 2, (max - min) / 2);
        }
    }

    /// <summary>The three axes of a bat, and its place.</summary>
    private static (Vector3 X, Vector3 Y, Vector3 Z, Vector3 Place) Axes(in Matrix4x4 m) =>
        (new(m.M11, m.M12, m.M13), new(m.M21, m.M22, m.M23), new(m.M31, m.M32, m.M33), m.Translation);

    // ---- the choice

    /// <summary>The player's choice. A defence stays on the ground.</summary>
    public void SetSelectedShot(int iDir, int iAerial) =>
        shotSel = new ShotSel { iDir = iDir, iAerial = iDir == SHOT_DIR_DEFENSE ? 0 : iAerial };

    /// <summary>Finds the stroke of the chosen kind that meets the ball best.</summary>
    public void SelectShotAnim(bool bLogNoContactPossibleException)
    {
        if (IsPlayingLeaveAlone())
        {
            iShotSelectedAnim = iAnmIdle_HitPretend;
            return;
        }
        var ball = InPlay.Ball;
        var (center, extents) = shotBounds[shotSel.iDir, shotSel.iAerial];
        ball.GetLocAndTimeAtXYplane(center.Z + extents.Z, out var far);
        ball.GetLocAndTimeAtXYplane(center.Z - extents.Z, out var near);
        float low = Math.Min(far.Y, near.Y), high = Math.Max(far.Y, near.Y), best = float.MaxValue, nearest = float.MaxValue;
        short other = iAnmIdle_HitPretend;
        bool found = false;
        var cell = shots[shotSel.iDir, shotSel.iAerial];
        for (int i = 0; i < cell?.Count; i++)
        {
            var s = cell[i];
            float a = s.strikeBallSegP1.Y, b = s.strikeBallSegP2.Y;
            if (Between(low, a, b) || Between(high, a, b) || Between(a, low, high) || Between(b, low, high))
            {
                if (!ball.IsShotContactPossible(s.strikeBallSegP1, s.strikeBallSegP2, out float off) || off >= best) continue;
                (best, found, iShotSelectedAnim, shotSel.indx) = (off, true, s.animID, i);
            }
            else if (MathF.Pow((low + high - a - b) / 2, 2) is var e && e < nearest) (nearest, other) = (e, s.animID);
        }
        if (found) return;
        bNoContactPossible = true;
        (iShotSelectedAnim, shotSel.indx) = (other, cell?.FindIndex(s => s.animID == other) is >= 0 and var i0 ? i0 : 0);
        if (bLogNoContactPossibleException && (!IsPlayingDefense() || far.Y < defenceBallTooHighThreshTINSP)
            && !InPlay.Bowling.IsPitchBall() && !ball.bPassedStumpsWithoutCollision)
            CallAfter(1.5f, reportNoContact ??= () => UtilExt.GA_LogException(
                Util.Format("None of the shots for this dir make contact. Auto:{0}, rData:{1}", autoMode, InPlay.Match.rData)));

        static bool Between(float v, float a, float b) => v > Math.Min(a, b) && v < Math.Max(a, b);
    }

    private Action? reportNoContact;

    /// <summary>The stroke that is chosen; none where he leaves the ball, or has no stroke of that kind.</summary>
    private ShotData? SelectedShot =>
        shots[shotSel.iDir, shotSel.iAerial] is { } cell && shotSel.indx < cell.Count ? cell[shotSel.indx] : null;

    public bool IsPlayingDefense() => shotSel.iDir == SHOT_DIR_DEFENSE;
    public bool IsPlayingLeaveAlone() => shotSel.iDir == SHOT_DIR_LEAVEALONE;
    public static float GetSweetSpotDistFromBase() => SWEETSPOTDISTFRMBASE;
    public Matrix4x4 GetShotSelStrikeFrameBatTM() => SelectedShot?.strikeBatTM ?? Matrix4x4.Identity;
    public static void DebugDrawDirShots() { }
}
