namespace DuridaRuvir;

/// <summary>Diamonds, coins and stamina.</summary>
public enum eCurrency { HC = 0, SC1 = 1, Energy = 2 }
