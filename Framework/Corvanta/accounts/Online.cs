using System.Text;

namespace DuridaRuvir;

/// <param name="Status">0 when no answer came.</param>
public sealed record OnlineAnswer(int Status, Json Body)
{
    public static OnlineAnswer None { get; } = new(0, Json.NewObject());
    public bool Ok => Status is >= 200 and < 300;
    public string Error => Body["error"].AsText;
}

/// <summary>
/// The game's own server. Every request carries the session of this installation, which alone says who is asking; without a server every
/// answer is a later "no".
/// </summary>
public static partial class Online
{
    private const double LongestSeconds = 20;

    private static readonly Lazy<string> address = new(static () => Accepted(Deployment.Json["ServerAddress"].AsText.TrimEnd('/')));

    /// <summary>An address is set: everything online is hidden without one.</summary>
    public static bool IsThere => address.Value.Length > 0;

    /// <summary>The secret of this player goes there, so nobody on the way may read it.</summary>
    private static string Accepted(string server)
    {
        if (server.Length == 0) return "";
        if (Uri.TryCreate(server, UriKind.Absolute, out var uri) && (uri.Scheme == "https" || uri.Scheme == "http" && uri.IsLoopback))
            return server;
        Log.Error($"ServerAddress '{server}' is refused: only https, or http on this machine");
        return "";
    }

    /// <param name="path">Begins with "/".</param>
    /// <param name="answer">On the main thread, in a later frame, after 20 s at the latest. Neither begins nor ends during a kick.</param>
    public static void Ask(string method, string path, Json? body, Action<OnlineAnswer> answer)
    {
        if (IsThere) Calmly(() => Ask(new Request(method, path, body, answer, Time.RealTime + LongestSeconds), renewed: false));
        else MainThread.Post(() => answer(OnlineAnswer.None));
    }

    /// <summary>
    /// On any thread, also while the main one hangs: with the session that is there, if one is.
    /// Nobody hears an answer, and nothing is tried again.
    /// </summary>
    public static void SendAtOnce(string method, string path, Json body)
    {
        if (IsThere) Platform.Http.Send(method, address.Value + path, Encoding.UTF8.GetBytes(body.ToString()), Headers(session, true),
            LongestSeconds, static _ => { });
    }

    private static Dictionary<string, string> Headers(string bearer, bool hasBody)
    {
        var headers = new Dictionary<string, string>();
        if (bearer.Length > 0) headers["Authorization"] = "Bearer " + bearer;
        if (hasBody) headers["Content-Type"] = "application/json";
        return headers;
    }

    private sealed record Request(string Method, string Path, Json? Body, Action<OnlineAnswer> Answer, double End);

    private static void Ask(Request r, bool renewed) => OnceKnown(r.End, refusal =>
    {
        if (refusal is not null)
        {
            r.Answer(refusal);
            return;
        }
        var used = session;
        Send(r.Method, r.Path, r.Body, used, r.End, a =>
        {
            if (a.Status != 401 || renewed)
            {
                r.Answer(a);
                return;
            }
            if (session == used) session = "";
            Ask(r, renewed: true);
        });
    });

    /// <summary>While somebody kicks, the network has to wait.</summary>
    private static void Calmly(Action action) => HUDFPS.ExecuteInNonPerformanceCriticalSection(action);

    /// <summary>
    /// The server says yes only with an object. Anything else with a good status is a page that somebody has put in its place: a proxy
    /// under repair, or the sign-in of a guest network.
    /// </summary>
    private static OnlineAnswer Read(HttpAnswer a)
    {
        var body = a.Error is null ? Json.Parse(a.Text) : null;
        return a.Error is not null || a.Ok && body is not { IsObject: true } ? OnlineAnswer.None
            : new(a.Status, body ?? Json.NewObject());
    }

    private static void Send(string method, string path, Json? body, string bearer, double end, Action<OnlineAnswer> answer)
    {
        Platform.Http.Send(method, address.Value + path, body is null ? null : Encoding.UTF8.GetBytes(body.ToString()),
            Headers(bearer, body is not null), Math.Max(0.1, end - Time.RealTime), a => Calmly(() => answer(Read(a))));
    }
}
