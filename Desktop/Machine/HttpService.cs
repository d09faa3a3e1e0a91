/*
 * Turns a web request into an HttpAnswer, whether it succeeds or not. Both Send overloads start
 * Ask on the thread pool and hand its task to MainThread.Once with the callback. Ask sends through
 * one shared client and lets Read collect the body under a byte limit. Bad addresses, timeouts and
 * exceptions come back as answers, so callers must look at the answer and not wait for a throw.
 */
using System.Net.Http.Headers;

namespace DuridaRuvir;

/// <summary>Requests to the outside. They run beside the frames; every one is answered, on the main thread.</summary>
public sealed class HttpService : IHttp
{
    private const int LargestAnswer = 64 << 20;

    /// <summary>Made with the first request: it takes longer than a frame.</summary>
    private readonly Lazy<HttpClient> _client = new(Open);

    private static HttpClient Open()
    {
        var handler = new SocketsHttpHandler
        {
            AutomaticDecompression = System.Net.DecompressionMethods.All,
            PooledConnectionLifetime = TimeSpan.FromMinutes(5)
        };
        // Ask sets a limit for each request; the client's own default of 100 seconds would cut off
        // longer ones.
        var client = new HttpClient(handler) { Timeout = Timeout.InfiniteTimeSpan };
        client.DefaultRequestHeaders.UserAgent.Add(new ProductInfoHeaderValue("Penalty", Platform.Version));
        return client;
    }

    public void Send(string method, string address, byte[]? body,
        IReadOnlyDictionary<string, string>? headers, double timeoutSeconds, Action<HttpAnswer> answer) =>
        MainThread.Once(Task.Run(() => Ask(method, address, body, headers, timeoutSeconds, LargestAnswer)), answer);

    /// <summary>
    /// A caller can lower the size limit with mostBytes but not raise it above LargestAnswer.
    /// </summary>
    public void Send(string method, string address, double timeoutSeconds, int mostBytes, Action<HttpAnswer> answer) =>
        MainThread.Once(Task.Run(() => Ask(method, address, null, null, timeoutSeconds, Math.Min(mostBytes, LargestAnswer))), answer);

    private async Task<HttpAnswer> Ask(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers,
        double timeoutSeconds, int mostBytes)
    {
        try
        {
            if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
                return HttpAnswer.Failed("the address is not absolute");
            using var request = new HttpRequestMessage(new HttpMethod(method), uri);
            if (body is not null) request.Content = new ByteArrayContent(body);
            // Headers that describe the body, such as Content-Type, are refused by the request and
            // go to its content; without a body they are dropped.
            foreach (var (name, value) in headers ?? new Dictionary<string, string>())
                if (!request.Headers.TryAddWithoutValidation(name, value)) request.Content?.Headers.TryAddWithoutValidation(name, value);
            // One limit covers connecting, headers and body. A timeout of 0 becomes a millisecond,
            // a longer one than an hour becomes an hour.
            using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(Math.Clamp(timeoutSeconds, 0.001, 3600)));
            // Returns once the headers are in; otherwise the client would buffer the whole body
            // before Read could count it.
            using var response = await _client.Value.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, limit.Token);
            if (await Read(response.Content, mostBytes, limit.Token) is not { } content) return HttpAnswer.TooLarge;
            var got = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
            foreach (var (name, values) in response.Headers.Concat(response.Content.Headers)) got[name] = string.Join(", ", values);
            return new HttpAnswer((int)response.StatusCode, content, got, null);
        }
        catch (OperationCanceledException) { return HttpAnswer.Failed("timed out"); }
        catch (Exception e) { return HttpAnswer.Failed(e.Message); }
    }

    /// <summary>Counted as it comes out: a small answer can unpack to an endless one. Null when it is larger.</summary>
    private static async Task<byte[]?> Read(HttpContent content, int mostBytes, CancellationToken limit)
    {
        await using var from = await content.ReadAsStreamAsync(limit);
        using var all = new MemoryStream();
        var piece = new byte[16 << 10];
        while (await from.ReadAsync(piece, limit) is > 0 and var read)
        {
            // Checked before writing, so exactly mostBytes still passes: with 20000, pieces of
            // 16384 and 3616 fit, and one more byte gives null.
            if (all.Length + read > mostBytes) return null;
            all.Write(piece, 0, read);
        }
        return all.ToArray();
    }
}
