namespace DuridaRuvir;

// Pictures of the screen, to be shared.
public sealed partial class FacebookService
{
    /// <summary>What a screen says about the picture that it shares.</summary>
    public struct CaptureNShareData
    {
        public string shareURL, shareURLName, shareTitle, shareDescription, shareLoc, s3Bucket;
        public Node? regionBC;
        public Camera? cam;
    }

    public CaptureNShareData captuerNShareData;
    public string captureUploadedURL = "";
    /// <summary>The last capture; each one takes the place of the one before.</summary>
    public Texture? capturedRegion;

    public void InitCaptureNShare(CaptureNShareData data)
    {
        captuerNShareData = data;
        captureUploadedURL = "";
    }

    public Texture? GetCapturedRegion() => capturedRegion;

    public async Routine GetCapturedScreen(int maxHeight, bool bUseCaptureRegion, bool bForce600x314)
    {
        await Wait.EndOfFrame;
    }

    /// <summary>Answers after the end of the frame whether there is a picture.</summary>
    public void CaptureScreenshot(int maxHeight, Action<bool> callback) => Run(corCapture(maxHeight, callback));

    private async Routine corCapture(int maxHeight, Action<bool> callback)
    {
        await GetCapturedScreen(maxHeight, false, false);
        callback(capturedRegion.Exists());
    }
}
