/*
 * The screen of leaderboards: it picks mode and tab, asks the service for the scores, and takes
 * its answers as an observer. Show leads to ShowMode, ShowList and Ask, which starts corAsk; that
 * routine settles what has to be said first and then sends the request. The answer comes through
 * an observer method and ends in Draw or Fail. Both go by IsShown, which compares the answer with
 * lbtDisplayed, s_lbGameMode and bWaits, so these must be set before the request.
 */
namespace DuridaRuvir;

/// <summary>
/// The scores of others in one mode: of the week, of all time, of the country, of friends and of those whose ids the player was given.
/// </summary>
public sealed partial class UILeaderboards : BaseScreen, LeaderboardsService.Observer
{
    /// <summary>Longer than any request of the game takes.</summary>
    private const double LongestWait = 25;

    /// <summary>
    /// Static, so that LoadAndShow can set it before there is a screen, and the last mode outlives
    /// one.
    /// </summary>
    private static GameMode s_lbGameMode = GameMode.VuvodidOzavudUrovo;
    /// <summary>
    /// Tells an opening through LoadAndShow from a return to the screen; Show uses it up.
    /// </summary>
    private static bool s_bOpened;

    private eLeaderboardType lbtDisplayed;
    /// <summary>
    /// The one request routine of this screen. Ask stops the old one before it starts the next.
    /// </summary>
    private Routine asking;
    /// <summary>
    /// True from just before the request until its answer or failure is taken. While it is false,
    /// answers are ignored.
    /// </summary>
    private bool bWaits;
    /// <summary>
    /// What FitCard last worked with, so that Update can repeat it for another window size.
    /// </summary>
    private int fittedFor, fittedLines;

    private static LeaderboardsService Service => LeaderboardsService.m_Instance;
    /// <summary>
    /// Goes by the static mode, so s_lbGameMode has to be set before this is read.
    /// </summary>
    private static bool HasWeeks => Service.IsUsingWeeklyLeaderboard(s_lbGameMode);

    /// <summary>A list of one would be a pretence.</summary>
    public static bool IsThere() => Online.IsThere;

    /// <summary>
    /// A mode that Modes does not know is replaced by the first of all. Both statics are set before
    /// Open, because Show reads them.
    /// </summary>
    public static void LoadAndShow(BaseScreen? scrBack, GameMode gm)
    {
        (s_lbGameMode, s_bOpened) = (Modes.Of(gm)?.Id ?? Modes.All[0].Id, true);
        Open<UILeaderboards>(scrBack);
    }

    public override void Show()
    {
        // The lists need a country. Nobody sees them before it is chosen.
        if (PlayerProgressService.Get()?.GetCountrySet() is null)
        {
            // Leaves before s_bOpened is used up, so the first tab is still chosen when Show comes
            // through with a country.
            UICountrySelect.SetData(selectionOptional: false);
            GoTo(() => UICountrySelect.LoadAndShow(this));
            return;
        }
        base.Show();
        // Coming back from another screen keeps the tab that was open.
        if (s_bOpened) lbtDisplayed = FirstTab();
        s_bOpened = false;
        ShowMode(s_lbGameMode);
    }

    /// <summary>
    /// Friends come first if the player is logged in there and the setting asks for it, else this
    /// week, and all time in a mode without weeks.
    /// </summary>
    private static eLeaderboardType FirstTab() =>
        FacebookService.IsLoggedIn() && AppSettingsService.GetBoolVal("LeaderboardsService.ShowSocialLBOnOpen", false, false)
            ? eLeaderboardType.Friends : HasWeeks ? eLeaderboardType.CurrWeek : eLeaderboardType.Global;

    /// <summary>
    /// Ends the waiting loops of corAsk, which would otherwise go on behind another screen.
    /// </summary>
    protected override void OnHidden() => asking.Stop();

    protected override void Update()
    {
        base.Update();
        // Stands before the touch check, so the card also follows the window while input is off.
        if (fittedFor != Screen.Version) FitCard(fittedLines);
        if (!IsTouchEnabled()) return;
        if (Input.Released(Key.R)) OnBtnRefresh();
        if (Front == this && WeeklyMedalScreen.IsWon) WeeklyMedalScreen.LoadAndShow(this);
    }

    private void OnBtnBack() => Hide(true);
    /// <summary>
    /// Demands a fresh fetch, where a change of tab does not.
    /// </summary>
    private void OnBtnRefresh() => Ask(again: true);

    /// <summary>Friends are those of one network: there nobody is asked which.</summary>
    private void OnBtnSignIn()
    {
        if (lbtDisplayed != eLeaderboardType.Friends) GoTo(() => UISignin.LoadAndShow(this));
        else if (UtilExt.IsInternetConnectedElsePrompt()) UISignin.SignIn("Facebook");
    }

    // ---- tabs

    private void OnChkGM(Button tab) => ShowMode(ModeTabs.Of(tab));
    /// <summary>
    /// The tab must carry its eLeaderboardType in UserData, or the cast throws.
    /// </summary>
    private void OnChkLeaderboard(Button tab) => ShowList((eLeaderboardType)tab.UserData!);

    private void ShowMode(GameMode gm)
    {
        // Comes first, because HasWeeks, and ShowList after it, read the mode from here.
        s_lbGameMode = gm;
        modeTabs[gm].Select();
        foreach (var week in (ReadOnlySpan<eLeaderboardType>)[eLeaderboardType.CurrWeek, eLeaderboardType.PrevWeek])
            tabs[week].Node.SetActive(HasWeeks);
        tabs[eLeaderboardType.Friends].Node.SetActive(FacebookService.IsLoggedIn() || FacebookService.IsSigninAvailable());
        // The first entry serves as the flag's code, the second as the name. Without a service
        // both stay empty.
        var country = PlayerProgressService.Get()?.GetCountrySelectionStringArr();
        texCountry.Name = "flag/" + country?[0];
        lblCountry.Raw(NameOf(country?[1] ?? ""));
        // If the open tab was just hidden, say this week's in a mode without weeks, the list of
        // all time takes over.
        ShowList(tabs[lbtDisplayed].Node.ActiveSelf ? lbtDisplayed : eLeaderboardType.Global);
    }

    /// <summary>
    /// A country without a translation is shown by the name it came with.
    /// </summary>
    private static string NameOf(string country) => LocHas(country) ? Loc(country) : country;

    private void ShowList(eLeaderboardType type)
    {
        // Set before Ask, which takes the type from this field.
        lbtDisplayed = type;
        tabs[type].Select();
        // Keys and pad begin where the player is.
        foreach (var (other, tab) in tabs) tab.Button.FirstFocus = other == type;
        lblMode.Text = Loc(s_lbGameMode.ToString());
        lblType.Text = type == eLeaderboardType.Country ? lblCountry.Text : Loc("LB_" + type);
        // Emptied so that scores of the former tab do not stand under the new title. It also makes
        // a failure show a full notice; a refresh keeps its rows and gets a toast.
        list.Show([]);
        list.ToTop();
        Ask(again: false);
    }

    // ---- asking

    private void Ask(bool again)
    {
        // Stopping the old routine keeps it from fetching for a tab that was left.
        asking.Stop();
        asking = Run(corAsk(lbtDisplayed, s_lbGameMode, again));
    }

    /// <summary>Another request may still be on its way, also that of a tab that was left: this one waits for its turn.</summary>
    private async Routine corAsk(eLeaderboardType type, GameMode gm, bool again)
    {
        ShowHead(type);
        // Until the new request goes out, a late answer to an older one must not be drawn.
        bWaits = false;
        bool isGuest = !PlayerProgressService.IsSocialIdValid();
        // Settled before anything calls FitCard or Draw, as both ask whether the strip is there.
        // Private and friends have their own notice for signing in instead.
        goGuest.SetActive(isGuest && type is not (eLeaderboardType.Private or eLeaderboardType.PrevWeek or eLeaderboardType.Friends));
        ShowNotice("", "");
        // Leaving here or in the next case keeps bWaits false, so nothing is drawn over the
        // notice.
        if (type == eLeaderboardType.Private && isGuest)
        {
            ShowNotice("key", "LBPrConnectBody", signIn: true);
            return;
        }
        if (type == eLeaderboardType.Friends && !FacebookService.IsLoggedIn())
        {
            ShowNotice("friends", "LBFBConnectBody", signIn: true);
            return;
        }
        // The check binds to both week tabs; for the others IsBeingCounted is not even called. The
        // time left is renewed each second until the counting is over, and then the request goes
        // out.
        while (type is eLeaderboardType.CurrWeek or eLeaderboardType.PrevWeek && IsBeingCounted())
        {
            ShowNotice("clock", "LBProcessing", UtilExt.ConvertSecondsToReadableTime(Service.GetWeeklyLBProcessingSecsLeft()));
            await Wait.RealSeconds(1);
            ShowNotice("", "");
        }
        UtilExt.StartActivityIndicator();
        // Set before Fetch, so that an answer given during the call itself would be accepted.
        bWaits = true;
        double end = Time.RealTime + LongestWait;
        // Any other result means that the observer methods do the rest. A request that could not
        // start is tried again each frame while the server is busy, for 25 seconds at most; if it
        // is not busy, the failure is shown at once.
        while (Fetch(type, gm, again) == eLBFetchResult.FailedToInitiate)
        {
            if (!IsServerBusy || Time.RealTime > end)
            {
                Fail(type, gm);
                return;
            }
            await Wait.NextFrame;
        }
    }

    /// <summary>After a good run the progress is on its way there as well.</summary>
    private static bool IsServerBusy =>
        PlayerProgressService.IsAnyAwsOperationInProgress() || PlayerProgressService.IsAnySocialNWTokenRefreshing();

    /// <summary>
    /// The state is brought up to date before it is asked, as the loop in corAsk depends on seeing
    /// it change.
    /// </summary>
    private static bool IsBeingCounted()
    {
        Service.UpdateWeeklyLBState();
        return Service.IsWeeklyLeaderboardProcessingResults();
    }

    /// <summary>
    /// Global has no case of its own and falls to the last line, as would any type added later.
    /// </summary>
    private static eLBFetchResult Fetch(eLeaderboardType type, GameMode gm, bool again) => type switch
    {
        eLeaderboardType.CurrWeek => Service.FetchTopScoresCurrWeek(gm, again),
        eLeaderboardType.PrevWeek => Service.FetchTopScoresPrevWeek(gm, again),
        eLeaderboardType.Country => Service.FetchTopScoresCountry(gm, again),
        eLeaderboardType.Friends => Service.FetchFriendScores(gm, again),
        eLeaderboardType.Private => Service.FetchPrivateLBScores(gm, again),
        _ => Service.FetchTopScoresGlobal(gm, again),
    };

    /// <summary>
    /// Called when a request begins and again when its answer is drawn, so the time left is as
    /// fresh as the last of these.
    /// </summary>
    private void ShowHead(eLeaderboardType type)
    {
        goTimeLeft.SetActive(type == eLeaderboardType.CurrWeek);
        goInvite.SetActive(type == eLeaderboardType.Friends && FacebookService.CanInvite
            && AppSettingsService.GetBoolVal("LeaderboardsService.InvitesEnabled", true, false));
        goCountryChange.SetActive(type == eLeaderboardType.Country);
        lblChangeCost.Text = LocNum(UICountrySelect.GetCountryChangeCost());
        goHistoricalStandings.SetActive(type == eLeaderboardType.PrevWeek && Service.ShowHistoricalStandingsBtn && FanPage.Length > 0);
        if (type == eLeaderboardType.CurrWeek)
            lblTimeLeft.Text = Util.FormatUI(Loc("LBTimeLeft"), UtilExt.ConvertSecondsToReadableTime(Service.GetWeeklyLBSecsLeft()));
        ShowPrivateHead(type);
    }

    /// <summary>One icon, one line, and what helps. Without words the list is there.</summary>
    private void ShowNotice(string icon, string words, string about = "", bool signIn = false, bool refresh = false)
    {
        goNotice.SetActive(words.Length > 0);
        // Hiding a notice leaves the card's height alone; the next Draw sets it.
        if (words.Length == 0) return;
        // Brings a card stretched by a long list back to its least height, and Update will then
        // refit for no lines.
        FitCard(0);
        sprNotice.Name = "icon/" + icon;
        lblNotice.Text = Util.FormatUI(Loc(words), about);
        btnNoticeSignIn.Node.SetActive(signIn);
        btnNoticeRefresh.Node.SetActive(refresh);
    }

    // ---- answers: those for a tab that was left are nobody's

    private bool IsShown(eLeaderboardType type, GameMode gm) => bWaits && type == lbtDisplayed && gm == s_lbGameMode;

    private void Fail(eLeaderboardType type, GameMode gm)
    {
        // Also keeps a failed request of another tab from stopping the indicator of the present
        // one.
        if (!IsShown(type, gm)) return;
        bWaits = false;
        UtilExt.StopActivityIndicator();
        // What was there before is better than nothing.
        if (list.Items.Count > 0) MessageToast.Show(Loc("msgRefreshFail"), ofPage: true);
        else if (UtilExt.IsNetworkReachable()) ShowNotice("refresh", "LBLoadFail", refresh: true);
        else ShowNotice("globe", "msgNoInternet", refresh: true);
    }

    void LeaderboardsService.Observer.OnFetchTopScoresGlobalSucceded(GameMode gm, IReadOnlyList<string> scores) =>
        Draw(eLeaderboardType.Global, gm, scores);
    void LeaderboardsService.Observer.OnFetchCurrWeekTopScoresSucceded(GameMode gm, IReadOnlyList<string> scores) =>
        Draw(eLeaderboardType.CurrWeek, gm, scores);
    void LeaderboardsService.Observer.OnFetchPrevWeekTopScoresSucceded(GameMode gm, IReadOnlyList<string> scores)
    {
        Draw(eLeaderboardType.PrevWeek, gm, scores);
        // Draw returns at once if another list is shown, so the search for medals has to go on
        // from here.
        LookForMedals();
    }

    /// <summary>Whoever won one learns of it here, whatever list he looks at. The list that he waits for comes first.</summary>
    private void LookForMedals()
    {
        // Holds back while the routine runs or an answer is awaited, so that this fetch does not
        // get in the way of the player's own.
        if (!asking.IsRunning && !bWaits) Service.FetchNextPrevWeek();
    }

    void LeaderboardsService.Observer.OnFetchCountryTopScoresSucceded(GameMode gm, IReadOnlyList<string> scores) =>
        Draw(eLeaderboardType.Country, gm, scores);

    /// <summary>
    /// A failure is reported with its list and mode, and Fail drops it if the player has moved on.
    /// </summary>
    void LeaderboardsService.Observer.OnFetchTopScoresGlobalFailed(GameMode gm) => Fail(eLeaderboardType.Global, gm);
    void LeaderboardsService.Observer.OnFetchCurrWeekTopScoresFailed(GameMode gm) => Fail(eLeaderboardType.CurrWeek, gm);
    void LeaderboardsService.Observer.OnFetchPrevWeekTopScoresFailed(GameMode gm) => Fail(eLeaderboardType.PrevWeek, gm);
    void LeaderboardsService.Observer.OnFetchCountryTopScoresFailed(GameMode gm) => Fail(eLeaderboardType.Country, gm);
    void LeaderboardsService.Observer.OnFetchTopScoresSocialFailed(GameMode gm) => Fail(eLeaderboardType.Friends, gm);
    void LeaderboardsService.Observer.OnFetchTopScoresPrivateLBFailed(GameMode gm) => Fail(eLeaderboardType.Private, gm);

    // With weeks the scores of this week follow; without them the list is whole, and so it is if they never come.
    void LeaderboardsService.Observer.OnFetchTopScoresSocialSucceded(GameMode gm, IReadOnlyList<string> scores)
    {
        // With weeks, drawing now would use up bWaits, and the answer with the weekly scores would
        // be ignored.
        if (!HasWeeks) DrawFriends(gm);
    }

    void LeaderboardsService.Observer.OnFetchTopScoresPrivateLBSucceded(GameMode gm, IReadOnlyList<string> scores)
    {
        // Waits for the weekly answer for the same reason as the friends do.
        if (!HasWeeks) DrawPrivate(gm);
    }

    void LeaderboardsService.Observer.OnFetchTopScoresSocialWeeklySucceded(GameMode gm, IReadOnlyList<string> scores) => DrawFriends(gm);
    /// <summary>
    /// A failure draws as well: the best scores are already there, and whoever has no weekly score
    /// counts as 0 and is sorted by his best.
    /// </summary>
    void LeaderboardsService.Observer.OnFetchTopScoresSocialWeeklyFailed(GameMode gm) => DrawFriends(gm);
    void LeaderboardsService.Observer.OnFetchTopScoresPrivateLBWeeklySucceded(GameMode gm, IReadOnlyList<string> scores) =>
        DrawPrivate(gm);
    void LeaderboardsService.Observer.OnFetchTopScoresPrivateLBWeeklyFailed(GameMode gm) => DrawPrivate(gm);

    /// <summary>
    /// Takes the scores from the service and not from the answer, since the weekly answers lead
    /// here too. If there are none, the list holds the player and the friends without scores.
    /// </summary>
    private void DrawFriends(GameMode gm) => Draw(eLeaderboardType.Friends, gm, Service.GetFriendsScore(gm) ?? []);
    private void DrawPrivate(GameMode gm) => Draw(eLeaderboardType.Private, gm, Service.GetPrivateLBScore(gm) ?? []);
}
