/*
 * Checks the atlas that turns text into placed glyphs and keeps their pictures on pages. Most
 * tests shape a text first and then look at the glyphs' advances and offsets or ask for their
 * pictures. Those that need labels or resources run inside Fresh.Run.
 */
using DuridaRuvir;

namespace Tests;

public class LetterTests
{
    /// <summary>
    /// The test runner makes a new object for each case, so each begins with an atlas of its own
    /// and no page filled by another.
    /// </summary>
    private readonly InterfaceAtlas atlas = new(Path.Combine(AppContext.BaseDirectory, "Fonts", "Inter.bin"));

    private List<Glyph> Shape(string text, Face face, float size = 20, bool italic = false)
    {
        var glyphs = new List<Glyph>();
        atlas.Shape(text, face, italic, size, 0, glyphs);
        return glyphs;
    }

    [Theory]
    [InlineData(Face.Regular)]
    [InlineData(Face.Medium)]
    [InlineData(Face.SemiBold)]
    [InlineData(Face.Bold)]
    [InlineData(Face.ExtraBold)]
    [InlineData(Face.Black)]
    public void All_digits_are_equally_wide(Face face) =>
        Assert.Single(Shape("0123456789", face).Select(static g => g.Advance).Distinct());

    [Fact]
    public void Latin_Greek_and_Cyrillic_are_all_there()
    {
        foreach (var text in (string[])["Größe, ça va? Đặng", "Ελλάδα", "Россия, Україна"])
            Assert.DoesNotContain(Shape(text, Face.Bold), static g => g.Id == 0);
    }

    private sealed class SmileyFactAttribute : FactAttribute
    {
        public SmileyFactAttribute()
        {
            // Decided as the attribute is made: without a font family that has Emoji in its name
            // the test is skipped, not failed.
            if (!SkiaSharp.SKFontManager.Default.FontFamilies.Any(static f => f.Contains("Emoji"))) Skip = "This computer has no smileys.";
        }
    }

    [SmileyFact]
    public void Smileys_keep_their_colours_and_the_words_beside_them_their_own()
    {
        // Both texts give three glyphs and differ in the first only, so the space and the A can be
        // compared by index.
        var (smiley, plain) = (Shape("\U0001F600 A", Face.Bold, 40), Shape("A A", Face.Bold, 40));
        Assert.True(atlas.GlyphImage(smiley[0], out _)!.Value.OwnColors);
        Assert.False(atlas.GlyphImage(smiley[2], out _)!.Value.OwnColors);
        Assert.Equal((plain[1].Advance, plain[2].Advance), (smiley[1].Advance, smiley[2].Advance));
    }

    [Fact]
    public void Heavier_faces_cover_more_and_stand_equally_high()
    {
        var ink = new List<long>();
        var heights = new List<int>();
        foreach (var face in Enum.GetValues<Face>())
        {
            var picture = atlas.Picture("H", face, 100);
            // Every fourth byte is the opacity; their sum tells how much of the picture is
            // covered.
            ink.Add(picture.Pixels.Where(static (_, i) => i % 4 == 3).Sum(static a => (long)a));
            heights.Add(atlas.GlyphImage(Shape("H", face, 100)[0], out _)!.Value.Height);
        }
        // Enum.GetValues goes by rising value, so the faces must be declared from light to heavy.
        // Equal ink would pass.
        Assert.Equal(ink.Order(), ink);
        Assert.True(heights.Max() - heights.Min() <= 1);
    }

    [Fact]
    public void Letters_stand_on_whole_pixels_and_keep_their_spacing()
    {
        float pen = 0;
        foreach (var g in Shape("illustrious", Face.Medium, 15.3f))
        {
            Assert.Equal(MathF.Round(pen + g.Offset.X), pen + g.Offset.X, 0.001f);
            // Quarter is the part of a pixel that is drawn into the picture itself. The nearest
            // quarter is at most 0.125 away: a pen at 10.4 fits whole pixel 10 and quarter 2,
            // which is 0.1 too far right.
            Assert.InRange(pen + g.Offset.X + g.Quarter / 4f - pen, -0.13f, 0.13f);
            pen += g.Advance;
        }
    }

    [Fact]
    public void The_notices_carry_the_fonts_own_licence() => Fresh.Run(static () =>
    {
        Notices.Register(new FontShelf(Path.Combine(AppContext.BaseDirectory, "Fonts", "Inter.bin")));
        var text = Resources.Load<string>("Notices");
        Assert.Contains("Copyright", text);
        Assert.Contains("SIL Open Font License", text);
        Assert.Contains("https://", text);
    });

    [Fact]
    public void A_full_page_is_followed_by_another()
    {
        // Forty discs of different sizes, each with a picture of its own, are more than one page
        // holds.
        for (int i = 0; i < 40; i++) atlas.Disc(150 + i);
        Assert.True(atlas.PageCount > 1);
        // The size drawn last in the loop, asked for again; it is twice the radius wide.
        var last = atlas.Disc(189);
        Assert.Equal((378, 378), (last.Width, last.Height));

        // A window of another size starts afresh; texts that were shaped before still know their fonts.
        var shaped = Shape("Ä", Face.Black);
        var renewed = atlas.Renew();
        Assert.Equal(1, renewed.PageCount);
        Assert.NotNull(renewed.GlyphImage(shaped[0], out _));
    }

    /// <param name="text">Two lines.</param>
    /// <param name="least">From one base line to the next, in parts of the size.</param>
    [Theory]
    [InlineData("New high\nscore", 0.94f)]
    [InlineData("Münzmine\neröffnet", 1.02f)]
    [InlineData("Sem\nfôlego", 1.02f)]
    public void Accents_keep_a_titles_lines_apart(string text, float least) => Fresh.Run(() =>
    {
        TextTools.Atlas = new InterfaceAtlas(Path.Combine(AppContext.BaseDirectory, "Fonts", "Inter.bin"));
        var title = Scenes.Persistent.Add("Title").Add<Label>(l =>
            (l.Size, l.Face, l.Caps, l.LineHeight, l.Text) = (100, Face.Black, true, 0.94f, text));
        // The height of both lines in parts of the size, less one line of 0.94, leaves the step
        // between the base lines: 188 gives 0.94. Capitals with accents need a wider step.
        float apart = title.PrintedSize.Y / 100 - 0.94f;
        Assert.InRange(apart, least, least + 0.12f);
    });

    [Fact]
    public void What_a_match_draws_for_the_first_time_takes_no_memory() => Fresh.Run(static () =>
    {
        ArtRoom.Register();
        // The lambda is static and cannot reach the running test's atlas, so it makes its own.
        var test = new LetterTests();
        var letters = test.Shape("Goal 3", Face.Regular);
        letters.AddRange(test.Shape("Goal 3", Face.Black, italic: true));
        // The runtime itself takes memory for code that runs the first times.
        for (int size = 10; size < 20; size++) Draw(size);
        int first = Draw(20);
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Size 40 was not drawn before, so its pictures are new, yet nothing may be allocated on
        // this thread while they are made.
        int second = Draw(40);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Twice the size must be about twice as wide, which shows that new pictures were really
        // drawn.
        Assert.InRange(second, 2 * first - 30, 2 * first + 30);

        int Draw(float size)
        {
            int width = test.atlas.Art("icon/coin", size)!.Value.Width + test.atlas.Ring(size, 2).Width + test.atlas.Disc(size).Width;
            // Changes the size of glyphs already shaped, so that no shaping is measured. One
            // without a picture adds nothing to the width.
            foreach (var g in letters) width += test.atlas.GlyphImage(g with { Size = size }, out _)?.Width ?? 0;
            return width;
        }
    });
}
