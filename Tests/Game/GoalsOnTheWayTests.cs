using DuridaRuvir;

namespace Tests;

/// <summary>Beside the score there is always something nearly done: a star, a box, a challenge.</summary>
public class GoalsOnTheWayTests
{
    private static GMHSStatsBase Run => StatsService.Get()!.GetGMHSStats(GameMode.VuvodidOzavudUrovo)!;

    private static IEnumerable<Button> Buttons => UICamera.Active.SelectMany(static c => c.Node.GetAllBelow<Button>());
    private static Button? Focus => Buttons.FirstOrDefault(static b => b.HasFocus);

    /// <summary>Presses what a player sees by that name, with the mouse or by way of the focus.</summary>
    internal static void Press(string device, string name)
    {
        Fresh.Play($"until {name}\nwait 0.4");
        if (device == "mouse")
        {
            Fresh.Play("press " + name);
            return;
        }
        var (prefix, press) = device == "pad" ? ("pad ", "pad A") : ("key ", "key Enter");
        for (int i = 0; i < 30 && !Is(Focus); i++)
        {
            var way = Focus is { } at ? Buttons.First(Is).Center - at.Center : new Vector2(0, -1);
            // To its row, then along it; now and then the other way round, where that leads nowhere.
            bool across = Math.Abs(way.Y) < 20 == i % 4 < 3;
            Fresh.Play(prefix + (across ? way.X > 0 ? "Right" : "Left" : way.Y > 0 ? "Up" : "Down") + "\nwait 0.05");
        }
        Assert.True(Is(Focus), $"The focus does not come to {name}, but to {Focus?.Node.Name}");
        Fresh.Play(press);

        bool Is(Button? b) => b is { ActiveAndEnabled: true }
            && (b.Node.Name == name || b.Node.GetAllBelow<Label>().Exists(l => l.Text == name));
    }

    [Theory]
    [InlineData("mouse", "press btnMysteryBox", "press pause")]
    [InlineData("keys", "key B", "key Escape")]
    [InlineData("pad", "pad Y", "pad Start")]
    public void All_three_are_reached_and_collected_and_the_same_run_goes_on(string device, string box, string pause) => Fresh.Run(() =>
    {
        UserSettings.SlowMo = UserSettings.TimingHint = false;
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 0.5");
        Player.GetsSettings("""{"GameMode":{"VuvodidOzavudUrovo":{"DailyChallenges":["Kicks,2,0.25"]}}}""");
        DailyChallengeService.Get()!.Clear();
        // Nobody asks him for it on the way.
        PlayerProgressService.Get()!.SetCountrySelection("FR, France");
        Press(device, "Strike Turbo");
        Press(device, "Play");
        Fresh.Play("until pause");
        Trial.Score(26);
        KeptTests.Kick(good: true);
        KeptTests.Kick(good: true);
        Fresh.StepUntil(static () => ((GMContPenaltyBase)InPlay.Controller).Hud.CellShown >= 0);
        Fresh.Play(box);
        Press(device, "Open");
        Press(device, "Collect");
        Fresh.Play("until pause\nwait 1\n" + pause);
        Press(device, "Menu");
        int coins = CommodityService.GetSC1Balance(), diamonds = CommodityService.GetHCBalance();
        Press(device, "Daily challenges");
        Press(device, "Collect");
        Fresh.Play("wait 2\nkey Escape");
        Assert.Equal(coins + 100, CommodityService.GetSC1Balance());
        Press(device, "Achievements");
        Press(device, "Collect");
        Fresh.Play("wait 2\nkey Escape");
        Assert.True(CommodityService.GetHCBalance() > diamonds);
        Press(device, "Play");
        Fresh.Play("until pause");
        Assert.Equal((28, 28), (Run.GetCurrStat1(), Run.GetCurrStat2()));
        Fresh.TakeErrors();
    });

    /// <summary>After some play, or as soon as one is done; and it stays while another is not.</summary>
    /// <param name="goals">In the mode, all without a miss.</param>
    /// <param name="first">One challenge of today; the other is a long one.</param>
    /// <param name="open">The menu shows the way.</param>
    [Theory]
    [InlineData(25, "Kicks,99,1", false)]
    [InlineData(26, "Kicks,99,1", true)]
    [InlineData(3, "Kicks,3,1", true)]
    public void The_way_to_the_challenges_opens(int goals, string first, bool open) => Fresh.Run(() =>
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 0.5");
        Player.GetsSettings("""{"GameMode":{"VuvodidOzavudUrovo":{"DailyChallenges":["ONE","Goals,99,1"]}}}""".Replace("ONE", first));
        DailyChallengeService.Get()!.Clear();
        PlayerProgressService.Get()!.SetCountrySelection("FR, France");
        Fresh.Steps(30);
        Globals.gameMode = GameMode.VuvodidOzavudUrovo;
        var goal = new SettledKick(Goal: true, GoalRegion.Left, Struck: true);
        for (int i = 0; i < goals; i++)
        {
            StatsService.Get()!.KickResult(goal);
            DailyChallengeService.KickResult(goal);
        }
        Globals.gameMode = GameMode.None;
        Press("mouse", "Strike Turbo");
        Fresh.Play("until Play\nwait 1");
        Assert.Equal(open, ShowsWay());
        DailyChallengeService.Get()!.CollectPendingCoins(GameMode.VuvodidOzavudUrovo);
        Fresh.Play("press Back\nuntil Settings\nwait 0.5");
        Press("mouse", "Strike Turbo");
        Fresh.Play("until Play\nwait 1");
        Assert.Equal((open, 0), (ShowsWay(), DailyChallengeService.Get()!.GetCoinsPendingCollection(GameMode.VuvodidOzavudUrovo)));

        static bool ShowsWay() => Buttons.Any(static b => b.Node.GetAllBelow<Label>().Exists(static l => l.Text == "Daily challenges"));
    });
}
