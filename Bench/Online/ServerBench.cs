/*
 * Measures the game's server in two separate ways. The first fills a score table in a fresh SQLite
 * file with a million rows and times the query for the best 50 on the storage code itself, without
 * HTTP. The second starts the server as a process of its own, signs in 16 players through a local
 * name server, and lets them send requests back to back for a given time. Both print the median
 * and the 99th percentile; the second adds the processor time that a request costs.
 */
using System.Diagnostics;
using Microsoft.Data.Sqlite;

namespace DuridaRuvir;

/// <summary>The server by itself, on two cores, with players who never rest.</summary>
internal static class ServerBench
{
    /// <summary>
    /// Players is also the highest number of requests under way at once, since each player waits
    /// for an answer before asking again.
    /// </summary>
    private const int Players = 16, Millions = 1_000_000;

    [Bench("server", "requests a second of the game's server on two cores, and the top 50 of a million scores; 'server 30' asks for 30 s")]
    private static void Run(string[] args)
    {
        Top().GetAwaiter().GetResult();
        Requests(TimeSpan.FromSeconds(KickBench.Number(args, 0, 10))).GetAwaiter().GetResult();
    }

    private static async Task Top()
    {
        var (folder, scores) = (Scratch.Folder(), new StoredTable("TopScores", "gID", "fbID", "TpSc", IsLarge: true));
        var tables = Stores.Tables(folder, "");
        // The raw INSERT below creates no table, so the store has to be used first. This row comes
        // on top of the million.
        await tables.Put(scores, new("Penalty_1", "first", 5, []));
        using (var file = new SqliteConnection("Data Source=" + Path.Combine(folder, "server.db")))
        {
            file.Open();
            using var fill = file.CreateCommand();
            // The recursive query counts from 1 to a million. The INSERT names no columns, so its
            // four values must stay in the table's order: both keys, the score, the JSON text.
            // Scores run from 0 to 4999, so about 200 rows share each one, and the top 50 are
            // usually all ties.
            fill.CommandText = $$"""
                WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < {{Millions}})
                INSERT INTO TopScores SELECT 'Penalty_1', 'gl_' || i, abs(random() % 5000), '{"Nm":"Player ' || i || '","TpScTr":"1,2,3,4",'
                    || '"awsID":"us-east-1:00000000-0000-0000-0000-000000000000","Cn":"BR","xpL":7,"spLBat":1,'
                    || '"spLBow":1,"spLFld":1,"appVer":"1.0.0","platf":7,"headStart":0,"goldM":0,"silverM":0,"bronzeM":0}' FROM n
                """;
            fill.ExecuteNonQuery();
        }
        List<double> took = [];
        for (int i = 0; i < 3000; i++)
        {
            long start = Stopwatch.GetTimestamp();
            var top = await tables.Top(scores, "Penalty_1", 50);
            took.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            // Checks only the count and that the first is not below the last; equal scores pass,
            // because ties are common here.
            if (top.Count != 50 || top[0].Order < top[^1].Order) throw new InvalidOperationException("These are not the top 50");
        }
        (tables as IDisposable)?.Dispose();
        // Drops the first 1000 timings as a warm-up. This must come before the sort, or the
        // fastest would go instead. Of the 2000 left, index 1000 is the median and 1980 the 99th
        // percentile.
        took = took[1000..];
        took.Sort();
        Console.WriteLine($"top 50 of {Millions:N0}: {took[took.Count / 2]:0.00} ms, 99 of 100 under "
            + $"{took[took.Count * 99 / 100]:0.00} ms");
    }

    private static async Task Requests(TimeSpan time)
    {
        using var names = new NameServer();
        const string address = "http://127.0.0.1:5079";
        var start = new ProcessStartInfo("dotnet",
            [Path.Combine(AppContext.BaseDirectory, "Server.dll")])
        { RedirectStandardOutput = true };
        // A double underscore in an environment variable stands for a level in .NET configuration:
        // Limits__RequestsOfAddress sets Limits:RequestsOfAddress.
        foreach (var (name, value) in new[] { ("Address", address), ("Data", Scratch.Folder()), ("Limits__RequestsOfIdentity", "0"),
            ("Limits__RequestsOfAddress", "0"), ("Accounts__Google__Authority", names.Address),
            ("Accounts__Google__ClientId", "penalty-Google") })
            start.Environment[name] = value;
        using var server = Process.Start(start)!;
        try
        {
            // The 3 is a bit mask, binary 11: processors 0 and 1. .NET supports this property only
            // on Windows and Linux, hence the check.
            if (OperatingSystem.IsLinux() || OperatingSystem.IsWindows()) server.ProcessorAffinity = 3;
            // The server's first line of output is taken as the sign that it is up; the sign-ins
            // follow at once.
            await server.StandardOutput.ReadLineAsync();
            var players = Enumerable.Range(0, Players).Select(_ => new Installation(address, names.Address)).ToArray();
            for (int i = 0; i < Players; i++)
                if (await players[i].SignIn("Player " + i) != "Google") throw new InvalidOperationException("Nobody can sign in");
            await Ask(players, TimeSpan.FromSeconds(3)); // until the compiler is done
            var worked = server.TotalProcessorTime;
            var took = await Ask(players, time);
            server.Refresh();
            // The difference of two readings leaves out the start, the sign-ins and the warm-up.
            // For example, 20 s of processor time over 40,000 requests gives 0.50 ms each.
            worked = server.TotalProcessorTime - worked;
            Console.WriteLine($"{took.Count / time.TotalSeconds:0} requests a second of {Players} players on two cores: "
                + $"{took[took.Count / 2]:0.0} ms, 99 of 100 under {took[took.Count * 99 / 100]:0.0} ms, the longest {took[^1]:0} ms; "
                + $"a request takes {worked.TotalMilliseconds / took.Count:0.00} ms of a processor");
        }
        finally
        {
            // Reached also when a sign-in or a request throws, so the child does not live on and
            // hold the port.
            server.Kill();
        }
    }

    /// <returns>What each request took, in milliseconds, shortest first.</returns>
    private static async Task<List<double>> Ask(Installation[] players, TimeSpan time)
    {
        // One end for all players, in Stopwatch ticks. It is checked only before a request, so the
        // last ones may finish a little later.
        long end = Stopwatch.GetTimestamp() + (long)(time.TotalSeconds * Stopwatch.Frequency);
        var all = await Task.WhenAll(players.Select((p, n) => Task.Run(async () =>
        {
            List<double> took = [];
            var document = "{\"a\":\"" + new string('x', 20_000) + "\"}";
            // Ask runs twice with the same players, so the second run must go on from the mark
            // that the warm-up left on the server.
            string mark = (string?)(await p.Ask("GET", "/progress")).Body["mark"] ?? "";
            for (int i = 0; Stopwatch.GetTimestamp() < end; i++)
            {
                long start = Stopwatch.GetTimestamp();
                var next = $"{start}";
                int score = 2 + i % 4000;
                // Out of eight requests, one writes the progress, one writes a score, two read a
                // board, one each reads commands and week, and two read the progress with the
                // known mark. Scores go to boards 1 to 4 by player, for example player 5 to board
                // 2, while all board reads go to board 1.
                var status = (i % 8) switch
                {
                    0 => await p.Status("PUT", "/progress", new { document, mark = next, seen = mark }),
                    1 => await p.Status("PUT", $"/boards/{1 + n % 4}/all", new { TpSc = score, trans = $"{score}" }),
                    2 or 3 => await p.Status("GET", "/boards/1/all"),
                    4 => await p.Status("GET", "/commands"),
                    5 => await p.Status("GET", "/week"),
                    _ => await p.Status("GET", "/progress?mark=" + mark),
                };
                took.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                // Moves on only after the request, because the PUT itself still sends the old mark
                // as seen.
                if (i % 8 == 0) mark = next;
                if (status is not ("200" or "304" or "409")) throw new InvalidOperationException("The server says " + status);
            }
            return took;
        })));
        return [.. all.SelectMany(static t => t).Order()];
    }
}
