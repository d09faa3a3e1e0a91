namespace DuridaRuvir;

/// <summary>Who stands behind the screens of a shoot-out, in the colours of the nations that play.</summary>
internal static class NationStage
{
    /// <summary>Shows the figures of a backdrop and dresses them, each in the next of the nations and all further ones in the last.</summary>
    public static Node? Show(string name, params ReadOnlySpan<string> countries)
    {
        Splash.ShowFigures("Backdrops/" + name);
        if (!Splash.Figures.Exists()) return null;
        var stage = Splash.Figures;
        int player = 0;
        foreach (var n in stage.Children)
            if (n.Name == "Player" && countries.Length > 0)
                CharacterBase.Dress(n, WorldCupModeConfig.Get().cpn.GetNationData(countries[Math.Min(player++, countries.Length - 1)]));
        return stage;
    }
}
