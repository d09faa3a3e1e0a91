/*
 * Three benches drive shoot-outs without a player. "ladder" lets a Robot play whole matches
 * through Begin and Play and prints its share of wins, "pace" times the wait after forced kicks,
 * and "shootouts" forces kicks through KickTrial.Play and compares its own tally with the score of
 * the match. KickBench.Start comes first, then KickBench.Enter, and only then can a match begin,
 * because the benches all work on the one current controller and the current match stats.
 */
using System.Diagnostics;

namespace DuridaRuvir;

/// <summary>
/// Whole shoot-outs played by robots: how hard the ladder of nations is, and that every match ends as its kicks were seen.
/// </summary>
public static class LadderBench
{
    /// <summary>
    /// The cast throws unless a shoot-out mode has been entered, so "pace", which also enters runs,
    /// casts to the base class instead.
    /// </summary>
    private static GMContPenaltyShootout Controller => (GMContPenaltyShootout)InPlay.Controller;
    private static MatchStats Match => StatsService.Get()!.GetCurrMatchStats()!;

    [Bench("ladder", "share of shoot-outs that robots win, by matches won before; 'ladder 400' plays so many a figure, 'ladder 400 89' "
        + "only at 89 wins")]
    private static void Ladder(string[] args)
    {
        // A negative second number means no filter, so all four rows are printed; 'ladder 400 89'
        // skips the other three.
        int matches = KickBench.Number(args, 0, 100), only = KickBench.Number(args, 1, -1);
        KickBench.Start(1);
        foreach (var gm in (GameMode[])[GameMode.PenaltyShootoutTurbo, GameMode.PenaltyShootoutRelax])
        {
            KickBench.Enter(gm, SubGameMode.PenaltyShootout05);
            Console.WriteLine($"{gm,-24}{"30 ms",8}{"60 ms",8}{"90 ms",8}   off, percent won of {matches}");
            // The counts must rise, since Win only adds wins: asked for 1 after 30, it would leave
            // the ladder at 30.
            foreach (int wins in (int[])[1, 30, 60, 89])
            {
                if (only >= 0 && only != wins) continue;
                Win(wins);
                // This query is lazy: the matches are played when the row below is put together,
                // and going through it twice would play them twice. Each match gets a new Robot,
                // which for the 30 ms column is given 0.030 / 1.2533, about 0.0239.
                var won = ((double[])[0.030, 0.060, 0.090])
                    .Select(error => 100.0 * Enumerable.Range(0, matches).Count(_ => Play(new Robot(error / 1.2533))) / matches);
                Console.WriteLine($"{wins,24}{string.Concat(won.Select(static w => $"{w,8:0}"))}");
            }
        }
    }

    [Bench("pace", "seconds from the kick to the next highlight, after a good one and after a bad one, in runs and in shoot-outs")]
    private static void Pace()
    {
        KickBench.Start(3);
        foreach (var mode in Modes.Playable)
        {
            KickBench.Enter(mode.Id, mode.IsRun ? SubGameMode.None : SubGameMode.PenaltyShootout11);
            var hud = ((GMContPenaltyBase)InPlay.Controller).Hud;
            // Index 0 holds the waits after good kicks, index 1 those after bad ones.
            var secs = new[] { new List<double>(), new List<double>() };
            for (int kick = 0; kick < 14; kick++)
            {
                // A run forgives its first kicks, a shoot-out goes on for six of each side.
                if (kick % 4 == 0 && mode.IsRun) KickBench.NextRun();
                while (hud.CellShown < 0) Host.Frame();
                // Good and bad come in pairs: kicks 0 and 1 are good, 2 and 3 bad, 4 and 5 good.
                // Sides that take turns thus get both kinds, and a run renewed after four kicks
                // sees two of each.
                bool good = kick / 2 % 2 == 0;
                Trial.Kick(good);
                double start = Time.GameTime;
                while (hud.CellShown < 0 && Time.GameTime - start < 20) Host.Frame();
                // A wait that reaches the limit of 20 s is entered as it stands, not dropped.
                secs[good ? 0 : 1].Add(Time.GameTime - start);
            }
            // Sorting makes the middle element the median. Of 14 kicks 8 are good and 6 bad, so
            // the fifth and the fourth smallest are printed.
            foreach (var s in secs) s.Sort();
            Console.WriteLine($"{mode.Name,-24}good {secs[0][secs[0].Count / 2]:0.00} s, bad {secs[1][secs[1].Count / 2]:0.00} s");
        }
    }

    [Bench("shootouts", "forced kicks of both sides to the end of each match: the winner follows from what was seen; 'shootouts 10000'")]
    private static int Shootouts(string[] args)
    {
        int matches = KickBench.Number(args, 0, 200), faults = 0, kicks = 0, longest = 0;
        KickBench.Start(2);
        KickBench.Enter(GameMode.PenaltyShootoutTurbo, SubGameMode.PenaltyShootout03);
        long memory = 0;
        var clock = Stopwatch.StartNew();
        for (int m = 0; m < matches; m++)
        {
            // The heap is first measured after a tenth of the matches, so that what is loaded once
            // does not look like growth: of 200 matches the last 180 are compared.
            if (m == matches / 10) memory = GC.GetTotalMemory(true);
            Begin();
            int own = 0, theirs = 0, count = 0;
            while (!Match.IsEndOfMatch())
            {
                // Who strikes is read before the kick, because the side may change as soon as the
                // kick has counted.
                bool strikes = Match.IsPlayerStriking(), goal = Util.IsEventProbable(60);
                if (strikes != Globals.IsPlayerStriking()) faults++;
                int before = Match.tStats.GetTotalKicks() + Match.tStats.GetTotalKeeps();
                if (KickTrial.Play(Rng.Range(0, GoalCells.Count), goal, static () => 1 / 30.0) is { } wrong)
                {
                    faults++;
                    Console.WriteLine($"match {m}: {wrong}");
                }
                // A forced kick must raise the sum of kicks and keeps by exactly one; none or two
                // is a fault.
                if (Match.tStats.GetTotalKicks() + Match.tStats.GetTotalKeeps() != before + 1) faults++;
                // The tally follows the goal that was ordered, not the score of the match, and so
                // can be held against that score below.
                if (goal && strikes) own++;
                if (goal && !strikes) theirs++;
                kicks++;
                // A match that does not end is left after 201 kicks and still goes through the
                // check of its result.
                if (++count > 200) break;
            }
            longest = Math.Max(longest, count);
            // With 3 to 2 the match must say Won, with 2 to 3 Lost. A wrong score and a wrong
            // result together make one fault.
            if ((own, theirs) != (Match.Player.Goals, Match.Rival.Goals)
                || Match.GetResult() != (own > theirs ? MatchFinishState.Won : MatchFinishState.Lost)) faults++;
        }
        Console.WriteLine($"{matches} matches of {kicks} kicks, the longest {longest}, in {clock.Elapsed.TotalSeconds:0} s; {faults} "
            + $"faults, {KickBench.ExceptionCount} exceptions; "
            + $"the heap grew by {(GC.GetTotalMemory(true) - memory) / 1024.0:0} KB over the last {matches - matches / 10}");
        return faults + KickBench.ExceptionCount > 0 ? 1 : 0;
    }

    /// <summary>The ladder as it is after so many wins.</summary>
    private static void Win(int wins)
    {
        while (Match.tStats.ladder.Won < wins) Match.tStats.ladder.OnWon();
    }

    /// <summary>A match against a rival who has not been slowed by defeats. Who kicks first is up to the coin.</summary>
    internal static void Begin(TossState toss = TossState.none)
    {
        // The order matters: a running cutscene is ended, the result screen is loaded, and all
        // screens are gone before the game screen opens. Toss and difficulty are written after
        // Clear and before StartNewMatch, so the new match starts with them.
        Globals.cutsceneManager.Abort();
        for (MatchResultScreen.LoadAsync(); MatchResultScreen.instance is null;) Host.Frame();
        BaseScreen.HideAllActiveScreens();
        while (BaseScreen.GetTotalActiveScreens() > 0) Host.Frame();
        GameScreen.LoadAndShow(null);
        Match.Clear();
        Match.dynamicDifficultyF = 1;
        Match.SetToss(toss != TossState.none ? toss : Util.IsEventProbable(50) ? TossState.won_batting : TossState.lost_puttobowl);
        InPlay.Match.ClearShowScreenFlags();
        InPlay.Match.StartNewMatch();
    }

    private static bool Play(Robot robot)
    {
        Begin();
        // A match gets at most 900 s of the game's real time; after that its result is taken as it
        // stands.
        double end = Time.RealTime + 900;
        while (!Match.IsEndOfMatch() && Time.RealTime < end)
        {
            if (EnergyService.Get()!.GetBalance() < 5) EnergyService.Get()!.AddEnergy(100, "Bench");
            // Only the choices need eyes that are quick.
            World.Step(Controller.hud.CellShown >= 0 || Controller.hud.ArrowSwings ? 1 / 60.0 : 1 / 15.0);
            // The robot acts after the step, on what the HUD shows once that frame is done.
            robot.Play(Controller.hud);
        }
        return Match.GetResult() == MatchFinishState.Won;
    }
}
