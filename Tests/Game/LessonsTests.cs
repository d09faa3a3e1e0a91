/*
 * Checks the lesson that leads a newcomer to his first upgrade: when it comes, what it blocks, how
 * it is paid for and how it can be left. Arrive loads the menu, puts in the progress of someone
 * with one kick, and waits for the Upgrades button. Tests then go on through scripted presses, or
 * replace the lesson's messages with UpdateConfig and report match events to TutorialService by
 * hand. UITutorial tells whether a message is up, and TutorialService whether the lesson is done.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The first lesson, had by a newcomer.</summary>
public class LessonsTests
{
    /// <summary>One who has kicked once and comes back to the menu.</summary>
    private static void Arrive(int coins = 5)
    {
        // Lets lessons come at all; it has to be set before the scene is loaded.
        TutorialService.bKnowsAll = false;
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 4");
        Assert.False(UITutorial.HasMessage);
        // The progress goes in only after the menu has stood without a message, so what appears
        // later is due to this one kick. With two dollar signs two closing braces end an inserted
        // value, which is why a space keeps the literal ones apart.
        PlayerProgressService.Get()!.ProgressFromString($$"""
            {"Commodities":{"Diamonds":1,"Lives":{{coins}} },"ProgressIndices":{"XP":1},
            "Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":1} } }
            """);
        Fresh.Play("until Upgrades\nwait 1");
    }

    [Fact]
    public void The_lesson_waits_in_upgrades_and_leads_to_the_first_one() => Fresh.Run(static () =>
    {
        var said = new List<string>();
        // Collects the log from before the arrival on, so that a complaint about a missing target
        // is caught whenever it is written.
        Log.Sink += (line, _) => said.Add(line);
        Arrive();
        // Nothing holds up who wants to play.
        MenuScreen.instance!.Hide(false);
        MenuScreen.s_Show(null);
        Fresh.Play("wait 2\npress Strike Turbo\nwait 1\npress Back\nwait 1");
        Assert.False(UITutorial.HasMessage);
        // Its page was not open yet: nothing is wrong with it.
        Assert.DoesNotContain(said, static line => line.Contains("couldnt find"));

        Fresh.Play("press Upgrades\nuntil More stamina");
        // Nothing else answers, neither to the pointer nor to keys.
        Fresh.Play("tap 900 620\nkey Right\nkey Escape\nwait 0.5\nsee Skip the lesson?\npress msgNo\nwait 0.5");
        // Escape asked whether to skip instead of leaving the page, and after No the page is still
        // there.
        Assert.True(UIUpgrades.IsActive());
        // What the lesson pays for does not look too dear any more.
        Assert.NotNull(PlayScript.Run("see of 100"));
        // A player who presses twice a second buys once, as soon as the price could be seen.
        Fresh.Play("key Enter\nuntil It costs coins\nsize 900 1200\nwait 0.5");
        // Its bubble leaves the price free.
        var bubble = Scenes.FindComponent<UITutorial>()!.Node.FindDeep("Bubble")!.Need<Box>();
        var price = Scenes.FindComponent<UIUpgrades>()!.Node.GetAllBelow<Button>().Single(static b => b.HasFocus);
        // Y grows upwards here. The lower edge of the bubble must lie above a point a third of the
        // button's height over its middle, so at most the top sixth of the button may be covered.
        Assert.True(bubble.Node.Position.Y - bubble.Height / 2 > price.Center.Y + price.Height / 3);
        Fresh.Play("size 1280 720\nwait 0.1");
        double since = Time.RealTime;
        // Presses Enter every 0.6 seconds until an upgrade is running. The purchase must come
        // within three seconds, but not before PriceGuard.SecsToSee has passed, so the early
        // presses must do nothing.
        for (; UpgradesService.Get()!.GetCurrentlyUpgradingUpradable() is null; Fresh.Play("key Enter\nwait 0.6"))
            Assert.True(Time.RealTime - since < 3);
        Assert.True(Time.RealTime - since > PriceGuard.SecsToSee);
        // The five coins are gone and the one diamond is untouched, so the repeated presses bought
        // once and with coins.
        Assert.Equal((0, 1), (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance()));
        Fresh.Play("until Your coach works while you play\nwait 2\npress Next\nwait 1");
        Assert.True(TutorialService.IsTutorialCompleted("ActionPhase_Upgrade") && !UITutorial.HasMessage);
        // Keys lead out, not to another coach.
        Fresh.Play("key Enter\nwait 1");
        Assert.True(MenuScreen.IsActive());
    });

    /// <summary>Neither "Next", which comes later, nor a button that rises below it moves what is being read.</summary>
    [Fact]
    public void Each_bubble_stands_still_while_it_is_read() => Fresh.Run(static () =>
    {
        Arrive();
        Fresh.Play("press Upgrades");
        foreach (var says in (string[])["More stamina", "It costs coins", "Your coach works while you play"])
        {
            Fresh.Play("until " + says);
            var bubble = Scenes.FindComponent<UITutorial>()!.Node.FindDeep("Bubble")!.Need<Box>();
            var places = new HashSet<(Vector3, float)>();
            // Notes the place and height before each of 150 frames. One entry in the set means
            // that the bubble neither moved nor grew while it could be read.
            for (int i = 0; i < 150; i++, Fresh.Steps()) places.Add((bubble.Node.Position, bubble.Height));
            Assert.Single(places);
            Fresh.Play("key Enter\nwait 0.5");
        }
        Assert.False(UITutorial.HasMessage);
    });

    /// <summary>Also for who could pay for another one before the lesson came.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(100)]
    public void Only_the_upgrade_that_the_lesson_points_at_is_yellow(int coins) => Fresh.Run(() =>
    {
        Arrive(coins);
        Fresh.Play("press Upgrades");
        // No yellow at all is fine while the page opens and before the message is there, but
        // yellow on another upgrade is not, even for a single frame.
        for (int i = 0; i < 150; i++, Fresh.Steps()) Assert.DoesNotContain(Yellow(), static key => key != "EnergyCapacity");
        Fresh.Play("see More stamina");
        Assert.Equal(["EnergyCapacity"], Yellow());
        Fresh.Play("key Escape\nwait 0.5\npress msgYes\nwait 1.5");
        // Once the lesson is skipped, the yellow goes to another upgrade, whatever the player
        // owns.
        Assert.Equal(["HCCapacity"], Yellow());

        // Names each yellow button by the key of the upgrade it belongs to, or by its own node if
        // it is in none. Before the page exists the answer is empty, so it can be asked from the
        // first frame on.
        static IEnumerable<string> Yellow() => Scenes.FindComponent<UIUpgrades>()?.Node.GetAllBelow<ButtonFace>()
            .Where(static f => f.Kind == ButtonKind.Sun).Select(static f => f.Node.GetAbove<UIUpgradesItem>()?.uKey ?? f.Node.Name) ?? [];
    });

    /// <summary>Settings put a lesson together that waits for a ball, and keeps the screen until the next message.</summary>
    [Fact]
    public void A_lesson_may_hold_the_screen_between_two_messages_but_lets_who_asks_go() => Fresh.Run(static () =>
    {
        Arrive();
        TutorialService.Get()!.UpdateConfig(Json.Parse("""
            [{"Key":"ActionPhase_Upgrade","Operation":"Update","MsgStr":"tutStamina","KVP":[["GoToPoint",""],["Interaction","None"],
                ["StartCondition","BallReleased"],["StartCondition2","N1DeliveriesSinceLastMsg"],["EndState","BlockTouches"],
                ["DeliveryConfig1"," 4,1,x,0.5 "],["DeliveryConfig2","7"],["AdditionalData",[[0,"cell : 4"],[2,"lost:1"]]]]},
             {"Key":"ActionPhase_Upgrade","Operation":"Update","MsgStr":"tutPrice","KVP":[["GoToPoint",""],["Interaction","Swipe"],
                ["StartCondition","RunupStarted"]]}]
            """)!);
        // Fourteen balls are not enough for the first message; the fifteenth, below, brings it.
        for (int i = 0; i < 14; i++) TutorialService.OnBallReleased();
        // The settings' texts are tidied when read: " 4,1,x,0.5 " gives four parts without spaces,
        // and "cell : 4" gives "4". The entry numbered 2 is not in force yet, so "lost" is empty.
        Assert.Equal(["4", "1", "x", "0.5"], TutorialService.GetDeliveryConfigArr());
        Assert.Equal(("4", ""), (TutorialService.GetCurrTutMsgAdditionalData("cell"),
            TutorialService.GetCurrTutMsgAdditionalData("lost")));
        Assert.False(UITutorial.HasMessage);
        TutorialService.OnBallReleased();
        Fresh.Play("wait 2\nsee More stamina\npress Next\nwait 1\nsee One moment\ntap 160 498\nwait 1");
        // Between the messages the screen is held: the tap neither leaves the menu nor starts a
        // match.
        Assert.True(MenuScreen.IsActive() && UITutorial.IsBlockTouches() && Globals.gameMode == GameMode.None);

        TutorialService.OnRunupStarted();
        Fresh.Play("wait 1\nsee It costs coins");
        // The second message waits for a swipe, so reporting one closes the lesson's screen.
        TutorialService.OnSwipedToPitch();
        Assert.False(UITutorial.IsOpen());

        UITutorial.BlockTouches();
        // Eight taps on a blocked screen bring up the question whether to skip, so nobody is
        // caught there.
        Fresh.Play("repeat 8\ntap 160 498\nwait 0.5\nend\nsee Skip the lesson?\npress msgYes\nwait 1");
        Assert.False(UITutorial.IsOpen());
        Assert.True(TutorialService.IsTutorialCompleted("ActionPhase_Upgrade"));
        var events = Services.Events().Select(static e => e["event"].AsText).ToList();
        Assert.Contains("SafeArea", events);
        // Tapping on and on is reported once, not once for each tap.
        Assert.Single(events, "TutorialPotentialSoftLock");
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Where_the_settings_say_so_a_press_anywhere_goes_on_once_there_was_time_to_read(bool anywhere) => Fresh.Run(() =>
    {
        Arrive();
        // The words are written out because C# would print a bool as "True", which is not JSON.
        AppSettingsService.Get()!.Add(Json.Parse($$"""{"Tutorial":{"SkipOnTapAnywhere":{{(anywhere ? "true" : "false")}} } }""")!);
        TutorialService.Get()!.UpdateConfig(Json.Parse("""
            [{"Key":"ActionPhase_Upgrade","Operation":"Update","MsgStr":"tutStamina","KVP":[["GoToPoint",""],["Interaction","None"],
                ["StartCondition","BallReleased"]]}]
            """)!);
        TutorialService.OnBallReleased();
        // The first tap comes as soon as the message is seen and must not close it in either case;
        // the second comes after two seconds.
        Fresh.Play("until More stamina\ntap 60 680\nwait 0.1\nsee More stamina\nwait 2\ntap 60 680\nwait 0.5");
        // PlayScript.Run gives null when a script succeeds, so a result here means that the
        // message is gone.
        Assert.Equal(anywhere, PlayScript.Run("see More stamina") is not null);
    });
}
