namespace DuridaRuvir;

/// <summary>Before a quick match: against whom, and how strong the player is.</summary>
public sealed class QuickMatchScreen : MatchUpScreen
{
    [Scene("QuickMatchScreen")]
    private static void Layout(Scene scene) => LayOut<QuickMatchScreen>(scene, "Quick match");
}
