namespace DuridaRuvir;

/// <summary>
/// A place on a screen where a card may stand. It takes the most wanted one that fits when the screen comes, tells when that was seen, and
/// gives it back when the screen goes.
/// </summary>
public sealed partial class NativeAdView : Component
{
    /// <summary>Seconds in view after which a card counts as seen.</summary>
    private const float minImpTime = 1;
    /// <summary>Half of a list's window, of which so much may lie outside.</summary>
    private const float SeenAcross = 0.8f, SeenAlong = 0.85f;

    public static int ICON_MAX_KBYTES { get; set; } = 1024;
    public static int IMAGE_MAX_KBYTES { get; set; } = 1024;
    public static int IMAGE_MAX_KPIXELS { get; set; } = 1024;
    /// <summary>Any press takes what lies over the game off the screen, and leaves the words.</summary>
    public static bool bOnAnyBtnPressHideStaticOnly { get; set; }
    public static bool s_bOffDuringTutorial { get; set; } = true;
    private static double ttsflAtLastNativeAdImp = -20;

    /// <summary>The settings may switch a place off by this name. One that fills the screen has "Interstitial" in it.</summary>
    public string key { get; set; } = "";
    private string fbPlacementID = "", interstitialSrc = "";
    /// <summary>To be shown next instead of the most wanted one.</summary>
    public BaseNativeAd? nAdToShow { get; set; }
    public Table? table { get; set; }
    /// <summary>The place does not scroll.</summary>
    public bool bIsStatic { get; set; } = true;
    private BaseNativeAd? nativeAd;
    private bool bAdON = true, isSetUp;
    private float adViewTime;
    private Panel? uiPanel;
    private Routine registration;

    private bool FillsScreen => key.Contains("Interstitial");
    public bool IsON() => bAdON && UserSettings.Ads;
    public bool IsShown() => Node.ActiveInTree;
    public string GetName() => interstitialSrc.Length > 0 ? key + "_" + interstitialSrc : key;
    public bool IsUsing(BaseNativeAd ad) => nativeAd == ad;

    protected override void Wake()
    {
        SetUp();
        if (nativeAd is null) Hide();
    }

    /// <summary>A screen that opens while it wakes shows its cards before these wake.</summary>
    private void SetUp()
    {
        if (isSetUp) return;
        isSetUp = true;
        uiPanel = Node.Parent?.GetAbove<DragPanel>(includeInactive: true)?.Get<Panel>();
        AdsService.AddNativeAdView(this);
        SetFBPlacementID(AdsService.GetFBNativeAdPlacementID(key));
        SetOnFlagBasedOn(AdsService.NativeAdViewProbability);
    }

    /// <summary>Also who forgets to say so gives the card back by going.</summary>
    protected override void WhenDisabled() => GiveUp();

    public void SetFBPlacementID(string id) => fbPlacementID = id;

    /// <summary>Drawn anew whenever the settings come: a place that lost stays empty until then.</summary>
    public void SetOnFlagBasedOn(float onProbability) => bAdON = AppSettingsService.GetBoolVal("AdsService.NativeAds", true, false)
        && fbPlacementID.Length > 0 && Util.IsEventProbable(FillsScreen ? 100 : onProbability);

    // ---- pacing

    private static double Now => TimerService.Get()?.GetTotalTimeSinceFirstLaunch() ?? 0;

    /// <summary>A card was seen: the next one waits.</summary>
    public static void StartCooldown() => ttsflAtLastNativeAdImp = Now;
    public static float GetCooldownLeft() => (float)(ttsflAtLastNativeAdImp - Now + AdsService.GetPlTypNativeAdCooldown());
    public bool IsTtsflCooldownActive() => !FillsScreen && GetCooldownLeft() > 0;

    // ---- coming and going

    /// <summary>The screen was shown.</summary>
    /// <param name="interstitialSrc">Which pause between two screens this is; empty for a place on a screen.</param>
    /// <returns>Whether a card shows now.</returns>
    public bool OnScreenShown(string interstitialSrc = "", float adProbScale = 1)
    {
        SetUp();
        OnScreenHidden();
        this.interstitialSrc = interstitialSrc;
        if (!IsON() || IsTtsflCooldownActive() || !AdCanBeShown(adProbScale)
            || s_bOffDuringTutorial && !FillsScreen && GlobalsBase.IsTutorialActiveAndStarted())
        {
            nativeAd = null;
            UtilExt.RepositionTable(table);
            return false;
        }
        ShowAd();
        return true;
    }

    private bool AdCanBeShown(float adProbScale)
    {
        if (!FillsScreen && !Util.IsEventProbable(AdsService.GetPlTypNativeAdProb() * adProbScale)) return false;
        nativeAd = nAdToShow ?? NativeAdManager.inst.GetFullyLoadedUnshownAd(
            !interstitialSrc.StartsWith("Inters_", StringComparison.Ordinal), bIsStatic, key, texCover is not null, FillsScreen);
        nAdToShow = null;
        return nativeAd?.IsFullyLoadedAndUnshown() == true;
    }

    private void ShowAd()
    {
        var ad = nativeAd!;
        Node.SetActive(true);
        PopulateUIText(ad);
        LoadTexture(texIcon, ad.adUnit.wwwIcon, ad.GetIconTex());
        LoadTexture(texCover, ad.adUnit.wwwCover, ad.GetCoverTex());
        LoadTexture(texAdChocesIcon, ad.adUnit.wwwChoices, ad.GetChoicesTex());
        PlaceWords();
        FitCover();
        UtilExt.RepositionTable(table);
        ad.OnAdShown(interstitialSrc.Length > 0 ? interstitialSrc : key);
        registration.Stop();
        registration = TimerService.m_Instance.Run(corRegister());
    }

    /// <summary>What a network lays over the place must not be left behind by it.</summary>
    private async Routine corRegister()
    {
        while (this.Exists() && Node.GetAbove<BaseScreen>()?.IsTweening() == true) await Wait.NextFrame;
        if (this.Exists()) nativeAd?.RegisterAdObjects(texIcon?.Node, texCover?.Node, lblTitle.Node, lblBody.Node, btnCallToAction.Node,
            texAdChocesIcon?.Node);
    }

    public void Hide() => Node.SetActive(false);

    public void OnScreenHidden()
    {
        GiveUp();
        Hide();
    }

    private void GiveUp()
    {
        registration.Stop();
        var ad = nativeAd;
        nativeAd = null;
        adViewTime = 0;
        ad?.OnAdHidden();
        ClearTextures();
    }

    protected override void Update()
    {
        if (nativeAd?.status != BaseNativeAd.LoadStatus.Shown || !CheckViewability()) return;
        adViewTime += Time.UnscaledDeltaTime;
        if (adViewTime <= minImpTime) return;
        if (!FillsScreen) StartCooldown();
        nativeAd.ExternalLogImpression();
    }

    private bool CheckViewability()
    {
        if (uiPanel?.Clip is not { } seen) return true;
        var own = Node.Need<Widget>().LocalRect;
        var at = uiPanel.Node.InverseTransformPoint(Node.Position);
        return Within(at.X + own.X, own.Width, seen.Center.X, seen.Width / 2 / SeenAcross)
            && Within(at.Y + own.Y, own.Height, seen.Center.Y, seen.Height / 2 / SeenAlong);

        static bool Within(float from, float size, float middle, float half) => from >= middle - half && from + size <= middle + half;
    }

    // ---- news that concerns all places

    private void GiveBack()
    {
        OnScreenHidden();
        UtilExt.RepositionTable(table);
    }

    /// <summary>What it offers was just bought.</summary>
    public void OnIAPSuccessful()
    {
        if (IsShown() && nativeAd?.IsForIAP() == true) TimerService.m_Instance.ExecuteOnNextUpdate(GiveBack);
    }

    public void OnMessageDialogShown() => OnAnyButtonPress();

    /// <summary>A network's own views lie over everything, also over what opens now.</summary>
    public void OnAnyButtonPress()
    {
        if (!IsShown() || nativeAd?.StaticOnly() != true) return;
        TimerService.m_Instance.ExecuteOnNextUpdate(() =>
        {
            if (!this.Exists()) return;
            if (!bOnAnyBtnPressHideStaticOnly) GiveBack();
            else
            {
                var ad = nativeAd;
                nativeAd = null;
                ad?.OnAdHidden();
            }
        });
    }

    private void OnBtnCallToAction() => nativeAd?.CTAClicked();
    private void OnBtnAdChoices() => AffiliateAdUnit.OpenInBrowser(nativeAd?.adUnit.adChoicesURL ?? "");
}
