/*
 * Checks that progress survives a kill at awkward moments, by copying the data folder while the
 * game still runs and starting another game on the copy. Each test first plays on a folder of its
 * own and takes copies between kicks, then opens them one by one and compares what was restored
 * with what was noted before.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>What a killed game still has: the folder is copied at that moment, and another game starts on the copy.</summary>
public class KeptTests
{
    private static GMHSStatsBase Run => StatsService.Get()!.GetCurrGMHSStats()!;
    private static GMContPenaltyStrSavBase Controller => (GMContPenaltyStrSavBase)InPlay.Controller;

    internal static string Killed(string from)
    {
        var to = Fresh.Folder();
        // Waits for writing to end, so that the copy holds what the game has already handed over
        // to be saved.
        Disk.Finish();
        foreach (var file in Directory.GetFiles(from))
            if (Path.GetFileName(file) != "running") File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
        return to;
    }

    /// <summary>
    /// Plays one kick to its end: it starts only when a cell can be chosen, and returns one step
    /// after the total of kicks has risen, so a copy taken next includes that kick.
    /// </summary>
    internal static void Kick(bool good)
    {
        Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.CellSelect);
        int kicks = Run.GetTotalStat2();
        Trial.Kick(good);
        Fresh.StepUntil(() => Run.GetTotalStat2() > kicks, 10);
        Fresh.Steps(1);
    }

    [Fact]
    public void Every_settled_kick_and_all_that_belongs_to_it_outlive_a_kill()
    {
        string data = Fresh.Folder(), killed = "", atOffer = "";
        (int, int, int, int) had = default;
        Fresh.Run(() =>
        {
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
            // Stamina and, below, the price of playing on are moved from their starting values;
            // otherwise a restart that lost them could look right.
            EnergyService.Get()!.ConsumeEnergy(100, "Test");
            Trial.Score(30);
            Run.OnHSMatchContinueDiamondsSpent();
            Kick(good: true);
            had = State();
            killed = Killed(data);
            Kick(good: false);
            atOffer = Killed(data);
        }, data);
        Assert.Equal((31, 31), (had.Item1, had.Item2));
        Fresh.Run(() =>
        {
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
            Assert.Equal(had, State());
        }, killed);
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            var run = StatsService.Get()!.GetGMHSStats(GameMode.VuvodidOzavudUrovo)!;
            // The miss was counted, 31 of 32, and the run stays over instead of going on as if
            // nothing had happened.
            Assert.Equal((31, 32, true), (run.GetCurrStat1(), run.GetCurrStat2(), run.IsGameOver));
        }, atOffer);

        // Score, kicks, price of playing on, stamina.
        static (int, int, int, int) State() =>
            (Run.GetCurrStat1(), Run.GetCurrStat2(), Run.GetContinueDiamondCost(), EnergyService.Get()!.GetBalance());
    }

    [Fact]
    public void A_milestone_is_paid_once_whenever_the_game_is_killed()
    {
        string data = Fresh.Folder(), settled = "", paid = "";
        Fresh.Run(() =>
        {
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
            // Four goals and the kick after them make five, which reaches the milestone.
            Trial.Score(4);
            Kick(good: true);
            settled = Killed(data);
            // The first copy falls between reaching the milestone and being paid for it.
            Assert.Equal(0, Run.innStats.EarnedCoins + Run.innStats.EarnedDiamonds);
            Fresh.StepUntil(static () => Run.innStats.EarnedCoins + Run.innStats.EarnedDiamonds > 0, 20);
            Fresh.Steps(1);
            paid = Killed(data);
            // The progress is JSON kept as text within JSON, hence the escaped quotes.
            Assert.Contains("\\\"Diamonds\\\":22", SafeFile.ReadText(Path.Combine(paid, "progress.json")));
        }, data);
        // The first copy still has to pay after the restart, the second must not pay again; both
        // end with the same figures.
        foreach (var folder in (string[])[settled, paid])
            Fresh.Run(() =>
            {
                KickTests.Enter(GameMode.VuvodidOzavudUrovo);
                Fresh.StepUntil(static () => Controller.hud.CellShown >= 0, 30);
                // The second of the rewards that take turns: two diamonds, on top of the twenty of a new player.
                Assert.Equal((2, 0, 22), (Run.innStats.EarnedDiamonds, Run.innStats.EarnedCoins, CommodityService.GetHCBalance()));
            }, folder);
    }
}
