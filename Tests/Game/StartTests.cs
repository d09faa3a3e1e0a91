/*
 * Runs the game's start from the splash and checks the list GameServices.All behind it: that it is
 * complete, what the player sees meanwhile, and what happens when rows are taken out. Where
 * progress must outlive a start, several Fresh.Run calls get the same folder: one fills and saves
 * it, a later one loads it. Without a row from Needed the splash ends in a message and the game is
 * left; without other services the menu must still come and their saved progress must survive.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The real start, with a service here and there that is not to be had.</summary>
public class StartTests
{
    /// <summary>Without these there is no play, and the splash says so.</summary>
    private static readonly Dictionary<string, Action> Needed = new()
    {
        ["TimerService"] = TimerService.Initialize,
        ["AppSettingsService"] = AppSettingsService.Initialize,
        ["PlayerProgressService"] = PlayerProgressService.Initialize,
        ["CommodityService"] = CommodityService.Initialize,
    };

    /// <summary>They go on by themselves; the challenges of the day are drawn.</summary>
    private static readonly string[] Clocks =
        ["TotalSecsAllTime", "secsTillEndOfGameDay", "RegenerationStartTime", GMDailyChallenges.Counts];

    /// <summary>
    /// The list has other actions too. A row counts when its delegate points straight at an
    /// Initialize method of a Service type; a lambda around such a call has another method name and
    /// would not count.
    /// </summary>
    private static bool IsService(Action row) =>
        row.Method.Name == "Initialize" && row.Method.DeclaringType!.IsAssignableTo(typeof(Service));

    /// <summary>
    /// A type from which another service directly derives is left out, as the derived one is
    /// checked instead. The remaining types need exactly one row, declared by the type itself or by
    /// one of its bases; none and two both fail.
    /// </summary>
    [Fact]
    public void Each_service_stands_in_the_list_once()
    {
        var types = typeof(Service).Assembly.GetTypes().Concat(typeof(GameServices).Assembly.GetTypes())
            .Where(static t => t.IsSubclassOf(typeof(Service)) && !t.IsAbstract).ToList();
        var rows = GameServices.All.Where(IsService).Select(static row => row.Method.DeclaringType!).ToList();
        // StatsService starts for its base too.
        var forgotten = types.Where(t => !types.Exists(other => other.BaseType == t) && rows.Count(t.IsAssignableTo) != 1);
        Assert.Equal([], forgotten.Select(static t => t.Name));
        // If reflection found neither types nor rows, the comparison above would pass with nothing
        // checked. This floor prevents that.
        Assert.True(rows.Count > 20);
    }

    [Fact]
    public void From_the_first_picture_the_man_wears_his_nations_shirt_and_the_lamps_go_on_with_the_bar()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            Scenes.Load("Splash");
            Fresh.Play("until Settings");
            // Saved in the first run, so that the next start has a nation to show before the menu
            // is there.
            PlayerProgressService.Get()!.SetCountrySelection("FR, France");
            Player.Saves();
        }, data);
        Fresh.Run(static () =>
        {
            Scenes.Load("Splash");
            Fresh.Steps();
            // Taken after one step and compared in each later one, so a shirt that is put right
            // only during loading fails.
            var shirt = Shirt();
            Assert.Equal(0, Graphics.LampsLit, 0.1f);
            // Ends when the menu is there and the lamps have reached 1. From one step to the next
            // the light may not fall and may rise by 0.2 at most: after 0.4 the next value must
            // lie between 0.4 and 0.6.
            for (float lit = 0; MenuScreen.instance is not { ActiveAndEnabled: true } || lit < 1; Fresh.Steps())
            {
                Assert.Equal(shirt, Shirt());
                Assert.InRange(Graphics.LampsLit, lit, lit + 0.2f);
                lit = Graphics.LampsLit;
            }
            Fresh.Steps(30);
            Assert.Equal(shirt, Shirt());
            // Another nation must change the colour; otherwise the equal shirts above would prove
            // nothing.
            PlayerProgressService.Get()!.SetCountrySelection("US, United States");
            Assert.NotEqual(shirt, Shirt());
        }, data);
        // Who plays before the last one is on has them all.
        Fresh.Run(static () =>
        {
            Scenes.Load("Splash");
            // Play is pressed as soon as the menu can be seen, without waiting for the lamps.
            Fresh.StepUntil(static () => MenuScreen.instance is { uiCam.Visible: true, ActiveAndEnabled: true });
            Fresh.Play("press Play\nuntil pause");
            Assert.Equal(1, Graphics.LampsLit);
        }, data);

        static Color Shirt() => Splash.Figures!.Find("Player")!.GetAllBelow<Renderer>().First().Material.GetColor("_Clr1");
    }

    /// <summary>Between them the twelve leave out each service while any other is there.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(0, true)]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    [InlineData(2, true)]
    [InlineData(3, false)]
    [InlineData(3, true)]
    [InlineData(4, false)]
    [InlineData(4, true)]
    [InlineData(5, false)]
    [InlineData(5, true)]
    public void The_menu_comes_and_nothing_is_lost_when_services_are_missing(int bit, bool there)
    {
        // Six bits tell 64 rows apart, hence the limit. Two different rows differ in at least one
        // bit, and that bit's two cases leave out first the one and then the other: rows 4 and 5
        // differ in bit 0. More rows need a further bit in the cases above.
        Assert.InRange(GameServices.All.Count, 1, 64);
        var data = Fresh.Folder();
        string before = "", after = "";
        // Three starts on one folder: the first fills and saves progress, the second loads and
        // saves it with services missing, the third reads it with the full list again.
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            CommodityService.CreditHC(77, "test");
            CommodityService.CreditSC1(555, "test", true);
            EnergyService.Get()!.ConsumeEnergy(30, "test");
            UpgradesService.Get()!.GetUpradable("EnergyCapacity")!.CreditBalance(4, "test");
            PlayerProgressService.Get()!.SetCountrySelection("FR, France");
            foreach (var m in Modes.All)
            {
                LeaderboardsService.Get()!.SubmitHighScore(m.Id, 12, 2, "", "", "", false);
                Globals.gameMode = m.Id;
                bool strikes = Globals.IsPlayerStriking();
                // A good kick for either side: a goal when the player strikes, none when he keeps.
                for (int i = 0; i < 3; i++) StatsService.Get()!.KickResult(new(strikes, GoalRegion.Left, strikes));
            }
            Fresh.Steps(2); // the mines are filled with the first frame
            Player.Saves();
            before = PlayerProgressService.GetProgressJson()!.ToString();
        }, data);
        Fresh.Run(() =>
        {
            // With there false the rows whose bit is set go, with there true the others. Needed
            // rows and rows that are not services stay in both cases.
            var missing = GameServices.All.Where((row, i) =>
                (i >> bit & 1) == 1 != there && IsService(row) && !Needed.ContainsValue(row)).ToList();
            Assert.NotEmpty(missing);
            GameServices.All.RemoveAll(missing.Contains);
            Scenes.Load("Splash");
            Fresh.Play("until Settings\nwait 1");
            // This save is the dangerous one: it must write back the parts whose services never
            // started.
            Player.Saves();
        }, data);
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            after = PlayerProgressService.GetProgressJson()!.ToString();
        }, data);
        Assert.Equal(Leaves(Json.Parse(before)!), Leaves(Json.Parse(after)!));
    }

    /// <summary>
    /// Flattens progress to lines such as "/Commodities/Diamonds 20", sorted by key so that the
    /// order of writing does not matter. Clocks are skipped at any depth. An empty object gives no
    /// line, so it equals a missing one.
    /// </summary>
    private static List<string> Leaves(Json node, string path = "") => node.IsObject
        ? [.. node.Keys.Order().Where(static k => !Clocks.Contains(k)).SelectMany(k => Leaves(node[k], path + "/" + k))]
        : [path + " " + node];

    [Theory]
    [InlineData("TimerService")]
    [InlineData("AppSettingsService")]
    [InlineData("PlayerProgressService")]
    [InlineData("CommodityService")]
    public void The_splash_says_what_play_cannot_do_without(string service) => Fresh.Run(() =>
    {
        bool left = false;
        // Notes the wish to leave instead of ending the test run.
        Platform.Exit = () => left = true;
        // Remove finds the row although this delegate was made separately, since delegates to the
        // same static method are equal.
        GameServices.All.Remove(Needed[service]);
        Scenes.Load("Splash");
        Fresh.StepUntil(static () => DialogService.Get().IsDialogActive(), 40);
        Fresh.Steps(60);
        // The message must name the missing service, not merely appear.
        Assert.Contains(UICamera.Active.SelectMany(static c => c.Node.GetAllBelow<Label>()), l => l.Text.Contains(service));
        Scenes.FindComponent<MessageDialog>()!.Node.GetAllBelow<Button>().First(static b => b.Node.Name == "msgOK").Click();
        Fresh.Steps(60);
        Assert.True(left);
        Fresh.TakeErrors();
    });
}
