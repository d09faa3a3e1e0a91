namespace DuridaRuvir;

// Failures that were caught, as events. They are in the log too, for whoever looks for the cause.
public static partial class UtilExt
{
    /// <param name="description">Nothing happens when it is empty.</param>
    /// <param name="isFatal">The launch, or what was tried, cannot go on.</param>
    /// <param name="bOnlyInNCS">Held back while a kick plays.</param>
    public static void GA_LogException(string? description, bool isFatal = false, bool bOnlyInNCS = false)
    {
        if (string.IsNullOrEmpty(description)) return;
        Log.Warning(description);
        Report(description, isFatal, bOnlyInNCS);
    }

    public static void GA_LogException(Exception exception, bool isFatal = false)
    {
        Log.Error(exception.ToString());
        var stacks = Util.GetCompressedStackString(exception.StackTrace, false, 0) + ","
            + Util.GetCompressedStackString(Environment.StackTrace, false, 3);
        Report(exception.Message + Util.Format("exc:{0} stack:{1}", exception.Message, stacks), isFatal, false);
    }

    public static void GA_LogExceptionFormat(string format, bool isFatal, params object?[] args) =>
        ReportWithStack(Util.Format(format, args), isFatal, false);

    /// <summary>The same, held back while a kick plays.</summary>
    public static void GA_LogExceptionFormat_NCS(string format, bool isFatal, params object?[] args) =>
        ReportWithStack(Util.Format(format, args), isFatal, true);

    private static void ReportWithStack(string description, bool isFatal, bool bOnlyInNCS)
    {
        Log.Warning(description);
        Report(description + " " + Util.GetCompressedStackString(Environment.StackTrace, false, 3), isFatal, bOnlyInNCS);
    }

    /// <summary>For what is already in the log.</summary>
    internal static void Report(string description, bool isFatal, bool bOnlyInNCS)
    {
        bool wait = !firebaseInitialized || !Util.IsMainThread() || (bOnlyInNCS && HUDFPS.IsInPerformanceCriticalSection());
        if (!wait) GA_LogException_Send(description, isFatal);
        else lock (pendingGALogs) pendingGALogs.Enqueue(new GALogData(true, "", "", "", "", 0, "", "", "", "", description, isFatal));
    }

    private static void GA_LogException_Send(string description, bool isFatal)
    {
        if (!FirebaseTrackingEnabled()) return;
        var p = Json.NewObject();
        for (int i = 0; i < 4; i++) p["description" + Util.ToString(i + 1)] = Piece(description, i).ToString();
        p["isFatal"] = Util.ToString(isFatal);
        AnalyticsFile.LogEvent("Exception", p);
    }
}
