namespace DuridaRuvir;

/// <summary>The best scores of others.</summary>
public sealed partial class UILeaderboards : BaseScreen
{
    public static void LoadAndShow(BaseScreen? scrBack, GameMode gm) => Open<UILeaderboards>(scrBack);
}
