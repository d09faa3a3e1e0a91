/*
 * Holds the building blocks of the user interface to their numbers: memory and drawing at rest,
 * centring, growth with the words, and colours when switched off. Each test sets an Atlas where
 * text is measured, builds its controls on a canvas or loads the gallery, and lets a step or two
 * pass so that the layout has run before it measures.
 */
using DuridaRuvir;
using static Tests.UIFixture;

namespace Tests;

public class KitTests
{
    [Fact]
    public void Every_page_of_the_kit_rests_without_memory_and_draws_in_few_runs() => Fresh.Run(() =>
    {
        TextTools.Atlas = new Atlas();
        Scenes.Load("KitGallery");
        // The number keys turn the pages. The steps after a press let the page finish building, so
        // that this is not counted as memory used at rest.
        for (var key = Key.D1; key <= Key.D7; key++)
        {
            Press(key);
            Fresh.Steps(60);
            // Services may do something once in a while; the page itself rests.
            Assert.Equal(0, Fresh.Allocated(static () => Fresh.Steps(100)));
            // The lower bound catches a page that draws next to nothing, which would rest very
            // cheaply.
            Assert.InRange(UIPainter.Shared.QuadCount, 50, 2000);
            Assert.InRange(UIPainter.Shared.Runs.Count, 1, 3);
        }
    });

    /// <summary>Whatever stood there first: a cap is as wide for one letter as for none.</summary>
    [Fact]
    public void A_letter_stands_in_the_middle_of_its_cap() => Fresh.Run(() =>
    {
        TextTools.Atlas = new Atlas();
        var cap = Canvas("Menu").KeyCap("B", Key.PadLB);
        var row = cap.Node.Find("Content")!;
        // Keyboard, pad and keyboard again, so that the way back is measured as well.
        foreach (var key in (Key[])[Key.Left, Key.PadLeft, Key.Left])
        {
            Press(key);
            Fresh.Steps(2);
            Assert.Equal(cap.Node.Need<Box>().Width / 2, row.LocalPosition.X + row.Need<Table>().ContentSize.X / 2);
        }
    });

    [Fact]
    public void A_button_grows_with_its_words_and_squeezes_them_where_its_width_is_fixed() => Fresh.Run(() =>
    {
        TextTools.Atlas = new Atlas();
        var at = Canvas("Menu");
        var row = at.Row(12);
        var play = row.Side("Play", "play", "OnPlay");
        var next = row.Side("Next", "next", "OnNext");
        var narrow = at.Button(ButtonKind.Sun, "Play", null, "OnPlay", w: 140);
        Fresh.Steps(2);
        float width = play.Width;
        // The four letters of Play are 9 wide each: 14 + 24 + 10 + 36 + 18 = 102. The neighbour
        // begins 12 further on, at 114.
        Assert.Equal(14 + 24 + 10 + 4 * 9 + 18, width);
        Assert.Equal(width + 12, next.Node.LocalPosition.X);

        Press(Key.Left);
        play.TakeFocus();
        Fresh.Steps(2);
        Assert.True(play.HasFocus);
        const string Long = "Weiterspielen lassen";
        foreach (var b in new[] { play, narrow }) b.Node.GetBelow<Label>()!.Text = Long;
        Fresh.Steps(2);
        // Twenty letters instead of four add 16 times 9, or 144.
        Assert.Equal(width + (Long.Length - 4) * 9, play.Width);
        // The frame of the focus grows with it.
        Assert.Equal(play.Width, play.Node.GetBelow<GoalFrame>()!.Width);
        Assert.Equal(play.Width + 12, next.Node.LocalPosition.X);
        Assert.Equal(140, narrow.Width);
        // First smaller, then on two lines; never out of the button.
        var words = narrow.Node.GetBelow<Label>()!;
        Assert.Equal(2 * 1.1f * 20, words.PrintedSize.Y, 0.1f);
        Assert.Equal(0.8f, narrow.Content().LocalScale.X, 0.01f);
        // The printed size is taken before scaling, so 0.8 turns it into the width on the button,
        // which must fit within 140 with room at the sides.
        Assert.InRange(words.PrintedSize.X * 0.8f, 80, 116);
        // Short words must undo both the shrinking and the second line.
        words.Text = "Play";
        Fresh.Steps(2);
        Assert.Equal((20, 1), (words.PrintedSize.Y, narrow.Content().LocalScale.X));
    });

    [Fact]
    public void Switching_a_button_off_greys_its_words_and_keeps_its_coins_bright() => Fresh.Run(() =>
    {
        var b = Canvas("Menu").Card(400, 200).Offer(ButtonKind.Sun, "coin", "400", "Play on", "OnPlay");
        Fresh.Steps(1);
        var words = b.Node.GetAllBelow<Label>();
        b.Interactable = false;
        // No step passes in between: the colour changes with the assignment itself.
        Assert.All(words, static l => Assert.Equal(Palette.OffText, l.Color));
        b.Interactable = true;
        Assert.All(words, static l => Assert.Equal(Palette.Ink, l.Color));
    });
}
