/*
 * Turns the sweep of a sphere into a ray for its centre against the shape grown by the sphere's
 * radius. Sphere solves this directly; Capsule solves its round side and leaves the ends to
 * Sphere; Box and Triangle solve their flat faces and leave edges and corners to Capsule with size
 * 0. A touch ahead is reported at Skin or more, so distance 0 is kept for a start inside, and the
 * edge searches rely on that. After a false answer the out values mean nothing. No state is kept
 * between calls.
 */
namespace DuridaRuvir;

/// <summary>
/// Where a moving sphere first touches a shape. Every answer is a distance along the unit direction, the point of the shape that is
/// touched and the normal there, away from the shape. A start inside is a hit at distance 0; a start that just touches is not.
/// </summary>
internal static class Sweep
{
    private const float Skin = 1e-5f;

    /// <summary>
    /// Solves t² + 2bt + c = 0 for the centre's distance to the grown sphere. With size 1 at the
    /// origin, radius 0.5 and a start at x = -5 moving along +X: b = -5, c = 22.75, disc = 2.25, so
    /// t = 3.5 and the point is x = -1.
    /// </summary>
    public static bool Sphere(Vector3 center, float size, Vector3 origin, float radius, Vector3 direction, float length,
        out float distance, out Vector3 point, out Vector3 normal)
    {
        float r = size + radius;
        (distance, point, normal) = (0, origin, -direction);
        var m = origin - center;
        float c = m.LengthSquared() - r * r;
        if (c < -Skin * r) return true;
        float b = Vector3.Dot(m, direction);
        // The start is outside or just touching here, so moving away or along the surface can't
        // bring a hit; this lets a resting ball leave or slide.
        if (b >= 0) return false;
        float disc = b * b - c;
        if (disc < 0) return false;
        float t = Math.Max(-b - MathF.Sqrt(disc), Skin);
        if (t > length) return false;
        // At the touch the centres are r apart, so dividing by r gives a unit normal without a
        // square root.
        normal = (m + direction * t) / r;
        (distance, point) = (t, center + normal * size);
        return true;
    }

    public static bool Capsule(Vector3 a, Vector3 b, float size, Vector3 origin, float radius, Vector3 direction, float length,
        out float distance, out Vector3 point, out Vector3 normal)
    {
        float r = size + radius;
        (distance, point, normal) = (0, origin, -direction);
        var axis = b - a;
        float axis2 = axis.LengthSquared();
        // Without a length there is no axis to divide by, and both ends are the same sphere.
        if (axis2 < 1e-12f) return Sphere(a, size, origin, radius, direction, length, out distance, out point, out normal);
        var m = origin - ClosestOnSegment(a, b, origin);
        float start = m.LengthSquared() - r * r;
        if (start < -Skin * r) return true;

        // The round side: the same quadratic as a circle, seen along the axis.
        var ao = origin - a;
        float dd = Vector3.Dot(axis, direction), oo = Vector3.Dot(axis, ao);
        // The terms are multiplied by axis2 so that the axis needs no normalizing. qa shrinks to 0
        // as the direction nears the axis.
        float qa = axis2 - dd * dd, qb = axis2 * Vector3.Dot(ao, direction) - oo * dd;
        float qc = axis2 * (ao.LengthSquared() - r * r) - oo * oo;
        float disc = qb * qb - qa * qc;
        // The endless cylinder also encloses both round ends, so a path that misses it misses them
        // too.
        if (disc < 0) return false;
        if (qa > 1e-9f * axis2)
        {
            float t = (-qb - MathF.Sqrt(disc)) / qa;
            // This is the touch's place along the axis times the axis length: 0 at a and axis2 at
            // b. Outside that range the side isn't what is touched.
            float along = oo + t * dd;
            if (along > 0 && along < axis2)
            {
                // A touch behind the start is no hit. A t just below 0 is rounding at a start that
                // touches, and counts only while moving inwards.
                if (t > length || t < 0 && Vector3.Dot(m, direction) >= 0 || t < -Skin * 100) return false;
                t = Math.Max(t, Skin);
                var on = a + axis * (along / axis2);
                normal = Vector3.Normalize(origin + direction * t - on);
                (distance, point) = (t, on + normal * size);
                return true;
            }
        }
        // Past the side: one of the round ends, the nearer touch.
        bool hitA = Sphere(a, size, origin, radius, direction, length, out float da, out var pa, out var na);
        bool hitB = Sphere(b, size, origin, radius, direction, length, out float db, out var pb, out var nb);
        if (!hitA && !hitB) return false;
        (distance, point, normal) = hitA && (!hitB || da <= db) ? (da, pa, na) : (db, pb, nb);
        return true;
    }

    /// <summary>A box around the origin of its own axes.</summary>
    public static bool Box(Vector3 half, Vector3 origin, float radius, Vector3 direction, float length, out float distance,
        out Vector3 point, out Vector3 normal)
    {
        (distance, point, normal) = (0, origin, -direction);
        // The box point nearest to the centre; it equals the origin when the centre itself is
        // inside, which is a hit even with radius 0.
        var near = Vector3.Clamp(origin, -half, half);
        var gap = origin - near;
        if (gap.LengthSquared() < radius * radius - Skin * radius || near == origin) return true;
        if (gap.LengthSquared() < radius * radius + Skin * radius)
        {
            // They touch. It meets the box if it moves towards it, and never if it moves along or away.
            (distance, point, normal) = (Skin, near, Vector3.Normalize(gap));
            return Vector3.Dot(normal, direction) < 0 && length >= Skin;
        }

        // Slabs of the box grown by the radius; then the grown edges and corners have to be rounded off.
        var big = half + new Vector3(radius);
        // Enter is the latest entry into a slab and leave the earliest exit; the path is in the
        // grown box only between them. With half 1, radius 0.5 and a start at x = -4 moving along
        // +X, the X slab gives 2.5 and 5.5.
        float enter = 0, leave = length;
        // Stays -1 when the start is already within the grown box, as in the space beside a
        // rounded edge; then no face was entered and the edges decide.
        int side = -1;
        for (int i = 0; i < 3; i++)
        {
            // Running parallel to a slab would divide by almost 0; the start is either between its
            // planes for the whole way or never.
            if (MathF.Abs(direction[i]) < 1e-9f)
            {
                if (MathF.Abs(origin[i]) > big[i]) return false;
                continue;
            }
            float t1 = (-MathF.CopySign(big[i], direction[i]) - origin[i]) / direction[i];
            float t2 = (MathF.CopySign(big[i], direction[i]) - origin[i]) / direction[i];
            if (t1 > enter) (enter, side) = (t1, i);
            leave = Math.Min(leave, t2);
            if (enter > leave) return false;
        }
        var p = origin + direction * enter;
        var inside = Vector3.Clamp(p, -half, half);
        // Counts the axes on which the centre lies outside the real box. One means it is straight
        // over a face; two or three mean beside an edge or corner, where the grown box sticks out
        // too far.
        int beyond = (p.X != inside.X ? 1 : 0) + (p.Y != inside.Y ? 1 : 0) + (p.Z != inside.Z ? 1 : 0);
        if (beyond <= 1 && side >= 0)
        {
            normal = default;
            normal[side] = MathF.CopySign(1, -direction[side]);
            (distance, point) = (Math.Max(enter, Skin), inside);
            return true;
        }
        // It enters beside a face: what it can touch first is an edge.
        distance = float.MaxValue;
        // Four edges run along each axis: the bits of k flip the other two coordinates, and b
        // mirrors a along the axis. The round ends of these capsules cover the corners. Each
        // search is cut at the best distance so far, so only a nearer touch replaces it.
        for (int axis = 0; axis < 3; axis++)
            for (int k = 0; k < 4; k++)
            {
                var a = half;
                if ((k & 1) != 0) a[(axis + 1) % 3] *= -1;
                if ((k & 2) != 0) a[(axis + 2) % 3] *= -1;
                var b = a;
                b[axis] *= -1;
                if (Capsule(a, b, 0, origin, radius, direction, Math.Min(length, distance), out float d, out var q, out var n) && d > 0
                    && d < distance)
                    (distance, point, normal) = (d, q, n);
            }
        return distance < float.MaxValue;
    }

    /// <summary>Both sides of a flat triangle.</summary>
    public static bool Triangle(Vector3 a, Vector3 b, Vector3 c, Vector3 origin, float radius, Vector3 direction, float length,
        out float distance, out Vector3 point, out Vector3 normal)
    {
        (distance, point, normal) = (0, origin, -direction);
        var cross = Vector3.Cross(b - a, c - a);
        float area = cross.Length();
        if (area < 1e-12f) return false;
        var n = cross / area;
        float height = Vector3.Dot(origin - a, n);
        // Turns the normal to the side of the start, which is what makes both sides solid; cross
        // keeps its direction for Inside.
        if (height < 0) (n, height) = (-n, -height);
        if (height < radius && (ClosestOnTriangle(a, b, c, origin) - origin).LengthSquared() < radius * radius - Skin * radius)
            return true;
        float approach = -Vector3.Dot(direction, n);
        if (approach <= 0 && height >= radius) return false;
        if (approach > 1e-9f && height >= radius)
        {
            float t = (height - radius) / approach;
            // The whole triangle lies in this plane, so its edges can't be touched before the
            // plane is.
            if (t > length) return false;
            var q = origin + direction * t - n * radius;
            // The sphere meets the plane at q. If q is beside the triangle, an edge may still be
            // touched later on the way.
            if (Inside(a, b, c, cross, q))
            {
                (distance, point, normal) = (Math.Max(t, Skin), q, n);
                return true;
            }
        }
        distance = float.MaxValue;
        Edge(a, b, ref distance, ref point, ref normal);
        Edge(b, c, ref distance, ref point, ref normal);
        Edge(c, a, ref distance, ref point, ref normal);
        return distance < float.MaxValue;

        void Edge(Vector3 s, Vector3 e, ref float best, ref Vector3 p, ref Vector3 m)
        {
            // Without a radius a ray has no width to catch an edge with, so only the face counts.
            if (radius > 1e-6f && Capsule(s, e, 0, origin, radius, direction, Math.Min(length, best), out float d, out var q, out var r)
                && d > 0 && d < best)
                (best, p, m) = (d, q, r);
        }
    }

    /// <summary>
    /// Expects p in the plane. It must lie on the inner side of all three edges; a point on an edge
    /// counts as inside, and only signs matter, so cross needs no unit length.
    /// </summary>
    private static bool Inside(Vector3 a, Vector3 b, Vector3 c, Vector3 cross, Vector3 p) =>
        Vector3.Dot(Vector3.Cross(b - a, p - a), cross) >= 0 && Vector3.Dot(Vector3.Cross(c - b, p - b), cross) >= 0
            && Vector3.Dot(Vector3.Cross(a - c, p - c), cross) >= 0;

    public static Vector3 ClosestOnSegment(Vector3 a, Vector3 b, Vector3 p)
    {
        var ab = b - a;
        float l = ab.LengthSquared();
        // The share along the segment is clamped to 0 to 1, so points past an end get that end.
        return l < 1e-12f ? a : a + ab * Math.Clamp(Vector3.Dot(p - a, ab) / l, 0, 1);
    }

    /// <summary>
    /// Finds which region p falls in, corners and edges first, and only then projects onto the
    /// face. For corners (0,0,0), (4,0,0), (0,4,0) and p = (1,1,5), va = 128 and vb = vc = 64, so b
    /// and c weigh a quarter each and the answer is (1,1,0).
    /// </summary>
    public static Vector3 ClosestOnTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 p)
    {
        Vector3 ab = b - a, ac = c - a, ap = p - a;
        float d1 = Vector3.Dot(ab, ap), d2 = Vector3.Dot(ac, ap);
        if (d1 <= 0 && d2 <= 0) return a;
        var bp = p - b;
        float d3 = Vector3.Dot(ab, bp), d4 = Vector3.Dot(ac, bp);
        if (d3 >= 0 && d4 <= d3) return b;
        float vc = d1 * d4 - d3 * d2;
        if (vc <= 0 && d1 >= 0 && d3 <= 0) return a + ab * (d1 / (d1 - d3));
        var cp = p - c;
        float d5 = Vector3.Dot(ab, cp), d6 = Vector3.Dot(ac, cp);
        if (d6 >= 0 && d5 <= d6) return c;
        float vb = d5 * d2 - d1 * d6;
        if (vb <= 0 && d2 >= 0 && d6 <= 0) return a + ac * (d2 / (d2 - d6));
        float va = d3 * d6 - d5 * d4;
        if (va <= 0 && d4 - d3 >= 0 && d5 - d6 >= 0) return b + (c - b) * ((d4 - d3) / (d4 - d3 + d5 - d6));
        float denom = 1 / (va + vb + vc);
        return a + ab * (vb * denom) + ac * (vc * denom);
    }
}
