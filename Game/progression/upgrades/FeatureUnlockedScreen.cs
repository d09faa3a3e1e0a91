namespace DuridaRuvir;

/// <summary>Announces a part of the game that has just opened. None does yet.</summary>
public sealed partial class FeatureUnlockedScreen : BaseScreen
{
    public static bool TryShow(BaseScreen screenToHide) => false;
}
