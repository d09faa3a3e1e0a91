/*
 * Runs the menu's life on top of BaseScreen: waking does the delayed loads once, showing registers
 * observers, hiding removes them, and enabling asks for a refresh of the figures. The virtual
 * methods with empty bodies are hooks: UpdateAllUI, Show, Hide and Update call them, and a derived
 * menu fills them in.
 */
namespace DuridaRuvir;

/// <summary>The main menu, as far as the framework knows it.</summary>
public partial class Menu : BaseScreenWithRewardedAd
{
    protected bool bDelayedLoadsDone { get; private set; }

    public MenuCurrencyUI? currUI { get; set; }

    public static void s_Show(BaseScreen? scrBack)
    {
        // Without a menu instance the call does nothing. The back screen is set before Show, so
        // that it is already in place when Show runs.
        if (Instance<Menu>() is not { } menu) return;
        menu.screenBack = scrBack;
        menu.Show();
    }

    protected override void Wake()
    {
        base.Wake();
        // DelayedLoads tests the flag too, but that guards only the base's part; this test keeps
        // an override from running again as well.
        if (!bDelayedLoadsDone) DelayedLoads(Splash.lstProgressOps);
    }

    public override void Show()
    {
        // Observers are registered before the screen is shown and removed before it is hidden; an
        // override that skips the base breaks the pair.
        RegisterObservers();
        base.Show();
    }

    public override void Hide(bool bGoToBackScreen, bool bGotoCloseScreen = false)
    {
        DeregisterObservers();
        base.Hide(bGoToBackScreen, bGotoCloseScreen);
    }

    protected override void WhenEnabled()
    {
        // The refresh waits for the timer's next update, and is left out while player progress is
        // not initialized or there is no timer service.
        if (PlayerProgressService.IsInitialized()) TimerService.Get()?.ExecuteOnNextUpdate(UpdateAllUI);
    }

    protected override void Update() => CheckQuit();

    private void OnBtnShop()
    {
        Hide(false);
        UIShop.LoadAndShow(this, screenName);
    }

    /// <summary>
    /// Does not test the flag itself, so an override of DelayedLoads must bear being called again.
    /// </summary>
    public void DoAllDelayedLoads(List<LoadOperation> lstProgressOps) => DelayedLoads(lstProgressOps);

    /// <summary>Once: what may come after the menu itself. The frame-rate meter carries the clocks of all seconds delays.</summary>
    protected virtual void DelayedLoads(List<LoadOperation> lstProgressOps)
    {
        if (bDelayedLoadsDone) return;
        // Set before the work, so a second call made meanwhile, or after a failure, does not load
        // again.
        bDelayedLoadsDone = true;
        HUDFPS.HideOnLoad();
        Resources.Instantiate(Splash.hudFPSPrefabPath);
    }

    public virtual void UpdateAllUI()
    {
        UpdateXPHUD();
        UpdateCurrencyHUD();
    }

    protected virtual bool IsInitialMenuFlow() => false;
    protected virtual bool DoAnyShowOnEnable() => false;
    protected virtual bool IsTutorialCompleted(string afterCompletingTutorialKey) => true;
    protected virtual void UpdateXPHUD() { }
    protected virtual void UpdateCurrencyHUD() { }
    protected virtual void RegisterObservers() { }
    protected virtual void DeregisterObservers() { }
    protected virtual void CheckQuit() { }
    public virtual bool IsAdImpressionForMenuScreen() => true;
}
