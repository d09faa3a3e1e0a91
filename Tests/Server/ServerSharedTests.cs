/*
 * Follows a shared picture from the player's PUT to the page and image that anybody can open, and
 * on to its end by age or by the support tool. A Caller posts with a session and gets the public
 * address back, while Browser fetches that address without one. The tool works on the same data
 * folder as the running server, so what it deletes must vanish from the pages at once.
 */
using System.Net;
using DuridaRuvir;

namespace Tests;

/// <summary>The pages of pictures that players post.</summary>
public class ServerSharedTests
{
    /// <summary>
    /// Sends no session, so it sees what any visitor sees.
    /// </summary>
    private static readonly HttpClient Browser = new();

    [Fact]
    public async Task The_page_finds_its_picture_behind_a_proxy_that_keeps_it_under_a_path()
    {
        // The address that players get has a path in it which the server itself does not serve.
        using var online = new LocalOnline(Fresh.Folder(), settings: [("PublicAddress", "https://example.org/penalty")]);
        var player = await Caller.Named("Ola", online: online);
        var address = (string)(await player.Ask("PUT", "/shared", new { picture = "iVBORw0K" })).Body["address"]!;
        Assert.StartsWith("https://example.org/penalty/shared/", address);
        // Does the proxy's work: replaces the public part with the server's own address.
        var page = await Browser.GetStringAsync(address.Replace("https://example.org/penalty", online.Server.Address));
        var picture = page.Split("<img src=\"")[1].Split('"')[0];
        // Resolves the image as a browser would at the public address. A source of "/shared/..."
        // would lose "/penalty" here and fail.
        Assert.Equal(address + "/picture", new Uri(new Uri(address), picture).AbsoluteUri);
    }

    /// <summary>Who complains about a picture knows its address, and networks put something of their own behind it.</summary>
    [Fact]
    public async Task Support_finds_who_shared_a_picture_by_its_address_and_deletes_it_alone()
    {
        var folder = Fresh.Folder();
        using var online = new LocalOnline(folder);
        var (ola, ida) = (await Caller.Named("Ola", online: online), await Caller.Named("Ida", online: online));
        // Two pictures of the same player and one of another, to show that deleting one touches
        // neither of the others.
        string[] at = [await Share(ola), await Share(ola), await Share(ida)];

        // The part from the question mark on must not keep the tool from finding the picture.
        var (code, said) = await Tool("show", at[0] + "?from=wall");
        Assert.Equal((0, ola.Identity), (code, said.Split('\n')[0].Trim()));
        Assert.DoesNotContain(ida.Identity, said);
        // The image's address serves as well as the page's. The second try gets 1 because the
        // picture is already gone, and an address without a picture's id gets 1 too and must
        // delete nothing.
        foreach (var (address, expected) in new[] { (at[0] + "/picture", 0), (at[0], 1), (online.Server.Address + "/shared/", 1) })
            Assert.Equal(expected, (await Tool("forget", address)).Code);
        Assert.Equal(1, (await Tool("show", at[0])).Code);
        Assert.Equal(["NotFound", "OK", "OK"], at.Select(static a => Browser.Send(new(HttpMethod.Get, a)).StatusCode.ToString()));

        // Runs the tool in this process and catches what it prints; a code of 0 means that it
        // found something.
        async Task<(int Code, string Said)> Tool(params string[] words)
        {
            var output = new StringWriter();
            return (await GameServer.RunTool(words, output, [new("Data", folder)]), output.ToString());
        }

        static async Task<string> Share(Caller who) =>
            (string)(await who.Ask("PUT", "/shared", new { picture = "iVBORw0K" })).Body["address"]!;
    }

    [Fact]
    public async Task Anybody_sees_a_posted_picture_until_it_is_old_or_its_player_forgotten()
    {
        var clock = new HandClock("2026-03-05T12:00:00Z");
        var folder = Fresh.Folder();
        // The & in the home page and the markup in the title below check that settings and
        // players' text are both escaped in the page.
        using var online = new LocalOnline(folder, clock, settings: [("HomePage", "https://penalty.example/?a=1&b=2")]);
        byte[] png = [0x89, (byte)'P', (byte)'N', (byte)'G', 1, 2, 3];
        var post = new { picture = Convert.ToBase64String(png), title = "<script>x</script>\"Beat & 31" };

        var guest = new Caller(online);
        // Without a session the answer is 401, with a guest's session 403. Only a named player can
        // post.
        Assert.Equal("401", (await guest.Status("PUT", "/shared", post)).Split(' ')[0]);
        await guest.Start();
        Assert.Equal("403", (await guest.Status("PUT", "/shared", post)).Split(' ')[0]);

        var player = await Caller.Named("Ola", online: online);
        var address = (string)(await player.Ask("PUT", "/shared", post)).Body["address"]!;
        Assert.StartsWith(online.Server.Address + "/shared/", address);
        // The address is public and must not give away the player. The first ten characters are
        // skipped, so the rest is found even without its beginning.
        Assert.DoesNotContain(player.Identity[10..], address);
        using var page = await Browser.GetAsync(address);
        var text = await page.Content.ReadAsStringAsync();
        Assert.DoesNotContain("<script", text);
        Assert.Contains("&lt;script&gt;x&lt;/script&gt;&quot;Beat &amp; 31", text);
        Assert.Contains($"og:image\" content=\"{address}/picture\"", text);
        Assert.Contains("href=\"https://penalty.example/?a=1&amp;b=2\"", text);
        Assert.Contains("default-src 'none'", page.Headers.GetValues("Content-Security-Policy").Single());
        using (var picture = await Browser.GetAsync(address + "/picture"))
        {
            Assert.Equal("image/png", picture.Content.Headers.ContentType!.MediaType);
            Assert.Equal(png, await picture.Content.ReadAsByteArrayAsync());
        }

        // After 89 days the picture is still there, after 89 + 3 = 92 it is not, and page and
        // image go together.
        clock.Now = clock.Now.AddDays(89);
        Assert.Equal(HttpStatusCode.OK, await Status(address));
        clock.Now = clock.Now.AddDays(3);
        foreach (var old in (string[])[address, address + "/picture"]) Assert.Equal(HttpStatusCode.NotFound, await Status(old));

        // The old session ran out long ago, so the player starts again before posting.
        await player.Start();
        address = (string)(await player.Ask("PUT", "/shared", post)).Body["address"]!;
        Assert.Equal(HttpStatusCode.OK, await Status(address));
        // The tool gets the same clock as the server. Otherwise it would work with today's date
        // while the picture was posted in the test's time.
        Assert.Equal(0, await GameServer.RunTool(["forget", player.Identity], new StringWriter(), [new("Data", folder)], clock));
        foreach (var gone in (string[])[address, address + "/picture"]) Assert.Equal(HttpStatusCode.NotFound, await Status(gone));

        static async Task<HttpStatusCode> Status(string at)
        {
            using var answer = await Browser.GetAsync(at);
            return answer.StatusCode;
        }
    }
}
