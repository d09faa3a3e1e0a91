namespace DuridaRuvir;

/// <summary>
/// The cells of the goal as the display draws over them: the highlight, the best cell and the reward. They lie exactly on the cells of the
/// scene, whatever the camera and the window.
/// </summary>
public sealed class GoalGrid : Component
{
    /// <summary>Drawn larger than a cell, so that the ring lies around it.</summary>
    private const float RingGap = 3, RingThick = 7, RingThickLast = 11, Inset = 2, FlickerSecs = 1f / 3, HitSecs = 0.22f;

    public Box highlight = null!, highlightEdge = null!, best = null!;
    public Sprite bestStar = null!;
    private bool flickers;
    private double flickerStart, hitAt = double.MinValue;

    public void Reset()
    {
        HideHighlight();
        Flicker(false);
        best.Node.SetActive(false);
    }

    public void HideHighlight() => highlightEdge.Node.LocalScale = Vector3.Zero;

    /// <summary>The ring stopped on the star: the tile jumps and flashes.</summary>
    public void Hit() => hitAt = Time.UnscaledTime;

    /// <summary>Puts a node in the middle of a cell and gives the size of the cell on the canvas.</summary>
    public Vector2 Place(Node node, int cell)
    {
        var cam = InPlay.Controller.GetMainCam();
        int column = cell % GoalCells.Columns, row = cell / GoalCells.Columns;
        var a = UICamera.FromWorld(cam, GoalCells.Corner(column, row));
        var b = UICamera.FromWorld(cam, GoalCells.Corner(column + 1, row + 1));
        node.Position = new Vector3((a.X + b.X) / 2, (a.Y + b.Y) / 2, 0);
        return new Vector2(Math.Abs(b.X - a.X), Math.Abs(b.Y - a.Y));
    }

    public void ShowBest(int cell)
    {
        best.Node.SetActive(true);
        var size = Place(best.Node, cell) - new Vector2(2 * Inset);
        (best.Width, best.Height) = (size.X, size.Y);
        bestStar.Width = bestStar.Height = size.X * 0.62f;
    }

    public void ShowHighlight(int cell, bool overBest)
    {
        highlightEdge.Node.LocalScale = Vector3.One;
        var size = Place(highlightEdge.Node, cell);
        SetRing(size, RingThick);
        highlight.Color = Color.White.WithAlpha(overBest ? 0 : 0.3f);
    }

    private void SetRing(Vector2 cell, float thick)
    {
        float outer = 2 * RingGap + thick;
        (highlight.Width, highlight.Height, highlight.Border) = (cell.X + outer, cell.Y + outer, thick);
        (highlightEdge.Width, highlightEdge.Height) = (cell.X + outer + 5, cell.Y + outer + 5);
        highlightEdge.Border = thick + 5;
    }

    /// <summary>The last pass: the ring swells three times a second.</summary>
    public void Flicker(bool on) => (flickers, flickerStart) = (on, Time.UnscaledTime);

    protected override void LateUpdate()
    {
        // Behind "Paused" it holds still: then the picture need not be drawn again.
        if (Time.TimeScale == 0) return;
        if (best.Node.ActiveInTree)
        {
            // It breathes; nothing else moves but the highlight.
            float s = 1.025f + 0.025f * MathF.Sin((float)(Time.UnscaledTime / 0.7 * 2 * Math.PI));
            float hit = Math.Clamp(1 - (float)(Time.UnscaledTime - hitAt) / HitSecs, 0, 1);
            s += 0.3f * MathF.Sin(MathF.PI * hit);
            best.Color = Color.Lerp(Palette.Sun, Color.White, hit);
            best.Node.LocalScale = new Vector3(s, s, 1);
        }
        if (!flickers) return;
        float t = (float)((Time.UnscaledTime - flickerStart) / FlickerSecs % 1);
        float thick = RingThick + (RingThickLast - RingThick) * (t < 0.5f ? 2 * t : 2 - 2 * t);
        var cell = new Vector2(highlight.Width - 2 * RingGap - highlight.Border, highlight.Height - 2 * RingGap - highlight.Border);
        SetRing(cell, thick);
    }
}
