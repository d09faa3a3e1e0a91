namespace DuridaRuvir;

/// <summary>A hand that taps on a piece of a screen. There is one; it goes where it is needed.</summary>
public sealed class TouchHint : Component
{
    private static TouchHint? inst;
    private Tween tap = null!;

    /// <summary>It points at something now.</summary>
    public static bool IsActive => inst is { Node.ActiveInTree: true };

    public static TouchHint Get()
    {
        if (!inst.Exists()) Resources.Instantiate("Prefabs/TouchHint");
        return inst!;
    }

    protected override void Wake() => inst = this;
    protected override void WhenDestroyed() => inst = null;

    /// <summary>It comes from below, as far as the button's lower edge: its words stay free.</summary>
    public void PlaceAt(Button b)
    {
        Node.Parent = b.Node;
        Node.Position = new Vector3(b.Center, 0);
        Node.LocalPosition += new Vector3(0, 16 - b.Height / 2, 0);
        Node.SetLayerBelow(b.Node.Layer);
        Node.SetActive(true);
        tap.Restart();
    }

    public void Reset()
    {
        Node.SetActive(false);
        Scenes.Persist(Node);
    }

    /// <summary>Taps on, also while the game's time stands still.</summary>
    [Template("Prefabs/TouchHint")]
    private static Node Layout()
    {
        var root = new Node("TouchHint");
        var hint = root.Add<TouchHint>();
        hint.tap = root.Hand(60).Add(new TweenPosition
        {
            From = new Vector3(0, -50, 0), To = new Vector3(0, -34, 0), Duration = 0.35f,
            Style = TweenStyle.PingPong, Ease = Ease.InOut
        });
        return root;
    }
}
