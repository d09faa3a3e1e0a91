/*
 * Plays one account in turn on data folders that each stand for a computer, and checks what
 * progress kept online does to upgrades, challenges, open matches and rewards. On starts the game
 * over one folder for the given owner and runs a body from the first menu. The runs share the
 * online store and, in some tests, a HandClock for it, while Time.Pass moves the game's own time.
 * The order of the calls is the story: a run leaves its folder and the store as the next one finds
 * them, so the expected numbers add up from Veteran through the runs before.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>One player with two computers, in the whole game: from the splash to the menu, and into a match.</summary>
public class TwoComputersTests
{
    /// <summary>
    /// Lives are the coins: GetSC1Balance reads them back. The one kick in the stats is why the
    /// second figure of Has starts at 1.
    /// </summary>
    private const string Veteran = """
        {"Commodities":{"Diamonds":50,"Lives":2000},"ProgressIndices":{"XP":300},"Upgradables":{"EnergyCapacity":{"level":5} },
        "CountrySelCSV":"FI, Finland","Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":1} } }
        """;

    /// <param name="prepare">Before the game starts.</param>
    /// <param name="seed">Of the dice.</param>
    private static void On(string data, string owner, Action body, LocalOnline? online = null, Action? prepare = null, long seed = 1)
    {
        var deployment = (online ?? Caller.Online).Deployment;
        Fresh.Run(() =>
        {
            // Device, player and prepare come before the splash, so that a moved clock or another
            // Platform.Http is in force from the first look online. The body begins once the menu
            // shows Settings, which does not mean that the progress is synced: a body that needs
            // that waits for it.
            Platform.Device = new TestDevice();
            LocalPlayer.Connect(deployment, owner);
            prepare?.Invoke();
            Scenes.Load("Splash");
            Fresh.Play("until Settings");
            body();
        }, data, seed);
    }

    private static void SignsIn()
    {
        // Login only begins it: the account is there some frames later, and its progress later
        // still. Without both waits a test could compare numbers from before the sync.
        Assert.True(GoogleService.Get()!.Login());
        Fresh.StepUntil(static () => GoogleService.Get()!.IsLoggedIn());
        Computer.WaitsForSync();
    }

    /// <summary>Goals, kicks, diamonds, coins.</summary>
    private static string Has => $"{Util.GetTotalStat1()} {Util.GetTotalStat2()} {CommodityService.GetHCBalance()} "
        + $"{CommodityService.GetSC1Balance()}";
    /// <summary>
    /// Ends as soon as pause is to be seen, so the time this takes is the time until the match
    /// stands.
    /// </summary>
    private const string Plays = "press Strike Turbo\nuntil Play\nwait 0.2\npress Play\nuntil pause";
    /// <summary>
    /// A conflict that still waits to be shown counts too, so false says more than that no question
    /// is on the screen.
    /// </summary>
    private static bool IsAsked => ChooseProgressScreen.IsActive() || PlayerProgressService.Get()!.HasConflictedLocalProgress();
    private static Upgradable Track => UpgradesService.Get()!.GetUpradable("EnergyCapacity")!;

    /// <summary>
    /// The time left at a computer has to be what was last saved, less what the online clock has
    /// moved since, whatever the computer's own clock says.
    /// </summary>
    [Fact]
    public void An_upgrade_waits_for_the_player_and_not_for_the_computer()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        var clock = new HandClock("2026-03-02T12:00:00Z");
        using var online = new LocalOnline(Fresh.Folder(), clock);
        On(first, "Ada", () =>
        {
            // An old installation.
            TimerService.m_Instance.m_TotalTimeSinceFirstLaunch += 500_000;
            PlayerProgressService.Get()!.ProgressFromString(Veteran);
            SignsIn();
            // Leaves 10, so that half an hour on the online clock has to give back at least 1 at
            // the other computer.
            EnergyService.Get()!.ConsumeEnergy(EnergyService.Get()!.GetBalance() - 10, "Test");
            Assert.True(Track.StartUpgrade());
            // 2000 - 1500 = 500 coins: the upgrade is paid for at its start and must not be
            // charged again elsewhere.
            Assert.Equal((7200, "0 1 75 500"), (Track.GetUpgadeTime(), Has));
        }, online);
        clock.Now = clock.Now.AddMinutes(30);
        On(second, "Ada", () =>
        {
            SignsIn();
            Assert.Equal(("0 1 75 500", false), (Has, IsAsked));
            // 7200 - 1800 = 5400 s, with 20 s to spare for the start and the sync.
            Assert.InRange(Track.GetUpgadeTimeSecsLeft(), 5380, 5400);
            Assert.InRange(EnergyService.Get()!.GetBalance(), 11, EnergyService.Get()!.GetCapacity());
            // 5400 - 600 = 4800 s and 75 - 70 = 5 diamonds are what this run hands on.
            Time.Pass(600);
            CommodityService.DebitHC(70, "Test");
        }, online);
        clock.Now = clock.Now.AddMinutes(20);
        // Its clock was set: at first the upgrade seems to be done.
        On(first, "Ada", () =>
        {
            // The computer's own clock is 86400 s ahead, far more than the 7200 s of the upgrade.
            // After the sync 4800 - 1200 = 3600 s are left all the same.
            Computer.WaitsForSync();
            Assert.Equal(("0 1 5 500", false), (Has, IsAsked));
            Assert.InRange(Track.GetUpgadeTimeSecsLeft(), 3550, 3602);
        }, online, static () => Time.Pass(86400));
        // The choice brings its clock along.
        On(second, "Ada", () =>
        {
            Platform.Http = new Computer.Unplugged();
            // Stays on this computer: 5 + 1 = 6 diamonds, and 4800 - 1200 = 3600 s left. The 2
            // diamonds credited at the first computer afterwards make both sides differ from what
            // they had in common, and so there is a choice to make.
            CommodityService.CreditHC(1, "Test");
            Time.Pass(1200);
        }, online, static () => Platform.Http = new Computer.Unplugged());
        On(first, "Ada", static () => CommodityService.CreditHC(2, "Test"), online);
        clock.Now = clock.Now.AddMinutes(5);
        On(second, "Ada", () =>
        {
            Fresh.Play("until Keep this one\nwait 0.5");
            // The question opens on the first computer's progress: 3600 - 300 = 3300 s.
            // OnBtnSetPrev goes to this computer's own, and with Yes its 6 diamonds and its 3600 s
            // count again.
            Assert.InRange(Track.GetUpgadeTimeSecsLeft(), 3200, 3300);
            Fresh.Play("press OnBtnSetPrev\nwait 0.5\npress Yes\nwait 0.5");
            Computer.WaitsForSync();
            Assert.Equal(("0 1 6 500", false), (Has, IsAsked));
            Assert.InRange(Track.GetUpgadeTimeSecsLeft(), 3500, 3600);
        }, online);
    }

    /// <summary>Their dates are half a day apart.</summary>
    [Fact]
    public void Challenges_go_on_at_the_other_computer_and_pay_once()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        // What they are, and what they pay.
        string[] today = [""];
        int[] pay = [0];
        var clock = new HandClock("2026-03-02T12:00:00Z");
        using var online = new LocalOnline(Fresh.Folder(), clock);
        On(first, "Eve", () =>
        {
            // With 500 coins to begin with, 500 + pay[0] is the whole purse once the rewards are
            // collected; anything above it would be a second payment.
            PlayerProgressService.Get()!.ProgressFromString(Veteran.Replace("2000", "500"));
            SignsIn();
            pay[0] = Today.Sum(static c => c.GetRewardCoins());
            Kicks(2);
            today[0] = Challenges;
            Assert.Equal((2, 0), (Today.Count, Waiting));
        }, online);
        On(second, "Eve", () =>
        {
            // Another seed has drawn other challenges here. Signing in replaces them with those of
            // the first computer, its 2 kicks included, and the 45 goals that follow finish them.
            Assert.NotEqual(today[0], Challenges);
            SignsIn();
            Assert.Equal((today[0], false), (Challenges, IsAsked));
            Kicks(45);
            Assert.Equal(pay[0], Waiting);
            DailyChallengeService.Get()!.CollectPendingCoins(Strike);
            today[0] = Challenges;
        }, online, static () => Time.Pass(12 * 3600), seed: 2);
        // Time.Pass counts from the same start in each run, so the first computer is a minute or
        // two on while the second is half a day ahead. Another 45 goals at finished challenges
        // must add no coins at either.
        foreach (var (data, date) in new[] { (first, 60), (second, 12 * 3600 + 60), (first, 120) })
            On(data, "Eve", () =>
            {
                Computer.WaitsForSync();
                Kicks(45);
                Assert.Equal((today[0], 500 + pay[0], 0), (Challenges, CommodityService.GetSC1Balance(), Waiting));
            }, online, () => Time.Pass(date), seed: 3);

        // The next day. What comes from the other computer is of yesterday, and not what the player has just read.
        On(second, "Eve", static () =>
        {
            Computer.WaitsForSync();
            Kicks(1);
        }, online, static () => Time.Pass(13 * 3600), seed: 4);
        clock.Now = clock.Now.AddDays(1);
        On(first, "Eve", () =>
        {
            var begun = Challenges;
            // The new challenges are untouched while the answer is still 2.5 s away. The sync then
            // brings yesterday's one goal into the total, but must leave the challenges as they
            // stand.
            Assert.True(begun != today[0] && Today.All(static c => c.NLeft == c.GetNTarget()), begun);
            int goals = Util.GetTotalStat1();
            Computer.WaitsForSync();
            Fresh.Steps(60);
            Assert.Equal((goals + 1, begun), (Util.GetTotalStat1(), Challenges));
            Kicks(2);
            today[0] = Challenges;
        }, online, static () =>
        {
            Time.Pass(25 * 3600);
            Platform.Http = new Computer.Slow("/progress", 2.5f);
        }, seed: 5);
        On(second, "Eve", () =>
        {
            Computer.WaitsForSync();
            // 37 h are 25 + 12, the same half day apart as before: the new challenges arrive with
            // the 2 kicks made at the first computer.
            Assert.Equal((today[0], false), (Challenges, IsAsked));
        }, online, static () => Time.Pass(37 * 3600), seed: 6);
    }

    private const GameMode Strike = GameMode.VuvodidOzavudUrovo;
    private static IReadOnlyList<DailyChallenge> Today => DailyChallengeService.Get()!.GetActiveChallenges(Strike);
    /// <summary>
    /// Key, steps left and target in one text, so that one comparison covers both which challenges
    /// they are and how far they have come.
    /// </summary>
    private static string Challenges => string.Join(", ", Today.Select(static c => $"{c.Key} {c.NLeft}/{c.GetNTarget()}"));
    private static int Waiting => DailyChallengeService.Get()!.GetCoinsPendingCollection(Strike);

    /// <summary>Sure goals into each part of the net in turn: steps of any challenge.</summary>
    private static void Kicks(int count)
    {
        // No match is running, so the mode is set for the loop alone and both services are told of
        // each kick by hand.
        Globals.gameMode = Strike;
        for (int i = 0; i < count; i++)
        {
            var kick = new SettledKick(true, (GoalRegion)(i % 3), Struck: true, Chance: 100);
            StatsService.Get()!.KickResult(kick);
            DailyChallengeService.KickResult(kick);
        }
        Globals.gameMode = GameMode.None;
        Fresh.Steps(2);
    }

    [Fact]
    public void A_match_that_is_closed_goes_on_at_the_other_computer()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        On(second, "Bo", static () =>
        {
            PlayerProgressService.Get()!.ProgressFromString(Veteran);
            SignsIn();
        });
        On(first, "Bo", static () =>
        {
            SignsIn();
            Enters();
            KeptTests.Kick(good: true);
            KeptTests.Kick(good: true);
            // Closed in the middle of the third one.
            Trial.Kick(good: true);
            Fresh.Steps(10);
        });
        // Play is pressed before the server has answered.
        On(second, "Bo", static () =>
        {
            Enters();
            // 2 kicks in the run and 1 + 2 = 3 in all: the third, cut off after 10 frames, is in
            // neither number.
            Assert.Equal((2, 3, false), (StatsService.Get()!.GetCurrGMHSStats()!.GetCurrStat2(), Util.GetTotalStat2(), IsAsked));
        }, prepare: static () => Platform.Http = new Computer.Slow("/progress", 2.5f));
        // Whoever left the match open here and goes on with it has played on both.
        On(first, "Bo", static () =>
        {
            Computer.WaitsForSync();
            Enters();
            // Unplugged only once the match is entered, so that the kick after it is known to this
            // computer alone.
            Platform.Http = new Computer.Unplugged();
            KeptTests.Kick(good: true);
        });
        On(second, "Bo", static () =>
        {
            Computer.WaitsForSync();
            Enters();
            KeptTests.Kick(good: true);
            KeptTests.Kick(good: true);
        });
        // Kicks in all are 1 + 2 + 1 = 4 here and 1 + 2 + 2 = 5 at the other computer, and the
        // question has to show both.
        On(first, "Bo", static () => Fresh.Play("until Keep this one\nwait 0.5\nsee 4\nsee 5"));

        static void Enters()
        {
            UserSettings.SlowMo = UserSettings.TimingHint = false;
            Fresh.Play(Plays);
        }
    }

    [Fact]
    public void A_silent_server_holds_nobody_up_twice()
    {
        var data = Fresh.Folder();
        On(data, "Cy", static () =>
        {
            PlayerProgressService.Get()!.ProgressFromString(Veteran);
            SignsIn();
        });
        On(data, "Cy", static () =>
        {
            Fresh.Play("wait 0.5");
            Assert.InRange(SecsToPlay(), 3, 6);
            Fresh.Play("wait 4\npress pause\nwait 0.5\npress Menu\nuntil Back\nwait 0.5\npress Back\nuntil Settings\nwait 0.5");
            // Gives the game something new to save. Even so, the second Play must not wait as long
            // for the server as the first.
            CommodityService.CreditHC(1, "Test");
            Assert.InRange(SecsToPlay(), 0, 3);
        }, prepare: static () => Platform.Http = new NeverAnswers());

        static double SecsToPlay()
        {
            double start = Time.RealTime;
            Fresh.Play(Plays);
            return Time.RealTime - start;
        }
    }

    private sealed class NeverAnswers : IHttp
    {
        /// <summary>
        /// Drops the callback and ignores the timeout: not even a failure comes back, so the game
        /// has to end the waiting by itself.
        /// </summary>
        public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
            Action<HttpAnswer> answer)
        { }
    }

    [Fact]
    public void Who_left_a_screen_open_goes_on_with_what_was_done_elsewhere()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        On(first, "Di", static () =>
        {
            PlayerProgressService.Get()!.ProgressFromString(Veteran);
            SignsIn();
        });
        On(second, "Di", static () =>
        {
            SignsIn();
            Fresh.Play("wait 1\npress Upgrades\nuntil btnPlusCoach\nwait 0.5\nfocus off\nwait 1");
            // Changes the progress online while this game is out of focus. Nothing unsaved is
            // here, so the 7 diamonds come in without a question, and the open Upgrades screen
            // gives way to the menu.
            Computer.Elsewhere("Di", static progress => progress["Commodities"]["Diamonds"] = 7);
            Fresh.Play("focus on\nuntil Settings\nwait 0.5");
            Assert.Equal((7, false, false), (CommodityService.GetHCBalance(), IsAsked, UIUpgrades.IsActive()));
            // Saving goes on.
            CommodityService.CreditHC(1, "Test");
            Player.Saves();
            Assert.Equal(8, PlayerProgressService.GetProgressJson()!["Commodities"]["Diamonds"].AsInt);

            // A match that was left open keeps its ground until the player leaves it.
            Fresh.Play(Plays + "\nwait 4\nfocus off\nwait 1");
            Computer.Elsewhere("Di", static progress => progress["Commodities"]["Diamonds"] = 5);
            Fresh.Play("focus on\nwait 2");
            Assert.Equal(8, CommodityService.GetHCBalance());
            Fresh.Play("press Menu\nuntil Back\nwait 1");
            Assert.Equal((5, false), (CommodityService.GetHCBalance(), IsAsked));
        });
    }

    /// <summary>The menu stands before the first look online is over.</summary>
    [Fact]
    public void A_friend_who_came_is_paid_for_in_the_first_menu()
    {
        var folder = Fresh.Folder();
        On(folder, "Flo", static () =>
        {
            // Puts an invitation that is open and newly connected before the Commodities key. The
            // new text has to end with that key, or the JSON would break.
            PlayerProgressService.Get()!.ProgressFromString(Veteran.Replace("{\"Commodities\"",
                """{"FacebookService":{"Invites_Open":"[\"18\"]","InvitesConnectedNew":"18"},"Commodities" """));
            SignsIn();
            Player.Saves();
            // Not paid yet. The count of 1 is saved for the next start, where it falls to 0 and 10
            // diamonds are added.
            Assert.Equal((1, 50 + 25), (FacebookService.Get()!.GetNewInvitesConnectedCount(), CommodityService.GetHCBalance()));
        });
        On(folder, "Flo", static () =>
        {
            Fresh.StepUntil(static () => DialogService.Get().IsDialogActive(), 5);
            Assert.Equal((0, 75 + 10), (FacebookService.Get()!.GetNewInvitesConnectedCount(), CommodityService.GetHCBalance()));
        });
    }
}
