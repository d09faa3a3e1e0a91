/*
 * Builds the screen where a head start is bought: a staircase with one step for each entry of
 * Starts, and the prices below it. Layout creates the nodes and fills the fields. After that a
 * step changes through Show, which sets what is offered and open, and Paint, which colours it.
 * Paint reads Open, so it must follow Show.
 */
namespace DuridaRuvir;

public sealed partial class HeadStartScreen
{
    /// <summary>
    /// Six steps of 180 with five gaps of 24 make 1200, the width of the ground bar, so another
    /// entry in Starts needs narrower steps.
    /// </summary>
    private const float Ground = 486, StepWidth = 180, StepGap = 24, FirstStep = 136, Rise = 42;
    private static readonly int[] Starts = [25, 50, 100, 200, 500, 1000];

    private readonly List<Step> steps = [];
    private Node ball = null!, goPrices = null!;
    private Button btnCoins = null!, btnDiamonds = null!, btnOut = null!;
    private Label lblDescription = null!, lblCoinsCost = null!, lblDiamondsCost = null!, lblCoinsTimeLeft = null!, lblRunsLocked = null!;
    private EffectiveUsageCount effUsageCountUI = null!;

    /// <summary>One start. The further ahead, the higher it stands.</summary>
    private sealed class Step(Node at, int index)
    {
        public readonly int Runs = Starts[index];
        /// <summary>
        /// Top grows smaller as steps get higher: the first is at 486 - 136 = 350, the sixth at
        /// 140. The middles run from 130 to 1150, 204 apart.
        /// </summary>
        public readonly float Top = Ground - FirstStep - Rise * index, Middle = 40 + (StepWidth + StepGap) * index + StepWidth / 2;
        public Button Button = null!;
        public bool Open;
        private Box box = null!;
        private Label lblRuns = null!, lblDeliveries = null!;
        private Sprite shut = null!;

        public Step Build()
        {
            // The height reaches from Top down to the ground, so the feet line up: 136 for the
            // first step, 346 for the sixth.
            var n = at.Fill(StepWidth, Ground - Top, Palette.PlateHigh, 14, "chk" + Util.ToString(Runs)).At(Middle - StepWidth / 2, Top);
            box = n.Need<Box>();
            box.RoundBottom = false;
            // Only the 1000 step takes the smaller size, having a fourth digit to fit into the
            // same width.
            lblRuns = n.Number(CurrencyBar.Written(Runs), Runs > 999 ? 52 : 60).At(18, 20);
            lblDeliveries = n.Heading("", 18).At(18, 90);
            // Measured back from the foot of the step, so the lock keeps the same height above the
            // ground on every step.
            shut = n.Icon("lock", 26).At(18, Ground - Top - 42);
            Button = box.Clickable(nameof(OnChkRuns));
            return this;
        }

        public void Show(bool offered, int kicks, bool open)
        {
            // A step that is not offered never counts as open, even if open is true. The lock
            // depends on open alone, as the whole box is hidden then.
            Open = offered && open;
            box.Node.SetActive(offered);
            shut.Node.SetActive(!open);
            lblDeliveries.textLoc = Util.FormatUI(Loc("hdStKicks"), CurrencyBar.Written(kicks));
        }

        /// <summary>
        /// Being chosen outranks being locked: a chosen step gets the chalk box and dark ink even
        /// when Open is false.
        /// </summary>
        public void Paint(bool chosen)
        {
            box.Color = chosen ? Palette.Chalk : Open ? Palette.PlateHigh : Palette.OffDark;
            // The second line is dimmer than the number only on an open step that is not chosen;
            // otherwise both share one ink.
            var ink = chosen ? Palette.Ink : Open ? Palette.Chalk : Palette.OffDarkText;
            (lblRuns.Color, lblDeliveries.Color, shut.Color) = (ink, chosen || !Open ? ink : Palette.Fog, ink);
        }
    }

    [Scene("HeadStartScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<HeadStartScreen>("HeadStartScreen");
        at.Dim();
        s.Node.Need<ScreenMotion>().FadesGround = true;
        at.Word("Head start", 44, width: 620).At(40, 32);
        s.btnOut = at.Close(nameof(OnBtnClose));
        Wallet.Build(at.Row(10, Pivot.TopRight, "Wallet").At(1168, 32), eCurrency.HC, eCurrency.SC1);

        for (int i = 0; i < Starts.Length; i++) s.steps.Add(new Step(at, i).Build());
        at.Fill(1200, 6, Palette.Chalk, 3, "Ground").At(40, Ground);
        s.ball = at.Icon("ball", 56, Palette.Chalk).Node;
        s.LayOutPrices(at);
    }

    private void LayOutPrices(Node at)
    {
        goPrices = at.Group("Prices");
        lblDescription = goPrices.Heading("", 26).At(40, 520);
        var row = goPrices.Row(18, name: "Offers").At(40, 592);
        btnCoins = Price("coin", nameof(OnBtnSpendCoins));
        lblCoinsCost = btnCoins.Content().Heading("", 32);
        btnDiamonds = Price("diamond", nameof(OnBtnSpendDiamonds));
        foreach (var b in (Button[])[btnCoins, btnDiamonds]) PriceGuard.Watch(b).IsAskedFor = true;
        lblDiamondsCost = btnDiamonds.Content().Heading("", 32);
        lblCoinsTimeLeft = goPrices.Text("", 17, color: Palette.Fog).At(42, 676);
        // Has the same position as lblDescription but lies outside goPrices, so it can stand there
        // while the prices are hidden as a group.
        lblRunsLocked = at.Heading("", 26).At(40, 520);
        effUsageCountUI = EffectiveUsageCount.Build(at, Pivot.Right).At(1240, 628);

        // Makes the button with an icon and no words; the cost label is added to its content by
        // the caller, so its text can be changed alone.
        Button Price(string icon, string click) =>
            row.Button(ButtonKind.Chalk, "", icon, click, h: 72, size: 32, iconSize: 40, gap: 14, padRight: 30).Named(icon);
    }
}
