namespace DuridaRuvir;

/// <summary>The challenges of the day of one mode.</summary>
public sealed partial class DailyChallengeScreen : BaseScreen
{
    public static void LoadAndShow(BaseScreen? scrBack, GameMode gm) => Open<DailyChallengeScreen>(scrBack);
}
