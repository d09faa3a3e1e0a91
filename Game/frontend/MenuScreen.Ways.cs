namespace DuridaRuvir;

// The ways to the other screens.
public sealed partial class MenuScreen
{
    private Button btnUpgrades = null!;
    private Badge upgradesBadge = null!;

    private void OnBtnSettings() => GoTo(() => UISettings.LoadAndShow(this));
    private void OnBtnStaminaPlus() => GoTo(() => RefillStaminaScreen.LoadAndShow(this));
    private void OnBtnInformation() => GoTo(() => UIInfo.LoadAndShow(this));
    private void OnBtnStats() => GoTo(() => UIStats.LoadAndShow(this, GameMode.None));

    private void OnBtnLeaderboards()
    {
        if (LeaderboardsService.bEnabled) GoTo(() => UILeaderboards.LoadAndShow(this, Modes.All[0].Id));
        else MessageToast.Show(Loc("Coming Soon"));
    }

    /// <summary>Where a reward waits; or else to the mode played last, as the player wonders what is near there.</summary>
    private void OnBtnAchievements()
    {
        var gm = AchievementsService.Get() is { } a && a.GetTotalRewardsPendingClaim() > 0 ? a.GetGameModeRewardPendingClaim()
            : Modes.Of(Globals.GetLastPlayedGameMode())?.Id ?? GameMode.None;
        GoTo(() => UIAchievements.LoadAndShow(this, gm));
    }

    private void OnBtnShare() => GoTo(() => UIShare.ShowGame(this));
    private void OnBtnUpgrades() => GoTo(() => UIUpgrades.LoadAndShow(this));

    /// <summary>How many upgrades could start now. Before the first kick there is nothing to save for yet.</summary>
    public void UpdateUpgradesUI()
    {
        btnUpgrades.Node.SetActive(!IsInitialMenuFlow());
        upgradesBadge.SetCount(ServicesMediator.Get()?.TotalUpgradesAvailableForStart() ?? 0);
    }
}
