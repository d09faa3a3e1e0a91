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

    private static Json Network(string name) => Deployment.Json["Accounts"][name];
    public static bool HasNetwork(string name) => IsThere && Network(name)["Authority"].AsText.Length > 0;

    /// <param name="overServer">The network returns only to https pages.</param>
    public static void SignIn(string network, bool overServer, string done, Action<SignInOutcome> then)
    {
        var secret = NewSecret();
        Known[KeyNext] = secret;
        var (text, n) = (Known.ToString(), Network(network));
        // It is on the disk before the server learns of it: without the answer, the next start still finds the way in.
        Disk.Later(() => Platform.DataFolder.Length == 0 || SafeFile.Write(FilePath, text), _ => Platform.Accounts.SignIn(
            new(network, n["Authority"].AsText, n["ClientId"].AsText, n["ClientSecret"].AsText, Hash(secret),
                overServer ? address.Value + "/back" : "", done, n["Friends"].AsText),
            a =>
            {
                if (Json.Parse(a.Friends) is { } friends) Known[KeyFriends] = friends;
                if (a.IdToken.Length > 0) SignIn(network, a.IdToken, secret, force: false, then);
                else then(new(a.Error.Length > 0 ? a.Error : "Cancelled", a.Cancelled, null));
            }));
    }

    private static void SignIn(string network, string idToken, string secret, bool force, Action<SignInOutcome> then)
    {
        var body = Json.NewObject();
        (body["network"], body["idToken"]) = (network, idToken);
        if (force) body["force"] = true;
        Change("/session/signin", body, secret, a => then(new(a.Ok ? "" : a.Status == 0 ? "NoAnswer" : $"{a.Error}", false,
            a.Ok ? null : (forced, next) => SignIn(network, idToken, secret, forced, next))));
    }

    /// <summary>A server that does not answer holds nobody back: then the secret is thrown away, which nobody else has.</summary>
    public static void SignOut(string network, Action then)
    {
        var body = Json.NewObject();
        body["network"] = network;
        Change("/session/signout", body, NewSecret(), a =>
        {
            if (!a.Ok) Forget();
            then();
        });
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
