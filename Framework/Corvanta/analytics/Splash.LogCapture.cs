namespace DuridaRuvir;

public partial class Splash
{
    private static readonly Lock thisLock = new();
    private const int LongestOfCloud = 800;
    /// <summary>Until the cloud is set up, what fails inside it is reported too.</summary>
    public static bool bAmazonLogging { get; set; } = true;
    private static bool bUnifiedNativeAdExcSent;

    /// <summary>From here on exceptions are reported, and work from other threads finds the main one.</summary>
    public static void StartLogCapture()
    {
        Util.RecordMainThreadID();
        UtilExt.firebaseInitialized = true; // events go to a file of our own: it is always ready
        Log.Received = CaptureLog;
        Platform.MemoryIsLow = static () => MainThread.Post(OnLowMemory);
        (ANRDetector.callbackANROnUIThread, ANRDetector.callbackANROnMainThread) = (OnUIThreadANR, OnMainThreadANR);
    }

    /// <summary>
    /// Turns every exception that reaches the log into an exception event. Runs on whatever thread logged, and never fails it.
    /// </summary>
    public static void CaptureLog(string condition, string stacktrace, LogKind type)
    {
        ANRDetector.Remember(condition, type);
        if (type != LogKind.Exception) return;
        lock (thisLock)
            try
            {
                if (!PlayerProgressService.bNotAuthorized && (condition + stacktrace).Contains("NotAuthorizedException"))
                    PlayerProgressService.OnNotAuthorizedException();
                if (!bAmazonLogging && stacktrace.Contains("Amazon.Runtime") || IsKnownAdFault(condition, stacktrace)) return;
                var text = Util.GetCompressedExcpetionString(condition, stacktrace);
                if (text.Length == 0) text = condition;
                UtilExt.Report(text.Contains("Amazon") ? Util.Substring(text, LongestOfCloud) : text, false, false);
            }
            catch (Exception)
            {
                // A failure here must not come back through the log.
            }
    }
    /// <summary>An advert that cannot be counted says so again and again: once is enough.</summary>
    private static bool IsKnownAdFault(string condition, string stacktrace)
    {
        if (!condition.Contains("ArgumentException") || !stacktrace.Contains("UnifiedNativeAd")
            || !stacktrace.Contains("CheckForImpression"))
            return false;
        bool sent = bUnifiedNativeAdExcSent;
        bUnifiedNativeAdExcSent = true;
        return sent;
    }
}
