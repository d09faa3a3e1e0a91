namespace DuridaRuvir;

/// <summary>
/// Lines are broken from one shaping of each paragraph; glyph images are fetched when the label is first drawn. Both are kept until
/// the text or its size in pixels changes.
/// </summary>
public sealed partial class Label
{
    private readonly record struct Line(int First, int Count, float Width);
    private readonly record struct Tint(int From, uint Rgb, bool Own);
    private readonly record struct Image(AtlasPlace Place, Vector2 At, uint Rgb, bool Own);

    private static char[] _plain = new char[256];
    private static readonly List<Glyph> Scratch = [];

    private List<Glyph> _glyphs = NoGlyphs;
    private List<Line> _lines = NoLines;
    private List<Tint> _tints = NoTints;
    private List<Image> _images = NoImages;
    private static readonly List<Glyph> NoGlyphs = [];
    private static readonly List<Line> NoLines = [];
    private static readonly List<Tint> NoTints = [];
    private static readonly List<Image> NoImages = [];

    private IAtlas? _laidOutWith;
    private float _laidOutFor = -1, _inkScale = 1, _size, _step, _pixels = 1;
    private int _ink;
    private bool _imagesDone;
    /// <summary>A word was too long for its line.</summary>
    private bool _isTorn;
    private Vector2 _printed;

    /// <summary>Breaks the text into lines for a scale of its node, if that is not done yet.</summary>
    private void LayOut(float scale)
    {
        if (_laidOutFor == scale && _ink == TextTools.InkVersion && ReferenceEquals(_laidOutWith, TextTools.Atlas)) return;
        (_laidOutFor, _inkScale, _ink, _laidOutWith, _imagesDone) = (scale, scale, TextTools.InkVersion, TextTools.Atlas, false);
        _pixels = TextTools.InkPixels * scale;
        int length = ReadTags();
        ReadOrder(length);

        _size = Size;
        Break(length, float.MaxValue);
        float widest = Widest();
        switch (Overflow)
        {
            case Overflow.Wrap when widest > Width:
                Break(length, Width);
                break;
            case Overflow.Fit when widest > Width:
                // First smaller, down to 80 %, then in more lines; smaller still before a word is torn or the lines become too many.
                for (float share = Math.Max(0.8f, Width / widest); share > 0.4f; share -= 0.05f)
                {
                    _size = MathF.Max(1, MathF.Floor(Size * share / Step) * Step);
                    Break(length, share > 0.8f && Width / widest >= 0.8f ? float.MaxValue : Width);
                    if (Widest() <= Width + 0.01f && !_isTorn && (MaxLines == 0 || _lines.Count <= MaxLines)) break;
                }
                break;
            case Overflow.Shrink when _width is { } room && widest > room:
                for (float step = Step; Widest() > room && _size > 2 * step; Break(length, float.MaxValue))
                    _size = Math.Min(_size - step, MathF.Ceiling(_size * room / Widest() / step) * step);
                break;
            case Overflow.Clip:
                if (_lines.Count > 1) _lines.RemoveRange(1, _lines.Count - 1);
                if (Widest() > Width) Cut();
                break;
        }
        if (MaxLines > 0 && _lines.Count > MaxLines) _lines.RemoveRange(MaxLines, _lines.Count - MaxLines);
        var (apart, below) = ReachOfLines();
        _step = Math.Max(LineHeight * _size, apart);
        _printed = new Vector2(Widest(), LineHeight * _size + (_lines.Count - 1) * _step + below);
        if (_turns) foreach (var line in _lines) Turn(line);
    }

    private const float Air = 0.08f, Hangs = 0.1f;

    /// <summary>
    /// How far apart lines must be at least: an accent on a capital, or a sign above a letter, would run into the line before. And how far
    /// the signs of a title hang out below it, where a script has long ones.
    /// </summary>
    private (float Apart, float Below) ReachOfLines()
    {
        if (_lines.Count < 2 && !Caps || TextTools.Atlas is not { } atlas) return default;
        float apart = 0, before = 0;
        for (int n = 0; n < _lines.Count; n++)
        {
            float up = 0, down = 0;
            for (int i = _lines[n].First; i < _lines[n].First + _lines[n].Count; i++)
            {
                var reach = atlas.Reach(_glyphs[i]);
                (up, down) = (Math.Max(up, reach.Up), Math.Max(down, reach.Down));
            }
            if (n > 0) apart = Math.Max(apart, (before + up) / _pixels + Air * _size);
            before = down;
        }
        var (ascent, descent) = atlas.Metrics(Face);
        float below = before / _pixels - (LineHeight - ascent + descent) / 2 * _size;
        return (apart, Caps && below > Hangs * _size ? below : 0);
    }

    /// <summary>Letters are drawn anew for each size: texts that shrink share a few.</summary>
    private float Step => Size > 40 ? 2 : 1;

    private float Widest()
    {
        float w = 0;
        foreach (var l in _lines) w = Math.Max(w, l.Width);
        return w;
    }

    /// <summary>Takes colour marks out of the text and remembers where they stood.</summary>
    private int ReadTags()
    {
        if (_plain.Length < _length) _plain = new char[_length * 2];
        if (!ReferenceEquals(_tints, NoTints)) _tints.Clear();
        int n = 0;
        for (int i = 0; i < _length; i++)
        {
            char c = _text[i];
            if (c == '[')
            {
                var rest = _text.AsSpan(i, _length - i);
                if (rest.StartsWith("[-]")) { AddTint(new Tint(n, 0, false)); i += 2; continue; }
                if (rest.Length >= 8 && rest[7] == ']'
                    && uint.TryParse(rest.Slice(1, 6), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint rgb))
                {
                    AddTint(new Tint(n, (rgb & 255) << 16 | rgb & 0xFF00 | rgb >> 16, true));
                    i += 7;
                    continue;
                }
            }
            if (c is not ('\r' or Plain)) _plain[n++] = Caps ? Writing.Current.Capital(c) : c;
        }
        return n;

        void AddTint(Tint t)
        {
            if (ReferenceEquals(_tints, NoTints)) _tints = new List<Tint>(2);
            _tints.Add(t);
        }
    }

    /// <summary>Takes the memory for its letters now: for what first comes up, or becomes longer, while somebody plays.</summary>
    public void MakeRoom(int letters = 16)
    {
        letters = Math.Max(letters, _text.Length);
        Array.Resize(ref _text, letters);
        (_glyphs, _lines, _images) = (new List<Glyph>(letters), new List<Line>(4), new List<Image>(letters));
        _laidOutFor = -1;
        // A number comes to show every digit.
        if (!Letters.ContainsAnyInRange('A', 'z')) TextTools.Prepare("0123456789.%", Face, Italic, Size, Tracking);
    }

    private void Break(int length, float width)
    {
        if (ReferenceEquals(_glyphs, NoGlyphs)) (_glyphs, _lines) = (new List<Glyph>(Math.Max(4, length)), new List<Line>(1));
        _glyphs.Clear();
        _lines.Clear();
        _isTorn = false;
        if (length == 0) return;
        int start = 0;
        while (true)
        {
            int end = Array.IndexOf(_plain, '\n', start, length - start);
            if (end < 0) end = length;
            BreakParagraph(start, end, width);
            if (end >= length) break;
            start = end + 1;
        }
    }

    private void BreakParagraph(int start, int end, float width)
    {
        int first = _glyphs.Count;
        Shape(_plain.AsSpan(start, end - start), start);
        PutInOrder(first);
        float limit = width == float.MaxValue ? width : width * _pixels + 0.5f;
        float w = 0, atSpace = 0;
        int space = -1;
        for (int i = first; i < _glyphs.Count; i++)
        {
            bool blank = _plain[_glyphs[i].Cluster] == ' ';
            if (blank) (space, atSpace) = (i, w);
            w += _glyphs[i].Advance;
            if (w <= limit || blank || i == first) continue;
            // Break behind the last blank; a word longer than the line breaks inside.
            int stop = space >= 0 ? space : i, next = space >= 0 ? space + 1 : i;
            _isTorn |= space < 0;
            _lines.Add(new Line(first, stop - first, (space >= 0 ? atSpace : w - _glyphs[i].Advance) / _pixels));
            (first, space, w) = (next, -1, 0);
            i = next - 1;
        }
        _lines.Add(new Line(first, _glyphs.Count - first, w / _pixels));
    }

    private void Shape(ReadOnlySpan<char> text, int offset)
    {
        float size = _size * _pixels;
        if (TextTools.Atlas is not { } atlas)
        {
            for (int i = 0; i < text.Length; i++) _glyphs.Add(new Glyph(0, 0, size, size * (0.6f + Tracking), default, offset + i));
            return;
        }
        Scratch.Clear();
        atlas.Shape(text, Face, Italic, size, Tracking, Scratch);
        foreach (var g in Scratch) _glyphs.Add(g with { Cluster = g.Cluster + offset });
    }

    /// <summary>Ends the only line with three dots inside the width.</summary>
    private void Cut()
    {
        int dots = _glyphs.Count;
        Shape("…", 0);
        float room = Width * _pixels, w = 0;
        for (int i = dots; i < _glyphs.Count; i++) room -= _glyphs[i].Advance;
        int keep = 0, last = _lines[0].Count;
        while (keep < last && w + _glyphs[keep].Advance <= room) w += _glyphs[keep++].Advance;
        while (keep > 0 && _plain[_glyphs[keep - 1].Cluster] == ' ') w -= _glyphs[--keep].Advance;
        int count = _glyphs.Count - dots;
        byte level = _turns ? ReadingOrder.BaseOf(_plain.AsSpan(0, _glyphs[_lines[0].Count - 1].Cluster + 1)) : (byte)0;
        for (int i = 0; i < count; i++)
        {
            _glyphs[keep + i] = _glyphs[dots + i] with { Cluster = keep > 0 ? _glyphs[keep - 1].Cluster : 0, Level = level };
            w += _glyphs[keep + i].Advance;
        }
        _lines[0] = new Line(0, keep + count, w / _pixels);
    }
}
