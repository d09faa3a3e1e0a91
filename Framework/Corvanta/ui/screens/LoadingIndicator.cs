namespace DuridaRuvir;

/// <summary>
/// The ball that turns while the player waits. Shown and hidden through <see cref="UtilExt.StartActivityIndicator"/> and its counterpart.
/// </summary>
public sealed class LoadingIndicator : Component
{
    /// <summary>Most waits are over before one would see it; so is the half second before a tip.</summary>
    private const double Unseen = 0.7;
    private static LoadingIndicator? inst;

    private Node ball = null!;
    private double since;

    public static void Load()
    {
        if (!inst.Exists()) Resources.Instantiate("Prefabs/LoadingIndicatorUIRoot");
    }

    public static void Show() => inst.OrNull()?.Node.SetActive(true);
    public static void Hide() => inst.OrNull()?.Node.SetActive(false);

    protected override void Wake()
    {
        inst = this;
        Node.SetActive(false);
    }

    protected override void WhenDestroyed() => inst = null;

    protected override void WhenEnabled()
    {
        since = Time.RealTime;
        ball.SetActive(false);
    }

    protected override void Update()
    {
        if (!ball.ActiveSelf && Time.RealTime - since >= Unseen) ball.SetActive(true);
    }

    [Template("Prefabs/LoadingIndicatorUIRoot")]
    private static Node Layout()
    {
        var root = new Node("LoadingIndicatorUIRoot");
        root.Add<UICamera>(c => (c.Order, c.Enabled) = (CanvasOrder.Busy, false));
        root.Add<LoadingIndicator>().ball = root.Busy();
        return root;
    }
}
