/*
 * Builds the still pieces of a help picture: goal, marked cells, ring, ball, hand and the plates
 * above them. Build takes the topic from the template's path, then LayOut makes the nodes and
 * keeps those that Show moves or rewrites in every frame. At counts y downwards from the top,
 * while MiddleOf gives local positions with y upwards, hence its minus signs.
 */
namespace DuridaRuvir;

public sealed partial class HelpPicture
{
    public const float Width = 716, Height = 372;
    /// <summary>
    /// Nine cells of 72 are 648 wide, which leaves 34 on each side. MiddleOf counts on the same
    /// grid: cell 11 is column 2, row 1, so its middle is at 214, -208.
    /// </summary>
    private const float Step = 72, GoalX = (Width - 9 * Step) / 2, GoalY = 100;

    private Node star = null!, ring = null!, ball = null!, hand = null!, won = null!;
    private Label lblScore = null!, lblChance = null!, lblSpeed = null!;

    /// <summary>
    /// The part after "Help/" is compared as text in LayOut and Show, and HelpTopic names the same
    /// paths. A new name has to be added in all of them.
    /// </summary>
    [Template("Help/score"), Template("Help/speed"), Template("Help/rewards"), Template("Help/chance"), Template("Help/ring"),
        Template("Help/star"), Template("Help/cells")]
    private static Node Build(string path)
    {
        var root = new Node(path);
        root.Add<HelpPicture>(p =>
        {
            // The topic comes first, because LayOut chooses the yellow edges by it.
            p.topic = path["Help/".Length..];
            p.LayOut(root);
        });
        return root;
    }

    /// <summary>What the match looks like behind its display. There is room for that above the goal.</summary>
    public static void LayOutGoal(Node at, int stand = 0x1B2270)
    {
        at.Fill(Width, Height, Color.Rgb(stand), name: "Stand");
        // The grass begins at 280 and the goal ends at 316, so its foot stands in the grass.
        at.Fill(Width, 92, Color.Rgb(0x0F7A5E), name: "Grass").At(0, Height - 92);
        // Posts and bar, then the cells between them.
        at.Add("Goal").Add<Box>(b => (b.Pivot, b.Width, b.Height, b.Color, b.Border, b.BorderColor) =
            (Pivot.TopLeft, 9 * Step + 16, 3 * Step + 8, Palette.Ink.WithAlpha(0.45f), 8, Palette.Chalk)).At(GoalX - 8, GoalY - 8);
        for (int i = 0; i < GoalCells.Count; i++)
            at.Add("Cell", n => n.LocalPosition = MiddleOf(i))
                .Add<Box>(b => (b.Width, b.Height, b.Radius, b.Color, b.Border, b.BorderColor) = (Step - 6, Step - 6, 8, Color.Clear, 2,
                Palette.Chalk.WithAlpha(0.3f)));
    }

    private void LayOut(Node at)
    {
        LayOutGoal(at);
        // Needs no field: it stays on the cell Paying for good.
        var pays = Cell(Palette.Plate, "cells");
        Put(pays, Paying);
        pays.Icon("coin", 32).At(-16, -28);
        pays.Number("50", 20, Palette.Chalk).Aligned(TextAlign.Center, 60).At(-30, 6);
        star = Cell(Palette.Sun, "star");
        star.Icon("star", 44, Palette.Ink).At(-22, -22);
        ring = at.Add("Ring");
        // The box is 86 wide with an edge of 8, so 70 stay open inside and a cell of 68 is seen
        // whole.
        ring.Add<Box>(b => (b.Width, b.Height, b.Radius, b.Color, b.Border, b.BorderColor) = (Step + 14, Step + 14, 12,
            Palette.Chalk.WithAlpha(0.15f), 8, topic == "ring" ? Palette.Sun : Palette.Chalk));
        ball = at.Add("Ball");
        // Moved back by half its size, so that Show places and scales the ball about its middle.
        ball.Icon("ball", 40, Palette.Chalk).At(-20, -20);
        hand = at.Add("Hand");
        hand.Icon("hand", 52, Palette.Chalk).At(-26, -26);

        lblScore = Plate("score", 16, 96, 64, "ball", 40);
        lblSpeed = Plate("speed", 124, 116, 40, null, 19);
        lblSpeed.Color = Palette.Level;
        lblChance = Plate("chance", 268, 180, 64, null, 42);
        // Agrees with Show: on this topic the score goes from 9 to 10 in the second kick, and then
        // the +50 rises from here.
        var tile = at.Milestone("10", "coin", "50").At(Width - 92, 14);
        if (topic == "rewards") tile.Outlined(4, Palette.Sun);

        won = at.Add("Won");
        won.Icon("coin", 30).At(-44, -15);
        won.Number("+50", 28, Palette.Sun).At(-8, -14);

        // Only the paying cell changes its edge with the topic; the star keeps a dark one, being
        // yellow itself.
        Node Cell(Color color, string name) =>
            at.Add(name, n => n.Add<Box>(b => (b.Width, b.Height, b.Radius, b.Color, b.Border, b.BorderColor) =
            (Step - 4, Step - 4, 8, color, 3, name == "cells" ? topic == name ? Palette.Sun : Palette.Chalk : Palette.Ink)));

        Label Plate(string name, float x, float w, float h, string? icon, float size)
        {
            var plate = at.Plate(w, h, 10).At(x, 14);
            if (topic == name) plate.Outlined(4, Palette.Sun);
            if (icon is not null) plate.Icon(icon, 26).At(12, (h - 26) / 2);
            // An icon ends at 38, so the text starts there: a plate of 96 leaves it 56. Without
            // one it has 8 free on both sides.
            return plate.Number("", size, Palette.Chalk).Aligned(TextAlign.Center, icon is null ? w - 16 : w - 40)
                .At(icon is null ? 8 : 38, (h - size) / 2);
        }
    }
}
