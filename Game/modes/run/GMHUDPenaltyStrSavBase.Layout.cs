/*
 * Builds the node tree of an endless run for either side. Build ties controller and display
 * together, then lays out choices, run board, hints and help. Help comes last because it marks
 * labels and tiles that LayOutRun has made. The fields filled here are what the rest of the class
 * writes, fades and scales during play.
 */
namespace DuridaRuvir;

public abstract partial class GMHUDPenaltyStrSavBase
{
    protected static Node Build<TController, THud>(Mode mode) where TController : GMContPenaltyStrSavBase, new() where THud
        : GMHUDPenaltyStrSavBase, new()
    {
        bool strikes = mode.Side == Side.Strikes;
        var root = new Node("GMCont_" + mode.Name);
        var controller = root.Add<TController>();
        controller.mode = mode;
        // The display hangs below the controller because its Wake searches upwards for it.
        var node = root.Add("HUD");
        var hud = controller.hud = node.Add<THud>();
        // With the origin moved, positions count from the top left: the score at 28, 24 is near
        // it, the head start at 1252, 692 near the opposite corner.
        var at = node.Add("Canvas").At(-640, -360);
        hud.LayOutChoices(at, mode, strikes);
        hud.LayOutRun(at, strikes);
        hud.LayOutHints(at);
        hud.LayOutHelp(at, strikes);
        return root;
    }

    private void LayOutRun(Node at, bool strikes)
    {
        var misc = at.Group("pnlMisc");
        (pnlMisc, twMisc) = Fading(misc);
        var left = Pale.Group(misc.Corner(Pivot.TopLeft));
        var top = left.Row(10, name: "Score").At(28, 24);
        top.Add("Plate", n =>
        {
            var box = n.Add<Box>(b => (b.Pivot, b.Height, b.Radius, b.Color) = (Pivot.TopLeft, 72, 12, Palette.Plate));
            var row = n.Row(12, Pivot.Left, "Content").At(18, 36);
            row.Icon(strikes ? "ball" : "glove", 30);
            lblGoals = row.Number("0", 50);
            row.Fill(2, 36, Color.Rgb(0x39429A), 1, "Line");
            // Beside the number, not after it: so the word is right for one kick, and in every language.
            row.Text("Kicks", 18, Face.Bold, Palette.Fog);
            lblKicks = row.Number("0", 26, Palette.Fog);
            // The plate gets no width of its own; it follows the row, so a longer score widens it.
            n.Add<Hug>(h => (h.Box, h.Content, h.Left, h.Right) = (box, row.Need<Table>(), 18, 20));
        });
        var tags = top.Add("Tags", n => n.Add<Box>(b => (b.Pivot, b.Width, b.Height, b.Color) = (Pivot.TopLeft, 90, 72, Color.Clear)));
        goTurbo = tags.Tag("Turbo", "turbo", Palette.Flame, 32, 17);
        goRelax = tags.Tag("Relax", "relax", Palette.Blue, 32, 17, Palette.Chalk);
        // Turbo and Relax share one place, as FirstFrame shows one of the two. Level stands below
        // them: 32 for the height and 8 for the gap.
        var level = tags.Tag("Level", null, Palette.Plate, 32, 18, Palette.Sun).At(0, 40);
        lblLevel = level.GetBelow<Label>()!;
        goFaster = level.Content().Icon("faster", 18, Palette.Sun).Node;
        goLevel = level;
        // There from speed 2 on.
        level.SetActive(false);
        animCLevel = level.Add(new TweenScale
        {
            From = new Vector3(1.25f, 1.25f, 1), To = Vector3.One, Duration = 0.3f,
            Ease = Ease.OutBack
        });

        var strip = at.Corner(Pivot.TopRight).Group("pnlMilestones");
        (pnlMilestones, twMilestones) = Fading(strip);
        // Smaller, it stays beside the pause button.
        var items = Pale.Group(strip).Group("Strip").At(1164, 24).Row(8, name: "Items").At(-244, 0);
        // What a milestone pays flies from its tile: it stays in sight.
        items.Add<MakesRoom>(m => m.Aside = items.Add(
            new TweenPosition
            {
                From = new Vector3(-244, 0, 0), To = new Vector3(-244, -72, 0), Duration = 0.18f, Ease = Ease.OutCubic,
                Enabled = false
            }));
        // Strip and LayOutHelp read the first tile, so at least one must exist.
        for (int i = 0; i < 3; i++) milestoneItems.Add(UISaveMeMilestoneRewardItem.Build(items));

        goHeadStart = Pale.Group(at.Corner(Pivot.BottomRight)).Group("HeadStart").At(1252, 692);
        goHeadStart.LocalScale = Vector3.Zero;
        // Offset by its own size, the button has its bottom right corner on the node's origin, so
        // scaling the node keeps that corner in place.
        MatchKey.Give(goHeadStart.Button(ButtonKind.Chalk, "Head start", "head", nameof(OnBtnHeadStart), 176, 52, 18).At(-176, -52),
            Key.H, Key.PadLB);
    }
}
