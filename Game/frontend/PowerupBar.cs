/*
 * Shows a row of power-up tiles with their balances, and the next locked one behind a lock. Build
 * makes one tile for each power-up the settings know, sorted by unlock level, and UpdateUI later
 * decides which are seen. The caller must run UpdateUI after building and whenever balances or
 * levels change. While nothing is unlocked, the whole row is hidden.
 */
namespace DuridaRuvir;

/// <summary>The player's power-ups, those in reach first: what is there, and the one that comes next behind a lock.</summary>
public sealed class PowerupBar : Component
{
    /// <summary>
    /// Holds the key and not the track, since UpdateUI looks the track up anew each time.
    /// </summary>
    private sealed record Slot(string Key, Node Tile, Sprite Icon, Sprite Lock, Label Count);

    private static readonly (string Key, string Icon)[] All =
    [
        ("BattingPowerupTiming", "timing"), ("BattingPowerupGaps", "gaps"), ("BowlingPowerupAero", "aero"),
        ("BowlingPowerupSpeed", "speed"), ("FieldingPowerupReflex", "reflex"), ("FieldingPowerupSprint", "sprint"),
    ];

    private readonly List<Slot> slots = [];

    public static IEnumerable<string> Keys => All.Select(static p => p.Key);
    /// <summary>
    /// The key must be one of All; for another, Find yields an empty pair and the icon is null.
    /// </summary>
    public static string IconOf(string key) => Array.Find(All, p => p.Key == key).Icon;

    private static IEnumerable<(Upgradable Track, string Icon)> Known =>
        UpgradesService.Get() is not { } s ? []
            : All.Where(p => s.HasUpradable(p.Key)).Select(p => (s.GetUpradable(p.Key)!, p.Icon));

    /// <summary>False while the settings know no power-ups.</summary>
    public static bool IsThere() => Known.Any();

    public static PowerupBar Build(Node at, string click)
    {
        var row = at.Row(8, name: "Powerups");
        var bar = row.Add<PowerupBar>();
        // The order matters to UpdateUI, which shows the first locked tile it meets. Equal levels
        // keep the order of All.
        foreach (var (track, icon) in Known.OrderBy(static p => p.Track.GetUnlockedAtXPLevel()))
        {
            var b = row.Button(ButtonKind.Plate, "", icon, click, 69, 64, iconSize: 26, gap: 6, padLeft: 0, padRight: 0);
            // With an empty click name the bar is for looking at only.
            b.Interactable = click.Length > 0;
            var content = b.Content();
            var sprite = content.Find(icon)!.Need<Sprite>();
            bar.slots.Add(new Slot(track.key, b.Node, sprite, content.Icon("lock", 26), content.Heading("", 20)));
        }
        return bar;
    }

    public void UpdateUI()
    {
        bool lockedShown = false;
        foreach (var s in slots)
        {
            // New settings bring new tracks under the same keys.
            if (UpgradesService.Get()?.GetUpradable(s.Key) is not { } powerup) continue;
            bool unlocked = powerup.IsUnlocked();
            // With two unlocked and two locked, the first three tiles show and the fourth is
            // hidden.
            s.Tile.SetActive(unlocked || !lockedShown);
            lockedShown |= !unlocked;
            s.Icon.Node.SetActive(unlocked);
            s.Lock.Node.SetActive(!unlocked);
            s.Count.Node.SetActive(unlocked);
            s.Count.textLoc = LocNum(powerup.GetBalance());
        }
        // The way to their shop opens with the first of them.
        Node.SetActive(slots.Exists(static s => s.Count.Node.ActiveSelf));
    }
}
