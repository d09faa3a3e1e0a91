/*
 * Builds the screen that holds up a match for want of stamina: backdrop, title, present amount, a
 * row of three refills and a row of ways on. Layout stores the pieces that change in fields, some
 * declared here and some inherited from StaminaBaseScreen. Clicks are bound by method name, and
 * ShowLevels later fills in the amounts and bars.
 */
namespace DuridaRuvir;

public sealed partial class OutOfStaminaScreen
{
    private static readonly Color Drink = Color.Rgb(0x0B7F5C);

    private MatchBackdrop backdrop = null!;
    /// <summary>
    /// Holds all three refills, so that ShowLevels can hide them together once the balance reaches
    /// the capacity.
    /// </summary>
    private Node goOffers = null!;
    private Label lblTitle = null!, lblBalance = null!, lblCapacity = null!;
    private ProgressBar barNow = null!, barFull = null!, barPart = null!, barVideo = null!;
    private Button btnContinue = null!, btnMenu = null!;
    private Sprite icoContinue = null!;

    [Scene("OutOfStamina")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<OutOfStaminaScreen>("OutOfStaminaScreen");
        s.backdrop = MatchBackdrop.Build(scene, "tired", "tiredKeeper");
        at.ScrimLeft(0.46f, 0.74f, 0.92f, 0.84f);
        // Its last line keeps its place above the amount when there is only one.
        s.lblTitle = at.Word("Out of stamina", 104, width: 640).At(40, 252);
        (s.lblTitle.Pivot, s.lblTitle.LineHeight) = (Pivot.BottomLeft, 0.94f);

        var amount = at.Row(10, Pivot.Left, "Amount").At(40, 314);
        amount.Icon("stamina", 44);
        s.lblBalance = amount.Number("", 44);
        s.lblCapacity = amount.Number("", 26, Palette.Fog);
        s.lblAutoRefill = at.Text("", 18).Aligned(TextAlign.Right).At(680, 302);
        s.barNow = at.Bar(640, 12, Palette.Stamina, Palette.TrackDark).At(40, 350);

        var offers = s.goOffers = at.Row(18, name: "Offers").At(40, 404);
        // The words under this price are fixed, so their label stays local and gets a localisation
        // key. The partial refill keeps its label in a field because the percentage is filled in
        // later.
        s.btnSpendDiamonds = Offer(220, "diamond", nameof(OnBtnSpendDiamonds), out s.lblRefillDiamondCost, out var fill, out s.barFull);
        fill.Node.Add<UILocalize>(l => l.key = "Fill up");
        s.btnSpendDiamondsPercent = Offer(192, "diamond", nameof(OnBtnSpendDiamondsPercent), out s.lblRefillPercentDiamondCost,
            out s.lblPercent, out s.barPart);
        // Nothing is paid for a video: the place of the price says "Watch", and the words below
        // take the percentage.
        s.btnVideo = Offer(192, "video", nameof(OnBtnVideo), out var watch, out s.lblVideoPercent, out s.barVideo);
        watch.Node.Add<UILocalize>(l => l.key = "Watch");
        s.btnVideo.AsTip();
        s.effUsageCountUI = EffectiveUsageCount.Build(at).At(42, 568);

        var ways = at.Row(12, name: "Ways").At(40, 624);
        s.btnContinue = ways.Side("Continue", "lock", nameof(OnBtnResume), 60);
        // Kept apart from the button because ShowLevels swaps the lock for the play icon when
        // there is stamina.
        s.icoContinue = s.btnContinue.Node.GetBelow<Sprite>()!;
        s.btnMenu = ways.Side("Menu", "home", nameof(OnBtnMenu), 60);

        Button Offer(float w, string icon, string click, out Label price, out Label words, out ProgressBar bar)
        {
            var b = offers.Button(ButtonKind.Chalk, "", null, click, w, 124);
            var face = b.Surface();
            face.Icon(icon, 38).At(18, 16);
            // The price starts at 68 and leaves 14 free at the right: 138 wide on the card of 220,
            // 110 on those of 192. A longer price shrinks to fit.
            price = face.Heading("", 32).At(68, 13);
            (price.Overflow, price.Width) = (Overflow.Shrink, w - 68 - 14);
            words = face.Text("", 17, Face.Bold).At(18, 63);
            // The margin is 18 on both sides, which makes the bar 184 or 156 wide.
            bar = face.Bar(w - 36, 10, Drink, Palette.Ink.WithAlpha(0.14f)).At(18, 98);
            return b;
        }
    }
}
