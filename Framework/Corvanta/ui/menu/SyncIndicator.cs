namespace DuridaRuvir;

/// <summary>
/// Turns the ball over a menu while the progress is synchronised: the first time always, later when the player asked for it.
/// </summary>
public sealed class SyncIndicator : Component, PlayerProgressService.Observer
{
    /// <summary>The screen that comes in stops the ball of whatever led to it, so this one starts after that.</summary>
    protected override void WhenEnabled()
    {
        Service.Listen(this);
        if (PlayerProgressService.Get()?.bCloudSyncInProgress == true) CallAfter(0, UtilExt.StartActivityIndicator);
        else PlayerProgressService.Get()?.AutoCloudSync();
    }

    protected override void WhenDisabled() => Service.Leave(this);

    void PlayerProgressService.Observer.OnSyncStarted(string triggeredBy)
    {
        bool first = PlayerProgressService.Get()?.GetLastCloudSyncTime() < 0;
        if (first || triggeredBy is not ("AutoSync" or "InviteFriends" or "New SubmittedScore")) UtilExt.StartActivityIndicator();
    }

    void PlayerProgressService.Observer.OnSyncSuccessful() => UtilExt.StopActivityIndicator();
    void PlayerProgressService.Observer.OnSyncFailed() => UtilExt.StopActivityIndicator();
}
