namespace DuridaRuvir;

/// <summary>A shape that casts can meet, on its node's layer. One on a bone moves the moment a pose is sampled.</summary>
public abstract class Collider : Component
{
    internal static readonly List<Collider> ActiveList = [];
    /// <summary>Axis-aligned bounds in the world now.</summary>
    public abstract (Vector3 Min, Vector3 Max) Bounds { get; }
    protected internal override void WhenEnabled() => ActiveList.Add(this);
    protected internal override void WhenDisabled() => ActiveList.Remove(this);

    /// <summary>First touch of a sphere that moves along a unit direction, in the world. <paramref name="distance"/> 0 for a start inside.</summary>
    internal abstract bool SphereCast(Vector3 origin, float radius, Vector3 direction, float length, out float distance, out Vector3 point, out Vector3 normal);
}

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
    public static partial bool SphereCast(Vector3 origin, float radius, Vector3 direction, float length, int layerMask, out CastHit hit);

    /// <summary>All hits, unsorted, into the caller's buffer; a start inside a collider counts with distance 0. Returns how many.</summary>
    public static partial int SphereCastAll(Vector3 origin, float radius, Vector3 direction, float length, int layerMask, Span<CastHit> hits);

    public static partial bool RayCast(Vector3 origin, Vector3 direction, float length, int layerMask, out CastHit hit);

    /// <summary>Colliders that touch the sphere now. Returns how many.</summary>
    public static partial int Overlap(Vector3 center, float radius, int layerMask, Span<Collider> found);
}

/// <summary>A body under the world's gravity that bounces off colliders; simulated only while <see cref="Simulated"/>.</summary>
public sealed partial class RigidBody : Component
{
    public bool Simulated { get; set; }
    public Vector3 Velocity { get; set; }
    public Vector3 AngularVelocity { get; set; }
    public float Radius { get; set; } = 0.5f;
    public float Bounce { get; set; } = 0.4f;
    public float Drag { get; set; } = 0.2f;
    public int CollisionMask { get; set; } = Layers.All;
}
