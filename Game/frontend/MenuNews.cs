namespace DuridaRuvir;

/// <summary>Keeps a menu up to date while it is shown: refreshes it once after any news, however many come in one frame.</summary>
public sealed class MenuNews : Component, PlayerProgressService.Observer, AchievementsService.Observer, EnergyService.Observer,
    DailyChallengeService.Observer, CommodityService.Observer
{
    private const float SecsAfterReturn = 1;

    public Action Refresh { get; set; } = null!;

    /// <summary>
    /// What every menu has on its node: its news, its pop-ups, and the ball that turns while the progress is synchronised.
    /// </summary>
    /// <param name="menu">The menu.</param>
    /// <param name="refresh">Shows everything as it is.</param>
    public static void Keep(BaseScreen menu, Action refresh)
    {
        menu.Node.Add<MenuNews>(n => n.Refresh = refresh);
        menu.Node.Add<PopUpChain>();
        menu.Node.Add<SyncIndicator>();
    }

    protected override void WhenEnabled()
    {
        Service.Listen(this);
        Hear();
    }

    protected override void WhenDisabled() => Service.Leave(this);

    protected override void FocusChanged(bool focus)
    {
        if (focus) TimerService.Get()?.DelayedCall_SecsRealTime(SecsAfterReturn, Hear);
    }

    private void Hear()
    {
        CancelCall(Tell);
        CallAfter(0, Tell);
    }

    private void Tell()
    {
        if (PlayerProgressService.IsInitialized()) Refresh();
    }

    void PlayerProgressService.Observer.OnSyncSuccessful() => Hear();
    void PlayerProgressService.Observer.OnJsonUpdatedFromDataset(Json json) => Hear();
    void AchievementsService.Observer.OnAchievementTargetReached(Achievement achv) => Hear();
    void AchievementsService.Observer.OnAchievementRewardClaimed(Achievement achv) => Hear();
    void EnergyService.Observer.OnBalanceUpdated() => Hear();
    void CommodityService.Observer.OnBalanceChanged(string accountName) => Hear();
    void DailyChallengeService.Observer.OnActiveChallengesRefreshed() => Hear();
}
