/*
 * Draws cards from weighted sets of feeds. Load builds the sets from the settings and may be
 * called again and again: it returns early until its conditions hold and once bLoaded is set.
 * GetAdUnit then picks a set by chance, with weights that UpdateFeedSetProbsCTR makes from each
 * set's configured share and its GetCTR. feedSets, feedSetProbConfig and feedSetProbCTR belong
 * together by index, so they are filled and emptied together. A change of language or settings
 * merely clears bLoaded: the old sets stay in memory but hand out nothing until Load replaces
 * them.
 */
namespace DuridaRuvir;

/// <summary>
/// Cards that the game, its publisher or a shop writes into feeds. The settings name the feeds and how often each set of them is drawn.
/// </summary>
public sealed class AffiliateService : Service<AffiliateService, Service.Nobody>, AppSettingsService.Observer
{
    /// <summary>
    /// Prefs keys under which IsNew keeps the last day, week and month number for which counts were
    /// cleared, so a restart of the game does not clear them twice.
    /// </summary>
    private const string KeyDay = "AfServ.clearNImp24HrLastDayNum", KeyWeek = "AfServ.clearNImp7DLastWeekNum",
        KeyMonth = "AfServ.clearNImp30DLastMonthNum";

    private static readonly List<AffiliateFeedSet> feedSets = new(4);
    private static readonly List<int> feedSetProbConfig = [], feedSetProbCTR = [];
    private static int nImpSince_UpdateFeedSetProbsCTR, updateProbCTREveryNImp = 10, initDelay = 6;
    private static bool bLoaded, bWaitingForCheckClearNImp24Hr;
    private static string strAfServiceSettPrev = "", lastFailure = "";

    public static float FeedCTRMin { get; private set; } = 1;
    public static float FeedCTRMax { get; private set; } = 5;
    public static float FeedSetCTRMin { get; private set; } = 1;
    public static float FeedSetCTRMax { get; private set; } = 5;

    /// <summary>Whole days since the year 2000: what is counted by the day counts by this one.</summary>
    public static int GetDayNum() => (int)(Time.UtcNow - new DateTime(2000, 1, 1, 0, 0, 0, DateTimeKind.Utc)).TotalDays;

    /// <summary>
    /// The lower bound is tested first: from 1 to 5, 0.4 becomes 1 and 7 becomes 5.
    /// </summary>
    internal static float Between(float value, float min, float max) => value < min ? min : value > max ? max : value;

    protected override bool Start()
    {
        // The cards were read in the old language.
        Localization.OnLanguageChange += static () => bLoaded = false;
        return true;
    }

    protected override void FocusChanged(bool focus)
    {
        // On coming back the day may have changed while the game was away, so the counts are
        // checked again.
        if (!focus) feedSets.ForEach(static s => s.SaveToPrefs());
        else if (bLoaded) Run(CheckClearNImp24Hr());
    }

    protected override void Quitting() => feedSets.ForEach(static s => s.SaveToPrefs());

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings)
    {
        initDelay = AppSettingsService.GetIntVal("AffiliateService.InitDelay", 6, true, jnSettings);
        var text = jnSettings["AffiliateService"].ToString();
        // The first settings to arrive have nothing to be compared with and are just remembered.
        // Later ones force a new Load if the text of their "AffiliateService" part differs.
        if (strAfServiceSettPrev.Length > 0 && strAfServiceSettPrev != text) bLoaded = false;
        strAfServiceSettPrev = text;
    }

    /// <summary>Returns at once when the feeds are there already, or may not come yet.</summary>
    public static void Load()
    {
        if (bLoaded || !UserSettings.Ads || !AdsService.bAppSettingsNativeAffiliateEnabled
            || TimerService.GetTotalUpdateTimeAllSessions() < initDelay) return;
        if (Get() is not { } service || string.IsNullOrEmpty(PlayerProgressService.Get()?.GetCodeForCountrySet())) return;
        try
        {
            // Sets from before a change of language or settings are still here; without this the
            // new ones would be added behind them.
            Forget();
            ReadSettings();
            // Without feed sets bLoaded stays false, so a later call reads the settings again.
            if (AppSettingsService.GetJsonArr("AffiliateService.FeedSets", false) is not { Count: > 0 } sets) return;
            foreach (var node in sets.Items) AddSet(node);
            Util.NormalizeArray(feedSetProbConfig, 100);
            // Needs the complete lists, as each bound depends on the sum over all sets. It also
            // replaces the 1 that AddSet put in.
            UpdateFeedSetProbsCTR();
            bLoaded = true;
            service.Run(CheckClearNImp24Hr());
        }
        catch (Exception e)
        {
            // Sets added before the exception are stopped, and the three lists go empty together.
            Forget();
            // It is tried again every other second.
            if (lastFailure != e.Message) UtilExt.GA_LogException("AffiliateService Load Failed: " + (lastFailure = e.Message));
        }
    }

    private static void AddSet(Json node)
    {
        int prob = node["Prob"].AsInt;
        if (node["Name"].AsText == "iTunes" || prob < 1) return;
        var set = new AffiliateFeedSet();
        // A set that cannot be set up must leave before the three lists grow, or their indexes
        // would no longer match.
        if (!set.Init(node)) return;
        feedSets.Add(set);
        feedSetProbConfig.Add(prob);
        feedSetProbCTR.Add(1);
    }

    private static void ReadSettings()
    {
        FeedCTRMin = AppSettingsService.GetFloatVal("AffiliateService.FeedCTRMin", 1, false);
        FeedCTRMax = AppSettingsService.GetFloatVal("AffiliateService.FeedCTRMax", 5, false);
        FeedSetCTRMin = AppSettingsService.GetFloatVal("AffiliateService.FeedSetCTRMin", 1, false);
        FeedSetCTRMax = AppSettingsService.GetFloatVal("AffiliateService.FeedSetCTRMax", 5, false);
        updateProbCTREveryNImp = AppSettingsService.GetIntVal("AffiliateService.UpdateProbCTREveryNImp", 10, false);
    }

    /// <summary>The feeds leave; what was counted of their cards stays.</summary>
    private static void Forget()
    {
        feedSets.ForEach(static s => s.Stop());
        feedSets.Clear();
        feedSetProbConfig.Clear();
        feedSetProbCTR.Clear();
    }

    /// <summary>The player plays for another country: other feeds, and all counts from the start.</summary>
    public static void Clear()
    {
        bLoaded = false;
        // The counts are cleared while the sets are still in the list, since Forget empties it.
        feedSets.ForEach(static s => s.Clear());
        Forget();
        nImpSince_UpdateFeedSetProbsCTR = updateProbCTREveryNImp = 10;
    }

    public static bool AllFeedSetsLoaded() => bLoaded && feedSets.TrueForAll(static s => s.AffFeedsLoaded());

    /// <summary>A card for this placement, drawn by chance.</summary>
    public static AffiliateAdUnit? GetAdUnit(string placementId)
    {
        if (!bLoaded || feedSets.Count == 0) return null;
        // The weights are not made anew for each card: with a limit of 10 it happens at the first
        // draw after the eleventh impression.
        if (nImpSince_UpdateFeedSetProbsCTR > updateProbCTREveryNImp) UpdateFeedSetProbsCTR();
        int r = Rng.Range(1, 101);
        // Picks the first set whose upper bound reaches r. With bounds 66 and 100, r = 66 gives
        // index 0 and r = 67 gives index 1; if all bounds are 0, FindIndex gives -1.
        return AffiliateFeedSet.AskFrom(feedSetProbCTR.FindIndex(upTo => r <= upTo), feedSets.Count,
            i => feedSets[i].GetAdUnit(placementId), UpdateFeedSetProbsCTR);
    }

    public static void UpdateFeedSetProbsCTR()
    {
        // Turns the products of GetCTR and configured share into rising upper bounds out of 100.
        // Two sets with shares of 50 and rates of 2 and 1 have products 100 and 50, a sum of 150,
        // and so the bounds 66 and 100. A sum of 0 gives bounds of 0 instead of a division by
        // zero.
        float sum = 0, upTo = 0;
        for (int i = 0; i < feedSets.Count; i++) sum += feedSets[i].GetCTR() * feedSetProbConfig[i];
        for (int i = 0; i < feedSets.Count; i++)
        {
            upTo += feedSets[i].GetCTR() * feedSetProbConfig[i];
            feedSetProbCTR[i] = sum == 0 ? 0 : (int)(upTo * 100 / sum);
        }
        nImpSince_UpdateFeedSetProbsCTR = 0;
    }

    public static void OnImpression() => nImpSince_UpdateFeedSetProbsCTR++;

    private static async Routine CheckClearNImp24Hr()
    {
        // Load and FocusChanged both start this routine; while one run still waits for the feeds,
        // another would do the same work twice.
        if (bWaitingForCheckClearNImp24Hr) return;
        bWaitingForCheckClearNImp24Hr = true;
        await Wait.Seconds(2);
        while (!AllFeedSetsLoaded())
        {
            await Wait.Seconds(1);
            await Yielders.PerformanceCriticalSecEnd;
        }
        bWaitingForCheckClearNImp24Hr = false;
        // The day is taken after the wait, which can last past midnight.
        int day = GetDayNum();
        if (IsNew(KeyDay, day)) feedSets.ForEach(static s => s.ClearNImp24Hr());
        // Weeks and months are fixed blocks of 7 and 30 days from the start of 2000, not those of
        // the calendar: days 700 to 706 are week 100, day 707 begins week 101.
        if (IsNew(KeyWeek, day / 7)) feedSets.ForEach(static s => s.ClearNImp7Day());
        if (IsNew(KeyMonth, day / 30)) feedSets.ForEach(static s => s.ClearNImp30Day());
    }

    private static bool IsNew(string key, int number)
    {
        // Asking also stores the number, so a second call with the same one gives false. With
        // nothing stored the answer is true. If the clock is set back, it stays false until the
        // stored number is passed.
        if (Prefs.GetInt(key, -1) >= number) return false;
        Prefs.SetInt(key, number);
        return true;
    }

    /// <summary>Downloads a feed, never in a kick.</summary>
    public static void DownloadRSS(string url, Action<string> onSuccess, Action<string> onFail) =>
        Get()!.Run(LoadRSS_Enr(url, onSuccess, onFail));

    /// <summary>
    /// Calls one of the two callbacks, onSuccess with the text or onFail with the error, or with
    /// the status where there is no error text.
    /// </summary>
    private static async Routine LoadRSS_Enr(string url, Action<string> onSuccess, Action<string> onFail)
    {
        await Yielders.PerformanceCriticalSecEnd;
        var www = Util.WebRequestStartGet(url, AffiliateFeed.LargestDocument);
        await www;
        // The download may end during a kick, and the work done in the callback has to wait until
        // that is over.
        await Yielders.PerformanceCriticalSecEnd;
        var answer = www.Answer!;
        if (answer.Ok)
        {
            onSuccess(answer.Text);
            return;
        }
        var error = answer.Error ?? Util.ToString(answer.Status);
        Log.Error(Util.Format("Affiliate Service failed downloading rss. Err: {0}\n{1}", error, url));
        onFail(error);
    }
}
