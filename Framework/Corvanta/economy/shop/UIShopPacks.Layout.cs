/*
 * Lays out the store's part of the shop: a banner for a percentage offer, the list of packs and a
 * line for when the store is away. UpdateUI chooses offer, best value and focus first and then
 * fills the list, because the cells read those fields. LayOutPack builds the parts of a cell and
 * returns the action that writes a pack into them. The heaps of diamonds are built all at once,
 * and ShowHeap leaves the fitting one visible.
 */
namespace DuridaRuvir;

public sealed partial class UIShopPacks
{
    /// <summary>
    /// Four packs and three gaps fill the width exactly: 4 * 205 + 3 * 16 = 868.
    /// </summary>
    private const float Width = 868, PackWidth = 205, PackHeight = 440;

    /// <summary>Heaps of diamonds: place of each from the middle, and size. The last lies in front.</summary>
    private static readonly (float X, float Y, float Size)[][] Heaps =
    [
        [(0, 0, 56)],
        [(-22, 4, 44), (20, -4, 54)],
        [(-34, 6, 40), (30, 8, 40), (-2, -6, 56)],
        [(-44, 8, 38), (40, 10, 38), (-22, -8, 48), (20, -10, 52), (0, 12, 46)],
    ];

    private ItemList<IAPPack> lstPacks = null!;
    private Node goPercentMore = null!, goUnreachable = null!;
    private Label lblPercentMore = null!, lblPercentMoreLeft = null!;

    public static UIShopPacks Build(Node at) => at.Group("Packs").Add<UIShopPacks>(static p => p.LayOut());

    private void LayOut()
    {
        goPercentMore = Node.Fill(Width, BannerHeight, Palette.Flame, 10, "PercentMore");
        var words = goPercentMore.Row(10, Pivot.Left).At(18, BannerHeight / 2);
        words.Icon("offer", 24);
        lblPercentMore = words.Heading("", 18);
        var left = goPercentMore.Row(10, Pivot.Right).At(Width - 18, BannerHeight / 2);
        left.Icon("clock", 20);
        lblPercentMoreLeft = left.Text("", 18, Face.Bold);
        lstPacks = Node.List<IAPPack>(Width, PackHeight, PackHeight, LayOutPack, columns: 4, gap: 16, edge: 28);
        goUnreachable = Node.Text("shopUnreachable", 18, color: Palette.Fog).Aligned(TextAlign.Center, Width).At(0, 550).Node;
    }

    /// <summary>A heap of diamonds around a point.</summary>
    internal static Node[] LayOutHeaps(Node at, float scale) => [.. Heaps.Select((heap, i) =>
    {
        // These names, Heap1 to Heap4, are what a pack's preview is compared with; a new heap goes
        // at the end of the table, or the others change their names.
        var group = at.Group("Heap" + (i + 1));
        // From the middle to the corner, then scaled: (20, -4) with size 54 at scale 1.5 gives an
        // icon of 81 at (-10.5, -46.5).
        foreach (var (x, y, size) in heap) group.Icon("diamond", size * scale).At((x - size / 2) * scale, (y - size / 2) * scale);
        return group;
    })];

    internal static void ShowHeap(Node[] heaps, IAPPack pack)
    {
        // A preview that matches no name leaves the picture empty.
        foreach (var heap in heaps) heap.SetActive(heap.Name == pack.preview);
    }

    private Action<IAPPack, int> LayOutPack(Node cell)
    {
        var card = cell.Card(PackWidth, PackHeight);
        var title = card.Heading("", 20).Aligned(TextAlign.Center, PackWidth - 28).At(14, 26);
        var heaps = LayOutHeaps(card.Group("Picture").At(PackWidth / 2, 132), 1.5f);
        var amount = card.Number("", 46).Aligned(TextAlign.Center, PackWidth - 20).At(10, 218);
        var more = card.Text("", 18, Face.ExtraBold, Palette.FlameBase).Aligned(TextAlign.Center, PackWidth - 28).At(14, 272);
        var off = card.Row(8, Pivot.Center, "Offer").At(PackWidth / 2, 322);
        off.Add<Squeeze>(static q => q.Room = static () => PackWidth - 24);
        var percentOff = off.Tag("", "offer", Palette.Flame);
        var offText = percentOff.Content().Heading("", 17);
        var oldPrice = off.OldPrice("");
        var buy = card.Button(ButtonKind.Blue, "", null, nameof(OnBtnBuy), PackWidth - 28, 68, 24).Named("btnBuy").At(14, 352);
        var price = buy.Content().Heading("", 24);
        var best = card.Ribbon("Best value", "star", Palette.Sun);
        // Each part is set in both cases, shown or hidden, text or empty, so nothing of a pack
        // shown before in this cell remains.
        return (pack, _) =>
        {
            var service = IAPPackService.Get()!;
            // Title, heap and amount come from the pack itself, but price, product and status from
            // the one that is charged. They differ only for the pack on offer, whose own price
            // becomes the old one.
            var charged = Charged(pack);
            title.textLoc = Loc(pack.title);
            ShowHeap(heaps, pack);
            // The larger of the two counts, not their sum: 20 and 35 show 35.
            int percent = Math.Max(UIShop.instantPercentMore, service.GetBestPercentExtraOffer());
            amount.Text = CurrencyBar.Written(service.GetDiamondsWith(pack, UIShop.instantPercentMore));
            more.textLoc = percent > 0 ? Util.FormatUI(Loc("PercentMore"), LocNum(percent)) : "";
            off.SetActive(pack == offer?.Offered);
            offText.Text = pack == offer?.Offered ? offer.Tag : "";
            oldPrice.Text = pack.priceStringLocalized;
            // Until the store has told of the product there is no price; the button shows dots and
            // cannot be pressed.
            bool sold = charged.product is not null;
            price.textLoc = !sold ? "..." : service.IsWaiting(charged) ? Loc("deferred") : charged.priceStringLocalized;
            buy.Interactable = sold && charged.purchaseStatus != -1;
            best.SetActive(pack == bestValue);
            // ShowPacks passes false when the player came for a mine, so the best pack does not
            // take the focus from it.
            buy.FirstFocus = hasFocus && pack == bestValue;
            buy.Node.Need<ButtonFace>().Lead(pack == bestValue);
        };
    }
}
