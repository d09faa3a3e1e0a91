/*
 * Keeps one document for each identity and lets several computers take turns at it by comparing
 * marks. A game reads the record, later sends a new document under a new mark together with the
 * mark it saw last, and gets the stored record back with a 409 if another computer wrote in
 * between. Row builds what Write and Empty store, and Shown turns it into an answer. Backups,
 * pictures and reports go past this record: they are checked for size and form and then handed to
 * Uploads.
 */
using System.Security.Claims;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Mvc;
using Microsoft.AspNetCore.Routing;

namespace DuridaRuvir;

/// <summary>
/// One record for each identity: the document, a count, the mark of who wrote it last, the marks before it, and the player's clock, on
/// which all waiting times in the document hang. Here it goes on, so that the next computer does as well.
/// </summary>
internal static class ProgressRoutes
{
    public static readonly StoredTable Table = new("Progress");
    /// <summary>
    /// The same member for everybody, so that the identity alone picks the row and a second save
    /// replaces the first.
    /// </summary>
    private const string Member = "progress";
    private const int LongestNote = 1000, LongestMark = 64, MostBefore = 100;

    /// <param name="Before">Marks with a space between them. Earlier games name none.</param>
    private sealed record Written(string Document, string Mark, string Seen, long? Clock = null, string Before = "");
    private sealed record Emptied(string Mark);
    private sealed record Backup(string Document);
    /// <summary>
    /// In JSON the bytes travel as base64; the limits below count them after decoding.
    /// </summary>
    private sealed record Sent(byte[] Picture, string Note = "");
    private sealed record Hang(byte[] Report, string Note = "");

    public static void Map(IEndpointRouteBuilder routes)
    {
        // Routes must be mapped on this group, not on the bare builder, to get both the sign-in
        // and the filter.
        var mine = routes.MapGroup("").RequireAuthorization().AddEndpointFilter(Accounts.OnlyKnown);
        mine.MapGet("/progress", Read);
        mine.MapPut("/progress", Write);
        mine.MapDelete("/progress", Empty);
        // Fault answers null for a good document, and only then does the right side of ?? run and
        // keep it.
        mine.MapPut("/backups", static async (Backup backup, HttpContext context, ServerSettings settings, Uploads uploads) =>
            Fault(backup.Document, settings) ?? await uploads.Keep(Limits.Address(context), context.User.Identity(),
                Uploads.Backups, ".txt", Encoding.UTF8.GetBytes(backup.Document)));
        mine.MapPut("/pictures", Keep);
        mine.MapPut("/reports", KeepReport);
    }

    /// <summary>A compressed text keeps its first letters: nothing but a report begins like one.</summary>
    private static async Task<IResult> KeepReport(Hang hang, HttpContext context, ServerSettings settings, Uploads uploads) =>
        hang.Report.Length > settings.Limits.Document ? Results.StatusCode(StatusCodes.Status413PayloadTooLarge)
        : hang.Report is not [< 32, (byte)'A', (byte)'N', (byte)'R', (byte)' ', ..]
            || hang.Note.Length > LongestNote ? Results.BadRequest()
        : await uploads.Keep(Limits.Address(context), context.User.Identity(), Uploads.Reports, ".gz", hang.Report, hang.Note);

    /// <summary>
    /// The ending comes from the bytes themselves and not from anything the game says. The size is
    /// checked first, so a picture that is too large gets 413 whatever it contains.
    /// </summary>
    private static async Task<IResult> Keep(Sent sent, HttpContext context, ServerSettings settings, Uploads uploads)
    {
        if (sent.Picture.Length > settings.Limits.Picture) return Results.StatusCode(StatusCodes.Status413PayloadTooLarge);
        var ending = Uploads.EndingOf(sent.Picture);
        return ending is null || sent.Note.Length > LongestNote ? Results.BadRequest()
            : await uploads.Keep(Limits.Address(context), context.User.Identity(), Uploads.Pictures, ending, sent.Picture, sent.Note);
    }

    /// <summary>
    /// A game that names the mark it already has gets a bare 304 and no document. Without a mark in
    /// the query it is compared as empty.
    /// </summary>
    private static async Task<IResult> Read(ClaimsPrincipal who, ITables tables, TimeProvider clock, string mark = "")
    {
        var there = await tables.Get(Table, who.Identity(), Member);
        return there is null ? Results.NotFound()
            : there.Text("mark") == mark ? Results.StatusCode(StatusCodes.Status304NotModified) : Results.Json(Shown(there, clock));
    }

    private static async Task<IResult> Write(Written written, ClaimsPrincipal who, ServerSettings settings, ITables tables,
        TimeProvider clock)
    {
        if (who.SocialId().Length == 0) return Results.StatusCode(StatusCodes.Status403Forbidden);
        // A missing clock passes, as null < 0 is false. Before is measured as a whole, 100 * (64 +
        // 1) = 6500 characters, and its marks are not looked at one by one.
        if (written.Mark.Length is 0 or > LongestMark || written.Clock < 0 || written.Before.Length > MostBefore * (LongestMark + 1))
            return Results.BadRequest();
        if (Fault(written.Document, settings) is { } fault) return fault;
        var there = await tables.Get(Table, who.Identity(), Member);
        if (there is null || there.Text("mark") == written.Seen)
        {
            // The first document counts 1. The row is built anew, so a write without a clock
            // carries none over from the row before.
            var row = Row(who.Identity(), written.Document, written.Mark, (there?.Order ?? 0) + 1);
            row.Body["before"] = written.Before;
            if (written.Clock is { } shows) (row.Body["clock"], row.Body["clockAt"]) = (shows, clock.GetUtcNow().ToUnixTimeSeconds());
            // Another computer may have written since the Get above, so the store compares Seen
            // once more as it writes. Null means that the row was taken; otherwise the row that
            // stood in the way goes on to the comparison below. Example: mark "a" has count 4, and
            // a write of "b" that has seen "a" makes it 5. Sent again, it finds "b", its own mark,
            // and gets 5 once more instead of a conflict.
            there = await tables.Put(Table, row, PutOnly.IfSeen, written.Seen);
            if (there is null) return Results.Json(new { count = row.Order });
        }
        // The answer to the first attempt was lost.
        return there.Text("mark") == written.Mark ? Results.Json(new { count = there.Order })
            : Results.Json(Shown(there, clock), statusCode: StatusCodes.Status409Conflict);
    }

    /// <summary>
    /// An emptied record stays as "{}" with count 0, so the next Write must name the mark given
    /// here as the one it saw. Guests cannot write a document, so only their deeds are deleted.
    /// </summary>
    private static async Task<IResult> Empty([FromBody] Emptied emptied, ClaimsPrincipal who, ITables tables, PlayerRows players)
    {
        if (emptied.Mark.Length is 0 or > LongestMark) return Results.BadRequest();
        // The other computers find it empty, and not merely gone.
        if (who.SocialId().Length > 0) await tables.Put(Table, Row(who.Identity(), "{}", emptied.Mark, 0));
        await players.DeleteDeeds(who.Identity());
        return Results.Json(new { });
    }

    private static StoredRow Row(string identity, string document, string mark, long count) =>
        new(identity, Member, count, new() { ["document"] = document, ["mark"] = mark });

    /// <summary>
    /// The clock goes on by the server's seconds since the save. With 1000 stored at second 5000, a
    /// read at 5060 shows 1060, and a read at 4990, after the server's clock was set back, still
    /// shows 1000. Write sets clock and clockAt together, so one is not there without the other.
    /// </summary>
    private static JsonObject Shown(StoredRow row, TimeProvider clock)
    {
        JsonObject shown = new()
        {
            ["document"] = row.Text("document"), ["count"] = row.Order, ["mark"] = row.Text("mark"), ["before"] = row.Text("before"),
        };
        // Time that this machine has not seen pass is nobody's.
        if (row.Body["clock"] is { } then)
            shown["clock"] = (long)then + Math.Max(0, clock.GetUtcNow().ToUnixTimeSeconds() - (long)row.Body["clockAt"]!);
        return shown;
    }

    /// <summary>
    /// Null means that the document can be kept. The limit counts UTF-8 bytes, not characters, and
    /// a document of just that size passes. Valid JSON is not enough: "[]" or "1" gets 400 like
    /// broken text, since the root must be an object.
    /// </summary>
    private static IResult? Fault(string document, ServerSettings settings)
    {
        if (Encoding.UTF8.GetByteCount(document) > settings.Limits.Document)
            return Results.StatusCode(StatusCodes.Status413PayloadTooLarge);
        try
        {
            using var read = JsonDocument.Parse(document);
            if (read.RootElement.ValueKind == JsonValueKind.Object) return null;
        }
        catch (JsonException) { /* it is none */ }
        return Results.BadRequest();
    }
}
