namespace DuridaRuvir;

public static class UtilMath
{
    /// <summary>Steps through a ring: past one end comes the other.</summary>
    public static int ClampCyclic(int iCam, int min, int max) => iCam < min ? max : iCam > max ? min : iCam;

    /// <summary>
    /// Where the line through two points meets a circle: 0 is at the first point, 1 at the second, and values outside lie beyond them.
    /// </summary>
    public static bool IntersetLineSegmentWitCircle(Vector2 segA_p1, Vector2 segA_p2, Vector2 circle_C, float circle_R, out float t1,
        out float t2)
    {
        t1 = t2 = float.MaxValue;
        var d = segA_p2 - segA_p1;
        var f = segA_p1 - circle_C;
        float a = Vector2.Dot(d, d), b = Vector2.Dot(d, f), c = Vector2.Dot(f, f) - circle_R * circle_R;
        float disc = b * b - a * c;
        if (disc < 0 || a == 0) return false;
        float root = MathF.Sqrt(disc);
        t1 = (root - b) / a;
        t2 = (-b - root) / a;
        return true;
    }

    /// <summary>The turn in a matrix whose columns are the turned axes.</summary>
    public static Quaternion QuaternionFromMatrix(Matrix4x4 m)
    {
        float x = m.M11, y = m.M22, z = m.M33;
        return new Quaternion(Half(1 + x - y - z, m.M32 - m.M23), Half(1 - x + y - z, m.M13 - m.M31), Half(1 - x - y + z, m.M21 - m.M12),
            Half(1 + x + y + z, 1));

        static float Half(float square, float sign) => MathF.CopySign(MathF.Sqrt(Math.Max(0, square)) / 2, sign < 0 ? -1 : 1);
    }

    /// <summary>Distance of a point from the whole line of a ray with a unit direction.</summary>
    public static float DistanceToLine((Vector3 Origin, Vector3 Direction) ray, Vector3 point) =>
        Vector3.Cross(ray.Direction, point - ray.Origin).Length();

    /// <summary>The smallest rectangle around both; an all-zero one adds nothing.</summary>
    public static Rect EncompassRect(Rect rSrc, Rect rToAdd)
    {
        if (rToAdd == default) return rSrc;
        float x = Math.Min(rSrc.X, rToAdd.X), y = Math.Min(rSrc.Y, rToAdd.Y);
        return new Rect(x, y, Math.Max(rSrc.Right, rToAdd.Right) - x, Math.Max(rSrc.Top, rToAdd.Top) - y);
    }
}
