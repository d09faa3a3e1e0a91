namespace DuridaRuvir;

/// <summary>Requests over the machine's own network.</summary>
internal sealed class WebHttp : IHttp
{
    private const long LargestAnswer = 64 << 20;
    private static readonly Lazy<HttpClient> Client = new(static () => new HttpClient { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = LargestAnswer });

    public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds, Action<HttpAnswer> answer) =>
        Task.Run(async () =>
        {
            var got = await Ask(method, address, body, headers, timeoutSeconds);
            MainThread.Post(() => answer(got));
        });

    private static async Task<HttpAnswer> Ask(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds)
    {
        try
        {
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(timeoutSeconds));
            using var request = new HttpRequestMessage(new HttpMethod(method), address);
            if (body is not null) request.Content = new ByteArrayContent(body);
            foreach (var (name, value) in headers ?? new Dictionary<string, string>())
                if (!request.Headers.TryAddWithoutValidation(name, value)) request.Content?.Headers.TryAddWithoutValidation(name, value);
            using var response = await Client.Value.SendAsync(request, patience.Token);
            var content = await response.Content.ReadAsByteArrayAsync(patience.Token);
            var all = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
            foreach (var (name, values) in response.Headers.Concat(response.Content.Headers)) all[name] = string.Join(", ", values);
            return new HttpAnswer((int)response.StatusCode, content, all, null);
        }
        catch (Exception e)
        {
            // Whatever went wrong, whoever asked gets an answer.
            return new HttpAnswer(0, [], new Dictionary<string, string>(), e is OperationCanceledException ? "timeout" : e.Message);
        }
    }
}
