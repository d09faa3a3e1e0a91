/*
 * Answers bounds, sphere casts and nearest points for a turned box; the last two move the question
 * into the box's own axes through Placed, solve it there and turn the answer back.
 */
namespace DuridaRuvir;

/// <summary>A box that turns with its node.</summary>
public sealed class BoxCollider : Collider
{
    /// <summary>In the node's space, as is the size.</summary>
    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;

    public override (Vector3 Min, Vector3 Max) Bounds
    {
        get
        {
            var m = Node.LocalToWorld;
            var c = Vector3.Transform(Center, m);
            var h = Size / 2;
            // Each row of the matrix is a box axis in the world, so the absolute parts add up to
            // the reach: a unit cube turned 45° about Y reaches 0.707 along X.
            var e = Vector3.Abs(new Vector3(m.M11, m.M12, m.M13)) * h.X + Vector3.Abs(new Vector3(m.M21, m.M22, m.M23)) * h.Y
                + Vector3.Abs(new Vector3(m.M31, m.M32, m.M33)) * h.Z;
            return (c - e, c + e);
        }
    }

    internal override bool SphereCast(Vector3 origin, float radius, Vector3 direction, float length, out float distance,
        out Vector3 point, out Vector3 normal)
    {
        var (center, axes, half) = Placed();
        var back = Quaternion.Conjugate(axes);
        bool hit = Sweep.Box(half, Vector3.Transform(origin - center, back), radius, Vector3.Transform(direction, back), length,
            out distance, out point, out normal);
        // The distance needs no change: turning keeps lengths, and the scale is already in half.
        point = center + Vector3.Transform(point, axes);
        normal = Vector3.Transform(normal, axes);
        return hit;
    }

    public override Vector3 ClosestPoint(Vector3 p)
    {
        var (center, axes, half) = Placed();
        var q = Vector3.Transform(p - center, Quaternion.Conjugate(axes));
        return center + Vector3.Transform(Vector3.Clamp(q, -half, half), axes);
    }

    /// <summary>
    /// Abs keeps half from going negative under a mirrored scale, as Clamp needs its minimum below
    /// its maximum.
    /// </summary>
    private (Vector3 Center, Quaternion Axes, Vector3 Half) Placed() =>
        (Node.TransformPoint(Center), Node.Rotation, Vector3.Abs(Size * Node.LossyScale) / 2);
}
