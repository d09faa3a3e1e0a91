/*
 * Keeps a sphere in its node's space and works out the world centre and the scaled radius again
 * for each query, so bounds, sweeps and closest points share one placement.
 */
namespace DuridaRuvir;

public sealed class SphereCollider : Collider
{
    /// <summary>In the node's space, as is the radius.</summary>
    public Vector3 Center { get; set; }
    public float Radius { get; set; } = 0.5f;

    public override (Vector3 Min, Vector3 Max) Bounds
    {
        get
        {
            var c = Node.TransformPoint(Center);
            var r = new Vector3(Radius * ScaleOf(Node));
            return (c - r, c + r);
        }
    }

    internal override bool SphereCast(Vector3 origin, float radius, Vector3 direction, float length, out float distance,
        out Vector3 point, out Vector3 normal) =>
        Sweep.Sphere(Node.TransformPoint(Center), Radius * ScaleOf(Node), origin, radius, direction, length, out distance, out point,
            out normal);

    public override Vector3 ClosestPoint(Vector3 p)
    {
        var c = Node.TransformPoint(Center);
        var d = p - c;
        float l = d.Length(), r = Radius * ScaleOf(Node);
        // A point within the sphere is its own answer, which also keeps the centre, where l is 0,
        // out of the division.
        return l <= r ? p : c + d * (r / l);
    }
}
