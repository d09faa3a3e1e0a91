namespace DuridaRuvir;

/// <summary>
/// A ball under the world's gravity that bounces off colliders, rolls and comes to rest; simulated only while <see cref="Simulated"/>.
/// It does not meet the colliders of its own node.
/// </summary>
public sealed class RigidBody : Component
{
    internal static readonly List<RigidBody> ActiveList = [];

    public bool Simulated { get; set; }
    public Vector3 Velocity { get; set; }
    /// <summary>Radians a second.</summary>
    public Vector3 AngularVelocity { get; set; }
    public float Radius { get; set; } = 0.5f;
    public float Mass { get; set; } = 0.43f;
    /// <summary>Part of the speed against a surface that comes back from it.</summary>
    public float Bounce { get; set; } = 0.4f;
    /// <summary>Part of the speed that the air takes in a second.</summary>
    public float Drag { get; set; } = 0.2f;
    public int CollisionMask { get; set; } = Layers.All;

    /// <summary>Slower impacts than this do not bounce at all, in units a second.</summary>
    private const float DeadImpact = 3;
    /// <summary>What the grass takes from a rolling ball, in units a second each second.</summary>
    private const float Rolling = 9;
    private const float Gap = 0.004f;
    internal bool MovedByNet;

    protected internal override void WhenEnabled()
    {
        ActiveList.Add(this);
        Physics.Hook();
    }

    protected internal override void WhenDisabled() => ActiveList.Remove(this);

    internal void Step(float dt)
    {
        var v = Velocity;
        v.Y -= Physics.Gravity * dt;
        v *= MathF.Max(0, 1 - Drag * dt);
        var p = Free(Node.Position);
        float left = dt;
        for (int i = 0; i < 4 && left > 0; i++)
        {
            float speed = v.Length();
            if (speed < 1e-5f) break;
            var way = v / speed;
            if (!Physics.Nearest(p, Radius, way, speed * left + Gap, CollisionMask, Node, out var hit))
            {
                p += v * left;
                break;
            }
            float go = Math.Max(0, hit.Distance - Gap);
            p += way * go;
            left -= go / speed;
            Touch(ref v, hit.Normal, dt);
        }
        Node.Position = p;
        Velocity = v;
        float spin = AngularVelocity.Length();
        if (spin > 1e-4f)
            Node.Rotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(AngularVelocity / spin, spin * dt) * Node.Rotation);
    }

    /// <summary>Out of whatever has been moved into the ball, or the ball into it.</summary>
    internal Vector3 Free(Vector3 p)
    {
        var all = Collider.ActiveList;
        for (int i = 0; i < all.Count; i++)
        {
            var c = all[i];
            if ((CollisionMask & 1 << c.Node.Layer) == 0 || ReferenceEquals(c.Node, Node)) continue;
            var near = c.ClosestPoint(p);
            var d = p - near;
            float l = d.Length();
            if (l < Radius && l > 1e-5f) p = near + d * ((Radius + Gap) / l);
        }
        return p;
    }

    /// <summary>Takes the speed against the surface and lets the ball roll on it.</summary>
    internal void Touch(ref Vector3 v, Vector3 normal, float dt)
    {
        float into = Vector3.Dot(v, normal);
        if (into >= 0) return;
        v -= normal * into;
        if (-into > DeadImpact) v -= normal * (into * Bounce);
        float slide = v.Length();
        if (normal.Y > 0.7f && -into <= DeadImpact)
            v = slide > Rolling * dt ? v * (1 - Rolling * dt / slide) : Vector3.Zero;
        // A rolling ball turns about the axis across its way.
        AngularVelocity = Vector3.Cross(normal, v) / Radius;
    }
}
