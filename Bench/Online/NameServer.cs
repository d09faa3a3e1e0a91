/*
 * Runs a small OpenID Connect server on the loopback address, built with OpenIddict. The
 * constructor configures it, maps the routes and blocks until it listens. A sign-in passes
 * OpenIddict's checks, then Authorize, which records the player and hands the claims back to
 * OpenIddict; the code issued for them is exchanged at /token. Further routes list friends, draw
 * pictures and play the invite and post dialogs. Tokens, friends and invitations share the ids
 * that Sub computes.
 */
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
    /// <summary>
    /// Made new in each process and, being static, shared by the servers in it.
    /// </summary>
    private static readonly SymmetricSecurityKey Hidden = new(RandomNumberGenerator.GetBytes(32));

    private readonly WebApplication app;
    /// <summary>By program: all who have signed in are friends of each other.</summary>
    private readonly ConcurrentDictionary<(string Program, string Name), bool> players = [];

    /// <param name="clock">Stamps the tokens.</param>
    public NameServer(TimeProvider? clock = null, int port = 0)
    {
        // An empty builder brings no web server, routing or configuration, so each service that is
        // needed has to be added by hand here.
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
            // Passthrough lets a checked /authorize request go on to the method Authorize. The
            // token endpoint has none, so OpenIddict answers it by itself from the code. Plain
            // http must be allowed, as the server listens on nothing else.
            options.UseAspNetCore().DisableTransportSecurityRequirement().EnableAuthorizationEndpointPassthrough();
            if (clock is not null) options.Configure(o => o.TimeProvider = clock);
        });
        app = builder.Build();
        app.UseAuthentication();
        app.MapGet("/authorize", Authorize);
        // Holds the names that have signed in with this program since the server started, the
        // asking player among them.
        app.MapGet("/friends/{program}", (string program) => new
        {
            data = players.Keys.Where(p => p.Program == program)
                .Select(p => new
                {
                    id = Sub(p.Program, p.Name),
                    first_name = p.Name,
                    picture = new { data = new { url = $"{Address}/picture/{Sub(p.Program, p.Name)}" } },
                }),
        });
        app.MapGet("/picture/{who}", static (string who) => Results.Bytes(Face(who), "image/png"));
        // An invite of "Anna, Bo" returns to[0] and to[1] with the ids that these names have in
        // the program app_id. With a name alone, one made-up friend is invited without asking.
        // Return appends its fields with "&", so redirect_uri must already have a query.
        app.MapGet("/invite", static (HttpContext context, string app_id, string redirect_uri, string invite = "", string name = "") =>
            invite.Length + name.Length == 0 ? Ask(context, "Whom do you invite?", "invite")
                : Return(redirect_uri, [("request", "1"), ("token", "1"), .. (invite.Length > 0 ? invite : "A friend of " + name)
                    .Split(',').Select((friend, i) => ($"to[{i}]", Sub(app_id, friend.Trim())))]));
        // The word "no" plays a user who cancels, with error code 4201; other words, or a name
        // alone, give a post id.
        app.MapGet("/post", static (HttpContext context, string link, string redirect_uri, string post = "", string name = "") =>
            post.Length + name.Length == 0 ? Ask(context, $"Post {link}? Your words:", "post")
                : post == "no" ? Return(redirect_uri, [("error_code", "4201"), ("error_message", "User canceled the Dialog flow")])
                : Return(redirect_uri, [("post_id", "1")]));
        app.StartAsync().GetAwaiter().GetResult();
    }

    /// <summary>
    /// With port 0 the system picks a free port, and Urls shows it only once the server has
    /// started.
    /// </summary>
    public string Address => app.Urls.First();

    public void Dispose() => app.DisposeAsync().AsTask().GetAwaiter().GetResult();

    private IResult Authorize(HttpContext context)
    {
        var request = context.GetOpenIddictServerRequest()!;
        var name = context.Request.Query["name"].ToString().Trim();
        // The page keeps the other query fields as hidden inputs, so sending it repeats the same
        // sign-in request with the name added.
        if (name.Length == 0) return Ask(context, "Who are you?", "name");
        players[(request.ClientId!, name)] = true;
        var who = new ClaimsIdentity("Name", "name", "role");
        who.SetClaim("sub", Sub(request.ClientId!, name)).SetClaim("name", name).SetClaim("given_name", name.Split(' ')[0])
            .SetClaim("picture", $"{Address}/picture/{Sub(request.ClientId!, name)}");
        // OpenIddict would leave name and picture out of the tokens without a destination; here
        // they go into the identity token only.
        who.SetDestinations(static _ => [OpenIddictConstants.Destinations.IdentityToken]);
        who.SetScopes(request.GetScopes());
        return Results.SignIn(new(who), authenticationScheme: OpenIddictServerAspNetCoreDefaults.AuthenticationScheme);
    }

    /// <summary>Each program knows the player by another id.</summary>
    private static string Sub(string program, string name) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(program + " " + name)))[..20];

    /// <summary>One colour for each player.</summary>
    private static byte[] Face(string who)
    {
        var face = new Texture(64, 64);
        var color = SHA256.HashData(Encoding.UTF8.GetBytes(who));
        // Four bytes make a pixel. The fourth is its alpha and stays at 255, the others repeat the
        // first three bytes of the hash, so the same id gives the same colour.
        for (int i = 0; i < face.Pixels.Length; i++) face.Pixels[i] = i % 4 == 3 ? (byte)255 : color[i % 4];
        return new ImageCodec().EncodePng(face);
    }

    /// <summary>Back to this machine only, with what it was asked to bring along.</summary>
    private static IResult Return(string to, IEnumerable<(string Key, string Value)> fields) =>
        Uri.TryCreate(to, UriKind.Absolute, out var address) && address.IsLoopback
            ? Results.Redirect(to + string.Concat(fields.Select(static f =>
                $"&{Uri.EscapeDataString(f.Key)}={Uri.EscapeDataString(f.Value)}")))
            : Results.BadRequest();

    /// <summary>The same page again, with an answer.</summary>
    private static IResult Ask(HttpContext context, string question, string field) => Results.Content($"""
        <!doctype html><meta name="viewport" content="width=device-width"><title>Names</title>
        <body style="font:18px sans-serif;display:grid;place-content:center;height:90vh">
        <form>{string.Concat(context.Request.Query.Where(q => q.Key != field).Select(static q =>
            $"<input type=hidden name=\"{WebUtility.HtmlEncode(q.Key)}\" value=\"{WebUtility.HtmlEncode(q.Value.ToString())}\">"))}
        <p>{WebUtility.HtmlEncode(question)}<p><input name={field} autofocus required maxlength=200> <button>Go on</button></form>
        """, "text/html; charset=utf-8");
}
