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
        .NET, Skia, SkiaSharp, HarfBuzz and HarfBuzzSharp (licences in the folder "Licences" beside the game)
        SDL (zlib licence) and its C# bindings: Copyright (c) 2024 ppy Pty Ltd (MIT licence)
        Silk.NET: .NET Foundation and Contributors (MIT licence)
        .NET's diagnostics client and TraceEvent: © Microsoft Corporation (MIT licence)
        IdentityModel and its OidcClient: Duende Software (Apache licence 2.0: https://www.apache.org/licenses/LICENSE-2.0)
        Avalonia.Fonts.Inter, which brings the font: Copyright 2013-2026 © The AvaloniaUI Project (MIT licence)
        The MIT licence: https://opensource.org/license/mit
        """;

    /// <summary>Records of a font's name table: copyright, licence, and where to find the full licence.</summary>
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
