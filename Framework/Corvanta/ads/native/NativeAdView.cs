namespace DuridaRuvir;

/// <summary>A place on a screen where a native advert could stand. It stays empty and hidden.</summary>
public sealed class NativeAdView : Component
{
    public static int ICON_MAX_KBYTES { get; set; } = 1024;
    public static int IMAGE_MAX_KBYTES { get; set; } = 1024;
    public static int IMAGE_MAX_KPIXELS { get; set; } = 1024;
    public static bool bOnAnyBtnPressHideStaticOnly { get; set; }
    public static bool s_bOffDuringTutorial { get; set; }

    public BaseNativeAd? nAdToShow { get; set; }
    public Table? table { get; set; }
    public bool bIsStatic { get; set; } = true;

    public bool IsON() => false;
    public bool IsShown() => Node.ActiveInTree;
    public bool IsTtsflCooldownActive() => false;
    public void Hide() => Node.SetActive(false);
    public void OnScreenHidden() => Hide();
    public string GetName() => "";
    public bool IsUsing(BaseNativeAd ad) => false;
    public void SetFBPlacementID(string id) { }
    public void SetOnFlagBasedOn(float onProbability) { }
    public void OnIAPSuccessful() { }
    public void OnAnyButtonPress() { }
    public void OnMessageDialogShown() { }

    /// <summary>Whether an advert shows now.</summary>
    public bool OnScreenShown(string interstitialSrc = "", float adProbScale = 1)
    {
        Hide();
        return false;
    }
}
