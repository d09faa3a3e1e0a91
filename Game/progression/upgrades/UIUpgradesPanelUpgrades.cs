namespace DuridaRuvir;

/// <summary>The list of the upgrades.</summary>
public sealed partial class UIUpgradesPanelUpgrades
{
    /// <summary>The row to bring into view when the list next opens.</summary>
    public static string strScrollTo = "";
}
