/*
 * Answers the presses on the mode menu's buttons, which the layout binds to these methods by name.
 * Most hand GoTo a step that opens another screen, often with this menu or its mode passed along.
 * Play instead hides the menu and enters the match itself, unless a derived menu overrides it.
 */
namespace DuridaRuvir;

public partial class GMMenu
{
    protected virtual void OnBtnPlay()
    {
        // A refusal has to come before Hide, so that the menu stays up when no match follows.
        if (!MenuScreen.CanPlay()) return;
        Hide(false);
        MenuScreen.EnterMatch(gameMode, SubGameMode.None);
    }

    protected virtual void OnBtnBack() => GoTo(static () => MenuScreen.s_Show(null));

    private void OnBtnSettings() => GoTo(() => UISettings.LoadAndShow(this));
    private void OnBtnStats() => GoTo(() => UIStats.LoadAndShow(this, gameMode));
    private void OnBtnAchievements() => GoTo(() => UIAchievements.LoadAndShow(this, gameMode));
    private void OnBtnChallenges() => GoTo(() => DailyChallengeScreen.LoadAndShow(this, gameMode));
    private void OnBtnInformation() => GoTo(() => UIInfo.LoadAndShow(this));
    private void OnBtnPowerupsShop() => GoTo(() => UIPowerupShop.LoadAndShow(this));
    private void OnBtnStaminaPlus() => GoTo(() => RefillStaminaScreen.LoadAndShow(this));

    private void OnBtnShop() => GoTo(() => UIShop.LoadAndShow(this, screenName));

    private void OnBtnLeaderboards()
    {
        // The layout adds this button by IsThere alone, so whether the service is enabled is asked
        // only at the press.
        if (LeaderboardsService.bEnabled) GoTo(() => UILeaderboards.LoadAndShow(this, gameMode));
        else MessageToast.Show(Loc("Coming Soon"));
    }

    private void OnBtnShare() => GoTo(() => UIShare.ShowGame(this));
    private void OnBtnUpgrades() => GoTo(() => UIUpgrades.LoadAndShow(this));
}
