namespace DuridaRuvir;

// What the question mark explains in every mode.
public abstract partial class GMHUDPenaltyBase
{
    private CSHContent chanceHelp = null!;

    protected virtual void LayOutHelp(Node at, bool strikes)
    {
        chanceHelp = CSHButton.Build(at, lblGoalSelProb.Node.Parent!, 336, 34, ChanceOf(strikes), "cshChance", "Help/chance").content;
        CSHButton.Build(at, grid.highlightEdge.Node, 76, 0, "The ring", "cshRing", "Help/ring");
        CSHButton.Build(at, grid.best.Node, 0, 74, "The star", "cshStar", "Help/star");
        CSHButton.Build(at, rewCell.Node, 0, 74, "Cells that pay", "cshCells", "Help/cells");
    }
}
