/*
 * Builds the settings screen from cards of rows and a line of page buttons, and keeps it in step
 * with the stored values. Layout creates the controls and leaves those fields null whose feature
 * is absent. UpdateAllUI, run by Show and after changes, then reads the values anew and writes
 * them into the controls. Rows that come and go at run time are switched by their active flag, and
 * the card heights are counted from what is left, so visibility has to be settled before that
 * count.
 */
namespace DuridaRuvir;

public sealed partial class UISettings
{
    /// <summary>
    /// UpdateAllUI computes card heights from these two, so a row of another height, or a gap in
    /// the column, would make the cards too short or too tall.
    /// </summary>
    private const float RowHeight = 52, CardPadding = 8;

    private CheckBox chkSound = null!, chkMusic = null!, chkSlowMo = null!, chkHint = null!;
    /// <summary>
    /// Null where Layout made no row, so access has to go through a null check.
    /// </summary>
    private CheckBox? chkNotifications, chkFullScreen;
    private ChoiceRow choGraphics = null!, choShadows = null!, choAntiAliasing = null!;
    private Sprite texMyFlag = null!;
    /// <summary>
    /// Null when fewer than two languages can be read.
    /// </summary>
    private Label? lblLanguage;
    /// <summary>The rows of each card.</summary>
    private readonly List<Node> cards = [];
    private Button btnSignin = null!, btnFB = null!, btnGoogle = null!;
    private Badge bdgUpdate = null!;
    private Label lblCountryChangeCost = null!, lblFBLikeDiamonds = null!, lblSubscribeDiamonds = null!;
    private Button btnRateApp = null!, btnFeedback = null!, btnWebsite = null!, btnPrivacyPolicy = null!, btnFBLike = null!,
        btnYoutube = null!;

    /// <summary>
    /// Handlers are handed over by name and not as delegates, so a handler without a visible caller
    /// is still in use. They have to stay on this class.
    /// </summary>
    [Scene("Settings")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UISettings>("Settings");
        // Kept because LayOutCricket hangs its card here later, long after this method has ended.
        s.place = at;
        at.Dim().Node.Add<EmptyStand>();
        at.Header("Settings", nameof(OnBtnBack));

        var play = s.CardOf(at, "Playing", 40);
        s.chkSound = play.SwitchRow("Sound", "sound", nameof(OnBtnSound));
        // The row itself opens the tracks, while the switch in its end turns the music on and off.
        // Index 0 puts the switch ahead of what the row already had there.
        var music = play.LinkRow("Music", "music", nameof(OnBtnMusicTracks)).Node.End();
        s.chkMusic = music.Switch(nameof(OnBtnMusic)).Named("Music switch");
        s.chkMusic.Node.SiblingIndex = 0;
        s.chkSlowMo = play.SwitchRow("Slow Motion", "clock", nameof(OnBtnSlowMo));
        s.chkHint = play.SwitchRow("Hint", "help", nameof(OnBtnHint));
        play.LinkRow("Match layout", "layout", nameof(OnBtnCustomizeHUD));
        // Decided once, at layout time. Rows whose condition can change while the game runs, such
        // as the logouts, are made in any case and switched in UpdateAllUI.
        if (NotificationsService.CanBeHad) s.chkNotifications = play.SwitchRow("Notifications", "bell", nameof(OnBtnNotifications));
        if (AdsService.ComesUnasked) s.chkAds = play.SwitchRow("Ads Toggle", "video", nameof(OnBtnAds));

        // A group of its own, so that UpdateCricket can hide the heading together with the card.
        s.goPicture = at.Group("Picture card");
        // Cards are 384 wide and start 408 apart, at 40, 448 and 856, which leaves 24 between
        // them.
        var picture = s.CardOf(s.goPicture, "Picture", 448);
        if (Platform.FullScreen.IsThere) s.chkFullScreen = picture.SwitchRow("Full screen", "fill", nameof(OnBtnFullScreen));
        s.choGraphics = picture.ChoiceRow("Graphics", "monitor", nameof(OnBtnGraphics));
        s.choShadows = picture.ChoiceRow("Shadows", "shadow", nameof(OnBtnShadows));
        s.choAntiAliasing = picture.ChoiceRow("Anti Aliasing", "edge", nameof(OnBtnAntiAliasing));

        var you = s.CardOf(at, "You", 856);
        var country = you.LinkRow("Country", "flag", nameof(OnBtnChangeCountry)).Node.End();
        s.texMyFlag = country.Flag("", 33);
        var cost = country.Row(3, name: "Cost");
        cost.Icon("diamond", 20);
        s.lblCountryChangeCost = cost.Heading("", 18);
        // Moves the child that the row came with behind the two added here: flag, cost, then that
        // child.
        country.Child(0).SiblingIndex = 2;
        if (UILanguageSelect.IsOffered) s.lblLanguage = Language(you.LinkRow("Language", "globe", nameof(OnBtnLanguage)).Node.End());
        s.btnSignin = you.LinkRow("Login", "friends", nameof(OnBtnSignin));
        if (Platform.Adverts.CanPersonalise) you.LinkRow("Relevant Ads", "video", nameof(OnBtnRelevantAds));
        s.btnFB = you.LinkRow("Facebook Logout", "exit", nameof(OnBtnFB));
        s.btnGoogle = you.LinkRow("Google Logout", "exit", nameof(OnBtnGoogle));
        you.LinkRow("Reset App", "bin", nameof(OnBtnResetProfile), red: true);

        var pages = at.Row(12, name: "Pages").At(40, 628);
        s.btnRateApp = pages.Side("RateApp", "star", nameof(OnBtnRateApp));
        s.bdgUpdate = s.btnRateApp.Badge();
        s.btnFeedback = pages.Side("Feedback", "mail", nameof(OnBtnFeedback));
        s.btnWebsite = pages.Side("Web site", "globe", nameof(OnBtnWebsite));
        s.btnPrivacyPolicy = pages.Side("Privacy policy", "lock", nameof(OnBtnPrivacyPolicy));
        s.btnFBLike = pages.Side("FB Like", "flag", nameof(OnBtnFBPage));
        s.lblFBLikeDiamonds = Present(s.btnFBLike);
        s.btnYoutube = pages.Side("Channel", "video", nameof(OnBtnYoutubeSubscribe));
        s.lblSubscribeDiamonds = Present(s.btnYoutube);

        static Label Language(Node end)
        {
            var name = end.Heading("", 18);
            name.Node.SiblingIndex = 0;
            return name;
        }

        // The label's parent is the row that also holds the diamond. UpdatePage hides that parent,
        // so the label must stay a direct child of it.
        static Label Present(Button b)
        {
            var amount = b.Content().Row(4, name: "Present");
            var label = amount.Heading("", 18);
            amount.Icon("diamond", 20);
            return label;
        }
    }

    /// <summary>
    /// Returns the column that takes the rows; its parent is the card's box. The box starts with
    /// height 0 and gets its real one in UpdateAllUI. The heading belongs to the given node and not
    /// to the card.
    /// </summary>
    private Node CardOf(Node at, string title, float x)
    {
        at.Heading(title, 21).At(x + 2, 108);
        var rows = at.Card(384, 0).At(x, 148).Column(gap: 0).At(0, CardPadding);
        cards.Add(rows);
        return rows;
    }

    public void UpdateAllUI()
    {
        // Has to come first: it may add a card, which the height loop below must find.
        UpdateCricket();
        // Written without notifying, since the handlers toggle the setting and call this method
        // again.
        chkSound.SetWithoutNotify(UserSettings.Sound);
        chkMusic.SetWithoutNotify(UserSettings.Music);
        chkSlowMo.SetWithoutNotify(UserSettings.SlowMo);
        chkHint.SetWithoutNotify(UserSettings.TimingHint);
        chkNotifications?.SetWithoutNotify(UserSettings.Notifications);
        chkFullScreen?.SetWithoutNotify(Platform.FullScreen.On);
        chkAds?.SetWithoutNotify(UserSettings.Ads);
        choGraphics.Value.textLoc = Loc(UserSettings.GetGraphicsQualitySettingName());
        choShadows.Value.textLoc = Loc(UserSettings.GetShadowSettingName());
        choAntiAliasing.Value.textLoc = Loc(UserSettings.GetAntiAliasSettingName());

        lblLanguage?.Raw(Localization.Config?.GetLanguageConfigData(Localization.instance.currentLanguage).displayName ?? "");

        int cost = UICountrySelect.GetCountryChangeCost();
        texMyFlag.Name = "flag/" + GlobalsBase.PlayerCountry();
        // The parent is the row with the diamond, so a free change shows neither number nor icon.
        lblCountryChangeCost.Node.Parent!.SetActive(cost > 0);
        lblCountryChangeCost.textLoc = "-" + LocNum(cost);

        btnSignin.Node.SetActive(CanSignIn);
        btnFB.Node.SetActive(FacebookService.IsLoggedIn());
        btnGoogle.Node.SetActive(GoogleService.Get()?.IsLoggedIn() == true);
        // Three active rows give 2 * 8 + 52 * 3 = 172. ActiveSelf looks at the row's own flag, so
        // a card inside a hidden group is still measured rightly. Rows switched after this loop
        // would not be counted until the next refresh.
        foreach (var rows in cards)
            rows.Parent!.Need<Box>().Height = 2 * CardPadding + RowHeight * rows.Children.Count(static row => row.ActiveSelf);

        UpdateRateAppBtnState();
        btnFeedback.Node.SetActive(UtilExt.HasSupportAddress);
        btnWebsite.Node.SetActive(UtilExt.GetHomePageURL().Length > 0);
        btnPrivacyPolicy.Node.SetActive(PrivacyPolicy.Length > 0);
        UpdatePage(btnFBLike, lblFBLikeDiamonds, FanPage, PlayerProgressService.Get()?.GetFBLiked(),
            FacebookService.GetFBPageLikeReward());
        UpdatePage(btnYoutube, lblSubscribeDiamonds, Channel, PlayerProgressService.Get()?.GetYoutubeSubscribed(),
            GetYoutubeSubscribeReward());
    }

    /// <summary>Players with an old version are not asked for stars.</summary>
    private void UpdateRateAppBtnState()
    {
        btnRateApp.Node.SetActive(HasStorePage);
        bool update = UtilExt.IsUpdateAvailable();
        // Inactive ones are included because the button may just have been hidden above, and a
        // search that skipped them would return null here.
        btnRateApp.Content().GetBelow<Label>(includeInactive: true)!.Raw(Loc(update ? "Update" : "RateApp"));
        btnRateApp.Content().GetBelow<Sprite>(includeInactive: true)!.Name = update ? "icon/upgrade" : "icon/star";
        bdgUpdate.SetCount(update ? 1 : 0);
    }

    /// <summary>
    /// An empty address hides the whole button. The present shows only if taken is false: null,
    /// when there is no progress service, hides it as true does. With 15 diamonds and taken false
    /// the label reads "+15".
    /// </summary>
    private static void UpdatePage(Button button, Label present, string url, bool? taken, int diamonds)
    {
        button.Node.SetActive(url.Length > 0);
        present.Node.Parent!.SetActive(diamonds > 0 && HasPresent(url, taken));
        present.textLoc = "+" + LocNum(diamonds);
    }
}
