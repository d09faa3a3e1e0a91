/*
 * Checks how names typed by players come out on a label. The first test puts Letters in place of
 * the atlas; it notes each glyph when its image is asked for, so after a frame the record can be
 * compared with the name as seen from left to right. The second uses the plain Atlas and looks
 * only at the sizes that labels choose when they shrink their text. Both set TextTools.Atlas
 * before they make the label.
 */
using DuridaRuvir;
using static Tests.UIFixture;

namespace Tests;

/// <summary>Names as players of all countries type them, seen from the left.</summary>
public class NamesTests
{
    /// <summary>
    /// The first letter gives the direction of the whole name, and digits or brackets before it do
    /// not count: "3-1 [דן]" runs from the right, so the score ends up on that side, while "Max דן"
    /// runs from the left. Numbers keep their own order in both, and brackets are turned so that
    /// they still open and close. In the last row the codes in brackets must come out as plain
    /// letters.
    /// </summary>
    private static readonly (string Typed, string Seen)[] Names =
    [
        ("Max (x) 12", "Max (x) 12"),
        ("שלום", "םולש"),
        ("דן ברק", "קרב ןד"),
        ("שלום Max 12", "Max 12 םולש"),
        ("דן (אבג) 12", "12 (גבא) ןד"),
        ("Max (דן) 12", "Max (ןד) 12"),
        ("דן (a) 3-1", "3-1 (a) ןד"),
        ("3-1 [דן]", "[ןד] 3-1"),
        ("Max דן", "Max ןד"),
        ("[000000]Max[-]", "[000000]Max[-]"),
    ];

    [Fact]
    public void A_name_stands_as_its_readers_write_it() => Fresh.Run(static () =>
    {
        var letters = new Letters();
        TextTools.Atlas = letters;
        var label = Canvas("Menu").Add("Name").Add<Label>();
        foreach (var (typed, seen) in Names)
        {
            // Drops the glyphs of the name before; the frame below draws the new one and fills the
            // record again.
            letters.Seen.Clear();
            label.Text = Label.AsTyped(typed);
            Fresh.Steps();
            Assert.Equal(seen, letters.Seen.ToString());
        }
    });

    [Fact]
    public void Names_that_shrink_to_fit_share_a_few_sizes() => Fresh.Run(static () =>
    {
        TextTools.Atlas = new Atlas();
        var label = Canvas("Menu").Add("Name").Add<Label>(static l =>
            (l.Size, l.Overflow, l.Width, l.MaxLines) = (20, Overflow.Fit, 150, 1));
        var sizes = new HashSet<float>();
        for (int i = 1; i < 40; i++)
        {
            (label.Text, label.Width) = (new string('W', i), 150 + i / 7f);
            // The widths differ a little each time, from about 150 to 156, so an exact fit would
            // give almost every long name a size of its own. At least 3 sizes show that it does
            // shrink, at most 13 that it goes in steps.
            sizes.Add(label.ShownSize);
        }
        Assert.InRange(sizes.Count, 3, 13);
    });

    /// <summary>Gives words that read from the right with the blank behind them as they are seen, like the fonts do.</summary>
    private sealed class Letters : IAtlas
    {
        private readonly Atlas plain = new();
        /// <summary>In the order in which they were drawn.</summary>
        public System.Text.StringBuilder Seen { get; } = new();

        public int PageCount => 1;
        public AtlasPlace? Art(string path, float pixelHeight) => plain.Art(path, pixelHeight);
        public AtlasPlace Disc(float radiusPixels) => plain.Disc(radiusPixels);
        public AtlasPlace Ring(float radiusPixels, float thicknessPixels) => plain.Ring(radiusPixels, thicknessPixels);
        public (float Ascent, float Descent) Metrics(Face face) => plain.Metrics(face);
        public (float Up, float Down) Reach(in Glyph glyph) => plain.Reach(glyph);
        public bool CanDraw(string text) => true;

        public void Shape(ReadOnlySpan<char> text, Face face, bool italic, float pixelSize, float tracking, List<Glyph> into)
        {
            // The list may already hold glyphs of earlier pieces; only those added here may be
            // turned round. The indices below count on one glyph per character.
            int first = into.Count;
            plain.Shape(text, face, italic, pixelSize, tracking, into);
            for (int i = 0, end; i < text.Length; i = end)
            {
                // A run starts at a character from א upwards and goes on over blanks, but cannot
                // start with one. Reversed, "דן 12" gives the blank, ן and ד, then 12 as it was.
                for (end = i; end < text.Length && (text[end] >= 'א' || end > i && text[end] == ' ');) end++;
                into.Reverse(first + i, end - i);
                // Where no run starts, end equals i and nothing is reversed; without this step the
                // loop would stay there for ever.
                end = Math.Max(end, i + 1);
            }
        }

        public AtlasPlace? GlyphImage(in Glyph glyph, out Vector2 offset)
        {
            // Counts on the plain atlas using the character code as the id of its glyph.
            Seen.Append((char)glyph.Id);
            return plain.GlyphImage(glyph, out offset);
        }
    }
}
