using System.Security.Cryptography;
using Microsoft.AspNetCore.Http;

namespace DuridaRuvir;

/// <summary>Backups and pictures that players' games send in: the ten newest of each identity.</summary>
internal sealed class Uploads(ITables tables, IObjects objects, TimeProvider clock)
{
    public static readonly StoredTable Table = new("Uploads");
    private const int Most = 10;

    public async Task<IResult> Keep(string identity, string folder, string ending, byte[] content)
    {
        var now = clock.GetUtcNow();
        var name = $"{folder}/{identity.Replace(':', '-')}/{now:yyyyMMddHHmmss}-{RandomNumberGenerator.GetHexString(8, true)}{ending}";
        await objects.Put(name, content);
        await tables.Put(Table, new(identity, name, now.ToUnixTimeMilliseconds(), new() { ["size"] = content.Length }));
        await Remove(identity, (await tables.Top(Table, identity, Most + 100)).Skip(Most));
        return Results.Json(new { name });
    }

    public async Task Remove(string identity) => await Remove(identity, await tables.Top(Table, identity, 1000));

    private async Task Remove(string identity, IEnumerable<StoredRow> rows)
    {
        string[] names = [.. rows.Select(static r => r.Member)];
        foreach (var name in names) await objects.Delete(name);
        if (names.Length > 0) await tables.Delete(Table, identity, names);
    }
}
