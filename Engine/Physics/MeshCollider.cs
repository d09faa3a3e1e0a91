/*
 * Keeps three world corners for each triangle in _corners and tries them one by one for casts and
 * nearest points. Each query goes through Place first, which rebuilds corners and bounds together
 * when the pose version or the corner count has changed. Setting Mesh empties the corners, so that
 * a new mesh with as many corners as the last is still placed afresh.
 */
namespace DuridaRuvir;

/// <summary>
/// The surface of a mesh, both sides: for things that stand still, such as a fixed net. Keep the mesh small, every triangle is tried.
/// Its triangles are brought into the world when the node has moved.
/// </summary>
public sealed class MeshCollider : Collider
{
    public Mesh? Mesh { get => _mesh; set { _mesh = value; _corners = []; } }
    private Mesh? _mesh;
    private Vector3[] _corners = [];
    private int _poseVersion = -1;
    private Vector3 _min, _max;

    public override (Vector3 Min, Vector3 Max) Bounds
    {
        get
        {
            // Must come first, as it fills _min and _max.
            Place();
            return (_min, _max);
        }
    }

    internal override bool SphereCast(Vector3 origin, float radius, Vector3 direction, float length, out float distance,
        out Vector3 point, out Vector3 normal)
    {
        var c = Place();
        distance = float.MaxValue;
        (point, normal) = (origin, -direction);
        // Each hit shortens the cast for the triangles after it, and a distance of 0 ends the
        // search because nothing can be nearer.
        for (int i = 0; i < c.Length && distance > 0; i += 3)
            if (Sweep.Triangle(c[i], c[i + 1], c[i + 2], origin, radius, direction, Math.Min(length, distance), out float d, out var p,
                out var n) && d < distance)
                (distance, point, normal) = (d, p, n);
        return distance < float.MaxValue;
    }

    public override Vector3 ClosestPoint(Vector3 p)
    {
        var c = Place();
        var best = p;
        float nearest = float.MaxValue;
        for (int i = 0; i < c.Length; i += 3)
        {
            var q = Sweep.ClosestOnTriangle(c[i], c[i + 1], c[i + 2], p);
            float d = (q - p).LengthSquared();
            if (d < nearest) (nearest, best) = (d, q);
        }
        return best;
    }

    private Vector3[] Place()
    {
        if (_mesh is null) return _corners;
        // Without indices the positions are read in threes as they stand; with them, a shared
        // vertex is stored once for each corner that uses it.
        int n = _mesh.Indices?.Length ?? _mesh.Positions.Length;
        if (_corners.Length == n && _poseVersion == Node.PoseVersion) return _corners;
        if (_corners.Length != n) _corners = new Vector3[n];
        _poseVersion = Node.PoseVersion;
        (_min, _max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        var toWorld = Node.LocalToWorld;
        for (int i = 0; i < n; i++)
        {
            var p = _corners[i] = Vector3.Transform(_mesh.Positions[_mesh.Indices is { } ix ? ix[i] : i], toWorld);
            (_min, _max) = (Vector3.Min(_min, p), Vector3.Max(_max, p));
        }
        return _corners;
    }
}
