namespace DuridaRuvir;

/// <summary>Asks for a rating at a good moment. Without a store to rate in, it never asks.</summary>
public sealed partial class RateMeService : Service<RateMeService, Service.Nobody>
{
    public float currVersionUsageSecs;

    /// <summary>Seconds of use of this version of the game.</summary>
    public static float ReadCurrVersionUsageSecs() => 0;
    public void OnEngagementEvent(string engagementKey) { }
    public bool TryShowPrompt(Node? goHideUnhide) => false;
    public bool TryShowStoreReviewPopup() => false;
}
