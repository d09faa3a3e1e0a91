namespace DuridaRuvir;

// Friends who play too. The network tells them at each sign-in only, with a name and the address of a picture for each.
public sealed partial class FacebookService
{
    /// <summary>Of friends whose picture was asked for; null where none came.</summary>
    private readonly Dictionary<string, Texture?> pics = [];

    private static IEnumerable<Json> Friends =>
        (IsLoggedIn() ? Online.Friends["data"].Items : [])
            .Where(static f => f["id"].AsText is { Length: > 0 } id && id != m_Instance.MyFBID())
            .DistinctBy(static f => f["id"].AsText);

    public IReadOnlyList<string> GetCachedFriendIDs() => [.. Friends.Select(static f => f["id"].AsText)];
    public IReadOnlyDictionary<string, string> GetCachedFriendNames() =>
        Friends.ToDictionary(static f => f["id"].AsText, static f => $"{f["first_name"].AsText} {f["last_name"].AsText}".Trim());

    /// <summary>The callback gets nothing where there is no picture, and is never called inside this call.</summary>
    public void GetPic(string fbID, GetPicDelegate callback)
    {
        if (pics.TryGetValue(fbID, out var known) && (known is null || known.Exists())) MainThread.Post(() => callback(known));
        else if (Friends.FirstOrDefault(f => f["id"].AsText == fbID)?["picture"]["data"]["url"].AsText is { Length: > 0 } address)
            Run(corGetPic(fbID, address, callback));
        else MainThread.Post(() => callback(null));
    }

    private async Routine corGetPic(string fbID, string address, GetPicDelegate callback)
    {
        await Yielders.PerformanceCriticalSecEnd;
        var request = WebRequest.Start("GET", address);
        await request;
        await Yielders.PerformanceCriticalSecEnd;
        callback(pics[fbID] = request.Answer!.Ok ? UtilExt.GetTextureFromWebReq(request, out _) : null);
    }

    // Nobody is invited over the network, so nobody came by it.
    public int GetNewInvitesConnectedCount() => 0;
    public void ClearNewInvitesConnected() { }
}
