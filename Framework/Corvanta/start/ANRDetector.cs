namespace DuridaRuvir;

/// <summary>Watches for hangs; none is watched yet.</summary>
public static class ANRDetector
{
    public static Action<string>? callbackANROnUIThread, callbackANROnMainThread;
    public static void Initialize() { }
    public static bool IsInitialized() => false;
}
