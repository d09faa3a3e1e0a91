/*
 * Builds the five panels of the upgrade screen, among which UIUpgrades switches through currPanel
 * and its back stack. The list keeps its own type because the screen also sets HasPaid on it and
 * calls ComeBack.
 */
namespace DuridaRuvir;

public sealed partial class UIUpgrades
{
    private UIUpgradesPanelUpgrades uppnUpgrades = null!;
    private UIUpgradesPanel uppnUpgradeDetails = null!, uppnFinishNow = null!, uppnAddCoach = null!,
        uppnAllCoachesBusy = null!;

    [Scene("Upgrades")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UIUpgrades>("Upgrades");
        s.uppnUpgrades = UIUpgradesPanel.Build<UIUpgradesPanelUpgrades>(s, at);
        s.uppnUpgradeDetails = UIUpgradesPanel.Build<UIUpgradesPanelDetails>(s, at);
        s.uppnFinishNow = UIUpgradesPanel.Build<UIUpgradesPanelFinishNow>(s, at);
        s.uppnAddCoach = UIUpgradesPanel.Build<UIUpgradesPanelAddCoach>(s, at);
        s.uppnAllCoachesBusy = UIUpgradesPanel.Build<UIUpgradesPanelAllCoachesBusy>(s, at);
    }
}
