namespace DuridaRuvir;

/// <summary>
/// One player in a list. Lists travel as texts: the values of a line between commas, in the order of the projections in the settings.
/// </summary>
public sealed record ScoreLine(int Score, string Name, string Id)
{
    /// <summary>Its code; empty for none.</summary>
    public string Country { get; init; } = "";
    public int Level { get; init; }
    /// <summary>The code of the system on which it was played.</summary>
    public int Platform { get; init; }
    public bool IsFromPhone => Platform is 8 or 11;
    public int HeadStart { get; init; }
    public int Gold { get; init; }
    public int Silver { get; init; }
    public int Bronze { get; init; }

    /// <summary>Null for a line without a score or without a player.</summary>
    public static ScoreLine? Read(string line)
    {
        var values = line.Split(',');
        if (values.Length < 3 || values[2].Length == 0 || !int.TryParse(values[0], NumberStyles.Integer, CultureInfo.InvariantCulture,
            out int score)) return null;
        return new(score, values[1], values[2])
        {
            Country = values.Length > 3 && values[3] != "0" ? values[3] : "", Level = Number(4),
            Platform = Number(6), HeadStart = Number(7), Gold = Number(8), Silver = Number(9), Bronze = Number(10),
        };

        int Number(int i) =>
            i < values.Length && int.TryParse(values[i], NumberStyles.Integer, CultureInfo.InvariantCulture, out int n) ? n : 0;
    }

    /// <summary>
    /// The text of a line that came from outside. Nothing in a value can pass for a further column or for a colour.
    /// </summary>
    public static string Write(Json line, IEnumerable<string> attributes) =>
        string.Join(',', attributes.Select(a => Clean(line[a].AsText) is { Length: > 0 } value ? value : "0"));

    private static string Clean(string value) =>
        value.AsSpan().IndexOfAny(",[]\n\r") < 0 ? value : string.Concat(value.Where(static c => !",[]\n\r".Contains(c)));
}
