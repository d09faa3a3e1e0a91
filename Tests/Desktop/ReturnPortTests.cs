/*
 * Tests how the game waits for a browser to come back to a port on this machine, after a sign-in
 * or a visit to another page. Platform.OpenAddress is replaced, so no browser opens; where the
 * address matters the test notes it and plays the browser itself with an HttpClient. That delegate
 * is static: the first two tests put it back in a finally block, the other two run inside
 * Fresh.Run.
 */
using System.Net.Sockets;
using Duende.IdentityModel.OidcClient.Browser;
using DuridaRuvir;

namespace Tests;

public class ReturnPortTests
{
    /// <summary>Whatever knocks on the port of a sign-in, only the browser with the right word ends the waiting.</summary>
    [Fact]
    public async Task Only_the_expected_return_ends_the_waiting()
    {
        var opened = "";
        var before = Platform.OpenAddress;
        Platform.OpenAddress = address => (opened = address).Length > 0;
        try
        {
            using var port = new ReturnPort("Back to the game <now>");
            var waiting = port.InvokeAsync(new BrowserOptions("https://accounts.example/auth?client_id=a&state=right", port.Address));
            // Nothing was awaited since InvokeAsync, so the page must be opened before that method
            // first gives up control.
            Assert.Contains("accounts.example", opened);
            using var http = new HttpClient();
            // A browser opens these ahead, and says nothing on them.
            using var silent = new TcpClient("127.0.0.1", port.Port);
            // Each lacks something: the state, the right state, or the right path. Even a refusal
            // by the user counts only with the right state.
            foreach (var wrong in (string[])["", "favicon.ico", "?code=1", "?code=1&state=wrong", "?error=access_denied&state=wrong",
                "other?code=1&state=right"])
                Assert.Equal(404, (int)(await http.GetAsync(port.Address + wrong)).StatusCode);
            Assert.Equal(404, (int)(await http.PostAsync(port.Address + "?code=1&state=right", null)).StatusCode);
            Assert.False(waiting.IsCompleted);

            // The wrong requests all carried code=1, so code=2 in the result shows which request
            // ended the waiting.
            var page = await http.GetStringAsync(port.Address + "?code=2&state=right");
            Assert.Contains("Back to the game &lt;now&gt;", page);
            var result = await waiting;
            Assert.Equal((BrowserResultType.Success, "?code=2&state=right"), (result.ResultType, result.Response));
        }
        finally { Platform.OpenAddress = before; }
    }

    /// <summary>A network need not give back what it gets: the word stands in the address to return to.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("https://game.example/back")]
    public async Task Another_page_comes_back_with_the_word_that_it_was_sent_with(string over)
    {
        var opened = "";
        var before = Platform.OpenAddress;
        Platform.OpenAddress = address => (opened = address).Length > 0;
        try
        {
            using var port = new ReturnPort("Done");
            var waiting = port.Visit("https://net.example/invite?app_id=1", over, default);
            var back = System.Web.HttpUtility.ParseQueryString(new Uri(opened).Query)["redirect_uri"]!;
            // With "over" empty the page returns to the port itself. Otherwise it returns to
            // "over", and the state begins with the port number and a dot.
            Assert.StartsWith(over.Length > 0 ? $"{over}?state={port.Port}." : port.Address + "?state=", back);
            using var http = new HttpClient();
            Assert.Equal(404, (int)(await http.GetAsync(port.Address + "?state=other&to%5B0%5D=9")).StatusCode);
            Assert.False(waiting.IsCompleted);
            // The last piece after "=" or "." is the word alone: "back?state=5000.abc" gives
            // "abc". The port takes it without the number in front. The escaped name arrives
            // decoded, as "to[0]".
            await http.GetStringAsync($"{port.Address}?state={back.Split('=', '.')[^1]}&to%5B0%5D=7");
            Assert.Equal("7", (await waiting)["to[0]"]);
        }
        finally { Platform.OpenAddress = before; }
    }

    [Fact]
    public void Back_ends_the_waiting_for_a_page_that_was_closed() => Fresh.Run(() =>
    {
        // Without stepped answers: nobody knows when this one comes.
        Scenes.WaitForWorkers = false;
        using var online = new LocalOnline(Fresh.Folder());
        Platform.OpenAddress = static _ => true;
        var accounts = new BrowserAccounts(static () => { });
        SignInAnswer? got = null;
        accounts.SignIn(new("Google", online.Names.Address, "penalty-Google", "", "nonce", "", ""), a => got = a);
        // Fifty frames with 10 ms of real time between them give an answer that comes too early
        // the chance to show itself.
        for (int i = 0; i < 50; i++) { Thread.Sleep(10); Fresh.Steps(); }
        Assert.Null(got);
        accounts.Cancel();
        Services.FramesUntil(() => got is not null, "the end of the waiting");
        // Cancelling still calls back, once frames run: the caller gets an empty token marked as
        // cancelled, not silence.
        Assert.Equal(("", true), (got?.IdToken, got?.Cancelled));
    });

    /// <summary>On stepped clocks a frame waits for its workers, but not for people.</summary>
    [Fact]
    public void Nobody_at_the_browser_stops_no_script() => Fresh.Run(() =>
    {
        Platform.OpenAddress = static _ => true;
        bool answered = false;
        new BrowserAccounts(static () => { }).Visit(new("https://net.example/invite?app_id=1", "", ""), _ => answered = true);
        // Fires on another thread every half second, because the thread of the test is busy inside
        // Fresh.Steps and could not call this itself.
        using var end = new Timer(static _ => MainThread.WaitNoLonger(), null, 500, 500);
        Fresh.Steps(60);
        Assert.False(answered);
    });
}
