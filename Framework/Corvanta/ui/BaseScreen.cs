namespace DuridaRuvir;

/// <summary>
/// A screen of the game: shown and hidden, never unloaded, alone in a scene of its own. Its class says what it does, its layout file where
/// the widgets stand. How to open one: see <see cref="ScreenClasses"/>.
/// </summary>
public partial class BaseScreen : Component
{
    public List<NativeAdView> nativeAds { get; } = [];
    /// <summary>Name for analytics and adverts; as a rule the scene's.</summary>
    public string screenName { get; set; } = "BaseScreen";
    public string screenNamePostFix { get; set; } = "";
    public BaseScreen? screenBack { get; set; }
    public BaseScreen? screenClose { get; set; }
    public UICamera? uiCam { get; set; }
    public Button? btnBack { get; set; }
    public Button? btnClose { get; set; }
    /// <summary>Game time stands still while the screen is shown.</summary>
    public bool bMangeTimeScale { get; set; } = true;
    /// <summary>... or runs at its normal pace, whatever it was before.</summary>
    public bool bForceTimeScaleTo1 { get; set; }
    public Tween? twInOut { get; set; }
    public Tween? twInOutBkg { get; set; }
    protected string nativeAdIntersSrc { get; set; } = "";
    protected bool bIsInAwake { get; private set; }
    protected bool bIsTweening { get; private set; }

    public static Action<string>? OnScreenShown { get; set; }
    public static BaseScreen? s_ScreenBack { get; set; }
    public static BaseScreen? s_ScreenClose { get; set; }
    public static Action? s_CallbackPreShow { get; set; }

    public virtual void UpdateUI() { }
    protected virtual bool ShouldUseTweenInOut() => true;
    public virtual bool IsAnyTweenActive() => bIsTweening;
    protected virtual bool AdsEnabled() => !AudioMobManager.IsAdShown();
    /// <summary>Once the screen has come in.</summary>
    protected virtual void OnShown() { }
    protected virtual bool SaveImmediateOnShow() => false;
    public virtual void Show() { }
    public virtual void Hide(bool bGoToBackScreen, bool bGotoCloseScreen = false) { }

    public bool IsTouchEnabled() => uiCam is { Enabled: true };
    public void TouchEnable() { if (uiCam.Exists()) uiCam.Enabled = true; }
    public void TouchDisable() { if (uiCam.Exists()) uiCam.Enabled = false; }
    public void SetAdToShow(BaseNativeAd nAd) { }
    public BaseScreen? GetBackScreen() => screenBack;
    public bool IsInAwake() => bIsInAwake;
    public bool IsTweening() => bIsTweening;
    public bool NotTweening() => !bIsTweening;
    public void GALogScreen() { }
    public void GALogBackScreen() { }
    public void CloseNativeAdViews() { }
    public void ShowAdmobInterstitial(string src, int valRequirement, Action? postCallback) => postCallback?.Invoke();

    public static void CallAfter2Frames(Action action) { }
    public static void UpdateActiveScreenUI() { }
    public static bool BannerPlacementEnabled(string screenName) => false;
    public static bool IsScreenActive(BaseScreen scr) => false;
    public static int GetTotalActiveScreens() => 0;
    public static bool IsOnlyMenuActive() => true;
    public static bool IsAnyScreenTweening() => false;
    public static bool NoScreenTweening() => !IsAnyScreenTweening();
    public static void CloseAllScreens() { }
    public static void HideAllActiveScreens() { }
}
