/*
 * Turns the player's choice of shadows, smoothing and quality level into settings of the engine's
 * Quality. The getters for shadows and smoothing prefer the player's value and fall back on the
 * default that UpdateFromAppSettings took from the settings document. Their setters store the
 * value, then push the effective one to Quality. A new quality level goes through
 * UtilExt.SetGraphicsQuality, which calls both update methods again.
 */
namespace DuridaRuvir;

// Quality, shadows and smoothing.
public static partial class UserSettings
{
    /// <summary>One for each value of <see cref="Shadows"/>; stepping leaves the nameless one out.</summary>
    public static readonly string[] ShadowSettingNames = ["Disabled", "", "Real Time"];
    public static readonly string[] AntiAliasSettingNames = ["Disabled", "2x", "4x", "8x"];
    /// <summary>
    /// The position of "Real Time" in ShadowSettingNames, and the highest value accepted.
    /// </summary>
    private const int RealTimeShadows = 2;

    private static string sGraphics = "";
    private static int iShadows = NotChosen, iAntiAlias = NotChosen;
    private static bool asDefPowerSaver;
    private static int asDefShadows, asDefAntiAlias = -1;

    /// <summary>Setting it only stores the name.</summary>
    public static string Graphics
    {
        get => sGraphics;
        set
        {
            if (sGraphics == value) return;
            sGraphics = value;
            Prefs.SetText(STR_SETTINGS_GRAPHICS, value);
        }
    }

    public static int Shadows
    {
        get => iShadows == NotChosen ? asDefShadows : iShadows;
        set
        {
            Set(ref iShadows, value, STR_SETTINGS_SHADOWS);
            // Runs even when the value was the same and nothing was stored.
            UpdateShadowSetting();
        }
    }

    /// <summary>Samples a pixel. The document's -1 leaves the engine's own.</summary>
    public static int AntiAlias
    {
        // The player's choice comes first, then the document's, then what Quality has now. In the
        // last case UpdateAntiAliasSetting writes Quality's own value back and changes nothing.
        get => iAntiAlias != NotChosen ? iAntiAlias : asDefAntiAlias != -1 ? asDefAntiAlias : Quality.AntiAliasing;
        set
        {
            Set(ref iAntiAlias, value, STR_SETTINGS_ANTIALIAS);
            UpdateAntiAliasSetting();
        }
    }

    public static void UpdateShadowSetting()
    {
        // 0 and 1 both switch shadows off and 2 switches them on. Another value is logged and
        // leaves Quality as it was.
        if (Shadows is >= 0 and <= RealTimeShadows) Quality.Shadows = Shadows == RealTimeShadows;
        else Log.Error("Not supported Shadow Setting: " + Shadows);
    }

    public static void UpdateAntiAliasSetting() => Quality.AntiAliasing = AntiAlias;

    public static void SetNextShadows() => Shadows = NextNamed(ShadowSettingNames, Shadows);
    /// <summary>
    /// Sample counts are not consecutive, so the step is made on list positions: 4 is position 2,
    /// the next is 3, which gives 8. From 8 it wraps to 0.
    /// </summary>
    public static void SetNextAntiAlias() => AntiAlias = IndxToAntiAlias(NextNamed(AntiAliasSettingNames, AntiAliasToIndx(AntiAlias)));

    private static int NextNamed(string[] names, int i)
    {
        // With the shadow names, 0 passes over the empty 1 to 2, and 2 wraps to 0. A negative
        // start leads to 0. At least one name must have text, or the loop would not end.
        do i = i < 0 ? 0 : (i + 1) % names.Length; while (names[i].Length == 0);
        return i;
    }

    public static void SetNextGraphicsQuality()
    {
        // The level has to change first, because the name stored next is read from Quality.Level.
        UtilExt.SetGraphicsQuality((Quality.Level + 1) % Util.GetQualitySettingNames().Length);
        Graphics = GetGraphicsQualitySettingName();
    }

    /// <summary>The nameless one draws none either.</summary>
    public static string GetShadowSettingName() => ShadowSettingNames[Shadows == RealTimeShadows ? RealTimeShadows : 0];
    public static string GetAntiAliasSettingName() => AntiAliasSettingNames[AntiAliasToIndx(AntiAlias)];
    public static string GetGraphicsQualitySettingName() => Util.GetQualitySettingNames()[Quality.Level];
    /// <summary>
    /// An unknown name gives -1, which SetGraphicsQuality takes as no change of level.
    /// </summary>
    public static int GetGraphicsQualitySettingIndex(string name) => Array.LastIndexOf(Util.GetQualitySettingNames(), name);
    public static int GetCurrGraphicsQualitySettingIndex() => GetGraphicsQualitySettingIndex(Graphics);

    /// <summary>
    /// A count that is not listed, such as 0 or 1, lands on "Disabled", so 1 comes back from
    /// IndxToAntiAlias as 0.
    /// </summary>
    public static int AntiAliasToIndx(int antiAlias) => antiAlias switch { 2 => 1, 4 => 2, 8 => 3, _ => 0 };
    public static int IndxToAntiAlias(int indx) => indx switch { 1 => 2, 2 => 4, 3 => 8, _ => 0 };

    /// <summary>What holds while the player has not chosen.</summary>
    public static void UpdateFromAppSettings(Json jn)
    {
        var defaults = jn["DefaultUserSettings"];
        // Only remembered here; the PowerSaver getter asks for it while the player has not chosen.
        asDefPowerSaver = AppSettingsService.GetBoolVal("PowerSaver", true, true, defaults);
        asDefShadows = AppSettingsService.GetIntVal("Shadows", 1, true, defaults);
        asDefAntiAlias = AppSettingsService.GetIntVal("AntiAlias", -1, true, defaults);
        // A coarse screen on a strong card gets the single sample that the document's author meant for it.
        if (asDefAntiAlias != -1 && Platform.Device.DotsPerInch < 400 && Platform.Device.GraphicsMemoryMegabytes >= 128)
            asDefAntiAlias = 1;
        // Both updates read through the getters, so a choice the player has made wins over the new
        // defaults.
        UpdateShadowSetting();
        UpdateAntiAliasSetting();
    }
}
