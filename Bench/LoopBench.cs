/*
 * Scripted steps and a Robot take the game round and round: Loop walks through the menu's pages,
 * Enter starts a match, and Play kicks and answers the screens that come up until no game mode is
 * left. Each step returns null when it worked and a text when it did not, and the first such text
 * ends the bench. All rounds share one host, one data folder and one robot, so that growing
 * memory, nodes, routines or files show in the printed rows.
 */
namespace DuridaRuvir;

/// <summary>
/// The whole game as it is played, without a window: menu, settings, ten kicks, what a lost run offers, and back to the menu.
/// </summary>
public static class LoopBench
{
    private const int KicksARound = 10;
    /// <summary>
    /// Both run on over all rounds; the sink counts the exceptions, Play the kicks.
    /// </summary>
    private static int exceptions, allKicks;

    [Bench("loop", "plays from the menu through ten kicks and the screens of a run back to the menu, 100 times; 'loop 1000' does it "
        + "more often")]
    private static int Loop(string[] args)
    {
        int rounds = KickBench.Number(args, 0, 100);
        // All exceptions are counted but only the first five printed. The sink is set before the
        // host starts, so that trouble while starting is caught as well.
        Log.Sink = static (line, kind) =>
        {
            if (kind == LogKind.Exception && exceptions++ < 5) Console.WriteLine(line);
        };
        var folder = Scratch.Folder();
        // A fixed seed and a fixed starting time keep the rounds alike from one run of the bench
        // to the next.
        Host.Start(new HostSetup
        {
            Seed = 1, SteppedFrom = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc), DataFolder = folder, FirstScene = "Empty",
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "Content"),
            Rooms = [typeof(Host).Assembly, typeof(BaseScreen).Assembly, typeof(Match).Assembly, typeof(ArtRoom).Assembly],
        });
        int shared = 0;
        // The callback counts the share and answers true, since the count is above zero once it
        // has been raised.
        Platform.Share = new DesktopShare([], (_, _, _) => ++shared > 0);
        var robot = new Robot(0.08);
        var seen = new SortedDictionary<string, int>();
        string? stuck = null;
        for (int round = 1; round <= rounds && stuck is null; round++)
        {
            // Otherwise the menu asks for it.
            if (PlayerProgressService.IsInitialized()) PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
            // A run is left to the menu of its mode, which leads back to the main menu.
            Do("press Back");
            // What has just opened is shown first.
            if (Do("wait 1\npress Show me") is null) Do("wait 1\npress Back");
            // The chain goes on only while each part gives null. If "press Statistics" fails, its
            // text lands in stuck, and neither Enter nor Play is run.
            stuck = Do("until Settings\nwait 0.5\npress Settings\nwait 0.5\npress Sound\nwait 0.2\npress Sound")
                ?? Do("press Music\nuntil Track 1\nwait 0.5\npress Track 2\nkey Escape\nuntil Match layout\nwait 0.5")
                ?? Do("press Match layout\nuntil CustomizeHUD\nwait 0.5\nkey Escape\nuntil Match layout\nwait 0.5\nkey Escape\nwait 0.5")
                ?? Do("press Statistics\nuntil Total\nwait 0.5\npress Strike Turbo\nwait 0.5\nkey Escape\nuntil Settings\nwait 0.5")
                ?? Do("press info\nuntil Questions\nwait 0.5\npress Questions\nwait 0.5\nkey Escape\nuntil Settings\nwait 0.5")
                ?? Do("press share\nuntil Next picture\nwait 0.5\npress Share\nwait 0.5\npress Back\nuntil Settings\nwait 0.5")
                ?? Enter() ?? Play(robot, seen);
            // With 100 rounds a row comes after the first and every tenth. The lower bound of 1
            // avoids a division by zero when fewer than 10 are asked for. Garbage is collected
            // before memory is read, so the figure is what is still held.
            if (round % Math.Max(1, rounds / 10) == 0 || round == 1)
                Console.WriteLine($"round {round,5}: {allKicks,6} kicks, {GC.GetTotalMemory(true) / 1e6,6:0.0} MB, {Nodes(),5} nodes, "
                    + $"{Routine.Alive,3} routines, {Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Length,3} files");
        }
        // The host is stopped before the summary, so that exceptions on the way out are in the
        // count.
        Host.Stop();
        Console.WriteLine($"{exceptions} exceptions; shared {shared} times; seen: "
            + $"{string.Join(", ", seen.Select(static s => $"{s.Key} {s.Value}"))}");
        if (stuck is not null) Console.WriteLine("Stuck: " + stuck);
        return stuck is null && exceptions == 0 ? 0 : 1;
    }

    /// <summary>
    /// Null means that every step was done. The empty callback ignores what the script hands it,
    /// which leaves the console to the bench's own rows.
    /// </summary>
    internal static string? Do(string steps) => PlayScript.Run(steps, static _ => { });
    private static int Nodes() => Scenes.Loaded.Append(Scenes.Persistent).Sum(static s => s.Roots.Sum(Count));
    /// <summary>
    /// The node itself counts too: one with two leaves gives 3.
    /// </summary>
    private static int Count(Node n) => 1 + n.Children.Sum(Count);

    /// <summary>A newcomer's Play starts at once; later it leads over the menu of the mode.</summary>
    internal static string? Enter()
    {
        // Only when both buttons are missing is this a failure, and then the text of the second is
        // returned.
        if (Do("press Play") is not null && Do("press Play again") is { } no) return no;
        // The match has 600 frames to begin. Play is pressed again after each 60th, in case the
        // first press led only to a further menu, and it does not matter if that press fails.
        for (int i = 0; i < 600 && Globals.gameMode == GameMode.None; i++)
        {
            Host.Frame();
            if (i % 60 == 59) Do("press Play");
        }
        // The last script asks for a text that is not there, so that its failure message can be
        // added to the report.
        return Globals.gameMode == GameMode.None ? "no match began\n" + Do("see no such text") : null;
    }

    /// <summary>Ten kicks and what they bring, until the main menu or that of the mode.</summary>
    internal static string? Play(Robot robot, SortedDictionary<string, int> seen)
    {
        int kicks = 0, before = Kicks(), idle = 0;
        // Now and then the player has slept in between.
        if (EnergyService.Get()!.GetBalance() == 0) EnergyService.Get()!.AddEnergy(100, "Bench");
        while (Globals.gameMode != GameMode.None)
        {
            // Each pass counts, those that answer a screen too, and only a kick sets the count
            // back. Screens that keep returning without a kick therefore end the bench after 3600
            // passes.
            if (idle++ > 60 * 60) return "nothing happens any more\n" + Do("see no such text");
            // The first match wins, so what lies on top must stand first: a question over an offer
            // has to be answered before the offer can be.
            string? answer = DialogService.Get().IsDialogActive() ? Offer("question", "press Yes")
                // It stands before the offer that asked for them.
                : UIDialogNeedMoreDiamonds.IsActive() ? Offer("no diamonds", "key Escape")
                : SaveMeScreen.IsActive() ? Offer("offer",
                    Rng.Range(0, 3) switch { 0 => "press Diamonds", 1 => "press Restart", _ => "press Quit run" })
                : NewHighScoreScreen.IsActive() ? Offer("high score", "press Continue")
                : MilestoneReachedScreen.IsActive() ? Offer("milestone", "press Continue")
                : OutOfStaminaScreen.IsActive() ? Offer("out of stamina", "press Menu")
                : null;
            if (answer is not null)
            {
                // The waits let a screen finish opening before the press and closing after it. A
                // failed press is not reported here; the screen is simply met again on the next
                // pass.
                Do("wait 0.6\n" + answer + "\nwait 0.4");
                continue;
            }
            // Any change of the total is one kick, a fall as well as a rise. The right side is
            // worked out before anything is assigned.
            if (Kicks() != before) (before, idle, kicks, allKicks) = (Kicks(), 0, kicks + 1, allKicks + 1);
            // From the tenth kick on, pause is tried on each pass. While it cannot be pressed,
            // play goes on, so a round may have more than ten kicks.
            if (kicks >= KicksARound && Do("press pause") is null)
            {
                Offer("pause", "");
                Do("wait 0.5\npress Menu\nwait 0.5");
                continue;
            }
            if (Globals.currGMController is GMContPenaltyBase c) robot.Play(c.Hud);
            Host.Frame();
        }
        return null;

        // Tallies the screen and hands the step back unchanged, which lets it stand inside the
        // choice above. For "pause" only the tally is wanted.
        string Offer(string name, string step)
        {
            seen[name] = seen.GetValueOrDefault(name) + 1;
            return step;
        }
    }

    /// <summary>
    /// Gives 0 while the service or the stats of a mode are absent, so it can be asked at any time.
    /// </summary>
    private static int Kicks() => StatsService.Get()?.GetCurrGMHSStats()?.GetTotalStat2() ?? 0;
}
