namespace DuridaRuvir;

/// <summary>Runs over by over as bars, with a mark for each wicket.</summary>
public sealed class MatchStatsManhattan : Component
{
    /// <summary>The axis ends on a whole number of these.</summary>
    private const int Step = 5;
    private const float Nothing = 0.01f;

    /// <summary>Each makes one under the node it is given. A bar's first child grows with the runs.</summary>
    public Func<Node, Node> barTemplate = null!, wicketTemplate = null!, markTemplate = null!;
    public Grid grid = null!;

    public void Clear()
    {
        for (int i = grid.Node.ChildCount - 1; i >= 0; i--) grid.Node.Child(i).DestroyNow();
    }

    public void PopulateUI(Widget axisY, Label lblAxisY, IReadOnlyList<int> runs, IReadOnlyList<int> wickets)
    {
        Node.SetActive(true);
        Clear();
        int top = Math.Max(0, runs.DefaultIfEmpty().Max()), max = (top + Step - 1) / Step * Step;
        lblAxisY.Text = BaseScreen.LocNum(Math.Max(1, max));
        float unit = axisY.Node.LocalScale.Y / Math.Max(1, max);
        for (int i = 0; i < Math.Max(runs.Count, wickets.Count); i++)
        {
            var bar = barTemplate(grid.Node);
            var body = bar.Child(0);
            body.LocalScale = body.LocalScale with { Y = i < runs.Count && runs[i] >= 1 ? unit * runs[i] : Nothing };
            if (i >= wickets.Count || wickets[i] <= 0) continue;
            var marks = wicketTemplate(bar);
            for (int w = 0; w < wickets[i]; w++) markTemplate(marks);
            marks.Need<Grid>().Reposition();
        }
        grid.Reposition();
    }
}
