namespace DuridaRuvir;

/// <summary>The ball that turns while the player waits. Shown and hidden through <see cref="UtilExt.StartActivityIndicator"/> and its counterpart.</summary>
public sealed class LoadingIndicator : Component
{
    private static LoadingIndicator? inst;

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

    [Template("Prefabs/LoadingIndicatorUIRoot")]
    private static Node Layout()
    {
        var root = new Node("LoadingIndicatorUIRoot");
        root.Add<UICamera>(c => (c.Order, c.Enabled) = (CanvasOrder.Busy, false));
        root.Add<LoadingIndicator>();
        root.Busy();
        return root;
    }
}
