/*
 * Builds the node tree of the bar and keeps a stock of icons for each currency, from which the
 * pay-outs take what they let fly. Layout hangs the plates in a sliding row and adds a separate
 * node as parent of the icons, so these do not slide along. An icon counts as free while its node
 * is inactive: TakeIcon switches it on, and corThrow gives it back by switching it off.
 */
namespace DuridaRuvir;

public sealed partial class CurrencyBar
{
    private const float SlideBy = 72;

    private UICamera canvas = null!;
    private Tween twBar = null!;
    private Node flying = null!;
    private readonly Dictionary<eCurrency, CurrencyPlate> plates = [];
    private readonly Dictionary<eCurrency, List<Node>> resting =
        new() { [eCurrency.HC] = [], [eCurrency.SC1] = [], [eCurrency.Energy] = [] };

    public static string IconName(eCurrency currency) =>
        currency switch { eCurrency.HC => "diamond", eCurrency.SC1 => "coin", _ => "stamina" };
    private CurrencyPlate PlateOf(eCurrency currency) => plates[currency];
    private Sprite IconOf(eCurrency currency) => plates[currency].Node.GetBelow<Sprite>()!;

    [Template("Prefabs/UIRootCurrencyBar")]
    private static Node Layout()
    {
        var root = new Node("UIRootCurrencyBar");
        // It shows and takes no clicks: the screen below keeps them.
        var canvas = root.Add<UICamera>(c => (c.Order, c.Visible, c.Enabled) = (CanvasOrder.CurrencyBar, false, false));
        var bar = root.Add<CurrencyBar>();
        bar.canvas = canvas;
        var corner = root.Add("Canvas").At(-640, -360).Corner(Pivot.TopRight);
        var slide = corner.Group("Bar");
        bar.twBar = slide.Add(new TweenPosition { From = new Vector3(0, SlideBy, 0), Duration = 0.18f, Ease = Ease.OutCubic });
        var row = slide.Row(10, Pivot.TopRight, "Wallet").At(1240, 28);
        // PlateOf and IconOf look up without a check, so a currency left out here would throw
        // there.
        foreach (var currency in (eCurrency[])[eCurrency.Energy, eCurrency.HC, eCurrency.SC1])
        {
            var plate = bar.plates[currency] = row.Currency(IconName(currency));
            plate.Node.WillMove();
            plate.Node.GetBelow<Label>(includeInactive: true)?.MakeRoom();
        }
        bar.flying = root.Add("Flying");
        return root;
    }

    /// <summary>An icon that rests, or a new one.</summary>
    private Node TakeIcon(eCurrency currency)
    {
        // Guarantees one inactive icon, without which the search below would run past the end of
        // the list.
        MakeIcons(currency, 1);
        var icons = resting[currency];
        int i = 0;
        while (icons[i].ActiveSelf) i++;
        icons[i].SetActive(true);
        return icons[i];
    }

    /// <summary>So many rest, ready to fly.</summary>
    private void MakeIcons(eCurrency currency, int n)
    {
        var icons = resting[currency];
        // Leaves in n what is missing: 5 wanted with 3 at rest adds 2, and with 6 at rest adds
        // none.
        foreach (var i in icons)
            if (!i.ActiveSelf) n--;
        if (n > 0) AddIcons(icons, currency, n);
    }

    private void AddIcons(List<Node> icons, eCurrency currency, int n)
    {
        for (; n > 0; n--)
        {
            var icon = flying.Add("Icon", at => at.Add<Sprite>(s => (s.Name, s.Width, s.Height) = ("icon/" + IconName(currency), 40, 40)));
            icon.Add<Flight>();
            // Being inactive is what marks it as free for TakeIcon.
            icon.SetActive(false);
            icons.Add(icon);
        }
    }
}
