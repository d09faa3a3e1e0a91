/*
 * Checks how pointer, wheel and keys reach buttons, lists, boxes, sliders and text fields. The
 * tests build canvases with the fixture, push input events and step frames, since an event takes
 * effect only in a frame. Clicks is the fixture's shared list of the buttons that were heard, so a
 * test that counts in it clears it first; Click does a whole click at a place and answers with
 * what that one click left there. Places are units from the middle of the window, upwards
 * positive.
 */
using DuridaRuvir;
using static Tests.UIFixture;

namespace Tests;

public class UIPointerTests
{
    [Fact]
    public void A_click_reaches_the_topmost_thing_under_the_pointer_and_nothing_else() => Fresh.Run(() =>
    {
        Time.TimeScale = 0; // screens are open while the match stands still
        var menu = Canvas("Menu", 0);
        Button(menu, "Play", 0, 0);
        Button(menu, "Shop", 200, 0);
        Assert.Equal("Play", Click(0, 0));
        Assert.Equal("", Click(0, 60));

        // A dialog above covers where it has widgets; its buttons answer, its card swallows.
        var dialog = Canvas("Dialog", 10);
        var card = dialog.Add("Card", n => n.Add<Box>(b => (b.Width, b.Height) = (150, 150)));
        var yes = Button(card, "Yes", 0, 30);
        Assert.Equal("Yes", Click(0, 30));
        // The card reaches 75 each way, so this click ends on it and Play beneath hears nothing;
        // Shop at 200 lies beyond it.
        Assert.Equal("", Click(0, -10));
        Assert.Equal("Shop", Click(200, 0));

        // Without touch it answers nothing and still keeps what it covers.
        dialog.Need<UICamera>().Enabled = false;
        Assert.Equal("", Click(0, 30));
        Assert.Equal("", Click(0, 0));
        Assert.Equal("Shop", Click(200, 0));
        card.Need<Box>().ClickThrough = true;
        Assert.Equal("Play", Click(0, 0));

        // Shrunk to nothing, faded out or cut off: not there.
        dialog.Need<UICamera>().Enabled = true;
        // The card has let clicks through since the step above, so the empty answer also shows
        // that Play does not reach up to 30.
        yes.Node.LocalScale = Vector3.Zero;
        Assert.Equal("", Click(0, 30));
        yes.Node.LocalScale = Vector3.One;
        // The clip ends at -75 + 90 = 15, below the click at 30.
        card.Add<Panel>(p => p.Clip = new Rect(-75, -75, 150, 90));
        Assert.Equal("", Click(0, 30));
        dialog.SetActive(false);
        Assert.Equal("Play", Click(0, 0));
    });

    [Fact]
    public void A_button_shows_its_press_and_takes_no_click_twice() => Fresh.Run(() =>
    {
        var menu = Canvas("Menu");
        var play = Button(menu, "Play", 0, 0);
        var seen = new List<ButtonState>();
        play.Look = b => seen.Add(b.State);
        Clicks.Clear();

        Mouse(InputKind.Move, 0, 0);
        Fresh.Steps(1);
        Mouse(InputKind.Down, 0, 0);
        Fresh.Steps(1);
        // Look hears each change of state, one a frame here; the click itself waits for the
        // release.
        Assert.Equal([ButtonState.Hover, ButtonState.Pressed], seen);
        Assert.Empty(Clicks);
        Mouse(InputKind.Up, 0, 0);
        Fresh.Steps(1);
        Assert.Single(Clicks);

        // Ten frames later it is the same click, sixteen frames later another.
        Fresh.Steps(9);
        Tap();
        Assert.Single(Clicks);
        // The refused tap does not start the wait again: the next one comes 6 frames after it, but
        // 16 after the click that counted.
        Fresh.Steps(5);
        Tap();
        Assert.Equal(2, Clicks.Count);

        // Slid off before letting go: changed their mind.
        Fresh.Steps(20);
        Mouse(InputKind.Down, 0, 0);
        Fresh.Steps(1);
        Mouse(InputKind.Up, 300, 0);
        Fresh.Steps(1);
        Assert.Equal(2, Clicks.Count);

        // A tap area counts at once; an off button never.
        play.OnPress = true;
        Mouse(InputKind.Down, 0, 0);
        Fresh.Steps(1);
        Assert.Equal(3, Clicks.Count);
        Mouse(InputKind.Up, 0, 0);
        Fresh.Steps(20);
        play.Interactable = false;
        // The look changes within the setter, before another frame is stepped.
        Assert.Equal(ButtonState.Disabled, seen[^1]);
        Assert.Equal("", Click(0, 0));

        // On a slow machine half a second is ten frames, and a double click can have one long frame in its middle.
        (play.OnPress, play.Interactable) = (false, true);
        Clicks.Clear();
        // Neither frames nor seconds decide alone. Ten frames of 1/20 s make half a second and
        // count, where ten short ones above did not; a single frame of 0.4 s does not count
        // either.
        Tap(1 / 20.0);
        for (int i = 0; i < 9; i++) World.Step(1 / 20.0);
        Tap(1 / 20.0);
        Assert.Equal(2, Clicks.Count);
        Tap(0.4);
        Assert.Equal(2, Clicks.Count);

        // Both events go into one frame, so a press shorter than a frame must count too.
        static void Tap(double frame = 1 / 60.0)
        {
            Mouse(InputKind.Down, 0, 0);
            Mouse(InputKind.Up, 0, 0);
            World.Step(frame);
        }
    });

    /// <summary>A page with a button at the same place comes some frames after the first click.</summary>
    [Theory]
    [InlineData(2, 12, 90, false)] // a double click on a wide button, not quite at the same place
    [InlineData(20, 26, 0, false)] // an impatient one, as the page comes
    [InlineData(2, 20, 0, true)]
    [InlineData(20, 34, 0, true)]
    [InlineData(2, 12, 180, true)] // beside the first button nothing else was meant
    public void Who_presses_at_once_means_what_stood_there_before(int comes, int pressed, float x, bool heard) => Fresh.Run(() =>
    {
        var old = Canvas("Old");
        Button(old, "Open", 0, 0, w: 240);
        var page = Canvas("Page", 1);
        // Open reaches 120 to either side and Buy 300, so 90 lies on both and 180 on Buy alone.
        // Where both lie, a press 6 or 10 frames after the page came is refused and one after 14
        // or 18 is heard; on Buy alone 10 are enough.
        Button(page, "Buy", 0, 0, w: 600);
        page.SetActive(false);
        Click(0, 0);
        Clicks.Clear();
        Fresh.Steps(comes);
        old.SetActive(false);
        page.SetActive(true);
        // Both numbers count from the first click, so only the rest is waited here.
        Fresh.Steps(pressed - comes);
        Mouse(InputKind.Down, x, 0);
        Mouse(InputKind.Up, x, 0);
        Fresh.Steps(1);
        Assert.Equal(heard ? ["Buy"] : [], Clicks);
    });

    /// <summary>
    /// Receives the button's message. OnPlay is private and is found by the name in Message; the
    /// pressed node comes along as its argument.
    /// </summary>
    private sealed class Menu : Component
    {
        public Node? Answered;
        private void OnPlay(Node button) => Answered = button;
    }

    [Fact]
    public void Its_message_finds_the_screen_above() => Fresh.Run(() =>
    {
        var root = Canvas("Root");
        var menu = root.Add<Menu>();
        // Column stands between the button and the menu and has nothing that answers, so the
        // message must climb past it.
        var play = Button(root.Add("Column"), "Play", 0, 0);
        play.Message = "OnPlay";
        // Whoever listens to all buttons finds done what the click was for.
        DuridaRuvir.Button.AnyClicked += b => Clicks.Add(menu.Answered == b.Node ? "after" : "before");
        // The deaf listener goes in front. A plain call of the delegate would end at its
        // exception, yet the next listener must still be heard, with the error only reported.
        DuridaRuvir.Button.AnyClicked = (static _ => throw new InvalidOperationException("deaf")) + DuridaRuvir.Button.AnyClicked;
        Assert.Equal("Play after", Click(0, 0));
        Assert.Contains("deaf", Fresh.TakeErrors().Single());
        Assert.Same(play.Node, menu.Answered);
        Assert.Same(play.Node, DuridaRuvir.Button.LastClicked);
    });

    [Fact]
    public void A_list_follows_the_drag_without_clicking_and_stays_in_bounds() => Fresh.Run(() =>
    {
        Time.TimeScale = 0;
        var menu = Canvas("Menu");
        Node content = null!;
        var list = menu.Add("List", n =>
        {
            n.Add<Panel>(p => p.Clip = new Rect(-100, -200, 200, 400));
            content = n.Add("Content");
            for (int i = 0; i < 20; i++) Button(content, "Row" + i, 0, 180 - i * 40);
            n.Add<DragPanel>();
        }).Need<DragPanel>();
        Clicks.Clear();

        // The press lands on Row7, at 180 - 280 = -100, and the release finds the same row again
        // at 50. Only the drag in between keeps this from being a click.
        Mouse(InputKind.Down, 0, -100);
        for (int y = -100; y <= 50; y += 25)
        {
            Mouse(InputKind.Move, 0, y);
            Fresh.Steps(1);
        }
        Assert.Equal(150, content.LocalPosition.Y, 1);
        Fresh.Steps(10); // held still, so that it is not thrown
        Mouse(InputKind.Up, 0, 50);
        Fresh.Steps(60);
        Assert.Equal(150, content.LocalPosition.Y, 1);
        Assert.Empty(Clicks);
        Assert.Equal("Row7", Click(0, 180 - 7 * 40 + 150));

        // Two notches move the list by 160, from 150 to 310.
        Input.Push(new InputEvent(InputKind.Wheel, Key.None, default, 0, Wheel: -2));
        Fresh.Steps(120);
        Assert.Equal(310, content.LocalPosition.Y, 1);

        list.SpringTo(new Vector2(0, 5000));
        Fresh.Steps(120);
        Assert.Equal(400, content.LocalPosition.Y, 1); // 800 of rows in a view of 400
        list.ScrollTo(content.Child(0));
        Fresh.Steps(120);
        Assert.Equal(0, content.LocalPosition.Y, 1);
    });

    [Fact]
    public void Boxes_sliders_and_fields_hold_what_the_player_sets() => Fresh.Run(() =>
    {
        var menu = Canvas("Menu");
        var told = new List<string>();
        var boxes = Enumerable.Range(0, 3).Select(i =>
        {
            var box = Button(menu, "Box" + i, i * 120, 0).Node.Add<CheckBox>(c => c.Group = 1);
            box.Changed = on => told.Add($"{i}{(on ? "+" : "-")}");
            return box;
        }).ToArray();
        boxes[1].SetWithoutNotify(true);
        Assert.Empty(told);
        // The box of the group that was on goes off first and tells so before the new one does.
        // The second click tells nothing more.
        Click(0, 0);
        Click(0, 0);
        Assert.Equal(["1-", "0+"], told);
        Assert.False(boxes[1].Checked);

        var slider = menu.Add("Slider").Add<Slider>(s => (s.Width, s.Steps) = (200, 10));
        slider.Node.LocalPosition = new Vector3(0, 100, 0);
        Fresh.Steps(1);
        // 64 of 200 is 0.32, which ten steps round to 0.3. The drag goes on outside the slider,
        // where 5000 is held at 1.
        Mouse(InputKind.Down, -100 + 64, 100);
        Fresh.Steps(1);
        Assert.Equal(0.3f, slider.Value);
        Mouse(InputKind.Move, 5000, 100);
        Mouse(InputKind.Up, 5000, 100);
        Fresh.Steps(1);
        Assert.Equal(1, slider.Value);

        var field = menu.Add("Name", n =>
        {
            n.LocalPosition = new Vector3(0, -100, 0);
            n.Add<Box>(b => (b.Width, b.Height) = (200, 40));
        }).Add<TextField>(f => (f.MaxLength, f.Text) = (5, "Ai"));
        Fresh.Steps(1);
        Click(0, -100);
        Assert.True(field.IsEditing);
        // Two of five letters are taken, so three of these six fit.
        Input.Push(new InputEvent(InputKind.Text, Key.None, default, 0, Text: "nooooo"));
        Fresh.Steps(1);
        Assert.Equal("Ainoo", field.Text);
        Press(Key.Backspace);
        string? sent = null;
        field.Submitted = t => sent = t;
        Press(Key.Enter);
        Assert.Equal("Aino", sent);
        Assert.False(field.IsEditing);
        Click(0, -100);
        // Escape gives back the text from before this editing, while Enter above kept what was
        // typed.
        Press(Key.Delete);
        Press(Key.Backspace);
        Press(Key.Escape);
        Assert.Equal("Aino", field.Text);
    });
}
