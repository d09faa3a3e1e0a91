namespace DuridaRuvir;

public static partial class Prefs
{
    private static Dictionary<string, string> _values = [];
    private static bool _open, _dirty;
    private static readonly Lock Gate = new(), Writing = new();

    private static string FilePath => Path.Combine(Platform.DataFolder, "preferences.json");

    public static partial void Open()
    {
        lock (Gate)
        {
            _values = [];
            _dirty = false;
            _open = true;
            if (Platform.DataFolder.Length == 0 || Json.Parse(SafeFile.ReadText(FilePath)) is not { IsObject: true } doc) return;
            foreach (var key in doc.Keys) _values[key] = doc[key].AsText;
        }
    }

    private static string? Read(string key)
    {
        if (!_open) Open();
        lock (Gate) return _values.GetValueOrDefault(key);
    }

    private static void Store(string key, string value)
    {
        if (!_open) Open();
        lock (Gate)
        {
            if (_values.TryGetValue(key, out var old) && old == value) return;
            _values[key] = value;
            _dirty = true;
        }
    }

    public static partial int GetInt(string key, int fallback) =>
        Read(key) is { } s && int.TryParse(s, NumberStyles.Integer, CultureInfo.InvariantCulture, out int v) ? v : fallback;

    public static partial float GetFloat(string key, float fallback) =>
        Read(key) is { } s && float.TryParse(s, NumberStyles.Float, CultureInfo.InvariantCulture, out float v) ? v : fallback;

    public static partial string GetText(string key, string fallback) => Read(key) ?? fallback;
    public static partial void SetInt(string key, int value) => Store(key, value.ToString(CultureInfo.InvariantCulture));
    public static partial void SetFloat(string key, float value) => Store(key, value.ToString("R", CultureInfo.InvariantCulture));
    public static partial void SetText(string key, string value) => Store(key, value);
    public static partial bool Has(string key) => Read(key) is not null;

    public static partial void Delete(string key)
    {
        if (!_open) Open();
        lock (Gate) _dirty |= _values.Remove(key);
    }

    public static partial void DeleteAll()
    {
        if (!_open) Open();
        lock (Gate)
        {
            _dirty |= _values.Count > 0;
            _values.Clear();
        }
    }

    public static partial bool Flush()
    {
        lock (Writing) return Save();
    }

    private static bool Save()
    {
        string text;
        lock (Gate)
        {
            if (!_dirty || Platform.DataFolder.Length == 0) return true;
            var doc = Json.NewObject();
            foreach (var (key, value) in _values) doc[key] = value;
            text = doc.ToString();
            _dirty = false;
        }
        if (SafeFile.Write(FilePath, text)) return true;
        lock (Gate) _dirty = true;
        return false;
    }
}
