namespace DuridaRuvir;

public partial class GMMenu
{
    /// <summary>Into the match: a curtain comes down, behind it the match takes the stage, and it begins as the curtain rises.</summary>
    protected virtual void OnBtnPlay()
    {
        if (!MenuScreen.CanPlay()) return;
        Hide(false);
        Globals.SaveLastPlayedGameMode(gameMode, SubGameMode.None);
        LoadingAPScreen.DoTransition(true,
            funcPostTweenIn: () => MenuScreen.OnPlayGameMode(gameMode, SubGameMode.None),
            funcPostTweenInWait: () =>
            {
                if (Globals.hudUICam.Exists()) Globals.hudUICam.Enabled = false;
                return Globals.gameMode != gameMode;
            },
            funcPreTweenOut: MenuScreen.ReleaseMatch,
            funcPostTweenOut: static () => Globals.hudUICam.Enabled = true);
    }

    protected virtual void OnBtnBack() => GoTo(static () => MenuScreen.s_Show(null));

    private void OnBtnStats() => GoTo(() => UIStats.LoadAndShow(this, gameMode));
    private void OnBtnAchievements() => GoTo(() => UIAchievements.LoadAndShow(this, gameMode));
    private void OnBtnChallenges() => GoTo(() => DailyChallengeScreen.LoadAndShow(this, gameMode));
    private void OnBtnInformation() => GoTo(() => UIInfo.LoadAndShow(this));
    private void OnBtnPowerupsShop() => GoTo(() => UIPowerupShop.LoadAndShow(this));
    private void OnBtnStaminaPlus() => GoTo(() => RefillStaminaScreen.LoadAndShow(this));

    private void OnBtnShop() => GoTo(() => UIShop.LoadAndShow(this, screenName));

    private void OnBtnLeaderboards()
    {
        if (LeaderboardsService.bEnabled) GoTo(() => UILeaderboards.LoadAndShow(this, gameMode));
        else MessageToast.Show(Loc("Coming Soon"));
    }

    private void OnBtnUpgrades() => GoTo(() => UIUpgrades.LoadAndShow(this));
}
