namespace DuridaRuvir;

/// <summary>Keeps downloaded files; nothing is downloaded to keep yet.</summary>
public static class CachingService
{
    public static void Initialize() { }
}
