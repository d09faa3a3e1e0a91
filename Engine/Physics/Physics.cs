namespace DuridaRuvir;

public readonly record struct CastHit(Collider Collider, float Distance, Vector3 Point, Vector3 Normal)
{
    public Node Node => Collider.Node;
}

/// <summary>Casts against colliders. Nothing here allocates.</summary>
public static partial class Physics
{
    /// <summary>Downward acceleration of everything, the ball's scripted flight included.</summary>
    public const float Gravity = 49.03f;

    /// <summary>Nearest hit; colliders that overlap the sphere at the start are ignored.</summary>
    public static bool SphereCast(Vector3 origin, float radius, Vector3 direction, float length, int layerMask, out CastHit hit) =>
        Nearest(origin, radius, direction, length, layerMask, null, out hit);

    /// <summary>The same, without the colliders of one node: a body does not meet itself.</summary>
    internal static bool Nearest(Vector3 origin, float radius, Vector3 direction, float length, int layerMask, Node? except,
        out CastHit hit)
    {
        hit = default;
        if (!Direct(ref direction)) return false;
        float best = length;
        bool any = false;
        var all = Collider.ActiveList;
        for (int i = 0; i < all.Count; i++)
        {
            var c = all[i];
            if ((layerMask & 1 << c.Node.Layer) == 0 || ReferenceEquals(c.Node, except)) continue;
            if (!c.SphereCast(origin, radius, direction, best, out float d, out var p, out var n) || d <= 0 || any && d >= best) continue;
            (best, any, hit) = (d, true, new CastHit(c, d, p, n));
        }
        return any;
    }

    /// <summary>
    /// All hits, unsorted, into the caller's buffer; a start inside a collider counts with distance 0, the start as its point and a
    /// normal against the direction. Returns how many.
    /// </summary>
    public static int SphereCastAll(Vector3 origin, float radius, Vector3 direction, float length, int layerMask, Span<CastHit> hits)
    {
        if (!Direct(ref direction)) return 0;
        int count = 0;
        var all = Collider.ActiveList;
        for (int i = 0; i < all.Count && count < hits.Length; i++)
        {
            var c = all[i];
            if ((layerMask & 1 << c.Node.Layer) == 0) continue;
            if (c.SphereCast(origin, radius, direction, length, out float d, out var p, out var n))
                hits[count++] = new CastHit(c, d, p, n);
        }
        return count;
    }

    public static bool RayCast(Vector3 origin, Vector3 direction, float length, int layerMask, out CastHit hit) =>
        Nearest(origin, 0, direction, length, layerMask, null, out hit);

    /// <summary>Colliders that touch the sphere now. Returns how many.</summary>
    public static int Overlap(Vector3 center, float radius, int layerMask, Span<Collider> found)
    {
        int count = 0;
        var all = Collider.ActiveList;
        for (int i = 0; i < all.Count && count < found.Length; i++)
        {
            var c = all[i];
            if ((layerMask & 1 << c.Node.Layer) != 0 && (c.ClosestPoint(center) - center).LengthSquared() <= radius * radius)
                found[count++] = c;
        }
        return count;
    }

    private static bool Direct(ref Vector3 direction)
    {
        float l = direction.Length();
        if (!(l > 1e-9f)) return false;
        direction /= l;
        return true;
    }
}
