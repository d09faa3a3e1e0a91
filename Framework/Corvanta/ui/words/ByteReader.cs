using System.Text;

namespace DuridaRuvir;

/// <summary>
/// Reads a language file: a line is <c>key #=# text</c>, with \n for a line break; lines that begin with // are comments.
/// </summary>
public sealed class ByteReader(byte[] bytes)
{
    private int offset = bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? Encoding.UTF8.Preamble.Length : 0;

    public bool canRead => offset < bytes.Length;

    /// <summary>The next line that is not empty, without control characters before it; null at the end.</summary>
    public string? ReadLine()
    {
        while (canRead && bytes[offset] < 0x20) offset++;
        if (!canRead) return null;
        var rest = bytes.AsSpan(offset);
        int length = rest.IndexOfAny((byte)'\n', (byte)'\r');
        if (length < 0) length = rest.Length;
        offset += length;
        return Encoding.UTF8.GetString(rest[..length]);
    }

    /// <summary>All texts by key. Of two lines with one key the later counts; lines that are not key and text are left out.</summary>
    public Dictionary<string, string> ReadDictionary()
    {
        var texts = new Dictionary<string, string>();
        while (ReadLine() is { } line)
        {
            if (line.StartsWith("//")) continue;
            var parts = line.Split(" #=# ", 2, StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length != 2 || string.IsNullOrWhiteSpace(parts[0]) || string.IsNullOrWhiteSpace(parts[1])) continue;
            texts[parts[0].Trim()] = parts[1].Trim().Replace("\\n", "\n");
        }
        return texts;
    }

    /// <summary>
    /// Puts the settings' own texts of a language over the file's;
    /// without a document, those of the settings in force. True when there were any.
    /// </summary>
    public static bool UpdateDictionary(Dictionary<string, string> texts, string language, Json? settings)
    {
        if (language.Length == 0 || AppSettingsService.GetJsonArr("Localization.strings", false, settings) is not { } entries)
            return false;
        bool any = false;
        foreach (var entry in entries.Items)
        {
            var (key, text) = (entry["key"].AsText, entry[language].AsText);
            if (key.Length == 0 || text.Length == 0) continue;
            texts[key] = text;
            any = true;
        }
        return any;
    }
}
