namespace DuridaRuvir;

/// <summary>Starts the game.</summary>
public partial class Splash : Component
{
}
