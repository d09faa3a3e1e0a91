namespace DuridaRuvir;

public sealed partial class MatchResultScreen : BaseScreen
{
    /// <summary>Lowest level of experience at which it may show an advert, after a win and after a defeat.</summary>
    public static int AdMinLevelWin, AdMinLevelLoss;
}
