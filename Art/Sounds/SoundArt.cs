namespace DuridaRuvir;

/// <summary>Every sound of the game, made from recipes.</summary>
public static partial class SoundArt
{
    public static void Register() { }
}
