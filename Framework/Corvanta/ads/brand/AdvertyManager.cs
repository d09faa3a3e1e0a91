namespace DuridaRuvir;

/// <summary>A network for the stadium that this game does not have.</summary>
public static class AdvertyManager
{
    public static bool IsInitialized() => false;
}
