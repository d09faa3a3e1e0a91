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
    public const string Backups = "ProgressSaves", Pictures = "Pictures", Reports = "ANRDumps",
        Shared = "Shared";
    public static readonly string[] Kinds = [Backups, Pictures, Reports, Shared];
    private const int Most = 10, MostShared = 100, Days = 90;

    private long total;
    private readonly PartitionedRateLimiter<string> senders = PartitionedRateLimiter.Create<string, string>(from =>
        RateLimitPartition.GetFixedWindowLimiter(from, _ => new()
        {
            PermitLimit = (int)Math.Clamp(settings.Limits.Uploads / 100, Math.Max(settings.Limits.Picture, settings.Limits.Document),
                int.MaxValue),
            Window = TimeSpan.FromDays(1),
        }));

    /// <summary>Null for what is no picture by its content.</summary>
    public static string? EndingOf(byte[] picture) => picture switch
    {
        [0x89, (byte)'P', (byte)'N', (byte)'G', ..] => ".png",
        [0xFF, 0xD8, 0xFF, ..] => ".jpg",
        _ => null,
    };

    public static string Group(string kind, string identity) => kind + " " + identity;
    private static string Group(DateTimeOffset day) => "day " + day.ToString("yyyyMMdd", CultureInfo.InvariantCulture);

    public async Task<IResult> Keep(string from, string identity, string kind, string ending, byte[] content, string note = "")
    {
        var (refusal, name) = await Take(from, identity, kind, ending, content, note);
        return refusal ?? Results.Json(new { name });
    }

    /// <param name="from">The address that sends it.</param>
    /// <returns>Why it is not kept, or its name.</returns>
    public async Task<(IResult? Refusal, string Name)> Take(string from, string identity, string kind, string ending, byte[] content,
        string note)
    {
        if (Interlocked.Read(ref total) + content.Length > settings.Limits.Uploads)
            return (Results.StatusCode(StatusCodes.Status507InsufficientStorage), "");
        using var allowed = senders.AttemptAcquire(from, content.Length);
        if (!allowed.IsAcquired) return (Results.StatusCode(StatusCodes.Status429TooManyRequests), "");
        var now = clock.GetUtcNow();
        // Everybody may see the name of what is shared: it says nothing of the player, and nobody guesses it.
        var name = kind == Shared ? $"{Shared}/{now:yyyyMMdd}{RandomNumberGenerator.GetHexString(32, true)}{ending}"
            : $"{kind}/{identity.Replace(':', '-')}/{now:yyyyMMddHHmmss}-{RandomNumberGenerator.GetHexString(8, true)}{ending}";
        Interlocked.Add(ref total, content.Length);
        var (group, day) = (Group(kind, identity), Group(now));
        try
        {
            // The player's own row first: by it he is found when he is to be forgotten.
            await tables.Put(Table, new(group, name, now.ToUnixTimeMilliseconds(),
                new() { ["day"] = day, ["size"] = content.Length, ["note"] = note }));
            await tables.Put(Table, new(day, name, content.Length, new() { ["group"] = group }));
            await objects.Put(name, content);
        }
        catch
        {
            // What could not be written must not push out what was.
            await Remove(name, day, group, content.Length);
            throw;
        }
        int most = kind == Shared ? MostShared : Most;
        await Remove((await tables.Top(Table, group, most + 100)).Skip(most));
        return (null, name);
    }

    /// <summary>What stands for a shared picture in an address; null in one that leads to none.</summary>
    public static string? NameIn(string address) =>
        address.Split("/shared/", 2) is [_, var rest] ? rest.Split('/', '?', '#')[0] : null;

    /// <summary>The picture that somebody has shared, its title and who it was; null when there is none, or it is too old.</summary>
    /// <param name="name">The day and 32 letters, as in its address.</param>
    public async Task<(string File, string Title, string Identity)?> FindShared(string name)
    {
        if (name.Length != 40 || !name.All(char.IsAsciiHexDigitLower) || !DateTimeOffset.TryParseExact(name[..8], "yyyyMMdd",
            CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var day) || day < clock.GetUtcNow().AddDays(-Days - 1))
            return null;
        var file = (await tables.Get(Table, Group(day), [$"{Shared}/{name}.png", $"{Shared}/{name}.jpg"])).FirstOrDefault();
        return file is not null && await tables.Get(Table, file.Text("group"), file.Member) is { } own
            ? (file.Member, own.Text("note"), own.Group[Group(Shared, "").Length..]) : null;
    }

    /// <returns>Whether it was there.</returns>
    public async Task<bool> RemoveShared(string name)
    {
        if (await FindShared(name) is not { } post || await tables.Get(Table, Group(Shared, post.Identity), post.File) is not { } row)
            return false;
        await Remove([row]);
        return true;
    }

    public async Task Remove(string identity)
    {
        foreach (var kind in Kinds) await Remove(await tables.Top(Table, Group(kind, identity), int.MaxValue));
    }

    private async Task Remove(IEnumerable<StoredRow> rows)
    {
        foreach (var row in rows) await Remove(row.Member, row.Text("day"), row.Group, row.Body["size"]!.GetValue<long>());
    }

    /// <param name="last">The group in which it was found: whoever is interrupted finds it again.</param>
    private async Task Remove(string name, string first, string last, long size)
    {
        await objects.Delete(name);
        await tables.Delete(Table, first, name);
        await tables.Delete(Table, last, name);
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
