/*
 * Lets framework code ask about the current match through static methods, while a derived
 * component supplies the answers by overriding the virtual ones. Wake puts the component into inst
 * and WhenDestroyed takes it out; in between the static methods forward to it, and without it they
 * give neutral answers. Modes are translated between number and name by two parallel lists, which
 * must be filled before a lookup.
 */
namespace DuridaRuvir;

/// <summary>What the framework may ask about the match, without knowing the game.</summary>
public partial class GlobalsBase : Component
{
    public static GlobalsBase? inst { get; private set; }
    /// <summary>
    /// Entry i here and entry i of gameModeNames are one mode, so add to both together and in the
    /// same order.
    /// </summary>
    public static List<int> gameModeVals { get; } = [];
    public static List<string> gameModeNames { get; } = [];

    public const float wldScale = 0.005f;
    public const string kStrEnergyCapacity = "EnergyCapacity";
    public const string kStrEnergyRate = "EnergyRate";
    public const string kStrAchComGemMiningTycoon = "GemMiningTycoon";
    public const string kStrAchComGoldMiningTycoon = "GoldMiningTycoon";
    public const string kStrAchComGemAdWhale = "GemAdWhale";
    public const string kStrAchComGoldAdWhale = "GoldAdWhale";
    public const string kStrAchSkilful = "skilful";
    public const string kStrAchPowerful = "powerful";
    public const string kStrAchConnected = "connected";
    public const string kStrAchAmbassador = "ambassador";
    public const int GAMEMODE_NONE = 0;

    public virtual void OnCountryChanged() { }
    /// <summary>
    /// Zero counts as no mode, which makes SetFirebaseUserProperties turn to the last played one.
    /// </summary>
    public virtual int GetGameModeInt() => 0;
    public virtual int GetLastPlayedGameModeInt() => 0;
    public virtual bool vIsTutorialActiveAndStarted() => false;

    public static GlobalsBase? Get() => inst;
    public static int GetGameMode() => inst.Exists() ? inst.GetGameModeInt() : GAMEMODE_NONE;
    public static int GetLastPlayedGameMode() => inst.Exists() ? inst.GetLastPlayedGameModeInt() : GAMEMODE_NONE;
    public static bool IsTutorialActiveAndStarted() => inst.Exists() && inst.vIsTutorialActiveAndStarted();
    /// <summary>Whose shirt and flag the player has, also before he has chosen.</summary>
    public static string PlayerCountry() => PlayerProgressService.Get()?.GetCodeForCountrySet() is { Length: > 0 } code ? code : "US";

    /// <summary>The name of a mode; empty, and reported, for a number that is none.</summary>
    public static string GetGameModeName(int val)
    {
        // With values 1, 9 and names A, B, the number 9 is found at index 1 and gives B.
        int i = gameModeVals.IndexOf(val);
        if (i >= 0) return gameModeNames[i];
        UtilExt.GA_LogExceptionFormat("GameMode with val:{0}, not foud", false, val);
        return "";
    }

    public static int GetGameModeVal(string name)
    {
        // The match is exact, including case. An unknown name gives the same result as a mode
        // registered with 0; only the report tells them apart.
        int i = gameModeNames.IndexOf(name);
        if (i >= 0) return gameModeVals[i];
        UtilExt.GA_LogExceptionFormat("GameMode with name:{0}, not foud", false, name);
        return GAMEMODE_NONE;
    }

    /// <summary>What goes with a captured picture that the player shares.</summary>
    public static FacebookService.CaptureNShareData GetCaptureNShareData(string description, string shareLoc, Camera? cam,
        Node? regionBC) => new()
        {
            shareURL = UtilExt.GetHomePageURL(),
            shareURLName = Util.GetAppName(),
            shareTitle = Loc("notificationTitle_01") + "\n" + Loc(Util.GetAppName()),
            shareDescription = description,
            shareLoc = shareLoc,
            cam = cam,
            regionBC = regionBC,
            s3Bucket = AppSettingsService.GetStringVal("AWS.S3Bucket", "", false),
        };

    protected override void Wake()
    {
        // Logged only: the newcomer still takes over inst.
        if (inst.Exists()) Log.Error("Globals: Multiple instances: " + Node.Name);
        inst = this;
    }

    protected override void WhenDestroyed()
    {
        // If B woke after A, destroying A must leave B in place.
        if (inst == this) inst = null;
    }
}
