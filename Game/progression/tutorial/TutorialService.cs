namespace DuridaRuvir;

/// <summary>Guides the first games. There are no lessons yet, so none is open and all count as completed.</summary>
public sealed partial class TutorialService : Service<TutorialService, Service.Nobody>
{
    public static bool bAllTutorialsCompleted => true;

    public static bool AllTutorialsCompleted() => true;
    public static bool IsTutorialActive(string key) => false;
    public static bool IsTutorialActiveAndStarted() => false;
    /// <param name="key">Empty for any.</param>
    public static bool IsTutorialActiveAndConditionsMet(string key) => false;
    public static bool IsTutorialCompleted(string key) => true;
    public static bool IsUpgradeTutorialActiveOrCompleted() => true;
    public static void OnScreenShown() { }
    public static void OnMenuReached() { }
    public static void OnUpgradableUpgradeFinished() { }
    public static void OnNewDeliveryStart() { }
    public static void OnActionPhaseReached() { }
    public static void OnMatchEnd(MatchFinishState state) { }
}
