using System.Collections.Concurrent;

namespace DuridaRuvir;

/// <summary>
/// Kills real play at random moments, with the clock moved and the disk full now and then, and looks at what comes back. The playing
/// program tells each kick as soon as it is settled and again when the disk has it.
/// </summary>
public static class PlayKills
{
    private const GameMode Played = GameMode.VuvodidOzavudUrovo;

    [Bench("killplay", "kills a game that is played so many times (300)")]
    private static int Run(string[] args)
    {
        int times = KickBench.Number(args, 0, 300), side = 4, kicks = 0, full = 0, lost = 0;
        var faults = new ConcurrentQueue<string>();
        var root = Scratch.Folder();
        Parallel.For(0, side, new ParallelOptions { MaxDegreeOfParallelism = side }, i =>
        {
            var game = new Victim(Path.Combine(root, i.ToString(CultureInfo.InvariantCulture)), seed: i, faults);
            for (int k = i; k < times; k += side) game.PlayAndKill(k);
            Interlocked.Add(ref kicks, game.Kicks);
            Interlocked.Add(ref full, game.FullDisks);
            Interlocked.Add(ref lost, game.Lost);
        });
        foreach (var f in faults) Console.WriteLine(f);
        Console.WriteLine($"{times} kills, {full} of them with a full disk; {kicks} kicks kept, {lost} settled ones lost on a disk "
            + $"with room, {faults.Count} faults");
        return faults.IsEmpty ? 0 : 1;
    }

    private sealed class Victim(string folder, int seed, ConcurrentQueue<string> faults)
    {
        private readonly Random dice = new(seed);
        public int Kicks, FullDisks, Lost;

        public void PlayAndKill(int number)
        {
            bool full = dice.Next(5) == 0;
            int saved = Kicks, settled = Kicks, day = dice.Next(-30, 30);
            using var child = Child.Start("playkept", folder, $"{number}", $"{day}");
            bool told = false, ready = false;
            var wall = Path.Combine(folder, "progress.json.new");
            var sinceFull = 0;
            for (int n = dice.Next(2, 14); n > 0 && child.StandardOutput.ReadLine() is { } line; n--)
            {
                Hear(line);
                if (!ready || !full || Directory.Exists(wall)) continue;
                try { Directory.CreateDirectory(wall); } catch (IOException) { /* it is being written right now */ }
                sinceFull = settled;
            }
            Thread.Sleep(dice.Next(40));
            child.Kill();
            while (child.StandardOutput.ReadLine() is { } line) Hear(line);
            child.WaitForExit();
            if (Directory.Exists(wall))
            {
                Directory.Delete(wall);
                FullDisks++;
                if (settled > sinceFull + 2 && !told)
                    faults.Enqueue($"kill {number}: the disk was full for {settled - sinceFull} kicks, and nobody told the player");
            }
            // What comes back is told by the next start; here only what must be there at least.
            (least, most, hadRoom) = (full ? saved : Math.Max(saved, settled - 1), settled + 1, !full);

            void Hear(string line)
            {
                var words = line.Split(' ');
                int value = words.Length > 1 && int.TryParse(words[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out int v) ? v
                    : 0;
                switch (words[0])
                {
                    case "back":
                        ready = true;
                        if (value < least || value > most)
                            faults.Enqueue($"kill {number - 4}: {value} kicks came back of {least} to {most}");
                        if (hadRoom) Lost += Math.Max(0, most - 1 - value);
                        Kicks = saved = settled = value;
                        break;
                    case "settled": settled = value; break;
                    case "saved": saved = value; break;
                    case "told": told = true; break;
                    case "fault": faults.Enqueue($"kill {number}: {line}"); break;
                }
            }
        }

        private int least, most = int.MaxValue;
        private bool hadRoom;
    }

    /// <summary>What all runs before this one earned, kept in the same document as the purse.</summary>
    private sealed class Book : PlayerProgressService.Observer
    {
        public int Coins, Diamonds;

        public void Keep(Ledger l)
        {
            l = l["BenchBook"];
            l.Keep("Coins", ref Coins);
            l.Keep("Diamonds", ref Diamonds);
        }
    }

    [Bench("playkept", "plays until it is killed, for 'killplay'")]
    private static void Play(string[] args)
    {
        var book = new Book();
        KickBench.Start(KickBench.Number(args, 1, 0), args[0], KickBench.Number(args, 2, 0), () =>
            PlayerProgressService.Get()!.AddObserver(book));
        // Killed while the offer to play on stood: that run is over.
        if (StatsService.Get()!.GetGMHSStats(Played) is { IsGameOver: true } over) End(over);
        KickBench.Enter(Played);
        var robot = new Robot(0.05);
        int kicks = KickBench.Run.GetTotalStat2();
        Say("back", kicks);
        Balance(book);
        // Killed after a miss was drawn: it counts.
        if (KickBench.Run.IsGameOver) NextRun();
        while (true)
        {
            if (DialogService.Get().IsDialogActive())
            {
                Say("told", 0);
                DialogService.Get().GetMessageDialogGame()!.CloseImmediate();
            }
            KickBench.PlayOn();
            Host.Frame();
            robot.Play(KickBench.Controller.hud);
            if (KickBench.Run.GetTotalStat2() == kicks) continue;
            kicks = KickBench.Run.GetTotalStat2();
            Say("settled", kicks);
            int held = kicks;
            PlayerProgressService.OnceSaved(() => Say("saved", held));
            Balance(book);
            if (!KickBench.Run.IsGameOver || !KickBench.Controller.CanShowSaveMe()) continue;
            NextRun();
        }

        void NextRun()
        {
            End(KickBench.Run);
            KickBench.NextRun();
        }

        void End(GMHSStatsBase run)
        {
            var (coins, diamonds) = (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());
            book.Coins += run.innStats.EarnedCoins;
            book.Diamonds += run.innStats.EarnedDiamonds;
            run.HSMatchDataReset();
            // What the run was still owed comes with its end.
            book.Coins += CommodityService.GetSC1Balance() - coins;
            book.Diamonds += CommodityService.GetHCBalance() - diamonds;
        }
    }

    /// <summary>
    /// The purse holds what a new player has and what the runs earned, and a run earned no more than its milestones are worth.
    /// </summary>
    private static void Balance(Book book)
    {
        var run = KickBench.Run.innStats;
        int coins = 5 + book.Coins + run.EarnedCoins, diamonds = 20 + book.Diamonds + run.EarnedDiamonds;
        if ((CommodityService.GetSC1Balance(), CommodityService.GetHCBalance()) != (coins, diamonds))
            Say($"fault: {CommodityService.GetSC1Balance()} coins and {CommodityService.GetHCBalance()} diamonds instead of {coins} "
                + $"and {diamonds};", 0);
    }

    private static void Say(string what, int number) => Console.WriteLine($"{what} {number}");
}
