namespace DuridaRuvir;

/// <summary>So many percent more diamonds with every pack, until a moment in UTC.</summary>
public readonly record struct IAPHCPercentMoreOffer(int percentMore, DateTime expireAt);
