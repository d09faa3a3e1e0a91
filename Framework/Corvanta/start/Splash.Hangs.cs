using System.Text;

namespace DuridaRuvir;

// What becomes of a hang: a file, an event, and where the publisher wants them, a copy for him. All of it on the watchdog's thread.
public partial class Splash
{
    private const string ReportPlace = "ANRDumps/Android";

    public static void OnLowMemory() => AnalyticsService.OnLowMemory();
    public static void OnUIThreadANR(string str) => OnANR(str, true);
    public static void OnMainThreadANR(string str) => OnANR(str, false);

    /// <summary>The file comes first: nothing after it is as sure.</summary>
    private static void OnANR(string str, bool bOnUIThread)
    {
        try
        {
            var text = Util.Format("{0}\n{1}", str, AnalyticsService.strDeviceInfo);
            if (bOnUIThread) ANRDetector.OnUIThreadANR(text);
            else ANRDetector.OnMainThreadANR(text);
            var thread = bOnUIThread ? "UIThread" : "MainThread";
            UtilExt.Report("ANRDetected_" + thread, false, false);
            var label = SaveStackDumpToS3(ANRDetector.Get()?.GetDicCompressedStackDump(text) ?? text);
            UtilExt.GA_LogEvent("ANRDetected", thread, label);
        }
        catch (Exception e)
        {
            // The log may be in the hands of the thread that hangs.
            MainThread.Post(() => Log.Exception(e));
        }
    }

    /// <summary>The name under which it goes out, or why it stays here.</summary>
    private static string SaveStackDumpToS3(string strToDump)
    {
        if (!ANRDetector.DumpToS3) return "SaveAbort: DumpToS3 false";
        if (!AppSettingsService.IsInitialized()) return "SaveAbort: AppSettingsService not yet initialized";
        if (!PlayerProgressService.IsInitialized()) return "SaveAbort: PlayerProgressService not yet initialized";
        if (!Online.IsThere) return "SaveAbort: no server";
        var key = Util.Format("{0}/{1}-{2}.gz", ReportPlace, DateTime.UtcNow.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture),
            PlayerProgressService.GetCachedIdentityId()).Replace(':', '-');
        PlayerProgressService.PostReport(UtilCompression.CompressBytes(Encoding.ASCII.GetBytes(strToDump)), key);
        return key;
    }
}
