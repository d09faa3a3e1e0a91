/*
 * Builds each list once from its text and keeps it in a dictionary, so that callers share one
 * ItemsModel for a name. The text says which items start open; the packs the player owns then open
 * more, by the same routine that serves a new purchase. A refund closes nothing item by item: the
 * list is dropped and built again from the packs that are owned then.
 */
namespace DuridaRuvir;

/// <summary>Lists of things that packs unlock, by name. This game sells none, so its table is empty.</summary>
public sealed class ItemsModelService
{
    private static readonly ItemsModelService m_Instance = new();

    /// <summary>Name, text with the items ("True,source" a line), and whether its end is reported.</summary>
    public static IReadOnlyList<(string Name, string File, bool Track)> Table { get; set; } = [];

    private readonly Dictionary<string, ItemsModel> dictionary = [];

    public static ItemsModelService Get() => m_Instance;

    /// <summary>Null for a name that is not in the table.</summary>
    public ItemsModel? InitModel(string modelName) =>
        Table.FirstOrDefault(t => t.Name == modelName) is { Name: not null } row ? InitModel(modelName, row.File, true, row.Track) : null;

    public ItemsModel InitModel(string modelName, string srcFile, bool bSetCurrentToFirstPurchased, bool track)
    {
        // A known list comes back as it stands; the other arguments of this call are then ignored.
        if (dictionary.TryGetValue(modelName, out var known)) return known;
        var m = new ItemsModel { name = modelName, bTrack = track };
        var text = Resources.Text(srcFile) ?? throw new FileNotFoundException(srcFile);
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            if (line.Split(',', 2, StringSplitOptions.TrimEntries) is [var open, var src])
                m.items.Add(new ItemsModel.Item { bPurchased = open.Equals("true", StringComparison.OrdinalIgnoreCase), src = src });
        if (!m.items.Exists(static i => i.bPurchased)) Log.Error("Atleast one item must be set as purchased in: " + srcFile);
        m.LoadUserPrefs();
        // Packs open their items before GetCurrent looks for an open one. The other way round, it
        // could step past an item that the player owns.
        foreach (var pack in IAPPackService.Get()?.Owned ?? [])
            if (pack.itemsModelName == modelName) Unlock(m, pack);
        m.LoadCustomOrder();
        if (bSetCurrentToFirstPurchased) m.GetCurrent(true);
        dictionary[modelName] = m;
        Log.Info("ItemsModel initialized: " + srcFile);
        return m;
    }

    /// <summary>
    /// If this call is the one that builds the list, Owned may have opened the items already.
    /// Opening them twice changes nothing.
    /// </summary>
    public void OnPackPurchased(IAPPack pack)
    {
        if (pack.itemsModelItems.Length > 0 && InitModel(pack.itemsModelName) is { } m) Unlock(m, pack);
    }

    /// <summary>
    /// The pack must have left Owned before this call, or the rebuild opens its items again. A list
    /// that was not built yet needs nothing.
    /// </summary>
    public void OnPackRefunded(IAPPack pack)
    {
        if (dictionary.Remove(pack.itemsModelName)) InitModel(pack.itemsModelName);
    }

    /// <summary>"0-2,5": places in the order of the file.</summary>
    private static void Unlock(ItemsModel m, IAPPack pack)
    {
        foreach (var entry in pack.itemsModelItems.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = entry.Split('-');
            if (!int.TryParse(parts[0], NumberStyles.None, CultureInfo.InvariantCulture, out int from)) parts = [];
            int to = parts.Length == 2 && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out int last)
                ? last : from;
            if (parts.Length is 0 or > 2) Log.Error("IAP Pack with bad ItemsModel value: " + pack.packID);
            if (parts.Length == 0) continue;
            // With four items, "2-9" opens places 2 and 3, and "3-1" opens none.
            for (int i = from; i <= to && i < m.items.Count; i++) m.items[i].bPurchased = true;
        }
    }
}
