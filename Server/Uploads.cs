using System.Security.Cryptography;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http;

namespace DuridaRuvir;

/// <summary>
/// Backups, pictures and reports of hangs that players' games send in: the ten newest of each identity, for 90 days, up to a size
/// altogether. Guests cost nothing to invent.
/// </summary>
internal sealed class Uploads(ServerSettings settings, ITables tables, IObjects objects, TimeProvider clock)
{
    /// <summary>By kind and identity, and once more by day.</summary>
    public static readonly StoredTable Table = new("Uploads");
    public const string Backups = "ProgressSaves", Pictures = "Pictures", Reports = "ANRDumps";
    public static readonly string[] Kinds = [Backups, Pictures, Reports];
    private const int Most = 10, Days = 90;

    private long total;
    private readonly PartitionedRateLimiter<string> senders = PartitionedRateLimiter.Create<string, string>(from =>
        RateLimitPartition.GetFixedWindowLimiter(from, _ => new()
        {
            PermitLimit = (int)Math.Clamp(settings.Limits.Uploads / 100, Math.Max(settings.Limits.Picture, settings.Limits.Document),
                int.MaxValue),
            Window = TimeSpan.FromDays(1),
        }));

    public static string Group(string kind, string identity) => kind + " " + identity;
    private static string Group(DateTimeOffset day) => "day " + day.ToString("yyyyMMdd", CultureInfo.InvariantCulture);

    /// <param name="from">The address that sends it.</param>
    public async Task<IResult> Keep(string from, string identity, string kind, string ending, byte[] content, string note = "")
    {
        if (Interlocked.Read(ref total) + content.Length > settings.Limits.Uploads)
            return Results.StatusCode(StatusCodes.Status507InsufficientStorage);
        using var allowed = senders.AttemptAcquire(from, content.Length);
        if (!allowed.IsAcquired) return Results.StatusCode(StatusCodes.Status429TooManyRequests);
        var now = clock.GetUtcNow();
        var name = $"{kind}/{identity.Replace(':', '-')}/{now:yyyyMMddHHmmss}-{RandomNumberGenerator.GetHexString(8, true)}{ending}";
        Interlocked.Add(ref total, content.Length);
        var group = Group(kind, identity);
        await tables.Put(Table, new(Group(now), name, content.Length, new() { ["group"] = group }));
        await tables.Put(Table, new(group, name, now.ToUnixTimeMilliseconds(),
            new() { ["day"] = Group(now), ["size"] = content.Length, ["note"] = note }));
        await objects.Put(name, content);
        await Remove((await tables.Top(Table, group, Most + 100)).Skip(Most));
        return Results.Json(new { name });
    }

    public async Task Remove(string identity)
    {
        foreach (var kind in Kinds) await Remove(await tables.Top(Table, Group(kind, identity), int.MaxValue));
    }

    private async Task Remove(IEnumerable<StoredRow> rows)
    {
        foreach (var row in rows) await Remove(row.Member, row.Group, row.Text("day"), row.Body["size"]!.GetValue<long>());
    }

    private async Task Remove(string name, string group, string day, long size)
    {
        await objects.Delete(name);
        await tables.Delete(Table, group, name);
        await tables.Delete(Table, day, name);
        Interlocked.Add(ref total, -size);
    }

    /// <summary>Removes what is too old, and counts what other copies of the server have taken in meanwhile.</summary>
    public async Task Sweep()
    {
        var now = clock.GetUtcNow();
        for (int age = Days + 1; age < Days * 3; age++)
            foreach (var row in await tables.Top(Table, Group(now.AddDays(-age)), int.MaxValue))
                await Remove(row.Member, row.Text("group"), row.Group, row.Order);
        long sum = 0;
        for (int age = 0; age <= Days; age++)
            foreach (var row in await tables.Top(Table, Group(now.AddDays(-age)), int.MaxValue)) sum += row.Order;
        Interlocked.Exchange(ref total, sum);
    }
}
