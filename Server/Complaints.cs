using System.Collections.Concurrent;
using Microsoft.Extensions.Logging;

namespace DuridaRuvir;

/// <summary>For the operator: what any stranger can bring about a thousand times is told once a minute.</summary>
internal sealed class Complaints(ILogger<Complaints> log, TimeProvider clock)
{
    private static readonly TimeSpan Silence = TimeSpan.FromMinutes(1);
    private readonly ConcurrentDictionary<string, DateTimeOffset> told = [];

    /// <param name="what">One of few texts: each counts for itself.</param>
    /// <param name="detail">Never what a stranger has sent.</param>
    public void Tell(string what, string detail = "")
    {
        var now = clock.GetUtcNow();
        if (told.TryGetValue(what, out var last) && now - last < Silence && now >= last) return;
        // Of several at once, one speaks.
        if (last == default ? told.TryAdd(what, now) : told.TryUpdate(what, now, last)) log.LogWarning("{What}{Detail}", what, detail);
    }
}
