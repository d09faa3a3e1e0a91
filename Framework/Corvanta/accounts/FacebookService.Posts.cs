namespace DuridaRuvir;

// Posts for the player's friends. Networks take the picture from the page that a post links, so the game's server keeps one for each.
public sealed partial class FacebookService
{
    private bool bUploadInProgress;

    /// <summary>The player is signed in, and the network has a page for it.</summary>
    public static bool CanPost => IsLoggedIn() && Online.HasPage("Facebook", "Post");

    /// <summary>The network lets no program put pictures into a player's album any more: the answer is always no.</summary>
    /// <returns>False when nothing was asked, and no answer comes.</returns>
    public static bool RequestPublishPermissions(Action<bool> callback, string requestLocation)
    {
        if (!UtilExt.IsNetworkReachable()) return false;
        LogEvent("PublishRequest_NotGranted", "PN", requestLocation);
        MainThread.Post(() => callback(false));
        return true;
    }

    /// <summary>Asks before it takes a picture that would have nowhere to go. Posts are what friends can see.</summary>
    /// <returns>False while another picture is on its way.</returns>
    public bool CaptureScreenshotAndUpload(string picName, Action<bool>? callback = null, bool bPauseResumeTimeScaleForMsgDialog = false)
    {
        if (bUploadInProgress) return false;
        if (!RequestPublishPermissions(Refused, picName)) MainThread.Post(() => callback?.Invoke(false));
        return true;

        void Refused(bool granted)
        {
            callback?.Invoke(granted);
            DialogService.Get().ShowMessge(Loc("Upload to Facebook"), Loc("Permission not granted."), MessageBoxType.OK, null, null,
                bPauseResumeTimeScale: bPauseResumeTimeScaleForMsgDialog);
        }
    }

    /// <summary>Posts what the share data names. The second time the page with the picture is there already.</summary>
    /// <param name="toID">A friend who is challenged by it; everybody when empty.</param>
    public void CaptureScreenRegionAndShare(string toID = "")
    {
        if (bUploadInProgress || !UtilExt.IsInternetConnectedElsePrompt()) return;
        if (captureUploadedURL.Length > 0) Share(toID);
        else TimerService.Get()?.Run(corUpload(toID));
    }

    private async Routine corUpload(string toID)
    {
        bUploadInProgress = true;
        var data = captuerNShareData;
        int number = pictures;
        await GetCapturedScreen(PostHeight * 2, true, true);
        if (capturedRegion is not { } picture || Images.Codec is not { } codec)
        {
            bUploadInProgress = false;
            OnPosted(toID, false);
            return;
        }
        UtilExt.StartActivityIndicator();
        MainThread.Once(Task.Run(() => Convert.ToBase64String(codec.EncodePng(picture))), png =>
        {
            var page = Json.NewObject();
            (page["picture"], page["title"]) = (png, data.shareTitle);
            Online.Ask("PUT", "/shared", page, answer =>
            {
                bUploadInProgress = false;
                UtilExt.StopActivityIndicator();
                // Meanwhile the player may be at another picture.
                if (number == pictures) captureUploadedURL = answer.Body["address"].AsText;
                if (answer.Body["address"].AsText is { Length: > 0 } address) Share(toID, address, data.shareLoc);
                else OnPosted(toID, false);
            });
        });
    }

    private void Share(string toID) => Share(toID, captureUploadedURL, captuerNShareData.shareLoc);

    private void Share(string toID, string address, string shareLocation)
    {
        LogEvent("Share_Start", "SB", shareLocation);
        Online.Visit(Network, "Post", ReturnsToPagesOnly, Loc("msgSignInDone"), [("link", address), ("to", toID)], answer =>
        {
            if (IsCancelled(answer)) LogEvent("Share_Cancelled", "SC", shareLocation);
            else
            {
                var error = ErrorOf(answer);
                if (error.Length > 0) LogEvent("Share_Failed", "SF", $"{shareLocation}, {error}");
                else LogEvent("Share_Success", "SS", shareLocation);
                OnPosted(toID, error.Length == 0);
            }
        });
    }

    private static void OnPosted(string toID, bool shared) => DialogService.Get().ShowMessge(
        Loc(toID.Length > 0 ? "Challenge Friend" : "Facebook Share"), Loc(toID.Length > 0
            ? shared ? "Challenge posted successfully." : "Failed to post challenge. Please try again."
            : shared ? "Feed posted successfully." : "Failed to post feed. Please try again."), MessageBoxType.OK);
}
