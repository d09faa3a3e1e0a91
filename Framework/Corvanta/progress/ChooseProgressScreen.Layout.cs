/*
 * Builds the two cards on which the player compares local and online progress. Layout creates the
 * nodes and stores them in the screen's fields, which has to happen before Show hides goContent.
 * Once the synchronisation is over, corFill shows goContent again and has each card write its own
 * four numbers.
 */
namespace DuridaRuvir;

public sealed partial class ChooseProgressScreen
{
    private const float CardWidth = 592, CardHeight = 476, Inset = 32;

    private Node goContent = null!;
    private ChooseProgressItem dataPrev = null!, dataNew = null!;

    /// <summary>One of the two cards.</summary>
    private sealed class ChooseProgressItem
    {
        private readonly Label lblStat1;
        private readonly Label[] rest;
        public readonly Button btnSet;

        public ChooseProgressItem(Node at, string title, string icon, string click)
        {
            at.Fill(64, 64, Palette.Ink, 12, "Sign").At(Inset, 28).Icon(icon, 40).At(12, 12);
            at.Heading(title, 28).At(114, 41);
            var score = at.Row(14, Pivot.BottomLeft, "Score").At(Inset, 220);
            lblStat1 = score.Number("", 106, tracking: -0.05f);
            var words = score.Column(0);
            words.Space(34);
            words.Heading("goalsAndSaves", 22).LineHeight = 1.18f;
            var purse = at.Row(40, Pivot.Left, "Purse").At(Inset + 2, 267);
            // The order is that of values[1] to values[3] in Fill: kicks, diamonds, coins. It also
            // sets the order in the row.
            rest = [Amount("kick"), Amount("diamond"), Amount("coin")];
            btnSet = at.Button(ButtonKind.Mist, "Keep this one", null, click, CardWidth - 2 * Inset, 84, 28).Named(click)
                .At(Inset, 364);

            Label Amount(string what)
            {
                var row = purse.Row(12, name: what);
                row.Icon(what, 34);
                return row.Number("", 36);
            }
        }

        /// <summary>
        /// Needs at least four values, in the order of PrevKeys; a shorter array throws.
        /// </summary>
        public void Fill(int[] values, bool more)
        {
            lblStat1.Text = CurrencyBar.Written(values[0]);
            // On a tie the caller passes true for the local card only, so just one score is in
            // Ink.
            lblStat1.Color = more ? Palette.Ink : Palette.Slate;
            for (int i = 0; i < rest.Length; i++) rest[i].Text = CurrencyBar.Written(values[i + 1]);
        }
    }

    [Scene("ChooseProgressScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<ChooseProgressScreen>("ChooseProgressScreen");
        at.Dim().Node.Add<EmptyStand>();
        at.Word("Sync Conflict", 64, width: 1180).At(40, 28);
        at.Text("msgTwoProgress", 22, width: 1180).At(42, 107);
        s.goContent = at.Group("Content");
        s.dataPrev = new(s.goContent.Card(CardWidth, CardHeight).At(40, 176), "Local", "monitor", nameof(OnBtnSetPrev));
        // 648 = 40 + CardWidth 592 + a gap of 16; a new CardWidth moves this too.
        s.dataNew = new(s.goContent.Card(CardWidth, CardHeight).At(648, 176), "Server", "globe", nameof(OnBtnSetNew));
    }
}
