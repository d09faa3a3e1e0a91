/*
 * Holds a pack that can be sold and reads the catalogue text into a list of them. ReadAll gathers
 * lines into one pack until DefinitionEnd, and Read sets the field that a line names. A pack
 * starts with its catalogue price, which SetProduct later replaces with the store's, while
 * configPrice keeps the first one. Who owns a pack is not decided here: purchaseStatus is written
 * from outside.
 */
namespace DuridaRuvir;

/// <summary>One pack of the catalogue: diamonds, or for good the items of a model.</summary>
public sealed class IAPPack
{
    public string packID = "", title = "", description = "", preview = "", priceStringLocalized = "", titleLocalized = "";
    public decimal price, configPrice;
    public string itemsModelName = "", itemsModelItems = "", bundledPacksIDs = "";
    public int consumableAmount, AmountB;
    public bool bSpecial;
    /// <summary>0 not purchased, 1 purchased, -1 awaiting approval.</summary>
    public int purchaseStatus;
    /// <summary>As the store sells it; null until it does.</summary>
    public StoreProduct? product;

    public string PriceStringLocalized => priceStringLocalized;
    public decimal ConfigPrice => configPrice;
    public bool IsBundle() => bundledPacksIDs.Length > 0;
    /// <summary>
    /// A definition without an amount leaves zero here, and so the pack counts as bought for good.
    /// </summary>
    public bool IsConsumable() => consumableAmount != 0;

    /// <summary>The price, as the store writes it for this player.</summary>
    internal void SetProduct(StoreProduct sold)
    {
        product = sold;
        price = sold.Price;
        priceStringLocalized = sold.PriceText;
        titleLocalized = sold.Title;
    }

    /// <summary>One pack a definition, one "key: value" a line. A bad definition is reported, and the others are read.</summary>
    internal static List<IAPPack> ReadAll(string text)
    {
        var packs = new List<IAPPack>();
        var pack = new IAPPack();
        string fault = "";
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (line[0] == '#') continue;
            if (line != "DefinitionEnd")
            {
                // The first fault is kept for the report, and reading goes on to DefinitionEnd so
                // that the next pack starts clean.
                if (!pack.Read(line) && fault.Length == 0) fault = line;
                continue;
            }
            // Packs are looked up by id, so of two sound definitions with the same id the first
            // stays.
            if (fault.Length == 0 && (pack.packID.Length == 0 || packs.Exists(p => p.packID == pack.packID))) fault = "PackID";
            if (fault.Length == 0) packs.Add(pack);
            else Log.Error($"The pack '{pack.packID}' is left out of the shop, see \"{fault}\"");
            (pack, fault) = (new IAPPack(), "");
        }
        return packs;
    }

    /// <summary>
    /// False for a line without a colon or with a number that cannot be read, which costs the whole
    /// pack its place. An unknown key passes.
    /// </summary>
    private bool Read(string line)
    {
        int at = line.IndexOf(':');
        if (at < 0) return false;
        var value = line[(at + 1)..].Trim();
        switch (line[..at])
        {
            case "PackID": packID = value; return true;
            case "Title": title = titleLocalized = value; return true;
            case "Description": description = value; return true;
            case "Preview": preview = value; return true;
            case "Cost":
                priceStringLocalized = value;
                // "USD 4.99" is cut after its first space and gives 4.99. Without a space the
                // number may parse, but the line still counts as bad.
                bool read = decimal.TryParse(value[(value.IndexOf(' ') + 1)..], NumberStyles.Number,
                    CultureInfo.InvariantCulture, out price);
                configPrice = price;
                return read && value.Contains(' ');
            case "ConsumableAmount": return Amount(value, out consumableAmount);
            case "AmountB": return Amount(value, out AmountB);
            case "ItemsModel":
                var parts = value.Split(',', 2);
                (itemsModelName, itemsModelItems) = (parts[0].Trim(), parts.Length > 1 ? parts[1] : "");
                return true;
            case "BundledPackIDs": bundledPacksIDs = value; return true;
            default: return true;
        }
    }

    /// <summary>
    /// Takes digits only, so "-5" and "1,000" are faults.
    /// </summary>
    private static bool Amount(string text, out int value) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out value);
}
