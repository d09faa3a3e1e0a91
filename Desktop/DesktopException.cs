namespace DuridaRuvir;

/// <summary>Something the game cannot be played without is missing; the message is for the player.</summary>
internal sealed class DesktopException(string message) : Exception(message);
