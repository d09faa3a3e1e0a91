namespace DuridaRuvir;

/// <summary>
/// The main menu as far as the framework knows it: it follows the player's services, comes in once with its own animation, and asks before
/// the game ends. The game's menu adds the ways to play.
/// </summary>
public partial class Menu : BaseScreenWithRewardedAd, MessageResponseReceiver
{
    private const string MsgQuit = "Quit";

    protected bool bDelayedLoadsDone { get; private set; }
    /// <summary>The menu has come in: from now on it takes clicks and the back key.</summary>
    protected bool bInitAnimDone { get; private set; }

    /// <summary>Play once, when the menu is first seen.</summary>
    public List<Tween> tpInitAnims { get; } = [];
    public MenuCurrencyUI? currUI { get; set; }
    /// <summary>Counts on the buttons; hidden at 0.</summary>
    public Badge? bdgSettings { get; set; }
    public Badge? bdgAchievements { get; set; }

    /// <summary>Shows the menu, whichever class completes it.</summary>
    public static void s_Show(BaseScreen? scrBack) => Open<Menu>(scrBack);

    // ---- what the game's menu completes

    /// <summary>Loads ahead what the menu leads to.</summary>
    protected virtual void DelayedLoads(List<LoadOperation> lstProgressOps) => bDelayedLoadsDone = true;

    /// <summary>Nothing has been played yet.</summary>
    protected virtual bool IsInitialMenuFlow() => false;
    protected virtual bool IsTutorialCompleted(string afterCompletingTutorialKey) => true;
    public virtual bool IsAdImpressionForMenuScreen() => true;
    protected virtual void UpdateXPHUD() { }
    protected virtual void UpdateCurrencyHUD() { }
    protected virtual void UpdateEnergyUI() { }

    /// <summary>Somebody else's screen took diamonds while the menu is in sight.</summary>
    public virtual void OnHCSpent() { if (Node.ActiveInTree) UpdateCurrencyHUD(); }

    public virtual void UpdateAllUI()
    {
        UpdateXPHUD();
        UpdateCurrencyHUD();
        UpdateEnergyUI();
        UpdateAchievementsUI();
        bdgSettings?.SetCount(UISettings.GetNotificationCount());
    }

    protected virtual void UpdateAchievementsUI() =>
        bdgAchievements?.SetCount(AchievementsService.Get()?.GetTotalRewardsPendingClaim() ?? 0);

    // ---- life

    protected override void Wake()
    {
        var safe = Util.GetSafeArea();
        UtilExt.GA_LogEvent("SafeArea", Util.Format("x:{0}, y:{1}, width:{2}, height:{3}", safe.X, safe.Y, safe.Width, safe.Height),
            Util.Format("res:{0}x{1}, dvMdl:{2}", Screen.Width, Screen.Height, Platform.Device.Model));
        viewSource = "Menu";
        base.Wake();
        DelayedLoads(Splash.lstProgressOps);
    }

    protected override void FirstFrame() => TimerService.Get()?.ExecuteOnNextUpdate(DelayedInit);

    /// <summary>What waits until the menu stands.</summary>
    private void DelayedInit()
    {
        TimerService.Get()?.Run(corLaunchProcessing());
        AutoSetGraphicsSettingFirstLaunch();
    }

    public void DoAllDelayedLoads(List<LoadOperation> lstProgressOps) => DelayedLoads(lstProgressOps);

    protected override bool TakesBanner => false;
    protected override bool ShouldUseTweenInOut() => bInitAnimDone;

    public override void Show()
    {
        base.Show();
        if (!bInitAnimDone) Run(corInitAnim());
    }

    protected override void OnShown() => HasCome();

    /// <summary>What the publisher may have changed is asked for whenever a menu has come in, the main one or a mode's.</summary>
    public static void HasCome()
    {
        BrandPlacementService.OnMenu();
        AdsService.UpdateGeoIPCountryCode();
    }

    private async Routine corInitAnim()
    {
        if (tpInitAnims.Count > 0)
        {
            TouchDisable();
            UtilExt.SetFullFPS();
            foreach (var tween in tpInitAnims) tween.Restart();
            foreach (var tween in tpInitAnims) await Wait.For(tween);
            UtilExt.SetMediumFPS();
        }
        bInitAnimDone = true;
        TouchEnable();
    }

    /// <summary>Another scene takes the place of all that are there.</summary>
    public void LoadScene(string sceneName)
    {
        if (!Scenes.CanLoad(sceneName))
        {
            UtilExt.SayMissing(sceneName);
            return;
        }
        Hide(false);
        foreach (var old in Scenes.Loaded.ToArray()) Scenes.Unload(old);
        Scenes.Load(sceneName);
    }

    // ---- leaving the game

    /// <summary>From here the way back leads out of the game.</summary>
    protected override void OnBack() =>
        DialogService.Get().ShowMessge(Loc("Exit"), Util.FormatUI(Loc("msgAppQuitBody"), Loc(Util.GetAppName())),
            MessageBoxType.YesNoCancel, MsgQuit, this, nativeAdSrc: "appQuit");

    private void OnBtnShop()
    {
        Hide(false);
        UIShop.LoadAndShow(this, screenName);
    }

    public virtual void OnMessageResponse(MessageResponse mr, object? userObj)
    {
        if (userObj is MsgQuit && mr == MessageResponse.Yes) Platform.Exit();
    }
}
