namespace DuridaRuvir;

/// <summary>
/// Gives its node a box as large as what the node shows, each time it is switched on. Widgets know their size without it.
/// </summary>
public sealed class BoxColliderHelper : Component
{
    protected override void WhenEnabled()
    {
        Refit();
        Enabled = false;
    }

    public void Refit()
    {
        var (center, extents) = UtilExt.GetBoundsFast(Node, bWorldSpace: false);
        var box = Node.GetOrAdd<BoxCollider>();
        (box.Size, box.Center) = (extents * 2, center);
    }
}
