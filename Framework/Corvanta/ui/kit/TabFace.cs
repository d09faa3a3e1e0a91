namespace DuridaRuvir;

/// <summary>A tab's two looks: dark while closed, white while open.</summary>
public sealed class TabFace : Component
{
    private bool selected;
    public Button Button => Node.Need<Button>();

    public bool Selected
    {
        get => selected;
        set
        {
            if (selected == value) return;
            selected = value;
            var face = Node.Need<ButtonFace>();
            face.SetColors(value ? Palette.Chalk : Palette.Plate, value ? Palette.Ink : Palette.Chalk);
        }
    }
}
