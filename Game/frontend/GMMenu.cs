namespace DuridaRuvir;

/// <summary>The menu of one mode, between the main menu and the match.</summary>
public abstract partial class GMMenu : BaseScreenWithRewardedAd, PlayerProgressService.Observer, AchievementsService.Observer, EnergyService.Observer, DailyChallengeService.Observer
{
    public GameMode gameMode;

    private Routine showing;

    protected override bool TakesBanner => false;
    /// <summary>Once the menu has come in.</summary>
    protected virtual void OnGMMenuShown() { }

    protected override void Wake()
    {
        screenName = GetType().Name;
        viewSource = "Menu" + gameMode;
        base.Wake();
    }

    protected override void WhenEnabled()
    {
        if (!PlayerProgressService.IsInitialized()) return;
        TimerService.Get()?.ExecuteOnNextUpdate(UpdateAllUI);
        UpdateDailyChallengeUI();
        Run(corTryShowOnEnable());
    }

    protected override void FocusChanged(bool focus)
    {
        if (focus) TimerService.Get()?.DelayedCall_SecsRealTime(1, UpdateAllUI);
    }

    public override void Show()
    {
        Splash.ShowFigures(gameMode switch { GameMode.PenaltySaveTurbo => "Backdrops/keep", GameMode.PenaltySaveRelax => "Backdrops/save", _ => "Backdrops/mode" });
        RegisterObservers();
        base.Show();
        SoundManager.Get()?.UnpauseMusic(1);
        SoundList.StopCrowdBG();
        SoundList.StopCrowdMiscSound();
        showing.Stop();
        showing = Run(corShow());
        if (PlayerProgressService.Get()?.bCloudSyncInProgress == true) TimerService.Get()?.ExecuteOnNextUpdate(UtilExt.StartActivityIndicator);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        DeregisterObservers();
    }

    private async Routine corShow()
    {
        while (IsTweening()) await Wait.NextFrame;
        BrandPlacementService.OnMenu();
        AdsService.UpdateGeoIPCountryCode();
        OnGMMenuShown();
    }

    /// <summary>What may pop up over the menu, once it stands.</summary>
    private async Routine corTryShowOnEnable()
    {
        do await Wait.NextFrame;
        while (IsTweening());
        FeatureUnlockedScreen.TryShow(this);
    }

    // ---- news

    protected virtual void RegisterObservers()
    {
        PlayerProgressService.Get()?.AddObserver(this);
        AchievementsService.Get()?.AddObserver(this);
        EnergyService.Get()?.AddObserver(this);
        DailyChallengeService.Get()?.AddObserver(this);
    }

    protected virtual void DeregisterObservers()
    {
        PlayerProgressService.Get()?.RemoveObserver(this);
        AchievementsService.Get()?.RemoveObserver(this);
        EnergyService.Get()?.RemoveObserver(this);
        DailyChallengeService.Get()?.RemoveObserver(this);
    }

    /// <summary>The first synchronisation is always shown; later ones only when the player asked for them.</summary>
    void PlayerProgressService.Observer.OnSyncStarted(string triggeredBy)
    {
        bool first = PlayerProgressService.Get()?.GetLastCloudSyncTime() < 0;
        if (first || triggeredBy is not ("AutoSync" or "InviteFriends" or "New SubmittedScore")) UtilExt.StartActivityIndicator();
    }

    void PlayerProgressService.Observer.OnSyncSuccessful()
    {
        UpdateAllUI();
        UtilExt.StopActivityIndicator();
    }

    void PlayerProgressService.Observer.OnSyncFailed() => UtilExt.StopActivityIndicator();
    void PlayerProgressService.Observer.OnJsonUpdatedFromDataset(Json json) => TimerService.Get()?.ExecuteOnNextUpdate(UpdateAllUI);
    void AchievementsService.Observer.OnAchievementTargetReached(Achievement achv) => UpdateAchievementsUI();

    void AchievementsService.Observer.OnAchievementRewardClaimed(Achievement achv)
    {
        UpdateAchievementsUI();
        UpdateCurrencyHUD();
    }

    void EnergyService.Observer.OnBalanceUpdated() => currUI.UpdateEnergyUI();
    void DailyChallengeService.Observer.OnActiveChallengesRefreshed() => UpdateDailyChallengeUI();
}
