namespace DuridaRuvir;

public abstract partial class BaseNativeAd
{
    /// <summary>What the card says and where its pictures are.</summary>
    public struct NativeAdUnit
    {
        private const int LongestTitle = 53, LongestBody = 103;

        public string title, subtitle, body, socialcontext, cta, adChoicesText, adChoicesURL, adChoicesIconURL, iconURL, imageURL;
        public WebRequest? wwwIcon, wwwCover, wwwChoices;
        /// <summary>The network's name for this card.</summary>
        public string adID;
        /// <summary>Null while there is nothing that could grow old.</summary>
        public double? timeLoaded;

        public void Set(string title, string body, string cta, string iconURL, string imageURL, string adID = "")
        {
            this.title = Util.TruncateWithEllipsis(Trimmed(title), LongestTitle);
            this.body = Util.TruncateWithEllipsis(Trimmed(body), LongestBody);
            (this.cta, this.adID) = (Trimmed(cta), Trimmed(adID));
            (this.iconURL, this.imageURL) = (FixUrl(Trimmed(iconURL)), FixUrl(Trimmed(imageURL)));
            subtitle = socialcontext = adChoicesText = adChoicesURL = adChoicesIconURL = "";
            timeLoaded = Time.RealTime;
        }

        private static string Trimmed(string? text) => text?.Trim() ?? "";

        /// <summary>Networks send addresses wrapped in other addresses, and half encoded.</summary>
        public static string FixUrl(string url)
        {
            int inner = url.LastIndexOf("http", StringComparison.Ordinal);
            if (inner > 0) url = url[inner..];
            url = url.Replace("%2F", "/").Replace("%3A", ":");
            int and = url.IndexOf('&');
            return and < 0 || url.Contains('?') ? url : url[..and] + "?" + url[(and + 1)..];
        }

        public readonly bool IsExpired() => timeLoaded is { } at && Time.RealTime - at > AdsService.GetFBAdLifeSecs();

        /// <summary>The words stay until the next card comes.</summary>
        public void Clear()
        {
            wwwIcon = wwwCover = wwwChoices = null;
            timeLoaded = null;
        }
    }
}
