namespace DuridaRuvir;

/// <summary>A tab's two looks: dark while closed, white while open.</summary>
public sealed class TabFace : Component
{
    private bool _selected;
    public Button Button => Node.Need<Button>();

    public bool Selected
    {
        get => _selected;
        set
        {
            if (_selected == value) return;
            _selected = value;
            var face = Node.Need<ButtonFace>();
            face.SetColors(value ? Palette.Chalk : Palette.Plate, value ? Palette.Ink : Palette.Chalk);
        }
    }
}
