/*
 * Compares what was drawn for a kick with what the ball makes of it, over cells, outcomes and
 * frame rates, and watches time and camera during slow motion. Enter starts the services and opens
 * a mode, and the other test classes use it as well, so a change to it affects them too.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>What is drawn is seen and counted: the recorded result comes from the ball, never from the draw.</summary>
public class KickTests
{
    internal static void Enter(GameMode gm, SubGameMode sgm = SubGameMode.None)
    {
        // Switched off so that kicks run at normal speed and without hints; a test that needs
        // either turns it on after Enter.
        UserSettings.SlowMo = UserSettings.TimingHint = false;
        GameServices.Start();
        Fresh.StepUntil(PlayerProgressService.IsInitialized, 2);
        Scenes.Persistent.Add("Run").Add<Empty>().Run(Trial.corEnter(gm, sgm));
        // A run that was lost waits behind its offer.
        Fresh.StepUntil(() => Globals.currGMController is GMContPenaltyBase { } c
            && (c.GetState() != GMContPenaltyBase.State.unknown || Run is { IsGameOver: true }), 5);
    }

    private sealed class Empty : Component;

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo)]
    [InlineData(GameMode.PenaltyStrikeRelax)]
    [InlineData(GameMode.PenaltySaveTurbo)]
    [InlineData(GameMode.PenaltySaveRelax)]
    public void Every_cell_ends_as_it_was_drawn_on_every_display(GameMode gm) => Fresh.Run(() =>
    {
        Enter(gm);
        var wrong = new List<string>();
        foreach (var (display, frame) in KickTrial.Displays)
            for (int cell = 0; cell < GoalCells.Count; cell++)
                foreach (bool goal in new[] { true, false })
                    if (KickTrial.Play(cell, goal, frame) is { } what) wrong.Add($"{display} frames a second, {what}");
        Assert.True(wrong.Count == 0, string.Join("\n", wrong.Take(40)) + $"\n{wrong.Count} of 270");
    });

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo, true)]
    [InlineData(GameMode.VuvodidOzavudUrovo, false)]
    [InlineData(GameMode.PenaltySaveTurbo, true)]
    public void The_decisive_moment_is_seen_slowly_and_never_through_no_camera(GameMode gm, bool good) => Fresh.Run(() =>
    {
        Enter(gm);
        Fresh.StepUntil(static () => ((GMContPenaltyBase)InPlay.Controller).GetState() == GMContPenaltyBase.State.CellSelect, 10);
        UserSettings.SlowMo = true;
        TimerService.Get()!.ExecuteOnNextUpdate(() =>
        {
            (Globals.keeper.slowMoProb, Globals.striker.slowMoProb, Globals.striker.slowMoMinGoalProb) = (100, 100, 0);
            Trial.Kick(good, cell: 17);
        });
        int kicks = Kicks();
        float slowest = 1;
        for (int i = 0; i < 1800 && Kicks() == kicks; i++)
        {
            Fresh.Steps();
            Assert.NotNull(Camera.Main);
            slowest = Math.Min(slowest, Time.TimeScale);
        }
        Assert.Equal((kicks + 1, 1), (Kicks(), Time.TimeScale));
        // The value starts at 1, so a kick that never slowed down fails here.
        Assert.True(slowest < 0.05f, $"{slowest}");
    });

    private static GMHSStatsBase Run => StatsService.Get()!.GetCurrGMHSStats()!;
    private static int Kicks() => Run.GetTotalStat2();
}
