/*
 * Plays the game by script and checks when the explaining cards come, how long they stay, what a
 * press does meanwhile and where they lie on the screen. Most tests arrive in a mode through the
 * menus, wait until a card is there, press, and then read the state of the controller. The state
 * CellSelect is the measure throughout: while it lasts, no press has been taken as a kick. The
 * times in the scripts belong to what is tested, so changing a wait can change which rule is
 * exercised.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The cards that explain play to a newcomer: each in its turn, there to be read, and gone at a calm press.</summary>
public class HintsTests
{
    private static GMContPenaltyBase Controller => (GMContPenaltyBase)InPlay.Controller;
    /// <summary>
    /// The pattern also answers false while no such controller is running, so it can be asked from
    /// the moment Play is pressed.
    /// </summary>
    private static bool IsThere => Globals.currGMController is GMContPenaltyBase { Hud.hints.Node.ActiveInTree: true };

    private static void ArrivesAt(string mode)
    {
        Scenes.Load("Splash");
        Fresh.Play($"until Settings\nwait 0.5\npress {mode}\nuntil Back\nwait 0.5\npress Play");
    }

    [Theory]
    [InlineData("key Space", 0.1)]
    [InlineData("key Enter", 0.5)]
    [InlineData("tap 640 400", 0.3)]
    public void Who_still_taps_from_play_sees_each_card_for_a_second_and_does_not_kick_by_it(string press, double every) =>
        Fresh.Run(() =>
    {
        ArrivesAt("Strike Turbo");
        // The script needs a point in its numbers; in the culture of some computers 0.5 would be
        // written "0,5".
        string tap = $"{press}\nwait {every.ToString(CultureInfo.InvariantCulture)}";
        foreach (var text in (string[])["marks the best cell", "a mistake does not end the run"])
        {
            // Tapping goes on while the card is awaited, so the last tap falls just before it
            // appears. The limit of 30 seconds turns a card that never comes into a failure
            // instead of an endless loop.
            for (double end = Time.RealTime + 30; !IsThere; Fresh.Play(tap)) Assert.True(Time.RealTime < end, text);
            double came = Time.RealTime;
            Fresh.Play("see " + text);
            while (IsThere) Fresh.Play(tap);
            // The card holds for a second against hurried taps. The upper limit leaves room for
            // the script's own waits, as a tap only follows every 0.1 to 0.5 seconds.
            Assert.InRange(Time.RealTime - came, 1, 2.2);
            Assert.Equal(GMContPenaltyBase.State.CellSelect, Controller.GetState());
        }
    });

    [Theory]
    [InlineData("key Space")]
    [InlineData("key Escape")]
    [InlineData("tap 640 400")]
    public void A_calm_press_sends_a_card_away_at_once_and_the_next_one_plays(string press) => Fresh.Run(() =>
    {
        ArrivesAt("Strike Turbo");
        Fresh.StepUntil(static () => IsThere);
        // Half a second without a press makes this one calm: the card goes although it has not yet
        // stood for the second that hurried taps have to wait.
        Fresh.Play($"wait 0.5\n{press}\nwait 0.3");
        Assert.False(IsThere);
        // This press comes 0.6 seconds after the one that closed the card, and must count as play
        // again.
        Fresh.Play("wait 0.3\nkey Space\nwait 0.3");
        Assert.NotEqual(GMContPenaltyBase.State.CellSelect, Controller.GetState());
    });

    /// <summary>It was about to be sent away, and went by itself.</summary>
    [Theory]
    [InlineData("key Space")]
    [InlineData("tap 640 400")]
    public void A_press_that_comes_just_too_late_for_a_card_does_not_kick(string press) => Fresh.Run(() =>
    {
        ArrivesAt("Strike Turbo");
        Fresh.StepUntil(static () => IsThere);
        Fresh.StepUntil(static () => !IsThere);
        // 0.3 seconds after the card has gone a press is still swallowed; the next, some 0.4
        // seconds later, kicks.
        Fresh.Play($"wait 0.3\n{press}\nwait 0.1");
        Assert.Equal(GMContPenaltyBase.State.CellSelect, Controller.GetState());
        Fresh.Play($"wait 0.3\n{press}\nwait 0.3");
        Assert.NotEqual(GMContPenaltyBase.State.CellSelect, Controller.GetState());
    });

    /// <summary>The card for the arrow comes to one who has stopped it near its end.</summary>
    [Fact]
    public void No_prompt_flashes_up_before_its_card_and_each_is_there_after_it() => Fresh.Run(static () =>
    {
        ArrivesAt("Strike Turbo");
        Follows("marks the best cell", "Stop on the star");
        Trial.Score(5);
        InPlay.Match.StaminaAddedContinueMatch();
        StopsTheRing();
        Fresh.StepUntil(static () => Controller.Hud.ArrowSwings);
        // Under 15 percent the arrow is far from the middle, which is what brings up the card
        // about it.
        Fresh.StepUntil(static () => Controller.Hud.GetChanceArrowPercent() < 15);
        Fresh.Play("see Stop in the middle\nkey Space");
        StopsTheRing();
        Follows("The nearer the arrow stops to the middle", "Stop in the middle");

        static void StopsTheRing()
        {
            // No cell is shown while the index is negative, so that is ruled out before comparing
            // with the best cell.
            Fresh.StepUntil(static () => Controller.Hud is { CellShown: >= 0 } hud && hud.CellShown == hud.GetIndxCellMaxChance());
            Fresh.Play("key Space");
        }

        static void Follows(string card, string prompt)
        {
            // Ends at whichever comes first. The script returns null once it sees the prompt, so a
            // prompt that is early, even for one step, fails the check below.
            Fresh.StepUntil(() => IsThere || PlayScript.Run("see " + prompt) is null);
            Assert.True(IsThere, prompt + " came first");
            Fresh.Play($"wait 1.3\nsee {card}\nkey Space\nwait 0.3\nsee {prompt}");
            Assert.False(IsThere);
        }
    });

    /// <summary>What it tells of must be seen meanwhile.</summary>
    [Theory]
    [InlineData("Strike Turbo", "1280 720")]
    [InlineData("Strike Turbo", "900 1200")]
    [InlineData("Save Turbo", "1280 720")]
    [InlineData("Save Turbo", "900 1200")]
    public void No_card_lies_on_the_goal(string mode, string size) => Fresh.Run(() =>
    {
        Fresh.Play("size " + size);
        ArrivesAt(mode);
        Fresh.StepUntil(static () => IsThere);
        Fresh.Play("wait 0.4\nsee marks the best cell\nsee Go on");
        var hints = Controller.Hud.hints!;
        // Y grows upwards here: the card reaches from the top of its first panel down to 20 below
        // the prompt's position.
        float top = hints.panels[0].Position.Y, foot = hints.prompt.Position.Y - 20;
        float bar = Edge(0), grass = Edge(GoalCells.Rows);
        // Which edge of the cells is higher on the screen may differ, so the two are put in order
        // before the card is compared with them.
        if (bar < grass) (bar, grass) = (grass, bar);
        Assert.True(top < grass || foot > bar, $"the card from {top} to {foot}, the goal from {bar} to {grass}");

        static float Edge(int row) => UICamera.FromWorld(Controller.GetMainCam(), GoalCells.Corner(0, row)).Y;
    });

    [Fact]
    public void In_his_first_shoot_out_a_newcomer_hears_of_the_star_before_the_cells_that_pay() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.PenaltyShootoutTurbo, SubGameMode.PenaltyShootout03);
        UserSettings.TimingHint = true;
        var hud = Controller.Hud;
        foreach (var text in (string[])["marks the best cell", "its reward is yours"])
        {
            for (double end = Time.RealTime + 30; !IsThere; Fresh.Steps())
            {
                Assert.True(Time.RealTime < end, text);
                // Set anew before every step, so that the chance of a paying cell stays at 100
                // until the card is there.
                hud.rewCellShowProb = 100;
            }
            Fresh.Play($"wait 0.3\nsee {text}\nwait 4");
            // One card a kick.
            for (int kicks = Kicks(); Kicks() == kicks; Fresh.Steps()) Assert.False(IsThere);
        }

        static int Kicks() => StatsService.Get()!.GetCurrGMStats()!.GetTotalStat2();
    });

    /// <summary>His first box comes while he keeps goal, where cards come from above.</summary>
    [Fact]
    public void The_score_of_a_shoot_out_steps_aside_for_a_card() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.PenaltyShootoutTurbo, SubGameMode.PenaltyShootout05);
        Player.GetsSettings("""{"APMysteryBox":{"ActivatesAt":1}}""");
        Trial.Kick(good: true);
        UserSettings.TimingHint = true;
        Fresh.StepUntil(static () => IsThere);
        Fresh.Play("wait 0.4\nsee A mystery box");
        // He is keeping goal, and the panel is fully transparent as long as the card is up; its
        // alpha is back at 1 once the card has gone.
        Assert.Equal((false, 0), (Globals.IsPlayerStriking(), Controller.Hud.pnlMisc.Alpha));
        Fresh.StepUntil(static () => !IsThere);
        Assert.Equal(1, Controller.Hud.pnlMisc.Alpha);
    });
}
