namespace DuridaRuvir;

/// <summary>
/// Small values that outlive the program, in one file of the data folder. A read sees the last write; a kill at any moment leaves the old or
/// the new file. Keys may be a single control character.
/// </summary>
public static partial class Prefs
{
    public static partial int GetInt(string key, int fallback = 0);
    public static partial float GetFloat(string key, float fallback = 0);
    public static partial string GetText(string key, string fallback = "");
    public static partial void SetInt(string key, int value);
    public static partial void SetFloat(string key, float value);
    public static partial void SetText(string key, string value);
    public static partial bool Has(string key);
    public static partial void Delete(string key);
    public static partial void DeleteAll();
    /// <summary>Writes to disk if anything changed; false when the disk refused (the values stay in memory and are tried again).</summary>
    public static partial bool Flush();
    /// <summary>Forgets what is in memory and reads the file of the data folder.</summary>
    public static partial void Open();
}

/// <summary>Files that survive a kill: temporary file, flush to disk, replace; the generation before is kept and read when the newest is damaged.</summary>
public static partial class SafeFile
{
    /// <summary>Told the file and the reason when the disk refuses a write, so that the player can be told. Comes on the thread that wrote.</summary>
    public static Action<string, string>? Refused { get; set; }
    /// <summary>False when the disk refused; the file is then as it was.</summary>
    public static partial bool Write(string path, ReadOnlySpan<byte> content);
    public static partial bool Write(string path, string text);
    /// <summary>The newest whole content, or null.</summary>
    public static partial byte[]? Read(string path);
    public static partial string? ReadText(string path);
    public static partial void Delete(string path);
}

/// <summary>
/// A JSON document. Member order is kept and a value keeps its text as written. A missing member chains as missing and reads as 0, "" or
/// false; reading never creates. "20" and 20 both read as a number. <see cref="ToString"/> is compact.
/// </summary>
public sealed partial class Json
{
    public static partial Json NewObject();
    public static partial Json NewArray();
    /// <summary>Null when the text is no JSON.</summary>
    public static partial Json? Parse(string? text);

    public partial bool IsMissing { get; }
    public partial bool IsObject { get; }
    public partial bool IsArray { get; }
    public partial bool IsValue { get; }
    public partial bool IsNull { get; }
    public partial int Count { get; }

    /// <summary>Member of an object. Setting adds or replaces; on anything else, a missing node too, the value is lost and the log says so.</summary>
    public partial Json this[string key] { get; set; }
    public partial Json this[int index] { get; set; }
    public partial bool Has(string key);
    /// <summary>The member that is an object, made new when it is missing or something else.</summary>
    public Json ObjectAt(string key)
    {
        if (!this[key].IsObject) this[key] = NewObject();
        return this[key];
    }
    public partial void Add(Json item);
    public partial void Remove(string key);
    public partial void RemoveAt(int index);
    public partial void Clear();
    public partial IReadOnlyList<string> Keys { get; }
    /// <summary>Items of an array, or member values of an object.</summary>
    public partial IReadOnlyList<Json> Items { get; }

    public partial string AsText { get; }
    public partial int AsInt { get; }
    public partial long AsLong { get; }
    public partial float AsFloat { get; }
    public partial double AsDouble { get; }
    public partial bool AsBool { get; }
    public partial Json Clone();

    public static implicit operator Json(string? v) => FromText(v);
    public static implicit operator Json(int v) => FromRaw(v.ToString(CultureInfo.InvariantCulture));
    public static implicit operator Json(long v) => FromRaw(v.ToString(CultureInfo.InvariantCulture));
    public static implicit operator Json(uint v) => FromRaw(v.ToString(CultureInfo.InvariantCulture));
    public static implicit operator Json(float v) => FromRaw(float.IsFinite(v) ? v.ToString("R", CultureInfo.InvariantCulture) : "0");
    public static implicit operator Json(double v) => FromRaw(double.IsFinite(v) ? v.ToString("R", CultureInfo.InvariantCulture) : "0");
    public static implicit operator Json(bool v) => FromRaw(v ? "true" : "false");
    private static partial Json FromText(string? v);
    private static partial Json FromRaw(string v);
}
