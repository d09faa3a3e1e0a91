/*
 * Lays out the tile of one track and fills the fields that the rest of the class writes to. The
 * value and the work in progress are two groups on the same card, of which PopulateUI shows one;
 * the coach's reward is a third, driven by corCelebrate and EndCelebration. The width given to
 * Build chooses between the narrow and the wide arrangement, and positions are worked out from it
 * only once.
 */
namespace DuridaRuvir;

public sealed partial class UIUpgradesItem
{
    public const float Height = 268;
    private const float ButtonHeight = 52, JoyWidth = 190, WideTile = 400, TipWidth = 130;

    private float width;
    /// <summary>
    /// Leaves 18 at either side: a tile 400 wide gets a button of 364. ShowPrice measures the saved
    /// share against it too.
    /// </summary>
    private float ButtonWidth => width - 36;

    private Sprite icon = null!, icoReason = null!, icoCoin = null!;
    private Label lblName = null!, lblLevel = null!, lblValue = null!, lblValueDesc = null!, lblGain = null!, lblUpgrading = null!;
    private Label lblReason = null!, lblCost = null!, lblOf = null!, lblAdViewTimeSkip = null!, lblLeft = null!;
    /// <summary>
    /// Stays null on a tile no wider than WideTile, so PopulateUI checks it before writing.
    /// </summary>
    private Label? lblDetails;
    private Node gain = null!, goUpgrade = null!, goFinishNow = null!, goJoy = null!, saved = null!;
    private Panel savedClip = null!;
    private Picture face = null!, joy = null!;
    private Button btnUpgrade = null!, btnRewAd = null!;
    private PriceButton btnFinishNow = null!;
    private Ring ring = null!;
    private Tween twJoy = null!;

    public static UIUpgradesItem Build(Node at, float w) => at.Add("Tile").Add<UIUpgradesItem>(i => i.LayOut(w));

    /// <summary>
    /// The width is stored first because ButtonWidth and LayOutJoy read it; while it is still 0,
    /// the buttons would get a width of -36.
    /// </summary>
    private void LayOut(float w)
    {
        width = w;
        var card = Node.Card(w, Height);
        ring = card.Add<Ring>(r => (r.Around, r.Thickness, r.Color, r.Enabled) = (card.Need<Box>(), 6, Palette.Blue, false));
        icon = card.Icon("coin", 44).At(18, 18);
        // A long name takes two lines, and its level stands below them.
        var title = card.Column(2, name: "Title").At(74, 17);
        lblName = title.Heading("", 18);
        (lblName.Overflow, lblName.Width, lblName.LineHeight) = (Overflow.Wrap, w - 74 - 16, 1.15f);
        lblLevel = title.Text("", 17, Face.Bold, Palette.Slate);

        goUpgrade = card.Group("Value");
        var row = goUpgrade.Row(11, Pivot.Left).At(18, 110);
        // "25 000 +75 000"
        row.Add<Squeeze>(q => q.Room = () => ButtonWidth);
        lblValue = row.Number("", 46);
        gain = row.Tag("", null, Color.Rgb(0xDCE2FA), 32);
        lblGain = gain.Content().Heading("", 17, Palette.BlueBase);
        lblValueDesc = goUpgrade.Text("", 17, color: Palette.Slate).At(18, 138);

        // A wide tile has room to say what it is good for.
        if (w > WideTile) lblDetails = goUpgrade.Text("", 18, color: Palette.Body, width: w - 320).At(300, 92);

        goFinishNow = card.Group("Work");
        face = goFinishNow.CoachFace(0, 80).At(18, 82);
        lblUpgrading = goFinishNow.Number("", 30).At(112, 92);
        lblUpgrading.Overflow = Overflow.Shrink;
        lblLeft = goFinishNow.Text("upgLeft", 17, color: Palette.Slate).At(112, 126);
        btnFinishNow = PriceButton.Build(goFinishNow, ButtonKind.Mist, "Finish", eCurrency.HC,
            nameof(UIUpgradesPanelUpgrades.OnBtnFinishNow), ButtonWidth, ButtonHeight, 19);
        btnFinishNow.Button.At(18, Height - 74);
        btnRewAd = goFinishNow.Small("", "video", nameof(UIUpgradesPanelUpgrades.OnBtnRewAd), TipWidth, ButtonKind.Mist).AsTip();
        // Beside the time, or below it, where a narrow tile otherwise says what it is.
        if (w > WideTile) btnRewAd.At(w - 18 - TipWidth, 100);
        else btnRewAd.At(112, 130);
        lblAdViewTimeSkip = btnRewAd.Content().Heading("", 17);

        LayOutUpgradeButton(card);
        // Both lead to the page where it is paid.
        foreach (var b in (Button[])[btnUpgrade, btnFinishNow.Button]) b.Node.Need<ButtonFace>().OnlyNamesPrice = true;
        LayOutJoy(card);
    }

    private void LayOutUpgradeButton(Node card)
    {
        btnUpgrade = card.Button(ButtonKind.Mist, "", null, nameof(UIUpgradesPanelUpgrades.OnBtnUpgrade), ButtonWidth,
            ButtonHeight, 19, gap: 9)
            .At(18, Height - 74).Named("btnUpgrade");
        var content = btnUpgrade.Content();
        icoReason = content.Icon("lock", 24);
        lblReason = content.Heading("", 19);
        icoCoin = content.Icon("coin", 24);
        lblCost = content.Heading("", 19);
        lblOf = content.Text("", 19, Face.Bold);
        // What is there of the price lies under the words.
        saved = btnUpgrade.Surface().Group("Saved");
        // ShowPrice narrows this clip to the share already saved, while the fill keeps its full
        // size: 250 of 1000 coins on a button 364 wide uncovers 91.
        savedClip = saved.Add<Panel>();
        saved.Fill(ButtonWidth, ButtonHeight, Palette.Fog, 10);
        // Detaching the content and attaching it again moves it behind the new group in the order
        // of children, so the words are drawn over the fill and not covered by it.
        content.SetParent(null, false);
        content.SetParent(btnUpgrade.Surface(), false);
    }

    private void LayOutJoy(Node card)
    {
        goJoy = card.Group("Joy").At(width - JoyWidth, -40);
        // The group starts 40 above the tile, so a clip of Height + 40 ends at the tile's bottom
        // edge: the coach may stick out at the top, but does not hang out below while lowered by
        // 290.
        goJoy.Add<Panel>(p => p.Clip = new Rect(-20, -Height - 40, JoyWidth + 20, Height + 40));
        var jumper = goJoy.Group("Coach");
        joy = jumper.Photo(640, 360).At(-214, -10);
        twJoy = jumper.Add(new TweenPosition { From = new Vector3(0, -290, 0), Enabled = false });
        // Runs at the end of both directions: after the jump the coach stays, after EndCelebration
        // plays it backwards the group is switched off.
        twJoy.Finished = () => goJoy.SetActive(twJoy.IsForwards);
        goJoy.SetActive(false);
    }
}
