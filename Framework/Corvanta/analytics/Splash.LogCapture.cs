namespace DuridaRuvir;

public partial class Splash
{
    private static readonly Lock thisLock = new();

    /// <summary>From here on exceptions are reported, and work from other threads finds the main one.</summary>
    public static void StartLogCapture()
    {
        Util.RecordMainThreadID();
        UtilExt.firebaseInitialized = true; // events go to a file of our own: it is always ready
        Log.Received = CaptureLog;
    }

    /// <summary>
    /// Turns every exception that reaches the log into an exception event. Runs on whatever thread logged, and never fails it.
    /// </summary>
    public static void CaptureLog(string condition, string stacktrace, LogKind type)
    {
        if (type != LogKind.Exception) return;
        lock (thisLock)
            try
            {
                if (!PlayerProgressService.bNotAuthorized && (condition + stacktrace).Contains("NotAuthorizedException"))
                    PlayerProgressService.OnNotAuthorizedException();
                UtilExt.Report(Util.GetCompressedExcpetionString(condition, stacktrace) is { Length: > 0 } text ? text : condition,
                    false, false);
            }
            catch (Exception)
            {
                // A failure here must not come back through the log.
            }
    }
}
