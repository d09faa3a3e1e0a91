namespace DuridaRuvir;

/// <summary>How the game works, and answers to common questions.</summary>
public sealed partial class UIInfo : BaseScreen;
