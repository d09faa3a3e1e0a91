/*
 * Checks score lists and medals from end to end. In each week Play lets every Robot start the
 * "boardskept" bench twice as a child process on its own folder: once to score until it is killed,
 * once with "settle" to send what still waits. The children write what they scored to standard
 * output, and Hear keeps it in Runs. Compare then reads the lists through a guest and holds them
 * against Runs; the medals are compared after the last week.
 */
using System.Collections.Concurrent;

namespace DuridaRuvir;

/// <summary>
/// Robots score in all modes through the game's own services, over two Mondays. One answer in eight is lost, and each game is killed once
/// a week. Then every list is compared with what they really scored, and every medal with the week it was for.
/// </summary>
public static class BoardsBench
{
    /// <summary>
    /// Modes 1 to 4 have the weekly list "current" and medals here, 5 and 6 are compared in "all"
    /// only. This constant hides the class of the same name, which is therefore written
    /// DuridaRuvir.Modes below.
    /// </summary>
    private const int Weeks = 3, FirstShootout = 5, Modes = 6;
    private static readonly ConcurrentQueue<string> Faults = [];

    [Bench("boards", "so many robots (200) fill all score lists over two Mondays")]
    private static int Run(string[] args) => Play(KickBench.Number(args, 0, 200)).GetAwaiter().GetResult();

    private static async Task<int> Play(int count)
    {
        var root = Scratch.Folder();
        var clock = new ShiftedClock();
        using var online = new LocalOnline(Path.Combine(root, "server"), clock);
        var deployment = Path.Combine(root, "Deployment.json");
        File.WriteAllText(deployment, online.Deployment);
        Robot[] robots = [.. Enumerable.Range(0, count)
            .Select(i => new Robot($"Robot{i}", Path.Combine(root, $"{i}"), deployment))];
        var guest = new Installation(online.Server.Address, online.Names.Address);
        // Wednesdays, so that the run may take its time.
        var today = DateTime.UtcNow;
        // DayOfWeek counts from Sunday as 0: on a Friday the shift is 3 - 5 = -2 days, on a Sunday
        // 3 days forward. Each pass adds seven days, so two Mondays lie between the three weeks.
        clock.Shift = TimeSpan.FromDays(3 - (int)today.DayOfWeek);
        for (int week = 0; week < Weeks; week++, clock.Shift += TimeSpan.FromDays(7))
        {
            int day = (int)(clock.GetUtcNow().UtcDateTime - new DateTime(2026, 3, 2)).TotalDays;
            // Returns only when each robot is done with both children, so the lists stand still
            // and Runs can be read without a lock.
            Parallel.ForEach(robots, new ParallelOptions { MaxDegreeOfParallelism = 4 }, r => r.Play(week, day));
            await guest.Start();
            for (int mode = 1; mode <= Modes; mode++)
            {
                await Compare(guest, robots, mode, "all", static r => r.Runs);
                if (mode >= FirstShootout) continue;
                // Places 0, 1 and 2 count as gold, silver and bronze, the order in which Settle
                // prints them. The last week earns none, as no later start of the game looks back
                // at it.
                foreach (var place in (await Compare(guest, robots, mode, "current", r => r.Runs.Where(s => s.Week == week)))
                    .Take(3).Index())
                    if (week < Weeks - 1) robots.First(r => r.SocialId == place.Item).Medals[place.Index]++;
            }
        }
        // Won holds the last "end" line, such as "1 0 2". A robot that never got that far has an
        // empty Won, which differs even from "0 0 0".
        foreach (var r in robots)
            if (r.Won != string.Join(' ', r.Medals)) Faults.Enqueue($"{r.Name} has the medals {r.Won} for {string.Join(' ', r.Medals)}");
        foreach (var f in Faults.Take(30)) Console.WriteLine(f);
        // A run that was saved in time is in Runs twice, as "run" and as "safe", so only the
        // unsafe entries are counted.
        Console.WriteLine($"{robots.Length} robots, {robots.Sum(static r => r.Runs.Count(static s => !s.IsSafe))} runs, "
            + $"{robots.Sum(static r => r.Kills)} kills, "
            + $"{robots.Sum(static r => r.Medals.Sum())} medals, {Faults.Count} faults");
        return Faults.IsEmpty ? 0 : 1;
    }

    /// <returns>Who stands there, the best first.</returns>
    private static async Task<List<string>> Compare(Installation guest, Robot[] robots, int mode, string list,
        Func<Robot, IEnumerable<(int Week, int Mode, int Score, bool IsSafe)>> runs)
    {
        var ids = new List<string>();
        int last = int.MaxValue;
        foreach (var part in robots.Chunk(100))
        {
            var lines = (await guest.Ask("POST", $"/boards/{mode}/{list}/of",
                new { ids = part.Select(static r => r.SocialId) })).Body["lines"]!
                .AsArray().ToDictionary(static l => (string)l!["fbID"]!, static l => (int)l!["TpSc"]!);
            foreach (var r in part)
            {
                // What was scored in the moment of the kill may be there or not.
                var own = runs(r).Where(s => s.Mode == mode).ToList();
                // A robot missing from the answer counts as 0. With a safe 40 and an unsafe 90 the
                // list may hold 40 or 90; 0 is too little, and 60 was never scored.
                int there = lines.GetValueOrDefault(r.SocialId), least = own.Where(static s => s.IsSafe).Select(static s => s.Score)
                    .DefaultIfEmpty().Max();
                if (there < least || there > 0 && !own.Exists(s => s.Score == there))
                    Faults.Enqueue($"{list} of mode {mode} has {there} for {r.Name}, who scored "
                        + $"{string.Join(' ', own.Select(static s => s.Score))}");
            }
        }
        foreach (var line in (await guest.Ask("GET", $"/boards/{mode}/{list}")).Body["lines"]!.AsArray())
        {
            if ((int)line!["TpSc"]! > last) Faults.Enqueue($"{list} of mode {mode} is out of order");
            last = (int)line["TpSc"]!;
            var player = Array.Find(robots, r => r.SocialId == (string)line["fbID"]!);
            if (player?.Name != (string)line["Nm"]!) Faults.Enqueue($"{line["Nm"]} stands under the id of {player?.Name ?? "nobody"}");
            else ids.Add(player.SocialId);
        }
        return ids;
    }

    private sealed class Robot(string name, string folder, string deployment)
    {
        public readonly List<(int Week, int Mode, int Score, bool IsSafe)> Runs = [];
        public readonly int[] Medals = new int[3];
        public string Name => name;
        public string SocialId = "", Won = "";
        public int Kills;

        /// <param name="day">By the clock of the bench.</param>
        public void Play(int week, int day)
        {
            var dice = new Random(HashCode.Combine(name.Length, folder.Length, week));
            using (var child = Child.Start("boardskept", folder, deployment, name, $"{day}"))
            {
                // Ends after 2 to 11 "safe" lines, or when the child's output ends by itself. Hear
                // runs after the body, so the line that brings the count to 0 is still kept.
                for (int runs = dice.Next(2, 12); runs > 0 && child.StandardOutput.ReadLine() is { } line; Hear(week, line))
                    if (line.StartsWith("safe", StringComparison.Ordinal)) runs--;
                // The pipe may still hold lines written before the kill. A "run" left unread there
                // would make its score on the list look invented.
                child.Kill();
                while (child.StandardOutput.ReadLine() is { } line) Hear(week, line);
                child.WaitForExit();
                Kills++;
            }
            using (var child = Child.Start("boardskept", folder, deployment, name, $"{day}", "settle"))
            {
                while (child.StandardOutput.ReadLine() is { } line) Hear(week, line);
                child.WaitForExit();
            }
        }

        private void Hear(int week, string line)
        {
            switch (line.Split(' '))
            {
                case ["run", var mode, var score]:
                    Runs.Add((week, KickBench.Number([mode], 0, 0), KickBench.Number([score], 0, 0), false)); break;
                case ["safe", var mode, var score]:
                    Runs.Add((week, KickBench.Number([mode], 0, 0), KickBench.Number([score], 0, 0), true)); break;
                case ["end", var id, .. var medals]: (SocialId, Won) = (id, string.Join(' ', medals)); break;
                case ["fault", ..]: Faults.Enqueue($"{name}, week {week}: {line}"); break;
            }
        }
    }

    // ---- in the game that is killed

    private sealed class LosesSome(Random dice) : IHttp
    {
        private readonly HttpService http = new();

        /// <summary>
        /// The request goes out in full, and only the answer is swapped, one time in eight, for one
        /// with status 0. So the server may have stored a score without the game hearing of it.
        /// </summary>
        public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
            Action<HttpAnswer> answer) => http.Send(method, address, body, headers, timeoutSeconds, a =>
                answer(dice.Next(8) == 0 ? new(0, [], new Dictionary<string, string>(), "lost") : a));
    }

    [Bench("boardskept", "scores until it is killed, for 'boards'")]
    private static void Play(string[] args)
    {
        // Both hashes are seeded anew in each process, so a robot scores differently each week and
        // a run cannot be repeated exactly.
        var dice = new Random(HashCode.Combine(args[2].GetHashCode(StringComparison.Ordinal), args.Length));
        KickBench.StartHost(1, args[0], day: KickBench.Number(args, 3, 0));
        LocalPlayer.Connect(File.ReadAllText(args[1]), args[2]);
        FrameworkServices.Start(GameServices.All);
        Until(static () => PlayerProgressService.IsInitialized());
        AnalyticsService.SetFirstLaunchFlag();
        PlayerProgressService.Get()!.SetCountrySelection("FI, Finland");
        if (!PlayerProgressService.IsSocialIdValid()) GoogleService.Get()!.Login();
        Until(static () => PlayerProgressService.IsSocialIdValid() && !PlayerProgressService.IsAnyAwsOperationInProgress());
        if (args.Length > 4)
        {
            Settle();
            return;
        }
        // Comes after the sign-in and after the branch to Settle, so only the scoring loses
        // answers; until here the plain HttpService from Connect is in use.
        Platform.Http = new LosesSome(dice);
        while (true)
        {
            int mode = dice.Next(1, DuridaRuvir.Modes.All.Length + 1), score = dice.Next(2, 400);
            // Must be written before the score is submitted. If the kill comes in between, the
            // parent knows of a run that may or may not be listed; written later, a score could
            // stand there that nobody told of.
            Console.WriteLine($"run {mode} {score}");
            LeaderboardsService.Get()!.SubmitHighScore((GameMode)mode, score, 0, Util.ToString(score), "", "", false);
            PlayerProgressService.SaveNow();
            PlayerProgressService.OnceSaved(() => Console.WriteLine($"safe {mode} {score}"));
            for (int frames = dice.Next(1, 60); frames > 0; frames--) Host.Frame();
        }
    }

    /// <summary>Sends what waits, and looks for medals as a player does.</summary>
    private static void Settle()
    {
        var boards = LeaderboardsService.Get()!;
        foreach (var mode in DuridaRuvir.Modes.All)
        {
            // Done only when a call of SubmitCachedHighScore leaves no operation in progress. One
            // that starts something is waited for over the next frames, then the call is repeated.
            Until(() =>
            {
                if (PlayerProgressService.IsAnyAwsOperationInProgress()) return false;
                boards.SubmitCachedHighScore(false);
                return !PlayerProgressService.IsAnyAwsOperationInProgress();
            });
            if (mode.IsRun) boards.FetchTopScoresPrevWeek(mode.Id, true);
            Until(static () => !PlayerProgressService.IsAnyAwsOperationInProgress());
        }
        int Medals(Func<int, int> of) => DuridaRuvir.Modes.All.Sum(m => of((int)m.Id));
        Console.WriteLine($"end {PlayerProgressService.GetSocialId()} {Medals(Util.GetTotalWeeklyGoldMedals)} "
            + $"{Medals(Util.GetTotalWeeklySilverMedals)} {Medals(Util.GetTotalWeeklyBronzeMedals)}");
        Host.Stop();
    }

    private static void Until(Func<bool> condition)
    {
        // The condition is tested before any frame, so one that already holds costs none. After
        // 7200 frames without it the process ends with code 1.
        for (int frames = 0; !condition(); Host.Frame())
            if (++frames > 60 * 120)
            {
                Console.WriteLine("fault: it waits for ever");
                Environment.Exit(1);
            }
    }
}
