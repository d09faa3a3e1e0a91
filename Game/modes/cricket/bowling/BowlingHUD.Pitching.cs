namespace DuridaRuvir;

// Where the ball is to arrive: a cell of a grid before the batsman, chosen with a finger in a close view.
public sealed partial class BowlingHUD : SwipeController.Observer
{
    public const int Columns = 13, Rows = 16, FirstCell = 97;

    public int iCellPitching = FirstCell;
    /// <summary>Percent chance that the ball goes wide of that cell, and that it is on target.</summary>
    public float ballProb, strikeProb;
    public float[] pipcBall = [], pipcStrike = [];
    public (Vector3 Min, Vector3 Max) homePlaneRectBounds, homePlaneRectBoundsLocalSpc;
    public float pitchingSwipeF = 1, pitchingBallErrDelay = 1, camTweenPeriod = 1;
    public bool camIgnoreTimescale = true;
    public Camera camPitching = null!;
    public Node transPitchingLoc = null!, transPitchingCursor = null!, transPitchingLocBall = null!, goPitchingLocError = null!;
    public UILabelWithBG lblwbgBallStrikeChance = null!;
    public SwipeController swipeController = null!;

    /// <summary>Middle of a cell in the world.</summary>
    public Vector3 CellToPitchPos(int cell) => default;
    /// <summary>Chosen, by the finger or by the computer.</summary>
    public void SelectPitchCell(int cell) => observer?.OnPitchCellSelected(CellToPitchPos(cell), cell);

    public void OnBtnTapToPitch() { }
    public void OnSwipeDrag(Vector3 delta) { }
    public void OnSwipeMouseUp() { }
    public void OnTap() { }
}
