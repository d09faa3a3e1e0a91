using System.Buffers;
using System.Text;

namespace DuridaRuvir;

/// <summary>
/// A JSON document. Member order is kept and a value keeps its text as written. A missing member chains as missing and reads as 0, "" or
/// false; reading never creates. "20" and 20 both read as a number. <see cref="ToString"/> is compact.
/// </summary>
public sealed class Json
{
    private enum Sort : byte { Missing, Null, Text, Raw, Array, Object }

    private static readonly Json Missing = new(Sort.Missing);

    private Sort _sort;
    private string? _text = "";
    /// <summary>A value that every save puts down anew has letters of its own; they become a text when somebody asks.</summary>
    private char[]? _letters;
    private int _length;
    private readonly List<Json>? _items;
    private readonly List<string>? _keys;
    private Dictionary<string, int>? _index; // only for large objects
    /// <summary>Values of the last filling, for the next.</summary>
    private Stack<Json>? _spare;

    private Json(Sort sort) => _sort = sort;
    private Json(Sort sort, string text) => (_sort, _text) = (sort, text);
    private Json(bool isObject)
    {
        _sort = isObject ? Sort.Object : Sort.Array;
        _items = [];
        if (isObject) _keys = [];
    }

    public static Json NewObject() => new(true);
    public static Json NewArray() => new(false);
    private static Json FromText(string? v) => new(Sort.Text, v ?? "");
    private static Json FromRaw(string v) => new(Sort.Raw, v);

    public static implicit operator Json(string? v) => FromText(v);
    public static implicit operator Json(int v) => FromRaw(v.ToString(CultureInfo.InvariantCulture));
    public static implicit operator Json(long v) => FromRaw(v.ToString(CultureInfo.InvariantCulture));
    public static implicit operator Json(uint v) => FromRaw(v.ToString(CultureInfo.InvariantCulture));
    public static implicit operator Json(float v) => FromRaw(float.IsFinite(v) ? v.ToString("R", CultureInfo.InvariantCulture) : "0");
    public static implicit operator Json(double v) => FromRaw(double.IsFinite(v) ? v.ToString("R", CultureInfo.InvariantCulture) : "0");
    public static implicit operator Json(bool v) => FromRaw(v ? "true" : "false");

    public bool IsMissing => _sort == Sort.Missing;
    public bool IsObject => _sort == Sort.Object;
    public bool IsArray => _sort == Sort.Array;
    public bool IsValue => _sort is Sort.Text or Sort.Raw;
    public bool IsNull => _sort == Sort.Null;
    public int Count => _items?.Count ?? 0;

    private int IndexOf(ReadOnlySpan<char> key)
    {
        if (_keys is null) return -1;
        if (_keys.Count < 12)
        {
            for (int i = 0; i < _keys.Count; i++)
                if (key.SequenceEqual(_keys[i])) return i;
            return -1;
        }
        if (_index is null)
        {
            // Whole before anybody sees it: a finished document may be read on several threads.
            var index = new Dictionary<string, int>(_keys.Count);
            for (int i = 0; i < _keys.Count; i++) index[_keys[i]] = i;
            _index = index;
        }
        return _index.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(key, out int at) ? at : -1;
    }

    /// <summary>The member that is an object, made new when it is missing or something else.</summary>
    public Json ObjectAt(string key)
    {
        if (!this[key].IsObject) this[key] = NewObject();
        return this[key];
    }

    /// <summary>
    /// Member of an object. Setting adds or replaces; on anything else, a missing node too, the value is lost and the log says so.
    /// </summary>
    public Json this[string key]
    {
        get => IndexOf(key) is >= 0 and var i ? _items![i] : Miss(key);
        set
        {
            if (_keys is null)
            {
                Log.Error($"'{key}' is lost: the node above it is no object");
                return;
            }
            value = Stored(value);
            int i = IndexOf(key);
            if (i >= 0) { _items![i] = value; return; }
            _keys.Add(key);
            _items!.Add(value);
            _index?.Add(key, _keys.Count - 1);
        }
    }

    /// <summary>The member whose key is part of a longer text.</summary>
    public Json At(ReadOnlySpan<char> key) => IndexOf(key) is >= 0 and var i ? _items![i] : Miss(key.ToString());

    /// <summary>
    /// Puts a value down in the place of the last one, which takes no memory from the second time on. For the one who keeps the whole
    /// document: a value that somebody took out of it before changes with it.
    /// </summary>
    internal void Put(string key, ReadOnlySpan<char> letters, bool isText)
    {
        var sort = isText ? Sort.Text : Sort.Raw;
        int i = IndexOf(key);
        if (i < 0 || _items![i] is not { _letters: not null } value || value._sort != sort)
            this[key] = value = Blank(sort, letters.Length);
        else if (letters.SequenceEqual(value._letters.AsSpan(0, value._length))) return;
        if (value._letters!.Length < letters.Length) value._letters = new char[letters.Length * 2];
        letters.CopyTo(value._letters);
        (value._length, value._text) = (letters.Length, null);
    }

    private Json Blank(Sort sort, int length)
    {
        // Where letters are lent, any value may get them.
        if (_spare is null || !_spare.TryPop(out var value))
            return new Json(sort) { _letters = new char[Math.Max(_spare is null ? 16 : 128, length)] };
        value._sort = sort;
        return value;
    }

    /// <summary>
    /// Empties an object that is filled again and again: what was put down in it lends its letters to the next filling.
    /// </summary>
    public void Refill()
    {
        _spare ??= [];
        foreach (var value in _items!)
            if (value._letters is not null) _spare.Push(value);
        Clear();
    }

    /// <summary>The same for a number.</summary>
    internal void Put<T>(string key, T number) where T : ISpanFormattable
    {
        Span<char> letters = stackalloc char[32];
        number.TryFormat(letters, out int length, default, CultureInfo.InvariantCulture);
        Put(key, letters[..length], isText: false);
    }

    /// <summary>
    /// Told, on the thread that asked, when an object is asked for a member that it lacks. <see cref="Has"/> asks in silence.
    /// </summary>
    public static Action<Json, string>? Missed { get; set; }

    private Json Miss(string key)
    {
        if (_keys is not null) Missed?.Invoke(this, key);
        return Missing;
    }

    public Json this[int index]
    {
        get => _items is not null && index >= 0 && index < _items.Count ? _items[index] : Missing;
        set { if (_items is not null && index >= 0 && index < _items.Count) _items[index] = Stored(value); }
    }

    public bool Has(string key) => IndexOf(key) >= 0;
    public void Add(Json item) { if (_sort == Sort.Array) _items!.Add(Stored(item)); }

    /// <summary>A missing value is written as null, so it is one.</summary>
    private static Json Stored(Json? v) => v is null || v.IsMissing ? new Json(Sort.Null) : v;

    public void Remove(string key)
    {
        int i = IndexOf(key);
        if (i >= 0) RemoveAt(i);
    }

    public void RemoveAt(int index)
    {
        if (_items is null || index < 0 || index >= _items.Count) return;
        _items.RemoveAt(index);
        _keys?.RemoveAt(index);
        _index = null;
    }

    public void Clear()
    {
        _items?.Clear();
        _keys?.Clear();
        _index = null;
    }

    public IReadOnlyList<string> Keys => _keys is null ? [] : _keys;
    /// <summary>Items of an array, or member values of an object.</summary>
    public IReadOnlyList<Json> Items => _items is null ? [] : _items;

    /// <summary>A value's text as written, null's too; "" for everything else.</summary>
    public string AsText => _sort == Sort.Null ? "null" : _text ??= new string(_letters!, 0, _length);
    public double AsDouble => double.TryParse(AsText, NumberStyles.Float, CultureInfo.InvariantCulture, out double v)
        && double.IsFinite(v) ? v : AsText is "true" ? 1 : 0;
    public float AsFloat => float.TryParse(AsText, NumberStyles.Float, CultureInfo.InvariantCulture, out float v) && float.IsFinite(v) ? v
        : (float)Math.Clamp(AsDouble, float.MinValue, float.MaxValue);
    public int AsInt => (int)Math.Clamp(AsLong, int.MinValue, int.MaxValue);

    public long AsLong =>
        long.TryParse(AsText, NumberStyles.AllowLeadingSign | NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite,
            CultureInfo.InvariantCulture, out long v) ? v
        : AsDouble is var d && Math.Abs(d) < 9e18 ? (long)d : d > 0 ? long.MaxValue : long.MinValue;

    public bool AsBool => AsText.Equals("true", StringComparison.OrdinalIgnoreCase) || AsDouble != 0;

    /// <summary>A copy with another object laid over it: objects member by member, anything else, lists too, as a whole.</summary>
    public Json Under(Json over)
    {
        if (!IsObject || !over.IsObject) return over.Clone();
        var both = Clone();
        foreach (var key in over.Keys) both[key] = both.Has(key) ? both[key].Under(over[key]) : over[key].Clone();
        return both;
    }

    public Json Clone()
    {
        if (_items is null) return _letters is null ? this : new Json(_sort, AsText); // other values never change
        var copy = new Json(_sort == Sort.Object);
        if (_keys is not null) copy._keys!.AddRange(_keys);
        foreach (var i in _items) copy._items!.Add(i.Clone());
        return copy;
    }

    // ---- writing

    public override string ToString()
    {
        var letters = new ArrayBufferWriter<char>(256);
        Write(letters);
        return new string(letters.WrittenSpan);
    }

    /// <summary>The same into letters that may be used again and again.</summary>
    public void Write(ArrayBufferWriter<char> to)
    {
        switch (_sort)
        {
            case Sort.Missing or Sort.Null: to.Write("null"); break;
            case Sort.Raw: to.Write(Letters); break;
            case Sort.Text: Quote(to, Letters); break;
            default:
                Write(to, _keys is null ? '[' : '{');
                for (int i = 0; i < _items!.Count; i++)
                {
                    if (i > 0) Write(to, ',');
                    if (_keys is not null)
                    {
                        Quote(to, _keys[i]);
                        Write(to, ':');
                    }
                    _items[i].Write(to);
                }
                Write(to, _keys is null ? ']' : '}');
                break;
        }
    }

    private ReadOnlySpan<char> Letters => _letters is null ? _text : _letters.AsSpan(0, _length);

    private static void Write(ArrayBufferWriter<char> to, char c)
    {
        to.GetSpan(1)[0] = c;
        to.Advance(1);
    }

    private static void Quote(ArrayBufferWriter<char> to, ReadOnlySpan<char> s)
    {
        Span<char> code = stackalloc char[4];
        int written = 0;
        Write(to, '"');
        for (int i = 0; i < s.Length; i++)
        {
            char c = s[i];
            if (c >= ' ' && c is not ('"' or '\\') && !char.IsSurrogate(c)) continue;
            if (char.IsHighSurrogate(c) && i + 1 < s.Length && char.IsLowSurrogate(s[i + 1]))
            {
                i++;
                continue;
            }
            to.Write(s[written..i]);
            written = i + 1;
            Write(to, '\\');
            switch (c)
            {
                case '"' or '\\': Write(to, c); break;
                case '\n': Write(to, 'n'); break;
                case '\r': Write(to, 'r'); break;
                case '\t': Write(to, 't'); break;
                default:
                    ((int)c).TryFormat(code, out _, "x4", CultureInfo.InvariantCulture);
                    Write(to, 'u');
                    to.Write(code);
                    break;
            }
        }
        to.Write(s[written..]);
        Write(to, '"');
    }

    // ---- reading

    private const int MaxDepth = 200;

    /// <summary>Null when the text is no JSON.</summary>
    public static Json? Parse(string? text)
    {
        if (text is null) return null;
        int at = text.StartsWith('\uFEFF') ? 1 : 0;
        var node = ReadNode(text, ref at, 0);
        if (node is null) return null;
        SkipBlank(text, ref at);
        return at == text.Length ? node : null;
    }

    private static void SkipBlank(string s, ref int at)
    {
        while (at < s.Length && s[at] is ' ' or '\n' or '\r' or '\t') at++;
    }

    private static Json? ReadNode(string s, ref int at, int depth)
    {
        SkipBlank(s, ref at);
        if (at >= s.Length || depth > MaxDepth) return null;
        char c = s[at];
        if (c == '"') return ReadText(s, ref at) is { } t ? new Json(Sort.Text, t) : null;
        if (c is '{' or '[')
        {
            bool isObject = c == '{';
            char end = isObject ? '}' : ']';
            var node = new Json(isObject);
            at++;
            SkipBlank(s, ref at);
            if (at < s.Length && s[at] == end) { at++; return node; }
            while (true)
            {
                string? key = null;
                if (isObject)
                {
                    SkipBlank(s, ref at);
                    if (at >= s.Length || s[at] != '"' || (key = ReadText(s, ref at)) is null) return null;
                    SkipBlank(s, ref at);
                    if (at >= s.Length || s[at++] != ':') return null;
                }
                if (ReadNode(s, ref at, depth + 1) is not { } item) return null;
                if (key is not null) node[key] = item;
                else node._items!.Add(item);
                SkipBlank(s, ref at);
                if (at >= s.Length) return null;
                char next = s[at++];
                if (next == end) return node;
                if (next != ',') return null;
            }
        }
        int start = at;
        while (at < s.Length && (char.IsAsciiLetterOrDigit(s[at]) || s[at] is '+' or '-' or '.')) at++;
        var raw = s.AsSpan(start, at - start);
        if (raw.SequenceEqual("null")) return new Json(Sort.Null);
        if (raw.SequenceEqual("true")) return new Json(Sort.Raw, "true");
        if (raw.SequenceEqual("false")) return new Json(Sort.Raw, "false");
        return raw.TrimStart('-') is [>= '0' and <= '9', ..]
            && double.TryParse(raw, NumberStyles.Float, CultureInfo.InvariantCulture, out _) ? new Json(Sort.Raw, raw.ToString()) : null;
    }

    private static string? ReadText(string s, ref int at)
    {
        int start = ++at;
        while (at < s.Length && s[at] != '"' && s[at] != '\\') at++;
        if (at >= s.Length) return null;
        if (s[at] == '"') return s.Substring(start, at++ - start);
        var sb = new StringBuilder().Append(s, start, at - start);
        while (at < s.Length)
        {
            char c = s[at++];
            if (c == '"') return sb.ToString();
            if (c != '\\') { sb.Append(c); continue; }
            if (at >= s.Length) return null;
            switch (s[at++])
            {
                case 'n': sb.Append('\n'); break;
                case 'r': sb.Append('\r'); break;
                case 't': sb.Append('\t'); break;
                case 'b': sb.Append('\b'); break;
                case 'f': sb.Append('\f'); break;
                case 'u':
                    if (at + 4 > s.Length || !ushort.TryParse(s.AsSpan(at, 4), NumberStyles.AllowHexSpecifier,
                        CultureInfo.InvariantCulture, out ushort u)) return null;
                    sb.Append((char)u);
                    at += 4;
                    break;
                case '"' or '\\' or '/': sb.Append(s[at - 1]); break;
                default: return null;
            }
        }
        return null;
    }
}
