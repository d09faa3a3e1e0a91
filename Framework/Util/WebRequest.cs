namespace DuridaRuvir;

/// <summary>A request on its way. Await it in a routine, or look at <see cref="IsDone"/> from time to time.</summary>
public sealed class WebRequest
{
    private const double TimeoutSeconds = 30;
    private const string Asset = "asset://";
    public const int LargestAnswer = 64 << 20;

    private WebRequest(string url) => Url = url;

    public string Url { get; }
    public HttpAnswer? Answer { get; private set; }
    public bool IsDone => Answer is not null;

    /// <summary>An address like "asset://Text/Boards.xml" is a file that comes with the game.</summary>
    public static WebRequest Start(string method, string url, int mostBytes = LargestAnswer) => IsAsset(url)
        ? Answered(url, answer => MainThread.Post(() => answer(ReadAsset(url[Asset.Length..], mostBytes))))
        : Answered(url, answer => Platform.Http.Send(method, url, TimeoutSeconds, mostBytes, answer));

    /// <summary>By somebody who calls back in a later frame.</summary>
    public static WebRequest Answered(string url, Action<Action<HttpAnswer>> by)
    {
        var request = new WebRequest(url);
        by(answer => request.Answer = answer);
        return request;
    }

    public static bool IsAsset(string url) => url.StartsWith(Asset, StringComparison.Ordinal);

    /// <summary>From somebody who may know more than the player wants strangers to read or change on the way.</summary>
    public static bool IsSafe(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var at) && (at.Scheme == "https" || at.Scheme == "http" && at.IsLoopback);

    private static HttpAnswer ReadAsset(string path, int mostBytes) => Resources.Bytes(path) is not { } file
        ? HttpAnswer.Failed("no such file") : file.Length > mostBytes ? HttpAnswer.TooLarge
        : new HttpAnswer(200, file, new Dictionary<string, string>(), null);

    public WaitAwaiter GetAwaiter() => Wait.Until(() => IsDone).GetAwaiter();
}
