/*
 * Fetches a date from a configured address and keeps it moving with the real-time clock.
 * RequestServerTime starts a routine that waits for a delay, the network and the end of any
 * performance-critical section, then passes the answer to TakeServerTime. That stores the date and
 * tells the observers, and UpdateTimes carries it forward from there.
 */
namespace DuridaRuvir;

// A date that the player's clock cannot change: fetched once a launch, then carried on by the real-time clock.
public sealed partial class TimerService
{
    private DateTime serverTimeFetched, serverTimeCurr, dtServerTimeLastFetchTry;
    /// <summary>
    /// Real time at which the date was taken; 0 means there is none yet.
    /// </summary>
    private double rtss_ServerTimeFetch;
    private bool bServerTimeFetchInProgress;

    public bool HasServerTime() => rtss_ServerTimeFetch > 0;
    public DateTime? GetServerTime() => HasServerTime() ? serverTimeCurr : null;
    /// <summary>Returns at once; the observers hear of the time when it is there.</summary>
    public void RequestServerTime() => Run(corFetchServerTime());

    private async Routine corFetchServerTime()
    {
        if (bServerTimeFetchInProgress || HasServerTime()) return;
        // The last try starts at the earliest possible date, so the first request passes. With 20
        // minutes set, a try at 12:00 turns requests away until 12:20.
        if ((Time.UtcNow - dtServerTimeLastFetchTry).TotalMinutes
            < AppSettingsService.GetIntVal("TimerService.ServerTime.MinsBetwFetches", 20)) return;
        var url = AppSettingsService.GetStringVal_PS("TimerService.ServerTime.URL").Trim();
        // Leaves before the try is noted, so a request made once an address is set need not wait.
        if (url.Length == 0) return;

        bServerTimeFetchInProgress = true;
        dtServerTimeLastFetchTry = Time.UtcNow;
        await Yielders.WaitUnscaledTime(AppSettingsService.GetIntVal("TimerService.ServerTime.FetchDelay", 5));
        await Yielders.PerformanceCriticalSecEnd;
        while (!UtilExt.IsNetworkReachable())
        {
            await Yielders.WaitUnscaledTime(5);
            // Asked again after the wait, during which a section may have begun.
            await Yielders.PerformanceCriticalSecEnd;
        }
        var request = Util.WebRequestStartGet(url);
        await request;
        await Yielders.PerformanceCriticalSecEnd;
        try { TakeServerTime(url, request.Answer!); } catch (Exception) { /* whatever the answer holds, the next attempt is free */ }
        // Reached even when reading the answer throws; a flag left set would turn away later
        // requests.
        bServerTimeFetchInProgress = false;
    }

    private void TakeServerTime(string url, HttpAnswer answer)
    {
        if (!answer.Ok)
        {
            var error = answer.Error ?? Util.ToString(answer.Status);
            UtilExt.GA_LogEvent("FetchServerTime", "DownloadFail", Util.Format("Error downloading: {0}\nError: {1}", url, error),
                evCode: "FSTF");
            return;
        }
        var text = answer.Text;
        if (text.Length == 0)
        {
            UtilExt.GA_LogException("FetchServerTime, empty ww.text", false);
            return;
        }
        if (Json.Parse(text) is not { } doc) return;
        var key = AppSettingsService.GetStringVal("TimerService.ServerTime.Key", "datetime");
        var value = AppSettingsService.GetStringVal(key, "NOTFOUND", true, doc);
        if (value == "NOTFOUND")
        {
            UtilExt.GA_LogExceptionFormat("FetchServerTime, ServerTimeKey: {0}, rawData: {1}", false, key, text);
            return;
        }
        // A text without a zone is taken as local time, and the result is in UTC: 12:00+02:00
        // becomes 10:00. On failure the fetch mark stays 0, so there is still no server time.
        if (!DateTime.TryParse(value, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal | DateTimeStyles.AdjustToUniversal,
            out serverTimeFetched)) return;
        serverTimeCurr = serverTimeFetched;
        // Set before the observers are told, so that GetServerTime already answers them.
        rtss_ServerTimeFetch = Time.RealTime;
        observers.Tell(o => o.OnServerTimeFetched(serverTimeCurr));
    }
}
