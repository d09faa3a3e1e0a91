namespace DuridaRuvir;

/// <summary>Several whole numbers kept as one text, "3,0,12". What cannot be read counts 0, and the rest is read.</summary>
internal static class NumberText
{
    public static void Keep(this Ledger l, string key, int[] numbers) => l.Keep(key, Util.ListToCSV_int(numbers), v =>
    {
        var pieces = v.AsText.Split(',');
        for (int i = 0; i < numbers.Length; i++) numbers[i] = i < pieces.Length ? Number(pieces[i]) : 0;
    });

    /// <summary>A list of any length.</summary>
    public static void Keep(this Ledger l, string key, List<int> numbers) => l.Keep(key, Util.ListToCSV_int(numbers), v =>
    {
        numbers.Clear();
        if (v.AsText.Length > 0) numbers.AddRange(v.AsText.Split(',').Select(Number));
    });

    private static int Number(string piece) => int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out int n) ? n : 0;
}
