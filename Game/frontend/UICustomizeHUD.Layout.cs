namespace DuridaRuvir;

public sealed partial class UICustomizeHUD
{
    private const float Width = 592, SampleWidth = 552, SampleHeight = 300, Grass = 84;

    private Button? btnMilestones, btnControlsTransparency;

    [Scene("CustomizeHUD")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UICustomizeHUD>("CustomizeHUD");
        s.place = at;
        at.Dim().Node.Add<EmptyStand>();
        at.Header("Match layout", nameof(OnBtnBack));

        var (card, sample) = Card("Rewards ahead", 40);
        var strip = sample.Group("Milestones").At(SampleWidth / 2, SampleHeight / 2 - 20);
        foreach (var (i, goals, icon, amount) in ((int, string, string, string)[])
            [(0, "10", "coin", "50"), (1, "15", "diamond", "1"), (2, "25", "coin", "120")])
            strip.Milestone(goals, icon, amount).At(-122 + 84 * i, -32);
        s.btnMilestones = Next(card, nameof(OnBtnMilestones));

        (card, sample) = Card("Score and buttons", 648);
        // The first panel of the card is the one that shows how pale they are.
        var pale = sample.Group("Controls");
        pale.Add<Panel>();
        var plate = pale.Plate(150, 72).At(28, 28);
        plate.Icon("ball", 30).At(18, 21);
        plate.Number("12", 50).At(62, 11);
        var pause = pale.Plate(60, 60).At(SampleWidth - 88, 28);
        pause.Icon("pause", 28).At(16, 16);
        s.btnControlsTransparency = Next(card, nameof(OnBtnTransparency));

        (Node, Node) Card(string title, float x)
        {
            var c = at.Card(Width, 468).At(x, 124);
            c.Heading(title, 24).At(20, 18);
            var stand = c.Fill(SampleWidth, SampleHeight, Color.Rgb(0x3B4AA8), name: "Stand").At(20, 66);
            stand.Fill(SampleWidth, Grass, Color.Rgb(0x0F7A5E), name: "Grass").At(0, SampleHeight - Grass);
            return (c, stand);
        }

        static Button Next(Node card, string click) =>
            card.Button(ButtonKind.Blue, "Size:", "next", click, SampleWidth, 60, 21).Named(click).At(20, 386);
    }
}
