/*
 * Turns a drag in the close view into a grid cell and the two chances that go with it.
 * OnBtnTapToPitch swaps the cameras and flies in; OnSwipeDrag moves the cursor and picks the cell;
 * OnSwipeMouseUp lets the ball drift wide if chance has it so, reports the cell and flies back.
 * EndPitching undoes it all and also serves Reset, from whatever point was reached. The world
 * position of a cell comes from homePlaneRectBounds, so InitPitching must have run first. While
 * mainCam is set, a close view is under way.
 */
namespace DuridaRuvir;

// Where the ball is to arrive: a cell of a grid before the batsman, chosen with a finger in a close view.
public sealed partial class BowlingHUD : SwipeController.Observer
{
    /// <summary>The field that counts is nine columns wide and twelve rows high; the grid goes on for two more on every side.</summary>
    public const int Columns = 13, Rows = 16, FirstCell = 97, MiddleColumn = 6;
    /// <summary>
    /// With 16 rows the middle falls between rows 7 and 8. FirstCell, 97 = 7 * 13 + 6, is therefore
    /// in the middle column but half a cell above the centre.
    /// </summary>
    public const float MiddleRow = 7.5f;
    private const int InnerColumns = 9, InnerRows = 12;

    public int iCellPitching = FirstCell;
    /// <summary>Percent chance that the ball goes wide of that cell, and that it is on target.</summary>
    public float ballProb, strikeProb;
    public float[] pipcBall = [], pipcStrike = [];
    public (Vector3 Min, Vector3 Max) homePlaneRectBounds;
    public float pitchingSwipeF = 1, pitchingBallErrDelay = 1, camTweenPeriod = 1;
    public bool camIgnoreTimescale = true;
    public Camera camPitching = null!;
    /// <summary>The chosen cell, the finger, and where the ball ends up; below one node that comes and goes with the close view.</summary>
    public Node transPitchingLoc = null!, transPitchingCursor = null!, transPitchingLocBall = null!, goPitchingLocError = null!;
    public UILabelWithBG lblwbgBallStrikeChance = null!;
    public SwipeController swipeController = null!;

    private readonly record struct View(Vector3 Place, Quaternion Turn, float Angle)
    {
        public static View Of(Camera c) => new(c.Node.Position, c.Node.Rotation, c.FieldOfView);
        public void Give(Camera c) => (c.Node.Position, c.Node.Rotation, c.FieldOfView) = (Place, Turn, Angle);
        public View Towards(in View to, float t) =>
            new(Vector3.Lerp(Place, to.Place, t), Quaternion.Slerp(Turn, to.Turn, t), Angle + (to.Angle - Angle) * t);
    }

    /// <summary>
    /// Read once from camPitching before anything moves it; the flights overwrite the camera
    /// itself, so this is the only record of where it belongs.
    /// </summary>
    private View close;
    /// <summary>The one that the close view stands in for.</summary>
    private Camera? mainCam;

    private void InitPitching()
    {
        swipeController.observer = this;
        close = View.Of(camPitching);
        if (Globals.homePlaneRect is not { } rect) return;
        var half = rect.LossyScale / 2;
        homePlaneRectBounds = (rect.Position - half, rect.Position + half);
    }

    private Vector3 Middle => (homePlaneRectBounds.Min + homePlaneRectBounds.Max) / 2;
    private Vector2 Cell
    {
        get
        {
            var size = homePlaneRectBounds.Max - homePlaneRectBounds.Min;
            // The bounds enclose only the inner 9 by 12 cells, so the size of a cell is taken from
            // those and not from Columns and Rows.
            return new Vector2(size.X / InnerColumns, size.Y / InnerRows);
        }
    }

    /// <summary>Middle of a cell in the world.</summary>
    public Vector3 CellToPitchPos(int cell)
    {
        var (row, column) = Math.DivRem(cell, Columns);
        // Subtracted, so columns count towards smaller X and rows towards smaller Y: cell 0 lies 6
        // cells up in X and 7.5 cells up in Y from the middle.
        return Middle - new Vector3((column - MiddleColumn) * Cell.X, (row - MiddleRow) * Cell.Y, 0);
    }

    /// <summary>Chosen, by the finger or by the computer.</summary>
    public void SelectPitchCell(int cell) => observer?.OnPitchCellSelected(CellToPitchPos(cell), cell);

    // ---- the close view

    public void OnBtnTapToPitch()
    {
        // mainCam doubles as the sign that the view is open, so a second press does nothing until
        // EndPitching has cleared it.
        if (mainCam is not null || Globals.GetGameCam() is not { } now) return;
        mainCam = now;
        transPitchingLocBall.SetActive(false);
        goPitchingLocError.SetActive(false);
        InPlay.Hud.ShowUndoDeliveryUI(false);
        InPlay.Hud.ShowAPMysteryBoxButton(false);
        pnlBowlingMeter.Enabled = pnlPitchPad.Enabled = false;
        Look(closely: true);
        transPitchingCursor.SetActive(true);
        transPitchingCursor.Position = transPitchingLoc.Position = CellToPitchPos(FirstCell);
        // No cell has this number, so the zero drag that follows gets past the check for an
        // unchanged cell and fills in the chances and the text for the first one.
        iCellPitching = -1;
        OnSwipeDrag(Vector3.Zero);
        Run(corTweenToPitchingCam());
    }

    private void Look(bool closely)
    {
        camPitching.Node.SetActive(closely);
        mainCam!.Node.SetActive(!closely);
        InPlay.Fielding.pnlFieldSettings.Enabled = !closely;
        transPitchingLoc.Parent!.SetActive(closely);
        BrandAdService.OnCameraChanged(closely ? camPitching : mainCam);
    }

    /// <summary>However far it had come.</summary>
    private void EndPitching()
    {
        // Reset comes here even when no close view was open; then there is no camera to hand back
        // to, and only the close one and the ring are switched off.
        if (mainCam.Exists()) Look(closely: false);
        else
        {
            camPitching.Node.SetActive(false);
            transPitchingLoc.Parent!.SetActive(false);
        }
        mainCam = null;
        close.Give(camPitching);
        pnlPitching.Enabled = swipeController.Enabled = false;
        swipeController.Reset();
    }

    private async Routine corTweenToPitchingCam()
    {
        // Swipes are accepted only after arrival, so the cell cannot change during the flight.
        await corFly(View.Of(mainCam!), close);
        pnlPitching.Enabled = swipeController.Enabled = true;
    }

    /// <summary>Nothing is loaded or saved on the way.</summary>
    private async Routine corFly(View from, View to)
    {
        HUDFPS.inst?.PerformanceCriticalSectionStart();
        // Unscaled time keeps the flight going while the game is slowed or paused. A period of 0
        // skips the loop and jumps straight to the end.
        for (float t = 0; t < camTweenPeriod; t += camIgnoreTimescale ? Time.UnscaledDeltaTime : Time.DeltaTime)
        {
            from.Towards(to, Tween.Curve(Ease.InOut, t / camTweenPeriod)).Give(camPitching);
            await Wait.NextFrame;
        }
        // The last step of the loop falls short of the period, so the exact end is set here.
        to.Give(camPitching);
        HUDFPS.inst?.PerformanceCriticalSectionEnd();
    }

    public void OnSwipeDrag(Vector3 delta)
    {
        var (middle, cell) = (Middle, Cell);
        var at = transPitchingCursor.Position - middle + new Vector3(delta.X, -delta.Y, 0) * pitchingSwipeF;
        // Keeps the cursor between the centres of the outermost cells, which also keeps the number
        // below within the grid.
        at.X = Math.Clamp(at.X, -MiddleColumn * cell.X, MiddleColumn * cell.X);
        at.Y = Math.Clamp(at.Y, -MiddleRow * cell.Y, MiddleRow * cell.Y);
        transPitchingCursor.Position = middle + at;
        // Adding 0.5 before cutting off rounds to the nearest cell; that works because the clamp
        // leaves nothing negative. A cursor 1.2 cells up in X and 0.5 up in Y gives column 5 and
        // row 7, which is cell 96.
        int chosen = (int)(MiddleColumn - at.X / cell.X + 0.5f) + Columns * (int)(MiddleRow - at.Y / cell.Y + 0.5f);
        if (chosen == iCellPitching) return;
        iCellPitching = chosen;
        transPitchingLoc.Position = CellToPitchPos(chosen);
        var far = transPitchingLoc.Position - middle;
        // The distance from the middle, measured against that of a corner cell of the inner field,
        // 4 columns and 6 rows out: 0 in the middle, 1 at that corner, more beyond it.
        float m = new Vector2(far.X, far.Y).Length() / (cell * new Vector2(4, 6)).Length();
        ballProb = Util.ComputeLinearPlusExpo(pipcBall, m);
        strikeProb = Util.ComputeLinearPlusExpo(pipcStrike, m);
        lblwbgBallStrikeChance.text = BaseScreen.LocNum(Util.FormatUI(
            BaseScreen.Loc("pitchingBallChance") + "\n" + BaseScreen.Loc("pitchingStrikeChance"), ballProb, strikeProb));
    }

    public void OnSwipeMouseUp()
    {
        if (!pnlPitching.Enabled) return;
        pnlPitching.Enabled = swipeController.Enabled = false;
        transPitchingCursor.SetActive(false);
        TutorialService.OnSwipedToPitch();
        Run(corTweenToMainCam());
    }

    public void OnTap() { }

    private async Routine corTweenToMainCam()
    {
        // A cell that is already in the Ball region is left as it is; there is nothing to spoil.
        if (Util.IsEventProbable(ballProb) && !InPlay.Bowling.IsCellInRegion(iCellPitching, ePitchRegions.Ball)) await corDrift();
        // After the drift, which may have replaced iCellPitching, and before the flight back, so
        // the observer hears of it while the close view is still up.
        SelectPitchCell(iCellPitching);
        await corFly(close, View.Of(mainCam!));
        InPlay.Hud.ShowAPMysteryBoxButton(true);
        pnlBowlingMeter.Enabled = true;
        // Only after the flight, which still needs mainCam for its destination.
        EndPitching();
        HighlightSwingDir(true);
        ShowSwingButtons(true);
    }

    /// <summary>The hand was not steady: further out, and wide.</summary>
    private async Routine corDrift()
    {
        // Measured from the chosen cell and not from the finger: half as far again from the
        // middle, then on to the nearest cell of the Ball region.
        transPitchingCursor.Position = Middle + (transPitchingLoc.Position - Middle) * 1.5f;
        iCellPitching = InPlay.Bowling.GetClosestPitchCell(transPitchingCursor.Position, ePitchRegions.Ball);
        goPitchingLocError.SetActive(true);
        SoundList.PlaySoundError();
        // The delay is split in two: first the error sign alone, then the spot where the ball
        // really goes.
        await Wait.Seconds(pitchingBallErrDelay / 2);
        transPitchingLocBall.SetActive(true);
        transPitchingLocBall.Position = CellToPitchPos(iCellPitching);
        await Wait.Seconds(pitchingBallErrDelay / 2);
    }
}
