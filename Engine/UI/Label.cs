namespace DuridaRuvir;

public sealed partial class Label
{
    public partial string Text { get; set { value ??= ""; if (field != value) { field = value; Changed(); } } } = "";
    public partial void SetText(ReadOnlySpan<char> text) { if (!text.SequenceEqual(Text)) Text = text.ToString(); }
    public partial void SetNumber(long value)
    {
        Span<char> digits = stackalloc char[24];
        value.TryFormat(digits, out int n, default, CultureInfo.InvariantCulture);
        SetText(digits[..n]);
    }
    public partial float Size { get; set { if (field != value) { field = value; Changed(); } } } = 20;
    public partial Face Face { get; set { if (field != value) { field = value; Changed(); } } } = Face.SemiBold;
    public partial bool Italic { get; set { if (field != value) { field = value; Changed(); } } }
    public partial TextAlign Align { get; set { if (field != value) { field = value; Changed(); } } }
    public partial Overflow Overflow { get; set { if (field != value) { field = value; Changed(); } } }
    public partial float Tracking { get; set { if (field != value) { field = value; Changed(); } } }
    public partial float LineHeight { get; set { if (field != value) { field = value; Changed(); } } } = 1.2f;
    public partial int MaxLines { get; set { if (field != value) { field = value; Changed(); } } }
    public partial bool Caps { get; set { if (field != value) { field = value; Changed(); } } }
    public partial Color OutlineColor { get; set { if (field != value) { field = value; Changed(); } } } = Color.Black;
    public partial float OutlineWidth { get; set { if (field != value) { field = value; Changed(); } } }
    public partial Vector2 PrintedSize => TextTools.Measure(Text, Face, Size, Italic, Tracking);
    protected internal override void Draw(UIPainter painter) { }
}
