using System.Diagnostics;
using DuridaRuvir;

namespace Bench;

/// <summary>Kicks without a window: every cell and outcome, and whole runs played by robots.</summary>
public static class KickBench
{
    private static readonly GameMode[] Modes = [GameMode.VuvodidOzavudUrovo, GameMode.PenaltyStrikeRelax, GameMode.PenaltySaveTurbo, GameMode.PenaltySaveRelax];

    private static GMContPenaltyStrSavBase Controller => (GMContPenaltyStrSavBase)Globals.currGMController!;
    private static GMHSStatsBase Run => StatsService.Get()!.GetCurrGMHSStats()!;
    private sealed class Hand : Component;

    private static void Start(long seed)
    {
        Host.Start(new HostSetup
        {
            Seed = seed, SteppedFrom = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc), DataFolder = Directory.CreateTempSubdirectory("penalty-bench-").FullName,
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "Content"),
            Rooms = [typeof(Host).Assembly, typeof(BaseScreen).Assembly, typeof(Match).Assembly, typeof(ArtRoom).Assembly],
        });
        Trial.StartServices();
        while (!PlayerProgressService.IsInitialized()) Host.Frame();
        UserSettings.SlowMo = UserSettings.TimingHint = false;
    }

    private static void Enter(GameMode gm)
    {
        Scenes.Persistent.Add("Hand").Add<Hand>().Run(Trial.corEnter(gm));
        while (Globals.gameMode != gm || Controller.GetState() == GMContPenaltyBase.State.unknown) Host.Frame();
    }

    [Bench("kicks", "forces every cell and outcome in all modes; 'kicks 100' does it 100 times")]
    private static int Kicks(string[] args)
    {
        int turns = args.Length > 0 ? int.Parse(args[0], System.Globalization.CultureInfo.InvariantCulture) : 10, wrong = 0, kicks = 0;
        Start(1);
        var watch = Stopwatch.StartNew();
        long bytes = 0;
        int collections = 0;
        foreach (var gm in Modes)
        {
            Enter(gm);
            for (int i = 0; i < turns * GoalCells.Count * 2; i++, kicks++)
            {
                bool goal = i % 2 == 0;
                int cell = i / 2 % GoalCells.Count, before = Run.GetTotalStat2(), points = Run.GetTotalStat1();
                long start = GC.GetAllocatedBytesForCurrentThread();
                int gcs = GC.CollectionCount(0);
                Controller.ForceKick(cell, goal);
                // Until the result is due: what happens then, behind the fade, may allocate.
                for (int f = 0; f < 600 && !Globals.fadeEffect.IsFading(); f++) Host.Frame();
                bytes += GC.GetAllocatedBytesForCurrentThread() - start;
                collections += GC.CollectionCount(0) - gcs;
                for (int f = 0; f < 600 && Run.GetTotalStat2() == before; f++) Host.Frame();
                if (Run.GetTotalStat2() == before || Run.GetTotalStat1() > points != (goal == Globals.IsPlayerStriking()))
                {
                    wrong++;
                    Console.WriteLine($"{gm}, cell {cell}: drawn {(goal ? "goal" : "save")}, counted otherwise");
                }
                Globals.cutsceneManager.Abort();
                Globals.match.StartNewMatch();
                Host.Frame();
            }
        }
        Console.WriteLine($"{kicks} kicks, {wrong} not counted as drawn; {1000 * watch.Elapsed.TotalSeconds / kicks:0.0} s for 1000; {bytes / kicks} bytes and {collections} collections from foot to result");
        return wrong > 0 ? 1 : 0;
    }

    [Bench("runs", "robots of three skills play whole runs: how long they last and what they earn; 'runs 50' plays 50 each")]
    private static int Runs(string[] args)
    {
        int runs = args.Length > 0 ? int.Parse(args[0], System.Globalization.CultureInfo.InvariantCulture) : 30;
        Start(1);
        Console.WriteLine($"{"mode",-22}{"robot",-12}{"kicks of a run: 10 % / half / 90 %",-36}{"best",6}{"reach 50",10}{"first run",11}{"min/run",9}{"coins/h",9}{"gems/h",8}");
        foreach (var gm in Modes)
            foreach (var (name, error) in ((string, double)[])[("random", -1), ("80 ms off", 0.080), ("30 ms off", 0.030)])
                Report(gm, name, error, runs);
        return 0;
    }

    private static void Report(GameMode gm, string name, double error, int runs)
    {
        Enter(gm);
        var robot = new Robot(error);
        var lengths = new List<int>();
        int best = 0, far = 0, coins = 0, gems = 0;
        double start = Time.GameTime;
        Globals.match.StartNewMatch();
        while (lengths.Count < runs)
        {
            if (EnergyService.Get()!.GetBalance() < 5) EnergyService.Get()!.AddEnergy(100, "Bench");
            Host.Frame();
            if (MilestoneReachedScreen.instance is { Node.ActiveInTree: true } milestone && !milestone.IsTweening()) milestone.Node.Send("OnBtnClose");
            robot.Play(Controller.hud);
            if (!Run.IsGameOver || !Controller.CanShowSaveMe())
            {
                if (Run.GetCurrStat2() < 400) continue;
            }
            lengths.Add(Run.GetCurrStat2());
            best = Math.Max(best, Run.GetCurrStat1());
            if (Run.GetCurrStat1() >= 50) far++;
            coins += Run.innStats.EarnedCoins;
            gems += Run.innStats.EarnedDiamonds;
            Globals.cutsceneManager.Abort();
            BaseScreen.CloseAllScreens();
            GameScreen.LoadAndShow(null);
            Globals.match.StartNewMatch();
        }
        double hours = (Time.GameTime - start) / 3600;
        int first = lengths[0];
        lengths.Sort();
        Console.WriteLine($"{gm,-22}{name,-12}{$"{lengths[runs / 10]} / {lengths[runs / 2]} / {lengths[runs * 9 / 10]}",-36}{best,6}{far,10}{first,11}{hours * 60 / runs,9:0.0}{coins / hours,9:0}{gems / hours,8:0}");
    }

    /// <summary>Knows what it wants and presses some time off the right moment; without skill it presses whenever it likes.</summary>
    private sealed class Robot(double error)
    {
        private double _due = -1, _seen = -1;
        private bool _arrow;

        public void Play(GMHUDPenaltyBase hud)
        {
            double now = Time.GameTime;
            if (hud.ArrowSwings != _arrow) (_arrow, _due, _seen) = (hud.ArrowSwings, -1, -1);
            if (_due < 0)
            {
                if (hud.ArrowSwings) _due = error < 0 ? now + Rng.Double * 2 * hud.arrowPeriod : now + 1.5 * hud.arrowPeriod + Off();
                else if (hud.CellShown >= 0)
                {
                    if (error < 0) _due = now + Rng.Double * 4;
                    else if (hud.CellShown == hud.GetIndxCellMaxChance())
                    {
                        // It waits for the star to come round again, as a person does.
                        if (_seen < 0) _seen = now;
                        _due = _seen + hud.cellSeqLength * hud.delaySeqCell + hud.delaySeqEnd + hud.delaySeqCell / 2 + Off();
                    }
                }
            }
            if (_due < 0 || now < _due || !hud.ArrowSwings && hud.CellShown < 0 && now < _due + 0.3) return;
            hud.OnTapToSelect();
            (_due, _seen) = (-1, -1);
        }

        /// <summary>Normal, with the mean size of the robot's error.</summary>
        private double Off() => error * 1.2533 * Math.Sqrt(-2 * Math.Log(1 - Rng.Double)) * Math.Cos(2 * Math.PI * Rng.Double);
    }
}
