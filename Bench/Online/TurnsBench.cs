/*
 * Lets one player take turns at two desks, each with its own data folder and a wrong clock,
 * against one local server. Run is the parent: for each turn it starts a child process, compares
 * the child's "began" line with the "ended" line of the turn before, and then moves the server's
 * clock on by a random gap. Play is the child: it starts the game at the given time, signs in if
 * needed, spends, often plays a run, and reports. The halves are tied by the order of the
 * arguments and the format of the printed lines, so these must change on both sides together.
 */
using System.Reflection;

namespace DuridaRuvir;

/// <summary>
/// One player, always online, in turn at two computers whose clocks are hours wrong: real menus, ten kicks, diamonds and an upgrade, and
/// minutes or hours later the same at the other one. It must be as on one computer: everything is there, the upgrade has waited as long as
/// the player has, and nobody asks.
/// </summary>
internal static class TurnsBench
{
    /// <summary>
    /// Veteran spells the same key inside its JSON, so the two must change together.
    /// </summary>
    private const string Track = "EnergyCapacity";
    /// <summary>Whose upgrades take hours.</summary>
    private const string Veteran = """
        {"Commodities":{"Diamonds":50,"Lives":2000},"ProgressIndices":{"XP":2000},"Upgradables":{"EnergyCapacity":{"level":5} },
        "Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":1} } }
        """;
    /// <summary>Seconds by which an upgrade may be off.</summary>
    private const int Slack = 60;

    /// <summary>What the player sees, and the seconds that his upgrade still takes; -1 for none.</summary>
    private sealed record Sight(string Has, int Left, bool IsAsked)
    {
        /// <summary>
        /// Splits what Say prints, so Has must contain no space. "ended 12/15/30/400 -1 False"
        /// gives Has "12/15/30/400", no upgrade and no question.
        /// </summary>
        public static Sight Read(string[] words) => new(words[1], int.Parse(words[2], CultureInfo.InvariantCulture), words[3] == "True");
    }

    public static void Run(string folder, int turns, int seed, Action<string> fault)
    {
        var (clock, dice, upgrades) = (new ShiftedClock(), new Random(seed), 0);
        using var online = new LocalOnline(Path.Combine(folder, "server"), clock);
        var deployment = Path.Combine(folder, "Deployment.json");
        File.WriteAllText(deployment, online.Deployment);
        Sight? last = null;
        int apart = 0, faults = 0;
        for (int turn = 0; turn < turns; turn++)
        {
            int desk = turn % 2;
            // With the server at 12:00, desk 0 believes it is 07:00 and desk 1 that it is 19:00.
            var date = clock.GetUtcNow().AddHours(desk == 0 ? -5 : 7).UtcDateTime;
            using var child = Child.Start("syncturn", Path.Combine(folder, $"{desk}"), deployment, $"{dice.Next()}",
                date.Ticks.ToString(CultureInfo.InvariantCulture), turn == 0 ? "begins" : "goes-on");
            Sight? began = null, ended = null;
            while (child.StandardOutput.ReadLine() is { } line)
                if (line.StartsWith("began ", StringComparison.Ordinal)) began = Sight.Read(line.Split(' '));
                else if (line.StartsWith("ended ", StringComparison.Ordinal)) ended = Sight.Read(line.Split(' '));
                else if (line.StartsWith("fault", StringComparison.Ordinal)) Fault(line);
            child.WaitForExit();
            if (began is null || ended is null) Fault("it did not come to an end");
            else if (began.IsAsked) Fault("the player is asked");
            else if (last is not null)
            {
                if (began.Has != last.Has) Fault($"{last.Has} became {began.Has}");
                // With 5000 s left and 1800 s apart, 3200 s are due. With 6000 s apart, due is
                // -1000, which Max turns into -1, the value that Say prints when no upgrade runs.
                int due = last.Left - apart;
                if (last.Left >= 0) upgrades++;
                if (last.Left >= 0 && Math.Abs(Math.Max(-1, due) - began.Left) > Slack)
                    Fault($"an upgrade takes {began.Left} s instead of {due} s");
            }
            // Null after a turn without an "ended" line; the next turn then has nothing to be
            // compared with. The new gap is rolled only now, since the comparison and the fault
            // texts above need the one before this turn.
            last = ended;
            apart = dice.Next(60, 7200);
            clock.Shift += TimeSpan.FromSeconds(apart);

            void Fault(string what)
            {
                faults++;
                fault($"Turn {turn}, {apart} s after the last one: {what}");
            }
        }
        Console.WriteLine($"{turns} turns, {upgrades} of them with an upgrade under way; in the end {last?.Has}; {faults} faults");
    }

    // ---- in the game

    private static Upgradable Upgrade => UpgradesService.Get()!.GetUpradable(Track)!;

    private static void Say(string when) => Console.WriteLine($"{when} {Util.GetTotalStat1()}/{Util.GetTotalStat2()}/"
        + $"{CommodityService.GetHCBalance()}/{CommodityService.GetSC1Balance()} "
        + $"{(Upgrade.IsUpgrading() ? Upgrade.GetUpgadeTimeSecsLeft() : -1)} {PlayerProgressService.Get()!.HasConflictedLocalProgress()}");

    [Bench("syncturn", "one turn at one of the computers, for 'sync'")]
    private static void Play(string[] args)
    {
        var dice = new Random(KickBench.Number(args, 2, 0));
        Host.Start(new HostSetup
        {
            DataFolder = args[0], Seed = dice.Next(), FirstScene = "Empty",
            SteppedFrom = new DateTime(long.Parse(args[3], CultureInfo.InvariantCulture), DateTimeKind.Utc),
            Rooms = [.. new[] { "Engine", "Framework", "Game", "Art", "Bench" }.Select(Assembly.Load)],
        });
        TutorialService.bKnowsAll = true;
        LocalPlayer.Connect(File.ReadAllText(args[1]), "Sam");
        // Do returns null when the script ran through, otherwise what stopped it. Line breaks are
        // taken out because the parent reads line by line and knows a fault by how its line
        // starts.
        if (LoopBench.Do("until Settings\nwait 1") is { } stuck) Console.WriteLine("fault: " + stuck.ReplaceLineEndings(" "));
        // Only the very first turn loads this, and before the sign-in. Desk 1 never gets it this
        // way, so at its first turn it can match only through the server.
        if (args[4] == "begins") PlayerProgressService.Get()!.ProgressFromString(Veteran);
        if (!GoogleService.Get()!.IsLoggedIn())
        {
            GoogleService.Get()!.Login();
            Frames(60);
            LoopBench.Do("press OK");
        }
        // Gives the game frames to take over what the other desk left. "began" must be printed
        // before Spend, or the spending would look like a difference.
        Frames(30);
        Say("began");
        PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");

        Spend(dice);
        if (dice.Next(3) > 0)
        {
            LoopBench.Do("press Strike Turbo\nwait 0.5");
            // Play runs only if Enter returned null, so the first of the two to fail is the one
            // reported.
            if ((LoopBench.Enter() ?? LoopBench.Play(new Robot(0.05), [])) is { } no)
                Console.WriteLine("fault: " + no.ReplaceLineEndings(" "));
            Frames(dice.Next(2, 120));
            Spend(dice);
        }
        // Often the window is closed at once.
        Frames(dice.Next(2) * 90);
        // Taken while the game still runs; the other desk has to begin with exactly these totals.
        Say("ended");
        Host.Stop();
    }

    private static void Frames(int frames)
    {
        for (; frames > 0; frames--) Host.Frame();
    }

    /// <summary>
    /// Adds 1 to 8 diamonds and half the time takes 1 to 4 away. An upgrade's full price in coins
    /// is credited just before it starts, so the balance does not decide whether one is tried.
    /// </summary>
    private static void Spend(Random dice)
    {
        CommodityService.CreditHC(dice.Next(1, 9), "Bench");
        if (dice.Next(2) == 0) CommodityService.DebitHC(dice.Next(1, 5), "Bench");
        if (Upgrade.IsUpgrading() || !Upgrade.IsUpgradeAvailable()) return;
        CommodityService.CreditSC1(Upgrade.GetUpgradeCoinsReq(), "Bench", bOverFill: true);
        Upgrade.StartUpgrade();
    }
}
