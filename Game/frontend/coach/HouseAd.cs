/*
 * Shows one coach card through the advert interface. Show opens it, and Tell posts its news
 * through MainThread to Told, until Closed or Release lets go of the card.
 */
namespace DuridaRuvir;

/// <summary>One word from the coach, on a card of its own.</summary>
public sealed class HouseAd(AdvertFormat format) : IAdvert
{
    /// <summary>Nobody has to look at what he did not ask for longer than this.</summary>
    private const float UnaskedSecs = 3.5f;

    private CoachCard? card;

    public string Adapter => nameof(HouseAds);
    public bool CanShow { get; private set; } = true;
    public bool IsShowing => card is not null;
    public Action<AdvertNews>? Told { get; set; }
    public Action<AdvertPaid>? Paid { get; set; }

    public void Show(string placement)
    {
        // One showing per instance: nothing here sets it back to true.
        CanShow = false;
        bool rewarded = format == AdvertFormat.Rewarded;
        var promise = rewarded && BaseScreen.OnTop is BaseScreenWithRewardedAd screen ? screen.Promise : new AdPromise(Loc("Continue"));
        float secs = rewarded ? AppSettingsService.GetFloatVal("AdsService.HouseAdSecs", 4, false) : UnaskedSecs;
        card = CoachCard.Open(HouseCards.Next(), promise, secs, canLeaveEarly: rewarded, Tell);
        Tell(AdvertNews.Opened);
        Tell(AdvertNews.Seen);
    }

    private void Tell(AdvertNews news)
    {
        // Cleared before the post, so IsShowing is already false when the listener hears of
        // Closed.
        if (news == AdvertNews.Closed) card = null;
        MainThread.Post(() => Told?.Invoke(news));
    }

    public void Hide() { }

    public void Release()
    {
        // Release drops the field itself too, so it need not wait for the card to report Closed.
        card.OrNull()?.CloseImmediate();
        card = null;
    }
}
