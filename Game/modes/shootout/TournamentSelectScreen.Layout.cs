/*
 * Builds the row of tournament cards and keeps each card in step with its statistics. Layout makes
 * one Card per SubGameMode in the range, in enum order, and stores them in the cards list, which
 * UpdateUI of the screen walks later. A Card holds two complete buttons on the same spot, one to
 * play and one dark, and its UpdateUI switches between them. Both buttons report to
 * OnBtnTournament, which finds the card by comparing the pressed button with the two.
 */
namespace DuridaRuvir;

public sealed partial class TournamentSelectScreen
{
    private const float CardWidth = 224, CardHeight = 440, Step = 244;

    private readonly List<Card> cards = [];
    private Node tagTurbo = null!, tagRelax = null!;

    [Scene("TournamentSelectionScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<TournamentSelectScreen>("TournamentSelectScreen");
        s.screenName = "TournamentSelectScreen";
        at.Dim();
        var title = at.Row(20, Pivot.Left, "Header").At(40, 54);
        title.Word("Shoot-out", 44, width: 700);
        s.tagTurbo = title.Tag("Turbo", "turbo", Palette.Flame, 34, 17);
        s.tagRelax = title.Tag("Relax", "relax", Palette.Blue, 34, 17, Palette.Chalk);
        s.btnClose = at.Close(nameof(OnBtnClose));
        // The count before adding serves as the column, so cards start at x = 40, 284, 528 and so
        // on. With a width of 224 and a step of 244, 20 units stay free between them.
        for (var sgm = SubGameMode.PenaltyShootout03; sgm <= SubGameMode.PenaltyShootout11; sgm++)
            s.cards.Add(new Card(at.Group(sgm.ToString()).At(40 + s.cards.Count * Step, 152), sgm));
    }

    /// <summary>One tournament, as a card to play or as a dark one that says when it opens.</summary>
    private sealed class Card
    {
        public readonly SubGameMode Sgm;
        public readonly Button Open, Locked;
        private readonly Node won, percent;
        private readonly Label lblPercent;
        private readonly ProgressBar bar;
        private readonly Box play;
        private readonly Sprite sign;
        private readonly Label word;

        public Card(Node at, SubGameMode sgm)
        {
            // Must be set before LayOut runs, because Kicks, and with it the big number, the balls
            // and the button names, is worked out from it.
            Sgm = sgm;
            Open = LayOut(at.CardButton(CardWidth, CardHeight, nameof(OnBtnTournament), $"{Kicks} kicks"));
            var foot = Open.Surface();
            won = foot.Row(9, Pivot.Left, "Won").At(22, 334);
            won.Mark("tick", 32, Palette.Blue, Palette.Chalk);
            won.Heading("Won", 21);
            percent = foot.Group("Percent");
            lblPercent = percent.Number("", 30).At(22, 308);
            bar = percent.Bar(180, 10).At(22, 346);
            // Only drawn: the card is the button.
            var strip = foot.Fill(192, 52, Palette.Sun, 10, "Play").At(16, 372);
            play = strip.Need<Box>();
            var says = strip.Row(10, Pivot.Center, "Content").At(96, 26);
            sign = says.Icon("play", 25);
            word = says.Heading("Play", 20);
            // The room of 172 is 20 less than the strip's width of 192, so a long translation of
            // the word keeps clear of its ends.
            says.Add<Squeeze>(static q => q.Room = static () => 172);

            // The locked face is a button of its own and still takes presses, so that the player
            // can be told when it opens.
            var dark = at.Button(ButtonKind.Plate, "", null, nameof(OnBtnTournament), CardWidth, CardHeight, radius: 14)
                .Named($"{Kicks} kicks locked");
            Locked = LayOut(dark);
            dark.Node.Need<ButtonFace>().SetColors(Palette.OffDark, Palette.OffDarkText);
            var row = Locked.Surface().Row(9, Pivot.Left, "Locked").At(22, 400);
            row.Icon("lock", 24, Palette.Chalk);
            row.Heading("Locked", 19, Palette.Chalk);
        }

        /// <summary>
        /// Odd numbers only: an enum value of 1 gives 3 kicks, 5 gives 11.
        /// </summary>
        private int Kicks => 1 + 2 * (int)Sgm;

        /// <summary>
        /// Draws what both faces share: the number, the words and one ball per kick. Numbers of two
        /// digits are set smaller and lower to fit the card.
        /// </summary>
        private Button LayOut(Button card)
        {
            var at = card.Surface();
            at.Number(Util.ToString(Kicks), Kicks > 9 ? 176 : 196, tracking: -0.08f).At(13, Kicks > 9 ? 16 : 8);
            var words = at.Heading("kicks a side", 20).At(22, 198);
            (words.Overflow, words.Width) = (Overflow.Shrink, CardWidth - 40);
            // Balls in the upper row; the rest go below. Three stay in one row, 5 split into 3 and
            // 2, and 11 into 6 and 5, where ball 6 starts the lower row at x = 22 again.
            int upper = Kicks == 3 ? 3 : (Kicks + 1) / 2;
            for (int i = 0; i < Kicks; i++) at.Icon("ball", 25).At(22 + 30 * (i < upper ? i : i - upper), i < upper ? 240 : 271);
            return card;
        }

        /// <summary>
        /// Only one face is active at a time. The card passed as first takes the focus and the sun
        /// colour; the others are blue.
        /// </summary>
        public void UpdateUI(TournamentStats t, bool first)
        {
            bool locked = t.IsLocked();
            Open.Node.SetActive(!locked);
            Locked.Node.SetActive(locked);
            Open.FirstFocus = first;
            (play.Color, word.Color) = first ? (Palette.Sun, Palette.Ink) : (Palette.Blue, Palette.Chalk);
            sign.Color = word.Color;
            won.SetActive(t.IsWon());
            int done = t.GetPercentMatchesComleted();
            // The percentage shows only between the extremes: an untouched tournament has none,
            // and a won one shows its tick instead.
            percent.SetActive(!t.IsWon() && done > 0);
            lblPercent.Text = Util.FormatUI("{0}%", LocNum(done));
            // The bar takes a fraction, so 45 percent becomes 0.45.
            bar.Value = done / 100f;
        }
    }
}
