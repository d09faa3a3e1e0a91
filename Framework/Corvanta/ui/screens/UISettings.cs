/*
 * Answers the presses on the settings screen and the news from the account services, and counts
 * what the menu's badge shows. A press on an option changes the stored value and then calls
 * UpdateAllUI, which reads it back. A logout goes from Ask to the network's service, and the
 * observer callbacks end it in OnAccounts, which also stops the activity indicator. The two pages
 * with a present go through Visit, whose timer leads to a method that marks the page as taken
 * before Thank pays.
 */
namespace DuridaRuvir;

/// <summary>The player's options. What is not there on this machine or in this build has no row.</summary>
public sealed partial class UISettings
    : BaseScreen, MessageResponseReceiver, FacebookService.Observer, GoogleService.Observer, PlayerProgressService.Observer,
    NotificationsService.Observer
{
    /// <summary>
    /// Travels with the question as its user object and is compared by value in OnMessageResponse,
    /// so both ends must use this constant.
    /// </summary>
    private const string MsgFanPage = "OnBtnFBPage";

    /// <summary>What the menu's badge counts: an update, and the sign-in and the pages that still have a present.</summary>
    public static int GetNotificationCount() =>
        Util.BoolToInt(HasStorePage && UtilExt.IsUpdateAvailable()) + Util.BoolToInt(CanSignIn && SignInPays)
        + Util.BoolToInt(HasPresent(FanPage, PlayerProgressService.Get()?.GetFBLiked()))
        + Util.BoolToInt(HasPresent(Channel, PlayerProgressService.Get()?.GetYoutubeSubscribed()));

    private static bool HasStorePage => UtilExt.GetAppStoreURL().Length > 0;
    /// <summary>
    /// Without a progress service the comparison is null == false, which is false, so nothing is
    /// promised.
    /// </summary>
    private static bool SignInPays =>
        FacebookService.GetFBLoginReward() > 0 && PlayerProgressService.Get()?.IsFBLoginRewardReceived() == false;

    /// <summary>There is an account left to sign in with.</summary>
    private static bool CanSignIn
    {
        get
        {
            // With two networks available and one signed in, 2 > 1 and 1 < 2 give true, unless
            // single sign-in is on. With one available and signed in, 1 > 1 fails. With nobody
            // signed in, a single available network is enough.
            bool signedIn = PlayerProgressService.IsLoggedInToAnySocialNW();
            return !(signedIn && IsUsingSingleSignin()) && PlayerProgressService.TotalSigninsAvailable() > (signedIn ? 1 : 0)
                && PlayerProgressService.TotalSignedIn() < PlayerProgressService.TotalSigninsAvailable();
        }
    }

    /// <summary>
    /// An empty address means that the page does not exist: its button is hidden and it has no
    /// present.
    /// </summary>
    private static string FanPage => AppSettingsService.GetStringVal_PS("URLs.FBPage", "", false);
    private static string Channel => AppSettingsService.GetStringVal_PS("Youtube.ChannelURL", "", false);
    private static string PrivacyPolicy => AppSettingsService.GetStringVal_PS("URLs.PrivacyPolicy", "", false);
    private static int GetYoutubeSubscribeReward() => AppSettingsService.GetIntVal("Youtube.SubscribeReward", 15, false);
    /// <summary>
    /// Null, when there is no progress service, is not false and so gives no present.
    /// </summary>
    private static bool HasPresent(string url, bool? taken) => url.Length > 0 && taken == false;

    protected override bool TakesBanner => false;
    protected override bool KeepsPlace => true;

    public override void Show()
    {
        base.Show();
        // Read again at each showing, because country, language and accounts can change on other
        // screens.
        UpdateAllUI();
    }

    private void OnBtnBack() => Hide(true);

    // ---- play

    private void OnBtnSound() => Set(UserSettings.Sound = !UserSettings.Sound);
    private void OnBtnMusic() => Set(UserSettings.Music = !UserSettings.Music);
    private void OnBtnMusicTracks() => GoTo(() => MusicSettingsScreen.LoadAndShow(this));
    private void OnBtnSlowMo() => Set(UserSettings.SlowMo = !UserSettings.SlowMo);
    private void OnBtnCustomizeHUD() => GoTo(() => UICustomizeHUDBase.LoadAndShow(this));
    private void OnBtnHint() => Set(UserSettings.TimingHint = !UserSettings.TimingHint);
    private void OnBtnNotifications() => Set(UserSettings.Notifications = !UserSettings.Notifications);
    /// <summary>
    /// A refusal is reported apart from the press, so the switch has to be read again.
    /// </summary>
    void NotificationsService.Observer.OnNotificationsRefused() => UpdateAllUI();

    // ---- picture

    private void OnBtnFullScreen() => Set(Platform.FullScreen.On = !Platform.FullScreen.On);

    /// <summary>A key and the system's own buttons fill the screen too.</summary>
    protected override void Update()
    {
        base.Update();
        // Checked each frame, as such a change does not pass through OnBtnFullScreen. Both sides
        // are bools, so where they differ the negated one equals the platform's. Notifying here
        // would run the handler and switch the screen back.
        if (chkFullScreen is { } full && full.Checked != Platform.FullScreen.On) full.SetWithoutNotify(!full.Checked);
    }

    private void OnBtnGraphics() => Step(UserSettings.SetNextGraphicsQuality);
    private void OnBtnShadows() => Step(UserSettings.SetNextShadows);
    private void OnBtnAntiAliasing() => Step(UserSettings.SetNextAntiAlias);

    /// <summary>
    /// The argument only lets a handler assign and refresh in one expression. It is evaluated
    /// before the call, so the refresh already sees the new value.
    /// </summary>
    private void Set(bool _) => UpdateAllUI();

    private void Step(Action next)
    {
        next();
        UpdateAllUI();
    }

    // ---- the player

    private void OnBtnLanguage() => GoTo(() => UILanguageSelect.LoadAndShow(this, selectionOptional: true));
    private void OnBtnChangeCountry() => UICountrySelect.AskForAnother(this);
    private void OnBtnResetProfile() => ProgressResetter.ResetProgress();

    // ---- accounts

    /// <summary>One account is enough; who has two already sees each.</summary>
    public static bool IsUsingSingleSignin() =>
        !PlayerProgressService.IsLoggedInToMultipleSocialNWs() && AppSettingsService.GetBoolVal("UsingSingleSignin", false, false);

    /// <summary>
    /// The text for a further account is given only the network's name; the one for a first account
    /// gets the app's name and then the network's. Translations depend on that order.
    /// </summary>
    public static string GetLoginMsg(string nwName) => PlayerProgressService.IsLoggedInToAnySocialNW()
        ? Util.FormatUI(Loc("msgLogInBody3"), Loc(nwName))
        : Util.FormatUI(Loc("msgLogInBody"), Loc(Util.GetAppName()), Loc(nwName));

    public static string GetLogoutMsg() => Loc("msgLogOutBody");

    private void OnBtnSignin() => GoTo(() => UISignin.LoadAndShow(this));
    private void OnBtnFB() => Ask("Facebook", static () => FacebookService.Get()!.Logout());
    /// <summary>
    /// The service is taken as present because UpdateAllUI shows this button only while it exists
    /// and is logged in.
    /// </summary>
    private void OnBtnGoogle() => Ask("Google", static () => GoogleService.Get()!.Logout());

    /// <summary>
    /// Asks first only when this is the last account signed in; with several, it logs out at once.
    /// Offline, the player gets the connection prompt and nothing else happens.
    /// </summary>
    private static void Ask(string network, Func<bool> logout)
    {
        if (!UtilExt.IsInternetConnectedElsePrompt()) return;
        if (PlayerProgressService.IsLoggedInToMultipleSocialNWs()) Leave();
        else
            DialogService.Get().ShowMessge(Loc(network + " Logout"), GetLogoutMsg(), MessageBoxType.YesNoCancel, answer =>
            {
                // Leaves 0.2 seconds of real time after the answer, outside the dialog's callback.
                // Other answers do nothing.
                if (answer == MessageResponse.Yes) TimerService.Get()?.DelayedCall_SecsRealTime(0.2f, Leave);
            });

        void Leave()
        {
            // The indicator starts only if the logout reports true, and OnAccounts takes it away
            // when an observer is called.
            if (logout()) UtilExt.StartActivityIndicator();
        }
    }

    /// <summary>
    /// The common end of logins, logouts and syncs, failed ones included. While a cloud sync is
    /// running the indicator stays, and the sync's own callback comes through here again to stop
    /// it.
    /// </summary>
    private void OnAccounts()
    {
        UpdateAllUI();
        if (PlayerProgressService.Get()?.bCloudSyncInProgress != true) UtilExt.StopActivityIndicator();
    }

    void FacebookService.Observer.OnLoggedIn() => OnAccounts();
    void FacebookService.Observer.OnLoggedOut() => OnAccounts();
    void FacebookService.Observer.OnLogoutFailed() => OnAccounts();
    void GoogleService.Observer.OnLoggedIn(string token) => OnAccounts();
    void GoogleService.Observer.OnLoggedOut() => OnAccounts();
    void GoogleService.Observer.OnLogoutFailed() => OnAccounts();
    void PlayerProgressService.Observer.OnSyncSuccessful() => OnAccounts();
    void PlayerProgressService.Observer.OnSyncFailed() => OnAccounts();
    /// <summary>
    /// The data itself is not needed, since the refresh reads from the services.
    /// </summary>
    void PlayerProgressService.Observer.OnJsonUpdatedFromDataset(Json json) => OnAccounts();

    // ---- pages

    private void OnBtnRateApp()
    {
        // The order decides: offline, only the prompt; with an update waiting, straight to the
        // store; otherwise the review popup, and the store page only if that popup could not be
        // shown or there is no service for it.
        if (UtilExt.IsInternetConnectedElsePrompt()
            && (UtilExt.IsUpdateAvailable() || RateMeService.Get()?.TryShowStoreReviewPopup() != true))
            UtilExt.GoToAppStoreListing("UISettings");
    }

    private void OnBtnFeedback()
    {
        // A mail can be written now and sent later.
        Report("Feedback", "SeFd");
        UtilExt.LaunchFeedbackEmail();
    }

    private void OnBtnWebsite() => Open("Website", "SeWs", () => UtilExt.OpenURL(UtilExt.GetHomePageURL()));
    private void OnBtnPrivacyPolicy() => Open("PrivacyPolicy", "SePP", () => UtilExt.OpenURL(PrivacyPolicy));

    private static void Open(string page, string evCode, Action open)
    {
        // An offline press is neither reported nor opened.
        if (!UtilExt.IsInternetConnectedElsePrompt()) return;
        Report(page, evCode);
        open();
    }

    private static void Report(string page, string evCode) =>
        UtilExt.GA_LogEvent("UISettings", page, Util.GetStoreName(), evCode: evCode);

    private void OnBtnFBPage()
    {
        // The answer comes back to OnMessageResponse on this screen, and the page opens from
        // there.
        if (UtilExt.IsInternetConnectedElsePrompt())
            DialogService.Get().ShowMessge(Loc("FB Like"), Loc("msgFBLikeBody"), MessageBoxType.OKCancel, MsgFanPage, this);
    }

    public void OnMessageResponse(MessageResponse mr, object? userObj)
    {
        // Lets through only an OK to the fan page question; a cancel or the answer to another
        // question ends here.
        if (userObj is not MsgFanPage || mr != MessageResponse.OK) return;
        UtilExt.GA_LogEvent("GoToFBPage", Util.GetStoreName(), evCode: "SeFP");
        Visit(FanPage, OnFBPgLkd);
    }

    private void OnBtnYoutubeSubscribe()
    {
        if (!UtilExt.IsInternetConnectedElsePrompt()) return;
        UtilExt.GA_LogEvent("GoToYoutubeChannel", Util.GetStoreName(), evCode: "SeYC");
        Visit(Channel, OnYoutubeSubscribed);
    }

    /// <summary>
    /// The follow-up runs one second of real time after the address is opened, or not at all when
    /// there is no timer service.
    /// </summary>
    private static void Visit(string url, Action thank)
    {
        UtilExt.OpenURL(url);
        TimerService.Get()?.DelayedCall_SecsRealTime(1, thank);
    }

    private void OnFBPgLkd()
    {
        // Two quick visits start two timers. The first marks the page as liked, so the second
        // returns here and pays nothing.
        if (PlayerProgressService.Get() is not { } progress || progress.GetFBLiked()) return;
        progress.OnFBLiked();
        Thank("msgFBLikeRewRecBody", FacebookService.GetFBPageLikeReward(), "FBPgLiked");
    }

    private void OnYoutubeSubscribed()
    {
        // The same guard as for the fan page: the mark is set before the reward, so a second timer
        // finds it.
        if (PlayerProgressService.Get() is not { } progress || progress.GetYoutubeSubscribed()) return;
        progress.OnYoutubeSubscribed();
        Thank("msgYoutubeSubsRewRecBody", GetYoutubeSubscribeReward(), "YoutubeSubscribed");
    }

    private void Thank(string key, int diamonds, string source)
    {
        // With a reward of 0 there is no message and no credit, but the page stays marked as
        // taken.
        if (diamonds > 0)
        {
            DialogService.Get().ShowMessge(Loc("Reward Received"), Util.FormatUI(Loc(key), LocNum(diamonds)), MessageBoxType.OK);
            CommodityService.CreditHC(diamonds, source);
            // Saved after the credit, so that the mark and the diamonds are stored together.
            PlayerProgressService.SaveNow();
            SoundList.PlaySoundReceiveDiamonds();
        }
        // Takes the present off the button, now that the page is marked.
        UpdateAllUI();
    }
}
