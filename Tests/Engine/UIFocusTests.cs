/*
 * Checks where the keyboard and pad focus goes: between buttons, into and out of dialogs, through
 * scrolling lists and into text fields. The tests lay out canvases with `UIFixture`, press keys,
 * and read the result through `Focused`. In a menu where nothing is framed yet, the first arrow
 * key just shows the focus, so a test needs one press more than there are moves.
 */
using DuridaRuvir;
using static Tests.UIFixture;

namespace Tests;

public class UIFocusTests
{
    /// <summary>
    /// Joins the names of all focused buttons, so an empty string means no focus, and a second
    /// focused button would show up as a second name.
    /// </summary>
    private static string Focused(params Node[] canvases) =>
        string.Join(" ", canvases.SelectMany(static c => c.GetAllBelow<Button>()).Where(static b => b.HasFocus)
            .Select(static b => b.Node.Name));

    [Fact]
    public void Arrows_move_to_what_the_eye_expects_and_wrap_in_the_row() => Fresh.Run(() =>
    {
        // Focus has to move in a paused game as well.
        Time.TimeScale = 0;
        var menu = Canvas("Menu");
        // The main menu: three rows of two, one large button below, navigation along the foot.
        for (int row = 0; row < 3; row++)
        {
            Button(menu, "Turbo" + row, -58, 188 - row * 104, 140, 52);
            Button(menu, "Relax" + row, 98, 188 - row * 104, 140, 52);
        }
        Button(menu, "Again", -414, -144, 372, 72).FirstFocus = true;
        // Lays the row out from its left edge with gaps of 12. The widths differ, so the middles
        // do not line up with the buttons above: -532, -366.5, -184, -20 and 89.
        float x = -600;
        foreach (var (name, w) in new[] { ("Upgrades", 136f), ("Achievements", 171f), ("Leaderboards", 170f), ("Statistics", 134f),
            ("Info", 60f) })
        {
            Button(menu, name, x + w / 2, -294, w, 60);
            x += w + 12;
        }

        Fresh.Steps(2);
        Assert.Equal("", Focused(menu)); // the mouse points by itself
        var way = new List<string>();
        foreach (var key in new[] { Key.Down, Key.Down, Key.Right, Key.Right, Key.Up, Key.Right, Key.Up, Key.Up, Key.Left, Key.Up,
            Key.Left, Key.Down })
        {
            Press(key);
            way.Add(Focused(menu));
        }
        // The first key only shows where the focus is.
        Assert.Equal(["Again", "Achievements", "Leaderboards", "Statistics", "Turbo2", "Relax2", "Relax1", "Relax0", "Turbo0",
            "Statistics", "Leaderboards", "Turbo0"], way);

        Clicks.Clear();
        Press(Key.Enter);
        Assert.Equal(["Turbo0"], Clicks);
        Mouse(InputKind.Move, 500, 300);
        Fresh.Steps(1);
        Assert.Equal("", Focused(menu));
    });

    [Fact]
    public void A_dialog_takes_the_focus_to_its_first_button_and_gives_it_back() => Fresh.Run(() =>
    {
        var menu = Canvas("Menu");
        Button(menu, "Play", 0, 100).FirstFocus = true;
        Button(menu, "Quit", 0, 0);
        // The first press frames Play, the second moves on to Quit.
        Press(Key.PadDown);
        Press(Key.PadDown);
        Assert.Equal("Quit", Focused(menu));

        var dialog = Canvas("Dialog", 10);
        // Covers the whole menu and takes its clicks, which puts the buttons behind it out of
        // reach of the focus too.
        dialog.Add("Veil", n => n.Add<Box>(b => (b.Width, b.Height, b.TakesClicks) = (4000, 4000, true)));
        Button(dialog, "Yes", -60, 0);
        Button(dialog, "No", 60, 0).FirstFocus = true;
        Fresh.Steps(1);
        Assert.Equal("No", Focused(menu, dialog));
        foreach (var key in new[] { Key.Up, Key.Down, Key.Tab, Key.Left, Key.Right }) Press(key);
        Assert.Contains(Focused(menu, dialog), new[] { "Yes", "No" }); // never behind the veil

        // The menu must remember Quit, not fall back to its first button Play; the dialog, opened
        // again, starts at No once more.
        dialog.SetActive(false);
        Fresh.Steps(1);
        Assert.Equal("Quit", Focused(menu, dialog));
        dialog.SetActive(true);
        Fresh.Steps(1);
        Assert.Equal("No", Focused(menu, dialog));
    });

    [Fact]
    public void What_opens_under_a_fading_window_is_framed_when_that_has_gone_and_no_price_by_itself() => Fresh.Run(() =>
    {
        var card = Canvas("Card", 10);
        var window = card.Add("Window", n => n.Add<Box>(b => (b.Width, b.Height, b.TakesClicks) = (4000, 4000, true)));
        Button(window, "Go on", 0, 0);
        Press(Key.Down);
        // The window stays in place but its canvas no longer takes part, as while it fades out.
        // The offer below it may not be framed until the window is gone.
        card.Need<UICamera>().Enabled = false;
        var offer = Canvas("Offer");
        // `ByChoiceOnly` keeps the focus from landing here by itself, so Back gets it in the end
        // even though it is marked as the last to take it.
        Button(offer, "Price", 0, 100).ByChoiceOnly = true;
        Button(offer, "Back", 0, 0).LastToFocus = true;
        Fresh.Steps(8);
        Assert.Equal("", Focused(offer));
        window.SetActive(false);
        Fresh.Steps(4);
        Assert.Equal("Back", Focused(offer));
    });

    [Fact]
    public void The_focus_scrolls_a_list_and_leaves_a_button_that_goes_away() => Fresh.Run(() =>
    {
        var menu = Canvas("Menu");
        Node content = null!;
        menu.Add("List", n =>
        {
            n.Add<Panel>(p => p.Clip = new Rect(-100, -100, 200, 200));
            content = n.Add("Content");
            for (int i = 0; i < 10; i++) Button(content, "Row" + i, 0, 80 - i * 40);
            n.Add<DragPanel>();
        });
        // Nine presses make eight moves, since the first one only frames Row0.
        for (int i = 0; i < 9; i++) Press(Key.Down);
        Assert.Equal("Row8", Focused(menu));
        Fresh.Steps(120);
        // Row8 lies at 80 - 320 = -240 with its lower edge at -260, so the list must rise by 160
        // to bring that edge to the clip's at -100. At 200 the last row is fully in view, and
        // there is nothing more to scroll.
        Assert.InRange(content.LocalPosition.Y, 160, 200);

        content.Find("Row8")!.SetActive(false);
        Fresh.Steps(1);
        Assert.Contains(Focused(menu), new[] { "Row7", "Row9" });
    });

    [Fact]
    public void Rows_made_anew_keep_focus_view_and_drag() => Fresh.Run(() =>
    {
        var menu = Canvas("Menu");
        Button(menu, "Close", 0, -130);
        Node content = null!;
        menu.Add("List", n =>
        {
            n.Add<Panel>(p => p.Clip = new Rect(-100, -100, 200, 200));
            content = n.Add("Content", c => c.Add<Table>(t => (t.Vertical, t.Gap, t.Pivot) = (true, default, Pivot.Top)));
            content.LocalPosition = new Vector3(0, 100, 0);
            n.Add<DragPanel>(p => p.Content = content);
        });
        void Fill(int rows)
        {
            // The old rows go at once, before new ones with the same names are added. Focus can
            // therefore carry over only to a different button.
            foreach (var old in content.Children) old.DestroyNow();
            for (int i = 0; i < rows; i++) Button(content, "Row" + i, 0, 0);
        }
        Fill(20);
        Press(Key.Up);
        Press(Key.Up);
        while (Focused(menu) != "Row19") Press(Key.Down);
        Fresh.Steps(90);
        // Twenty rows of 40 are 800 high and the view shows 200, so the content can rise 600 above
        // its start at 100.
        Assert.Equal(700, content.LocalPosition.Y, 1f);
        Fill(20);
        Fresh.Steps(2);
        Assert.Equal("Row19", Focused(menu));
        // Row19 has no successor now, so the focus falls to the last row. The highest place
        // shrinks with the list: 100 + 400 - 200 = 300.
        Fill(10);
        Fresh.Steps(2);
        Assert.Equal(("Row9", 300f), (Focused(menu), MathF.Round(content.LocalPosition.Y)));

        Mouse(InputKind.Down, 0, 50);
        Mouse(InputKind.Move, 0, 20);
        Fresh.Steps(1);
        // Rows are replaced in the middle of a drag, with the button still down. Nine rows allow
        // 100 + 360 - 200 = 260 at most, and the drag goes on from there: the pointer moves
        // another 50 down, from 20 to -30, and the content follows.
        Fill(9);
        Fresh.Steps(1);
        Mouse(InputKind.Move, 0, -30);
        Fresh.Steps(1);
        Assert.Equal(260 - 50, content.LocalPosition.Y, 1f);
    });

    [Fact]
    public void The_pads_B_is_the_back_key_except_while_typing() => Fresh.Run(() =>
    {
        var menu = Canvas("Menu");
        // A text field brings its own button, which is given its size here and is what the pad's A
        // presses.
        var field = menu.Add("Name").Add<TextField>(f => f.Text = "Aino");
        (field.Node.Need<Button>().Width, field.Node.Need<Button>().Height) = (200, 40);
        Press(Key.PadB);
        Assert.True(Input.Released(Key.Escape));
        Press(Key.PadA);
        Assert.True(field.IsEditing);
        Press(Key.PadB);
        // While a text is edited, B ends the editing and is used up by that: no Escape may reach
        // the game in the same frame.
        Assert.False(field.IsEditing || Input.Released(Key.Escape));
    });
}
