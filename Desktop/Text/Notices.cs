using System.Buffers.Binary;
using System.Text;

namespace DuridaRuvir;

/// <summary>
/// What the makers of the parts in use ask to be told: <c>Resources.Load&lt;string&gt;("Notices")</c>.
/// The fonts' own words are read from their files.
/// </summary>
internal static class Notices
{
    private const string Libraries = """
        This game is built on
        SDL (zlib licence) and its C# bindings by ppy (MIT licence)
        Silk.NET (MIT licence)
        Skia (BSD licence) and SkiaSharp (MIT licence)
        HarfBuzz and HarfBuzzSharp (MIT licence)
        .NET and its diagnostics client (MIT licence)
        TraceEvent (MIT licence)
        IdentityModel and its OidcClient by Duende (Apache licence 2.0: https://www.apache.org/licenses/LICENSE-2.0)
        """;

    /// <summary>Records of a font's name table: copyright, licence, and where the licence stands in full.</summary>
    private static readonly int[] Records = [0, 13, 14];

    public static void Register(FontShelf fonts) =>
        Resources.Provide(path => path == "Notices"
            ? Libraries + "\n\n" + string.Join("\n", OfFont(fonts.FaceOf(Face.Regular))) : null);

    private static IEnumerable<string> OfFont(Typeface typeface)
    {
        var table = typeface.Table("name");
        if (table.Length == 0) return [];
        var found = new SortedDictionary<int, string>();
        int count = Number(2), texts = Number(4);
        for (int i = 0; i < count; i++)
        {
            int record = 6 + 12 * i, platform = Number(record), id = Number(record + 6);
            // 3 is the platform that every font is written for, in UTF-16.
            if (platform != 3 || !Records.Contains(id)) continue;
            found.TryAdd(id, Encoding.BigEndianUnicode.GetString(table, texts + Number(record + 10), Number(record + 8)));
        }
        return found.Values;

        int Number(int at) => BinaryPrimitives.ReadUInt16BigEndian(table.AsSpan(at));
    }
}
