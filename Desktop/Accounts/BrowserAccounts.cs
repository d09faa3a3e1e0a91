using Duende.IdentityModel.Client;
using Duende.IdentityModel.OidcClient;

namespace DuridaRuvir;

/// <summary>
/// Signs in with the system's own browser, where the player may be known already. Everything runs beside the frames, of which there are
/// none while the browser is in front.
/// </summary>
/// <param name="answered">Brings the game to the front again. Called on a worker.</param>
public sealed class BrowserAccounts(Action answered) : IAccounts
{
    /// <summary>For networks that do not say themselves where codes are exchanged.</summary>
    private static readonly Dictionary<string, string> TokenAddresses = new()
    {
        ["Facebook"] = "https://graph.facebook.com/v21.0/oauth/access_token",
    };

    private CancellationTokenSource _waiting = new(), _visiting = new();

    public void SignIn(SignInRequest request, Action<SignInAnswer> answer)
    {
        Cancel();
        var cancel = (_waiting = new()).Token;
        MainThread.Once(Task.Run(() => Ask(request, cancel)), answer);
    }

    public void Cancel() => _waiting.Cancel();

    public void Visit(PageRequest request, Action<PageAnswer> answer)
    {
        // The page before it was closed, or it would have come back.
        _visiting.Cancel();
        var cancel = (_visiting = new()).Token;
        MainThread.Once(Task.Run(() => Visit(request, cancel)), answer);
    }

    private async Task<PageAnswer> Visit(PageRequest request, CancellationToken cancel)
    {
        try
        {
            using var way = new ReturnPort(request.Done);
            var fields = await way.Visit(request.Address, request.Back, cancel);
            answered();
            return new(fields.AllKeys.OfType<string>().ToDictionary(static k => k, k => fields[k] ?? ""));
        }
        catch (Exception e) { return new(new Dictionary<string, string>(), e.GetType().Name); }
    }

    private async Task<SignInAnswer> Ask(SignInRequest request, CancellationToken cancel)
    {
        try
        {
            using var way = new ReturnPort(request.Done);
            var options = new OidcClientOptions
            {
                Authority = request.Authority,
                ClientId = request.ClientId,
                ClientSecret = request.ClientSecret.Length > 0 ? request.ClientSecret : null,
                RedirectUri = request.Back.Length > 0 ? request.Back : way.Address,
                Scope = "openid profile" + (request.Friends.Length > 0 ? " user_friends" : ""),
                // The token itself says who the player is, and the server checks it.
                LoadProfile = false,
                Browser = way,
            };
            // Google's addresses lie on several hosts.
            options.Policy.Discovery.ValidateEndpoints = false;
            if (TokenAddresses.TryGetValue(request.Network, out var tokens)) await Complete(options, tokens, cancel);
            var asked = new LoginRequest
            {
                FrontChannelExtraParameters = new Parameters
            {
                { "nonce", request.Nonce },
                { "prompt", "select_account" },
            }
            };
            var result = await new OidcClient(options).LoginAsync(asked, cancel);
            if (cancel.IsCancellationRequested) return new("", Cancelled: true);
            answered();
            if (result.IsError) return new("", result.Error == "access_denied", result.Error);
            return new(result.IdentityToken,
                Friends: request.Friends.Length > 0 ? await Friends(request.Friends, result.AccessToken) : "");
        }
        catch (OperationCanceledException) { return new("", Cancelled: true); }
        catch (Exception e) { return new("", Error: e.GetType().Name); }
    }

    /// <summary>Whoever signs in is not held up by a list that does not come.</summary>
    private static async Task<string> Friends(string address, string key)
    {
        try
        {
            using var http = new HttpClient { Timeout = TimeSpan.FromSeconds(5) };
            http.DefaultRequestHeaders.Authorization = new("Bearer", key);
            return await http.GetStringAsync(address);
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException) { return ""; }
    }

    private static async Task Complete(OidcClientOptions options, string tokens, CancellationToken cancel)
    {
        using var http = new HttpClient();
        var found = await http.GetDiscoveryDocumentAsync(new DiscoveryDocumentRequest
        { Address = options.Authority, Policy = options.Policy.Discovery }, cancel);
        options.ProviderInformation = new()
        {
            IssuerName = found.Issuer ?? options.Authority,
            AuthorizeEndpoint = found.AuthorizeEndpoint ?? "",
            TokenEndpoint = found.TokenEndpoint ?? tokens,
            KeySet = found.KeySet ?? new(),
        };
    }
}
