using System.Reflection;
using DuridaRuvir;

// dotnet run -c Release --project Bench [command] [arguments]
// dotnet run -c Release --project Bench -- --scene Gallery      the program with trials and galleries, and all that it takes itself
if (args is [['-', '-', ..], ..])
{
    // A play script has no browser of its own, and signs in as Anna.
    LocalPlayer.BrowseAs("Anna");
    // What is tried here stays away from the player's own progress.
    return DuridaRuvir.Program.Run(["--data", Host.UsualDataFolder("Penalty Bench"), .. args], "Bench");
}

// Its start is measured, and looks for nothing else.
if (args is ["speed-bare"]) return SpeedBench.Bare();

var commands = typeof(BenchAttribute).Assembly.GetTypes()
    .SelectMany(static t => t.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
    .Select(static m => (Method: m, Mark: m.GetCustomAttribute<BenchAttribute>()!))
    .Where(static c => c.Mark is not null)
    .OrderBy(static c => c.Mark.Name, StringComparer.Ordinal)
    .ToDictionary(static c => c.Mark.Name);

var name = args.Length > 0 ? args[0] : "frames";
if (!commands.TryGetValue(name, out var command))
{
    Console.WriteLine("Commands:");
    foreach (var c in commands.Values) Console.WriteLine($"  {c.Mark.Name,-12} {c.Mark.What}");
    return name == "help" ? 0 : 2;
}
#if DEBUG
Console.WriteLine("A debug build: figures mean little. Use -c Release.");
#endif
TutorialService.bKnowsAll = true;
return command.Method.Invoke(null, BindingFlags.DoNotWrapExceptions, null,
    command.Method.GetParameters().Length == 0 ? null : [args[1..]], null) is int code ? code : 0;
