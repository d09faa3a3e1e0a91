/*
 * Takes five planes, without a far one, from a matrix for row vectors and tests spheres against
 * them.
 */
namespace DuridaRuvir;

/// <summary>What a camera sees, for leaving out the rest.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 _left, _right, _bottom, _top, _near;

    public Frustum(in Matrix4x4 m)
    {
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42), z = new(m.M13, m.M23, m.M33, m.M43),
            w = new(m.M14, m.M24, m.M34, m.M44);
        (_left, _right, _bottom, _top, _near) = (Unit(w + x), Unit(w - x), Unit(w + y), Unit(w - y), Unit(w + z));
    }

    /// <summary>
    /// With a normal of length one, a plane's dot product with a point is a distance that can be
    /// compared with a radius.
    /// </summary>
    private static Vector4 Unit(Vector4 p) => p / new Vector3(p.X, p.Y, p.Z).Length();

    public bool Sees(Vector3 center, float radius)
    {
        var c = new Vector4(center, 1);
        return Vector4.Dot(_left, c) > -radius && Vector4.Dot(_right, c) > -radius && Vector4.Dot(_bottom, c) > -radius
            && Vector4.Dot(_top, c) > -radius && Vector4.Dot(_near, c) > -radius;
    }
}
