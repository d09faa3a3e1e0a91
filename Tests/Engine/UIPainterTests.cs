/*
 * Checks the picture the UI painter makes of a widget tree: how many quads it takes, where their
 * corners lie, in what order and colour, and how often text is shaped and drawn anew. Each test
 * works inside Fresh.Run, sets an atlas of its own before it makes a label, and builds a tree
 * under Canvas. It then reads UIPainter.Shared, the counters of the atlas or the widgets. Quads
 * and places in a row need a stepped frame first, the size of a text does not.
 */
using DuridaRuvir;
using static Tests.UIFixture;

namespace Tests;

public class UIPainterTests
{
    [Fact]
    public void A_canvas_at_rest_is_one_run_and_costs_no_memory() => Fresh.Run(() =>
    {
        var atlas = new Atlas();
        TextTools.Atlas = atlas;
        var menu = Canvas("Menu");
        var labels = new List<Label>();
        for (int i = 0; i < 20; i++)
        {
            var b = Button(menu, "B" + i, i * 30, 0);
            b.Node.Need<Box>().Radius = 10;
            b.Node.Add("Icon").Add<Sprite>(s => s.Name = "icon/ball");
            labels.Add(b.Node.Add("Text").Add<Label>(l => l.Text = "Goal " + i));
        }
        Fresh.Steps(30);
        var painter = UIPainter.Shared;
        Assert.Single(painter.Runs);
        // A button takes 7 quads for its rounded box, 1 for the icon and 5 for "Goal 0", as the
        // space draws nothing. Goal 10 to Goal 19 have one digit more, hence the last 10.
        Assert.Equal(20 * (7 + 1 + 5) + 10, painter.QuadCount);

        var (shaped, drawn) = (atlas.Shaped, atlas.Drawn);
        Assert.Equal(0, Fresh.Allocated(() =>
        {
            for (int i = 0; i < 200; i++)
            {
                labels[0].SetText("Goal 0");
                Fresh.Steps();
            }
        }));
        Assert.Equal((shaped, drawn), (atlas.Shaped, atlas.Drawn));

        labels[3].SetNumber(27);
        Fresh.Steps(1);
        Assert.Equal((shaped + 1, drawn + 2), (atlas.Shaped, atlas.Drawn));
    });

    [Fact]
    public void Widgets_lie_in_tree_order_fade_with_their_panel_and_end_at_its_clip() => Fresh.Run(() =>
    {
        TextTools.Atlas = new Atlas();
        Screen.SetSize(2560, 1440);
        var low = Canvas("Low");
        // The box below reaches from -50 to 50 and the clip from 0 to 100, so 0 to 50 stays. At
        // two pixels a unit that is 100 pixels to the right of the middle (1280, 720) and 100
        // upwards, to 620.
        var panel = low.Add("Panel").Add<Panel>(p => (p.Alpha, p.Clip) = (0.5f, new Rect(0, 0, 100, 100)));
        Paint(panel.Node, Color.Rgb(0xFF0000), 0, 0);
        Paint(low, Color.Rgb(0x00FF00), 300, 0);
        Paint(Canvas("High", 5), Color.Rgb(0x0000FF), 0, 0);
        Fresh.Steps(1);

        var v = UIPainter.Shared.Vertices;
        Assert.Equal(3, UIPainter.Shared.QuadCount);
        Assert.Equal(Color.Rgb(0xFF0000, 0.5f).Packed, v[0].Color);
        Assert.Equal(Color.Rgb(0x00FF00).Packed, v[4].Color);
        Assert.Equal(Color.Rgb(0x0000FF).Packed, v[8].Color);
        // 50 units to the left of the middle and above it are cut; pixels run downwards from the window's corner.
        Assert.Equal((new Vector2(1280, 620), new Vector2(1380, 720)), (v[0].Position, v[2].Position));

        static void Paint(Node at, Color color, float x, float y)
        {
            var n = at.Add("Box");
            n.LocalPosition = new Vector3(x, y, 0);
            n.Add<Box>(b => (b.Width, b.Height, b.Color) = (100, 100, color));
        }
    });

    [Fact]
    public void Dragging_the_windows_edge_does_not_draw_every_letter_anew() => Fresh.Run(() =>
    {
        var atlas = new Atlas();
        TextTools.Atlas = atlas;
        Canvas("Menu").Add("Text").Add<Label>(l => (l.Text, l.Size) = ("Goal", 20));
        Fresh.Steps(30);
        int drawn = atlas.Drawn;
        // 128 widths, one a frame: the letters keep their old drawing while the size still
        // changes. The quiet frames afterwards bring the four of "Goal" anew, once.
        for (int width = 1280; width < 2560; width += 10)
        {
            Screen.SetSize(width, 1440);
            Fresh.Steps(1);
        }
        Assert.Equal(drawn, atlas.Drawn);
        Fresh.Steps(20);
        Assert.Equal(drawn + 4, atlas.Drawn);
        // Right size in the end: twice the pixels.
        Assert.Equal(20, UIPainter.Shared.Vertices[2].Position.X - UIPainter.Shared.Vertices[0].Position.X, 1f);
    });

    [Theory]
    [InlineData("Goal", Overflow.Resize, 100, 40, 24)]
    [InlineData("Goal\nPost", Overflow.Resize, 100, 40, 48)]
    [InlineData("[ff0000]Go[-]al", Overflow.Resize, 100, 40, 24)]
    [InlineData("[goal]", Overflow.Resize, 100, 60, 24)]
    [InlineData("a long way to go", Overflow.Wrap, 65, 60, 72)]
    [InlineData("nearly", Overflow.Fit, 54, 54, 21.6)]
    [InlineData("much too long", Overflow.Fit, 70, 64, 38.4)]
    [InlineData("110", Overflow.Fit, 23, 22.5, 18)]
    [InlineData("much too long", Overflow.Clip, 75, 70, 24)]
    public void A_text_tells_its_size_as_soon_as_it_is_set(string text, Overflow overflow, float width, float printedWidth,
        float printedHeight) => Fresh.Run(() =>
    {
        TextTools.Atlas = new Atlas();
        var label = Canvas("Menu").Add("Text").Add<Label>(l => (l.Size, l.Overflow, l.Width) = (20, overflow, width));
        label.Text = text;
        Assert.Equal(printedWidth, label.PrintedSize.X, 0.6f);
        Assert.Equal(printedHeight, label.PrintedSize.Y, 0.1f);
    });

    [Fact]
    public void A_row_follows_the_size_of_what_is_in_it() => Fresh.Run(() =>
    {
        TextTools.Atlas = new Atlas();
        var row = Canvas("Menu").Add("Row");
        var table = row.Add<Table>(t => (t.Watch, t.Centered, t.Pivot, t.Gap) = (true, true, Pivot.TopRight, new(10, 0)));
        var name = row.Add("Name").Add<Label>(l => (l.Pivot, l.Size, l.Text) = (Pivot.TopLeft, 20, "Aino"));
        var icon = row.Add("Icon").Add<Box>(b => (b.Width, b.Height) = (30, 30));
        var hidden = row.Add("Hidden", n => n.Add<Box>());
        hidden.SetActive(false);
        Fresh.Steps(1);
        // The right edge is fixed: 40 for Aino, 10 of gap and 30 for the icon put the name at -80.
        // It is 24 high in a row of 30, so it starts 3 below the top.
        Assert.Equal((new Vector2(-80, -3), new Vector2(-15, -15)), (Place(name), Place(icon)));
        name.Text = "Valentina";
        Fresh.Steps(1);
        Assert.Equal(new Vector2(-130, -3), Place(name));
        hidden.SetActive(true);
        Fresh.Steps(1);
        // 130 from before, a gap of 10 and the 100 of a box with no width set.
        Assert.Equal(240, table.ContentSize.X);

        static Vector2 Place(Widget w) => new(w.Node.LocalPosition.X, w.Node.LocalPosition.Y);
    });
}
