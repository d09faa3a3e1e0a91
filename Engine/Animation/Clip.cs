namespace DuridaRuvir;

/// <summary>
/// A movement of a jointed figure: for each key a time, the hips' place and a rotation for every joint. Between keys runs a cubic
/// through them; slow motion shows every step of a coarser way. Neighbouring keys of a joint lie on the same side of the sphere of
/// rotations (a dot product above 0).
/// </summary>
public sealed class Clip
{
    public required string Name { get; init; }
    /// <summary>Seconds.</summary>
    public required float Length { get; init; }
    /// <summary>Starts again after its last key, which equals the first. Without it the last pose is held.</summary>
    public bool Loop { get; init; }
    /// <summary>Its hips' way over the ground goes on from where the figure is when the clip begins.</summary>
    public bool Here { get; init; }
    /// <summary>Seconds, rising.</summary>
    public required float[] Times { get; init; }
    public required Vector3[] Hips { get; init; }
    /// <summary>[key][joint].</summary>
    public required Quaternion[][] Joints { get; init; }

    /// <summary>The pose at a time, which may lie outside the clip.</summary>
    public void Sample(float time, out Vector3 hips, Span<Quaternion> joints)
    {
        int last = Times.Length - 1;
        if (Loop && Length > 0) time -= MathF.Floor(time / Length) * Length;
        if (last == 0 || time <= Times[0] || time >= Times[last])
        {
            int only = time >= Times[last] ? last : 0;
            hips = Hips[only];
            Joints[only].AsSpan(0, joints.Length).CopyTo(joints);
            return;
        }
        int k = Array.BinarySearch(Times, time);
        if (k < 0) k = ~k - 1;
        // The neighbours beyond the ends: round the loop, or none.
        int before = k > 0 ? k - 1 : Loop ? last - 1 : -1, after = k + 2 <= last ? k + 2 : Loop ? 1 : -1;
        float t1 = Times[k], t2 = Times[k + 1], h = t2 - t1;
        float h0 = before < 0 ? 0 : k > 0 ? t1 - Times[before] : Times[last] - Times[before];
        float h2 = after < 0 ? 0 : k + 2 <= last ? Times[after] - t2 : Times[after] - Times[0];
        var w = Weights((time - t1) / h, h0, h, h2);

        hips = Hips[k] * w.Y + Hips[k + 1] * w.Z;
        if (before >= 0) hips += Hips[before] * w.X;
        if (after >= 0) hips += Hips[after] * w.W;
        Quaternion[] from = Joints[k], to = Joints[k + 1];
        for (int j = 0; j < joints.Length; j++)
        {
            var q = from[j] * w.Y + to[j] * w.Z;
            if (before >= 0) q += Near(Joints[before][j], from[j]) * w.X;
            if (after >= 0) q += Near(Joints[after][j], to[j]) * w.W;
            joints[j] = Quaternion.Normalize(q);
        }
    }

    /// <summary>
    /// Parts of the four keys around a moment for a cubic whose slope at a key comes from both its neighbours, however far apart they
    /// are. A step of 0 means that there is no neighbour.
    /// </summary>
    private static Vector4 Weights(float u, float h0, float h, float h2)
    {
        float u2 = u * u, u3 = u2 * u;
        float p1 = 2 * u3 - 3 * u2 + 1, m1 = (u3 - 2 * u2 + u) * h, p2 = 3 * u2 - 2 * u3, m2 = (u3 - u2) * h;
        var w = new Vector4(0, p1, p2, 0);
        if (h0 > 0)
        {
            float a = h / (h0 * (h0 + h)), b = h0 / (h * (h0 + h));
            w += new Vector4(-a, a - b, b, 0) * m1;
        }
        else w += new Vector4(0, -1, 1, 0) * (m1 / h);
        if (h2 > 0)
        {
            float a = h2 / (h * (h + h2)), b = h / (h2 * (h + h2));
            w += new Vector4(0, -a, a - b, b) * m2;
        }
        else w += new Vector4(0, -1, 1, 0) * (m2 / h);
        return w;
    }

    private static Quaternion Near(Quaternion q, Quaternion side) => Quaternion.Dot(q, side) < 0 ? -q : q;
}
