namespace DuridaRuvir;

/// <summary>One pack of the shop's catalogue.</summary>
public sealed class IAPPack
{
    public string packID = "", title = "", description = "", preview = "", priceStringLocalized = "", titleLocalized = "";
    public decimal price, configPrice;
    public string itemsModelName = "", itemsModelItems = "", bundledPacksIDs = "";
    public int consumableAmount, AmountB;
    public bool bSpecial;
    /// <summary>0 not purchased, 1 purchased, -1 awaiting approval.</summary>
    public int purchaseStatus;

    public string PriceStringLocalized => priceStringLocalized;
    public decimal ConfigPrice => configPrice;
    public bool IsBundle() => bundledPacksIDs.Length > 0;
    public bool IsConsumable() => consumableAmount != 0;
}
