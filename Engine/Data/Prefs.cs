namespace DuridaRuvir;

/// <summary>
/// Small values that outlive the program, in one file of the data folder. A read sees the last write; a kill at any moment leaves the old
/// or the new file. Keys may be a single control character.
/// </summary>
public static class Prefs
{
    /// <summary>A number becomes a text when it is written or read: in a match some change with every kick.</summary>
    private readonly record struct Value(string? Text, double Number = 0)
    {
        public override string ToString() => Text ?? Number.ToString("R", CultureInfo.InvariantCulture);
    }

    private static Dictionary<string, Value> _values = [];
    private static bool _open, _dirty;
    private static readonly Lock Gate = new(), Writing = new();

    private static string FilePath => Path.Combine(Platform.DataFolder, "preferences.json");

    /// <summary>Forgets what is in memory and reads the file of the data folder.</summary>
    public static void Open()
    {
        lock (Gate)
        {
            _values = [];
            _dirty = false;
            _open = true;
            if (Platform.DataFolder.Length == 0) return;
            if (Json.Parse(SafeFile.ReadText(FilePath)) is not { IsObject: true } doc)
            {
                SafeFile.SetAside(FilePath);
                return;
            }
            foreach (var key in doc.Keys) _values[key] = new(doc[key].AsText);
        }
    }

    private static string? Read(string key)
    {
        if (!_open) Open();
        lock (Gate) return _values.TryGetValue(key, out var value) ? value.ToString() : null;
    }

    private static void Store(string key, Value value)
    {
        if (!_open) Open();
        lock (Gate)
        {
            if (_values.TryGetValue(key, out var old) && old == value) return;
            _values[key] = value;
            _dirty = true;
        }
    }

    public static int GetInt(string key, int fallback = 0) =>
        Read(key) is { } s && int.TryParse(s, NumberStyles.Integer, CultureInfo.InvariantCulture, out int v) ? v : fallback;

    public static float GetFloat(string key, float fallback = 0) =>
        Read(key) is { } s && float.TryParse(s, NumberStyles.Float, CultureInfo.InvariantCulture, out float v) ? v : fallback;

    public static string GetText(string key, string fallback = "") => Read(key) ?? fallback;
    public static void SetInt(string key, int value) => SetDouble(key, value);
    public static void SetFloat(string key, float value) => SetText(key, value.ToString("R", CultureInfo.InvariantCulture));
    public static void SetDouble(string key, double value) => Store(key, new(null, value));
    public static void SetText(string key, string value) => Store(key, new(value));
    public static bool Has(string key) => Read(key) is not null;

    public static void Delete(string key)
    {
        if (!_open) Open();
        lock (Gate) _dirty |= _values.Remove(key);
    }

    public static void DeleteAll()
    {
        if (!_open) Open();
        lock (Gate)
        {
            _dirty |= _values.Count > 0;
            _values.Clear();
        }
    }

    /// <summary>Writes to disk if anything changed; false when the disk refused (the values stay in memory and are tried again).</summary>
    public static bool Flush()
    {
        lock (Writing) return Save();
    }

    /// <summary>The same beside the frames, for values that change while somebody plays.</summary>
    public static void FlushLater() => Disk.Later(static () => Flush());

    private static bool Save()
    {
        string text;
        lock (Gate)
        {
            if (!_dirty || Platform.DataFolder.Length == 0) return true;
            var doc = Json.NewObject();
            foreach (var (key, value) in _values) doc[key] = value.ToString();
            text = doc.ToString();
            _dirty = false;
        }
        if (SafeFile.Write(FilePath, text)) return true;
        lock (Gate) _dirty = true;
        return false;
    }
}
