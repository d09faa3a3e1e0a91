/*
 * Starts the program as a child process in a fresh folder, hands it the steps as a file and waits
 * for its end. The resulting Run keeps the exit code, both outputs and the folder, from which
 * tests then read files and pictures.
 */
using System.Diagnostics;
using DuridaRuvir;

namespace Tests;

/// <summary>Runs the program itself, without a window, on a play script, and looks at the pictures it took.</summary>
internal static class GameProcess
{
    public sealed record Run(int ExitCode, string Output, string Errors, string Folder)
    {
        public byte[] File(string name) => System.IO.File.ReadAllBytes(Path.Combine(Folder, name));
        public Texture Picture(string name) => new ImageCodec().Decode(File(name)) ?? throw new InvalidDataException(name);
    }

    public static Run Play(string steps, params string[] arguments)
    {
        var folder = Fresh.Folder();
        File.WriteAllText(Path.Combine(folder, "steps.txt"), steps);
        // A player's program has no galleries.
        var program = arguments.Contains("--scene") ? "Bench.dll" : "Penalty.dll";
        // The data folder lies inside the run's own folder, which keeps saved data of runs side by
        // side apart. The caller's arguments come last.
        string[] all = [Path.Combine(AppContext.BaseDirectory, program), "--offscreen", "--play", "steps.txt", "--data",
            Path.Combine(folder, "data"), "--seed", "7", .. arguments];
        using var process = Process.Start(
            new ProcessStartInfo("dotnet", all)
            {
                WorkingDirectory = folder, RedirectStandardOutput = true,
                RedirectStandardError = true
            })!;
        // Read in the background, or a child with many errors would block on a full pipe while its
        // output is awaited.
        var errors = process.StandardError.ReadToEndAsync();
        var output = process.StandardOutput.ReadToEnd();
        if (!process.WaitForExit(TimeSpan.FromMinutes(2))) process.Kill(entireProcessTree: true);
        return new Run(process.ExitCode, output, errors.Result, folder);
    }

    public static Color At(this Texture t, int x, int y)
    {
        // Four bytes a pixel, row by row: x 3, y 2 in a picture 640 wide begins at byte 5132. The
        // fourth byte is left out of the colour.
        var p = t.Pixels.AsSpan((y * t.Width + x) * 4);
        return Color.Rgb(p[0] << 16 | p[1] << 8 | p[2]);
    }
}
