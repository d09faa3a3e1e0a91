namespace DuridaRuvir;

/// <summary>Chooses between a run for the best score and practice, which is still to come.</summary>
public sealed partial class GameModeSelectScreen : BaseScreen
{
    private void OnBtnBack() => Hide(true);

    private void OnBtnHighScores()
    {
        Hide(false);
        MenuScreen.StartGameMode(GameMode.HighScore, SubGameMode.None);
    }

    private void OnBtnPractice() => MessageToast.Show(Loc("Coming Soon"));
}
