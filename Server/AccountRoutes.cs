using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace DuridaRuvir;

/// <summary>Who is asking.</summary>
internal static class AccountRoutes
{
    private sealed record Installation(string Secret);

    public static void Map(IEndpointRouteBuilder routes)
    {
        routes.MapPost("/session", static (Installation from, Sessions sessions) => !Sessions.IsSecret(from.Secret)
            ? Results.BadRequest() : Results.Json(new
            {
                session = sessions.Begin(Sessions.Guest(from.Secret), "", ""),
                secs = Sessions.Secs,
                identity = Sessions.Guest(from.Secret),
                accounts = new { },
            }));
        routes.MapGet("/accounts", static (ServerSettings settings) => new { networks = settings.Accounts.Keys });
        routes.MapGet("/back", Back);
    }

    /// <summary>
    /// For networks that return only to pages with https: back to the game on the player's own machine, and nowhere else.
    /// </summary>
    private static IResult Back(int port, HttpRequest request)
    {
        var rest = QueryString.Create(request.Query.Where(static q => q.Key != "port"));
        return port is > 0 and < 65536 ? Results.Redirect($"http://127.0.0.1:{port}/{rest}") : Results.BadRequest();
    }
}
