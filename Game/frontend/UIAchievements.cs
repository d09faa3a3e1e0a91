namespace DuridaRuvir;

/// <summary>What there is to achieve in a mode.</summary>
public sealed partial class UIAchievements : BaseScreen
{
    public static void LoadAndShow(BaseScreen? scrBack, GameMode gm) => Open<UIAchievements>(scrBack);
}
