namespace DuridaRuvir;

public sealed partial class Sprite
{
    public partial string Name { get; set { if (field != value) { field = value; Changed(); } } } = "";
    public partial bool Mirror { get; set { if (field != value) { field = value; Changed(); } } }
    public partial float Fill { get; set { if (field != value) { field = value; Changed(); } } } = 1;
    public partial bool FillVertical { get; set { if (field != value) { field = value; Changed(); } } }

    protected internal override void Draw(UIPainter painter) { }
}
