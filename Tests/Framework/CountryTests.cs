/*
 * Walks through the choice of a country as a player does, with scripts of key presses and button
 * names, and checks the stored country together with the diamonds left. The tests cover a
 * newcomer's first choice, the activity indicator during a sync, and the price of a later change.
 * Scripts run inside the game that Fresh.Run or Computer.On has started, so the state carries over
 * from one script to the next.
 */
using DuridaRuvir;

namespace Tests;

public class CountryTests
{
    private static void Plays(string steps)
    {
        // Run hands back null on success and otherwise a text, which becomes the message of the
        // failed assertion.
        var failure = PlayScript.Run(steps);
        Assert.True(failure is null, failure);
    }
    /// <summary>
    /// This method hides the class of the same name, which is why the tests write Tests.Player for
    /// that one.
    /// </summary>
    private static (string?, int) Player() => (PlayerProgressService.Get()!.GetCountrySet(), CommodityService.GetHCBalance());

    [Fact]
    public void A_newcomer_finds_his_own_country_first_and_is_done_with_two_presses() => Fresh.Run(() =>
    {
        Platform.Device = new TestDevice();
        Tests.Player.ArrivesAndIsReady();
        UICountrySelect.SetData(selectionOptional: false);
        UICountrySelect.LoadAndShow(null);
        Plays("until CountrySelect\nwait 0.5\nkey Enter\nwait 0.5\nkey Enter\nwait 0.5");
        Assert.Equal(("United States", false), (PlayerProgressService.Get()!.GetCountrySet(), UICountrySelect.IsActive()));
    });

    [Fact]
    public void The_ball_turns_over_the_question_as_long_as_the_progress_is_fetched() => Computer.On(Fresh.Folder(), "Ann", static () =>
    {
        Computer.SignsIn();
        UISettings.instance!.Hide(false);
        UICountrySelect.SetData(selectionOptional: false);
        UICountrySelect.LoadAndShow(null);
        Plays("until CountrySelect\nwait 0.5");
        Assert.False(UtilExt.bActivityIndicatorActive);
        // The indicator is off before this call and has to follow the sync alone, on while it runs
        // and off once it is done.
        Assert.True(PlayerProgressService.Get()!.CloudSync("test", false));
        Assert.True(UtilExt.bActivityIndicatorActive);
        Computer.WaitsForSync();
        Assert.False(UtilExt.bActivityIndicatorActive);
    });

    [Fact]
    public void Another_country_is_paid_when_it_is_chosen_and_not_before() => Fresh.Run(() =>
    {
        Tests.Player.ArrivesAndIsReady();
        // Whatever a newcomer owns is taken away first, so the 150 credited next is the exact
        // balance.
        CommodityService.m_Instance.DebitCommodity("Diamonds", CommodityService.GetHCBalance(), "test");
        CommodityService.CreditHC(150, "test");
        UISettings.LoadAndShow(null);

        // The first choice is free and has no way back.
        Plays("until Settings\nwait 0.5\npress Country\nuntil CountrySelect\nwait 0.5\nkey Escape\nwait 0.5\nsee Your country\npress "
            + "Brazil\nwait 0.5\npress Yes\nwait 0.5\nsee Settings");
        Assert.Equal(("Brazil", 150), Player());

        // Looking around, changing one's mind and choosing the same again cost nothing.
        Plays("press Country\nwait 0.5\npress No\nwait 0.5\npress Country\nwait 0.5\npress Yes\nuntil CountrySelect\nwait 0.5\npress "
            + "Spain\nwait 0.5\npress No\nwait 0.5\npress Brazil\nwait 0.5\npress Yes\nwait 0.5\nsee Settings");
        Assert.Equal(("Brazil", 150), Player());

        Plays("press Country\nwait 0.5\npress Yes\nuntil CountrySelect\nwait 0.5\npress S\nwait 0.5\npress Scotland\nwait 0.4");
        // A yes that costs counts only once it could be read.
        var yes = Scenes.Persistent.Roots.SelectMany(static r => r.GetAllBelow<Button>()).Single(static b => b.Node.Name == "msgYes");
        // This click comes after a wait of only 0.4 seconds. It must be ignored, and the country
        // and the diamonds are unchanged 30 steps later.
        UIFixture.Click(yes.Center.X, yes.Center.Y);
        Fresh.Steps(30);
        Assert.Equal(("Brazil", 150), Player());
        Plays("press Yes\nwait 0.5\nsee Settings");
        // The change costs 90, as 150 - 90 = 60. The next one would therefore lack 90 - 60 = 30,
        // the number looked for below.
        Assert.Equal(("Scotland", 60), Player());

        // A player who cannot pay is told so at once, and how much is missing.
        Plays("press Country\nwait 0.5\nsee Not enough diamonds\nsee 30\nsee missing\nkey Escape\nwait 0.5\nsee Settings");
        Assert.Equal(("Scotland", 60), Player());
    });
}
