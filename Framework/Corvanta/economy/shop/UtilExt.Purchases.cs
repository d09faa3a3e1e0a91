/*
 * Logs purchases and refunds, each as up to two events: a plain one if firebaseInitialized is set,
 * and one named "Facebook_" plus the kind, which has conditions of its own. The parameters of the
 * second gather in the shared fbaParams, which callers may fill beforehand through
 * AddFBAnalyticsParam. LogSocialEvent adds the player's dimensions and the purchase to them, and
 * starts a new set afterwards.
 */
namespace DuridaRuvir;

// What is told of purchases; the social network would hear of them too. It stays in the same file as all other events.
public static partial class UtilExt
{
    /// <summary>Goes with the next of these events.</summary>
    private static Json fbaParams = Json.NewObject();

    /// <summary>An empty text is not kept.</summary>
    public static void AddFBAnalyticsParam(string key, string? text)
    {
        // A key that is already there is overwritten, so the last value before the event counts.
        if (!string.IsNullOrEmpty(text)) fbaParams[key] = text;
    }

    /// <summary>Who the player is, as far as the progress tells.</summary>
    public static void AddDimensionParams()
    {
        // The values below rest on the player's progress; before it is loaded the event goes
        // without them.
        if (!PlayerProgressService.m_Initialized) return;
        AddFBAnalyticsParam("custDim_AppSettingsABNv", AppSettingsService.appSettingsABNv);
        AddFBAnalyticsParam("custDim_ProgressBand", PlayerProgressService.GetProgressBandString(0));
        AddFBAnalyticsParam("custDim_HardCurrencyBand", CommodityService.GetCommodityBalanceBandString(CommodityService.keyStrHC));
        AddFBAnalyticsParam("custDim_SoftCurrencyBand", CommodityService.GetCommodityBalanceBandString(CommodityService.keyStrSC1));
        AddFBAnalyticsParam("custDim_Identity", PlayerProgressService.GetCachedIdentityId());
        AddFBAnalyticsParam("custDim_BrandPlacement", BrandPlacementService.GetNetworkBrandNameString());
    }

    public static void GA_LogPurchase(string packID, double localPrice, string localCurrencyCode, string platform, string transactionID,
        string debugLogStr = "")
    {
        var p = Json.NewObject();
        FirebaseParamsAdd(p, "IAP", "packID", packID);
        FirebaseParamsAdd(p, "IAP", "localPrice", localPrice);
        FirebaseParamsAdd(p, "IAP", "localCurrencyCode", localCurrencyCode);
        FirebaseParamsAdd(p, "IAP", "transactionID1", Piece(transactionID, 0));
        FirebaseParamsAdd(p, "IAP", "transactionID2", Piece(transactionID, 1));
        FirebaseParamsAdd(p, "IAP", AnalyticsFile.ParamCurrency, localCurrencyCode);
        // The price times the proceeds scale, while localPrice above stays as paid: at a scale of
        // 0.7 a price of 10 is logged with a value of 7.
        FirebaseParamsAdd(p, "IAP", AnalyticsFile.ParamValue, IAPPackService.GetIAPProceedsScale() * localPrice);
        if (firebaseInitialized) AnalyticsFile.LogEvent("IAP", p);
        LogSocialEvent("Purchase", packID, transactionID, localPrice, localCurrencyCode);
    }

    public static void GA_LogRefund(string packID, string platform, string debugLogStr = "")
    {
        var p = Json.NewObject();
        p["packID"] = packID;
        if (firebaseInitialized) AnalyticsFile.LogEvent("Refund", p);
        LogSocialEvent("Refund", packID);
    }

    private static void LogSocialEvent(string name, string packID, string transactionID = "", double price = 0, string currency = "")
    {
        if (fbAnalyticsEnabled && FacebookService.IsInitialized())
        {
            AddDimensionParams();
            AddFBAnalyticsParam("fb_content_id", packID);
            AddFBAnalyticsParam("TransactionID", transactionID);
            // A refund passes no price, transaction or currency; 0 and empty texts are left out
            // rather than logged.
            if (price != 0) fbaParams[AnalyticsFile.ParamValue] = price;
            AddFBAnalyticsParam(AnalyticsFile.ParamCurrency, currency);
            AnalyticsFile.LogEvent("Facebook_" + name, fbaParams);
        }
        // Outside the condition, so that parameters gathered for an event that was not logged do
        // not slip into the next one. A new object also leaves the one just handed over untouched.
        fbaParams = Json.NewObject();
    }
}
