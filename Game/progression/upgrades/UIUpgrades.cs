namespace DuridaRuvir;

/// <summary>The upgrades, which lie over the menu that opens them.</summary>
public sealed partial class UIUpgrades : Component
{
    public static UIUpgrades? instance { get; private set; }
    public static bool IsThere() => Scenes.CanLoad("Upgrades");
    public static bool IsActive() => instance is { Node.ActiveInTree: true };
    public static void OnMenuShown() { }
    public static void OnMenuHidden() { }
    public void Show() { }

    /// <summary>Calls <paramref name="show"/> when the upgrades are there, or says why they are not open yet.</summary>
    public static void Open(Action show)
    {
        if (!TutorialService.IsUpgradeTutorialActiveOrCompleted())
        {
            DialogService.Get().ShowMessge("Upgrades", "Keep playing high-score game mode. Upgrades will become available once you reach the Upgrades Tutorial.", MessageBoxType.OK);
            return;
        }
        if (instance.Exists())
        {
            show();
            return;
        }
        UtilExt.StartActivityIndicator();
        TimerService.Get()?.DelayedCall_Frames(3, () =>
        {
            if (Scenes.Load("Upgrades") is null) UtilExt.SayMissing("Upgrades");
            else show();
        });
    }
}
