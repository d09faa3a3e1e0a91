/*
 * Builds the three offer buttons side by side and finds their amount labels. The last three
 * strings given to Build name the methods the buttons call; InningsOfferScreen keeps the labels
 * and writes the prices.
 */
namespace DuridaRuvir;

/// <summary>Three ways to pay for the same thing: diamonds, coins or videos.</summary>
internal readonly record struct OfferRow(Button Diamonds, Button Coins, Button Video)
{
    public Label DiamondsCost => Amount(Diamonds);
    public Label CoinsCost => Amount(Coins);
    public Label Views => Amount(Video);

    public static OfferRow Build(Node at, string what, string diamonds, string coins, string video)
    {
        var row = at.Row(18, name: "Offers").At(40, 472);
        return new(row.Offer(ButtonKind.Chalk, "diamond", "", what, diamonds, 212).Named("Diamonds"),
            row.Offer(ButtonKind.Chalk, "coin", "", what, coins, 212).Named("Coins"),
            row.Offer(ButtonKind.Chalk, "video", "", "Watch videos", video, 206).Named("Video").AsTip(what));
    }

    /// <summary>
    /// Searches the tree at each call, and fails if the offer has no Amount.
    /// </summary>
    private static Label Amount(Button offer) => offer.Node.FindDeep("Amount")!.Need<Label>();
}
