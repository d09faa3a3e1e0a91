namespace DuridaRuvir;

/// <summary>A clip rectangle whose edges fade: where it cuts what lies across them, and how much is seen at a place.</summary>
/// <param name="Soft">Faded width where x, then y, is lowest, and where x, then y, is highest.</param>
public readonly record struct SoftClip(Rect Area, Vector4 Soft)
{
    /// <summary>Places that divide a stretch in at most three parts, each evenly faded; gives how many there are.</summary>
    public int CutsX(Span<float> into, float from, float to) =>
        Cuts(into, from, to, Area.X + Soft.X, Area.Right - Soft.Z, Area.X, Area.Right);

    public int CutsY(Span<float> into, float from, float to) =>
        Cuts(into, from, to, Area.Y + Soft.Y, Area.Top - Soft.W, Area.Y, Area.Top);

    /// <summary>From 0, hidden, to 1.</summary>
    public float Fade(float x, float y) =>
        Share(x - Area.X, Soft.X) * Share(y - Area.Y, Soft.Y) * Share(Area.Right - x, Soft.Z) * Share(Area.Top - y, Soft.W);

    private static float Share(float inside, float soft) => soft <= 0 ? 1 : Math.Clamp(inside / soft, 0, 1);

    /// <summary>At the clip's ends, and where the faded parts meet the clear one.</summary>
    private static int Cuts(Span<float> into, float from, float to, float clearFrom, float clearTo, float low, float high)
    {
        from = MathF.Max(from, low);
        to = MathF.Min(to, high);
        int n = 0;
        into[n++] = from;
        if (clearFrom > low && clearFrom > from && clearFrom < to) into[n++] = clearFrom;
        if (clearTo < high && clearTo > from && clearTo < to && clearTo > clearFrom) into[n++] = clearTo;
        into[n++] = to;
        return n;
    }
}
