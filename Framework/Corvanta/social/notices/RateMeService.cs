namespace DuridaRuvir;

/// <summary>
/// Asks for a rating at a good moment: after enough play, enough joy, and seldom. Without a page in a store nobody is asked.
/// </summary>
public sealed partial class RateMeService : Service<RateMeService, Service.Nobody>, AppSettingsService.Observer
{
    private const string PrefLastPrompt = "lastPromptGPTM", PrefPoints = "RatemeService.EngagementEventPts",
        PrefLastKey = "RatemeService.lastEngagementEventKey";
    /// <summary>In the count of questions: the player has rated or written, and is left in peace.</summary>
    private const int Answered = 128;
    private const int minEngagementPtsForPrompt = 50;

    private static string kCurrVersionUsageSecs => "\u0010" + Util.GetVersion() + "usage";
    private static string kCurrVersionPromptShown => "\u0010" + Util.GetVersion() + "shown";

    private readonly Dictionary<string, int> engagementKeyToPts = [];
    private float prompt1MinGPTMMins, prompt1MinRTSSMins, gptmMinsBetwPrompts, minVersionUsageMinsRT;
    private int minEngPts, maxEngPts, engagementEventPts, lastEngagementEventPts, nCurrVersionPromptShown, lastPromptGPTM;
    private string lastEngagementEventKey = "";
    private double startTime;
    private bool bCurrSessionPromptShown;

    public float currVersionUsageSecs;

    /// <summary>Seconds of use of this version of the game, at earlier starts.</summary>
    public static float ReadCurrVersionUsageSecs() => Prefs.GetFloat(kCurrVersionUsageSecs);
    public float GetCurrVersionUsageSecs() => currVersionUsageSecs;
    public bool CurrVersionRateNowOrFeedbackPressed() => nCurrVersionPromptShown >= Answered;
    public static bool CanRate => UtilExt.GetAppStoreURL().Length > 0;

    protected override bool Start()
    {
        currVersionUsageSecs = ReadCurrVersionUsageSecs();
        nCurrVersionPromptShown = Prefs.GetInt(kCurrVersionPromptShown);
        lastPromptGPTM = Prefs.GetInt(PrefLastPrompt, -99999);
        engagementEventPts = Prefs.GetInt(PrefPoints);
        lastEngagementEventKey = Prefs.GetText(PrefLastKey);
        startTime = Time.RealTime;
        return true;
    }

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings)
    {
        float Float(string key, float fallback) => AppSettingsService.GetFloatVal("RateMe." + key, fallback, true, jnSettings);
        prompt1MinGPTMMins = Float("Prompt1MinGPTMMins", 15);
        prompt1MinRTSSMins = Float("MinRTSSMins", 5);
        minVersionUsageMinsRT = Float("MinVersionUsageMinsRT", 15);
        gptmMinsBetwPrompts = Float("GPTMMinsBetwPrompts", 60);
        minEngPts = AppSettingsService.GetIntVal("RateMe.MinEngagementPts", 0, true, jnSettings);
        maxEngPts = AppSettingsService.GetIntVal("RateMe.MaxEngagementPts", 60, true, jnSettings);
        if (AppSettingsService.GetJsonNode("RateMe.EngagementPtsMap", true, jnSettings) is not { } map) return;
        engagementKeyToPts.Clear();
        foreach (var key in map.Keys) engagementKeyToPts[key] = map[key].AsInt;
    }

    // ---- how it goes

    /// <summary>What delights adds points, what annoys takes some away.</summary>
    public void OnEngagementEvent(string engagementKey)
    {
        if (!engagementKeyToPts.TryGetValue(engagementKey, out int points)) return;
        (lastEngagementEventKey, lastEngagementEventPts) = (engagementKey, points);
        engagementEventPts = Math.Clamp(engagementEventPts + points, minEngPts, Math.Max(minEngPts, maxEngPts));
    }

    /// <summary>Counts and keeps the time up to now.</summary>
    public void UpdateUsage()
    {
        currVersionUsageSecs += (float)(Time.RealTime - startTime);
        startTime = Time.RealTime;
        Prefs.SetFloat(kCurrVersionUsageSecs, currVersionUsageSecs);
    }

    protected override void FocusChanged(bool focus)
    {
        if (focus) startTime = Time.RealTime;
        else Keep();
    }

    private void Keep()
    {
        UpdateUsage();
        Prefs.SetInt(PrefPoints, engagementEventPts);
        Prefs.SetText(PrefLastKey, lastEngagementEventKey);
    }

    // ---- the moment

    /// <summary>True when the player was asked.</summary>
    /// <param name="goHideUnhide">Hidden while the questions show.</param>
    public bool TryShowPrompt(Node? goHideUnhide)
    {
        if (!CanRate || !IsGoodMoment()) return false;
        UpdateUsage();
        if (currVersionUsageSecs < minVersionUsageMinsRT * 60) return false;
        bCurrSessionPromptShown = true;
        lastPromptGPTM = (int)TimerService.GetTotalUpdateTimeAllSessions();
        Prefs.SetInt(PrefLastPrompt, lastPromptGPTM);
        SetPromptsShown(nCurrVersionPromptShown + 1);
        if (!TryShowStoreReviewPopup())
        {
            m_goHideUnhide = goHideUnhide;
            ShowEnjoyingPrompt();
        }
        engagementEventPts = 0;
        return true;
    }

    private bool IsGoodMoment()
    {
        if (engagementEventPts < minEngagementPtsForPrompt || lastEngagementEventPts <= 0 || bCurrSessionPromptShown
            || Time.RealTime < prompt1MinRTSSMins * 60
            || nCurrVersionPromptShown >= AppSettingsService.GetIntVal("RateMe.MaxPromptsPerVersion", 3)) return false;
        double play = TimerService.GetTotalUpdateTimeAllSessions();
        if (play < prompt1MinGPTMMins * 60) return false;
        if (play < lastPromptGPTM) lastPromptGPTM = (int)play; // the play time was counted anew
        return play - lastPromptGPTM >= gptmMinsBetwPrompts * 60
            && PlayerProgressService.Get()?.GetProgressLevel(0) >= AppSettingsService.GetIntVal("RateMe.MinLevel")
            && UtilExt.IsNetworkReachable();
    }

    private void SetPromptsShown(int n)
    {
        Prefs.SetInt(kCurrVersionPromptShown, nCurrVersionPromptShown = n);
        Prefs.FlushLater();
    }

    /// <summary>The store's own window for reviews. No store of a desktop has one, so the questions follow instead.</summary>
    public bool TryShowStoreReviewPopup() => false;

    public void OnRateNowPressed() => SetPromptsShown(Answered);
    public void OnGiveFeedbackPressed() => SetPromptsShown(Answered);
}
