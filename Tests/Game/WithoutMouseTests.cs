using DuridaRuvir;

namespace Tests;

/// <summary>
/// All that a mouse can press is there for keys and pad. Over the match buttons have their own keys, heard while one aims and at no
/// other time.
/// </summary>
public class WithoutMouseTests
{
    private static GMHUDPenaltyBase Hud => ((GMContPenaltyBase)InPlay.Controller).Hud;
    private static readonly string[] All = ["key H", "pad LB", "key B", "pad Y"];

    /// <summary>The first choice of a run, with a full box and a head start to be had.</summary>
    private static void Aims()
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Trial.Score(26);
        InPlay.Match.StartNewMatch();
        UntilChoice();
    }

    private static void UntilChoice() => Fresh.StepUntil(static () => Hud.CellShown >= 0 && InPlay.Hud.CanPause, 12);

    [Theory]
    [InlineData("key H", "H", "chk25")]
    [InlineData("pad LB", "LB", "chk25")]
    [InlineData("key B", "B", "Open")]
    [InlineData("pad Y", "Y", "Open")]
    public void Each_opens_its_page_and_is_named_unless_the_mouse_is_in_use(string press, string cap, string page) => Fresh.Run(() =>
    {
        Aims();
        Fresh.Play("move 600 300\nwait 0.1");
        Assert.DoesNotContain(cap, Caps());
        Fresh.Play(press.StartsWith("pad", StringComparison.Ordinal) ? "pad Left\nwait 0.1" : "key Left\nwait 0.1");
        Assert.Contains(cap, Caps());
        Fresh.Play($"{press}\nuntil {page}\nwait 0.5\nkey Escape\nwait 0.5");
        Assert.Equal(1, BaseScreen.GetTotalActiveScreens());
        Assert.True(Hud.CellShown >= 0);

        static IEnumerable<string> Caps() => Globals.transUIRootHUD.GetAllBelow<MatchKey>()
            .SelectMany(static m => m.Node.GetAllBelow<KeyCap>()).Select(static c => c.Label.Text);
    });

    /// <summary>Who presses on sees the page and pays nothing; who goes to a price and presses on begins with its points.</summary>
    [Theory]
    [InlineData("key H", "key Down", "key Space")]
    [InlineData("pad LB", "pad Down", "pad A")]
    public void A_head_start_is_bought_by_going_to_its_price(string opens, string there, string press) => Fresh.Run(() =>
    {
        Aims();
        CommodityService.CreditSC1(900, "Test", true);
        int coins = CommodityService.GetSC1Balance(), diamonds = CommodityService.GetHCBalance();
        string thrice = $"{press}\nwait 1\n{press}\nwait 1\n{press}";
        Fresh.Play($"{opens}\nuntil chk25\n{thrice}\nwait 1\nsee Begin with 25\nkey Escape\nwait 0.5");
        Assert.Equal((coins, diamonds), (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance()));
        Fresh.Play($"{opens}\nuntil chk25\nwait 0.2\n{there}\n{thrice}");
        UntilChoice();
        var run = StatsService.Get()!.GetCurrGMHSStats()!;
        Assert.Equal((25, coins - 900, diamonds), (run.GetCurrStat1(), CommodityService.GetSC1Balance(), CommodityService.GetHCBalance()));

        // Coins rest for an hour. The next time there is a further start, and the same way leads to its diamonds.
        Trial.Score(60);
        InPlay.Match.StartNewMatch();
        UntilChoice();
        CommodityService.CreditHC(100, "Test");
        Fresh.Play($"{opens}\nuntil chk50\n{thrice}\nwait 1\nsee Begin with 50\n{there}\n{press}");
        UntilChoice();
        Assert.Equal((50, coins - 900, diamonds + 65),
            (run.GetCurrStat1(), CommodityService.GetSC1Balance(), CommodityService.GetHCBalance()));
    });

    [Theory]
    [InlineData("pad")]
    [InlineData("keys")]
    public void With_little_stamina_the_plus_leads_to_more(string device) => Fresh.Run(() =>
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 0.5");
        var stamina = EnergyService.Get()!;
        stamina.ConsumeEnergy(stamina.GetBalance() - 100, "Test");
        GoalsOnTheWayTests.Press(device, "Plus");
        Fresh.Play("wait 1");
        Assert.True(RefillStaminaScreen.IsActive());
        // With enough of it they come to its plate again.
        stamina.AddEnergy(stamina.GetCapacity(), "Test");
        Fresh.Play("key Escape\nwait 1");
        GoalsOnTheWayTests.Press(device, "stamina");
    });

    private sealed class Hand : Component;

    [Fact]
    public void At_any_other_time_they_do_nothing() => Fresh.Run(static () =>
    {
        Aims();
        Deaf("help", "press btnHelp\nwait 0.5");
        Fresh.Play("press btnHelp\nwait 0.5");
        Deaf("pause", "key Escape\nwait 0.5");
        // The match shines through the page of the picture, with the signs of the pause and the help.
        Deaf("picture", "press Share picture\nuntil ShareScreen\nwait 0.5", "key F1", "tap 1222 54");
        Fresh.Play("key Escape\nwait 0.5");
        Fresh.Play("press Resume\nwait 0.5");
        DialogService.Get().ShowMessge("A", "question", MessageBoxType.YesNoCancel, null, null);
        Deaf("question", "wait 0.5");
        Fresh.Play("press msgNo\nwait 0.5");
        UserSettings.TimingHint = true;
        Hud.hints!.Node.Parent!.Add<Hand>().Run(Hud.hints.corShowHint(GMHintsPenaltyStrSavBase.HintType.HeadStart, [], []));
        Deaf("hint", "wait 0.3\nsee points on the board");
        UntilChoice();
        // A press just after the hint would still be meant for it.
        Deaf("kick", "wait 0.5\nkey Space");
        UntilChoice();
        Trial.Score(20);
        TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: false));
        Deaf("offer", "until Keep playing?\nwait 0.5");

        static void Deaf(string when, string comes, params string[] more)
        {
            Fresh.Play(comes);
            var before = Open();
            foreach (var press in All.Concat(more))
            {
                Fresh.Play(press + "\nwait 0.15");
                Assert.True(before == Open(), $"{press} is heard in a {when}");
            }

            static (BaseScreen?, int, bool) Open() =>
                (BaseScreen.OnTop, BaseScreen.GetTotalActiveScreens(), CSHMasterButton.IsOpen);
        }
    });
}
