namespace DuridaRuvir;

/// <summary>
/// What costs coins or diamonds is not paid for unseen. Its button lies flat and counts for nothing until it has been in full view, and
/// nobody has pressed anything, for longer than lies between the taps of a calm player. Covered, or with another price, it is a new offer.
/// Every button whose face shows a coin or a diamond has one by itself; a question whose yes pays switches one on, and so does the way
/// past a moment that comes once.
/// </summary>
public sealed class PriceGuard : Component
{
    public const double SecsToSee = 1.5;

    /// <summary>Arrows and the like only look around.</summary>
    private static readonly Key[] Pressing = [Key.MouseLeft, Key.MouseRight, Key.MouseMiddle, Key.Enter, Key.Space, Key.PadA];

    /// <summary>The player went to this price: whoever goes on pressing is heard once it was in sight for long enough.</summary>
    public bool IsAskedFor { get; set; }

    private Button button = null!;
    private readonly List<Label> words = [];
    private readonly List<string> seen = [];
    private double since;

    internal static void Watch(Button button, Node face)
    {
        if (face.GetAllBelow<Sprite>(includeInactive: true).Exists(static s => s.Name is "icon/coin" or "icon/diamond")) Watch(button);
    }

    public static PriceGuard Watch(Button button)
    {
        if (button.Get<PriceGuard>() is { } there) return there;
        var guard = button.Node.Add<PriceGuard>();
        guard.words.AddRange(button.Node.GetAllBelow<Label>(includeInactive: true));
        return guard;
    }

    protected override void Wake() => button = Node.Need<Button>();
    protected override void WhenEnabled() => Begin();
    protected override void WhenDisabled() => button.Waits = false;
    protected override void FocusChanged(bool focus) => Begin();

    private void Begin()
    {
        since = Time.RealTime;
        button.Waits = true;
    }

    protected override void Update()
    {
        if (HasChanged() || UICamera.ButtonAt(button.Center) != button || button.Waits && !IsAskedFor && SomebodyPresses())
            Begin();
        else if (button.Waits && Time.RealTime - since >= SecsToSee) button.Waits = false;
    }

    private bool HasChanged()
    {
        bool changed = seen.Count != words.Count;
        if (changed) seen.AddRange(words.Select(static w => w.Text));
        for (int i = 0; i < words.Count; i++)
        {
            if (seen[i] == words[i].Text) continue;
            seen[i] = words[i].Text;
            changed = true;
        }
        return changed;
    }

    private static bool SomebodyPresses()
    {
        foreach (var key in Pressing)
            if (Input.IsDown(key)) return true;
        // Down and up again between two pictures.
        foreach (var e in Input.Events)
            if (e.Kind == InputKind.Down && Pressing.Contains(e.Key)) return true;
        return false;
    }
}
