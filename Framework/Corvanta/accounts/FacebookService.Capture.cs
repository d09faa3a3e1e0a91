namespace DuridaRuvir;

// Pictures of the screen, to be shared.
public sealed partial class FacebookService
{
    /// <summary>The shape in which networks show the picture of a page.</summary>
    private const int PostWidth = 600, PostHeight = 314;

    /// <summary>What a screen says about the picture that it shares.</summary>
    public struct CaptureNShareData
    {
        public string shareURL, shareURLName, shareTitle, shareDescription, shareLoc, s3Bucket;
        /// <summary>The piece of the screen that is in the picture.</summary>
        public Node? regionBC;
        public Camera? cam;
    }

    public CaptureNShareData captuerNShareData;
    /// <summary>The page of the picture that is shared now; empty until it has one.</summary>
    public string captureUploadedURL = "";
    private int pictures;
    /// <summary>The last capture; each one takes the place of the one before.</summary>
    public Texture? capturedRegion;

    public void InitCaptureNShare(CaptureNShareData data)
    {
        captuerNShareData = data;
        OnOtherPicture();
    }

    /// <summary>What was uploaded is another one.</summary>
    public void OnOtherPicture()
    {
        captureUploadedURL = "";
        pictures++;
    }

    public Texture? GetCapturedRegion() => capturedRegion;

    /// <summary>
    /// After it <see cref="capturedRegion"/> holds the window as it was drawn, without notices and whatever else lies over all screens.
    /// </summary>
    /// <param name="bUseCaptureRegion">Only the piece that the share data names.</param>
    /// <param name="bForce600x314">Between black bars, where it is narrower than that.</param>
    /// <param name="without">Another canvas that is not in the picture.</param>
    public async Routine GetCapturedScreen(int maxHeight, bool bUseCaptureRegion, bool bForce600x314, UICamera? without = null)
    {
        await Wait.EndOfFrame;
        capturedRegion = null;
        var region = bUseCaptureRegion && captuerNShareData.regionBC?.Get<Widget>() is { } piece
            ? ScreenPicture.PixelsOf(piece) : new Rect(0, 0, Screen.Width, Screen.Height);
        if (region.Width < 1 || region.Height < 1
            || ScreenPicture.Take(c => !c.InPictures || c == without || c.Order >= CanvasOrder.Toast, region) is not { } picture) return;
        bool isDone = false;
        MainThread.Once(Task.Run(() => (bForce600x314 ? InShapeOfPost(picture) : picture).NoHigherThan(maxHeight)), small =>
            (capturedRegion, isDone) = (small, true));
        while (!isDone) await Wait.NextFrame;
    }

    private static Texture InShapeOfPost(Texture picture)
    {
        int width = Math.Max(picture.Width, picture.Height * PostWidth / PostHeight), left = (width - picture.Width) / 2;
        var post = new Texture(width, picture.Height);
        for (int i = 3; i < post.Pixels.Length; i += 4) post.Pixels[i] = 255;
        for (int y = 0; y < picture.Height; y++)
            picture.Pixels.AsSpan(y * picture.Width * 4, picture.Width * 4).CopyTo(post.Pixels.AsSpan((y * width + left) * 4));
        return width > PostWidth ? post.Shrunk(PostWidth, PostHeight) : post;
    }

    /// <summary>Answers after the end of the frame whether there is a picture.</summary>
    public void CaptureScreenshot(int maxHeight, Action<bool> callback, UICamera? without = null) =>
        Run(corCapture(maxHeight, callback, without));

    private async Routine corCapture(int maxHeight, Action<bool> callback, UICamera? without)
    {
        await GetCapturedScreen(maxHeight, false, false, without);
        callback(capturedRegion.Exists());
    }
}
