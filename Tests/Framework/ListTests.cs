/*
 * Runs a scrolling list frame by frame and checks what is drawn on the way, not just at the end.
 * All tests but the last build a Watched, which puts a 400 by 300 list with rows 50 high into a
 * window and hangs its own check on World.Draw. A wrong frame becomes a text in Faults, which a
 * test has to assert empty itself. Input is pushed, frames are stepped, and Scrolled, Focus and
 * Pressed tell what came of it. Pointer places count from the middle with y upwards, so the list
 * begins at y 150 and its fourth row covers 0 to -50.
 */
using DuridaRuvir;
using static Tests.UIFixture;

namespace Tests;

public class ListTests
{
    /// <summary>
    /// A record, so == compares name and points and not the object. Look finds the own row that
    /// way, and Rows(100) called twice gives equal items, which the press test counts on.
    /// </summary>
    private sealed record Row(string Name, int Points);

    private const float Width = 400, Height = 300, RowHeight = 50;

    private static Row[] Rows(int count) => [.. Enumerable.Range(0, count).Select(static i => new Row("Player " + i, i * 10))];

    /// <summary>A list in the middle of the window that is looked at whenever a frame is drawn.</summary>
    private sealed class Watched
    {
        public readonly ItemList<Row> List;
        public readonly Node Menu = Canvas("Menu");
        public readonly List<string> Faults = [], Pressed = [];
        public Row[] Items = [];
        public Row? Own;
        /// <summary>
        /// Height of the view as Look reckons it. It has to change together with List.SetHeight, or
        /// rows that came into view go unchecked and the scroll limit is wrong.
        /// </summary>
        public float Seen = Height;
        private readonly Node rows;
        private readonly int columns;

        public Watched(bool buttons, int columns = 1)
        {
            TextTools.Atlas ??= new Atlas();
            this.columns = columns;
            Button(Menu, "Close", 0, 300);
            var at = Menu.Add("At");
            at.LocalPosition = new Vector3(-Width / 2, Height / 2, 0);
            // The outer function builds a cell; the one it returns fills that cell, again and
            // again, with whichever item it has to show.
            List = at.List<Row>(Width, Height, RowHeight, columns: columns, cell: row =>
            {
                var name = row.Heading("");
                // Two columns make cells 200 wide, so number and button move to the left. The
                // button of the second column then starts at 200 + 130 = 330, just where it does
                // in a single column, and pointer x 160 hits it in both.
                var points = row.Number("", 20).At(columns > 1 ? 100 : 300, 0);
                var press = buttons ? row.Small("", "ball", "", 60).At(columns > 1 ? 130 : 330, 0) : null;
                // The item is read from UserData at the moment of the click. A name caught while
                // building would stay with the cell, which shows other items later.
                if (press is not null) press.Clicked = () => Pressed.Add(((Row)press.UserData!).Name);
                return (item, i) =>
                {
                    name.Text = item.Name;
                    points.SetNumber(item.Points);
                    // Points below 0 switch the button off; a test uses this to take it away from
                    // the row with the focus.
                    if (press is not null) press.Interactable = item.Points >= 0;
                };
            });
            rows = List.Rows;
            World.Draw = Look;
        }

        /// <summary>
        /// Items and Own are set before the list is told, so that the next drawn frame is measured
        /// by the new data.
        /// </summary>
        public void Show(Row[] items, Row? own = null)
        {
            (Items, Own) = (items, own);
            List.Show(items, own);
        }

        public float Scrolled => rows.LocalPosition.Y;

        /// <summary>Each item whose place is in view stands there, alone, with its own words.</summary>
        private void Look()
        {
            // Labels scaled to 0 count as hidden, and the prefix leaves out the numbers. Places
            // are turned into the list's own coordinates, so it does not matter where the list
            // stands in the window.
            var seen = List.Node.GetAllBelow<Label>().Where(static l => l.Node.LossyScale.X != 0 && l.Text.StartsWith("Player"))
                .Select(l => (l.Text, Place: List.Node.InverseTransformPoint(l.Node.Position))).ToArray();
            for (int i = 0; i < Items.Length; i++)
            {
                // Integer division gives the row: item 5 in two columns stands at x 200 and, with
                // Scrolled at 30, at y 30 - 2 * 50 = -70.
                float x = i % columns * (Width / columns), y = Scrolled - i / columns * RowHeight;
                // The own row stays in view: at 0 when scrolled past, and at 50 - 300 = -250 while
                // it is still further down.
                if (Items[i] == Own) y = Math.Clamp(y, RowHeight - Seen, 0);
                // A row that touches the view with its edge alone counts as outside.
                if (y <= -Seen || y - RowHeight >= 0) continue;
                // The own row may lie over another one at the same place. So the own item looks
                // for its own name alone, the others look for all names but that one, and each
                // must find exactly one label.
                var there = seen.Where(s => Math.Abs(s.Place.X - x) < 1 && Math.Abs(s.Place.Y - y) < 1).Select(static s => s.Text)
                    .Where(name => (Items[i] == Own) == (name == Own?.Name)).ToArray();
                if (there.Length != 1 || there[0] != Items[i].Name)
                    Fault($"'{string.Join(" and ", there)}' at {x}, {y} instead of {Items[i].Name}");
            }
            if (seen.Select(static s => s.Text).Distinct().Count() != seen.Length) Fault("an item stands there twice");
            // Rows are rounded up: 99 items in two columns make 50 rows and 2500 - 300 = 2200 to
            // scroll. Up to 60 beyond either end is let pass.
            float most = Math.Max(0, (Items.Length + columns - 1) / columns * RowHeight - Seen);
            if (Scrolled < -60 || Scrolled > most + 60) Fault($"scrolled to {Scrolled} of {most}");

            void Fault(string what) => Faults.Add($"frame {Time.FrameCount}: {what}");
        }

        /// <summary>
        /// The item's name if the button carries a Row, else the name of its node, such as Close;
        /// empty when no button in the window has the focus.
        /// </summary>
        public string Focus =>
            Menu.GetAllBelow<Button>().FirstOrDefault(static b => b.HasFocus) is { } b ? (b.UserData as Row)?.Name ?? b.Node.Name : "";
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void More_of_it_is_seen_in_a_higher_window_and_the_one_that_stays_still_does(int columns) => Fresh.Run(() =>
    {
        var s = new Watched(buttons: true, columns);
        var rows = Rows(100);
        s.Show(rows, columns == 1 ? rows[70] : null);
        foreach (float height in (ReadOnlySpan<float>)[Height, 900, Height, 1300])
        {
            s.Seen = height;
            s.List.SetHeight(height);
            Fresh.Steps(2);
            s.List.GoTo(rows[99]);
            Fresh.Steps(90);
            // In one column 100 items are 5000 high, so the ends are 4700, 4100, 4700 and 3700; in
            // two columns they are 2500 high.
            Assert.Equal(100 / columns * RowHeight - height, s.Scrolled, 1f);
        }
        // Looked at to its end, and then lower.
        s.Seen = Height;
        s.List.SetHeight(Height);
        Fresh.Steps(30);
        s.Show([.. rows.Reverse()], s.Own);
        Fresh.Steps(30);
        Assert.True(s.Faults.Count == 0, string.Join("\n", s.Faults.Take(20)));
    });

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 1)]
    [InlineData(true, 2)]
    public void A_list_lives_through_everything_that_can_happen_to_it(bool buttons, int columns) => Fresh.Run(() =>
    {
        var s = new Watched(buttons, columns);
        Fresh.Steps(2);
        s.Show(Rows(100));
        Fresh.Steps(2);

        // By keys: to the end and over it, back to the start.
        Press(Key.Down);
        Press(Key.Tab);
        while (s.Focus == "Close") Press(Key.Down);
        Assert.Equal("Player 0", s.Focus);
        for (int i = 0; i < 20; i++) Press(Key.Down);
        // Down goes to the next row, not to the next item: in two columns twenty presses lead from
        // 0 to 40.
        Assert.Equal("Player " + 20 * columns, s.Focus);
        Fresh.Steps(60);
        Press(Key.End);
        Fresh.Steps(90);
        Assert.Equal("Player 99", s.Focus);
        Assert.Equal(100 / columns * RowHeight - Height, s.Scrolled, 1f);

        // New data, fewer, turned round, in another order: the focus stays in the list, and the view in bounds.
        s.Show(Rows(100));
        Fresh.Steps(1);
        Assert.Equal("Player 99", s.Focus);
        // Player 99 is not in the shorter list, so the focus falls on the last item there is.
        s.Show(Rows(30));
        Fresh.Steps(1);
        Assert.Equal("Player 29", s.Focus);
        Assert.Equal(30 / columns * RowHeight - Height, s.Scrolled, 1f);
        // The focus keeps its place and not its item: at index 29 of the reversed list stands
        // Player 0.
        s.Show([.. s.Items.Reverse()]);
        Fresh.Steps(1);
        Assert.Equal("Player 0", s.Focus);
        s.Show([.. s.Items.OrderBy(static r => r.Name, StringComparer.Ordinal)]);
        Fresh.Steps(10);
        Assert.StartsWith("Player", s.Focus);
        // Emptied and filled again with no frame between, the list keeps the focus. Left empty for
        // two frames, as below, it gives it up to Close.
        s.Show([]);
        s.Show(Rows(3));
        Fresh.Steps(2);
        Assert.Equal("Player 2", s.Focus);
        s.Show([]);
        Fresh.Steps(2);
        Assert.Equal("Close", s.Focus);

        // A drag goes on over new data and over rows that are used again, and clicks nothing.
        s.Show(Rows(1000), s.Items.ElementAtOrDefault(0));
        // Sixty moves of 30 make the 1800 expected below. The pointer is over a row's button, if
        // there are any, so a drag taken for a click would show in Pressed.
        Mouse(InputKind.Down, 160, -100);
        for (int i = 1; i <= 60; i++)
        {
            Mouse(InputKind.Move, 160, -100 + i * 30);
            if (i % 7 == 0) s.Show([.. s.Items.Reverse()]);
            if (i == 30) s.Show(Rows(400));
            Fresh.Steps(1);
        }
        Assert.Equal(1800, s.Scrolled, 1f);

        // Thrown, it glides on and comes to rest; wheel against it.
        Mouse(InputKind.Up, 160, 1700);
        Fresh.Steps(10);
        // Ten more frames at the full 30 would end at 2100, so the upper bound allows no speeding
        // up.
        Assert.InRange(s.Scrolled, 1980, 2100);
        Fresh.Steps(300);
        float rest = s.Scrolled;
        Assert.InRange(rest, 2200, 2500);
        Mouse(InputKind.Move, 0, 0);
        Input.Push(new InputEvent(InputKind.Wheel, Key.None, default, 0, Wheel: 2));
        Fresh.Steps(90);
        // One notch of the wheel is 80 units, and a positive one goes back towards the start.
        Assert.Equal(rest - 160, s.Scrolled, 1f);
        Assert.Empty(s.Pressed);
        Assert.True(s.Faults.Count == 0, string.Join("\n", s.Faults.Take(20)));
    });

    [Fact]
    public void A_press_belongs_to_the_item_it_began_on() => Fresh.Run(() =>
    {
        var s = new Watched(buttons: true);
        s.Show(Rows(100));
        Fresh.Steps(2);
        Click(160, 130);
        Click(160, -20);
        Assert.Equal(["Player 0", "Player 3"], s.Pressed);

        // Between press and release the rows change places; then the same ones come anew.
        Fresh.Steps(20);
        Mouse(InputKind.Down, 160, -20);
        Fresh.Steps(1);
        // Player 96 now stands where Player 3 was pressed, and the release counts for neither.
        s.Show([.. s.Items.Reverse()]);
        Mouse(InputKind.Up, 160, -20);
        Fresh.Steps(20);
        Assert.Equal(2, s.Pressed.Count);
        Mouse(InputKind.Down, 160, -20);
        Fresh.Steps(1);
        // Equal items in new objects: the press has to outlive the change and go to Player 96.
        s.Show([.. Rows(100).Reverse()]);
        Mouse(InputKind.Up, 160, -20);
        Fresh.Steps(20);
        Assert.Equal("Player 96", s.Pressed[^1]);

        // Enter first brings back what was wheeled away.
        Press(Key.Down);
        Press(Key.Down);
        var focus = s.Focus;
        Fresh.Steps(60);
        float before = s.Scrolled;
        Input.Push(new InputEvent(InputKind.Wheel, Key.None, default, 0, Wheel: -20));
        Fresh.Steps(120);
        Assert.Equal(before + 1600, s.Scrolled, 1f);
        // This Enter scrolls the focused row back into view and presses nothing, so Pressed stays
        // at three. The next one presses.
        Press(Key.Enter);
        Fresh.Steps(120);
        Assert.Equal((3, focus), (s.Pressed.Count, s.Focus));
        Assert.InRange(s.Scrolled, 0, 250);
        Press(Key.Enter);
        Assert.Equal(focus, s.Pressed[^1]);

        // A row's button goes off: the focus goes to one in view.
        s.Show([.. s.Items.Select(r => r.Name == focus ? r with { Points = -1 } : r)]);
        Fresh.Steps(3);
        Assert.StartsWith("Player", s.Focus);
        Assert.True(s.Faults.Count == 0, string.Join("\n", s.Faults.Take(20)));
    });

    [Fact]
    public void Nothing_is_held_any_more_when_the_window_was_away() => Fresh.Run(() =>
    {
        var s = new Watched(buttons: true);
        s.Show(Rows(1000));
        Fresh.Steps(2);
        Mouse(InputKind.Down, 0, -100);
        Mouse(InputKind.Move, 0, 0);
        Fresh.Steps(10);
        World.SetFocus(false);
        World.SetFocus(true);
        // A drag still alive would follow this move and carry the list from 100 to 240.
        Mouse(InputKind.Move, 0, 140);
        Fresh.Steps(90);
        Assert.Equal(100, s.Scrolled, 1f);

        // Pressed in the very frame in which it went.
        Mouse(InputKind.Down, 0, 0);
        // No frame has passed since the press, so it must be dropped before any frame has dealt
        // with it.
        World.SetFocus(false);
        World.SetFocus(true);
        Mouse(InputKind.Move, 0, 140);
        Fresh.Steps(90);
        Assert.False(Input.IsDown(Key.MouseLeft));
        Assert.Equal(100, s.Scrolled, 1f);
    });

    [Fact]
    public void A_held_key_runs_through_a_long_list_with_the_focus_in_view() => Fresh.Run(() =>
    {
        var s = new Watched(buttons: false);
        var rows = Rows(1000);
        s.Show(rows);
        s.List.GoTo(rows[0]);
        // No Up event follows, so the key counts as held for the rest of the test.
        Input.Push(new InputEvent(InputKind.Down, Key.PadDown, default, Time.RealTime));
        for (int i = 0; i < 60 * 30; i++)
        {
            Fresh.Steps(1);
            int row = Array.FindIndex(rows, r => r.Name == s.Focus);
            // The focused row's top lies between the view's top and 275 below it, which leaves at
            // least half the row showing. With the focus outside the list, row is -1 and the range
            // fails for any scroll from 0 up.
            Assert.InRange(s.Scrolled - row * RowHeight, -Height + RowHeight / 2, 0);
        }
        // It stops at the end.
        Fresh.Steps(60 * 25);
        Assert.Equal("Player 999", s.Focus);
        Assert.True(s.Faults.Count == 0, string.Join("\n", s.Faults.Take(20)));
    });

    [Fact]
    public void The_players_own_row_waits_at_the_edge() => Fresh.Run(() =>
    {
        var s = new Watched(buttons: false);
        var rows = Rows(1000);
        s.Show(rows, own: rows[500]);
        Fresh.Steps(2);
        Press(Key.Down);
        while (s.Focus == "Close") Press(Key.Down);
        foreach (var key in new[] { Key.End, Key.Home, Key.PageDown, Key.PadRB, Key.Down, Key.Down, Key.Up })
        {
            Press(key);
            Fresh.Steps(60);
        }
        // It covers nobody: the row with the focus stands above it.
        Assert.Equal("Player 17", s.Focus);
        // Row 17 ends at 900 and must clear the own row, which takes the lowest 50 of the view:
        // 900 - 300 + 50 = 650.
        Assert.InRange(s.Scrolled, 18 * RowHeight - Height + RowHeight, 17 * RowHeight);
        s.List.GoTo(rows[500]);
        Fresh.Steps(120);
        Assert.Equal("Player 500", s.Focus);
        // Here the own row has the focus and stands in its true place, so no room is kept for it.
        Assert.InRange(s.Scrolled, 501 * RowHeight - Height, 500 * RowHeight);
        Assert.True(s.Faults.Count == 0, string.Join("\n", s.Faults.Take(20)));
    });

    [Fact]
    public void Scrolling_a_thousand_rows_allocates_nothing() => Fresh.Run(() =>
    {
        var s = new Watched(buttons: true);
        // Look builds arrays and strings in each frame, and these would be counted against the
        // list.
        World.Draw = null;
        s.Show(Rows(1000));
        Fresh.Steps(60);
        // To the end and back, by wheel and by keys.
        Mouse(InputKind.Move, 0, 0);
        Assert.Equal(0, Fresh.Allocated(() =>
        {
            for (int i = 0; i < 1000; i++)
            {
                // Two notches ask for 160 units a frame, 80,000 in 500 frames. There are just
                // 49,700, so the list is also pushed against its ends.
                Input.Push(new InputEvent(InputKind.Wheel, Key.None, default, 0, Wheel: i < 500 ? -2 : 2));
                Fresh.Steps(1);
            }
        }));
        Press(Key.Down);
        while (s.Focus == "Close") Press(Key.Down);
        Assert.Equal(0, Fresh.Allocated(() =>
        {
            for (int i = 0; i < 1000; i++) Press(i < 500 ? Key.Down : Key.Up);
        }));
    });

    /// <summary>
    /// Both frame lengths must end in the same range, so speed and slowing have to go by time and
    /// not by the number of frames.
    /// </summary>
    [Theory]
    [InlineData(1 / 37.5)]
    [InlineData(1 / 144.0)]
    public void A_throw_goes_equally_far_on_every_display(double frame) => Fresh.Run(() =>
    {
        var s = new Watched(buttons: false);
        s.Show(Rows(1000));
        Fresh.Steps(2);
        Mouse(InputKind.Down, 0, -100);
        World.Step(frame);
        // The mouse tells its place 125 times a second, whatever the display does.
        double told = 0;
        for (double t = frame; t < 0.3; t += frame)
        {
            // A move each 8 ms at 1000 units a second: a frame of 26.7 ms gets three or four of
            // them, one of 6.9 ms gets one or none.
            for (; told < t; told += 0.008) Mouse(InputKind.Move, 0, -100 + (float)told * 1000);
            World.Step(frame);
        }
        Mouse(InputKind.Up, 0, -100 + (float)told * 1000);
        float thrown = s.Scrolled;
        for (double t = 0; t < 4; t += frame) World.Step(frame);
        Assert.InRange(s.Scrolled - thrown, 290, 370);
    });

    [Fact]
    public void Rows_of_a_table_are_in_their_places_whenever_they_are_drawn() => Fresh.Run(() =>
    {
        TextTools.Atlas = new Atlas();
        var column = Canvas("Menu").Column(0);
        var seen = new List<string>();
        // One text for each frame, with places counted in rows from the top. Subtracting from 0
        // instead of negating prints a first row at Y 0 as 0 and not as -0.
        World.Draw = () => seen.Add(string.Join(" ", column.Children.Select(static c => $"{c.Name}{0 - c.LocalPosition.Y / 40}")));
        void Fill(string names)
        {
            foreach (var old in column.Children) old.Destroy();
            foreach (char c in names) column.Fill(100, 40, Palette.Chalk, 0, c.ToString());
        }
        Fill("abc");
        Fresh.Steps(1);
        // Old rows go and new ones come before the same frame. In it d must already stand at 0 and
        // not below the old three.
        Fill("def");
        Fresh.Steps(1);
        column.Child(2).SiblingIndex = 0;
        Fresh.Steps(1);
        column.Child(1).DestroyNow();
        column.Fill(100, 40, Palette.Chalk, 0, "g");
        Fresh.Steps(1);
        // A child that is switched off keeps its old place while the others close up, hence f0 e0
        // g1.
        column.Child(0).SetActive(false);
        Fresh.Steps(1);
        foreach (var old in column.Children) old.DestroyNow();
        Fresh.Steps(1);
        Assert.Equal(["a0 b1 c2", "d0 e1 f2", "f0 d1 e2", "f0 e1 g2", "f0 e0 g1", ""], seen);
    });
}
