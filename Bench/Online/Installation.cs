/*
 * Plays the client's side of the server's sessions without a game. Each request to the server goes
 * through Ask, which adds the current session. Start, SignIn and SignOut pass their answers to
 * Began, which takes over secret, session and identity only on a 200. SignIn first gets an
 * identity token from the name server through Token, which does the browser's part by itself.
 */
using System.Buffers.Text;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using System.Web;

namespace DuridaRuvir;

/// <summary>One installation of the game, as a server sees it: a secret, and requests with a session.</summary>
/// <param name="server">The game's server.</param>
/// <param name="names">The network to sign in with, a <see cref="NameServer"/>.</param>
public class Installation(string server, string names)
{
    /// <summary>
    /// Token reads the code from the Location header, so a redirect must come back as an answer and
    /// not be followed.
    /// </summary>
    private static readonly HttpClient Http = new(new SocketsHttpHandler { AllowAutoRedirect = false });

    public string Secret { get; private set; } = NewSecret();
    public string Session { get; set; } = "";
    public string Identity { get; private set; } = "";
    public string SocialId { get; private set; } = "";
    /// <summary>Where a proxy on this machine says that the request comes from.</summary>
    public string Address { get; set; } = "";

    public static string NewSecret() => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(32));
    /// <summary>
    /// The S256 form that a code challenge needs, used for the nonce too. The text must be ASCII,
    /// as other characters would all become question marks.
    /// </summary>
    public static string Hash(string text) => Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(text)));

    /// <summary>"200", or "409 ResourceConflict": the status, and what the server says of a refusal.</summary>
    public async Task<(string Status, JsonNode Body)> Ask(string method, string path, object? body = null)
    {
        using var request = new HttpRequestMessage(new(method), server + path);
        if (Session.Length > 0) request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", Session);
        if (Address.Length > 0) request.Headers.Add("X-Forwarded-For", Address);
        if (body is string text) request.Content = new StringContent(text, Encoding.UTF8, "application/json");
        else if (body is not null) request.Content = JsonContent.Create(body);
        using var answer = await Http.SendAsync(request);
        var content = await answer.Content.ReadAsStringAsync();
        // An empty body and the JSON null both become an empty object, so that callers can index
        // it; other text that is not JSON throws.
        var json = (content.Length > 0 ? JsonNode.Parse(content) : null) ?? new JsonObject();
        return ($"{(int)answer.StatusCode} {json["error"]}".TrimEnd(), json);
    }

    public async Task<string> Status(string method, string path, object? body = null) => (await Ask(method, path, body)).Status;

    public async Task<string> Start() => Began(await Ask("POST", "/session", new { secret = Secret }));

    /// <param name="force">The account leaves its old progress for what is here.</param>
    public async Task<string> SignIn(string name, string network = "Google", bool force = false)
    {
        // The hash of the new secret becomes the token's nonce, which ties the two together.
        // Secret itself changes only in Began, so after a refusal the old one stays in use.
        var next = NewSecret();
        var token = await Token(name, Hash(next), network);
        return Began(await Ask("POST", "/session/signin", new { network, idToken = token, secret = next, was = Secret, force }), next);
    }

    public async Task<string> SignOut(string network = "Google")
    {
        var next = NewSecret();
        return Began(await Ask("POST", "/session/signout", new { network, secret = next, was = Secret }), next);
    }

    /// <summary>
    /// Gives back a refusal's status and keeps the old state, or else the names of the linked
    /// networks: "Google" for that one, an empty string for none.
    /// </summary>
    private string Began((string Status, JsonNode Body) answer, string? secret = null)
    {
        if (answer.Status != "200") return answer.Status;
        Secret = secret ?? Secret;
        Session = (string)answer.Body["session"]!;
        Identity = (string)answer.Body["identity"]!;
        var accounts = answer.Body["accounts"]!.AsObject();
        SocialId = accounts.Select(static a => (string)a.Value!["socialId"]!).FirstOrDefault() ?? "";
        return string.Join(" ", accounts.Select(static a => a.Key));
    }

    /// <summary>What a browser and the game get together from the network.</summary>
    public async Task<string> Token(string name, string nonce, string network = "Google", string program = "penalty-")
    {
        const string back = "http://127.0.0.1:9/";
        // Only its hash goes with the first request; the verifier itself follows with the code and
        // proves that both come from one caller.
        var verifier = NewSecret();
        var query = HttpUtility.ParseQueryString("");
        foreach (var (key, value) in new[] { ("client_id", program + network), ("redirect_uri", back), ("response_type", "code"),
            ("scope", "openid profile"), ("state", "s"), ("nonce", nonce), ("code_challenge", Hash(verifier)),
            ("code_challenge_method", "S256"), ("name", name) }) query[key] = value;
        using var signedIn = await Http.GetAsync(names + "/authorize?" + query);
        // Location is there only if the name server signed the player in at once; a blank name
        // brings its page instead, and this line throws.
        var code = HttpUtility.ParseQueryString(signedIn.Headers.Location!.Query)["code"]!;
        using var tokens = await Http.PostAsync(names + "/token", new FormUrlEncodedContent(new Dictionary<string, string>
        {
            ["grant_type"] = "authorization_code", ["code"] = code, ["redirect_uri"] = back, ["client_id"] = program + network,
            ["code_verifier"] = verifier,
        }));
        return (string)JsonNode.Parse(await tokens.Content.ReadAsStringAsync())!["id_token"]!;
    }
}
