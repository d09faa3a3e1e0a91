namespace DuridaRuvir;

// Friends who play too. The network tells them at each sign-in only, with a name and the address of a picture for each.
public sealed partial class FacebookService
{
    private const int LargestPicture = 1 << 20;
    private const double SecsBeforeAnotherTry = 60;

    private readonly Dictionary<string, Texture> pics = [];
    /// <summary>Whose picture did not come, and when it is asked for again.</summary>
    private readonly Dictionary<string, double> missingPics = [];

    private static IEnumerable<Json> Friends =>
        (IsLoggedIn() ? Online.Friends["data"].Items : [])
            .Where(static f => f["id"].AsText is { Length: > 0 } id && id != m_Instance.MyFBID())
            .DistinctBy(static f => f["id"].AsText);

    public IReadOnlyList<string> GetCachedFriendIDs() => [.. Friends.Select(static f => f["id"].AsText)];
    public IReadOnlyDictionary<string, string> GetCachedFriendNames() =>
        Friends.ToDictionary(static f => f["id"].AsText, static f => Plain($"{f["first_name"].AsText} {f["last_name"].AsText}"));

    /// <summary>On one line, and nothing in it is taken for a mark.</summary>
    private static string Plain(string name) => string.Join(' ', string.Concat(name.Select(static c => char.IsControl(c) || c is '[' or ']'
        ? ' ' : c)).Split(' ', StringSplitOptions.RemoveEmptyEntries));

    /// <summary>The callback gets nothing where there is no picture, and is never called inside this call.</summary>
    public void GetPic(string fbID, GetPicDelegate callback)
    {
        if (pics.TryGetValue(fbID, out var known) && known.Exists()) MainThread.Post(() => callback(known));
        else if (AddressOf(fbID) is { Length: > 0 } address && !(missingPics.TryGetValue(fbID, out double until) && Time.RealTime < until))
            Run(corGetPic(fbID, address, callback));
        else MainThread.Post(() => callback(null));
    }

    private static string AddressOf(string id) => Friends.FirstOrDefault(f => f["id"].AsText == id)?["picture"]["data"]["url"].AsText
        is { Length: > 0 } address ? address : Online.PictureOf(id);

    private async Routine corGetPic(string fbID, string address, GetPicDelegate callback)
    {
        await Yielders.PerformanceCriticalSecEnd;
        var request = WebRequest.Start("GET", address);
        await request;
        await Yielders.PerformanceCriticalSecEnd;
        var picture = request.Answer is { Ok: true, Body.Length: <= LargestPicture } ? UtilExt.GetTextureFromWebReq(request, out _) : null;
        if (picture is null) missingPics[fbID] = Time.RealTime + SecsBeforeAnotherTry;
        else pics[fbID] = picture;
        callback(picture);
    }
}
