/*
 * Puts the current brand's picture on the stadium boards whenever a match starts. The picture is
 * kept between matches and fetched again only after a bundle has been reported as loaded.
 */
namespace DuridaRuvir;

// A sponsor's picture runs round the pitch in the countries and on the days that the settings name.
public sealed partial class Match
{
    /// <summary>
    /// True from the start, so the first match tries to fetch a picture without waiting for a
    /// report.
    /// </summary>
    private bool bUpdateBrandPlacements = true;
    private (string Brand, Texture Picture)? brandGround;

    void BrandPlacementService.Observer.BundleLoaded() => bUpdateBrandPlacements = true;

    private void SetupBrandPlacements()
    {
        // StartMatch still has the crowd to start after this, so a failure is logged and goes no
        // further.
        try
        {
            var brand = BrandPlacementService.GetNetworkBrandNameString();
            if (bUpdateBrandPlacements) TakeBrand(brand);
            // A picture kept for another brand is not shown; null goes to the boards then, as it
            // does with ads off.
            var shown = UserSettings.Ads && brandGround?.Brand == brand ? brandGround?.Picture : null;
            Globals.transGame.Find("Stadium")?.Broadcast("DressBoards", shown);
        }
        catch (Exception e)
        {
            UtilExt.GA_LogException("SetupBrandPlacements failed. exc: " + e.Message);
        }
    }

    private void TakeBrand(string brand)
    {
        // Cleared before the work, so a failed attempt is not repeated until the next
        // BundleLoaded.
        bUpdateBrandPlacements = false;
        UtilExt.GA_LogEvent("BrandPlacement", "Setup", brand, logToAWS: true, evCode: "bpSt");
        if (!BrandPlacementService.IsPlacementBundleAvailable()) return;
        brandGround?.Picture.Destroy();
        brandGround = null;
        BrandPlacementService.LoadAssetBundle();
        if (BrandPlacementService.InstantiateAssetFromBundle("Brand_Ground") is { } picture) brandGround = (brand, picture);
        BrandPlacementService.UnloadBundle();
    }
}
