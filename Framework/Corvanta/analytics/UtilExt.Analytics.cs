/*
 * Turns reported events, screens and durations into entries written by AnalyticsFile. GA_LogEvent
 * first applies the skip lists, then either sends at once or puts a GALogData into pendingGALogs,
 * which GA_Update empties later. Both ways end in GA_LogEvent_Send, which fills the one shared
 * parameter object, refreshes the user properties and writes the entry, so GA_Update has to be
 * called on the main thread too. UpdateFromAppSettings replaces the skip lists and the advert
 * revenue settings while the game runs.
 */
namespace DuridaRuvir;

// Reporting what happens. Events and exceptions may come from any thread; what comes early or from elsewhere waits for the main thread.
public static partial class UtilExt
{
    private const int MaxTrail = 9, MaxLabelLength = 300;

    /// <summary>Set once, possibly from another thread, when events can be taken.</summary>
    public static volatile bool firebaseInitialized;

    // One lock for the queue, the trail and the skip sets.
    private static readonly Queue<GALogData> pendingGALogs = new(8);
    private static readonly Queue<string> qPrevEventCodes = new(MaxTrail + 1);
    /// <summary>
    /// Used again for each event and guarded by no lock: only GA_LogEvent_Send may touch it, and
    /// only on the main thread.
    /// </summary>
    private static readonly Json firebaseParams = Json.NewObject();
    private static readonly string[] labelNames = ["label1", "label2", "label3", "label4"];
    private static readonly HashSet<string> eventsToSkip = [], screensToSkip = [], firebaseUserPropsToSkip = [];

    /// <summary>
    /// bLogAdImpValue stays off until the first settings document is taken over, even though the
    /// default read there is true.
    /// </summary>
    private static bool bLogAdImpValue, bLogEventExceptionSent;
    private static bool fbAnalyticsEnabled = true;
    private static string adImpValueCurrency = "INR";

    /// <summary>
    /// One shape for both kinds of waiting entry, so that they keep their order in a single queue.
    /// When isException is set, only description and isFatal count; otherwise those two are unused.
    /// </summary>
    private readonly record struct GALogData(bool isException, string fullName, string category, string action, string label, long value,
        string adAdapter, string adPlacement, string adUnitGrp, string adUnitId, string description, bool isFatal);

    /// <param name="fullName">Name of the event; the category when empty.</param>
    /// <param name="evCode">The step's four-letter code, for the trail that goes with every event.</param>
    public static void GA_LogEvent(string category, string? action = "", string? label = "", long value = 0, string debugLogStr = "",
        bool logToAWS = false, bool logToFB = false, string? fullName = "", string? evCode = "", string? adAdapter = "",
        string? adPlacement = "", string? adUnitGrp = "", string? adUnitId = "")
    {
        // Comes before the skip test, so a step leaves its code in the trail even when its event
        // is dropped.
        if (!string.IsNullOrEmpty(evCode)) AddToTrail(evCode);
        if (!ShouldLogEvent(category, action)) return;
        // The label is cut before it is queued, so a waiting entry never holds more than
        // MaxLabelLength characters of it.
        var data = new GALogData(false, fullName ?? "", category, action ?? "", Util.Substring(label ?? "", MaxLabelLength), value,
            adAdapter ?? "", adPlacement ?? "", adUnitGrp ?? "", adUnitId ?? "", "", false);
        // An event sent directly does not wait for those already queued, so it can be written
        // ahead of older ones.
        if (firebaseInitialized && Util.IsMainThread()) GA_LogEvent_Send(data, data.action, data.label);
        else lock (pendingGALogs) pendingGALogs.Enqueue(data);
    }

    /// <summary>The same for what a match reports.</summary>
    public static void GA_LogEvent(string category, EventText action, EventText label, long value = 0, string fullName = "",
        string evCode = "")
    {
        // An EventText only borrows its letters from a small ring of buffers that later texts
        // write over, so an event that has to wait needs strings of its own. The trail is left to
        // the other overload on this path; adding the code here as well would enter it twice.
        if (!firebaseInitialized || !Util.IsMainThread())
            GA_LogEvent(category, action.Letters.ToString(), label.Letters.ToString(), value, fullName: fullName, evCode: evCode);
        else
        {
            if (evCode.Length > 0) AddToTrail(evCode);
            // Action and label travel as spans beside the record, whose own two fields stay empty:
            // an event sent at once needs no strings for them.
            if (ShouldLogEvent(category, action.Letters))
                GA_LogEvent_Send(new(false, fullName, category, "", "", value, "", "", "", "", "", false), action.Letters,
                    label.Letters[..Math.Min(label.Letters.Length, MaxLabelLength)]);
        }
    }

    private static void AddToTrail(string evCode)
    {
        lock (pendingGALogs)
        {
            // The tenth code pushes out the first. The queue was made with room for MaxTrail + 1,
            // so it does not grow in that moment.
            qPrevEventCodes.Enqueue(evCode);
            if (qPrevEventCodes.Count > MaxTrail) qPrevEventCodes.Dequeue();
        }
    }

    /// <summary>The codes of the last events, oldest first, joined with nothing between.</summary>
    public static string GetPrevEvCodesCSV()
    {
        lock (pendingGALogs) return string.Concat(qPrevEventCodes);
    }

    /// <summary>
    /// Entries in the skip list are either a whole category or "category,action". With "Shop,Open"
    /// listed, Shop events with the action Open are dropped and other Shop events pass. The test
    /// for an empty list comes first, so that without entries no combined text is built. Full
    /// logging overrides the list.
    /// </summary>
    public static bool ShouldLogEvent(string category, ReadOnlySpan<char> action)
    {
        if (PlayerProgressService.bFullLogging) return true;
        lock (pendingGALogs)
            return eventsToSkip.Count == 0
                || !eventsToSkip.Contains(category) && (action.Length == 0 || !eventsToSkip.Contains($"{category},{action}"));
    }

    public static bool ShouldLogScreen(string screenName)
    {
        if (PlayerProgressService.bFullLogging) return true;
        lock (pendingGALogs) return !screensToSkip.Contains(screenName);
    }

    private static void GA_LogEvent_Send(in GALogData e, ReadOnlySpan<char> action, ReadOnlySpan<char> label)
    {
        // Nothing thrown in here reaches the caller: a failed report must not stop the game code
        // that made it.
        try
        {
            var name = Util.Substring(e.fullName.Length > 0 ? e.fullName : e.category, AnalyticsFile.MaxNameLength);
            var p = firebaseParams;
            p.Refill();
            FirebaseParamsAdd(p, name, "category", e.category);
            FirebaseParamsAdd(p, name, "action", action);
            // Spreads the label over up to four parameters. With pieces of 100, a label of 250
            // characters gives 100, 100 and 50; the fourth piece is empty and is not added.
            for (int i = 0; i < labelNames.Length; i++) FirebaseParamsAdd(p, name, labelNames[i], Piece(label, i));
            FirebaseParamsAdd(p, name, "val", e.value);
            FirebaseParamsAdd(p, name, "adAdapter", e.adAdapter);
            FirebaseParamsAdd(p, name, "adPlacement", e.adPlacement);
            FirebaseParamsAdd(p, name, "adUnitGrp", e.adUnitGrp);
            FirebaseParamsAdd(p, name, "adUnitId", e.adUnitId);
            if (bLogAdImpValue && e.category.Contains("AdImp_"))
            {
                // The cast comes before the division, so 250000 gives 0.25; dividing as whole
                // numbers would give 0. The parameter "val" still carries the undivided number.
                float revenue = (float)e.value / 1_000_000; // comes in millionths of the currency unit
                FirebaseParamsAdd(p, name, AnalyticsFile.ParamCurrency, adImpValueCurrency);
                FirebaseParamsAdd(p, name, AnalyticsFile.ParamValue, revenue);
                PlayerProgressService.Get().OrNull()?.OnAdImpValue(revenue);
            }
            // Has to come before the event is written, so that the event goes out with current
            // properties. A queued event therefore gets the trail and bands of the moment it is
            // sent, not of the moment it was logged.
            SetFirebaseUserProperties();
            if (FirebaseTrackingEnabled()) AnalyticsFile.LogEvent(name, p);
        }
        catch (Exception exc)
        {
            // Only the first failure is reported; the flag is not lowered again, so an error that
            // returns with each event cannot flood the file.
            if (bLogEventExceptionSent) return;
            bLogEventExceptionSent = true;
            // The text is put together here because a lambda cannot capture a span or an in
            // parameter.
            var text = Util.Format("GA_LogEvent_Send failed. cat:{0}, act:{1}, exc:{2}", e.category, action.ToString(),
                Util.GetCompressedExcpetionString(exc));
            TimerService.Get()?.ExecuteOnNextUpdate(() => GA_LogException_Send(text, false));
        }
    }

    /// <summary>The n-th hundred characters.</summary>
    private static ReadOnlySpan<char> Piece(ReadOnlySpan<char> text, int n)
    {
        // Both ends are clamped, so a piece past the end is empty instead of throwing. For 250
        // characters in pieces of 100, n = 2 gives the last 50 and n = 3 starts at 250 with length
        // 0.
        int from = Math.Min(n * AnalyticsFile.MaxValueLength, text.Length);
        return text.Slice(from, Math.Min(AnalyticsFile.MaxValueLength, text.Length - from));
    }

    /// <summary>Sends what waits; nothing while a kick plays.</summary>
    public static void GA_Update()
    {
        if (!firebaseInitialized) return;
        // Asked again before each entry, so a long queue stops as soon as a kick begins, and the
        // rest waits for a later call.
        while (!HUDFPS.IsInPerformanceCriticalSection())
        {
            GALogData data;
            // The lock covers only the removal. Sending under it would hold up other threads that
            // want to report while the entry is being written.
            lock (pendingGALogs)
                if (!pendingGALogs.TryDequeue(out data)) return;
            if (data.isException) GA_LogException_Send(data.description, data.isFatal);
            else GA_LogEvent_Send(data, data.action, data.label);
        }
    }

    // ---- screens, times

    public static void GA_LogScreen(string screenName)
    {
        if (!ShouldLogScreen(screenName)) return;
        // This event can wait in the queue, but the screen view below cannot: before events can be
        // taken, only this one is kept. The skip list of screens also switches off all screen
        // views when it holds the name EventScreenView.
        GA_LogEvent("Screen", screenName, fullName: "ScrOpn_" + screenName, evCode: GetScreenOpenEvCode(screenName));
        if (!FirebaseTrackingEnabled() || !ShouldLogScreen(AnalyticsFile.EventScreenView)) return;
        var p = Json.NewObject();
        p[screenName] = 0;
        AnalyticsFile.LogEvent(AnalyticsFile.EventScreenView, p);
    }

    /// <summary>
    /// "Shop" gives "oSho". A name under three letters gives an empty code, which adds nothing to
    /// the trail.
    /// </summary>
    public static string GetScreenOpenEvCode(string screenName) => screenName.Length < 3 ? "" : "o" + screenName[..3];

    /// <summary>A duration in milliseconds; never kept for later.</summary>
    public static void GA_LogTiming(string category, long interval, string name, string label)
    {
        // To skip a duration, the list must hold the category with "Timing_" in front; since the
        // action is empty, pairs are not looked up.
        if (!FirebaseTrackingEnabled() || !ShouldLogEvent("Timing_" + category, "")) return;
        var p = Json.NewObject();
        p["interval"] = interval;
        p["name"] = name;
        p["label"] = label;
        AnalyticsFile.LogEvent("Timing_" + category, p);
    }

    // Totals that nobody ever reads: none are kept.
    public static void GA_AddMetric_ProgressIncrement(int progressIndex, int increment) { }
    public static void GA_AddMetric_CommodityTransaction(string commodityName, int amount) { }
    public static void GA_AddMetric_VideoAdStartAppodeal() { }
    public static void GA_AddMetric_VideoAdFinishAppodeal() { }
    public static void GA_AddMetric_NativeAdViews() { }
    public static void GA_AddMetric_InterstitialViews() { }
    public static void GA_AddMetric_IAPSpend(float amount) { }

    // ---- the sink's limits

    private static void FirebaseParamsAdd(Json to, string eventName, string paramName, ReadOnlySpan<char> value)
    {
        // Emptiness is tested first, so an unused advert field neither takes a place nor causes a
        // report about the limit.
        if (value.Length == 0 || !HasRoomFor(to, eventName, paramName)) return;
        if (value.Length > AnalyticsFile.MaxValueLength)
        {
            GA_LogExceptionFormat("Firebase Parameter Value longer than {0} chars. Truncating. EventName: {1}, ParamName: {2}, "
                + "ParamVal: {3}", false,
                AnalyticsFile.MaxValueLength, eventName, paramName, value.ToString());
            value = value[..AnalyticsFile.MaxValueLength];
        }
        Ledger.To(to).Put(paramName, value);
    }

    private static void FirebaseParamsAdd(Json to, string eventName, string paramName, long value)
    {
        // Zero is left out, so a missing number in an event stands for 0.
        if (value != 0 && HasRoomFor(to, eventName, paramName)) Ledger.To(to).Put(paramName, value);
    }

    private static void FirebaseParamsAdd(Json to, string eventName, string paramName, double value)
    {
        if (value != 0 && HasRoomFor(to, eventName, paramName)) to[paramName] = value;
    }

    private static void FirebaseParamsAdd(Json to, string eventName, string paramName, float value)
    {
        if (value != 0 && HasRoomFor(to, eventName, paramName)) to[paramName] = value;
    }

    /// <summary>
    /// Reports the refusal while the caller's object is half filled. That works because
    /// GA_LogException_Send builds an object of its own and does not come back through here.
    /// </summary>
    private static bool HasRoomFor(Json to, string eventName, string paramName)
    {
        if (paramName.Length > AnalyticsFile.MaxNameLength)
            GA_LogExceptionFormat("Firebase Parameter Name longer than {0} chars. EventName: {1}, ParamName: {2}", false,
                AnalyticsFile.MaxNameLength, eventName, paramName);
        else if (to.Count >= AnalyticsFile.MaxParams)
            GA_LogExceptionFormat("Firebase Parameter count limit hit: {0}, for Event:{1}, skipping Parameter: {2}", false,
                AnalyticsFile.MaxParams, eventName, paramName);
        else return true;
        return false;
    }

    // ---- what is on

    public static bool FirebaseTrackingEnabled() => firebaseInitialized && AnalyticsService.IsFirebaseEnabled();
    public static bool AnalyticsInitialized() => firebaseInitialized;
    public static bool IsFBScreenTrackingEnabled() => false;
    public static bool IsFBEventTrackingEnabled() => false;
    public static bool UsingFacebookSDK() => true;
    public static bool Is_USING_PERSONALIZEDADS() => true;

    /// <summary>
    /// Lies far enough back that the first call outside a kick asks the device instead of trusting
    /// the initial false.
    /// </summary>
    private static double lastInternetCheckTime = -1000;
    private static bool lastInternetReachability;

    /// <summary>Asked again after 5 s, and never during a kick.</summary>
    public static bool IsNetworkReachable()
    {
        // During a kick the last answer is returned however old it is.
        if (Time.RealTime - lastInternetCheckTime < 5 || HUDFPS.IsInPerformanceCriticalSection()) return lastInternetReachability;
        lastInternetCheckTime = Time.RealTime;
        return lastInternetReachability = Platform.Device.HasNetwork;
    }

    /// <summary>Takes over what this toolbox itself reads, whenever a settings document comes into force.</summary>
    public static void UpdateFromAppSettings(Json jnAppSettings)
    {
        var node = jnAppSettings["AnalyticsService"];
        // Held over all three lists, since other threads may be looking into them while they are
        // refilled.
        lock (pendingGALogs)
        {
            Fill(eventsToSkip, "EventsToSkip");
            Fill(screensToSkip, "ScreensToSkip");
            Fill(firebaseUserPropsToSkip, "FirebasePropToSkip");
        }
        fbAnalyticsEnabled = AppSettingsService.GetBoolVal("FBAnalyticsEnabled", true, false, node);
        bLogAdImpValue = AppSettingsService.GetBoolVal("LogAdImpValue", true, false, node);
        adImpValueCurrency = AppSettingsService.GetStringVal("AdImpValueCurrency", "INR", false, node);
        CrashResponse.UpdateFromAppSettings(jnAppSettings);

        void Fill(HashSet<string> set, string key)
        {
            // Cleared even when the new document lacks the list, so a removed list means that
            // nothing is skipped.
            set.Clear();
            if (AppSettingsService.GetJsonArr(key, false, node) is { } arr) set.UnionWith(arr.Items.Select(static e => e.AsText));
        }
    }
}
