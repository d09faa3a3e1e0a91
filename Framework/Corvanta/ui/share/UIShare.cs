namespace DuridaRuvir;

/// <summary>
/// Shows between four corners what will be sent, and sends it: a picture that another screen has taken, or one of the game's own.
/// </summary>
public sealed partial class UIShare : BaseScreen
{
    private const int shareImgMaxHeight = 1024, PartMaxHeight = 800;
    /// <summary>When the last share began that has had no answer.</summary>
    private const string NSST = "NativeShareStartTime";
    private const double HoursToWait = 24;

    private static Texture? texToShare;
    private static string shareSrc = "";

    /// <summary>Over the picture and before the text. This and all that follows goes when the screen does.</summary>
    public static string msg { get; set; } = "";
    /// <summary>What the text begins with instead, when there is no message.</summary>
    public static string subject { get; set; } = "";
    public static bool bOverlayMsg { get; set; } = true;
    /// <summary>For whom a post is meant; nobody in particular when empty.</summary>
    public static List<string> fbIDsToTag { get; } = [];
    /// <summary>Told once something was shared.</summary>
    public static Action? callbackOnShared { get; set; }

    private bool isSharing;
    /// <summary>A player who clicks twice wants one picture.</summary>
    private double quietUntil;

    /// <param name="picture">Null for one of the game's own. The screen keeps it.</param>
    /// <param name="src">What is shared, for the analytics.</param>
    public static void SetData(Texture? picture, string src)
    {
        if (texToShare != picture) texToShare?.Destroy();
        (texToShare, shareSrc) = (picture, src);
    }

    /// <summary>From a menu: one of the game's own pictures.</summary>
    public static void ShowGame(BaseScreen from)
    {
        Log("Start");
        SetData(null, from.screenName);
        callbackOnShared = static () => Log("Finished");
        Open<UIShare>(from);

        static void Log(string label) =>
            UtilExt.GA_LogEvent("ShareGame", "Menu", label, fullName: "ShareGame" + label, evCode: label == "Start" ? "ShSt" : "ShFn");
    }

    /// <summary>What stands on a part of another screen, which comes back afterwards.</summary>
    /// <param name="subject">What the text begins with.</param>
    public static async Routine ShowPart(BaseScreen from, Node part, string src, string description, string subject = "")
    {
        if (FacebookService.Get() is not { } network) return;
        from.TouchDisable();
        network.InitCaptureNShare(GlobalsBase.GetCaptureNShareData(description, src, null, part));
        await network.GetCapturedScreen(PartMaxHeight, true, false);
        SetData(network.GetCapturedRegion(), src);
        from.Hide(false);
        (bOverlayMsg, UIShare.subject) = (false, subject.Length > 0 ? subject : description);
        UIShare.LoadAndShow(from);
    }

    protected override bool TakesBanner => false;

    protected override void Wake()
    {
        screenName = "Share";
        base.Wake();
    }

    public override void Show()
    {
        base.Show();
        var data = GlobalsBase.GetCaptureNShareData("", shareSrc, null, frame.Node);
        data.shareTitle = FirstLine;
        FacebookService.Get()?.InitCaptureNShare(data);
        PopulateUI();
    }

    protected override void OnHidden()
    {
        (msg, subject, bOverlayMsg, callbackOnShared) = ("", "", true, null);
        fbIDsToTag.Clear();
        ReleaseBackground();
    }

    private void OnBtnBack()
    {
        Hide(true);
        SetData(null, shareSrc);
    }

    private static string FirstLine => msg.Length > 0 ? msg : subject.Length > 0 ? subject : Loc("notificationTitle_01");

    private void OnBtnInvite() => FacebookService.Get()?.InviteFriends();
    private void OnBtnShareFB() => FacebookService.Get()?.CaptureScreenRegionAndShare(fbIDsToTag.FirstOrDefault() ?? "");

    private void OnBtnShareNative()
    {
        if (!isSharing && Time.RealTime >= quietUntil) TimerService.Get()?.Run(CaptureAndNativeShare());
    }

    /// <summary>A share that never answered may have ended the game: for a day it is not tried again.</summary>
    private static bool IsRefused => Prefs.Has(NSST) && Util.PlayerPrefsGetDateTime(NSST) is not null
        && !Util.PlayerPrefsIsPast(NSST, HoursToWait * 60);

    /// <summary>It ends also when the player has gone on meanwhile.</summary>
    private async Routine CaptureAndNativeShare()
    {
        if (FacebookService.Get() is not { } network) return;
        if (IsRefused)
        {
            Log("NotStarting-PreventCrash", "NSPC");
            MessageToast.Show(Loc("toastShareRefused"));
            return;
        }
        isSharing = true;
        Log("Start", "NSBg");
        var text = $"{FirstLine}\n{UtilExt.GetAppShareMsg()}";
        var shared = callbackOnShared;
        await network.GetCapturedScreen(shareImgMaxHeight, true, false);
        Util.PlayerPrefsSetDateTime(NSST, Time.UtcNow);
        Util.PlayerPrefsSave();
        ShareSheet.Open(text, network.GetCapturedRegion(), worked =>
        {
            Prefs.Delete(NSST);
            Util.PlayerPrefsSave();
            (isSharing, quietUntil) = (false, Time.RealTime + 1);
            if (!worked) return;
            Log("Finished", "NSSu");
            shared?.Invoke();
        });
    }

    private static void Log(string label, string evCode) => UtilExt.GA_LogEvent("NativeShare", shareSrc, label, evCode: evCode);
}
