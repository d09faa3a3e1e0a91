namespace DuridaRuvir;

/// <summary>
/// The framework knows nothing of the game. Here it asks what it needs to know, and here the news of its services turn into effects on the
/// game's own data.
/// </summary>
public sealed partial class ServicesMediator : Component
{
    public static ServicesMediator? m_Instance;
    /// <summary>Set once the upgrades are loaded; until then the player counts as new.</summary>
    public static bool m_Initialized;

    /// <summary>Run when the progress is there.</summary>
    public readonly List<Action> onPlayerProgressLoadedActions = [];

    public static ServicesMediator? Get() => m_Instance;

    public static void Initialize()
    {
        if (m_Instance is not null) return;
        Scenes.Persistent.Add("ServicesMediator", n => m_Instance = n.Add<ServicesMediator>());
        m_Instance!.Observe();
        if (AppSettingsService.Get()?.GetJson() is { } settings) m_Instance.UpdateAppSettings(settings);
        m_Instance.AnswerFramework();
    }

    protected override void WhenDestroyed()
    {
        m_Instance = null;
        m_Initialized = false;
    }

    private void AnswerFramework()
    {
        Button.AnyClicked += static _ => AdsService.OnAnyButtonPress();
        DialogService.onShownCallback = AdsService.OnMessageDialogShown;
        BaseScreen.OnScreenShown = static _ => TutorialService.OnScreenShown();
        Util.s_TryShowRatemePrompt = TryShowRatemePrompt;
        Util.s_GetTotalStat1 = GetTotalStat1;
        Util.s_GetTotalStat2 = GetTotalStat2;
        Util.s_IsTutorialOpen = UITutorial.IsOpen;
        Util.s_IsTutorialCompleted = TutorialService.IsTutorialCompleted;
        Util.s_AllTutorialsCompleted = TutorialService.AllTutorialsCompleted;
        Util.s_EnableGameCam = Globals.EnableGameCam;
        UtilExt.s_OnBtnUpgradeShopItemMine = OnBtnUpgradeShopItemMine;
        UtilExt.s_GetGameScreen = static () => GameScreen.instance;
    }

    /// <summary>How far the player has come: goals and saves of all modes.</summary>
    public static int GetTotalStat1() => m_Initialized && StatsService.Get() is { } s ? s.GetTotalGoals() + s.GetTotalSaves() : 0;
    /// <summary>Kicks taken and faced in all modes.</summary>
    public static int GetTotalStat2() => m_Initialized && StatsService.Get() is { } s ? s.GetTotalKicks() + s.GetTotalKeeps() : 0;

    /// <summary>Never in the middle of a lesson, nor when the player is out of stamina and out of luck.</summary>
    private static bool TryShowRatemePrompt(Node? goHideUnhide) =>
        !TutorialService.IsTutorialActiveAndConditionsMet("") && EnergyService.Get()?.GetBalance() > 0 && RateMeService.Get()?.TryShowPrompt(goHideUnhide) == true;
}
