namespace DuridaRuvir;

public partial class Splash
{
    private const string PrefTip = "TipIndx";

    /// <summary>
    /// The next tip to read while something loads, in turn over all launches. Without stamina, tips about it are passed over.
    /// </summary>
    public static string GetNextTip()
    {
        var tips = (Resources.Text("Text/LoadingTips_Config") ?? "")
            .Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        if (tips.Length == 0) return "";
        int at = Prefs.GetInt(PrefTip, -1);
        for (int tries = 0; tries <= tips.Length; tries++)
        {
            at = (at + 1) % tips.Length;
            bool aboutStamina = tips[at].Contains("energy", StringComparison.OrdinalIgnoreCase)
                || tips[at].Contains("stamina", StringComparison.OrdinalIgnoreCase);
            if (aboutStamina && !EnergyService.IsEnabled_cached()) continue;
            Prefs.SetInt(PrefTip, at);
            break;
        }
        return Loc(tips[at]);
    }
}
