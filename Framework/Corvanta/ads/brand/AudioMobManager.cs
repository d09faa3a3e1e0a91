namespace DuridaRuvir;

/// <summary>Adverts that are only heard. None plays.</summary>
public static class AudioMobManager
{
    public static void Initialize() { }
    public static bool IsAdShown() => false;
    public static bool TryPlayAd(string source) => false;
}
