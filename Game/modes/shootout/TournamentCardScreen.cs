/*
 * Shows how far the current tournament has got and leads on to its next match. LoadAndShow stores
 * the tournament in TournamentFlow before opening, because Show and UpdateUI read it back through
 * s_TourStats instead of taking a parameter. Play passes the same tournament to PreGameScreen with
 * this screen as the one to return to.
 */
namespace DuridaRuvir;

/// <summary>How far a tournament is: the cup, the next opponent, and a dot for each of its ninety matches.</summary>
public sealed partial class TournamentCardScreen : BaseScreen
{
    /// <summary>
    /// Read afresh on each use; while a match is on, TournamentFlow answers with that match's
    /// tournament and not the one stored last.
    /// </summary>
    private static TournamentStats s_TourStats => TournamentFlow.Tournament;

    public static void LoadAndShow(TournamentStats tS, BaseScreen? scrBack, BaseScreen? scrClose)
    {
        TournamentFlow.Tournament = tS;
        Open<TournamentCardScreen>(scrBack, scrClose);
    }

    public override void Show()
    {
        if (NationStage.Show("cup")?.Find("Cup") is { } cup) cup.LocalScale = Vector3.One * CardData.Of(s_TourStats).Cup;
        UpdateUI();
        base.Show();
    }

    protected override void OnShown() => PreGameScreen.LoadAsync();

    public override void UpdateUI()
    {
        var ladder = s_TourStats.ladder;
        int won = ladder.Won;
        lblCardTitle.textLoc = Loc(CardData.Of(s_TourStats).Title);
        flagMe.Name = "flag/" + Globals.PlayerCountry();
        texPlayerPic.UpdateUI();
        flagVs.Name = "flag/" + ladder.Next.countryCode;
        // The game about to be played, so one more than those won: after 12 wins it reads 13.
        lblGameNum.textLoc = Util.FormatUI("{0} {1}", Loc("Game"), LocNum(won + 1));
        lblMatchNum.textLoc = Util.FormatUI(Loc("cardMatch"), LocNum(ladder.NextMatchNum), LocNum(NationLadder.WinsEach),
            Loc(WorldCupModeConfig.Get().cpn.GetCountryName(ladder.Next.countryCode), true, false));
        lblProgress.textLoc = Util.FormatUI(Loc("nOfMax"), LocNum(won), LocNum(NationLadder.Matches));
        goNumbers.SetActive(!ladder.IsWon);
        goCompleted.SetActive(ladder.IsWon);
        // CompareTo gives -1 for a won match, 0 for the next one and 1 for those still to come.
        // With 3 won, dots 0 to 2 are behind, dot 3 is current.
        for (int i = 0; i < dots.Count; i++) ShowDot(dots[i], i.CompareTo(won));
    }

    private void OnBtnPlay() => GoTo(() => PreGameScreen.LoadAndShow(s_TourStats, this, null));
    private void OnBtnBack() => Hide(true);
    private void OnBtnClose() => Hide(false, true);
}
