namespace DuridaRuvir;

/// <summary>Chooses the tournament of a shoot-out mode.</summary>
public sealed partial class TournamentSelectScreen : BaseScreen
{
    public static void LoadAndShow(GameMode gm, BaseScreen? scrBack, BaseScreen? scrClose) => Open<TournamentSelectScreen>(scrBack, scrClose);
}
