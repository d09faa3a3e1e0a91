namespace DuridaRuvir;

/// <summary>How near the batsman a ball comes down.</summary>
public enum eDeliveryLength { lFull = 0, lGood = 1, lShort = 2 }
