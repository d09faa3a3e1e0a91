namespace DuridaRuvir;

// What a desktop may or may not have: a store, notices beside its clock, a browser to sign in with. Without it the answer is a clean "no".

/// <summary>A product as the store prices it for this player.</summary>
public sealed record StoreProduct(string Id, string Title, string PriceText, decimal Price, string Currency, bool Owned);

public enum StoreOutcome { Paid, Deferred, Cancelled, Failed }

/// <param name="Transaction">Names the payment until it is finished; empty where nothing was paid.</param>
public sealed record StoreNews(StoreOutcome Outcome, string Id, string Transaction, string Reason);

/// <summary>
/// Sells for real money. The slowest kind is a checkout page in the browser: its answer comes after minutes, at the next start or never.
/// </summary>
public interface IStore
{
    bool IsThere { get; }
    /// <summary>Null when the store cannot be reached. What was paid and not yet finished is told again afterwards.</summary>
    void Connect(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>?> answer);
    /// <summary>
    /// Opens the checkout. Until a purchase is finished it is the same one again, told again when it is paid: nobody pays twice.
    /// </summary>
    void Buy(string id);
    /// <summary>The goods were handed over, and that is on disk.</summary>
    void Finish(string transaction);
    /// <summary>Called on the main thread, in a later frame.</summary>
    Action<StoreNews>? Told { get; set; }
}

internal sealed class NoStore : IStore
{
    public bool IsThere => false;
    public Action<StoreNews>? Told { get; set; }
    public void Connect(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>?> answer) => MainThread.Post(() => answer(null));
    public void Buy(string id) => MainThread.Post(() => Told?.Invoke(new(StoreOutcome.Failed, id, "", "not available")));
    public void Finish(string transaction) { }
}

/// <summary>Notices that the desktop shows beside the game's window.</summary>
public interface INotices
{
    /// <summary>This desktop can show them. The player may still have to be asked.</summary>
    bool IsThere { get; }
    /// <summary>Some systems ask the player themselves, so this comes only after a yes in the game.</summary>
    void RequestPermission(Action<bool> answer);
    /// <summary>0 when it was not shown.</summary>
    uint Show(string title, string body);
    void Remove(uint notice);
    /// <summary>The player clicked it: on the main thread.</summary>
    Action<uint>? Clicked { get; set; }
}

internal sealed class NoNotices : INotices
{
    public bool IsThere => false;
    public Action<uint>? Clicked { get; set; }
    public void RequestPermission(Action<bool> answer) => MainThread.Post(() => answer(false));
    public uint Show(string title, string body) => 0;
    public void Remove(uint notice) { }
}

/// <param name="Network">"Google"</param>
/// <param name="Authority">Address where the network says how to sign in.</param>
/// <param name="Nonce">Comes back in the token, which then serves this sign-in only.</param>
/// <param name="Back">A page that passes on to this machine, for networks that return only to https; else empty.</param>
/// <param name="Done">What the browser shows in the end.</param>
/// <param name="Friends">Address where the network tells the player's friends; empty for one that does not.</param>
public sealed record SignInRequest(string Network, string Authority, string ClientId, string ClientSecret, string Nonce, string Back,
    string Done, string Friends = "");

/// <param name="IdToken">Says who the player is. Never kept, never logged. Empty when there is none.</param>
/// <param name="Friends">As the network told them. They are asked for at once: the key to them is thrown away.</param>
public sealed record SignInAnswer(string IdToken, bool Cancelled = false, string Error = "", string Friends = "");

/// <param name="Address">A page of the network on which the player does something, with all that it has to know.</param>
/// <param name="Back">As in <see cref="SignInRequest"/>, and what the browser shows in the end as well.</param>
public sealed record PageRequest(string Address, string Back, string Done);

/// <param name="Fields">What the page says of it.</param>
/// <param name="Error">It was never opened, or nobody waits for it any more.</param>
public sealed record PageAnswer(IReadOnlyDictionary<string, string> Fields, string Error = "");

/// <summary>Signs in with an account that the player has elsewhere.</summary>
public interface IAccounts
{
    /// <summary>Opens another page of the network. The answer comes like that of a sign-in, or never.</summary>
    void Visit(PageRequest request, Action<PageAnswer> answer);
    /// <summary>The answer comes on the main thread, in a later frame; a closed browser page says nothing, ever.</summary>
    void SignIn(SignInRequest request, Action<SignInAnswer> answer);
    /// <summary>The player no longer waits: what was asked for is answered as cancelled.</summary>
    void Cancel();
}

internal sealed class NoAccounts : IAccounts
{
    public void Visit(PageRequest request, Action<PageAnswer> answer) =>
        MainThread.Post(() => answer(new(new Dictionary<string, string>(), "not available")));
    public void SignIn(SignInRequest request, Action<SignInAnswer> answer) =>
        MainThread.Post(() => answer(new("", Error: "not available")));
    public void Cancel() { }
}

/// <param name="Picture">Its pixels are read by a worker and must stay as they are.</param>
/// <param name="Name">Of the picture's file, without an ending.</param>
public sealed record ShareRequest(string Text, Texture? Picture = null, string Name = "");

/// <param name="Copied">It waits to be pasted.</param>
/// <param name="Folder">Where the picture lies; empty when it is in no file.</param>
public sealed record ShareAnswer(bool Copied, string Folder = "")
{
    public bool Worked => Copied || Folder.Length > 0;
}

/// <summary>Hands a text and a picture to whatever other program the player chooses.</summary>
public interface IShare
{
    void Share(ShareRequest what, Action<ShareAnswer> answer);
}

internal sealed class NoShare : IShare
{
    public void Share(ShareRequest what, Action<ShareAnswer> answer) => MainThread.Post(() => answer(new(false)));
}
