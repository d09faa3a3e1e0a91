namespace DuridaRuvir;

/// <summary>What the meter says of a press.</summary>
public enum eTimingStatus { TooEarly = 0, Early = 1, EarlyAssisted = 2, Perfect = 3, Late = 4 }
