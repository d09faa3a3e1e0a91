namespace DuridaRuvir;

/// <summary>The small tools that everybody uses; a file for each subject.</summary>
public static partial class Util
{
    private static int mainThreadID;
    private static readonly object boxedTrue = true, boxedFalse = false;

    public static void RecordMainThreadID() => mainThreadID = Environment.CurrentManagedThreadId;
    /// <summary>False on every thread until the main one was recorded.</summary>
    public static bool IsMainThread() => Environment.CurrentManagedThreadId == mainThreadID;

    public static bool Is_GAME_DEBUG() => false;
    public static bool Is_IOS() => false;

    // ---- app and device

    public static string GetVersion() => Platform.Version;

    /// <summary>"2.15.3" as 2,150,300; a part that cannot be read counts 0.</summary>
    public static int VersionStrToNum(string? strVersion)
    {
        var parts = (strVersion ?? "").Split('.');
        int Part(int i) => i < parts.Length && TryParseInt(parts[i], out int v) ? v : 0;
        return Part(0) * 1_000_000 + Part(1) * 10_000 + Part(2) * 100;
    }

    public static string GetAppName() => "Penalty";
    public static string GetStoreName() => "PlayStore";

    /// <summary>The third word of the system's name, or all of a shorter one.</summary>
    public static string GetOSVersion()
    {
        var text = Platform.Device.OperatingSystem;
        var words = text.Split(' ');
        return (words.Length >= 3 ? words[2] : text).Trim();
    }

    public static string GetIPAddress() => "";
    /// <summary>A desktop is a system on which the player has to be asked before anything is shown beside the window.</summary>
    public static int GetAndroidSDKInt() => 33;
    public static string[] GetQualitySettingNames() => Quality.Names;
    /// <summary>
    /// Fineness of the shadows in cut scenes, 0 to leave it to the quality. Shadows are drawn with sharp edges here, without a map that
    /// could be finer: it changes nothing.
    /// </summary>
    public static int ShadowMapResOverride { get; set; }

    /// <summary>There is no advertising id here: an empty one, without tracking.</summary>
    public static void GetAndroidAdvertiserId(out string advertisingId, out bool trackingEnabled, out string error) =>
        (advertisingId, trackingEnabled, error) = ("", false, "");

    /// <summary>Collects what nobody refers to any more. Never during a kick.</summary>
    public static void GC() => System.GC.Collect();

    private const long WorthCollecting = 512 * 1024;
    private static long collectedAt;

    /// <summary>The same quickly, and only once there is enough to be collected: most kicks leave next to nothing.</summary>
    public static void GC_Fast()
    {
        if (System.GC.GetTotalAllocatedBytes() - collectedAt < WorthCollecting) return;
        System.GC.Collect(0);
        collectedAt = System.GC.GetTotalAllocatedBytes();
    }

    public static Rect GetSafeArea() => new(0, 0, Screen.Width, Screen.Height);
    /// <summary>Draws letters before they are needed.</summary>
    public static void DynamicFontRequestCharactersInTexture(Face? font, string characters, int fontSize, bool italic = false)
    {
        if (font is not { } face || characters.Length == 0) return;
        try
        {
            TextTools.Prepare(characters, face, italic, fontSize);
        }
        catch (Exception e)
        {
            Log.Error(Format("RequestCharactersInTexture exception. font:{0}, characters:{1}, size:{2}, exc:{3}", face, characters,
                fontSize, e.Message));
        }
    }

    public static float GetScreenVAspect() => (float)Screen.Height / Screen.Width;
    public static void CopyToClipboard(string text) => Platform.SetClipboard(text);
    public static string GetClipboardString() => Platform.GetClipboard();

    /// <summary>Adds a parameter when it has a value.</summary>
    public static void URLAddParam(ref string url, string key, string? val)
    {
        if (!string.IsNullOrEmpty(val)) url = Format("{0}&{1}={2}", url, Uri.EscapeDataString(key), Uri.EscapeDataString(val));
    }

    public static WebRequest WebRequestStartGet(string url, int mostBytes = WebRequest.LargestAnswer) =>
        WebRequest.Start("GET", url, mostBytes);

    // ---- small conversions

    public static int BoolToInt(bool val) => val ? 1 : 0;
    public static bool IntToBool(int val) => val != 0;
    public static object BoolToObject(bool b) => b ? boxedTrue : boxedFalse;
    public static bool NotNull([NotNullWhen(true)] EngineObject? obj) => obj.Exists();
    public static bool IsNull([NotNullWhen(false)] EngineObject? obj) => !obj.Exists();
    public static int sgn(float val) => val < 0 ? -1 : 1;
}
