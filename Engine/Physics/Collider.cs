namespace DuridaRuvir;

/// <summary>A shape that casts can meet, on its node's layer. One on a bone moves the moment a pose is sampled.</summary>
public abstract class Collider : Component
{
    internal static readonly List<Collider> ActiveList = [];
    /// <summary>Axis-aligned bounds in the world now.</summary>
    public abstract (Vector3 Min, Vector3 Max) Bounds { get; }
    protected internal override void WhenEnabled() => ActiveList.Add(this);
    protected internal override void WhenDisabled() => ActiveList.Remove(this);

    /// <summary>
    /// First touch of a sphere that moves along a unit direction, in the world. <paramref name="distance"/> 0 for a start inside.
    /// </summary>
    internal abstract bool SphereCast(Vector3 origin, float radius, Vector3 direction, float length, out float distance,
        out Vector3 point, out Vector3 normal);

    /// <summary>The point of the shape nearest to a point; the point itself when it lies inside a solid shape.</summary>
    public abstract Vector3 ClosestPoint(Vector3 p);

    /// <summary>Shapes with a radius follow an even scale only.</summary>
    protected static float ScaleOf(Node node)
    {
        var m = node.LocalToWorld;
        return new Vector3(m.M11, m.M12, m.M13).Length();
    }
}
