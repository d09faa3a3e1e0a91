namespace DuridaRuvir;

// The second sport has its own men and controls on the pitch. In a penalty mode nobody is there.
public sealed partial class Globals
{
    /// <summary>How far beside the stumps a ball is wide.</summary>
    public float WIDE_LEG = 0.53f, WIDE_OFF = 1.67f;

    public static Batsman? batsman;
    public static Bowler? bowler;
    public static BattingController? battingController;
    public static BowlingController? bowlingController;
    public static Fielding? fielding;
    public static Practice? practice;
    public static ReplayCamManager? replayCamManager;
    public static BallHomePlaneProjection? ballHomePlaneProj;
    /// <summary>Where a ball may arrive: upright before the batsman.</summary>
    public static Node? homePlaneRect;
    public static Panel? pnlDRS;
    public static Node? goReplay;

    /// <summary>They go with the match.</summary>
    private static void ForgetCricket()
    {
        (batsman, bowler, battingController, bowlingController, fielding, practice) = (null, null, null, null, null, null);
        (replayCamManager, ballHomePlaneProj, homePlaneRect, pnlDRS, goReplay) = (null, null, null, null, null);
    }

    public static void ShowReplayUI(bool show)
    {
        if (!goReplay.Exists()) return;
        goReplay.LocalScale = show ? Vector3.One : Vector3.Zero;
        InPlay.Hud.OnShowReplay(show);
    }

    public static bool IsReplayUIActive() => goReplay.Exists() && goReplay.LocalScale != Vector3.Zero;
}
