namespace DuridaRuvir;

/// <summary>Where a ball passes the stumps, as the bowler sees it.</summary>
public enum eDeliveryStumpAlignment { leftWide = 0, left = 1, center = 2, right = 3, rightWide = 4 }
