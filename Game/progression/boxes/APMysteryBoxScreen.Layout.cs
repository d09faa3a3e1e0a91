/*
 * Builds the node tree of the mystery box screen: a backdrop, a group for the waiting box, a group
 * for its rewards, and a close button that serves both. Layout hands each group to a method of its
 * own, which keeps in fields whatever the other half of the class later fills or switches. Cards
 * and rates are built empty; their Show methods give them content when a box is shown or opened.
 */
namespace DuridaRuvir;

public sealed partial class APMysteryBoxScreen
{
    /// <summary>
    /// Open, Collect and Shop take turns in one place: 490 + 300 / 2 = 640 puts each of them in the
    /// middle.
    /// </summary>
    private const float Foot = 612;

    private MatchBackdrop backdrop = null!;
    /// <summary>Under the cards. The box stands there until the camera has gone back.</summary>
    private Scrim shade = null!;
    /// <summary>
    /// goOpen lies inside goNeedMore and goIAPOffer inside goCollect, so hiding the outer one hides
    /// the inner one, whatever its own state.
    /// </summary>
    private Node goNeedMore = null!, goOpen = null!, goCollect = null!, goIAPOffer = null!;
    private Button btnOpen = null!, btnCollect = null!, btnShop = null!, btnOut = null!;
    private ProgressBar sldProgress = null!;
    private Label lblProgress = null!, lblProgressMax = null!, lblNeedMore = null!, lblIAPOffer = null!;
    private Rate rate1 = null!, rate2 = null!;
    private readonly Dictionary<eMysteryBoxRewardType, Card> cards = [];

    /// <summary>What a kick brings, beside the box.</summary>
    private sealed class Rate(Node at)
    {
        private readonly Sprite icon = at.Icon("ball", 54, Palette.Chalk).At(73, 0);
        private readonly Label number = at.Number("", 48).Aligned(TextAlign.Center, 200).At(0, 64),
            words = at.Heading("", 20).Aligned(TextAlign.Center, 200).At(0, 122);

        /// <summary>The number has a line of its own.</summary>
        public void Show(string sign, string key, int points)
        {
            icon.Name = "icon/" + sign;
            // Cut at the first line break only: "+2\nper goal" gives "+2" and "per goal". A text
            // without a break goes whole into the number, and the words are emptied, so that none
            // stay from the other side.
            var lines = Util.FormatUI(Loc(key), LocNum(points)).Split('\n', 2);
            (number.textLoc, words.textLoc) = (lines[0], lines.Length > 1 ? lines[1] : "");
        }
    }

    /// <summary>One reward: a white card with its sign and how much of it.</summary>
    private sealed class Card
    {
        private readonly Node node;
        public readonly Sprite Icon;
        public readonly Label Count;
        /// <summary>Tells what the sign means.</summary>
        public readonly Button Tip;

        public Card(Node row, string icon, eMysteryBoxRewardType type)
        {
            node = row.Card(0, 92);
            node.Name = type.ToString();
            var content = node.Row(14, Pivot.Left, "Content").At(22, 46);
            Icon = content.Icon(icon, 52);
            Tip = Icon.Clickable(nameof(OnBtnTip));
            // One handler serves the signs of all cards; this tells it which reward was pressed.
            Tip.UserData = type;
            Count = content.Number("", 50);
            node.Add<Hug>(h => (h.Box, h.Content, h.Left, h.Right) = (node.Need<Box>(), content.Need<Table>(), 22, 30));
        }

        public int Amount { get; private set; }

        /// <summary>As wide as the whole amount from the start on.</summary>
        public void Show(int amount)
        {
            (Amount, Count.Overflow) = (amount, Overflow.Resize);
            // The whole amount is written and measured while the label may still grow. Clipped to
            // that width afterwards, it keeps the card steady while Pop counts up through shorter
            // numbers.
            Count.Text = LocNum(amount);
            (Count.Width, Count.Overflow) = (Count.PrintedSize.X + 2, Overflow.Clip);
            node.SetActive(amount > 0);
        }

        public void Pop(float delay)
        {
            node.Pop(delay);
            Count.CountTo(Amount, seconds: CountSecs, delay: delay, written: static n => LocNum(n));
        }

        /// <summary>The player has seen enough.</summary>
        public void Stand()
        {
            node.Get<Move>()?.ToEnd();
            Count.Node.Get<CountUp>()?.Enabled = false;
        }
    }

    /// <summary>
    /// One card for each row, and the order here is the order in the row of cards. IAPExtra has no
    /// row: it is shown by the offer line and never flies.
    /// </summary>
    private static readonly (eMysteryBoxRewardType Type, string Icon)[] Signs =
    [
        (eMysteryBoxRewardType.HC, "diamond"), (eMysteryBoxRewardType.SC, "coin"), (eMysteryBoxRewardType.Energy, "stamina"),
        (eMysteryBoxRewardType.pwBtTiming, "timing"), (eMysteryBoxRewardType.pwBtGaps, "gaps"), (eMysteryBoxRewardType.pwBwAero, "aero"),
        (eMysteryBoxRewardType.pwBwSpeed, "speed"), (eMysteryBoxRewardType.pwBwSprint, "sprint"),
        (eMysteryBoxRewardType.pwBwReflex, "reflex"),
    ];

    [Scene("APMysteryBoxScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<APMysteryBoxScreen>("APMysteryBoxScreen");
        s.backdrop = MatchBackdrop.Build(scene, "box");
        s.backdrop.MatchGoesOn = true;
        s.LayOutWaiting(at.Group("Waiting"));
        s.LayOutRewards(at.Group("Rewards"));
        s.btnOut = at.Close(nameof(OnBtnClose));
    }

    private void LayOutWaiting(Node at)
    {
        goNeedMore = at;
        at.Gradient(true, (0, Palette.Ink.WithAlpha(0.72f)), (0.34f, Palette.Ink.WithAlpha(0.62f)), (0.5f, Palette.Ink.WithAlpha(0)),
            (0.7f, Palette.Ink.WithAlpha(0)), (1, Palette.Ink.WithAlpha(0.9f)));
        lblNeedMore = at.Word("", 116, width: 1200).Aligned(TextAlign.Center).At(640, 108);

        var progress = at.Group("Progress");
        // PopulateUI hides the bar through its parent, and the count and both rates with it. The
        // bar must therefore stay a direct child of this group.
        sldProgress = progress.Bar(500, 24, Palette.Chalk, Palette.Plate).At(390, 614);
        var count = progress.Row(8, Pivot.Top, "Count").At(640, 650);
        lblProgress = count.Number("", 34);
        lblProgressMax = count.Number("", 22, Palette.Fog);
        // Each rate is 200 wide, so the middles are at 232 and 1048, both 408 away from 640.
        rate1 = new(progress.Group("Left").At(132, 404));
        rate2 = new(progress.Group("Right").At(948, 404));

        goOpen = at.Group("Full");
        btnOpen = goOpen.Main("Open", null, nameof(OnBtnOpenBox), 300, 76, 30).At(490, Foot);
    }

    private void LayOutRewards(Node at)
    {
        goCollect = at;
        shade = at.Gradient(true, (0.56f, Palette.Ink.WithAlpha(0)), (0.68f, Palette.Ink.WithAlpha(0.84f)),
            (1, Palette.Ink.WithAlpha(0.95f)));
        var row = at.Row(18, Pivot.Top, "Cards").At(640, 456);
        foreach (var (type, icon) in Signs) cards[type] = new Card(row, icon, type);
        goIAPOffer = at.Row(12, Pivot.Top, "Offer").At(640, 562);
        goIAPOffer.Icon("offer", 26);
        lblIAPOffer = goIAPOffer.Heading("", 20);
        btnCollect = at.Main("Collect", null, nameof(OnBtnCollect), 300, 76, 30).At(490, Foot);
        btnShop = at.Main("Shop", "shop", nameof(OnBtnShop), 300, 76, 30).At(490, Foot);
    }
}
