namespace DuridaRuvir;

/// <summary>How the letters of a language are drawn, where it asks for something else than the game's own face.</summary>
/// <param name="Font">A font of the system that takes the place of the game's; empty for none.</param>
public sealed record Lettering(string Font = "", bool Bold = false, bool Italic = false)
{
    public static Lettering Current { get; private set; } = new();

    /// <summary>Texts that are written from here on look so.</summary>
    public void Use() => Current = this;
}
