namespace DuridaRuvir;

// The ways to the other screens, and the upgrades that lie over the menu.
public sealed partial class MenuScreen
{
    /// <summary>What makes room while the upgrades are open.</summary>
    private Node goMisc = null!;
    private Badge? upgradesBadge;

    private void OnBtnSettings() => GoTo(() => UISettings.LoadAndShow(this));
    private void OnBtnStaminaPlus() => GoTo(() => RefillStaminaScreen.LoadAndShow(this));
    private void OnBtnInformation() => GoTo(() => UIInfo.LoadAndShow(this));
    private void OnBtnStats() => GoTo(() => UIStats.LoadAndShow(this, GameMode.None));

    private void OnBtnLeaderboards()
    {
        if (LeaderboardsService.bEnabled) GoTo(() => UILeaderboards.LoadAndShow(this, Modes.All[0].Id));
        else MessageToast.Show(Loc("Coming Soon"));
    }

    private void OnBtnAchievements()
    {
        var gm = AchievementsService.Get()?.GetGameModeRewardPendingClaim() ?? GameMode.None;
        GoTo(() => UIAchievements.LoadAndShow(this, gm));
    }

    public void OnBtnUpgrades() => UIUpgrades.Open(ShowUpgrades);

    private void ShowUpgrades()
    {
        AdsService.Get()?.RemoveObserver(this);
        goMisc.SetActive(false);
        UIUpgrades.instance!.Show();
        UtilExt.StopActivityIndicator();
    }

    public void OnBackFromUIUpgrades()
    {
        UpdateAllUI();
        goMisc.SetActive(true);
        AdsService.Get()?.AddObserver(this);
    }

    /// <summary>How many upgrades could start now.</summary>
    public void UpdateUpgradesUI() => upgradesBadge?.SetCount(ServicesMediator.Get()?.TotalUpgradesAvailableForStart() ?? 0);
}
