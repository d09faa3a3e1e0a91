namespace DuridaRuvir;

/// <summary>
/// Makes a static method a command of the bench: <c>[Bench("kicks", "kicks a second")] static void Run()</c>. It may take the
/// remaining arguments as <c>string[]</c> and may return an exit code.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BenchAttribute(string name, string what) : Attribute
{
    public string Name => name;
    public string What => what;
}
