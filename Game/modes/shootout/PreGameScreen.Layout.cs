/*
 * Builds the hub between two matches: a title, both nations, a strength bar, the row of rewards
 * and the button into play. Layout creates the nodes and hands them to the screen's fields, so it
 * has to run before UpdateUI, which fills the empty labels and sets the bar. Nation keeps the
 * three nodes of one side and is refilled through its Show.
 */
namespace DuridaRuvir;

public sealed partial class PreGameScreen
{
    private const float BarWidth = 460;

    private Label lblTitle = null!, lblRewardDiamonds = null!, lblRewardCoins = null!;
    private Nation me = null!, vs = null!;
    private Box sldPitch = null!, boxRival = null!;
    private Button btnStart = null!, btnContinue = null!;

    [Scene("PreGameScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<PreGameScreen>("PreGameScreen");
        var ground = Palette.Ink.WithAlpha(0.93f);
        at.Gradient(false, (0.20f, ground.WithAlpha(0)), (0.33f, ground), (0.67f, ground), (0.80f, ground.WithAlpha(0)));
        s.btnBack = at.Back(nameof(OnBtnBack));
        s.btnClose = at.Close(nameof(OnBtnClose));
        s.lblTitle = at.Word("", 84, width: 560).Aligned(TextAlign.Center, 560).At(360, 40);
        s.me = new Nation(at.Group("Me").At(410, 156));
        at.Number("versus", 40, Palette.Fog).Aligned(TextAlign.Center).At(640, 196);
        s.vs = new Nation(at.Group("Vs").At(690, 156));

        s.boxRival = at.Fill(BarWidth, 20, Palette.Flame, 10, "Strength").At(410, 428).Need<Box>();
        // Starts at the same point as the rival's bar and is added after it, so it covers the left
        // end. UpdateUI sets its width to 1 minus the strength, held between 0.06 and 0.94: a
        // strength of 0.7 gives 0.3 * 460 = 138, and 322 of the rival's colour stays in view.
        s.sldPitch = at.Fill(BarWidth / 2, 20, Palette.Chalk, 10, "Own").At(410, 428).Need<Box>();
        (s.sldPitch.Border, s.sldPitch.BorderColor) = (0, Palette.Ink);

        var pays = at.Row(12, Pivot.Center, "Pays").At(640, 504);
        pays.Text("A win pays", 20, Face.Bold);
        pays.Icon("diamond", 34);
        s.lblRewardDiamonds = pays.Number("", 36);
        pays.Icon("coin", 34);
        s.lblRewardCoins = pays.Number("", 36);

        s.btnStart = at.Main("Start", "play", nameof(OnBtnPlay), w: 300).At(490, 588);
        // Shares its place with Start; UpdateUI shows one of the two, by whether the match has
        // begun.
        s.btnContinue = at.Main("Continue", "play", nameof(OnBtnPlay), w: 300).At(490, 588);
    }

    /// <summary>Flag, code and name.</summary>
    private sealed class Nation(Node at)
    {
        private readonly Sprite flag = at.Flag("US", 180);
        private readonly Label code = at.Number("", 60).Aligned(TextAlign.Center, 180).At(0, 138), name = at.Heading("", 20)
            .Aligned(TextAlign.Center, 200).At(-10, 210);

        public void Show(CricketPlayingNations.Data nation)
        {
            flag.Name = "flag/" + nation.countryCode;
            code.Text = nation.countryCode;
            name.textLoc = Loc(nation.countryName, true, false);
        }
    }
}
