namespace DuridaRuvir;

/// <summary>The game's one random source. Seeded, so that a run can be played again.</summary>
public static class Rng
{
    private static ulong _s0 = 1, _s1 = 2;

    static Rng() => Seed(Environment.TickCount64 ^ 0x5DEECE66DL);

    public static void Seed(long seed)
    {
        ulong z = (ulong)seed;
        _s0 = Mix(ref z);
        _s1 = Mix(ref z) | 1;
    }

    private static ulong Mix(ref ulong z)
    {
        ulong x = z += 0x9E3779B97F4A7C15UL;
        x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9UL;
        x = (x ^ (x >> 27)) * 0x94D049BB133111EBUL;
        return x ^ (x >> 31);
    }

    private static ulong Next()
    {
        ulong a = _s0, b = _s1, r = a + b;
        _s0 = b;
        a ^= a << 23;
        _s1 = a ^ b ^ (a >> 18) ^ (b >> 5);
        return r;
    }

    /// <summary>0 to 1, 1 left out.</summary>
    public static float Value => (Next() >> 40) * (1f / (1 << 24));
    public static double Double => (Next() >> 11) * (1.0 / (1L << 53));
    /// <summary><paramref name="min"/> to <paramref name="max"/>, the upper end left out.</summary>
    public static int Range(int min, int max) => max <= min ? min : min + (int)(Next() % (ulong)((long)max - min));
    public static float Range(float min, float max) => min + (max - min) * Value;
}
