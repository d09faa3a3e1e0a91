/*
 * Lets robots of different skill play whole runs in the chosen modes, and prints how long the runs
 * last, what they earn and how each level fares. For each robot, Play enters the mode and then
 * repeats a game frame, the robot's move and a look at whether the kick count has changed. Once a
 * run is finished its figures are added up, and Next prepares another. Rates are reckoned in game
 * time.
 */
namespace DuridaRuvir;

/// <summary>Whole runs played by robots: what the settings document is tuned by.</summary>
public static class RunBench
{
    /// <summary>
    /// Seconds by which a robot misses the right moment on average; below zero it does not aim at
    /// all.
    /// </summary>
    private static readonly (string Name, double Error)[] Robots = [("random", -1), ("80 ms off", 0.080), ("30 ms off", 0.030)];
    private const int LongestRun = 400;

    [Bench("runs", "robots of three skills play whole runs; 'runs 30 1' plays 30 each in mode 1 only (1, 2 strike, 3, 4 save; odd ones "
        + "are Turbo)")]
    private static void Runs(string[] args)
    {
        int runs = KickBench.Number(args, 0, 30), only = KickBench.Number(args, 1, 0);
        KickBench.Start(1);
        foreach (var gm in KickBench.Modes)
        {
            if (only != 0 && (int)gm != only) continue;
            Console.WriteLine(
                $"{gm,-20}{"kicks of a run: 10 % / half / 90 %",36}{"best",6}{"reach 50",10}"
                + $"{"coins/h",9}{"gems/h",8}{"s/kick",8}{"a full stamina",16}");
            foreach (var (name, error) in Robots) Play(gm, name, error, runs);
        }
    }

    private record struct Level(int Kicks, int Good, int Ends);

    private static void Play(GameMode gm, string name, double error, int runs)
    {
        KickBench.Enter(gm);
        var robot = new Robot(error);
        var lengths = new List<int>();
        var levels = new Level[100];
        int best = 0, far = 0, coins = 0, gems = 0, highest = 0;
        double start = Time.GameTime;
        Next();
        while (lengths.Count < runs)
        {
            KickBench.PlayOn();
            var run = KickBench.Run;
            // Read before the frame, so that a kick settled in it counts for the level at which it
            // was taken.
            int level = KickBench.Controller.GetLevelNum(), kicks = run.GetTotalStat2(), points = run.GetTotalStat1();
            Host.Frame();
            robot.Play(KickBench.Controller.hud);
            if (run.GetTotalStat2() == kicks) continue;

            bool over = run.IsGameOver && KickBench.Controller.CanShowSaveMe();
            highest = Math.Max(highest, level);
            ref var l = ref levels[level];
            l = new Level(l.Kicks + 1, l.Good + run.GetTotalStat1() - points, l.Ends + (over ? 1 : 0));
            // A run cut off at 400 kicks goes into the lengths and earnings, but not into the runs
            // ended at its level.
            if (!over && run.GetCurrStat2() < LongestRun) continue;
            lengths.Add(run.GetCurrStat2());
            best = Math.Max(best, run.GetCurrStat1());
            if (run.GetCurrStat1() >= 50) far++;
            coins += run.innStats.EarnedCoins;
            gems += run.innStats.EarnedDiamonds;
            Next();
        }
        double hours = (Time.GameTime - start) / 3600, secs = hours * 3600 / lengths.Sum();
        lengths.Sort();
        // Kicks that a full stamina pays for; the whole division drops a rest too small for
        // another.
        int stamina = EnergyService.Get()!.GetCapacity() / Match.GetStaminaUsedPerStrokeOrBall();
        // Of 30 sorted runs, those at indexes 3, 15 and 27 are shown.
        Console.WriteLine(
            $"{name,-20}{$"{lengths[runs / 10]} / {lengths[runs / 2]} / {lengths[runs * 9 / 10]}",36}"
            + $"{best,6}{far,10}{coins / hours,9:0}{gems / hours,8:0}{secs,8:0.0}{$"{stamina} = {stamina * secs / 60:0} min",16}");
        // A level without kicks still gets its row, as 0 % instead of a division by zero.
        for (int i = 1; i <= highest; i++)
            Console.WriteLine($"    level {i,2}: {levels[i].Kicks,4} kicks, "
                + $"{100.0 * levels[i].Good / Math.Max(1, levels[i].Kicks),3:0} % good, {levels[i].Ends,3} runs ended");
    }

    /// <summary>With an empty purse, or a full one would hide what the next run earns.</summary>
    private static void Next()
    {
        var purse = CommodityService.m_Instance;
        foreach (var key in (ReadOnlySpan<string>)[CommodityService.keyStrSC1, CommodityService.keyStrHC])
            purse.DebitCommodity(key, purse.GetCommodityBalance(key), "Bench");
        KickBench.NextRun();
    }
}
