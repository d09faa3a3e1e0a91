namespace DuridaRuvir;

public enum TextAlign { Left, Center, Right }

public enum Overflow
{
    /// <summary>The widget takes the size of its text.</summary>
    Resize,
    /// <summary>Shrinks to 80 % of the size, then wraps, to stay inside Width.</summary>
    Fit,
    /// <summary>Wraps at Width; the height follows.</summary>
    Wrap,
    /// <summary>
    /// Like Resize, but smaller where a line would be wider than the Width that was set. Breaks only where the text does.
    /// </summary>
    Shrink,
    /// <summary>One line, cut at Width.</summary>
    Clip,
}

/// <summary>
/// Text. Understands line breaks and inline colours: [rrggbb]...[-]. <see cref="PrintedSize"/> is right as soon as the text is set.
/// Setting an equal text costs nothing.
/// </summary>
public sealed partial class Label : Widget
{
    private char[] _text = [];
    private int _length;
    private string? _string = "";
    private float? _width, _height;

    public string Text
    {
        get => _string ??= new string(_text, 0, _length);
        set
        {
            SetText(value);
            _string = value;
        }
    }

    /// <summary>Sets the text from characters without making a string unless it changed.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        if (text.SequenceEqual(Letters)) return;
        if (_text.Length < text.Length) _text = new char[Math.Max(16, text.Length * 3 / 2)];
        text.CopyTo(_text);
        (_length, _string) = (text.Length, null);
        TextChanged();
    }

    /// <summary>The text, without making a string of it.</summary>
    public ReadOnlySpan<char> Letters => _text.AsSpan(0, _length);

    public void SetNumber(long value)
    {
        Span<char> digits = stackalloc char[24];
        value.TryFormat(digits, out int n, default, CultureInfo.InvariantCulture);
        SetText(digits[..n]);
    }

    public float Size { get; set { if (field != value) { field = value; TextChanged(); } } } = 20;
    public Face Face { get; set { if (field != value) { field = value; TextChanged(); } } } = Face.SemiBold;
    public bool Italic { get; set { if (field != value) { field = value; TextChanged(); } } }
    public TextAlign Align { get; set { if (field != value) { field = value; TextChanged(); } } }
    public Overflow Overflow { get; set { if (field != value) { field = value; TextChanged(); } } }
    /// <summary>Share of the size added between letters (-0.025 for screen words).</summary>
    public float Tracking { get; set { if (field != value) { field = value; TextChanged(); } } }
    /// <summary>Distance of lines as a share of the size.</summary>
    public float LineHeight { get; set { if (field != value) { field = value; TextChanged(); } } } = 1.2f;
    public int MaxLines { get; set { if (field != value) { field = value; TextChanged(); } } }
    /// <summary>Prints capitals whatever the text says.</summary>
    public bool Caps { get; set { if (field != value) { field = value; TextChanged(); } } }
    public Color OutlineColor { get; set { if (field != value) { field = value; Changed(); } } } = Color.Black;
    /// <summary>Canvas units; 0 for none.</summary>
    public float OutlineWidth { get; set { if (field != value) { field = value; Changed(); } } }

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

    /// <summary>Size of the printed text in canvas units.</summary>
    public Vector2 PrintedSize
    {
        get
        {
            LayOut(_inkScale);
            return _printed;
        }
    }

    /// <summary>The <see cref="Size"/>, or the smaller one that the text had to take.</summary>
    public float ShownSize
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
