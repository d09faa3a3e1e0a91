using System.Security.Cryptography;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;

namespace DuridaRuvir;

/// <summary>
/// Which identity an account opens, and which installations are signed in. Only secrets noted here open an identity that belongs to an
/// account. Each step can be repeated: a game whose answer was lost asks the same again.
/// </summary>
internal sealed class Accounts(ITables tables, PlayerRows players)
{
    /// <summary>By issuer and the issuer's own name for the player: the identity.</summary>
    public static readonly StoredTable Owners = new("Accounts");
    /// <summary>By hash of the secret and network: the identity.</summary>
    public static readonly StoredTable Secrets = new("Secrets");
    /// <summary>By identity: its account of each network, and the hashes of its secrets.</summary>
    public static readonly StoredTable Logins = new("Logins");

    public const string SecretMark = "secret ";
    private const string Owner = "owner";

    public sealed record Login(string Network, string SocialId, string Name);
    /// <summary>The player whom a secret belongs to, with the accounts that it is stored under.</summary>
    public sealed record Player(string Identity, IReadOnlyList<Login> Logins);
    public enum Refusal { None, OtherIdentity, OtherAccount }

    /// <returns>None if the secret's identity now belongs to an account from which it is signed out.</returns>
    public async Task<Player?> Find(string secret)
    {
        if (await Noted(secret) is { Count: > 0 } noted)
        {
            var identity = noted[0].Text("identity");
            var logins = await tables.Get(Logins, identity, [.. noted.Select(static n => n.Member)]);
            return logins.Count == 0 ? null : new(identity,
                [.. logins.Select(static l => new Login(l.Member, l.Text("socialId"), l.Text("name"))).OrderBy(static l => l.Network)]);
        }
        var guest = Sessions.Guest(secret);
        return await BelongsToAccount(guest) ? null : new(guest, []);
    }

    /// <param name="issuer">Who vouches for the player, with the name <paramref name="sub"/> for him.</param>
    /// <param name="secret">Opens the account from now on, in place of <paramref name="was"/>.</param>
    /// <param name="force">The player has agreed that the account leaves its old identity for that of <paramref name="was"/>.</param>
    public async Task<Refusal> SignIn(string network, string issuer, string sub, string name, string secret, string was,
        bool force = false)
    {
        var noted = await Noted(was);
        var signedInTo = noted.Count > 0 ? noted[0].Text("identity") : null;
        var key = issuer + " " + sub;
        var owner = await tables.Get(Owners, key, Owner);
        if (force && owner is not null && signedInTo is not null && owner.Text("identity") != signedInTo)
        {
            if (await tables.Get(Logins, signedInTo, network) is not null) return Refusal.OtherAccount;
            await Leave(owner.Text("identity"), network);
            owner = new(key, Owner, 0, new() { ["identity"] = signedInTo, ["socialId"] = owner.Text("socialId") });
            await tables.Put(Owners, owner);
        }
        if (owner is null)
        {
            var first = signedInTo ?? (await BelongsToAccount(Sessions.Guest(was)) ? Sessions.Guest(secret) : Sessions.Guest(was));
            if (await tables.Get(Logins, first, network) is not null) return Refusal.OtherAccount;
            owner = new(key, Owner, 0, new() { ["identity"] = first, ["socialId"] = SocialId(network, sub) });
            // The same account may sign in for the first time on two computers at once.
            owner = await tables.Put(Owners, owner, PutOnly.IfSeen) ?? owner;
        }
        var identity = owner.Text("identity");
        if (signedInTo is not null && signedInTo != identity) return Refusal.OtherIdentity;
        await tables.Put(Logins, new(identity, network, 1,
            new() { ["socialId"] = owner.Text("socialId"), ["name"] = name, ["owner"] = key }));
        await tables.Put(ScoreLists.Players, new(owner.Text("socialId"), "identity", 0, new() { ["identity"] = identity }));
        await Replace(was, noted, secret, identity, [.. noted.Select(static n => n.Member), network]);
        return Refusal.None;
    }

    public async Task SignOut(string network, string secret, string was)
    {
        if (await Noted(was) is { Count: > 0 } noted)
            await Replace(was, noted, secret, noted[0].Text("identity"), noted.Select(static n => n.Member).Where(n => n != network));
    }

    /// <summary>A session lives on for up to an hour after its player was forgotten: it writes nothing any more.</summary>
    public static async ValueTask<object?> OnlyKnown(EndpointFilterInvocationContext context, EndpointFilterDelegate next)
    {
        var (who, tables) = (context.HttpContext.User, context.HttpContext.RequestServices.GetRequiredService<ITables>());
        bool writes = !HttpMethods.IsGet(context.HttpContext.Request.Method);
        if (writes && who.SocialId() is { Length: > 0 } id
            && (await tables.Get(ScoreLists.Players, id, "identity"))?.Text("identity") != who.Identity()) return Results.Unauthorized();
        return await next(context);
    }

    private Task<IReadOnlyList<StoredRow>> Noted(string secret) => tables.Top(Secrets, Sessions.Hash(secret), 10);

    private async Task<bool> BelongsToAccount(string identity) => (await tables.Top(Logins, identity, 1)).Count > 0;

    /// <summary>An identity without an account is one that nobody finds any more: what is stored of it goes too.</summary>
    private async Task Leave(string identity, string network)
    {
        await tables.Delete(Logins, identity, network);
        if ((await tables.Top(Logins, identity, int.MaxValue)).All(static l => l.Member.StartsWith(SecretMark, StringComparison.Ordinal)))
            await players.DeleteAll(identity);
    }

    private async Task Replace(string was, IReadOnlyList<StoredRow> noted, string secret, string identity, IEnumerable<string> networks)
    {
        string hash = Sessions.Hash(secret), old = Sessions.Hash(was);
        foreach (var n in networks.Distinct())
        {
            await tables.Put(Logins, new(identity, SecretMark + hash, 0, []));
            await tables.Put(Secrets, new(hash, n, 0, new() { ["identity"] = identity }));
        }
        if (noted.Count == 0) return;
        await tables.Delete(Secrets, old, [.. noted.Select(static n => n.Member)]);
        await tables.Delete(Logins, identity, SecretMark + old);
    }

    /// <summary>
    /// What other players see. Facebook knows a player by another id in each program; Google's is the same everywhere and would tell
    /// who it is.
    /// </summary>
    private static string SocialId(string network, string sub) =>
        network == "Facebook" ? sub : "gl_" + RandomNumberGenerator.GetString("abcdefghijklmnopqrstuvwxyz0123456789", 16);
}
