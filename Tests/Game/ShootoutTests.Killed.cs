/*
 * Plays a lost match whose last kick is taken back and then a won one, while a PowerFailure
 * component keeps copying what lies in the data folder. Each copy is then opened in a run of its
 * own, where purse, match totals and kick counts must agree. The script and the formulas in the
 * final loop depend on each other, so change them together.
 */
using DuridaRuvir;

namespace Tests;

// Killed at any moment.
public partial class ShootoutTests
{
    /// <summary>
    /// The test demands more than 15 copies, so a larger interval or a shorter script can fail it.
    /// </summary>
    private const int EveryFrames = 97;

    /// <summary>Takes what lies on the disk now and then, as if the power had failed.</summary>
    private sealed class PowerFailure : Component
    {
        public string Data = "";
        public readonly List<string> Killed = [];

        protected override void Update()
        {
            if (Time.FrameCount % EveryFrames == 0) Killed.Add(KeptTests.Killed(Data));
        }
    }

    [Fact]
    public void Whenever_the_game_is_killed_money_wins_and_card_fit_together()
    {
        string data = Fresh.Folder();
        var killed = new List<string>();
        Fresh.Run(() =>
        {
            Start();
            var power = Scenes.Persistent.Add("Power").Add<PowerFailure>(p => p.Data = data);
            Fresh.Play(ToTheCup);
            TossAndKickFirst();
            Kicks("----");
            Fresh.Play("until Take it back\nwait 1\npress Take it back\nuntil Diamonds\nwait 1.5\npress Diamonds");
            Kicks("-");
            Fresh.Play("until Continue\nwait 1\npress Continue\nuntil Start\nwait 0.6");
            TossAndKickFirst();
            Kicks("++++");
            Fresh.Play("until You won\nwait 1\npress Continue\nuntil Game 2\nwait 2.5");
            killed.AddRange(power.Killed);
        }, data);
        Assert.True(killed.Count > 15, $"Only {killed.Count} kills");
        foreach (var folder in killed)
            Fresh.Run(static () =>
            {
                Player.ArrivesAndIsReady();
                // PaidUndos speaks of the current match, so the kick bought back in the first
                // match is added by hand once that one is played.
                int won = Cup.TotalWon, undone = Match.PaidUndos + (Cup.TotalPlayed > 0 ? 1 : 0);
                // After the whole script, one win and one undo leave 5 + 40 = 45 coins and 20 + 1
                // - 3 = 18 diamonds.
                Assert.Equal((5 + 40 * won, 20 + won - 3 * undone), Purse);
                Assert.Equal((won, Cup.TotalPlayed), (Cup.GetTotalMatchesWon(), won + Cup.TotalLost));
                int card = Match.Player.goals.Count + Match.Rival.goals.Count, kicks = Cup.GetTotalKicks() + Cup.GetTotalKeeps();
                // Five kicks of the first match, one of them taken twice, and four of the second.
                Assert.Equal(kicks, Cup.TotalPlayed switch { 0 => card + undone, 1 => 5 + card, _ => 9 + card });
            }, folder);
    }
}
