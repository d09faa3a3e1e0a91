namespace DuridaRuvir;

/// <summary>The player's runs in goal.</summary>
public sealed class UIStatsPenaltySave : UIStatsPenaltyRun;
