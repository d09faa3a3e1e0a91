namespace DuridaRuvir;

/// <summary>The display of one mode in play, as the controllers and the match know it.</summary>
public abstract class GameModeHUDBase : Component
{
    /// <summary>How collected diamonds and coins fly to the currency bar, and how what does not fit falls away.</summary>
    public CurrencyBarFlyConfig flyConfigHC = new(), flyConfigSC1 = new();
    public Vector3 curWasteImpulse = new(-100, 0, 0), curWasteForce = new(0, -980, 0);

    /// <summary>The cell, 0 to 26, that the player picked for this kick.</summary>
    public abstract int GetGoalCellSelected();
    /// <summary>The grid is seen from behind the goal: left and right are the striker's right and left.</summary>
    public abstract bool IsGoalCellSelectorFlipped();

    public virtual void Reset(bool bAuto)
    {
        // A pay-out that the next kick ends.
        Spot.Corner.Clear();
        Globals.currGMController?.GetMainCam().Node.SetActive(true);
        InPlay.HudUICam.Visible = true;
    }

    protected override void WhenDisabled() => Spot.Corner.Clear();

    // ---- texts of numbers, some many a second: made ahead

    public static string GetPercentString_Deci1(float percent) => UtilExt.GetPercentString(Scratch, percent, "{0:0.#}%", 1, 6);
    public static string GetPercentString_Deci0(float percent) => UtilExt.GetPercentString(Scratch, percent, "{0:0}%", -1, 4);
    private static readonly System.Text.StringBuilder Scratch = new();

    private static readonly Dictionary<(int, int), string> standings = [];

    /// <summary>"3-2".</summary>
    protected static string GetStanding(int a, int b) => standings.TryGetValue((a, b), out var text) ? text
        : standings[(a, b)] = $"{LocNum(a)}-{LocNum(b)}";

    public static void WarmUp()
    {
        // Words that load only now would tell of their language in the middle of the first text.
        for (int n = 0; n <= 300; n++) LocNum(n);
        standings.Clear();
        for (int n = 0; n < 144; n++) GetStanding(n / 12, n % 12);
        UtilExt.ClearPercentStringCache();
        if (!UtilExt.bPercentStringUseCache) return;
        for (int i = 0; i <= 1000; i++) GetPercentString_Deci1(i / 10f);
        for (int p = 0; p <= 100; p++) GetPercentString_Deci0(p);
    }

    public static void OnLanguageChange() => WarmUp();
}
