/*
 * Lays out the two cards that every match has, each with a sample picture above and one button
 * below. Layout keeps the buttons and the root node in the screen's fields, where the update
 * methods and the cricket rows find them. Those methods reach a sample through its button's
 * parent, so button and sample must stay under the same card.
 */
namespace DuridaRuvir;

public sealed partial class UICustomizeHUD
{
    /// <summary>
    /// SampleWidth is 592 - 2 * 20 = 552, and Scale shrinks the help picture to just that width.
    /// </summary>
    private const float Width = 592, Edge = 20, SampleWidth = Width - 2 * Edge, Scale = SampleWidth / HelpPicture.Width;
    /// <summary>Where the button below a sample stands.</summary>
    private const int Foot = (int)(66 + HelpPicture.Height * Scale + Edge);

    private Button? btnMilestones, btnControlsTransparency;

    [Scene("CustomizeHUD")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UICustomizeHUD>("CustomizeHUD");
        s.place = at;
        at.Dim().Node.Add<EmptyStand>();
        at.Header("Match layout", nameof(OnBtnBack));

        var (card, sample) = Card("Rewards ahead", 40);
        // Smaller, it keeps to its corner.
        var strip = sample.Group("Milestones").At(HelpPicture.Width - 16, 14);
        // The strip's origin is at its right end, hence the negative places: -244, -160 and -76.
        foreach (var (i, goals, icon, amount) in ((int, string, string, string)[])
            [(0, "10", "coin", "50"), (1, "15", "diamond", "1"), (2, "25", "coin", "120")])
            strip.Milestone(goals, icon, amount).At(-244 + 84 * i, 0);
        s.btnMilestones = Next(card, nameof(OnBtnMilestones));

        (card, sample) = Card("Score and buttons", 648);
        // The first panel of the card is the one that shows how pale they are.
        var pale = sample.Group("Controls");
        pale.Add<Panel>();
        var plate = pale.Plate(150, 72).At(16, 14);
        plate.Icon("ball", 30).At(18, 21);
        plate.Number("12", 50).At(62, 11);
        var pause = pale.Plate(60, 60).At(HelpPicture.Width - 76, 14);
        pause.Icon("pause", 28).At(16, 16);
        s.btnControlsTransparency = Next(card, nameof(OnBtnTransparency));

        (Node, Node) Card(string title, float x)
        {
            // The button is 60 high and starts at Foot, which leaves 22 free below it.
            var c = at.Card(Width, Foot + 82).At(x, 124);
            c.Heading(title, 24).At(Edge, 18);
            var match = c.Group("Match").At(Edge, 66);
            match.LocalScale = new Vector3(Scale, Scale, 1);
            // As light as spectators are, so that pale pieces look as in play.
            HelpPicture.LayOutGoal(match, stand: 0x3B4AA8);
            // What is added to the second node is measured in the picture's own units and shrinks
            // with it.
            return (c, match);
        }

        // Hung on the card and not in the scaled picture, so the button keeps its full size.
        static Button Next(Node card, string click) =>
            card.Button(ButtonKind.Blue, "Size:", "next", click, SampleWidth, 60, 21).Named(click).At(Edge, Foot);
    }
}
