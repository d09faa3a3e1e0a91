namespace DuridaRuvir;

/// <summary>One pack for the price of another.</summary>
public sealed record SpecialOffer(string Band, IAPPack Offered, IAPPack AtPrice)
{
    /// <summary>"40% off".</summary>
    public string Tag => Util.FormatUI(Loc("percentOff"),
        LocNum(Util.Format("{0:0}", 100 * (Offered.price - AtPrice.price) / Offered.price)));
}
