using DuridaRuvir;

namespace Tests;

/// <summary>What is drawn is seen and counted: the recorded result comes from the ball, never from the draw.</summary>
public class KickTests
{
    /// <summary>Listens in the controller's place and tells it everything.</summary>
    private sealed class Witness(GMContPenaltyBase told) : Ball.Observer2
    {
        public readonly List<string> Seen = [];
        public void OnPassedGoalLine1() { Seen.Add(Globals.ball.CrossedInsideGoal ? "goal" : "past"); told.OnPassedGoalLine1(); }
        public void OnPassedGoalLine2() { Seen.Add("line 2"); told.OnPassedGoalLine2(); }
        public void OnCollidedWithStriker() { Seen.Add("striker"); told.OnCollidedWithStriker(); }
        public void OnCollidedWithGoalNet()
        {
            if (!Seen.Contains("net")) Seen.Add("net");
            told.OnCollidedWithGoalNet();
            // Its cords cost more than all the rest, and the kick is decided.
            Globals.inst.goal1!.PutNetToSleep();
        }
        public void OnCollidedWithGoalPole() { Seen.Add("post"); told.OnCollidedWithGoalPole(); }
        public void OnCollidedWithKeeper() { Seen.Add("keeper"); told.OnCollidedWithKeeper(); }
    }

    internal static void Enter(GameMode gm)
    {
        UserSettings.SlowMo = UserSettings.TimingHint = false;
        GameServices.Start();
        Fresh.StepUntil(PlayerProgressService.IsInitialized, 2);
        Scenes.Persistent.Add("Run").Add<Empty>().Run(Trial.corEnter(gm));
        Fresh.StepUntil(() => Globals.currGMController is GMContPenaltyBase { } c && c.GetState() != GMContPenaltyBase.State.unknown, 5);
    }

    private sealed class Empty : Component;

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo)]
    [InlineData(GameMode.PenaltyStrikeRelax)]
    [InlineData(GameMode.PenaltySaveTurbo)]
    [InlineData(GameMode.PenaltySaveRelax)]
    public void Every_cell_ends_as_it_was_drawn(GameMode gm) => Fresh.Run(() =>
    {
        Enter(gm);
        var wrong = new List<string>();
        var controller = (GMContPenaltyBase)Globals.currGMController!;
        for (int turn = 0; turn < 5; turn++)
            for (int cell = 0; cell < GoalCells.Count; cell++)
                foreach (bool goal in new[] { true, false })
                {
                    var witness = new Witness(controller);
                    Globals.ball.observer2 = witness;
                    int goals = Scored(), kicks = Kicks();
                    EnergyService.Get()!.AddEnergy(1, "Test");
                    // From inside a frame, as in play: the striker's pose of that frame comes after it.
                    TimerService.Get()!.ExecuteOnNextUpdate(() => controller.ForceKick(cell, goal));
                    Fresh.StepUntil(() => Kicks() > kicks, 8);
                    bool counted = Scored() > goals == Globals.IsPlayerStriking();
                    string seen = string.Join(" ", witness.Seen);
                    bool looks = goal ? seen is "goal net" or "goal" : witness.Seen.FirstOrDefault() == "keeper" && !seen.Contains("goal");
                    if (counted != goal || !looks) wrong.Add($"cell {cell} {(goal ? "goal" : "save")}: {seen}, counted as {(counted ? "goal" : "no goal")}");
                    Globals.cutsceneManager.Abort();
                    Globals.match.StartNewMatch();
                    Fresh.Steps(1);
                }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong.Take(40)) + $"\n{wrong.Count} of 270");
    });

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo, true)]
    [InlineData(GameMode.VuvodidOzavudUrovo, false)]
    [InlineData(GameMode.PenaltySaveTurbo, true)]
    public void The_decisive_moment_is_seen_slowly_and_never_through_no_camera(GameMode gm, bool good) => Fresh.Run(() =>
    {
        Enter(gm);
        Fresh.StepUntil(static () => ((GMContPenaltyBase)Globals.currGMController!).GetState() == GMContPenaltyBase.State.CellSelect, 10);
        UserSettings.SlowMo = true;
        TimerService.Get()!.ExecuteOnNextUpdate(() =>
        {
            (Globals.keeper.slowMoProb, Globals.striker.slowMoProb, Globals.striker.slowMoMinGoalProb) = (100, 100, 0);
            Trial.Kick(good);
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
        Assert.True(slowest < 0.05f, $"{slowest}");
    });

    private static GMHSStatsBase Run => StatsService.Get()!.GetCurrGMHSStats()!;
    private static int Kicks() => Run.GetTotalStat2();
    private static int Scored() => Run.GetTotalStat1();
}
