namespace DuridaRuvir;

/// <summary>Who stands behind the screens of a shoot-out, in the colours of the nations that play.</summary>
internal static class NationStage
{
    /// <summary>Shows the figures of a backdrop. The player's men come in the shirt of his nation; a rival gets that of his own.</summary>
    public static Node? Show(string name, string? rival = null)
    {
        Splash.ShowFigures("Backdrops/" + name);
        if (rival is not null && Splash.Figures?.Find("Rival") is { } other)
            CharacterBase.Dress(other, WorldCupModeConfig.Get().cpn.GetNationData(rival));
        return Splash.Figures;
    }
}
