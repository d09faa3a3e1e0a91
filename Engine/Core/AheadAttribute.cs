namespace DuridaRuvir;

/// <summary>
/// Marks a static method without parameters that makes on a worker, while the window opens, what the first pictures need: Lazy values
/// mostly. It runs before <see cref="Host.Start"/>, and not in every program, so whoever needs a thing makes it or waits for it.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AheadAttribute : Attribute
{
    /// <summary>Only what comes after the first picture needs it, and that one comes sooner without it.</summary>
    public bool Later { get; init; }
}
