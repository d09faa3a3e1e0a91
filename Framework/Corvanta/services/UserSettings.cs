/*
 * Keeps the player's options in static fields, which LoadFromPlayerPrefs fills from Prefs and the
 * setters write back. Both Set methods compare, assign and store in one go, and their result tells
 * Music and Notifications whether another service must hear of it. Options that can be left open
 * hold NotChosen, and their getters then answer with a default. SetInitSpeedUnits belongs before
 * loading, which uses the current unit as its fallback.
 */
namespace DuridaRuvir;

/// <summary>
/// Stored by number, KMPH as 0 and MPH as 1, so reordering would change what saved values mean.
/// </summary>
public enum eSpeedUnits { KMPH, MPH }

/// <summary>
/// The player's options. Each is stored as soon as it changes.
/// Power saver, shadows and smoothing follow the settings document until the player chooses.
/// </summary>
public static partial class UserSettings
{
    public const string STR_SETTINGS_SOUND = "SettingsSound", STR_SETTINGS_MUSIC = "SettingsMusic",
        STR_SETTINGS_GRAPHICS = "SettingsGraphics", STR_SETTINGS_SPEEDUNITS = "SpeedUnits", STR_SETTINGS_POWERSAVER = "PowerSaver",
        STR_SETTINGS_NOTIFICATIONS = "Notifications", STR_SETTINGS_SHADOWS = "Shadows", STR_SETTINGS_ANTIALIAS = "AntiAlias",
        STR_SETTINGS_TIMINGHINT = "TimingHint", STR_SETTINGS_USEREADY = "UseReady";
    public const int DEF_SETTINGS_USEREADY = 1;
    /// <summary>
    /// Lies outside the 0 and 1 of a switch and outside the shadow values and sample counts. It is
    /// also the Prefs fallback, so a missing key reads as no choice.
    /// </summary>
    private const int NotChosen = -1;

    /// <summary>
    /// These hold until loading. A setter called earlier compares with them and stores nothing when
    /// the value is equal.
    /// </summary>
    private static bool bSound = true, bMusic = true, bSlowMo = true, bAds = true, bFPSCheck, bTillBoundary, bTimingHint = true,
        bUseReady = true;
    private static int iPowerSaver = NotChosen, iNotifications = NotChosen;
    private static eSpeedUnits speedUnits;

    public static bool Sound { get => bSound; set => Set(ref bSound, value, STR_SETTINGS_SOUND); }

    public static bool Music
    {
        get => bMusic;
        set
        {
            // The field already has its new value when the manager is told, and an unchanged value
            // tells it nothing.
            if (Set(ref bMusic, value, STR_SETTINGS_MUSIC)) SoundManager.Get().OrNull()?.OnMusicSettingChanged();
        }
    }

    /// <summary>
    /// LoadFromPlayerPrefs reads this back under the same literal key, so the two must change
    /// together. The same goes for the three properties below.
    /// </summary>
    public static bool SlowMo { get => bSlowMo; set => Set(ref bSlowMo, value, "="); }
    public static bool Ads { get => bAds; set => Set(ref bAds, value, "-"); }
    public static bool FPSCheck { get => bFPSCheck; set => Set(ref bFPSCheck, value, "1"); }
    public static bool TillBoundary { get => bTillBoundary; set => Set(ref bTillBoundary, value, "2"); }
    public static bool TimingHint { get => bTimingHint; set => Set(ref bTimingHint, value, STR_SETTINGS_TIMINGHINT); }
    public static bool Hints => bTimingHint;
    public static bool UseReady { get => bUseReady; set => Set(ref bUseReady, value, STR_SETTINGS_USEREADY); }

    public static bool PowerSaver
    {
        get => iPowerSaver == NotChosen ? asDefPowerSaver : iPowerSaver != 0;
        // Choosing what the default already gives is still stored, since -1 differs from 0 and 1.
        // From then on the document no longer decides.
        set => Set(ref iPowerSaver, Util.BoolToInt(value), STR_SETTINGS_POWERSAVER);
    }

    /// <summary>On until the player says otherwise, where the system asks for no permission.</summary>
    public static bool Notifications
    {
        // From Android 13, which is SDK 33, notifications need the user's permission. Without a
        // choice, 32 therefore gives true and 33 gives false.
        get => iNotifications == NotChosen ? Util.GetAndroidSDKInt() < 33 : iNotifications != 0;
        set
        {
            // Registers only on a change to on, which includes a first choice that repeats the
            // default.
            if (Set(ref iNotifications, Util.BoolToInt(value), STR_SETTINGS_NOTIFICATIONS) && value)
                NotificationsService.Get().OrNull()?.RegisterForNotifications();
        }
    }

    /// <summary>
    /// Tells a real choice from the default, which the Notifications getter does not show.
    /// </summary>
    public static bool IsSet_Notifications() => iNotifications != NotChosen;

    public static eSpeedUnits SpeedUnits => speedUnits;
    /// <summary>
    /// Not stored, so it stays a starting value that a saved unit replaces on loading.
    /// </summary>
    public static void SetInitSpeedUnits(eSpeedUnits s) => speedUnits = s;

    public static void SetNextSpeedUnits()
    {
        speedUnits = speedUnits == eSpeedUnits.KMPH ? eSpeedUnits.MPH : eSpeedUnits.KMPH;
        Prefs.SetInt(STR_SETTINGS_SPEEDUNITS, (int)speedUnits);
    }

    /// <summary>Once at start-up, before the settings document is there.</summary>
    public static void LoadFromPlayerPrefs()
    {
        bSound = Stored(STR_SETTINGS_SOUND, 1);
        bMusic = Stored(STR_SETTINGS_MUSIC, 1);
        bSlowMo = Stored("=", 1);
        bAds = Stored("-", 1);
        bFPSCheck = Stored("1", 1);
        bTillBoundary = Stored("2", 0);
        // Without a saved name, the level the engine is running at now supplies it.
        sGraphics = Prefs.GetText(STR_SETTINGS_GRAPHICS, GetGraphicsQualitySettingName());
        // A saved name that no longer exists gives -1, and the current level stays.
        UtilExt.SetGraphicsQuality(GetGraphicsQualitySettingIndex(sGraphics));
        speedUnits = (eSpeedUnits)Prefs.GetInt(STR_SETTINGS_SPEEDUNITS, (int)speedUnits);
        iPowerSaver = Prefs.GetInt(STR_SETTINGS_POWERSAVER, NotChosen);
        iNotifications = Prefs.GetInt(STR_SETTINGS_NOTIFICATIONS, NotChosen);
        // Read after the quality level was set, so this and the smoothing choice reach Quality
        // with the next update, such as the one in UpdateFromAppSettings.
        iShadows = Prefs.GetInt(STR_SETTINGS_SHADOWS, NotChosen);
        iAntiAlias = Prefs.GetInt(STR_SETTINGS_ANTIALIAS, NotChosen);
        foreach (var choice in Choices) choice.Load();
        bTimingHint = Stored(STR_SETTINGS_TIMINGHINT, 1);
        bUseReady = Stored(STR_SETTINGS_USEREADY, DEF_SETTINGS_USEREADY);
    }

    /// <summary>
    /// Only 1 counts as on; another stored number reads as off.
    /// </summary>
    private static bool Stored(string key, int fallback) => Prefs.GetInt(key, fallback) == 1;

    /// <summary>Stores a change; false when there is none.</summary>
    private static bool Set(ref bool field, bool value, string key)
    {
        if (field == value) return false;
        field = value;
        Prefs.SetInt(key, Util.BoolToInt(value));
        return true;
    }

    /// <summary>
    /// For numbers, and for switches that need NotChosen as a third state. NotChosen itself would
    /// be stored like any other value.
    /// </summary>
    private static bool Set(ref int field, int value, string key)
    {
        if (field == value) return false;
        field = value;
        Prefs.SetInt(key, value);
        return true;
    }
}
