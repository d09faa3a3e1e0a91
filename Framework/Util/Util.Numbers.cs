namespace DuridaRuvir;

public static partial class Util
{
    /// <summary>Rounds to a step that grows with the value, as prices are written.</summary>
    public static int SpecialRound(float num) => num switch
    {
        < 50 => Nearest(num),
        < 100 => Nearest(num * 0.2f) * 5,
        < 1000 => Nearest(num * 0.1f) * 10,
        < 100000 => Nearest(num * 0.01f) * 100,
        _ => Nearest(num * 0.001f) * 1000,
    };

    private static int Nearest(float v) => (int)MathF.Round(v, MidpointRounding.ToEven);

    /// <summary>Scales the whole numbers so that they sum to about <paramref name="length"/>.</summary>
    public static void NormalizeArray(IList<int> arr, int length)
    {
        int sum = arr.Sum();
        if (sum == 0) return;
        for (int i = 0; i < arr.Count; i++) arr[i] = length * arr[i] / sum;
    }

    private static float Bound(float v, float low, float high) => v < low ? low : v > high ? high : v;

    /// <summary>c0 + c1 x, kept between c2 and c3.</summary>
    public static float ComputeLinearProb(IReadOnlyList<float> c, float x) => Bound(c[0] + c[1] * x, c[2], c[3]);
    /// <summary>c0 + c1 x + c2 y + c3 z, kept between c4 and c5.</summary>
    public static float ComputeLinearProb(IReadOnlyList<float> c, float x, float y, float z) =>
        Bound(c[0] + c[1] * x + c[2] * y + c[3] * z, c[4], c[5]);
    /// <summary>c0 + c1 x + c2 x^c3, kept between c4 and c5.</summary>
    public static float ComputeLinearPlusExpo(IReadOnlyList<float> c, float x) =>
        Bound(c[0] + c[1] * x + c[2] * MathF.Pow(x, c[3]), c[4], c[5]);

    /// <summary>One draw against a percentage.</summary>
    public static bool IsEventProbable(float eventProbability) => eventProbability > 0 && IsEventProbable(eventProbability, Rng.Value);
    /// <summary>Decided by a number from 0 to 1 that was thrown before.</summary>
    public static bool IsEventProbable(float eventProbability, float dice) => eventProbability > 0 && 100 * dice <= eventProbability;

    public static long IntPow(long a, int b)
    {
        long r = 1;
        for (; b > 0; b--) r = unchecked(r * a);
        return r;
    }

    /// <summary>Counter-clockwise.</summary>
    public static Vector2 Rotate(Vector2 v, float radians)
    {
        var (s, c) = MathF.SinCos(radians);
        return new Vector2(v.X * c - v.Y * s, v.X * s + v.Y * c);
    }

    /// <summary>Signed angle from the first to the second, -pi to pi.</summary>
    public static float AngleFull(Vector2 from, Vector2 to)
    {
        float a = MathF.Atan2(to.Y, to.X) - MathF.Atan2(from.Y, from.X);
        if (a > MathF.PI) a -= MathF.Tau;
        if (a < -MathF.PI) a += MathF.Tau;
        return a;
    }

    /// <summary>Fits a size into another, keeping its shape; gives the scale.</summary>
    public static float FitInRectangle(float srcW, float srcH, ref float dstW, ref float dstH, bool noUpscale)
    {
        float s = srcW / srcH > dstW / dstH ? dstW / srcW : dstH / srcH;
        if (noUpscale && s > 1) s = 1;
        (dstW, dstH) = (srcW * s, srcH * s);
        return s;
    }
}
