namespace DuridaRuvir;

/// <summary>A network that the settings know and nobody asks.</summary>
public static class ApplovinNativeAd
{
    public static int maxSimultaneousPreloads { get; set; } = 1;
    public static int maxSimultaneousLoads { get; set; } = 1;
}
