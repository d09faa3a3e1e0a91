namespace DuridaRuvir;

/// <summary>The pieces of a score board. Whoever shows one fills it.</summary>
public sealed class GameScore : Component
{
    public Label lblTopCC = null!, lblBottomCC = null!, lblTopRuns = null!, lblBottomRuns = null!, lblInn = null!,
        lblBallStrikeCount = null!;
    public Widget sprInnTop = null!, sprInnBottom = null!;
    public readonly List<Node> goBaseEmpty = [], goBaseFull = [], goOuts = [];
    public Table tblInn = null!;
}
