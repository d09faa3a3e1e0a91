namespace DuridaRuvir;

// What the social network would be told of purchases. It stays in the same file as all other events.
public static partial class UtilExt
{
    private static bool fbAnalyticsEnabled = true;
    /// <summary>Goes with the next of these events.</summary>
    private static Json fbaParams = Json.NewObject();

    /// <summary>An empty text is not kept.</summary>
    public static void AddFBAnalyticsParam(string key, string? text)
    {
        if (!string.IsNullOrEmpty(text)) fbaParams[key] = text;
    }

    /// <summary>Who the player is, as far as the progress tells.</summary>
    public static void AddDimensionParams()
    {
        if (!PlayerProgressService.m_Initialized) return;
        AddFBAnalyticsParam("custDim_AppSettingsABNv", AppSettingsService.appSettingsABNv);
        AddFBAnalyticsParam("custDim_ProgressBand", PlayerProgressService.GetProgressBandString(0));
        AddFBAnalyticsParam("custDim_HardCurrencyBand", CommodityService.GetCommodityBalanceBandString(CommodityService.keyStrHC));
        AddFBAnalyticsParam("custDim_SoftCurrencyBand", CommodityService.GetCommodityBalanceBandString(CommodityService.keyStrSC1));
        AddFBAnalyticsParam("custDim_Identity", PlayerProgressService.GetCachedIdentityId());
        AddFBAnalyticsParam("custDim_BrandPlacement", BrandPlacementService.GetNetworkBrandNameString());
    }

    private static void LogSocialEvent(string name, string packID, string transactionID = "", double price = 0, string currency = "")
    {
        if (fbAnalyticsEnabled && FacebookService.IsInitialized())
        {
            AddDimensionParams();
            AddFBAnalyticsParam("fb_content_id", packID);
            AddFBAnalyticsParam("TransactionID", transactionID);
            if (price != 0) fbaParams[AnalyticsFile.ParamValue] = price;
            AddFBAnalyticsParam(AnalyticsFile.ParamCurrency, currency);
            AnalyticsFile.LogEvent("Facebook_" + name, fbaParams);
        }
        fbaParams = Json.NewObject();
    }
}
