namespace DuridaRuvir;

/// <summary>An ordered list of things that packs unlock, and a place in it that steps from one to the next.</summary>
public sealed class ItemsModel
{
    public enum ObserverEvent { EndOfItems }

    public interface Observer
    {
        void OnEvent(ItemsModel m, ObserverEvent e);
    }

    public sealed class Item
    {
        public string src = "", tag = "";
        public bool bPurchased, bEnabled = true;
    }

    public readonly List<Item> items = [];
    /// <summary>The player's own order, where there is one.</summary>
    public List<Item>? itemsReordered;
    public required string name;
    public bool bTrack = true;
    public Observer? observer;
    public int iCurr, iLastViewed;
    public bool bIgnorePurchasedOnlyRequirement;

    private List<Item> Current => itemsReordered ?? items;
    private bool Fits(Item item, bool bPurchasedOnly) => bIgnorePurchasedOnlyRequirement || !bPurchasedOnly || item.bPurchased;

    public Item? GetItemBySrc(string src) => items.Find(i => i.src == src);

    public Item? GetCurrent(bool bPurchasedOnly) =>
        Current.Count == 0 ? null : Current[iCurr] is { } item && Fits(item, bPurchasedOnly) ? item : GetNext(true);

    /// <summary>The next one that the player has; the one after this where there is none.</summary>
    public Item? GetNext(bool bPurchasedOnly)
    {
        if (Current.Count == 0) return null;
        bPurchasedOnly = bPurchasedOnly && Current.Exists(static i => i.bPurchased);
        do
        {
            if (++iCurr < Current.Count) continue;
            iCurr = 0;
            if (bTrack)
                UtilExt.GA_LogEvent("Lesson Completed", name, Current[Math.Min(iLastViewed, Current.Count - 1)].src, iLastViewed,
                    logToFB: true);
            observer?.OnEvent(this, ObserverEvent.EndOfItems);
        }
        while (!Fits(Current[iCurr], bPurchasedOnly));
        iLastViewed = iCurr;
        return Current[iCurr];
    }

    public void Reset()
    {
        iCurr = iLastViewed = 0;
        itemsReordered = null;
    }

    public void LoadUserPrefs() => iCurr = Math.Clamp(Prefs.GetInt($"ItemsModel.{name}.iCurr"), 0, Math.Max(0, items.Count - 1));

    /// <summary>Whatever it does not name comes first.</summary>
    public void LoadCustomOrder()
    {
        var order = Prefs.GetText($"ItemsModel.{name}.CustomOrder");
        var named = order.Split(',').Select(GetItemBySrc).OfType<Item>().Distinct().ToArray();
        itemsReordered = order.Length == 0 ? null : [.. items.Except(named), .. named];
    }
}
