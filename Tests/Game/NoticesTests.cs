/*
 * Tests what the game tells the player unasked: questions and gifts in the menus, reminders on the
 * desktop, rating, update and advert messages. Begin starts the game with a Desk that records
 * notices, and Away takes the focus and lets time pass, which is when reminders are due. Tests
 * about what is remembered between starts call Fresh.Run several times with the same data folder.
 * Time is moved by Time.Pass or by waits in the script, so days go by at once.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>One thing at a time in the menus, and seldom; and what stands on the player's desk while the game waits.</summary>
public class NoticesTests
{
    /// <summary>A desktop that shows notices, and remembers them all.</summary>
    private sealed class Desk : INotices
    {
        /// <summary>
        /// Holds the text of each notice ever shown, while Standing holds only the numbers of those
        /// not yet removed.
        /// </summary>
        public readonly List<string> Shown = [];
        public readonly List<uint> Standing = [];
        public bool Refuses;
        public bool IsThere => true;
        public Action<uint>? Clicked { get; set; }
        /// <summary>
        /// The answer arrives later through the main thread, not within the call, so callers must
        /// cope with the wait.
        /// </summary>
        public void RequestPermission(Action<bool> answer) => MainThread.Post(() => answer(!Refuses));
        public void Remove(uint notice) => Standing.Remove(notice);

        public uint Show(string title, string body)
        {
            Shown.Add(body);
            // Numbers follow the count: the first notice is 1, the third is 3. The click test
            // relies on that.
            Standing.Add((uint)Shown.Count);
            return (uint)Shown.Count;
        }
    }

    private static Desk Begin()
    {
        var desk = new Desk();
        // Set before the splash is loaded, so that the game already starts with this desk.
        Platform.Notices = desk;
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 1");
        UserSettings.TimingHint = false;
        return desk;
    }

    /// <summary>Plays a run on to so many goals and looks at the mode's menu.</summary>
    private static void Scored(int goals)
    {
        // Expects the main menu and ends in the menu of the mode, so callers go back before they
        // play again.
        Fresh.Play("press Strike Turbo\nuntil Back\nwait 0.5\npress Play\nuntil pause\nwait 1");
        Trial.Score(goals);
        Fresh.Play("until pause\npress pause\nwait 0.5\npress Menu\nwait 2");
    }

    /// <summary>
    /// Leaves 5 stamina, so that a refill lies ahead and with it a reminder.
    /// </summary>
    private static void Tire() => EnergyService.Get()!.ConsumeEnergy(EnergyService.Get()!.GetBalance() - 5, "Test");

    private static void Away(double seconds)
    {
        World.SetFocus(false);
        // Ten seconds pass after each frame, so times are exact only to about 10 seconds. The
        // focus is not given back here.
        for (double end = Time.RealTime + seconds; Time.RealTime < end; Time.Pass(10)) Host.Frame();
    }

    private const string Rested = "You are rested. The spot is waiting.";

    [Fact]
    public void A_player_says_for_whom_he_plays_after_ten_goals_and_is_asked_about_reminders_after_a_hundred() => Fresh.Run(static () =>
    {
        var desk = Begin();
        Scored(9);
        // Nine goals bring no question, only the offer to go on.
        Fresh.Play("see Go on at 9");
        Fresh.Play("press Back\nuntil Settings\nwait 1");
        Scored(10);
        Fresh.Play("see Your country\npress Argentina\nwait 0.5\npress Yes\nuntil Back\nwait 1");
        Assert.Equal("Argentina", PlayerProgressService.Get()!.GetCountrySet());
        Assert.False(DialogService.Get().IsDialogActive());
        Fresh.Play("press Back\nuntil Settings\nwait 20");
        Scored(100);
        Fresh.Play("see Reminders\npress Yes\nwait 1");
        Assert.True(UserSettings.Notifications);
        // A long wait after the answer shows that no further question follows in the same visit.
        Fresh.Play("press Back\nuntil Settings\nwait 25");
        Assert.False(DialogService.Get().IsDialogActive());
        // Saying yes to reminders must not show one while the player is there.
        Assert.Empty(desk.Shown);
        Fresh.TakeErrors();
    });

    [Fact]
    public void A_reminder_stands_alone_on_the_desk_until_the_player_is_back() => Fresh.Run(static () =>
    {
        var desk = Begin();
        Tire();
        // A whole day, long enough for the stamina to fill, and still no notice without consent.
        Away(86400);
        Assert.Empty(desk.Shown); // nobody said yes
        World.SetFocus(true);
        Fresh.Play("press Settings\nwait 1\npress Notifications\nwait 0.5");
        Assert.True(UserSettings.Notifications);

        // The day away has filled the stamina, so it is used up again.
        Tire();
        NotificationsService.Get()!.AddObserver(new Sayer());
        int left = EnergyService.Get()!.GetSecsLeftToAutoFill();
        // Stops a minute before the stamina is full: only the two notices of Sayer are due so far.
        Away(left - 60);
        Assert.Equal(["now", "soon"], desk.Shown.Order());
        // Two were shown but one stands, so the later notice has replaced the earlier.
        Assert.Single(desk.Standing);
        // Passes the moment of the refill by about a minute. The third notice now stands alone,
        // under number 3.
        Away(120);
        Assert.Equal(Rested, desk.Shown[^1]);
        Assert.Equal([3u], desk.Standing);

        bool back = false;
        // Stands in for the window: being brought to the front gives the focus back, as it would
        // for a player.
        Platform.ShowWindow = on => World.SetFocus(back = on);
        desk.Clicked!(3);
        Assert.True(back);
        Assert.Empty(desk.Standing);
        Away(60);
        // Stopping the game must also leave nothing on the desk.
        Host.Stop();
        Assert.Empty(desk.Standing);
    });

    /// <summary>Says two things at once, one of them too late.</summary>
    private sealed class Sayer : NotificationsService.Observer
    {
        public void OnScheduleNotifications()
        {
            var n = NotificationsService.Get()!;
            // The delays are in seconds and out of order: 50 has to come before 100. The one with
            // a negative delay and the one with a blank text must never be shown.
            n.ScheduleNotification("", "", "soon", 100, null);
            n.ScheduleNotification("", "", "now", 50, null);
            n.ScheduleNotification("", "", "past", -5, null);
            n.ScheduleNotification("", "", " ", 5, null);
        }
    }

    [Fact]
    public void Coach_and_mine_call_when_they_are_ready_and_not_before() => Fresh.Run(static () =>
    {
        var desk = Begin();
        PlayerProgressService.Get()!.ProgressFromString("""
            {"Commodities":{"Diamonds":20,"Lives":100},"Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":60,"totalGoalsLeft":60} } }
            """);
        UserSettings.Notifications = true;
        Fresh.Steps(2);
        var mine = CollectorService.Get()!.GetCollector("GoldMine")!;
        Assert.Equal(100, mine.Collect(0) + mine.currCount);
        Assert.True(UpgradesService.Get()!.GetUpradable("EnergyCapacity")!.StartUpgrade());
        // What has passed before the player leaves counts.
        Fresh.Play("wait 30");
        // Both times are read after the wait, so the steps below count from the moment of leaving.
        int coach = UpgradesService.Get()!.GetUpradable("EnergyCapacity")!.GetUpgadeTimeSecsLeft(), full = mine.GetSecsLeftToAutoFill();
        Away(coach - 15);
        Assert.Empty(desk.Shown);
        // 15 seconds before the coach nothing is shown; 25 more lead 10 past him.
        Away(25);
        Assert.Equal(["Stamina reached level 2."], desk.Shown);
        // Jumps from coach + 10 to full - 50 without a frame. Twenty more seconds give full - 30,
        // still too early; the last fifty give full + 20, when the mine is due.
        Time.Pass(full - coach - 60);
        Away(20);
        Assert.Single(desk.Shown);
        Away(50);
        Assert.Equal("Nothing more fits in. Come and collect.", desk.Shown[^1]);
    });

    [Fact]
    public void A_system_that_says_no_turns_the_switch_back() => Fresh.Run(static () =>
    {
        // The system refuses only when asked, after the switch has been pressed; the refusal has
        // to put it back.
        Begin().Refuses = true;
        Fresh.Play("press Settings\nwait 1\npress Notifications\nwait 0.5");
        Assert.False(UserSettings.Notifications);
    });

    /// <summary>Once for each absence, however the start ends.</summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(4, 20)]
    public void Who_comes_back_after_days_finds_a_present(int days, int diamonds)
    {
        var data = Fresh.Folder();
        int before = 0;
        Fresh.Run(() =>
        {
            Begin();
            before = CommodityService.GetHCBalance();
            // Leaves a save in the folder, from which the absence can be measured at the next
            // start.
            Player.Saves();
        }, data);
        for (int start = 0; start < 2; start++)
            Fresh.Run(() =>
            {
                Time.Pass(days * 86400);
                // With a present due, the start ends in its dialog, so the usual way through the
                // menu cannot be waited for.
                if (diamonds > 0) ComesToTheMenu();
                else Begin();
                Fresh.Steps(60);
                Assert.Equal(before + diamonds, CommodityService.GetHCBalance());
                Assert.Equal(diamonds > 0, DialogService.Get().IsDialogActive());
                if (diamonds > 0) Fresh.Play("see A present for you\npress msgOK");
                before = CommodityService.GetHCBalance();
                // After the first start nothing more is expected, so the second must bring neither
                // dialog nor diamonds.
                diamonds = 0;
            }, data);

        // Not over the splash, nor while the menu fades in.
        static void ComesToTheMenu()
        {
            Scenes.Load("Splash");
            // Waits for the fade to begin first, so that the dialog is then caught at its first
            // step and the fade can be shown to be over.
            Fresh.StepUntil(static () => MenuScreen.instance is { twInOut.IsPlaying: true });
            Fresh.StepUntil(static () => DialogService.Get().IsDialogActive());
            Assert.False(MenuScreen.instance is { twInOut.IsPlaying: true } or { uiCam.Visible: false });
        }
    }

    /// <summary>2 March 2026 is a Monday; the weekend starts on Friday at 17.</summary>
    [Theory]
    [InlineData(0, 2, 101)]
    [InlineData(0, 5, 101)]
    [InlineData(5, 1, 24)]
    public void The_start_of_a_weekend_draws_the_day_to_it(int daysLater, int delay, int hours) => Fresh.Run(() =>
    {
        // Takes out the offset of the local zone, so local time reads midnight wherever the test
        // runs. At UTC+2, for instance, the clock is put back by 7200 seconds.
        Time.Pass(daysLater * 86400 + (TimeZoneInfo.Local.GetUtcOffset(Time.UtcNow) * -1).TotalSeconds);
        var n = new Notification { delaySecs = delay * 86400, bWeekendAlign = true };
        n.AlignToWeekend(DayOfWeek.Friday, 17, 3, 4);
        // From Monday at 0, Friday at 17 is 4 * 24 + 5 = 101 hours away. Delays of 48 and of 120
        // hours are both drawn to it. From Saturday, 24 hours lead to Sunday, which is already the
        // weekend, and stay.
        Assert.Equal(hours, n.delaySecsUsed / 3600);
    });

    private const string Joyful = """
        {"AppStoreURLs":{"Android":"https://example.com/penalty"},"URLs":{"SupportEmail":"us@example.com"},
        "RateMe":{"Prompt1MinGPTMMins":1,"MinRTSSMins":1,"MinVersionUsageMinsRT":1,"GPTMMinsBetwPrompts":60,"MaxPromptsPerVersion":2,
        "MinLevel":0,"MinEngagementPts":0,"MaxEngagementPts":60,"EngagementPtsMap":{"LOMatchWon":30,"HSOut":-10}}}
        """;

    [Fact]
    public void A_happy_player_is_asked_for_a_rating_once_and_then_left_in_peace()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            Ready();
            var rate = RateMeService.Get()!;
            // By the map in the settings the points go 30, 60, 50. At 50 after a loss there is no
            // prompt; the next win takes them to the maximum and brings it.
            rate.OnEngagementEvent("LOMatchWon");
            rate.OnEngagementEvent("LOMatchWon");
            rate.OnEngagementEvent("HSOut");
            Assert.False(rate.TryShowPrompt(null)); // the last one was no joy
            rate.OnEngagementEvent("LOMatchWon");
            Assert.True(rate.TryShowPrompt(null));
            Fresh.Play("see Do you like Penalty?\npress Yes\nwait 0.5\nsee Lovely! Would you tell others in a review?\npress "
                + "msgOK\nwait 1");
            Assert.Equal("https://example.com/penalty", opened);
            Assert.True(rate.CurrVersionRateNowOrFeedbackPressed());
        }, data);
        Fresh.Run(static () =>
        {
            Ready();
            // Two hours are more than the 60 minutes between prompts, and the second of two
            // allowed is still open. So only the remembered answer can hold it back.
            Time.Pass(7200);
            for (int i = 0; i < 3; i++) RateMeService.Get()!.OnEngagementEvent("LOMatchWon");
            Assert.False(RateMeService.Get()!.TryShowPrompt(null));
        }, data);

        static void Ready()
        {
            Platform.Device = new TestDevice { HasNetwork = true };
            Platform.OpenAddress = static url => (opened = url).Length > 0;
            Player.ArrivesAndIsReady();
            Player.GetsSettings(Joyful);
            // 65 seconds at 60 steps a second, just past the one minute of play that the settings
            // ask for.
            Fresh.Steps(60 * 65);
        }
    }

    /// <summary>
    /// A static field, because the static lambdas that set it cannot capture a local.
    /// </summary>
    private static string opened = "";

    [Fact]
    public void Without_a_page_in_a_store_nobody_is_asked() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        // The same settings and wins as for the happy player, with only the address emptied, so
        // that alone must stop the prompt.
        Player.GetsSettings(Joyful.Replace("https://example.com/penalty", ""));
        Fresh.Steps(60 * 65);
        for (int i = 0; i < 3; i++) RateMeService.Get()!.OnEngagementEvent("LOMatchWon");
        Assert.False(RateMeService.Get()!.TryShowPrompt(null));
    });

    /// <summary>Rates fall from a half to an eighth of a diamond; what is left over waits for the next gift.</summary>
    [Theory]
    [InlineData(9, 0, 0, 0)]
    [InlineData(10, 0, 5, 10)]
    [InlineData(55, 40, 5, 54)]
    [InlineData(139, 100, 0, 100)]
    [InlineData(150, 100, 6, 148)]
    public void Adverts_that_were_seen_are_paid_for(int seen, int paid, int diamonds, int paidThen) => Fresh.Run(() =>
    {
        // The rate falls evenly from 0.5 to 0.125 at 100 adverts already paid. From 40 it is 0.5 -
        // 0.375 * 0.4 = 0.35: 15 new ones are worth 5.25, so 5 diamonds, which use up 14 and leave
        // 54 paid. Nine at 0.5 make 4.5, below the least gift of 5, and nothing is paid or marked.
        Player.ArrivesAndIsReady();
        Player.GetsSettings(
            """{"AdsService":{"NativeImpressions":{"MinReward":5,"MaxRate":0.5,"MinRate":0.125,"MinRateAtImpression":100}}}""");
        var progress = PlayerProgressService.Get()!;
        (progress.totalNativeAdImpressions, progress.totalNativeAdImpressionsRewarded) = (seen, paid);
        int before = CommodityService.GetHCBalance();
        // True is returned only if something was paid.
        Assert.Equal(diamonds > 0, MenuRewards.ProcessNativeAdImpressionsReward());
        Assert.Equal((before + diamonds, paidThen), (CommodityService.GetHCBalance(), progress.totalNativeAdImpressionsRewarded));
    });

    [Fact]
    public void The_first_start_of_a_new_version_is_noticed_once()
    {
        var data = Fresh.Folder();
        // The very first start is no update. The change to 1.1.0 brings the count to 1, and the
        // start after it must leave it there.
        foreach (var (version, updates) in new[] { ("1.0.0", 0), ("1.0.0", 0), ("1.1.0", 1), ("1.1.0", 1) })
            Fresh.Run(() =>
            {
                Platform.Version = version;
                Begin();
                Assert.Equal(updates, Services.Events().Count(static e => e["event"].AsText == "AppUpdated"));
                Fresh.TakeErrors();
            }, data);
    }

    /// <summary>
    /// A store that is there but has no goods: connecting answers null, and buying does nothing.
    /// </summary>
    private sealed class Kiosk : IStore
    {
        public bool IsThere => true;
        public Action<StoreNews>? Told { get; set; }
        public void Connect(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>?> answer) => MainThread.Post(() => answer(null));
        public void Buy(string id) { }
        public void Finish(string transaction) { }
    }

    /// <summary>Where nothing can be bought, the player keeps what was paid for.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Adverts_come_back_with_their_diamonds_only_where_a_purchase_switches_them_off(bool store) => Fresh.Run(() =>
    {
        if (store) Platform.Store = new Kiosk();
        Begin();
        // Puts the player in the state of one who has paid for the switch and turned adverts off.
        UpgradesService.Get()!.bAdsTogglePurchased = true;
        UserSettings.Ads = false;
        int before = CommodityService.GetHCBalance();
        // The second visit expects the same totals as the first, so the 900 diamonds are given
        // once.
        for (int visit = 0; visit < 2; visit++)
        {
            Fresh.Play("press Settings\nwait 1\npress Back\nwait 1");
            Assert.Equal((store, before + (store ? 900 : 0)), (UserSettings.Ads, CommodityService.GetHCBalance()));
            if (store && visit == 0) Fresh.Play("see Your 900 diamonds are back\npress msgOK\nwait 30");
            // Without a store no message comes on either visit; with one, it is gone after OK and
            // does not return.
            Assert.False(DialogService.Get().IsDialogActive());
        }
    });

    [Fact]
    public void A_version_that_may_no_longer_play_says_so_again_and_again() => Fresh.Run(static () =>
    {
        Platform.Device = new TestDevice();
        Begin();
        Player.GetsSettings("""{"ForceUpdate":true,"ForceUpdateSkipOffline":true,"AppStoreURLs":{"Android":"https://example.com/new"}}""");
        Platform.OpenAddress = static url => (opened = url).Length > 0;
        // OK opens the page but does not settle the matter: a second later the message stands
        // there again.
        Fresh.Play("press Settings\nwait 1\npress Back\nwait 1\nsee A new version is out\npress msgOK\nwait 1\nsee A new version is out");
        Assert.Equal("https://example.com/new", opened);
    });
}
