using System.Text;

namespace DuridaRuvir;

// Signing in and out: each makes a new secret, and the server forgets the old one.
public static partial class Online
{
    /// <param name="Error">Empty when it is done.</param>
    /// <param name="Again">The same account once more, without asking the player again.</param>
    public sealed record SignInOutcome(string Error, bool Cancelled, Action<bool, Action<SignInOutcome>>? Again);

    /// <summary>The account belongs to other progress than this player's.</summary>
    public const string OtherProgress = "ResourceConflict";
    /// <summary>This player's progress already has another account of the same network.</summary>
    public const string OtherAccount = "Logins don't match";

    /// <summary>Whose secrets are remembered: most were sign-ins that the player gave up in the browser.</summary>
    private const int MostChanges = 8;

    private static Json Network(string name) => Deployment.Json["Accounts"][name];
    public static bool HasNetwork(string name) => IsThere && Network(name)["Authority"].AsText.Length > 0;

    /// <param name="overServer">The network returns only to https pages.</param>
    /// <param name="friends">Asks for them too, where the network tells them.</param>
    public static void SignIn(string network, bool overServer, bool friends, string done, Action<SignInOutcome> then)
    {
        var (secret, n) = (NewSecret(), Network(network));
        OnceNoted(secret, () => Platform.Accounts.SignIn(
            new(network, n["Authority"].AsText, n["ClientId"].AsText, n["ClientSecret"].AsText, Hash(secret),
                overServer ? address.Value + "/back" : "", done, friends ? n["Friends"].AsText : ""),
            a =>
            {
                if (a.IdToken.Length > 0) SignIn(network, a, secret, force: false, then);
                else then(new(a.Error.Length > 0 ? a.Error : "Cancelled", a.Cancelled, null));
            }));
    }

    private static void SignIn(string network, SignInAnswer player, string secret, bool force, Action<SignInOutcome> then)
    {
        var body = Json.NewObject();
        (body["network"], body["idToken"]) = (network, player.IdToken);
        if (force) body["force"] = true;
        OnceSure(refusal =>
        {
            if (refusal is null) Change("/session/signin", body, secret, Answer);
            else Answer(refusal);
        });

        void Answer(OnlineAnswer a)
        {
            if (a.Ok)
            {
                KeepFriends(network, Json.Parse(player.Friends));
                KeepPicture(network, PictureIn(player.IdToken));
            }
            then(new(a.Ok ? "" : a.Status == 0 ? "NoAnswer" : $"{a.Error}", false,
                a.Ok ? null : (forced, next) => SignIn(network, player, secret, forced, next)));
        }
    }

    /// <summary>They belong to the account: the next player of this computer does not see them.</summary>
    private static void KeepFriends(string network, Json? friends)
    {
        if (Network(network)["Friends"].AsText.Length == 0) return;
        if (friends is null) Known.Remove(KeyFriends);
        else Known[KeyFriends] = friends;
        Keep();
    }

    /// <summary>The server has examined the token; this much of it is only for the player.</summary>
    private static string PictureIn(string idToken)
    {
        if (idToken.Split('.') is not [_, var claims, _]) return "";
        try { return Json.Parse(Encoding.UTF8.GetString(System.Buffers.Text.Base64Url.DecodeFromChars(claims)))?["picture"].AsText ?? ""; }
        catch (FormatException) { return ""; }
    }

    private static void KeepPicture(string network, string address)
    {
        if (!Known[KeyPictures].IsObject) Known[KeyPictures] = Json.NewObject();
        if (address.Length > 0) Known[KeyPictures][network] = address;
        else Known[KeyPictures].Remove(network);
        Keep();
    }

    /// <summary>The address of the player's own picture; empty when the network of that account has told none.</summary>
    public static string PictureOf(string socialId)
    {
        foreach (var network in Known[KeyPictures].Keys)
            if (GetAccount(network)?.SocialId == socialId) return Known[KeyPictures][network].AsText;
        return "";
    }

    // ---- other pages of a network

    /// <summary>Without its address there is no way to it in the game.</summary>
    public static bool HasPage(string network, string page) => HasNetwork(network) && Network(network)[page].AsText.Length > 0;

    /// <param name="page">As the deployment calls it.</param>
    /// <param name="fields">What the page has to know.</param>
    /// <param name="then">Never called when the player closes the page.</param>
    public static void Visit(string network, string page, bool overServer, string done, (string Key, string Value)[] fields,
        Action<PageAnswer> then)
    {
        var n = Network(network);
        var query = string.Concat(fields.Where(static f => f.Value.Length > 0)
            .Select(static f => $"&{f.Key}={Uri.EscapeDataString(f.Value)}"));
        Platform.Accounts.Visit(new($"{n[page].AsText}?app_id={Uri.EscapeDataString(n["ClientId"].AsText)}{query}",
            overServer ? address.Value + "/back" : "", done), then);
    }

    /// <param name="then">Gets whether the server knows of it. If not, the player is still signed in.</param>
    public static void SignOut(string network, Action<bool> then) => OnceSure(refusal =>
    {
        if (refusal is not null)
        {
            then(false);
            return;
        }
        var body = Json.NewObject();
        body["network"] = network;
        var secret = NewSecret();
        OnceNoted(secret, () => Change("/session/signout", body, secret, a =>
        {
            if (a.Ok)
            {
                KeepFriends(network, null);
                KeepPicture(network, "");
            }
            then(a.Ok);
        }));
    });

    /// <summary>It is on the disk before the server learns of it: without the answer, the next session still finds the way in.</summary>
    private static void OnceNoted(string secret, Action then)
    {
        if (!Known[KeyNext].IsArray) Known[KeyNext] = Json.NewArray();
        if (Known[KeyNext].Count == MostChanges) Known[KeyNext].RemoveAt(0);
        Known[KeyNext].Add(secret);
        var text = Known.ToString();
        Disk.Later(() => Platform.DataFolder.Length == 0 || SafeFile.Write(FilePath, text), _ => then());
    }

    private static void Change(string path, Json body, string secret, Action<OnlineAnswer> then)
    {
        if (!Known.Has(KeySecret)) Known[KeySecret] = NewSecret();
        (body["secret"], body["was"]) = (secret, Known[KeySecret].AsText);
        Calmly(() => Send("POST", path, body, "", Time.RealTime + LongestSeconds, a =>
        {
            // Unless everything was forgotten meanwhile.
            if (a.Ok && Known.Has(KeySecret))
            {
                Known[KeySecret] = secret;
                Known.Remove(KeyNext);
                Take(a.Body);
                Keep();
            }
            then(a);
        }));
    }

    /// <summary>The next contact with the server is that of somebody new.</summary>
    public static void Forget()
    {
        if (!IsThere) return;
        Known.Clear();
        (identity, session) = ("", "");
        Keep();
    }
}
