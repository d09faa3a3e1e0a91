/*
 * Builds the screen's tree: header, a row at the top right with gifts and purse, the two mine
 * cards and, with a store, the packs. ShowMines, ShowGifts and LeadToMine later work on the nodes
 * kept here, so these must stand before Show runs.
 */
namespace DuridaRuvir;

public sealed partial class UIShop
{
    private readonly List<UIShopItemMine> mines = [];
    private Node goMines = null!;
    private Button btnOut = null!;
    private Routine ticking;

    [Scene("Shop")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UIShop>("Shop");
        at.Dim().Node.Add<EmptyStand>();
        at.Header(Title, nameof(OnBtnBack));
        s.btnOut = at.Find("Back")!.Need<Button>();
        var row = at.Row(10, Pivot.TopRight, "Wallet").At(1240, 28);
        s.LayOutGifts(row);
        Wallet.BuildBelowBar(row.Row(10, name: "Purse"),
            SellsPacks ? [eCurrency.Energy, eCurrency.HC, eCurrency.SC1] : [eCurrency.HC, eCurrency.SC1]);
        // With a store they are a column at its left.
        s.goMines = at.Group("Mines").At(40, 104);
        foreach (var (name, currency) in ((string, eCurrency)[])[("GoldMine", eCurrency.SC1), ("GemMine", eCurrency.HC)])
            s.mines.Add(UIShopItemMine.Build(s.goMines, name, currency, small: SellsPacks));
        // Stays null without a store; ShowPacks and ShowTimeLeft then do nothing.
        if (SellsPacks) s.packs = UIShopPacks.Build(at);
    }
}
