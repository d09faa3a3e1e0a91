/*
 * Builds the power-up shop once: a header, a corner row with the fill-up button and the wallet,
 * and a list of cards in three columns. PopulateUI later hands the unlocked keys to the list and
 * hides the fill-up button when nothing is missing. What a card shows is read from its track each
 * time it is filled, so a purchase becomes visible only after PopulateUI runs again.
 */
namespace DuridaRuvir;

public sealed partial class UIPowerupShop
{
    private const float CardWidth = 384, CardHeight = 500;
    /// <summary>
    /// A limit above five still draws five pegs; only the count below them then tells the real
    /// stock. The last peg ends at 28 + 67 * 4 + 57 = 353, within the card's 384.
    /// </summary>
    private const int Pegs = 5;

    private ItemList<string> lstItems = null!;
    private PriceButton btnTopupAll = null!;

    [Scene("PowerupShop")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UIPowerupShop>("PowerupShop");
        at.Dim();
        at.Header("Power-ups", nameof(OnBtnBack));
        var corner = at.Row(10, Pivot.TopRight, "Wallet").At(1240, 28);
        s.btnTopupAll = PriceButton.Build(corner, ButtonKind.Chalk, "Fill up", eCurrency.HC, nameof(OnBtnTopupAll), 0, 52, 19);
        Wallet.Build(corner, eCurrency.HC, eCurrency.SC1);
        s.lstItems = at.List<string>(1200, CardHeight, CardHeight, Card, "upgUnlockFirst", columns: 3, gap: 24, edge: 28).At(40, 128);
    }

    /// <summary>
    /// Builds the nodes of one cell and returns the action that fills them. The action captures
    /// those nodes, so a cell can be given another key without being built again; everything that
    /// differs between tracks must therefore be set inside it.
    /// </summary>
    private static Action<string, int> Card(Node cell)
    {
        var card = cell.Card(CardWidth, CardHeight);
        var icon = card.Fill(84, 84, Palette.Ink, 12).At(28, 28).Icon("timing", 52, Palette.Chalk).At(16, 16);
        var name = card.Heading("", 26).At(130, 38);
        var level = card.Text("", 18, Face.Bold, Palette.Slate).At(130, 76);
        var value = card.Number("", 56).At(28, 146);
        var details = card.Text("", 18, color: Palette.Slate, width: 330).At(28, 210);
        // The stock hangs on pegs.
        var pegs = Enumerable.Range(0, Pegs).Select(i => card.Fill(57, 57, Palette.Mist, 10).At(28 + 67 * i, 280)).ToArray();
        var units = pegs.Select(static p => p.Icon("timing", 32, Palette.Chalk).At(12, 12)).ToArray();
        var count = card.Text("", 18, Face.Bold, Palette.Slate).At(28, 346);
        var price = card.Button(ButtonKind.Blue, "", "coin", nameof(OnBtnBuy), 328, 68, 26, iconSize: 32, gap: 12).At(28, 402)
            .Named("btnBuy").Content().Heading("", 26);
        return (key, _) =>
        {
            if (UpgradesService.Get()?.GetUpradable(key) is not { } u) return;
            icon.Name = "icon/" + PowerupBar.IconOf(key);
            name.textLoc = Loc(u.GetName());
            level.textLoc = Util.FormatUI(Loc("LevelN"), LocNum(u.GetLevel()));
            value.textLoc = CurrencyBar.Written(u.GetValue());
            details.textLoc = Loc(u.GetValueDescription())
                + (u.GetLastsForDeliveries() > 1 ? Util.FormatUI(Loc("upPwLastsFor"), LocNum(u.GetLastsForDeliveries())) : "");
            // With a balance of 2 and a limit of 3, pegs 0 and 1 are blue with an icon, peg 2 is
            // pale and empty, and pegs 3 and 4 are hidden.
            for (int i = 0; i < Pegs; i++)
            {
                pegs[i].SetActive(i < u.GetBalanceLimit());
                pegs[i].Need<Box>().Color = i < u.GetBalance() ? Palette.Blue : Palette.Mist;
                units[i].Name = icon.Name;
                units[i].Node.SetActive(i < u.GetBalance());
            }
            count.textLoc = LocNum(u.GetBalance()) + " " + Util.FormatUI(Loc("ofN"), LocNum(u.GetBalanceLimit()));
            price.textLoc = CurrencyBar.Written(u.GetPurchaseCost());
        };
    }
}
