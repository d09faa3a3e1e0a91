namespace DuridaRuvir;

/// <summary>A request on its way. Await it in a routine, or look at <see cref="IsDone"/> from time to time.</summary>
public sealed class WebRequest
{
    private const double TimeoutSeconds = 30;

    private WebRequest() { }

    public HttpAnswer? Answer { get; private set; }
    public bool IsDone => Answer is not null;

    public static WebRequest Start(string method, string url)
    {
        var request = new WebRequest();
        Platform.Http.Send(method, url, null, null, TimeoutSeconds, answer => request.Answer = answer);
        return request;
    }

    public WaitAwaiter GetAwaiter() => Wait.Until(() => IsDone).GetAwaiter();
}
