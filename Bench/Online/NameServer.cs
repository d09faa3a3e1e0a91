using System.Collections.Concurrent;
using System.Net;
using System.Security.Claims;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.DataProtection;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.IdentityModel.Tokens;
using OpenIddict.Abstractions;
using OpenIddict.Server.AspNetCore;
using static OpenIddict.Server.OpenIddictServerEvents;

namespace DuridaRuvir;

/// <summary>
/// Stands in for the networks that players sign in with. It is a real identity server, but asks only for a name and believes it.
/// A request that brings its <c>name=Anna</c> along is answered at once.
/// </summary>
public sealed class NameServer : IDisposable
{
    // The usual keys of a passing server take seconds to make.
    private static readonly RsaSecurityKey Signing = new(RSA.Create(2048));
    private static readonly SymmetricSecurityKey Hidden = new(RandomNumberGenerator.GetBytes(32));

    private readonly WebApplication app;
    /// <summary>By program: all who have signed in are friends of each other.</summary>
    private readonly ConcurrentDictionary<(string Program, string Name), bool> players = [];

    /// <param name="clock">Stamps the tokens.</param>
    public NameServer(TimeProvider? clock = null, int port = 0)
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrel().UseUrls($"http://127.0.0.1:{port}");
        builder.Services.AddRoutingCore().AddDataProtection().DisableAutomaticKeyGeneration();
        builder.Services.AddOpenIddict().AddServer(options =>
        {
            options.SetAuthorizationEndpointUris("authorize").SetTokenEndpointUris("token");
            options.AllowAuthorizationCodeFlow().RequireProofKeyForCodeExchange().RegisterScopes("openid", "profile", "user_friends");
            options.AddEncryptionKey(Hidden).AddSigningKey(Signing);
            // Every program may ask, and comes back to this machine.
            options.EnableDegradedMode()
                .AddEventHandler<ValidateAuthorizationRequestContext>(static b => b.UseInlineHandler(static request =>
                {
                    if (!Uri.TryCreate(request.RedirectUri, UriKind.Absolute, out var to) || !to.IsLoopback)
                        request.Reject("invalid_request");
                    return ValueTask.CompletedTask;
                }))
                .AddEventHandler<ValidateTokenRequestContext>(static b => b.UseInlineHandler(static _ => ValueTask.CompletedTask));
            options.UseAspNetCore().DisableTransportSecurityRequirement().EnableAuthorizationEndpointPassthrough();
            if (clock is not null) options.Configure(o => o.TimeProvider = clock);
        });
        app = builder.Build();
        app.UseAuthentication();
        app.MapGet("/authorize", Authorize);
        app.MapGet("/friends/{program}", (string program) => new
        {
            data = players.Keys.Where(p => p.Program == program)
                .Select(static p => new { id = Sub(p.Program, p.Name), first_name = p.Name }),
        });
        app.StartAsync().GetAwaiter().GetResult();
    }

    public string Address => app.Urls.First();

    public void Dispose() => app.DisposeAsync().AsTask().GetAwaiter().GetResult();

    private IResult Authorize(HttpContext context)
    {
        var request = context.GetOpenIddictServerRequest()!;
        var name = context.Request.Query["name"].ToString().Trim();
        if (name.Length == 0) return Results.Content(Page(context.Request.Query), "text/html; charset=utf-8");
        players[(request.ClientId!, name)] = true;
        var who = new ClaimsIdentity("Name", "name", "role");
        who.SetClaim("sub", Sub(request.ClientId!, name)).SetClaim("name", name).SetClaim("given_name", name.Split(' ')[0]);
        who.SetDestinations(static _ => [OpenIddictConstants.Destinations.IdentityToken]);
        who.SetScopes(request.GetScopes());
        return Results.SignIn(new(who), authenticationScheme: OpenIddictServerAspNetCoreDefaults.AuthenticationScheme);
    }

    /// <summary>Each program knows the player by another id.</summary>
    private static string Sub(string program, string name) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(program + " " + name)))[..20];

    private static string Page(IQueryCollection request) => $"""
        <!doctype html><meta name="viewport" content="width=device-width"><title>Sign in</title>
        <body style="font:18px sans-serif;display:grid;place-content:center;height:90vh">
        <form>{string.Concat(request.Select(static q =>
            $"<input type=hidden name=\"{WebUtility.HtmlEncode(q.Key)}\" value=\"{WebUtility.HtmlEncode(q.Value.ToString())}\">"))}
        <p>Who are you?<p><input name=name autofocus required maxlength=40> <button>Sign in</button></form>
        """;
}
