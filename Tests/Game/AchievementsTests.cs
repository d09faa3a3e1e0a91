/*
 * Plays achievements through the real game: progress is pushed into the service, by kicks or
 * directly with UpdateProgress, and the tests read back pending rewards, the diamond balance, the
 * saved document and the banner on screen. Each test runs in its own Fresh.Run world, and the
 * first one hands a copied data folder to later worlds to stand in for restarts. An update has to
 * come before a claim, and a claim pays the lowest tier that is reached and not yet collected.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Stars and what they pay, from the kick to the purse.</summary>
public class AchievementsTests
{
    /// <summary>
    /// A constant and not a property, because InlineData takes only compile-time values.
    /// </summary>
    private const GameMode Strike = GameMode.VuvodidOzavudUrovo;
    /// <summary>
    /// Looked up again at each use, so a test that starts several worlds does not hold on to the
    /// service of an earlier one.
    /// </summary>
    private static AchievementsService Service => AchievementsService.Get()!;
    private static Achievement Boot => Service.GetAchievements(Strike)["GoldenBoot"];
    private static GMContPenaltyStrSavBase Controller => (GMContPenaltyStrSavBase)InPlay.Controller;
    private static bool BannerStands => Scenes.FindComponent<UIAchievementsNotifier>()!.Node.FindDeep("Banner")!.ActiveSelf;

    /// <summary>
    /// The folder is copied twice, before and after two claims, and each copy is opened in a new
    /// world. The copy made before must still owe all three tiers, the one made after only the
    /// third.
    /// </summary>
    [Fact]
    public void A_tier_is_told_once_and_paid_once_whatever_becomes_of_kick_game_and_document()
    {
        string data = Fresh.Folder(), before = "", after = "";
        Fresh.Run(() =>
        {
            KickTests.Enter(Strike);
            var told = new Ears();
            Service.AddObserver(told);
            Trial.Score(9);
            Assert.Equal("", told.Heard);
            Trial.Score(10);
            // The goal that was the tenth counts as one.
            Assert.Equal("1;", told.Heard);
            // Repeating 9 and 10 tells nothing new. The jump to 130 passes two more tiers but
            // gives one message, carrying the index 3, so the text grows from "1;" to "1;3;".
            Service.UpdateProgress(Strike, "GoldenBoot", 9);
            Service.UpdateProgress(Strike, "GoldenBoot", 10);
            Service.UpdateProgress(Strike, "GoldenBoot", 130);
            Assert.Equal("1;3;", told.Heard);
            // A kick was taken back: what is waiting goes on waiting, here and after a restart.
            Service.UpdateProgress(Strike, "GoldenBoot", 119);
            Assert.Equal((20, 3), (CommodityService.GetHCBalance(), Boot.GetTotalRewardsPendingClaim()));
            Player.Saves();
            before = KeptTests.Killed(data);
            // Each call collects one tier: 1 and 2 diamonds, which turns 20 into 23 and leaves one
            // of the three waiting.
            Service.OnRewardClaimed(Strike, "GoldenBoot");
            Service.OnRewardClaimed(Strike, "GoldenBoot");
            Fresh.Steps(1);
            after = KeptTests.Killed(data);
        }, data);
        Fresh.Run(static () => Holds(20, 3, "0,0,0,0,0,0,0"), before);
        Fresh.Run(static () =>
        {
            Holds(23, 1, "1,1,0,0,0,0,0");
            // Only one tier is left, worth 3 diamonds, so three calls must bring 23 to 26 and the
            // two surplus ones must pay nothing.
            for (int i = 0; i < 3; i++) Service.OnRewardClaimed(Strike, "GoldenBoot");
            Assert.Equal(26, CommodityService.GetHCBalance());
        }, after);

        // The balance, the waiting count and the saved flags are compared together, since a claim
        // has to change all three or none. The flags hold one entry per tier, 1 for collected.
        static void Holds(int diamonds, int waiting, string collected)
        {
            Player.ArrivesAndIsReady();
            Assert.Equal((diamonds, waiting, collected), (CommodityService.GetHCBalance(), Boot.GetTotalRewardsPendingClaim(),
                PlayerProgressService.GetProgressJson()![Strike.ToString()]["Achievements"]["GoldenBoot"]["RewardsClaimed"].AsText));
        }
    }

    /// <summary>
    /// Listens to one achievement by its title, because the same goals may move others too. The
    /// text keeps both the number of messages and their order.
    /// </summary>
    private sealed class Ears : AchievementsService.Observer
    {
        public string Heard = "";
        public void OnAchievementTargetReached(Achievement achv)
        {
            if (achv.title == "achGoldenBoot") Heard += $"{achv.currTargetIndx};";
        }
    }

    /// <summary>
    /// Broken entries sit beside good ones in both the progress and the settings. The good
    /// neighbours must still load, which shows that a fault ends at its own entry.
    /// </summary>
    [Fact]
    public void What_cannot_be_read_costs_only_itself_and_new_targets_never_pay_twice() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        PlayerProgressService.Get()!.ProgressFromString("""
            {"VuvodidOzavudUrovo":{"Achievements":{"GoldenBoot":{"Progress":60,"RewardsClaimed":"1,?,0"},"LeftGoals":[7],
            "Persistence":{"Progress":100,"RewardsClaimed":"1,0,0,0,0,0,0"}}},"Achievements":{"connected":{"Progress":1}}}
            """);
        // GoldenBoot has a flag that is no number and so owes nothing, and LeftGoals is a list
        // where an object belongs and stays at 0. Persistence keeps its 100, with one of its
        // reached tiers still to collect.
        var set = Service.GetAchievements(Strike);
        Assert.Equal((0, 0, 1, 1), (set["GoldenBoot"].GetTotalRewardsPendingClaim(), set["LeftGoals"].progress,
            set["Persistence"].GetTotalRewardsPendingClaim(), Service.GetTotalRewardsPendingClaim(GameMode.None)));
        // What the badge counts has a card, whatever the player's level.
        Assert.Contains("connected", Splash2.GetActiveAchievements(GameMode.None).Keys);

        Player.GetsSettings("""
            {"AchievementsService":{"GameMode":{"VuvodidOzavudUrovo":{"AchievementsOrder":
            ["RightGoals","Persistence","RightGoals","Nobody"],
            "Achievements":[{"key":"Persistence","targets":[30,40,90,200],"rewards":[1,2,4]},
            {"key":"GoldenBoot","targets":[9,3],"rewards":[5,5]}]}}}}
            """);
        // Taken again, as the settings have just changed the tiers. In the order list the second
        // RightGoals and the unknown Nobody drop out, and GoldenBoot, which the list does not
        // name, follows behind.
        set = Service.GetAchievements(Strike);
        // Persistence has four targets but three rewards, so three tiers count. Progress 100
        // passes 30, 40 and 90, and the one collected earlier leaves 2 waiting. GoldenBoot's
        // targets fall from 9 to 3, so it keeps its 7 tiers.
        Assert.Equal(["RightGoals", "Persistence", "GoldenBoot"], set.Keys.Take(3));
        // Of three tiers one was collected; the broken ones for the other changed nothing.
        Assert.Equal((3, 2, 3, 7), (set["Persistence"].Tiers, set["Persistence"].GetTotalRewardsPendingClaim(),
            set["Persistence"].GetTotalTargetsAchieved(), set["GoldenBoot"].Tiers));
        Assert.Single(Fresh.TakeErrors());
    });

    /// <summary>
    /// The banner comes with the success after, when the new score has gone, and leaves before the next choice. The dice let no kick fail.
    /// </summary>
    [Theory]
    [InlineData(Strike)]
    [InlineData(GameMode.PenaltySaveRelax)]
    public void A_new_star_lands_between_two_kicks_and_takes_no_memory_from_the_whistle_on(GameMode gm) => Fresh.Run(() =>
    {
        // Fourteen kicks use up seven tiers of two achievements, one tier a kick: kicks 0 to 6
        // take RiskyGems, 7 to 13 RiskyCoins. So there is a star to show after each of them.
        KickTests.Enter(gm);
        var robot = new Robot(0);
        var run = StatsService.Get()!.GetCurrGMHSStats()!;
        var wasteful = new List<string>();
        int banners = 0;
        for (int kick = 0; kick < 14; kick++)
        {
            // Something new after each kick.
            string key = kick < 7 ? "RiskyGems" : "RiskyCoins";
            Service.UpdateProgress(gm, key, Service.GetAchievements(gm)[key].progressTragets[kick % 7]);
            int kicks = run.GetTotalStat2(), frames = 0;
            bool went = false;
            // A kick is over when the run's total goes up. The limit of 30 game seconds and the
            // check for game over turn a kick that hangs or fails into a clear message instead of
            // an endless loop.
            for (double end = Time.GameTime + 30; run.GetTotalStat2() == kicks; robot.Play(Controller.hud))
            {
                Assert.True(Time.GameTime < end && !run.IsGameOver, $"kick {kick} does not end");
                // A frame beside the middle must not cost the kick.
                Controller.specialCellProb = 110;
                // Both values are read before the byte count is taken, and the robot plays after
                // the body, so that their own memory is not charged to the frame.
                bool whistled = Controller.GetState() >= GMContPenaltyBase.State.CellSelect, stood = BannerStands;
                long before = GC.GetAllocatedBytesForCurrentThread();
                Fresh.Steps();
                // A frame counts as wasteful only between the whistle and the counting of the
                // kick, and only for memory taken on this thread.
                if (whistled && run.GetTotalStat2() == kicks && GC.GetAllocatedBytesForCurrentThread() > before) frames++;
                if (BannerStands && !stood) banners++;
                if (!BannerStands && stood) went = true;
                Assert.False(BannerStands
                    && (Controller.hud.lblBigNumber.Node.ActiveSelf || Controller.hud.CellShown >= 0 || Controller.hud.ArrowSwings));
            }
            wasteful.Add($"{frames}{(went ? " after a banner" : "")}");
        }
        Assert.InRange(banners, 12, 14);
        // The text has to match a whole entry, so one kick is needed in which a banner left and no
        // frame after the whistle took memory.
        Assert.True(wasteful.Contains("0 after a banner"), string.Join(", ", wasteful));
    }, seed: 2);

    [Fact]
    public void The_banner_leaves_the_big_word_of_a_menu_free_and_goes_with_the_menu() => Fresh.Run(static () =>
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 0.5");
        // With all that can stand below it the word is near the upper edge.
        Player.GetsSettings("""{"DailyChallengeService":{"ActiveAfterTotal":-1},"Upgradables":["""
            + string.Join(',', PowerupBar.Keys.Select(static key => $$"""{"Key":"{{key}}","InitValue":1,"MaxBalance":5,"Upgrades":[]}"""))
            + "]}");
        Fresh.Play("press Shoot-out Turbo\nwait 1");
        var word = BaseScreen.Front!.Node.GetAllBelow<Label>().Single(static l => l.Text == "Shoot-out" && l.Size > 100);
        // Estimates the upper edge of the letters from the middle of the label plus half of 0.73
        // of the shown size; a size of 100 gives 36.5 above the middle.
        float letters = word.Node.Position.Y + word.LocalRect.Center.Y + 0.73f * word.ShownSize / 2, lowest = 1000;
        Service.UpdateProgress(Strike, "GoldenBoot", 10);
        Fresh.StepUntil(static () => BannerStands, 2);
        var ground = Scenes.FindComponent<UIAchievementsNotifier>()!.Node.FindDeep("Banner")!.GetBelow<Box>()!;
        // Follows the banner for as long as it stands and keeps the lowest point of its ground, so
        // its way in and out is measured as well as its resting place.
        for (; BannerStands; Fresh.Steps()) lowest = Math.Min(lowest, ground.Node.Position.Y + ground.LocalRect.Y);
        Assert.InRange(lowest, letters, letters + 20);

        // Nor does it come along into a match.
        Fresh.Play("key Escape\nuntil Settings\nwait 0.5\npress Save Turbo\nwait 0.5");
        // 10 had reached the first tier already, so a higher value is needed to raise the banner a
        // second time.
        Service.UpdateProgress(Strike, "GoldenBoot", 130);
        Fresh.StepUntil(static () => BannerStands, 2);
        Fresh.Play("press Play");
        Fresh.StepUntil(static () => BaseScreen.Front is GameScreen, 2);
        Fresh.Steps(2);
        Assert.False(BannerStands);
        // There it waits for a success, and stands again.
        UserSettings.TimingHint = false;
        Fresh.StepUntil(static () => Controller.hud.CellShown >= 0);
        Trial.Kick(good: true);
        Fresh.StepUntil(static () => BannerStands, 10);
        Fresh.Steps(30);
        Assert.True(BannerStands);
    });

    /// <summary>
    /// Collects by button and by key, with a purse that fills up between the two. Starting from 20,
    /// the first two rewards give 23.
    /// </summary>
    [Fact]
    public void Whoever_presses_collect_gets_each_reward_once_and_none_that_has_no_room() => Fresh.Run(static () =>
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 0.5");
        Service.UpdateProgress(GameMode.PenaltySaveTurbo, "GoldenGlove", 250); // 1, 2, 3 and 5 diamonds
        Fresh.Play("wait 0.5\nsee Golden glove\nwait 1.5\npress Achievements\nuntil Collect\nsee 10 / 10\npress Collect\nwait 0.3\nsee "
            + "60 / 60\n"
            + "press Collect\nwait 0.3\nsee 120 / 120");
        Assert.Equal(23, CommodityService.GetHCBalance());
        Fresh.Play("wait 1\nsee 23");
        // 23 and 75 make 98. The third reward of 3 has no room, so the balance stays and two tiers
        // go on waiting.
        CommodityService.CreditHC(75, "Test");
        Fresh.Play("press Collect\nwait 0.5\nsee 120 / 120");
        Assert.Equal((98, 2), (CommodityService.GetHCBalance(), Service.GetTotalRewardsPendingClaim()));
        // With 8 left there is room again: 8 + 3 + 5 gives 16, and the card moves on to the next
        // target, 600.
        CommodityService.DebitHC(90, "Test");
        Fresh.Play("key Enter\nwait 0.5\nkey Enter\nwait 1\nsee 250 / 600\nsee 16\nkey Escape\nuntil Settings");
        Assert.Equal((16, 0), (CommodityService.GetHCBalance(), Service.GetTotalRewardsPendingClaim()));
        Fresh.TakeErrors();
    });

    [Fact]
    public void The_cards_scroll_without_taking_memory() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        TextTools.Atlas = new UIFixture.Atlas();
        Service.UpdateProgress(Strike, "LeftGoals", 200);
        UIAchievements.LoadAndShow(null, Strike);
        Fresh.StepUntil(UIAchievements.IsActive);
        // Lets the screen finish opening first, so that only scrolling falls into the measured
        // part.
        Fresh.Steps(60);
        UIFixture.Mouse(InputKind.Move, 0, 0);
        string top = "";
        Assert.Equal(0, Fresh.Allocated(() =>
        {
            // A hundred steps down and a hundred back. The position is read right after the turn,
            // to prove that the list really moved while nothing was allocated; both answers are
            // literals and cost no memory themselves.
            for (int i = 0; i < 200; i++)
            {
                Input.Push(new InputEvent(InputKind.Wheel, Key.None, default, 0, Wheel: i < 100 ? -2 : 2));
                Fresh.Steps();
                if (i == 100) top = Scenes.FindComponent<UIAchievements>()!.Node.FindDeep("Rows")!.LocalPosition.Y > 500 ? "far" : "near";
            }
        }));
        Assert.Equal("far", top);
    });
}
