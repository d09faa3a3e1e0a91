namespace DuridaRuvir;

/// <summary>What the board in the stadium has to say, with all its words and its button.</summary>
public sealed partial class UIBrandNativeScreen : BaseScreen
{
    private static BaseNativeAd? s_AdToShow;

    protected override bool TakesBanner => false;

    /// <param name="scrBack">Where the player comes back to.</param>
    public static void LoadAndShow(BaseScreen? scrBack, BaseNativeAd adToShow)
    {
        s_AdToShow = adToShow;
        Open<UIBrandNativeScreen>(scrBack);
    }

    protected override void Wake()
    {
        nativeAdIntersSrc = "BrandNative";
        base.Wake();
    }

    public override void Show()
    {
        if (s_AdToShow is { } ad) SetAdToShow(ad);
        s_AdToShow = null;
        base.Show();
    }

    /// <summary>The card may have grown old on the way.</summary>
    protected override void OnShown()
    {
        if (!nativeAds[0].IsShown()) Hide(false);
    }

    private void OnBtnClose()
    {
        Hide(false);
        SoundList.PlaySoundButtonClick();
    }
}
