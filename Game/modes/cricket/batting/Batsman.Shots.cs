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

    /// <summary>The blade along the bat's own z axis, and which way its face looks along x.</summary>
    public const float BAT_Z_MIN = -0.512f, BAT_Z_MAX = 0.472f, batForwardAxisMultiplier = -1;
    public const float defenceBallTooHighThreshTINSP = 2.7f, SWEETSPOTDISTFRMBASE = 0.275f;

    /// <summary>By direction and loft; null where there is no stroke.</summary>
    public List<ShotData>?[,] shots = new List<ShotData>?[9, 2];
    /// <summary>Where the strokes of a cell can meet a ball: middle and half size.</summary>
    public readonly (Vector3 Center, Vector3 Extents)[,] shotBounds = new (Vector3, Vector3)[9, 2];
    /// <summary>By clip, the one that moves the bat which the ball meets.</summary>
    public readonly List<Clip?> animClipsBatMotion = new(32);
    public Animation? animCBatMotion;

    public ShotSel shotSel = new() { iDir = SHOT_DIR_LEAVEALONE };
    public short iShotSelectedAnim, iAnmIdle_Tap, iAnmIdle_Loop, iAnmIdle_HitPretend;
    /// <summary>No stroke of the chosen kind reaches the ball.</summary>
    public bool bNoContactPossible;

    public void LoadShotData() { }
    public void ReloadShotData() { }
    public short LoadAnimation(string animName, bool bLoadPropClip) => LoadAnimation(animName);
    public void AddShotData(int iDir, int iAerial, string shotName, string anmName, float strikeyTime, short offStraightLeg,
        short frontSqrBehind, short animIndx)
    { }

    /// <summary>The player's choice. A defence stays on the ground.</summary>
    public void SetSelectedShot(int iDir, int iAerial) =>
        shotSel = new ShotSel { iDir = iDir, iAerial = iDir == SHOT_DIR_DEFENSE ? 0 : iAerial };

    /// <summary>Finds the stroke of the chosen kind that meets the ball best.</summary>
    public void SelectShotAnim(bool bLogNoContactPossibleException) { }

    public bool IsPlayingDefense() => shotSel.iDir == SHOT_DIR_DEFENSE;
    public bool IsPlayingLeaveAlone() => shotSel.iDir == SHOT_DIR_LEAVEALONE;
    public static float GetSweetSpotDistFromBase() => SWEETSPOTDISTFRMBASE;
    public Matrix4x4 GetShotSelStrikeFrameBatTM() => Matrix4x4.Identity;
    public static void DebugDrawDirShots() { }
}
