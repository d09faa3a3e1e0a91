using System.Security.Cryptography;
using System.Text;

namespace DuridaRuvir;

// Who asks: a secret that only this installation knows opens a session of an hour.
public static partial class Online
{
    /// <param name="SocialId">What other players know the account by.</param>
    public sealed record Account(string SocialId, string Name);

    /// <summary>"next" are the secrets of changes that have no answer yet, or never got one.</summary>
    private const string SignedOut = "SignedOut", KeySecret = "secret", KeyNext = "next", KeyIdentity = "identity",
        KeyAccounts = "accounts", KeyFriends = "friends", KeyPictures = "pictures";
    /// <summary>One that ends while it is on its way is of no use.</summary>
    private const double Spare = 60;

    private static string FilePath => Path.Combine(Platform.DataFolder, "account.json");
    private static string session = "";
    private static double sessionEnd;
    private static readonly List<Action<OnlineAnswer?>> waiting = [];

    private static readonly Lazy<Json> file = new(static () =>
    {
        var kept = Json.Parse(SafeFile.ReadText(FilePath, patience: 0)) is { IsObject: true } doc ? doc : Json.NewObject();
        // Earlier games remembered one change, as a text.
        if (kept[KeyNext] is { IsValue: true } one)
        {
            kept[KeyNext] = Json.NewArray();
            kept[KeyNext].Add(one);
        }
        return kept;
    });
    private static Json Known => file.Value;
    private static volatile string? identity;

    /// <summary>The player's identity as the server knows it; empty before the first contact. On any thread.</summary>
    public static string Identity => !IsThere ? "" : identity ??= Known[KeyIdentity].AsText;
    /// <summary>What other players know this one by; empty while signed out.</summary>
    public static string SocialId => (GetAccount("Facebook") ?? GetAccount("Google"))?.SocialId ?? "";
    /// <summary>Null while signed out of this network.</summary>
    public static Account? GetAccount(string network) =>
        IsThere && Known[KeyAccounts][network] is { IsObject: true } a ? new(a["socialId"].AsText, a["name"].AsText) : null;

    /// <summary>What the network said of the player's friends at the last sign-in.</summary>
    public static Json Friends => Known[KeyFriends];

    private static string NewSecret() => Base64Url(RandomNumberGenerator.GetBytes(32));
    private static string Base64Url(byte[] bytes) => Convert.ToBase64String(bytes).TrimEnd('=').Replace('+', '-').Replace('/', '_');
    private static string Hash(string secret) => Base64Url(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    private static void Keep()
    {
        var text = Known.ToString();
        if (Platform.DataFolder.Length > 0) Disk.Later(() => SafeFile.Write(FilePath, text));
    }

    /// <summary>Goes on when there is a session, or with the reason why there is none.</summary>
    private static void OnceKnown(double end, Action<OnlineAnswer?> then)
    {
        if (session.Length > 0 && Time.RealTime < sessionEnd)
        {
            then(null);
            return;
        }
        waiting.Add(then);
        if (waiting.Count == 1) OpenSession(end);
    }

    private static void OpenSession(double end)
    {
        if (!Known.Has(KeySecret))
        {
            Known[KeySecret] = NewSecret();
            Keep();
        }
        var own = Known[KeySecret].AsText;
        Try(own, new([.. Known[KeyNext].Items.Select(static s => s.AsText).Reverse(), NewSecret()]));

        void Try(string secret, Queue<string> others)
        {
            var body = Json.NewObject();
            body[KeySecret] = secret;
            Send("POST", "/session", body, "", end, a =>
            {
                // Meanwhile the player has signed in or out: what the server says of the old secret is about somebody else.
                if (Known[KeySecret].AsText != own && Time.RealTime < end)
                {
                    OpenSession(end);
                    return;
                }
                // Whoever had an account and is a stranger now may have missed an answer: then the secret of that change counts.
                bool isStranger = a is { Status: 401, Error: SignedOut }
                    || a.Ok && a.Body[KeyAccounts].Count == 0 && (secret != own || Known[KeyAccounts].Count > 0);
                if (isStranger && others.TryDequeue(out var other))
                {
                    Try(other, others);
                    return;
                }
                if (a.Ok)
                {
                    Known[KeySecret] = secret;
                    if (secret != own) Keep();
                    Take(a.Body);
                }
                var guests = waiting.ToArray();
                waiting.Clear();
                foreach (var then in guests)
                    try { then(a.Ok ? null : a); } catch (Exception e) { Log.Exception(e); }
            });
        }
    }

    /// <summary>
    /// Whoever has accounts asks which secret counts before changing them: a change of another one would leave them behind.
    /// </summary>
    private static void OnceSure(Action<OnlineAnswer?> then)
    {
        if (Known[KeyAccounts].Count == 0)
        {
            then(null);
            return;
        }
        session = "";
        Calmly(() => OnceKnown(Time.RealTime + LongestSeconds, then));
    }

    /// <summary>Opens a session if there is none, or an old one.</summary>
    public static void Renew()
    {
        if (IsThere) Calmly(static () => OnceKnown(Time.RealTime + LongestSeconds, static _ => { }));
    }

    private static void Take(Json answer)
    {
        session = answer["session"].AsText;
        sessionEnd = Time.RealTime + Math.Max(0, answer["secs"].AsDouble - Spare);
        var accounts = answer[KeyAccounts].IsObject ? answer[KeyAccounts] : Json.NewObject();
        if (answer[KeyIdentity].AsText == Known[KeyIdentity].AsText && accounts.ToString() == Known[KeyAccounts].ToString()) return;
        var (old, now) = (Known[KeyIdentity].AsText, answer[KeyIdentity].AsText);
        if (old.Length > 0 && old != now)
            UtilExt.GA_LogEvent("PlayerProgressService", "CognitoIdentityChanged", Util.Format("old:{0}, new:{1}", old, now));
        Known[KeyIdentity] = identity = now;
        Known[KeyAccounts] = accounts.Clone();
        Keep();
    }
}
