namespace DuridaRuvir;

// The game's own pictures: figures in the player's kit, photographed at the size at which they are shown.
public sealed partial class UIShare
{
    private static readonly string[] bkgImages = ["shareCup", "shareSave", "shareStrike"];

    /// <summary>The next one: whoever comes again sees another.</summary>
    private int bkgIndx;
    private int iPhotoVersion;

    private void OnBtnChangBkg()
    {
        FacebookService.Get()?.OnOtherPicture();
        LoadBackground();
    }

    protected override void Update()
    {
        base.Update();
        if (iPhotoVersion == Screen.Version || !texBkgFull.Node.ActiveInTree) return;
        // The same one for another window.
        bkgIndx = (bkgIndx + bkgImages.Length - 1) % bkgImages.Length;
        LoadBackground();
    }

    private void LoadBackground()
    {
        ReleaseBackground();
        iPhotoVersion = Screen.Version;
        if (Resources.Instantiate("Backdrops/" + bkgImages[bkgIndx]) is { } stage)
        {
            stage.SetActive(true);
            Splash.s_Dress?.Invoke(stage);
            texBkgFull.Texture = Photos.Take(stage.Find("Camera")!.Need<Camera>(), Height);
            stage.Destroy();
        }
        bkgIndx = (bkgIndx + 1) % bkgImages.Length;
    }

    private void ReleaseBackground()
    {
        texBkgFull.Texture?.Destroy();
        texBkgFull.Texture = null;
    }
}
