namespace DuridaRuvir;

/// <summary>
/// What costs coins or diamonds is not paid for unseen. Its button lies flat and counts for nothing until it has been in full view, and
/// nobody has pressed anything, for longer than lies between the taps of a calm player. Whoever went there since may press on; a hand that
/// was there before still taps from play. Covered, or with another price, it is a new offer.
/// Every button whose face shows a coin or a diamond has one by itself; a question whose yes pays switches one on. So does the way past a
/// moment that comes once, but nobody stands before that for ever.
/// </summary>
public sealed class PriceGuard : Component
{
    public const double SecsToSee = 1.5;
    private const double SecsToInsist = 5;
    /// <summary>A trembling hand moves the pointer by no more.</summary>
    private const float Trembles = 16;

    /// <summary>Arrows and the like only look around.</summary>
    private static readonly Key[] Pressing = [Key.MouseLeft, Key.MouseRight, Key.MouseMiddle, Key.Enter, Key.Space, Key.PadA];

    /// <summary>The player opened a page of prices: whoever goes on pressing is heard once it was in sight for long enough.</summary>
    public bool IsAskedFor { get; set; }
    /// <summary>It costs nothing: heard is also whoever goes on pressing, and at once whoever goes there with the pointer.</summary>
    public bool IsFree { get; set; }

    private Button button = null!;
    private readonly List<Label> words = [];
    private readonly List<string> seen = [];
    private double seenSince, quietSince;
    /// <summary>Where the pointer last was beside the button, since this offer came.</summary>
    private Vector2? beside;

    internal static void Watch(Button button, Node face)
    {
        if (!face.GetAllBelow<Sprite>(includeInactive: true).Exists(static s => s.Name is "icon/coin" or "icon/diamond")) return;
        Watch(button);
        button.ByChoiceOnly = true;
    }

    public static void WatchFree(params ReadOnlySpan<Button> ways)
    {
        foreach (var b in ways) Watch(b).IsFree = true;
    }

    public static PriceGuard Watch(Button button) => button.Get<PriceGuard>() ?? button.Node.Add<PriceGuard>();

    protected override void Wake()
    {
        button = Node.Need<Button>();
        // Not sooner: while its screen is laid out its price may still be missing.
        Node.GetAllBelow(words, includeInactive: true);
    }

    protected override void WhenEnabled() => Begin();
    protected override void WhenDisabled() => button.Waits = false;
    protected override void FocusChanged(bool focus) => Begin();

    private void Begin()
    {
        seenSince = quietSince = Time.RealTime;
        beside = null;
        button.Waits = true;
    }

    protected override void Update()
    {
        if (HasChanged() || UICamera.ButtonAt(button.Center) != button) Begin();
        if (!button.Waits) return;
        if (!button.Holds(Input.Pointer)) beside = Input.Pointer;
        bool isPointedAt = IsPointedAt;
        if (!IsAskedFor && !isPointedAt && !IsReachedByKeys && SomebodyPresses()) quietSince = Time.RealTime;
        button.Waits = Time.RealTime - quietSince < SecsToSee && !(IsFree && (Time.RealTime - seenSince >= SecsToInsist || isPointedAt));
    }

    /// <summary>The pointer came from beside it. A button that slid below a pointer at rest was not gone to.</summary>
    private bool IsPointedAt =>
        Input.LastDevice == InputDevice.Mouse && beside is { } from && !button.Holds(from)
        && Vector2.Distance(from, Input.Pointer) > Trembles && UICamera.ButtonAt(Input.Pointer) == button;

    private bool IsReachedByKeys => button.HasFocus && button.ReachedAt > seenSince;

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
