namespace DuridaRuvir;

/// <summary>Marks the place where balls are chosen.</summary>
public sealed class BallSelectionHUD : Component;
