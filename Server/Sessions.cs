using System.Buffers.Text;
using System.Security.Claims;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Authentication.JwtBearer;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;

namespace DuridaRuvir;

/// <summary>Signed notes of an hour that say who is asking. Nothing is kept of them.</summary>
internal sealed class Sessions(ServerSettings settings, TimeProvider clock)
{
    public const int Secs = 3600;
    private const string Issuer = "Penalty";

    // Without a key they end with the program, and every game takes a new one.
    private readonly SymmetricSecurityKey key = Key(settings.SessionKey is { Length: > 0 } k ? k : RandomNumberGenerator.GetHexString(64));

    private static SymmetricSecurityKey Key(string text) => new(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    /// <param name="socialId">What other players know this one by; empty for a guest.</param>
    public string Begin(string identity, string socialId, string name)
    {
        var now = clock.GetUtcNow().UtcDateTime;
        return new JsonWebTokenHandler().CreateToken(new SecurityTokenDescriptor
        {
            Issuer = Issuer,
            Subject = new([new("sub", identity), new("social", socialId), new("name", name)]),
            IssuedAt = now,
            NotBefore = now,
            Expires = now.AddSeconds(Secs),
            SigningCredentials = new(key, SecurityAlgorithms.HmacSha256),
        });
    }

    public void Check(JwtBearerOptions options)
    {
        options.MapInboundClaims = false;
        options.TokenValidationParameters = new()
        {
            ValidIssuer = Issuer,
            ValidateAudience = false,
            ValidAlgorithms = [SecurityAlgorithms.HmacSha256],
            IssuerSigningKeys = settings.LastSessionKey.Length > 0 ? [key, Key(settings.LastSessionKey)] : [key],
            LifetimeValidator = (from, to, _, _) => IsNow(clock, from, to),
        };
    }

    /// <summary>By the server's clock, which may be a few minutes wrong.</summary>
    public static bool IsNow(TimeProvider clock, DateTime? from, DateTime? to)
    {
        var now = clock.GetUtcNow().UtcDateTime;
        return to > now.AddMinutes(-1) && (from is null || from < now.AddMinutes(5));
    }

    /// <summary>Of 32 random bytes that only one installation knows.</summary>
    public static bool IsSecret(string secret) => secret.Length == 43 && Base64Url.IsValid(secret);

    public static string Hash(string secret) => Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(secret)));

    /// <summary>Whose secret it is, as long as it belongs to no account.</summary>
    public static string Guest(string secret) =>
        "us-east-1:" + new Guid(SHA256.HashData(Encoding.ASCII.GetBytes(secret)).AsSpan(0, 16), bigEndian: true);
}

internal static class Caller
{
    public static string Identity(this ClaimsPrincipal who) => who.FindFirstValue("sub")!;
    public static string SocialId(this ClaimsPrincipal who) => who.FindFirstValue("social") ?? "";
    public static string Name(this ClaimsPrincipal who) => who.FindFirstValue("name") ?? "";
}
