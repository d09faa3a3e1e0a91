/*
 * Tests what the game asks of the machine it runs on: HTTP requests, the addresses that may be
 * opened, and the log on disk. The HTTP test answers from an HttpListener in a worker task, while
 * the test itself runs frames until the callback given to HttpService has filled a local variable.
 * The log tests write into a fresh folder, dispose the LogFile and only then read its files back.
 */
using System.IO.Compression;
using System.Net;
using DuridaRuvir;

namespace Tests;

public class MachineTests
{
    [Fact]
    public void Every_request_is_answered_in_a_later_frame() => Fresh.Run(static () =>
    {
        using var server = Listen(out var address);
        _ = Task.Run(async () =>
        {
            while (server.IsListening)
            {
                var c = await server.GetContextAsync();
                // The request is taken but gets no answer, so only the client's own timeout can
                // end it.
                if (c.Request.Url!.AbsolutePath == "/slow") continue;
                using var body = new StreamReader(c.Request.InputStream);
                c.Response.StatusCode = c.Request.Url.AbsolutePath == "/missing" ? 404 : 200;
                c.Response.AddHeader("X-Kind", "test");
                if (c.Request.Url.AbsolutePath == "/packed")
                {
                    c.Response.AddHeader("Content-Encoding", "gzip");
                    using var packed = new GZipStream(c.Response.OutputStream, CompressionLevel.Optimal);
                    packed.Write(new byte[1 << 20]);
                    // Close is not needed on this path: leaving the block disposes the GZipStream,
                    // which writes its last bytes and closes the output stream beneath it.
                    continue;
                }
                // Method, body and the header X-Mine come back in one string, so "POST words yes"
                // proves that all three arrived.
                c.Response.Close(System.Text.Encoding.UTF8.GetBytes($"{c.Request.HttpMethod} {await body.ReadToEndAsync()} "
                    + $"{c.Request.Headers["X-Mine"]}"), true);
            }
        });

        var http = new HttpService();
        HttpAnswer Ask(string method, string to, string? body = null, double timeout = 10)
        {
            HttpAnswer? got = null;
            http.Send(method, to, body is null ? null : System.Text.Encoding.UTF8.GetBytes(body),
                new Dictionary<string, string> { ["X-Mine"] = "yes" }, timeout, a => got = a);
            // Still null straight after Send: even a request that can fail at once may answer only
            // while frames run.
            Assert.Null(got);
            Services.FramesUntil(() => got is not null, "the answer from " + to);
            return got!;
        }
        var posted = Ask("POST", address + "here", "words");
        Assert.True(posted.Ok);
        Assert.Equal("POST words yes", posted.Text);
        Assert.Equal("test", posted.Headers["x-kind"]);
        Assert.Equal((404, false), (Ask("GET", address + "missing").Status, Ask("GET", address + "missing").Ok));
        Assert.Equal("timed out", Ask("GET", address + "slow", timeout: 0.2).Error);
        // No listener, a scheme that is not HTTP and a malformed method all come back as an Error
        // through the callback, not as an exception out of Send.
        Assert.NotNull(Ask("GET", "http://localhost:1/").Error);
        Assert.NotNull(Ask("GET", "file:///etc/hosts").Error);
        Assert.NotNull(Ask("no method", address).Error);

        // From somebody who may send anything: a thousand bytes that unpack to a million are a million.
        foreach (var (most, comes) in ((int, bool)[])[((1 << 20) - 1, false), (1 << 20, true)])
        {
            HttpAnswer? got = null;
            // The limit counts unpacked bytes. The body has 1,048,576: a limit of one less gives
            // an answer that is not Ok and has an empty body, a limit of just that many lets the
            // whole body through.
            http.Send("GET", address + "packed", 10, most, a => got = a);
            Services.FramesUntil(() => got is not null, "the packed answer");
            Assert.Equal((comes, comes ? most : 0), (got!.Ok, got.Body.Length));
        }
    });

    /// <summary>On the first free port. A listener that found its port taken is of no more use.</summary>
    private static HttpListener Listen(out string address)
    {
        // Ports 18431 to 18530 may fail, each with a listener of its own that is closed again. At
        // 18531 the filter no longer holds and the exception ends the test, so the loop cannot run
        // on for ever.
        for (int port = 18431; ; port++)
        {
            address = $"http://localhost:{port}/";
            var server = new HttpListener { Prefixes = { address } };
            try
            {
                server.Start();
                return server;
            }
            catch (HttpListenerException) when (port < 18531) { server.Close(); }
        }
    }

    /// <summary>
    /// The scheme decides, in capitals or not. A bare host or a path has none and is refused like a
    /// wrong scheme.
    /// </summary>
    [Theory]
    [InlineData("https://example.com/a?b=c", true)]
    [InlineData("mailto:someone@example.com", true)]
    [InlineData("HTTP://example.com", true)]
    [InlineData("file:///etc/hosts", false)]
    [InlineData("/usr/bin/true", false)]
    [InlineData("example.com", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("steam://run/1", false)]
    [InlineData("", false)]
    public void Only_pages_and_mail_are_opened(string address, bool allowed) => Assert.Equal(allowed, Addresses.IsAllowed(address));

    [Fact]
    public void The_log_keeps_its_size()
    {
        var folder = Fresh.Folder();
        using (var log = new LogFile(folder))
            for (int i = 0; i < 4000; i++) log.Write($"{i} {new string('x', 1000)}", LogKind.Info);
        // 4000 entries of a little over 1000 characters make about 4 MB, so less than 2.2 MB over
        // all files means that part was dropped. The newest entry must not be in that part.
        Assert.True(new DirectoryInfo(folder).GetFiles().Sum(static f => f.Length) < 2_200_000);
        Assert.Contains("3999", File.ReadAllText(Path.Combine(folder, "log.txt")));
    }

    [Fact]
    public void An_error_in_every_frame_leaves_its_cause_in_the_log()
    {
        var folder = Fresh.Folder();
        using (var log = new LogFile(folder))
        {
            log.Write("The net is torn", LogKind.Warning);
            // 40,000 entries of over 500 characters would be some 20 MB, enough to push the one
            // warning out of a log of limited size unless repeats are merged.
            for (int i = 0; i < 20_000; i++)
                foreach (var who in (string[])["keeper", "striker"])
                    log.Write($"No {who} at {i * 0.7}\n{new string('x', 500)}", LogKind.Exception);
        }
        var text = File.ReadAllText(Path.Combine(folder, "log.txt"));
        Assert.Contains("The net is torn", text);
        // Repeats are counted for each kind of message, though the two alternate and the number in
        // them changes every time.
        Assert.Contains("(10000 times) No striker", text);
    }
}
