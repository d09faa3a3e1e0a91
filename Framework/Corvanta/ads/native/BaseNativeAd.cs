namespace DuridaRuvir;

/// <summary>
/// One place of one network. It loads a card, shows it at most once, and loads the next. How it loads is in
/// <c>BaseNativeAd.Loading.cs</c>, what is told of it in <c>BaseNativeAd.Seen.cs</c>.
/// </summary>
public abstract partial class BaseNativeAd
{
    public enum LoadStatus
    {
        None, DownloadingMeta, GetIconInfo, GetCoverInfo, DownloadingIcon, DownloadingCover, FullyLoaded, Shown, ImpressionLogged, Closed
    }

    public interface Observer
    {
        void OnLoadFail(BaseNativeAd ad) { }
        void OnLoaded(BaseNativeAd ad) { }
        void OnViewed(BaseNativeAd ad) { }
        void OnHidden(BaseNativeAd ad) { }
    }

    private const int LargestIcon = 128, LargestCover = 1024;

    public readonly string key, unitGroup, placementID, placementIDNoMed;
    public readonly bool bRewarded;
    public readonly int adManagerIndx;
    public Observer? observer { get; set; }
    /// <summary>It can be shown only once its large picture is there.</summary>
    public bool preloadCoverImg { get; init; } = true;
    public NativeAdUnit adUnit;
    /// <summary>Where it is shown now.</summary>
    public string src { get; private set; } = "";
    public LoadStatus status { get; private set; }
    public bool bPurged { get; private set; }
    private double tLastStatusSet;
    /// <summary>Decoded for the board, which takes them away again.</summary>
    private Texture? texIcon, texCover;
    /// <summary>Runs once, when the card is thrown away.</summary>
    public Action? OnDisposedCallback { get; set; }

    protected BaseNativeAd(NativeAdPlace place)
    {
        (key, placementID, bRewarded, adManagerIndx) = (place.key, place.placementID, place.bRewarded, place.indx);
        placementIDNoMed = place.placementIDNoMed.Length > 0 ? place.placementIDNoMed : placementID;
        int group = key.IndexOf('_') + 1;
        unitGroup = place.indx >= 0 ? key[group..] : "";
        nextLoadAfterT = Time.RealTime;
        tLastStatusSet = HUDFPS.GetTotalTimeInNonPerfCriti();
        if (NativeAdManager.bSaveNFails) nSuccessiveLoadFails = Prefs.GetInt(GetNLoadFailsKey());
    }

    // ---- what each network answers

    public abstract string GetNetwork();
    /// <summary>Who served it through this network.</summary>
    public virtual string GetAdapterName() => "";
    public virtual string GetUnitId() => "";
    /// <summary>Only where nothing scrolls.</summary>
    public virtual bool StaticOnly() => false;
    public virtual bool MustShowCover() => false;
    public virtual bool InterstitialOnly() => false;
    /// <summary>It offers something of the game's own shop.</summary>
    public virtual bool IsForIAP() => false;
    public virtual bool FilterViewKey(string viewKey) => true;
    public virtual bool DailyLimitApplies() => true;
    /// <summary>Something opens when the player asks for more.</summary>
    public virtual bool HasLink() => true;
    internal virtual bool NeedsAdmob => false;
    /// <summary>It holds a card.</summary>
    public abstract bool IsValid();
    public abstract bool IsLoadingEnabled();
    public abstract bool LoadingOrLoadedLimitReached();
    public abstract void CTAClicked();

    // ---- where it stands

    public bool IsLoading() => status is >= LoadStatus.DownloadingMeta and <= LoadStatus.DownloadingCover;
    public bool IsLoaded() => status >= LoadStatus.FullyLoaded;
    public bool IsLoadingOrLoaded() => status != LoadStatus.None;
    public bool IsInterstitial() => src.Contains("Interstitial");
    public string GetName() => src.Length > 0 ? key + "_" + src : key;
    public string GetNLoadFailsKey() => Util.Format("{0}.nSuccessiveLoadFails", key);
    public bool IsFullyLoadedAndUnshown() => IsValid() && status <= LoadStatus.FullyLoaded
        && status >= (preloadCoverImg ? LoadStatus.FullyLoaded : LoadStatus.DownloadingCover);

    protected void SetStatus(LoadStatus s)
    {
        if (s == status) return;
        status = s;
        tLastStatusSet = HUDFPS.GetTotalTimeInNonPerfCriti();
    }

    public void OnAdShown(string src)
    {
        this.src = src;
        SetStatus(LoadStatus.Shown);
    }

    /// <summary>A card that nobody has really seen is shown again.</summary>
    public virtual void OnAdHidden()
    {
        observer?.OnHidden(this);
        if (status < LoadStatus.ImpressionLogged) SetStatus(status == LoadStatus.None ? LoadStatus.None : LoadStatus.FullyLoaded);
        else DisposeAd();
        src = "";
    }

    /// <summary>Forgets the card. The slot may load the next one.</summary>
    public virtual void DisposeAd()
    {
        pictures.Stop();
        SetStatus(LoadStatus.None);
        adUnit.Clear();
        (texIcon, texCover, src) = (null, null, "");
        var disposed = OnDisposedCallback;
        OnDisposedCallback = null;
        disposed?.Invoke();
    }

    /// <summary>Nobody asks this slot again.</summary>
    public void Purge()
    {
        bPurged = true;
        DisposeAd();
    }

    public void CheckExpiredFBAd()
    {
        if (status != LoadStatus.Shown && adUnit.IsExpired()) DisposeAd();
    }

    // ---- its pictures in the scene

    public virtual Texture? GetIconTex() => texIcon;
    public virtual Texture? GetCoverTex() => texCover;
    public virtual Texture? GetChoicesTex() => null;

    /// <summary>Decodes the pictures, to stand in the scene.</summary>
    public virtual void CacheTextures(bool bMipmaps)
    {
        texIcon ??= Decoded(adUnit.wwwIcon, LargestIcon);
        texCover ??= Decoded(adUnit.wwwCover, LargestCover);
    }

    /// <summary>Null if no picture came, or it is too large or not a picture.</summary>
    internal static Texture? Decoded(WebRequest? www, float largest) =>
        www?.Answer is { Ok: true, Body.Length: > 0 } && UtilExt.GetTextureFromWebReq(www, out _) is { } texture
            ? UtilExt.FitTextureInRectangle(texture, largest, largest, true) : null;

    public virtual void ClearCachedTextures()
    {
        texIcon?.Destroy();
        texCover?.Destroy();
        texIcon = texCover = null;
    }

    /// <summary>The place has come to rest. A network that draws its own views lays them over it.</summary>
    public virtual void RegisterAdObjects(Node? goIcon, Node? goCover, Node? goTitle, Node? goBody, Node? goCTA, Node? goAdChoices)
    {
        goIcon?.Parent?.Parent?.GetBelow<NativeAdRegGo>(includeInactive: true)?.SetActive(false);
    }
}
