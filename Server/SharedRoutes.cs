/*
 * Takes a picture with a title from a signed-in player and answers with the address of a public
 * page for it. Keep stores both through Uploads and builds the address from the stored file's
 * name. Show looks that name up again and writes the page, whose image comes from the third route.
 * Reading needs no session, so that networks can fetch page and picture.
 */
using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace DuridaRuvir;

/// <summary>
/// A page for each picture that somebody has posted: networks show the picture of the page that a post links. Only players who are signed
/// in make them, or this would be a place for anybody's pictures.
/// </summary>
internal static class SharedRoutes
{
    private const int LongestTitle = 200;

    private sealed record Post(byte[] Picture, string Title = "");

    public static void Map(IEndpointRouteBuilder routes)
    {
        routes.MapPut("/shared", Keep).RequireAuthorization().AddEndpointFilter(Accounts.OnlyKnown);
        routes.MapGet("/shared/{name}", Show);
        routes.MapGet("/shared/{name}/picture", static async (string name, HttpResponse response, Uploads uploads, IObjects objects) =>
        {
            // Either can be missing, the entry of the post or the file it names; both end in 404.
            if (await uploads.FindShared(name) is not { } post || await objects.Get(post.File) is not { } picture)
                return Results.NotFound();
            // Browsers are to keep to the type named below and not guess another from the bytes.
            response.Headers.XContentTypeOptions = "nosniff";
            // Whatever is not .png goes out as JPEG, so a further format in Uploads.EndingOf needs
            // its own case here.
            return Results.Bytes(picture, post.File.EndsWith(".png", StringComparison.Ordinal) ? "image/png" : "image/jpeg");
        });
    }

    private static async Task<IResult> Keep(Post post, HttpContext context, ServerSettings settings, Uploads uploads)
    {
        // A guest has a session too, but an empty social id, and may not post.
        if (context.User.SocialId().Length == 0) return Results.StatusCode(StatusCodes.Status403Forbidden);
        if (post.Picture.Length > settings.Limits.Picture) return Results.StatusCode(StatusCodes.Status413PayloadTooLarge);
        if (Uploads.EndingOf(post.Picture) is not { } ending || post.Title.Length > LongestTitle) return Results.BadRequest();
        // Take gives either a refusal, which is passed on as it is, or the name of the new file.
        var (refusal, name) = await uploads.Take(Limits.Address(context), context.User.Identity(), Uploads.Shared, ending, post.Picture,
            post.Title);
        return refusal ?? Results.Json(new { address = AddressOf(Path.GetFileNameWithoutExtension(name), context.Request, settings) });
    }

    /// <summary>Behind a proxy the server does not know its own address.</summary>
    private static string AddressOf(string name, HttpRequest request, ServerSettings settings) =>
        (settings.PublicAddress.Length > 0 ? settings.PublicAddress.TrimEnd('/') : $"{request.Scheme}://{request.Host}")
            + "/shared/" + name;

    private static async Task<IResult> Show(string name, HttpContext context, ServerSettings settings, Uploads uploads)
    {
        if (await uploads.FindShared(name) is not { } post) return Results.NotFound();
        // The page may load images from its own server and use inline styles, nothing else. A
        // script or font added below stays blocked until it is allowed here.
        context.Response.Headers.ContentSecurityPolicy = "default-src 'none'; img-src 'self'; style-src 'unsafe-inline'";
        // The title is a player's text and stands below both between tags and inside quoted
        // attributes, so quotation marks have to be encoded as well.
        string title = WebUtility.HtmlEncode(post.Title), address = WebUtility.HtmlEncode(AddressOf(name, context.Request, settings));
        // The image has a relative address, which the browser resolves against /shared/, so it
        // also works under a proxy's path. The og: tags carry the full address, as networks read
        // them away from the page.
        return Results.Content($"""
            <!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
            <title>{title}</title>
            <meta property="og:type" content="website"><meta property="og:url" content="{address}">
            <meta property="og:title" content="{title}"><meta property="og:image" content="{address}/picture">
            <meta name="twitter:card" content="summary_large_image">
            <body style="font:600 22px sans-serif;margin:0;padding:5vh 16px;text-align:center;color:#fff;background:#12185c">
            <img src="{name}/picture" alt="" style="max-width:100%;max-height:70vh;border-radius:14px">
            <p style="white-space:pre-line">{title}</p>{(settings.HomePage.Length == 0 ? "" : $"""
            <p><a href="{WebUtility.HtmlEncode(settings.HomePage)}" style="color:#ffd21e">Play Penalty</a></p>
            """)}
            </html>
            """, "text/html; charset=utf-8");
    }
}
