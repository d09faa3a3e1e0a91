/*
 * Serves the score lists and the times of the week to signed-in players, and takes in their own
 * scores. A board route gives 404 unless ScoreLists.Find knows a place for its mode, list and
 * country, and 400 for input it cannot use. Reads end in Shown; a PUT passes Accounts.OnlyKnown,
 * then the checks in Put, before ScoreLists gets the score.
 */
using System.Security.Claims;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace DuridaRuvir;

/// <summary>Score lists: everybody can read them, but only signed-in players are in them, under their own id.</summary>
internal static class BoardRoutes
{
    private const int MostIds = 100;

    private sealed record Asked(string[] Ids);

    public static void Map(IEndpointRouteBuilder routes)
    {
        var mine = routes.MapGroup("").RequireAuthorization();
        mine.MapGet("/boards/{mode:int}/{list}", static async (int mode, string list, ScoreLists lists, string country = "") =>
            lists.Find(mode, list, country) is not { } where ? Results.NotFound()
                : list == "country" && !ScoreLists.IsCountry(country) ? Results.BadRequest()
                : Shown(lists, await lists.Top(where)));
        // Only "all" and "current" can be asked by id. 101 ids, an empty id or one of 129
        // characters gives 400; an empty array passes.
        mine.MapPost("/boards/{mode:int}/{list}/of", static async (int mode, string list, Asked asked, ScoreLists lists) =>
            list is not ("all" or "current") || lists.Find(mode, list, "") is not { } where ? Results.NotFound()
                : asked.Ids.Length > MostIds || asked.Ids.Any(static id => id is not { Length: > 0 and <= 128 }) ? Results.BadRequest()
                : Shown(lists, await lists.Of(where, asked.Ids)));
        mine.MapPut("/boards/{mode:int}/{list}", Put).AddEndpointFilter(Accounts.OnlyKnown);
        mine.MapGet("/week", static (ScoreLists lists) => new
        {
            weekStart = lists.WeekStart,
            secsToNext = lists.SecsToNextWeek,
            secsToProcessed = lists.SecsToProcessed,
        });
    }

    private static IResult Shown(ScoreLists lists, JsonArray lines) =>
        Results.Json(new { lines, weekStart = lists.WeekStart, secsToProcessed = lists.SecsToProcessed });

    private static async Task<IResult> Put(int mode, string list, SentScore score, ClaimsPrincipal who, ScoreLists lists)
    {
        if (list == "previous" || lists.Find(mode, list, score.Cn) is not { } where) return Results.NotFound();
        // OnlyKnown lets a session without a social id through, but lines are kept under that id,
        // so it is refused here.
        if (who.SocialId().Length == 0) return Results.StatusCode(StatusCodes.Status403Forbidden);
        if (!lists.IsBelievable(mode, score) || !ScoreLists.Fits(list, score)) return Results.BadRequest();
        // Null means done, 200 with an empty object; a line that comes back goes to the game with
        // 409.
        var line = await lists.Put(mode, list, where, score, who.Identity(), who.SocialId(), who.Name());
        return line is null ? Results.Json(new { }) : Results.Json(new { line }, statusCode: StatusCodes.Status409Conflict);
    }
}
