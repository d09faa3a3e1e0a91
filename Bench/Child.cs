using System.Diagnostics;

namespace DuridaRuvir;

/// <summary>A second bench program, to be killed by the first.</summary>
internal static class Child
{
    /// <param name="command">A command of the bench and its arguments. What it writes is read through the process.</param>
    public static Process Start(params string[] command)
    {
        var start = new ProcessStartInfo(Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet",
            ["exec", typeof(Child).Assembly.Location, .. command])
        { RedirectStandardOutput = true };
        start.Environment["DOTNET_EnableDiagnostics"] = "0"; // a killed runtime leaves its debugging pipes behind
        return Process.Start(start)!;
    }
}
