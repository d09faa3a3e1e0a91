namespace DuridaRuvir;

public partial class Splash
{
    private const string PrefTip = "TipIndx";

    /// <summary>All that there are, each once. Without stamina, those about it are left out.</summary>
    public static string[] GetTips() => [.. (Resources.Text("Text/LoadingTips_Config") ?? "")
        .Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Distinct()
        .Where(static tip => EnergyService.IsEnabled_cached() || !IsAboutStamina(tip))];

    private static bool IsAboutStamina(string tip) =>
        tip.Contains("energy", StringComparison.OrdinalIgnoreCase) || tip.Contains("stamina", StringComparison.OrdinalIgnoreCase);

    /// <summary>The next one to read while something loads, in turn over all launches.</summary>
    public static string GetNextTip()
    {
        var tips = GetTips();
        if (tips.Length == 0) return "";
        int at = (Prefs.GetInt(PrefTip, -1) + 1) % tips.Length;
        Prefs.SetInt(PrefTip, at);
        return Loc(tips[at]);
    }
}
