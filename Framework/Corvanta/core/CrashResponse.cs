namespace DuridaRuvir;

/// <summary>Runs risky one-off operations under a tag.</summary>
public static class CrashResponse
{
    public static void Init() { }

    public static void ExecuteIfNotCrashed(string tag, Action func)
    {
        try { func(); } catch (Exception e) { Log.Exception(e); }
    }

    public static void UpdateFromAppSettings(Json jn) { }
}
