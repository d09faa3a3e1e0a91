namespace DuridaRuvir;

// Whoever has something to show between two screens: an advert network, or the game itself.

public enum AdvertFormat { Rewarded, Interstitial, Banner }

/// <summary>What a loaded advert has to tell. The reward is earned before the advert is closed.</summary>
public enum AdvertNews { Opened, Seen, Earned, Clicked, Closed, Failed }

/// <param name="Value">In <paramref name="Currency"/>, not in millionths.</param>
/// <param name="Precision">0 not told, 1 estimated, 2 by the publisher, 3 exact.</param>
public sealed record AdvertPaid(double Value, string Currency, int Precision);

/// <summary>One loaded advert. It is shown once; a banner may come and go.</summary>
public interface IAdvert
{
    /// <summary>Class name of the network that it came through.</summary>
    string Adapter { get; }
    /// <summary>Not shown yet, and still good.</summary>
    bool CanShow { get; }
    /// <summary>On the screen now. This also reveals an advert whose "closed" was lost.</summary>
    bool IsShowing { get; }
    /// <summary>On the main thread, in a later frame.</summary>
    Action<AdvertNews>? Told { get; set; }
    Action<AdvertPaid>? Paid { get; set; }
    /// <param name="placement">Where the game shows it: "SaveMe".</param>
    void Show(string placement);
    /// <summary>Takes a banner off the screen and keeps it.</summary>
    void Hide();
    /// <summary>Off the screen and forgotten.</summary>
    void Release();
}

/// <summary>
/// Serves adverts. Each question is answered once, on the main thread, in a later frame;
/// a provider with threads of its own posts its answers.
/// </summary>
public interface IAdverts
{
    bool IsThere { get; }
    bool NeedsNetwork { get; }
    /// <summary>Players who switched adverts off get no rewarded ones either. False where rewards are not adverts.</summary>
    bool RewardsAreAdverts { get; }
    /// <summary>Adverts may be chosen for the player in person, so the player is asked.</summary>
    bool CanPersonalise { get; }

    /// <param name="mediation">Other networks may serve through this one.</param>
    void Start(bool mediation, Action started);
    /// <param name="personal">The player agreed to adverts chosen in person.</param>
    /// <param name="answer">Null when there is none.</param>
    void Load(AdvertFormat format, string unit, bool personal, Action<IAdvert?> answer);
    void Mute(bool muted);

    /// <summary>Answers an error, or nothing.</summary>
    void UpdateConsent(Action<string> answer);
    /// <summary>Shows the network's own form where the law asks for one.</summary>
    void ShowConsentForm();
    /// <summary>The player must be able to open that form again.</summary>
    bool HasPrivacyForm { get; }
    void ShowPrivacyForm(Action<string> answer);
    void SetPersonal(bool personal);
    /// <summary>Empty when the machine has none.</summary>
    void GetAdvertisingId(Action<string> answer);
}

/// <summary>Nothing to show. Whoever serves something overrides what differs.</summary>
public class NoAdverts : IAdverts
{
    public virtual bool IsThere => false;
    public virtual bool NeedsNetwork => false;
    public virtual bool RewardsAreAdverts => true;
    public virtual bool CanPersonalise => false;
    public virtual bool HasPrivacyForm => false;
    public virtual void Start(bool mediation, Action started) => MainThread.Post(started);
    public virtual void Load(AdvertFormat format, string unit, bool personal, Action<IAdvert?> answer) =>
        MainThread.Post(() => answer(null));
    public virtual void Mute(bool muted) { }
    public virtual void UpdateConsent(Action<string> answer) => MainThread.Post(() => answer(""));
    public virtual void ShowConsentForm() { }
    public virtual void ShowPrivacyForm(Action<string> answer) => MainThread.Post(() => answer("not available"));
    public virtual void SetPersonal(bool personal) { }
    public virtual void GetAdvertisingId(Action<string> answer) => MainThread.Post(() => answer(""));
}
