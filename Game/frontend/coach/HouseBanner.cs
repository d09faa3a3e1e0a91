/*
 * Puts one coach heading on screen as a banner. The first Show builds the nodes, Spot.Top decides
 * whether they may appear, and GiveWay or Hide merely switches them off, so a later Show brings
 * back the same line until Release destroys it.
 */
namespace DuridaRuvir;

/// <summary>The same in one line, in the middle of the upper edge while nobody else stands there.</summary>
public sealed class HouseBanner : IAdvert, Spot.Guest
{
    private Node? root;

    public string Adapter => nameof(HouseAds);
    public bool CanShow => true;
    public bool IsShowing => root is { ActiveInTree: true };
    public Action<AdvertNews>? Told { get; set; }
    public Action<AdvertPaid>? Paid { get; set; }

    public void Show(string placement)
    {
        root ??= LayOut();
        // A line that is still active took the spot earlier and does not ask again; a refusal
        // leaves it hidden.
        if (root.ActiveSelf || Spot.Top.Take(root, this)) root.SetActive(true);
    }

    private static Node LayOut()
    {
        var root = new Node("House banner");
        root.SetActive(false);
        root.Add<UICamera>(static c => (c.Order, c.Enabled) = (CanvasOrder.Screen + 1, false));
        var line = root.Row(0, Pivot.Center, "Line");
        line.LocalPosition = new Vector3(0, 360 - 26, 0);
        line.Tag(HouseCards.Next().Key, null, Palette.Plate, 36, 18);
        Scenes.Persistent.Add(root);
        return root;
    }

    public void GiveWay() => Hide();
    public void Hide() => root?.SetActive(false);

    public void Release()
    {
        root?.Destroy();
        root = null;
    }
}
