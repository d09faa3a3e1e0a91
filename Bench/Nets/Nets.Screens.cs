/*
 * Shows match screens and score panels with sample figures. Take passes on what was typed:
 * OpenScreen gets the name after "screen ", ShowScore which of the two scores is wanted. Both
 * write their figures first and open or show afterwards.
 */
using System.Reflection;

namespace DuridaRuvir;

// "screen NAME" opens one of the match's screens, with a score that nobody made.
public sealed partial class Nets
{
    private static readonly Type[] Screens = [typeof(EndOfOverScreen), typeof(EndOfInningsScreen), typeof(DRSScreen),
        typeof(FastForwardScreen), typeof(InningsPowerupLimitScreen), typeof(QuickMatchScreen), typeof(TournamentMatchScreen)];

    private static void OpenScreen(string name)
    {
        // The name must equal the type's name, capitals included; with any other, nothing happens.
        if (Array.Find(Screens, t => t.Name == name) is not { } type) return;
        (EndOfOverScreen.Runs, EndOfOverScreen.Wickets) = ([4, 0, 12, 7, 3, 9], [0, 2, 0, 1]);
        EndOfOverScreen.Innings = ("FI", "Bowling", "1  0  4  2  0  2");
        EndOfInningsScreen.Score = ("FI", 35, "SE", 36);
        DRSScreen.Reviews = (3, 1, 1);
        // Open is generic and the type is known only at run time, so the method is closed over it
        // by reflection.
        typeof(BaseScreen).GetMethod(nameof(BaseScreen.Open), BindingFlags.Public | BindingFlags.Static)!.MakeGenericMethod(type)
            .Invoke(null, [GameScreen.instance, null, null]);
    }

    private static void ShowScore(bool ofRun)
    {
        var hud = InPlay.Hud;
        (hud.lblRuns!.Text, hud.lblBalls!.Text) = ("35", "(24)");
        (hud.lbgLOScore1Runs!.Text, hud.lbgLOScore1Overs!.Text, hud.lbgLOScore1OversMax!.Text) = ("35/3", "4.1", "/ 5");
        (hud.lbgLOScore2!.Text, hud.lbgLOReq!.Text) = ("61/4", "27");
        // One flag drives both panels, so one shows and the other hides.
        hud.pnlHSModeScore!.Node.SetActive(ofRun);
        hud.pnlLOModeScore!.Node.SetActive(!ofRun);
        hud.ShowScore_HighScores(ofRun);
        hud.ShowScores_LOMatch(!ofRun);
        hud.ShowPracticeLabel(false);
        hud.ShowUndoDeliveryUI(true);
    }
}
