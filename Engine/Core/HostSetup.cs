using System.Reflection;

namespace DuridaRuvir;

/// <summary>What a game is started with, see <see cref="Host.Start"/>.</summary>
public sealed record HostSetup
{
    /// <summary>Where everything is kept; empty keeps nothing.</summary>
    public string DataFolder { get; init; } = "";
    /// <summary>Where the texts are; a missing folder is an empty one.</summary>
    public string ContentFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "Content");
    /// <summary>The assemblies with scenes, templates and <see cref="StartupAttribute"/> methods.</summary>
    public Assembly[] Rooms { get; init; } = [];
    /// <summary>Loaded once everything is set up.</summary>
    public string? FirstScene { get; init; }
    /// <summary>Null rolls new dice each time.</summary>
    public long? Seed { get; init; }
    /// <summary>Set: clocks move only with the frames, from this date on, and every frame is <see cref="Host.FixedFrame"/> long.</summary>
    public DateTime? SteppedFrom { get; init; }
}
