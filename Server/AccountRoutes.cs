/*
 * Maps the HTTP routes by which a game installation opens a session, signs in or out with a
 * network, and is led back from a network's page. An installation is known by a secret; signing in
 * or out takes a second, different one, and Begin then answers for the new secret. SignIn ties the
 * network's token to that secret before Accounts is asked. Back stands apart and only redirects
 * the browser to the game.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace DuridaRuvir;

/// <summary>Who is asking.</summary>
internal static class AccountRoutes
{
    private sealed record Installation(string Secret);
    /// <summary>
    /// Secret is the one the session begins with afterwards, and its hash must be in the token; Was
    /// must be another well-formed secret.
    /// </summary>
    private sealed record SigningIn(string Network, string IdToken, string Secret, string Was, bool Force = false);
    private sealed record SigningOut(string Network, string Secret, string Was);

    public static void Map(IEndpointRouteBuilder routes)
    {
        routes.MapPost("/session", static async (Installation from, Accounts accounts, Sessions sessions) =>
            Sessions.IsSecret(from.Secret) ? await Begin(from.Secret, accounts, sessions) : Results.BadRequest());
        routes.MapPost("/session/signin", SignIn);
        routes.MapPost("/session/signout", static async (SigningOut from, Accounts accounts, Sessions sessions) =>
        {
            if (!AreSecrets(from.Secret, from.Was)) return Results.BadRequest();
            await accounts.SignOut(from.Network, from.Secret, from.Was);
            // Begin looks the player up anew, so the answer shows the logins as they are after
            // signing out.
            return await Begin(from.Secret, accounts, sessions);
        });
        routes.MapGet("/accounts", static (ServerSettings settings) => new { networks = settings.Accounts.Keys });
        routes.MapGet("/back", Back);
    }

    private static async Task<IResult> SignIn(SigningIn from, HttpContext context, ServerSettings settings, Accounts accounts,
        Sessions sessions, Complaints complaints)
    {
        if (!AreSecrets(from.Secret, from.Was) || !settings.Accounts.ContainsKey(from.Network)) return Results.BadRequest();
        // Null means that no verdict on the token could be had, which is answered with 503 and
        // kept apart from a refused token, 401.
        if (await IdTokens.Read(context, from.Network, from.IdToken) is not { } token)
            return Error(StatusCodes.Status503ServiceUnavailable, "NoAnswer");
        // A token that was made for another sign-in opens nothing here.
        if (token.FindFirst("nonce")?.Value != Sessions.Hash(from.Secret))
        {
            // Only a token with a subject is reported as belonging to another sign-in; one without
            // it is refused without a complaint.
            if (token.FindFirst("sub") is not null)
                complaints.Tell($"A sign-in with {from.Network} was refused: the token is of another one");
            return Error(StatusCodes.Status401Unauthorized, "TokenRefused");
        }
        var name = token.FindFirst("given_name") ?? token.FindFirst("name");
        // The nonce has matched by now, and an OpenID Connect ID token must carry iss and sub,
        // which the two "!" rely on. A missing name becomes an empty text before cleaning.
        return await accounts.SignIn(from.Network, token.FindFirst("iss")!.Value, token.FindFirst("sub")!.Value,
            PlayerName.Clean(name?.Value ?? ""), from.Secret, from.Was, from.Force) switch
        {
            Accounts.Refusal.OtherIdentity => Error(StatusCodes.Status409Conflict, "ResourceConflict"),
            Accounts.Refusal.OtherAccount => Error(StatusCodes.Status403Forbidden, "Logins don't match"),
            _ => await Begin(from.Secret, accounts, sessions),
        };
    }

    private static async Task<IResult> Begin(string secret, Accounts accounts, Sessions sessions)
    {
        // A well-formed secret is not enough: without a player behind it the answer is 401
        // "SignedOut". This holds for all three session routes.
        if (await accounts.Find(secret) is not { } player) return Error(StatusCodes.Status401Unauthorized, "SignedOut");
        var shown = player.Logins.FirstOrDefault(); // Facebook before Google, as the game has it
        // A player without logins gets a session with empty id and name. ToDictionary throws on a
        // repeated key, so a player may have one login per network at most.
        return Results.Json(new
        {
            session = sessions.Begin(player.Identity, shown?.SocialId ?? "", shown?.Name ?? ""),
            secs = Sessions.Secs,
            identity = player.Identity,
            accounts = player.Logins.ToDictionary(static l => l.Network, static l => new { socialId = l.SocialId, name = l.Name }),
        });
    }

    private static bool AreSecrets(string secret, string was) => Sessions.IsSecret(secret) && Sessions.IsSecret(was) && secret != was;

    private static IResult Error(int status, string error) => Results.Json(new { error }, statusCode: status);

    /// <summary>
    /// For networks that return only to pages with https, and only to the very address that was registered: the game's port stands before
    /// the first "." of the state. Back to the game on the player's own machine, and nowhere else.
    /// </summary>
    private static IResult Back(string state, HttpRequest request)
    {
        // "50123.abc.def" gives port 50123 and the state "abc.def", as the split stops after two
        // pieces. Without a "." the port is empty and the request is refused below.
        var (port, own) = state.Split('.', 2) is [var first, var rest] ? (first, rest) : ("", "");
        // NumberStyles.None admits digits only, no sign or blanks, and ushort ends at 65535; 0 is
        // no port to return to.
        if (!ushort.TryParse(port, NumberStyles.None, CultureInfo.InvariantCulture, out var number) || number == 0)
            return Results.BadRequest();
        // The other parameters pass on as they came; the state loses its port, so the game gets
        // back its own part.
        var query = QueryString.Create(request.Query.Where(static q => q.Key != "state")).Add("state", own);
        return Results.Redirect($"http://127.0.0.1:{number}/{query}");
    }
}
