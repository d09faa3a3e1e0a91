/*
 * Starts the game without a window and plays kicks in the modes that are runs, in two benches, and
 * lends its starting and entering methods to other benches. Start builds on StartHost and adds the
 * game's services; Enter may follow only then, and Controller and Run are usable only once Enter
 * has returned. Kicks forces each outcome and counts those that were not seen as drawn, while
 * Whole lets a robot play and measures time, memory and garbage. Logged exceptions gather in one
 * static list, and a single one makes either bench fail.
 */
using System.Diagnostics;

namespace DuridaRuvir;

/// <summary>Kicks without a window: every cell and outcome, and whole kicks from the whistle to the net.</summary>
public static class KickBench
{
    /// <summary>
    /// Only the modes that are runs. The namespace is written out because this field hides the
    /// class of the same name.
    /// </summary>
    internal static readonly GameMode[] Modes = [.. DuridaRuvir.Modes.Playable.Where(static m => m.IsRun).Select(static m => m.Id)];
    private static readonly List<string> Exceptions = [];

    internal static GMContPenaltyStrSavBase Controller => (GMContPenaltyStrSavBase)InPlay.Controller;
    internal static GMHSStatsBase Run => StatsService.Get()!.GetCurrGMHSStats()!;
    private sealed class Hand : Component;

    /// <summary>
    /// A missing argument gives the default, while one that is no number throws.
    /// </summary>
    internal static int Number(string[] args, int at, int otherwise) =>
        args.Length > at ? int.Parse(args[at], CultureInfo.InvariantCulture) : otherwise;

    /// <param name="seed">Of the dice.</param>
    /// <param name="keptIn">A folder that stays; without one everything is gone at the end.</param>
    /// <param name="day">Days by which the clock is wrong.</param>
    /// <param name="late">Starts a further service.</param>
    internal static void Start(long seed, string? keptIn = null, int day = 0, Action? late = null)
    {
        StartHost(seed, keptIn, day);
        // The wait that follows steps frames because the progress is not ready as soon as Start
        // returns.
        GameServices.Start(late is null ? [] : [late]);
        while (!PlayerProgressService.IsInitialized()) Host.Frame();
        AnalyticsService.SetFirstLaunchFlag();
        UserSettings.SlowMo = UserSettings.TimingHint = false;
    }

    /// <summary>Frames without a window, and no services yet.</summary>
    internal static void StartHost(long seed, string? keptIn = null, int day = 0)
    {
        // The first three exceptions are printed and the later ones only counted, so a fault in
        // each frame does not flood the console.
        Log.Sink = static (line, kind) =>
        {
            if (kind != LogKind.Exception) return;
            if (Exceptions.Count < 3) Console.WriteLine(line);
            Exceptions.Add(line);
        };
        var folder = keptIn ?? Scratch.Folder();
        // With a folder that stays, the host is stopped when the process ends, whichever way the
        // bench returns.
        if (keptIn is not null) AppDomain.CurrentDomain.ProcessExit += static (_, _) => Host.Stop();
        Host.Start(new HostSetup
        {
            Seed = seed, SteppedFrom = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc).AddDays(day), DataFolder = folder,
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "Content"),
            Rooms = [typeof(Host).Assembly, typeof(BaseScreen).Assembly, typeof(Match).Assembly, typeof(ArtRoom).Assembly],
        });
    }

    internal static int ExceptionCount => Exceptions.Count;

    /// <summary>
    /// Starts the entry as a routine and steps frames until the mode is set and the controller has
    /// left its unknown state. A run that is already over also ends the wait, since its controller
    /// may never start playing.
    /// </summary>
    internal static void Enter(GameMode gm, SubGameMode sgm = SubGameMode.None)
    {
        Scenes.Persistent.Add("Hand").Add<Hand>().Run(Trial.corEnter(gm, sgm));
        // A run that was lost waits behind its offer.
        while (Globals.gameMode != gm || !Plays() && StatsService.Get()!.GetCurrGMHSStats() is not { IsGameOver: true }) Host.Frame();

        static bool Plays() => ((GMContPenaltyBase)InPlay.Controller).GetState() != GMContPenaltyBase.State.unknown;
    }

    /// <summary>A new run at once, whatever screen the last one ended in.</summary>
    internal static void NextRun()
    {
        // The cutscene and the old screens go first, then the game screen returns, and only then
        // does the match start beneath it.
        Globals.cutsceneManager.Abort();
        BaseScreen.CloseAllScreens();
        GameScreen.LoadAndShow(null);
        InPlay.Match.StartNewMatch();
    }

    /// <summary>What a player would do to play on: drinks, and closes the screen of a milestone.</summary>
    internal static void PlayOn()
    {
        if (EnergyService.Get()!.GetBalance() < 5) EnergyService.Get()!.AddEnergy(100, "Bench");
        // Nothing is to be closed when the match is the only screen, and a run that is over must
        // be started anew by the caller instead.
        if (BaseScreen.GetTotalActiveScreens() < 2 || Run.IsGameOver) return;
        BaseScreen.CloseAllScreens();
        GameScreen.LoadAndShow(null);
        InPlay.Match.ContinueFromMilestoneReachedScreen();
    }

    [Bench("kicks", "forces every cell and outcome in all modes at five frame rates; 'kicks 20' does it 20 times")]
    private static int Kicks(string[] args)
    {
        int turns = Number(args, 0, 2), wrong = 0, kicks = 0;
        Start(1);
        foreach (var gm in Modes)
        {
            Enter(gm);
            foreach (var (display, frame) in KickTrial.Displays)
                for (int i = 0; i < turns * GoalCells.Count * 2; i++, kicks++)
                {
                    // Two turns in a row share a cell: i = 0 is a goal in cell 0, i = 1 no goal
                    // there, i = 2 a goal in cell 1. A null result means that the kick went as
                    // drawn.
                    if (KickTrial.Play(i / 2 % GoalCells.Count, goal: i % 2 == 0, frame) is not { } what) continue;
                    wrong++;
                    Console.WriteLine($"{gm}, {display} frames a second, {what}");
                }
        }
        Console.WriteLine($"{kicks} kicks, {wrong} not seen and counted as drawn, {Exceptions.Count} exceptions");
        return wrong + Exceptions.Count > 0 ? 1 : 0;
    }

    /// <summary>
    /// The values are also the indices into the byte counts of Whole, so their order must stay.
    /// </summary>
    private enum Phase { Other, Highlight, Arrow, Flight }

    /// <summary>
    /// The highlight is asked for first, then the arrow. What is left counts as flight only if the
    /// ball is out of the hand, no delivery is pending and the state is at least Striking, which
    /// relies on the order of the states.
    /// </summary>
    private static Phase Now()
    {
        var hud = Controller.hud;
        if (hud.CellShown >= 0) return Phase.Highlight;
        if (hud.ArrowSwings) return Phase.Arrow;
        return InPlay.Ball.IsInHand() || InPlay.Match.IsDeliveryResultPending()
            || Controller.GetState() < GMContPenaltyBase.State.Striking ? Phase.Other : Phase.Flight;
    }

    [Bench("whole", "plays whole kicks, 1000 in each mode, and looks at time, memory and garbage; 'whole 10000' plays more")]
    private static int Whole(string[] args)
    {
        int each = Number(args, 0, 1000);
        Start(1);
        double cpu = 0;
        var bytes = new long[4];
        int collections = 0, hung = 0;
        foreach (var gm in Modes)
        {
            Enter(gm);
            var robot = new Robot(0.03);
            long memory = 0;
            double start = Process.GetCurrentProcess().TotalProcessorTime.TotalSeconds;
            for (int kick = 0; kick < each; kick++)
            {
                // The first tenth warms up: of 1000 kicks, 100 pass before the heap is measured
                // and bytes are counted.
                if (kick == each / 10) memory = GC.GetTotalMemory(true);
                int before = Run.GetTotalStat2();
                // A kick without a result after 60 seconds of game time counts as hung, so the
                // bench cannot wait for ever.
                double end = Time.GameTime + 60;
                while (Run.GetTotalStat2() == before && Time.GameTime < end)
                {
                    var phase = Now();
                    // Taken right before the frame, so that what the robot and PlayOn allocate is
                    // not charged to the game.
                    long a = GC.GetAllocatedBytesForCurrentThread();
                    int gcs = GC.CollectionCount(0);
                    Host.Frame();
                    if (Run.GetTotalStat2() != before) break; // behind the dark picture anything may happen
                    // Bytes count only if the phase is the same before and after the frame; a
                    // frame that changes phase belongs to neither.
                    if (kick >= each / 10 && Now() == phase) bytes[(int)phase] += GC.GetAllocatedBytesForCurrentThread() - a;
                    if (kick >= each / 10) collections += GC.CollectionCount(0) - gcs;
                    robot.Play(Controller.hud);
                    PlayOn();
                }
                if (Run.GetTotalStat2() == before)
                {
                    hung++;
                    Console.WriteLine($"{gm}: kick {kick} hangs in {Controller.GetState()}, ball at {InPlay.Ball.Node.Position}");
                    // A hung kick gives up its run, so the next one starts from a fresh match.
                    NextRun();
                }
                else if (Run.IsGameOver && Controller.CanShowSaveMe()) NextRun();
                else
                    while (Controller.GetState() >= GMContPenaltyBase.State.Striking) Host.Frame();
            }
            cpu += Process.GetCurrentProcess().TotalProcessorTime.TotalSeconds - start;
            Console.WriteLine($"{gm,-22}{each} kicks; the heap grew by {(GC.GetTotalMemory(true) - memory) / 1024.0:0} KB over the "
                + $"last {each - each / 10}, {Routine.Alive} routines");
        }
        // The time is scaled to 1000 kicks: 4 s for two modes of 1000 kicks each are printed as
        // 2.0.
        Console.WriteLine($"{1000 * cpu / (each * Modes.Length):0.0} s of one core for 1000 kicks; {bytes[1]} bytes while the "
            + $"highlight ran, {bytes[2]} while the arrow swung, {bytes[3]} while the ball flew; "
            + $"{collections} collections before a result; {hung} hung, {Exceptions.Count} exceptions");
        // One byte during highlight, arrow or flight fails the bench. Bytes of the other phase and
        // the number of collections do not.
        return hung + Exceptions.Count + bytes[1] + bytes[2] + bytes[3] > 0 ? 1 : 0;
    }
}
