using System.Collections.Specialized;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Web;
using Duende.IdentityModel.OidcClient.Browser;

namespace DuridaRuvir;

/// <summary>
/// Opens the network's page and waits on a free port of this machine until the browser comes back. Whatever else knocks there is sent
/// away, and the waiting goes on.
/// </summary>
internal sealed class ReturnPort : IBrowser, IDisposable
{
    private const int LongestLine = 16 << 10;
    private static readonly TimeSpan LongestCall = TimeSpan.FromSeconds(20);

    private readonly TcpListener _door = new(IPAddress.Loopback, 0);
    private readonly string _done;

    /// <param name="done">What the player reads in the end.</param>
    public ReturnPort(string done)
    {
        _done = done;
        _door.Start();
    }

    public int Port => ((IPEndPoint)_door.LocalEndpoint).Port;
    public string Address => $"http://127.0.0.1:{Port}/";
    public void Dispose() => _door.Dispose();

    public async Task<BrowserResult> InvokeAsync(BrowserOptions options, CancellationToken cancel = default)
    {
        var state = HttpUtility.ParseQueryString(new Uri(options.StartUrl).Query)["state"]!;
        // A page on the web cannot know this port otherwise, and takes it away again.
        var start = options.EndUrl == Address ? options.StartUrl : options.StartUrl.Replace("state=" + state, $"state={Port}.{state}");
        return await Open(start, state, cancel) is { } came ? new() { ResultType = BrowserResultType.Success, Response = came }
            : new() { ResultType = BrowserResultType.UnknownError, Error = "NoBrowser" };
    }

    /// <summary>
    /// Not the page for signing in. The network may not give a state back, so the state is part of the return address.
    /// </summary>
    /// <param name="over">A page on the web that passes on to this port; else empty.</param>
    public async Task<NameValueCollection> Visit(string page, string over, CancellationToken cancel)
    {
        var state = RandomNumberGenerator.GetHexString(32, lowercase: true);
        var back = Uri.EscapeDataString(over.Length > 0 ? $"{over}?state={Port}.{state}" : $"{Address}?state={state}");
        return HttpUtility.ParseQueryString(await Open($"{page}{(page.Contains('?') ? '&' : '?')}redirect_uri={back}", state, cancel)
            ?? throw new IOException("NoBrowser"));
    }

    /// <summary>With what the browser came back; null without one.</summary>
    private async Task<string?> Open(string start, string state, CancellationToken cancel)
    {
        var came = new TaskCompletionSource<string>(TaskCreationOptions.RunContinuationsAsynchronously);
        await using var given = cancel.Register(() => came.TrySetCanceled(cancel));
        _ = Serve(state, came);
        return Platform.OpenAddress(start) ? await came.Task : null;
    }

    /// <summary>Browsers also open connections on which they say nothing: nobody waits for those.</summary>
    private async Task Serve(string state, TaskCompletionSource<string> came)
    {
        try
        {
            while (true) _ = Answer(await _door.AcceptTcpClientAsync(), state, came);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { /* nobody waits any more */ }
    }

    private async Task Answer(TcpClient call, string state, TaskCompletionSource<string> came)
    {
        using var limit = new CancellationTokenSource(LongestCall);
        try
        {
            using (call)
            {
                var stream = call.GetStream();
                var line = await FirstLine(stream, limit.Token);
                var query = line.Split(' ') is ["GET", ['/', '?', .. var rest], _] ? rest : null;
                bool expected = query is not null && HttpUtility.ParseQueryString(query)["state"] == state;
                await stream.WriteAsync(expected ? Page("200 OK", _done) : Page("404 Not Found", ""), limit.Token);
                if (!expected) return;
                // Closed politely first: the page must stand before the port goes.
                call.Client.Shutdown(SocketShutdown.Send);
                came.TrySetResult("?" + query);
            }
        }
        catch (Exception e) when (e is IOException or SocketException or OperationCanceledException or ObjectDisposedException)
        {
            // It went away, or said nothing.
        }
    }

    private static async Task<string> FirstLine(NetworkStream stream, CancellationToken limit)
    {
        var read = new byte[LongestLine];
        for (int n = 0, got; n < read.Length && (got = await stream.ReadAsync(read.AsMemory(n), limit)) > 0; n += got)
            if (Encoding.ASCII.GetString(read, 0, n + got) is var text && text.Contains("\r\n\r\n")) return text.Split("\r\n")[0];
        return "";
    }

    private static byte[] Page(string status, string text)
    {
        var page = Encoding.UTF8.GetBytes($"""
            <!doctype html><meta charset="utf-8"><title>Penalty</title>
            <body style="font:600 22px sans-serif;display:grid;place-content:center;height:90vh;color:#fff;background:#12185c">
            {WebUtility.HtmlEncode(text)}
            """);
        return [.. Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Type: text/html; charset=utf-8\r\nContent-Length: "
            + $"{page.Length}\r\n"
            + "Cache-Control: no-store\r\nReferrer-Policy: no-referrer\r\nConnection: close\r\n\r\n"), .. page];
    }
}
