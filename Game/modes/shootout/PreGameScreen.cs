namespace DuridaRuvir;

/// <summary>The two sides before a shoot-out.</summary>
public sealed partial class PreGameScreen : BaseScreen;
