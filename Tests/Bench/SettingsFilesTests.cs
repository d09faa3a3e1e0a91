/*
 * Runs the bench as a separate process in a folder of its own and judges it by exit code and
 * printed text. The one test packs settings and unpacks them again, does the same with a hang
 * report that went through a local server, and ends with calls that must fail.
 */
using System.Diagnostics;
using System.Text;
using DuridaRuvir;

namespace Tests;

/// <summary>The bench as a publisher uses it.</summary>
public class SettingsFilesTests
{
    /// <summary>
    /// Says holds the standard output followed by the errors, so a caller cannot tell which stream
    /// a line came from.
    /// </summary>
    private static (int Code, string Says) Bench(string folder, params string[] command)
    {
        using var bench = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Bench.dll"), .. command])
        {
            WorkingDirectory = folder, RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        // Both streams are read at once. Read one after the other, a full pipe of the second would
        // stop the child while this side still waits for the first.
        var errors = bench.StandardError.ReadToEndAsync();
        var says = bench.StandardOutput.ReadToEnd();
        bench.WaitForExit();
        // A debug build says first that it is one.
        var lines = (says + errors.Result).Replace("\r", "").Split('\n')
            .Where(static l => !l.StartsWith("A debug build", StringComparison.Ordinal));
        return (bench.ExitCode, string.Join('\n', lines));
    }

    [Fact]
    public async Task What_was_packed_for_the_games_or_by_them_can_be_read()
    {
        var folder = Fresh.Folder();
        File.WriteAllText(Path.Combine(folder, "new.json"), """{"Word": "Zoë", "Numbers": [1, 1, 1, 1, 1, 1, 1]}""");
        Assert.Equal(0, Bench(folder, "settings", "new.json", "web", "1.0.0").Code);
        // Single also fails when the command wrote more than one such file.
        var numbers = Directory.GetFiles(folder, "AppSettings.json.gz", SearchOption.AllDirectories).Single();
        var (code, says) = Bench(folder, "unpack", numbers);
        var packed = Json.Parse(says)!;
        // The word tests letters beyond ASCII, and build_version must be the version given on the
        // command line.
        Assert.Equal((0, "Zoë", 7, "1.0.0"), (code, packed["Word"].AsText, packed["Numbers"].Count, packed["build_version"].AsText));

        // As the server keeps it.
        var text = "ANR in Main Thread. Timeout: 10\n\n" + string.Concat(Enumerable.Repeat("at Ball.Update()\nat World.Step()\n", 9));
        using var online = new LocalOnline(folder);
        var player = await Caller.Named("Ann", online: online);
        // Sent as the compressed bytes in Base64; the server's copy is then looked up in its
        // folder on disk.
        Assert.StartsWith("200", await player.Status("PUT", "/reports",
            new { report = Convert.ToBase64String(UtilCompression.CompressBytes(Encoding.ASCII.GetBytes(text))) }));
        var report = Directory.GetFiles(Path.Combine(folder, "objects", "ANRDumps"), "*", SearchOption.AllDirectories).Single();
        // The command ends what it prints with a line break, in addition to the one the text
        // already ends with.
        Assert.Equal((0, text + "\n"), Bench(folder, "unpack", report));

        File.WriteAllBytes(Path.Combine(folder, "empty"), []);
        // Code 2 stands for a command without its file, 1 for a file that is missing or cannot be
        // unpacked. The whole output is compared, so nothing else may be printed.
        foreach (var (command, answer, line) in new (string[], int, string)[]
        {
            (["unpack"], 2, "Which file? unpack AppSettings.json.gz\n"),
            (["unpack", "new.json"], 1, "new.json is not packed as the game does it.\n"),
            (["unpack", "empty"], 1, "empty is not packed as the game does it.\n"),
            (["unpack", "none.gz"], 1, $"Could not find file '{Path.Combine(folder, "none.gz")}'.\n"),
        })
            Assert.Equal((answer, line), Bench(folder, command));
    }
}
