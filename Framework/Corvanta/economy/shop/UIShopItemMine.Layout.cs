/*
 * Builds the card of one mine in one of two sizes: large where the mines stand alone, small beside
 * the packs of a store. Build sets the mine's name and currency and then lays out picture, name,
 * stock, bar and buttons. Both layouts fill the same fields, because UpdateUI and the collecting
 * code do not ask which size was built. Texts start empty and get their content from UpdateUI.
 */
namespace DuridaRuvir;

public sealed partial class UIShopItemMine
{
    /// <summary>
    /// Public because ShowMines spaces the cards by them: 592 + 16 = 608 from card to card in a
    /// row, 249 + 16 = 265 in a column.
    /// </summary>
    public const float Width = 592, SmallHeight = 249;
    private const float Height = 560, PictureHeight = 336, SmallWidth = 300, SmallPictureHeight = 127;

    private Label lblAmt = null!, lblOf = null!, lblAvailableIn = null!;
    private Sprite sprCurrency = null!;
    private ProgressBar bar = null!;
    private MinePicture? picture;
    /// <summary>
    /// True while corSink moves number and level; UpdateUI leaves both alone until then.
    /// </summary>
    private bool sinking;
    public Button btnCollect = null!, btnUpgrade = null!, btnInfo = null!;

    /// <param name="small">Beside what a store sells there is less room.</param>
    public static UIShopItemMine Build(Node at, string collector, eCurrency currency, bool small) =>
        at.Add(collector).Add<UIShopItemMine>(i =>
        {
            (i.collectorName, i.currencyType) = (collector, currency);
            // Name and currency must be set before this, since both layouts choose icon, colour
            // and heading by currencyType.
            if (small) i.LayOutSmall();
            else i.LayOut();
        });

    private void LayOut()
    {
        var card = Node.Card(Width, Height);
        LayOutPicture(card, Width, PictureHeight);
        card.Heading(Name(currencyType), 26).At(28, PictureHeight + 28);
        btnUpgrade = card.Square("upgrade", nameof(OnBtnUpgrade), 48, ButtonKind.Mist).At(Width - 134, PictureHeight + 22);
        btnInfo = card.Square("info", nameof(OnBtnInfo), 48, ButtonKind.Mist).At(Width - 74, PictureHeight + 22);
        sprCurrency = card.Icon(CurrencyBar.IconName(currencyType), 44).At(28, PictureHeight + 88);
        var row = card.Row(12, Pivot.Left, "Stock").At(86, PictureHeight + 106);
        lblAmt = row.Number("", 58);
        lblOf = row.Text("", 24, Face.ExtraBold, Palette.Slate);
        bar = card.Bar(250, 10, Kit.ColorOf(CurrencyBar.IconName(currencyType))).At(28, PictureHeight + 146);
        lblAvailableIn = card.Text("", 18, color: Palette.Slate).At(28, PictureHeight + 168);
        (lblAvailableIn.Overflow, lblAvailableIn.Width) = (Overflow.Shrink, 290);
        // Ends at 334 + 232 = 566, in line with the info button above. The waiting time at its
        // left ends at 28 + 290 = 318 and shrinks rather than run under it.
        btnCollect = card.Button(ButtonKind.Blue, "Collect", null, nameof(OnBtnCollect), 232, 80, 28).At(Width - 258, PictureHeight + 112);
    }

    /// <summary>Where nothing is drawn in depth, the icon says what it is.</summary>
    private void LayOutPicture(Node card, float w, float h)
    {
        string icon = CurrencyBar.IconName(currencyType);
        float size = h * 0.54f;
        card.Fill(w, h + 14, Palette.PlateHigh, 14, "Picture");
        card.Icon(icon, size).At((w - size) / 2, (h - size) / 2);
        // Drawn for the large width and scaled to the card: 1 for the large one, 300 / 592, about
        // 0.51, for the small.
        picture = MinePicture.Build(card, icon, w, h + 14, scale: w / Width);
        // Ground and picture reach 14 below h; this strip comes after them and covers that part,
        // so the picture ends straight at h.
        card.Fill(w, 14, Palette.Chalk).At(0, h);
    }

    private void LayOutSmall()
    {
        var ground = Node.Card(SmallWidth, SmallHeight);
        LayOutPicture(ground, SmallWidth, SmallPictureHeight);
        var card = ground.Group("Stock").At(0, SmallPictureHeight);
        card.Heading(Name(currencyType), 18).At(16, 14);
        btnUpgrade = card.Icon("upgrade", 26, Palette.Slate).Clickable(nameof(OnBtnUpgrade)).At(226, 13);
        btnInfo = card.Icon("info", 26, Palette.Slate).Clickable(nameof(OnBtnInfo)).At(260, 13);
        sprCurrency = card.Icon(CurrencyBar.IconName(currencyType), 30).At(16, 58);
        var row = card.Row(6, Pivot.Left, "Stock").At(56, 64);
        lblAmt = row.Number("", 26);
        lblOf = row.Text("", 17, color: Palette.Slate);
        bar = card.Bar(116, 6, Kit.ColorOf(CurrencyBar.IconName(currencyType))).At(56, 82);
        lblAvailableIn = card.Text("", 17, color: Palette.Slate).At(16, 94);
        (lblAvailableIn.Overflow, lblAvailableIn.Width) = (Overflow.Shrink, 268);
        btnCollect = card.Small("Collect", null, nameof(OnBtnCollect), 88).At(196, 48);
    }
}
