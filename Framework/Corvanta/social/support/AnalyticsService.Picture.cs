namespace DuridaRuvir;

public sealed partial class AnalyticsService
{
    private const int PictureHeight = 480;

    /// <summary>
    /// A picture of the screen as it is now, for whoever looks after the game. It goes out only when the player agrees.
    /// </summary>
    public void UploadDbgScreenshot(string fileName, int quality)
    {
        if (Online.IsThere) Run(corUploadDbgScreenshot(fileName, quality));
    }

    private static async Routine corUploadDbgScreenshot(string fileName, int quality)
    {
        await Wait.EndOfFrame;
        if (Graphics.Device is not { } device || Images.Codec is not { } codec) return;
        var picture = codec.EncodeJpeg(device.Capture().NoHigherThan(PictureHeight), quality);
        while (DialogService.Get().IsDialogActive()) await Wait.NextFrame;
        DialogService.Get().ShowMessge(Loc("Send a picture"), Loc("msgSendPicture"), MessageBoxType.YesNo,
            answer =>
            {
                if (answer == MessageResponse.Yes) PlayerProgressService.Get()?.PostPublicObject(picture, fileName, null);
            });
    }
}
