namespace DuridaRuvir;

/// <summary>What the advert networks need to know; nothing, as none is used.</summary>
public sealed class AdsSericeConfig;
