/*
 * Chooses the sponsor by country and local day and stores its name and version in the preferences,
 * from which the address and the cache key are built. ComputeBundleName runs when new settings
 * arrive and when a country is selected: a changed choice drops the old bundle, and a download
 * starts unless this choice was already asked for. OnMenu only repeats a download that was put off
 * for want of a network.
 */
namespace DuridaRuvir;

// Who the sponsor is: rows of country, name, version, first and last day.
public sealed partial class BrandPlacementService
{
    private const string kStrActiveBrandName = "BrandPlacementService.ActiveBrandName",
        kStrActiveBrandVersion = "BrandPlacementService.ActiveBrandVersion", kStrSplashActive = "BrandPlacementService.SplashActive",
        KeyCached = "BrandPlacementService.Cached";

    public static string GetBrandName() => Prefs.GetText(kStrActiveBrandName);
    public static int GetBrandVersion() => Prefs.GetInt(kStrActiveBrandVersion, 1);
    public static bool SplashActive() => Prefs.GetInt(kStrSplashActive) == 1;
    /// <summary>Empty without a sponsor.</summary>
    public static string GetNetworkBrandNameString() => GetBrandName() is { Length: > 0 } brand ? "DR_" + brand : "";

    void PlayerProgressService.Observer.OnJsonUpdatedFromDataset(Json json)
    {
        ComputeBundleName();
        Prefs.SetInt(kStrSplashActive, AppSettingsService.GetIntVal("BrandPlacement.SplashActive", 1, false));
    }

    public static void OnCountrySelected() => Get()?.ComputeBundleName();

    public static void OnMenu()
    {
        if (Get() is { bRetryDownload: true } s && UtilExt.IsNetworkReachable() && UserSettings.Ads) s.Run(s.DownloadAssetBundle());
    }

    public void ComputeBundleName()
    {
        if (!UserSettings.Ads) return;
        try
        {
            var country = PlayerProgressService.Get()?.GetCodeForCountrySet();
            if (string.IsNullOrEmpty(country) || AppSettingsService.GetJsonArr("BrandPlacement.Countries", false) is not { } rows) return;
            var (name, version) = Choose(rows, country);
            bool isSame = (name, version) == (GetBrandName(), GetBrandVersion());
            // After a start the stored choice may be the same while nothing was loaded yet, so
            // wasAsked decides too. A failed download resets it, and the next call tries again.
            if (isSame && wasAsked) return;
            // Nobody else may show what the last one brought.
            if (!isSame) Forget();
            // An empty name is stored as well; GetBundleURL then gives no address.
            Prefs.SetText(kStrActiveBrandName, name);
            if (name.Length == 0) return;
            wasAsked = true;
            Prefs.SetInt(kStrActiveBrandVersion, version);
            Run(DownloadAssetBundle());
        }
        catch (Exception e) { UtilExt.GA_LogException(e); }
    }

    /// <summary>The bundle of the stored brand was asked for since the start.</summary>
    private bool wasAsked;

    /// <summary>The country's own sponsor goes before that of all; of several the last.</summary>
    private static (string, int) Choose(Json rows, string country)
    {
        // Year first, the date as one number orders like the calendar, and both end days are
        // included.
        int today = int.Parse(Util.ToString(Time.UtcNow.ToLocalTime(), "yyyyMMdd"), CultureInfo.InvariantCulture);
        (string Name, int Version) own = ("", 1), all = ("", 1);
        foreach (var row in rows.Items)
        {
            var code = row[0].AsText;
            // Rows of other countries are skipped before their numbers are parsed. A bad number in
            // a matching row throws; ComputeBundleName logs it and the stored sponsor stays.
            if (code != "__" && code != country || Number(3) > today || today > Number(4)) continue;
            if (code == "__") all = (row[1].AsText, Number(2));
            else own = (row[1].AsText, Number(2));

            int Number(int i) => int.Parse(row[i].AsText, CultureInfo.InvariantCulture);
        }
        // With rows for all naming A, then B, and an own row naming C, the result is C; without
        // the own row it is B.
        return own.Name.Length > 0 ? own : all;
    }
}
