namespace DuridaRuvir;

/// <summary>Named layers for cameras and casts. The first use of a name gives it the next number.</summary>
public static class Layers
{
    private static readonly List<string> Names = ["Default"];

    public static int Get(string name)
    {
        int i = Names.IndexOf(name);
        if (i >= 0) return i;
        if (Names.Count >= 32) throw new InvalidOperationException("All 32 layers are taken");
        Names.Add(name);
        return Names.Count - 1;
    }

    /// <summary>Bit mask of several layers.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (var n in names) mask |= 1 << Get(n);
        return mask;
    }

    public const int All = -1;
    public static string Name(int layer) => layer >= 0 && layer < Names.Count ? Names[layer] : "";
}
