namespace DuridaRuvir;

// What the question mark explains in every mode.
public abstract partial class GMHUDPenaltyBase
{
    private CSHContent chanceHelp = null!;

    protected virtual void LayOutHelp(Node at, bool strikes)
    {
        chanceHelp = (HelpTopic.Chance with { Title = ChanceOf(strikes) }).Mark(at, lblGoalSelProb.Node.Parent!, 336, 34).content;
        // On a corner of its cell, so that it never lies on a mark in the middle of another.
        HelpTopic.Ring.Mark(at, grid.highlightEdge.Node, 37, -37);
        HelpTopic.Star.Mark(at, grid.best.Node, 0, 74);
        HelpTopic.Cells.Mark(at, rewCell.Node, 0, 74);
    }
}
