/*
 * Celebrates a won tournament and then hands it to Match, which carries on from there. LoadAndShow
 * stores the tournament before opening, as Show reads it for the message.
 */
namespace DuridaRuvir;

/// <summary>A tournament is won: the team lifts the cup.</summary>
public sealed partial class TournamentWinScreen : BaseScreen
{
    private static TournamentStats s_TourStats => TournamentFlow.Tournament;

    public static void LoadAndShow(TournamentStats tS)
    {
        TournamentFlow.Tournament = tS;
        Open<TournamentWinScreen>(null);
    }

    public override void Show()
    {
        string own = Globals.PlayerCountry();
        NationStage.Show("champion");
        flagMe.Name = "flag/" + own;
        texPlayerPic.UpdateUI();
        lblWinMsg.textLoc = Loc(CardData.Of(s_TourStats).WinMsg);
        base.Show();
        // Restarted after base.Show, so the word falls in again on each visit.
        word.Restart();
        SoundList.PlaySoundGoodStrikeCheer();
        SoundList.PlaySoundVariation("CupWon");
    }

    /// <summary>
    /// Ends the cup sound that Show started.
    /// </summary>
    protected override void OnHidden() => SoundList.FadeOut("CupWon", 0.6f);

    /// <summary>Nobody leaves a party by accident.</summary>
    protected override void OnBack() { }

    private void OnBtnContinue()
    {
        Hide(false);
        Match.ContinueFromTournamentWin(s_TourStats);
    }
}
