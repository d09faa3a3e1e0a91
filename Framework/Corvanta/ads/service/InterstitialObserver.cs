namespace DuridaRuvir;

/// <summary>Hears how a full-screen native advert goes.</summary>
public interface InterstitialObserver
{
    void OnLoadFail() { }
    void OnLoaded() { }
    void OnClosed(bool bImpressionLogged) { }
    void OnViewed() { }
}
