namespace DuridaRuvir;

/// <summary>Sets of balls for a bowler who plays by himself.</summary>
public enum eDeliverySetType { Easy = 0, Medium = 1, Hard = 2, count = 3 }
