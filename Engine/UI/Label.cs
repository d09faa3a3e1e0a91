namespace DuridaRuvir;

public sealed partial class Label
{
    private char[] _text = [];
    private int _length;
    private string? _string = "";
    private float? _width, _height;

    public partial string Text
    {
        get => _string ??= new string(_text, 0, _length);
        set => SetText(value);
    }

    public partial void SetText(ReadOnlySpan<char> text)
    {
        if (text.SequenceEqual(_text.AsSpan(0, _length))) return;
        if (_text.Length < text.Length) _text = new char[Math.Max(16, text.Length * 3 / 2)];
        text.CopyTo(_text);
        (_length, _string) = (text.Length, null);
        TextChanged();
    }

    public partial void SetNumber(long value)
    {
        Span<char> digits = stackalloc char[24];
        value.TryFormat(digits, out int n, default, CultureInfo.InvariantCulture);
        SetText(digits[..n]);
    }

    public partial float Size { get; set { if (field != value) { field = value; TextChanged(); } } } = 20;
    public partial Face Face { get; set { if (field != value) { field = value; TextChanged(); } } } = Face.SemiBold;
    public partial bool Italic { get; set { if (field != value) { field = value; TextChanged(); } } }
    public partial TextAlign Align { get; set { if (field != value) { field = value; TextChanged(); } } }
    public partial Overflow Overflow { get; set { if (field != value) { field = value; TextChanged(); } } }
    public partial float Tracking { get; set { if (field != value) { field = value; TextChanged(); } } }
    public partial float LineHeight { get; set { if (field != value) { field = value; TextChanged(); } } } = 1.2f;
    public partial int MaxLines { get; set { if (field != value) { field = value; TextChanged(); } } }
    public partial bool Caps { get; set { if (field != value) { field = value; TextChanged(); } } }
    public partial Color OutlineColor { get; set { if (field != value) { field = value; Changed(); } } } = Color.Black;
    public partial float OutlineWidth { get; set { if (field != value) { field = value; Changed(); } } }

    /// <summary>As wide as the text, unless <see cref="Overflow"/> holds it to a width.</summary>
    public override float Width
    {
        get => Overflow is Overflow.Resize or Overflow.Shrink ? PrintedSize.X : _width ?? 100;
        set { if (_width != value) { _width = value; TextChanged(); } }
    }

    /// <summary>Follows the lines unless it is set; then the text stands in its middle, as one does that had to shrink.</summary>
    public override float Height
    {
        get => Overflow == Overflow.Shrink ? PrintedSize.Y * Size / ShownSize
            : Overflow == Overflow.Resize || _height is null ? PrintedSize.Y
            : _height.Value;
        set { if (_height != value) { _height = value; Changed(); } }
    }

    public partial Vector2 PrintedSize
    {
        get
        {
            LayOut(_inkScale);
            return _printed;
        }
    }

    public partial float ShownSize
    {
        get
        {
            LayOut(_inkScale);
            return _size;
        }
    }

    private void TextChanged()
    {
        _laidOutFor = -1;
        Changed();
    }
}
