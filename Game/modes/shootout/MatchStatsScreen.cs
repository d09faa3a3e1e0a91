namespace DuridaRuvir;

/// <summary>
/// Both sides of the match beside each other: goals and saves, and where in the goal. The side that kicked first stands at the left.
/// </summary>
public sealed partial class MatchStatsScreen : BaseScreen
{
    public override void Show()
    {
        UpdateUI();
        base.Show();
    }

    public override void UpdateUI()
    {
        var match = TournamentFlow.Match;
        string own = Globals.PlayerCountry(), rival = match.VSCountryCode;
        bool playerIsA = match.IsPlayerBattingFirst();
        left.Show(playerIsA ? own : rival, match.statsShootout.teamShootoutStatsA);
        right.Show(playerIsA ? rival : own, match.statsShootout.teamShootoutStatsB);
    }

    private void OnBtnBack() => Hide(true);
}
