/*
 * Lets a signed-in game fetch the support commands that wait for it and delete them by stamp, both
 * under the session's own identity, so that no request can name another player.
 */
using System.Security.Claims;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Mvc;
using Microsoft.AspNetCore.Routing;

namespace DuridaRuvir;

internal static class CommandRoutes
{
    private sealed record Received(long[] TStmps);

    public static void Map(IEndpointRouteBuilder routes)
    {
        var mine = routes.MapGroup("/commands").RequireAuthorization();
        mine.MapGet("", static async (ClaimsPrincipal who, Commands commands) => new
        {
            commands = (await commands.Read(who.Identity())).Select(static r => new { tStmp = r.Order, cmds = r.Text("cmds") }),
        });
        mine.MapDelete("", static async ([FromBody] Received received, ClaimsPrincipal who, Commands commands) =>
        {
            if (received.TStmps.Length > Commands.Most * 2) return Results.BadRequest();
            // Stamps travel as numbers, but a row is deleted by its member, the same digits as
            // text.
            await commands.Delete(who.Identity(), [.. received.TStmps.Select(static t => t.ToString(CultureInfo.InvariantCulture))]);
            return Results.Json(new { });
        });
    }
}
