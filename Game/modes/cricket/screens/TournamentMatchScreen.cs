namespace DuridaRuvir;

/// <summary>Before a match of a tournament: against whom, and how strong the player is.</summary>
public sealed class TournamentMatchScreen : MatchUpScreen
{
    [Scene("TournamentMatchScreen")]
    private static void Layout(Scene scene) => LayOut<TournamentMatchScreen>(scene, "Tournament match");
}
