namespace DuridaRuvir;

/// <summary>On which side of him a fielder took the ball.</summary>
public enum eFieldedSide { None = 0, Left = 1, Right = 2, Front = 3 }
