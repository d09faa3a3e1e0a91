namespace DuridaRuvir;

/// <summary>Scenery of a brand, chosen by country. There is no brand.</summary>
public static class BrandPlacementService
{
    public interface Observer
    {
        void BundleLoaded() { }
        void StreamFromCacheDone(bool success) { }
    }

    public static void Initialize(string downloadBasePath, Observer? o = null) { }
    public static void AddObserver(Observer o) { }
    public static void RemoveObserver(Observer o) { }
    public static string GetNetworkBrandNameString() => "";
    public static bool IsPlacementBundleAvailable() => false;
    public static void LoadAssetBundle() { }
    public static void UnloadBundle() { }
    public static Node? InstantiateAssetFromBundle(string name) => null;
    public static void OnCountrySelected() { }
    public static void OnMenu() { }
}
