namespace DuridaRuvir;

/// <summary>Runs over by over as bars, with a mark for each wicket.</summary>
public sealed class MatchStatsManhattan : Component
{
    public Node barTemplate = null!, wicketTemplate = null!;
    public Grid grid = null!;

    public void Clear() { }
    public void PopulateUI(Widget axisY, Label lblAxisY, IReadOnlyList<int> runs, IReadOnlyList<int> wickets) { }
}
