namespace DuridaRuvir;

/// <summary>The start of the game.</summary>
public sealed partial class Splash : Component;
