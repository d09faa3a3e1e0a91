namespace DuridaRuvir;

// What the question mark explains in every mode.
public abstract partial class GMHUDPenaltyBase
{
    protected virtual void LayOutHelp(Node at, bool strikes)
    {
        CSHButton.Build(at, lblGoalSelProb.Node.Parent!, 336, 34, strikes ? "Aim" : "Reach", "cshChance", "Help/chance");
        CSHButton.Build(at, grid.highlightEdge.Node, 76, 0, "The ring", "cshRing", "Help/ring");
        CSHButton.Build(at, grid.best.Node, 0, 74, "The star", "cshStar", "Help/star");
        CSHButton.Build(at, rewCell.Node, 0, 74, "Cells that pay", "cshCells", "Help/cells");
    }
}
