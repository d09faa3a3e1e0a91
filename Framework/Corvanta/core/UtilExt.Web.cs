/*
 * Covers what the game needs from outside itself: web pages, the store, e-mail, pictures, device
 * lists and text files. Failure is told through the result, as null, false, an empty text or -1,
 * so callers must test what they get before using it.
 */
namespace DuridaRuvir;

// Web pages, store, e-mail, pictures, device lists and whole text files.
public static partial class UtilExt
{
    /// <summary>True with a network; otherwise tells the player and answers false.</summary>
    public static bool IsInternetConnectedElsePrompt(Node? goHideUnhide = null, bool bPauseResumeTimeScale = false) => IsNetworkReachable();
    public static bool UsingFBLogin() => true;
    public static void OpenURL(string? url) { }
    public static string GetAppStoreURL() => "";
    public static void GoToAppStoreListing(string triggerLoc) { }
    public static void GoToVideoTutorials(string triggerLoc) { }
    public static string GetHomePageURL(string defaultURL = "") => defaultURL;
    public static string GetAppShareMsg() => "";
    public static void LaunchEmail(string to, string subject, string body) { }
    /// <summary>
    /// Escapes reserved characters too, so it suits one query value and not a whole address: "a
    /// b&amp;c" becomes "a%20b%26c", and the slashes and colon of an address would be escaped as
    /// well.
    /// </summary>
    public static string MyEscapeURL(string url) => Uri.EscapeDataString(url);
    public static void LaunchFeedbackEmail(string moreInfoKey = "", string moreInfoVal = "") { }
    public static string GetLatestVersion() => "";
    public static bool IsUpdateAvailable() => false;
    public static bool ForceUpdate() => false;
    public static void CacheAdvertisingIdentifier() { }
    public static string GetAdvertisingID() => "";
    /// <summary>
    /// The answer arrives through the main thread's queue. A length of -1 with an empty type means
    /// that nothing is known about the content.
    /// </summary>
    public static void GetContentInfoAsync(string url, Action<long, string> resultCallback) => MainThread.Post(() => resultCallback(-1, ""));
    public static Texture LoadImageBinary(string path) => new(2, 2);
    public static void UpdateFlagTexture(Widget? texFlag, string countryCode, float fW, float fH) { }
    /// <summary>
    /// The result can be null, but type is set in any case and can be read without a test.
    /// </summary>
    public static Texture? GetTextureFromWebReq(HttpAnswer? www, out string type)
    {
        type = "";
        return null;
    }
    /// <summary>
    /// Hands back the same object it was given, so releasing or changing the result also affects
    /// the source.
    /// </summary>
    public static Texture FitTextureInRectangle(Texture texture, float w, float h, bool bNoUpscale) => texture;
    public static void SetBlockFlag(string blockKey, Json? jn, string devModel, string osVer, int ram, string locCC, ref bool enabledFlag) { }
    public static void EnableForOnly(string enableOnlyKey, Json? jn, string devModel, string osVer, int ram, ref bool enabledFlag) { }
    public static bool FileWriteAllText(string path, string str) => false;
    public static string FileReadAllText(string path) => "";
    public static bool FileDelete(string path) => false;
}
