namespace DuridaRuvir;

/// <summary>A word of a review on its colour.</summary>
public sealed class DRSLabel : Component
{
    public Widget s = null!;
    public Label lbl = null!;

    public void Set(string text, Color color) => (s.Color, lbl.textLoc) = (color, BaseScreen.Loc(text));
}
