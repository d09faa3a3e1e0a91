namespace DuridaRuvir;

/// <summary>A loaded native advert. There never is one.</summary>
public abstract class BaseNativeAd;
