namespace DuridaRuvir;

/// <summary>
/// One forced kick after another, on frames of any length: what was drawn must be seen at the ball and counted. Listens to the ball in the
/// controller's place and tells it everything.
/// </summary>
public sealed class KickTrial(GMContPenaltyBase told) : Ball.Observer2
{
    /// <summary>Displays by the seconds of their frames; a machine that is busy has frames of 4 to 250 ms, short ones mostly.</summary>
    public static readonly (string Name, Func<double> Frame)[] Displays =
    [
        ("30", static () => 1 / 30.0), ("37.5", static () => 1 / 37.5), ("60", static () => 1 / 60.0), ("144", static () => 1 / 144.0),
        ("uneven", static () => 0.004 * Math.Pow(62.5, Rng.Double)),
    ];

    private const double LongestKick = 8;

    private readonly List<string> seen = [];

    private static GMStatsBase Run => StatsService.Get()!.GetCurrGMStats()!;

    /// <summary>Null when the kick looked as it was drawn and was counted so, else what happened instead.</summary>
    public static string? Play(int cell, bool goal, Func<double> frame)
    {
        var controller = (GMContPenaltyBase)InPlay.Controller;
        var trial = new KickTrial(controller);
        InPlay.Ball.observer2 = trial;
        EnergyService.Get()!.AddEnergy(1, "Trial");
        // In a shoot-out the next kick may begin, and with it the other side, as soon as this one has counted.
        bool strikes = Globals.IsPlayerStriking();
        int points = Run.GetTotalStat1(), kicks = Run.GetTotalStat2();
        // From inside a frame, as in play: the striker's pose of that frame comes after it.
        TimerService.Get()!.ExecuteOnNextUpdate(() => controller.ForceKick(cell, goal));
        for (double end = Time.RealTime + LongestKick; Run.GetTotalStat2() == kicks && Time.RealTime < end;) World.Step(frame());

        bool counted = Run.GetTotalStat1() > points == strikes;
        string was = string.Join(" ", trial.seen);
        bool looks = goal ? was is "goal net" : trial.seen.FirstOrDefault() == "keeper" && !was.Contains("goal");
        string? wrong = Run.GetTotalStat2() == kicks + 1 && counted == goal && looks ? null
            : $"cell {cell} {(goal ? "goal" : "save")}: {was}, counted as {(counted ? "goal" : "no goal")}";
        Globals.cutsceneManager.Abort();
        if (Modes.Current!.IsRun) InPlay.Match.StartNewMatch();
        else if (StatsService.Get()!.GetCurrMatchStats()!.IsEndOfMatch()) return wrong;
        else InPlay.Match.StaminaAddedContinueMatch();
        World.Step(frame());
        return wrong;
    }

    public void OnPassedGoalLine1() { seen.Add(InPlay.Ball.CrossedInsideGoal ? "goal" : "past"); told.OnPassedGoalLine1(); }
    public void OnPassedGoalLine2() { seen.Add("line 2"); told.OnPassedGoalLine2(); }
    public void OnCollidedWithStriker() { seen.Add("striker"); told.OnCollidedWithStriker(); }
    public void OnCollidedWithGoalPole() { seen.Add("post"); told.OnCollidedWithGoalPole(); }
    public void OnCollidedWithKeeper() { seen.Add("keeper"); told.OnCollidedWithKeeper(); }

    public void OnCollidedWithGoalNet()
    {
        if (!seen.Contains("net")) seen.Add("net");
        told.OnCollidedWithGoalNet();
        // Its cords cost more than all the rest, and the kick is decided.
        Globals.inst.goal1!.PutNetToSleep();
    }
}
