namespace DuridaRuvir;

/// <summary>The player's numbers, by mode.</summary>
public sealed partial class UIStats : BaseScreen
{
    public static void LoadAndShow(BaseScreen? scrBack, GameMode gm) => Open<UIStats>(scrBack);
}
