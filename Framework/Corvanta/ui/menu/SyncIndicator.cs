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
        if (PlayerProgressService.Get() is not { } progress) return;
        if (!progress.bCloudSyncInProgress) progress.AutoCloudSync();
        else if (IsAwaited(progress.SyncTrigger))
            CallAfter(0, () => { if (progress.bCloudSyncInProgress) UtilExt.StartActivityIndicator(); });
    }

    protected override void WhenDisabled() => Service.Leave(this);

    private static bool IsAwaited(string trigger) => PlayerProgressService.Get()?.GetLastCloudSyncTime() < 0
        || trigger is not ("AutoSync" or "InviteFriends" or "New SubmittedScore");

    void PlayerProgressService.Observer.OnSyncStarted(string triggeredBy)
    {
        if (IsAwaited(triggeredBy)) UtilExt.StartActivityIndicator();
    }

    void PlayerProgressService.Observer.OnSyncSuccessful() => UtilExt.StopActivityIndicator();
    void PlayerProgressService.Observer.OnSyncFailed() => UtilExt.StopActivityIndicator();
}
