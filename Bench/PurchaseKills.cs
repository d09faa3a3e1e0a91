using System.Collections.Concurrent;
using System.Diagnostics;

namespace DuridaRuvir;

/// <summary>
/// Kills a game between the click on a pack and the moment in which the store learns that the diamonds were handed over. The next start
/// compares the purse with what the store has in its book.
/// </summary>
public static class PurchaseKills
{
    /// <summary>Diamonds for each payment: a quarter more than the pack holds, as the player saw on the button.</summary>
    private static readonly Dictionary<string, int> Worth = new()
    {
        ["handful"] = 156, ["pouch"] = 468, ["bag"] = 1093, ["chest"] = 2500,
    };
    private const int FirstDiamonds = 20;

    [Bench("purchases", "kills a game that buys so many times (1000)")]
    private static int Run(string[] args)
    {
        int times = KickBench.Number(args, 0, 1000), side = 4, payments = 0, onTheWay = 0;
        var faults = new ConcurrentQueue<string>();
        var root = Scratch.Folder();
        Parallel.For(0, side, new ParallelOptions { MaxDegreeOfParallelism = side }, i =>
        {
            var folder = Path.Combine(root, $"{i}");
            var dice = new Random(i);
            int own = (times + i) / side, paid = 0;
            // The last one is not killed: it only looks.
            for (int k = 0; k <= own; k++)
            {
                using var child = Child.Start("buykept", folder, $"{k * side + i}");
                int steps = k < own ? dice.Next(1, 9) : 0;
                while (child.StandardOutput.ReadLine() is { } line)
                {
                    if (line.StartsWith("fault", StringComparison.Ordinal)) faults.Enqueue($"after kill {k} of {i}: {line}");
                    if (line.Split(' ') is ["back", var all, var owed])
                    {
                        paid = KickBench.Number([all], 0, 0);
                        if (owed != "0") Interlocked.Increment(ref onTheWay);
                        if (steps == 0) break;
                    }
                    if (line == "step" && --steps <= 0) break;
                }
                double wait = dice.NextDouble() * 4;
                for (long begin = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(begin).TotalMilliseconds < wait;) { }
                child.Kill();
                child.WaitForExit();
            }
            Interlocked.Add(ref payments, paid);
        });
        foreach (var f in faults) Console.WriteLine(f);
        Console.WriteLine($"{times} kills, {onTheWay} of them with a purchase on its way; {payments} payments, {faults.Count} faults");
        return faults.IsEmpty ? 0 : 1;
    }

    /// <summary>Told in the moments in which a kill hurts most: after the click, at the till, and before the save.</summary>
    private sealed class Steps : IAPPackService.Observer
    {
        public static void Say() => Console.WriteLine("step");
        public void OnIAPSuccessful(IAPPack packPurchased, IAPPack packOffered, bool userInitiated, int percentExtraHC) => Say();
    }

    [Bench("buykept", "buys until it is killed, for 'purchases'")]
    private static void Buy(string[] args)
    {
        var dice = new Random(KickBench.Number(args, 1, 0));
        // One in five never answers: that page is paid while the game is closed.
        var store = new TestStore
        {
            Customer = (_, answer) =>
        {
            Steps.Say();
            int mood = dice.Next(10);
            if (mood < 8) answer(mood == 0 ? StoreOutcome.Cancelled : mood == 1 ? StoreOutcome.Failed : StoreOutcome.Paid);
        }
        };
        Platform.Store = store;
        KickBench.Start(0, args[0]);
        var packs = IAPPackService.Get()!;
        int owed = store.Unsettled;
        while (!packs.IsBillerInitSuccessful() || store.Unsettled > 0) Host.Frame();
        int paid = store.Payments.Sum(static id => Worth[id]), has = CommodityService.GetHCBalance() - FirstDiamonds;
        if (has != paid) Console.WriteLine($"fault: {has} diamonds for payments worth {paid}: {string.Join(' ', store.Payments)}");
        Console.WriteLine($"back {store.Payments.Count()} {owed}");
        packs.AddObserver(new Steps());
        while (true)
        {
            packs.ActivatePercentExtraOffer(25, 3600);
            foreach (var id in Worth.Keys)
                if (dice.Next(2) == 0) packs.PurchasePack(id, "Bench"); // also one that waits
            Steps.Say();
            for (int frames = dice.Next(60); frames > 0; frames--) Host.Frame();
        }
    }
}
