/*
 * Checks how a player's currencies appear on screen: in the bar that coins fly to, in the menu's
 * purse and in the wallet row, and how the dialog for missing diamonds returns to its caller. Each
 * test runs inside Fresh.Run, lets the player arrive first and moves time on by hand with
 * Fresh.Steps or Fresh.StepUntil. Displayed amounts are read back as text through Shown and
 * compared with what the services were told to credit or take.
 */
using DuridaRuvir;

namespace Tests;

public class PurseOnScreenTests
{
    private sealed class Payer : Component;
    private sealed class Asker : BaseScreen;

    private static string Shown(Node purse, string currency) => purse.FindDeep(currency)!.Need<CurrencyPlate>().Amount.Text;

    [Fact]
    public void A_payout_lands_in_the_bar_even_when_its_screen_closes() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        CurrencyBar.Load();
        var bar = CurrencyBar.Inst!;
        var screen = Scenes.Persistent.Add("Screen");
        var payer = screen.Add<Payer>();
        var left = screen.Add("Left").Add<Label>();
        Assert.False(bar.IsShowing());
        payer.Run(bar.corShow(-1, -1, -1));
        Fresh.Steps(20);
        // Takes 25 from the 40 on the label, which leaves 15, and adds them to the 5 in the bar,
        // which ends at 30.
        payer.Run(bar.corFlyAndCollectCoins(25, 40, 1000, left, new Vector3(-300, 0, 0), new CurrencyBarFlyConfig()));
        Fresh.Steps(30);
        Assert.Equal("15", left.Text);
        // The payout runs on a node of this screen and is still under way, so it has to outlive
        // the screen being switched off.
        screen.SetActive(false);
        bar.Run(bar.corHide());
        bar.HideWhenDone();
        Assert.True(bar.IsShowing() && bar.IsCollectionInProgress());
        Fresh.StepUntil(() => !bar.IsCollectionInProgress(), 2);
        Assert.Equal("30", Shown(bar.Node, "coin"));
        Fresh.StepUntil(() => !bar.Node.Need<UICamera>().Visible, 2);
        Assert.Equal(5, CommodityService.GetSC1Balance()); // it only shows

        // It stands at once where a page has its own purse, and slides in on the next page without one.
        var page = Scenes.Persistent.Add("Page");
        Wallet.BuildBelowBar(page, eCurrency.SC1);
        // With the page off, the bar slides in, and after two frames its Y is still above 10. With
        // the page on, it is in place by then. The third pass shows that standing still once does
        // not stick.
        foreach (bool slides in (bool[])[true, false, true])
        {
            page.SetActive(!slides);
            bar.Run(bar.corShow(-1, -1, -1));
            Fresh.Steps(2);
            Assert.Equal(slides, bar.Node.FindDeep("Bar")!.LocalPosition.Y > 10);
            bar.Run(bar.corHide());
            Fresh.Steps(60);
            Assert.False(bar.Node.Need<UICamera>().Visible);
        }
    });

    [Fact]
    public void The_menus_purse_counts_to_what_was_earned() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        var menu = Scenes.Persistent.Add("Menu");
        var purse = MenuCurrencyUI.Build(menu);
        Assert.Equal(("Full", "20", "5"), (Shown(menu, "stamina"), Shown(menu, "diamond"), Shown(menu, "coin")));
        Assert.False(purse.btnShop.Node.ActiveSelf); // no shop, no way to it
        CommodityService.CreditSC1(995, "Test", false);
        purse.UpdateUI();
        Fresh.Steps(10);
        // Ten frames in, the count is somewhere between 5 and 1000. Parsing works because a number
        // below 1000 has no grouping space yet.
        Assert.InRange(int.Parse(Shown(menu, "coin")), 300, 800);
        Fresh.Steps(20);
        Assert.Equal(("Full", "20", "1\u00A0000"), (Shown(menu, "stamina"), Shown(menu, "diamond"), Shown(menu, "coin")));
        // Stamina that it counts to has the same names as stamina that it finds.
        var stamina = EnergyService.Get()!;
        stamina.ConsumeEnergy(stamina.GetBalance(), "Test");
        // The amounts add up: 0 leaves it empty, capacity less one reads 699, so the capacity is
        // 700, and the last 1 turns the number into Full.
        foreach (var (more, shown) in ((int, string)[])[(0, "Empty"), (stamina.GetCapacity() - 1, "699"), (1, "Full")])
        {
            stamina.AddEnergy(more, "Test");
            purse.UpdateUI();
            Fresh.Steps(20);
            Assert.Equal(shown, Shown(menu, "stamina"));
        }
    });

    [Fact]
    public void A_purse_on_screen_is_right_whatever_changes_it() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        var row = Scenes.Persistent.Add("Row");
        Wallet.Build(row, eCurrency.Energy, eCurrency.HC, eCurrency.SC1);
        Is("Full", "20", "5");
        CommodityService.CreditSC1(7, "Test", false);
        EnergyService.Get()!.ConsumeEnergy(EnergyService.Get()!.GetBalance(), "Test");
        // No frame and no UpdateUI comes between change and check, so the row has to follow the
        // services by itself. Coins are 5 + 7 = 12.
        Is("Empty", "20", "12");
        // Costs 2 coins and 20 diamonds: 12 - 2 = 10 and 20 - 20 = 0.
        Assert.True(CommodityService.Pay(2, 20, "Test"));
        Is("Empty", "0", "10");
        row.SetActive(false);
        // Credited while the row is off; the row has to read 0 + 3 = 3 as soon as it is back.
        CommodityService.CreditHC(3, "Test");
        row.SetActive(true);
        Is("Empty", "3", "10");
        // A load replaces the balances instead of adding to them. The coin plate takes its number
        // from the key Lives.
        PlayerProgressService.Get()!.ProgressFromString("""{"Commodities":{"Diamonds":44,"Lives":55} }""");
        Assert.Equal(("44", "55"), (Shown(row, "diamond"), Shown(row, "coin")));

        void Is(string stamina, string diamonds, string coins) =>
            Assert.Equal((stamina, diamonds, coins), (Shown(row, "stamina"), Shown(row, "diamond"), Shown(row, "coin")));
    });

    [Fact]
    public void The_diamond_dialog_leads_back_to_who_asked() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        var asker = Scenes.Persistent.Add("Asker").Add<Asker>();
        UIDialogNeedMoreDiamonds.LoadAndShow(asker, "Test");
        Fresh.StepUntil(static () => UIDialogNeedMoreDiamonds.IsActive(), 3);
        Fresh.Steps(20);
        Fresh.Play("see Not enough\npress OK\nwait 1");
        Assert.True(asker.Node.ActiveSelf && !UIDialogNeedMoreDiamonds.IsActive());
    });
}
