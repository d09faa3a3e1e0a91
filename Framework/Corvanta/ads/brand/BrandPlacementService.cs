namespace DuridaRuvir;

/// <summary>Scenery of a brand, chosen by country. There is no brand.</summary>
public sealed class BrandPlacementService : Service<BrandPlacementService, BrandPlacementService.Observer>
{
    public interface Observer
    {
        void BundleLoaded() { }
        void StreamFromCacheDone(bool success) { }
    }

    public static string GetNetworkBrandNameString() => "";
    public static bool IsPlacementBundleAvailable() => false;
    public static void LoadAssetBundle() { }
    public static void UnloadBundle() { }
    public static Node? InstantiateAssetFromBundle(string name) => null;
    public static void OnCountrySelected() { }
    public static void OnMenu() { }
}
