namespace DuridaRuvir;

/// <summary>One place of one network. It loads a card, shows it at most once, and loads the next.</summary>
public abstract class BaseNativeAd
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

    /// <summary>What the card says and where its pictures are.</summary>
    public struct NativeAdUnit
    {
        public string title, subtitle, body, socialcontext, cta, adChoicesText, adChoicesURL, adChoicesIconURL, iconURL, imageURL, adID;
    }

    public NativeAdUnit adUnit;
    /// <summary>Runs once, when the card is thrown away.</summary>
    public Action? OnDisposedCallback { get; set; }

    public abstract string GetNetwork();
    /// <summary>Something opens when the player asks for more.</summary>
    public virtual bool HasLink() => true;
    public virtual Texture? GetIconTex() => null;
    public virtual Texture? GetCoverTex() => null;
    /// <summary>Decodes the pictures, to stand in the scene.</summary>
    public virtual void CacheTextures(bool bMipmaps) { }
    public virtual void ClearCachedTextures() { }
}
