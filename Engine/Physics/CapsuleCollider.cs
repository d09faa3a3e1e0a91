/*
 * Brings both end points and the scaled radius into the world on each call, then treats the
 * capsule as a segment with a thickness, for bounds, casts and nearest points alike.
 */
namespace DuridaRuvir;

/// <summary>A round bar between two points: limbs, posts.</summary>
public sealed class CapsuleCollider : Collider
{
    /// <summary>Middles of the two round ends, in the node's space, as is the radius.</summary>
    public Vector3 Start { get; set; }
    public Vector3 End { get; set; } = Vector3.UnitY;
    public float Radius { get; set; } = 0.5f;

    public override (Vector3 Min, Vector3 Max) Bounds
    {
        get
        {
            Vector3 a = Node.TransformPoint(Start), b = Node.TransformPoint(End), r = new(Radius * ScaleOf(Node));
            return (Vector3.Min(a, b) - r, Vector3.Max(a, b) + r);
        }
    }

    internal override bool SphereCast(Vector3 origin, float radius, Vector3 direction, float length, out float distance,
        out Vector3 point, out Vector3 normal) =>
        Sweep.Capsule(Node.TransformPoint(Start), Node.TransformPoint(End), Radius * ScaleOf(Node), origin, radius, direction, length,
            out distance, out point, out normal);

    public override Vector3 ClosestPoint(Vector3 p)
    {
        var c = Sweep.ClosestOnSegment(Node.TransformPoint(Start), Node.TransformPoint(End), p);
        var d = p - c;
        float l = d.Length(), r = Radius * ScaleOf(Node);
        // Inside, p itself is the answer, which also keeps a zero l out of the division. Outside,
        // d is cut to the radius: with r 0.5 and l 2 the result lies a quarter of the way from c
        // to p.
        return l <= r ? p : c + d * (r / l);
    }
}
