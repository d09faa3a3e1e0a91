/*
 * Erases a player's progress through the settings screen, by scripts that press the buttons a
 * player would press. One test uses two launches on the same data folder to prove that nothing
 * survives on disk; the other erases with a fake server that answers or stays silent. Plays runs a
 * script and fails the test with the script's own message.
 */
using DuridaRuvir;

namespace Tests;

public class ResetTests
{
    private static void Plays(string steps)
    {
        var failure = PlayScript.Run(steps);
        Assert.True(failure is null, failure);
    }

    [Fact]
    public void Starting_over_takes_two_answers_and_leaves_nothing()
    {
        var data = Fresh.Folder();
        int atFirst = 0;
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            atFirst = CommodityService.GetHCBalance();
            CommodityService.CreditHC(50, "test");
            UserSettings.Sound = false;
            Player.Saves();
            bool left = false;
            // Replaces the exit, so that the test can tell when the game would have closed.
            Platform.Exit = () => left = true;

            UISettings.LoadAndShow(null);
            // Yes to the first question and No to the second leads back to Settings with the 50
            // diamonds still there.
            Plays("until Erase progress\nwait 0.5\npress Erase progress\nwait 0.5\npress Yes\nwait 1\npress No\nwait 1\nsee Settings");
            Assert.Equal(atFirst + 50, CommodityService.GetHCBalance());

            Plays("press Erase progress\nwait 0.5\npress Yes\nwait 1\npress Yes\nwait 1");
            // Both answers are given, but the game leaves only after OK.
            Assert.False(left);
            Plays("press OK\nwait 0.5");
            Assert.True(left);
        }, data);
        // The first launch had saved 50 more diamonds and sound off; this one has to find the
        // starting balance and sound on.
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            UserSettings.LoadFromPlayerPrefs();
            Assert.Equal((atFirst, true), (CommodityService.GetHCBalance(), UserSettings.Sound));
        }, data);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_guest_takes_the_backups_along_and_waits_for_nobody(bool silent) => Fresh.Run(() =>
    {
        var server = FakeServer.Start();
        server.Routes["DELETE /progress"] = static (_, _) => (200, "{}");
        Player.ArrivesAndIsReady();
        Online.Renew();
        Fresh.StepUntil(static () => Online.Identity.Length > 0);
        CommodityService.CreditHC(50, "test");
        // Goes silent only now, because the identity above needs an answer. The script must reach
        // the fresh start in both cases.
        server.Silent = silent;
        UISettings.LoadAndShow(null);
        Plays("until Erase progress\nwait 0.5\npress Erase progress\nwait 0.5\npress Yes\nwait 1\npress Yes\nuntil fresh start");
        Assert.Contains("DELETE /progress", server.Asked);
        Assert.Equal(0, CommodityService.GetHCBalance());
    });
}
