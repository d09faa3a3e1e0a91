/*
 * Keeps the player's options as static members, so the whole program shares one set. The switches
 * and quality values are properties that start from the defaults written here and can be set from
 * anywhere. Speeds, run rate type, sizes, transparency and units are read-only and give the same
 * value on each read. Names and sizes are text, so a caller compares or parses them before using
 * them.
 */
namespace DuridaRuvir;

/// <summary>
/// KMPH has the value 0 and is therefore what an unset field of this type holds. A member put in
/// front of it would shift the numbers of both.
/// </summary>
public enum eSpeedUnits { KMPH, MPH }

/// <summary>The player's options. Each is stored as soon as it changes.</summary>
public static partial class UserSettings
{
    public static bool Sound { get; set; } = true;
    public static bool Music { get; set; } = true;
    public static bool SlowMo { get; set; } = true;
    public static bool Ads { get; set; } = true;
    /// <summary>
    /// Off at the start, since a bool property without an initial value is false.
    /// </summary>
    public static bool FPSCheck { get; set; }
    public static bool TillBoundary { get; set; }
    public static bool TimingHint { get; set; } = true;
    /// <summary>
    /// Has no value of its own: setting TimingHint changes both.
    /// </summary>
    public static bool Hints => TimingHint;
    public static bool UseReady { get; set; } = true;
    public static bool PowerSaver { get; set; }
    public static bool Notifications { get; set; }
    public static int Shadows { get; set; }
    public static int AntiAlias { get; set; }
    public static string Graphics { get; set; } = "";
    public static string PlaySpeed => "Fast";
    public static string SwipeSpeed => "Medium";
    public static string RunRateType => "RunsPerOver";
    /// <summary>
    /// A number kept as text, like the other sizes and ControlsAlpha, so it must be parsed before
    /// it can scale anything.
    /// </summary>
    public static string FieldMapSize => "1";
    public static string MilestonesSize => "1";
    public static string BallSpeedSize => "1";
    public static string UndoDeliverySize => "1";
    public static string ControlsAlpha => "1";
    public static eSpeedUnits SpeedUnits => eSpeedUnits.KMPH;

    public static void LoadFromPlayerPrefs() { }
    public static void UpdateFromAppSettings(Json jn) { }
    public static void SetNextPlaySpeed() { }
    public static void SetNextSwipeSpeed() { }
    public static void SetNextRunRateType() { }
    public static void SetNextFieldMapSize() { }
    public static void SetNextMilestonesSize() { }
    public static void SetNextBallSpeedSize() { }
    public static void SetNextUndoDeliverySize() { }
    public static void SetNextControlsAlpha() { }
    public static void SetNextSpeedUnits() { }
    public static void SetNextShadows() { }
    public static void SetNextAntiAlias() { }
    public static void SetNextGraphicsQuality() { }
    public static string GetShadowSettingName() => "";
    public static string GetAntiAliasSettingName() => "";
    public static string GetGraphicsQualitySettingName() => "";
    /// <summary>
    /// -1 is not a valid index, so test the answer before using it as one, for example before
    /// handing it to UtilExt.SetGraphicsQuality, which passes its argument straight on.
    /// </summary>
    public static int GetGraphicsQualitySettingIndex(string name) => -1;
    public static int GetCurrGraphicsQualitySettingIndex() => -1;
    public static void UpdateShadowSetting() { }
    public static void UpdateAntiAliasSetting() { }
    public static float PlaySpeedBowlDelay() => 0;
    /// <summary>
    /// The factor is the same whatever SwipeSpeed says.
    /// </summary>
    public static float GetSwipeSpeedFactor() => 225;
    public static void SetSwipeSpeedFactors(float[] factors) { }
    public static void SetInitSpeedUnits(eSpeedUnits s) { }
    public static bool IsSet_Notifications() => false;
}
