/*
 * Plays kicks frame by frame and checks their sounds, lights and timing, and that the ball stays
 * in view. A kick has two choices: OnTapToSelect first stops the ring on a cell, then the swinging
 * arrow. The result is then pending, the kick is counted, and the ring returns for the next one.
 * The tests wait for these states with Fresh.StepUntil and measure in game time, so they do not
 * depend on the speed of the machine.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>From the press on the star to the next choice: what is seen and heard, and how long it takes.</summary>
public class MomentTests
{
    private static GMContPenaltyStrSavBase Controller => (GMContPenaltyStrSavBase)InPlay.Controller;
    /// <summary>
    /// The loop of the first test takes a change of this total as the sign that the kick has been
    /// counted.
    /// </summary>
    private static int Kicks => StatsService.Get()!.GetCurrGMHSStats()!.GetTotalStat2();

    /// <summary>Presses as soon as the ring is on the star, and gives the time of it.</summary>
    private static double PressOnStar()
    {
        // CellShown is below 0 while there is no ring, so it is checked first; otherwise that
        // could pass for a match.
        Fresh.StepUntil(static () => Controller.hud.CellShown >= 0 && Controller.hud.CellShown == Controller.hud.GetIndxCellMaxChance());
        Controller.hud.OnTapToSelect();
        return Time.GameTime;
    }

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo, "CellSelGood-1 svFootStep01 svFootStep02 svFootStep01 BallKick BallHitNetCheer ScoreUp-")]
    [InlineData(GameMode.PenaltySaveTurbo, "CellSelGood-1 svFootStep01 svFootStep02 svFootStep01 BallKick KeeperSave ScoreUp-")]
    public void A_good_kick_is_answered_at_each_step_and_leads_on_soon(GameMode gm, string sounds) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        Assert.Equal(" 0.0% ", GameModeHUDBase.GetPercentString_Deci1(0));
        Scenes.Load("SoundList");
        // The first kick is left to run by itself, the second is hurried on by taps. The number of
        // the kick is also the end of the expected sound, ScoreUp-1 and then ScoreUp-2.
        for (int kick = 1; kick <= 2; kick++)
        {
            bool taps = kick == 2;
            double pressed = PressOnStar(), decided = 0;
            var heard = new List<string>();
            int kicks = Kicks;
            var sources = SoundManager.Get()!.Node.GetAllBelow<AudioSource>();
            // What already plays before the kick is noted, so that only a clip that is new on its
            // source counts as heard.
            var before = sources.ConvertAll(static s => s.IsPlaying ? s.Clip : null);
            // Goes on until the kick is counted and the next ring is there as well.
            while (Kicks == kicks || Controller.hud.CellShown < 0)
            {
                Fresh.Steps();
                for (int i = 0; i < sources.Count; i++)
                {
                    var now = sources[i].IsPlaying ? sources[i].Clip : null;
                    if (now is not null && now != before[i])
                    {
                        heard.Add(now.Name);
                        // The note of a point sounds while its number comes.
                        if (now.Name.StartsWith("ScoreUp", StringComparison.Ordinal)) Assert.True(Controller.hud.twBigNumber.IsPlaying);
                    }
                    before[i] = now;
                }
                if (decided == 0 && InPlay.Match.IsDeliveryResultPending()) decided = Time.GameTime;
                // One press too early counts for nothing, the next goes on.
                if (taps && decided > 0 && Kicks == kicks && Time.GameTime - decided is > 0.2 and < 0.22 or > 0.4 and < 0.42)
                    Controller.hud.OnTapToSelect();
                // Keeps a kick that gets stuck from looping for ever.
                Assert.True(Time.GameTime - pressed < 10);
            }
            double took = Time.GameTime - pressed, joy = Time.GameTime - decided;
            // With taps the next ring comes 1.2 to 1.8 s after the result. Without them the joy
            // has to last longer, over 1.8 s or 2 s for a save, but the whole must stay below 4.2
            // s.
            Assert.True(taps ? joy is > 1.2 and < 1.8 : took < 4.2 && joy > (gm == GameMode.PenaltySaveTurbo ? 2 : 1.8),
                $"{took:0.00} s from the press, {joy:0.00} s from the result");
            var steps = (sounds + kick).Split(' ');
            // Each clip is replaced by the step its name starts with and others are dropped, so
            // order and number must match while unrelated sounds do no harm.
            Assert.Equal(sounds + kick, string.Join(' ',
                heard.Select(h => Array.Find(steps, s => h.StartsWith(s, StringComparison.Ordinal))).Where(static s => s is not null)));
        }
    });

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo, true, true)]
    [InlineData(GameMode.PenaltySaveRelax, true, false)]
    [InlineData(GameMode.PenaltySaveTurbo, false, true)]
    public void Only_what_could_not_be_better_lights_up_and_it_does_so_at_once(GameMode gm, bool star, bool middle) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        Trial.Score(12);
        InPlay.Match.StaminaAddedContinueMatch();
        var hud = Controller.hud;
        var light = hud.pressLight.Node;
        // Read as (CellShown is the best cell) == star: without star it waits for a ring on some
        // other cell.
        Fresh.StepUntil(() => hud.CellShown >= 0 && hud.CellShown == hud.GetIndxCellMaxChance() == star);
        Assert.False(light.ActiveSelf);
        hud.OnTapToSelect();
        Fresh.Steps();
        Assert.Equal(star, light.ActiveSelf);
        if (star) Assert.True(Vector3.Distance(light.Position, hud.grid.best.Node.Position) < 1);

        Fresh.StepUntil(() => hud.ArrowSwings);
        // The light of the first choice must be out before the second, or it would be taken for
        // the answer to that one.
        Fresh.StepUntil(() => !light.ActiveSelf, 0.5);
        // Above 97 counts as the middle; 50 to 90 is a decent choice that must stay dark.
        Fresh.StepUntil(() => hud.GetChanceArrowPercent() is var p && (middle ? p > 97 : p is > 50 and < 90));
        hud.OnTapToSelect();
        Fresh.Steps();
        Assert.Equal(middle, light.ActiveSelf);
        if (middle) Assert.True(Vector3.Distance(light.Position, hud.arrow.Position) < 10);

        // The number jumps when both were right.
        float largest = 0;
        // Follows the size of the number until the ball leaves the hand and keeps the peak, as the
        // jump is over quickly. Only the row with both choices right expects 1.35.
        for (; InPlay.Ball.IsInHand(); Fresh.Steps())
            largest = Math.Max(largest, hud.lblInfoGoalProb.Node.Get<Guise>()?.Size ?? 1);
        Assert.Equal(star && middle ? 1.35f : 1, largest, 0.02f);
    });

    [Fact]
    public void The_lamps_are_heard_while_the_game_starts() => Fresh.Run(() =>
    {
        Scenes.Load("Splash");
        var heard = new SortedSet<string>(StringComparer.Ordinal);
        // Runs at least 300 frames even if the menu is there sooner, and at most 600 if it does
        // not come.
        for (int i = 0; i < 600 && Scenes.Find("Menu") is null | i < 300; i++)
        {
            Fresh.Steps();
            // The sound manager may not exist in the first frames, which then count as silent.
            foreach (var s in SoundManager.Get().OrNull()?.Node.GetAllBelow<AudioSource>() ?? [])
                if (s.IsPlaying && !s.IsMusic) heard.Add(s.Clip!.Name);
        }
        Assert.Contains("ArrowStop-7", heard);
        Assert.True(heard.Count >= 4, string.Join(" ", heard));
    });

    [Fact]
    public void The_striker_never_hides_the_ball_near_the_goal() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        const float HalfWay = -67.5f;
        int striker = Layers.Mask("Striker");
        var faults = new List<string>();
        for (int cell = 0; cell < GoalCells.Count; cell++)
            foreach (bool goal in new[] { true, false })
            {
                Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.Standby);
                Fresh.Steps(40);
                // The lambda runs later and would see the loop's own variable, so the cell is
                // copied.
                int at = cell, hidden = 0, late = 0;
                TimerService.Get()!.ExecuteOnNextUpdate(() => Controller.ForceKick(at, goal));
                Fresh.StepUntil(static () => !InPlay.Ball.IsInHand(), 3);
                while (!InPlay.Match.IsDeliveryResultPending())
                {
                    Fresh.Steps();
                    Vector3 from = Controller.GetMainCam().Node.Position, way = InPlay.Ball.Node.Position - from;
                    // Sweeps a thin sphere from the camera to the ball and asks the striker's
                    // layer alone; a hit means that he stands in between.
                    if (!Physics.SphereCast(from, 0.05f, Vector3.Normalize(way), way.Length(), striker, out _)) continue;
                    hidden++;
                    if (InPlay.Ball.Node.Position.Z < HalfWay) late++;
                }
                // Up to 12 hidden frames are allowed just after the kick, but none once the ball
                // is past half way, where Z is below -67.5.
                if (hidden > 12 || late > 0)
                    faults.Add($"cell {cell} {(goal ? "goal" : "save")}: {hidden} frames, {late} in the second half");
                // Cuts the scene after the kick short and begins a new match, so that the next
                // cell starts from Standby too.
                Globals.cutsceneManager.Abort();
                InPlay.Match.StartNewMatch();
            }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    });
}
