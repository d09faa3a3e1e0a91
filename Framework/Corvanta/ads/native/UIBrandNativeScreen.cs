namespace DuridaRuvir;

/// <summary>One card that fills the screen. It never opens.</summary>
public static class UIBrandNativeScreen
{
    public static void LoadAndShow(BaseScreen? scrBack, BaseNativeAd adToShow) { }
}
