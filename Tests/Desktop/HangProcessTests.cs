/*
 * Plays the hang scene four times in real time, each with another way to hang, and reads the
 * report each run left in its data folder.
 */
namespace Tests;

public class HangProcessTests
{
    /// <summary>The program itself stops answering, in real time. Its data folder then names the method.</summary>
    [DrawingFact]
    public void A_game_that_hangs_files_where()
    {
        // Patience is set to 4, so a hang of 15 must be reported and one of 2 must not, which the
        // null stands for. The runs may finish in any order, hence each carries its method along.
        var runs = new (string Type, string? Method)[]
            {
                ("loop 15", "MainThreadBlock"), ("lock 15", "WaitForLock"), ("sleep 15", "MainThreadSleep"), ("loop 2", null),
            }
            .AsParallel().WithDegreeOfParallelism(4).Select(static r => (r.Method, Run: GameProcess.Play(
                $"until Play\nwait 3\ntype patience 4\nwait 1\ntype {r.Type}\nwait 1", "--scene", "HangTest", "--live"))).ToList();
        foreach (var (method, run) in runs)
        {
            Assert.Equal((0, ""), (run.ExitCode, run.Errors));
            var file = Path.Combine(run.Folder, "data", "ANR_MT.txt");
            Assert.Equal(method is not null, File.Exists(file));
            if (method is null) continue;
            var report = File.ReadAllText(file);
            // Deeper calls may stand above the method, but its caller Hang must follow directly
            // below.
            Assert.Matches("^ANR in Main Thread. Timeout: 4\n\nmain \\d+\n(  .*\n)*"
                + $"  DuridaRuvir.HangTest.{method}\n  DuridaRuvir.HangTest.Hang\n", report);
            Assert.True(report.Contains("\nScreens: Menu\nMode: None\n"), report);
        }
    }
}
