namespace DuridaRuvir;

/// <summary>Words that belong together: when one has to shrink to its room, the others keep to its size.</summary>
public sealed class SameSize : Component
{
    private int seen = -1;

    public Label[] Words { get; set; } = [];
    /// <summary>Of all of them while there is room.</summary>
    public float Size { get; set; }

    private int Version
    {
        get
        {
            int sum = 0;
            foreach (var w in Words) sum += w.DrawVersion;
            return sum;
        }
    }

    protected override void WhenEnabled() => LateUpdate();

    protected override void LateUpdate()
    {
        if (seen == Version) return;
        float least = Size;
        foreach (var w in Words)
        {
            w.Size = Size;
            least = Math.Min(least, w.ShownSize);
        }
        foreach (var w in Words) w.Size = least;
        seen = Version;
    }
}
