namespace DuridaRuvir;

public sealed partial class Box
{
    public partial float Radius { get; set { if (field != value) { field = value; Changed(); } } }
    public partial bool RoundBottom { get; set { if (field != value) { field = value; Changed(); } } } = true;
    public partial float Border { get; set { if (field != value) { field = value; Changed(); } } }
    public partial Color BorderColor { get; set { if (field != value) { field = value; Changed(); } } } = Color.White;
    public partial float Base { get; set { if (field != value) { field = value; Changed(); } } }
    public partial Color BaseColor { get; set { if (field != value) { field = value; Changed(); } } } = Color.Black;
    public partial Color? GradientTo { get; set { if (field != value) { field = value; Changed(); } } }
    public partial bool GradientDown { get; set { if (field != value) { field = value; Changed(); } } }

    protected internal override void Draw(UIPainter painter) { }
}
