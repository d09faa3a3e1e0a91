namespace DuridaRuvir;

/// <summary>Chooses a mode.</summary>
public sealed partial class GameModeSelectScreen : BaseScreen;
