using DuridaRuvir;

namespace Tests;

/// <summary>Players on computers of their own, and the game's real server between them.</summary>
public class RivalTests
{
    private const GameMode Strike = GameMode.VuvodidOzavudUrovo;

    private static void Scores(int score, GameMode gm = Strike)
    {
        LeaderboardsService.Get()!.SubmitHighScore(gm, score, 25, $"25,{score - 25}", "", "", false);
        if (PlayerProgressService.IsSocialIdValid()) IsSent();
    }

    private static void IsSent()
    {
        Fresh.StepUntil(static () => !PlayerProgressService.IsAnyAwsOperationInProgress());
        Fresh.StepUntil(static () => !LeaderboardsService.Get()!.IsScorePendingSubmit(Strike));
        Fresh.StepUntil(static () => !PlayerProgressService.IsAnyAwsOperationInProgress());
    }

    private static string Opens(string tab)
    {
        // The present for the first sign-in.
        if (DialogService.Get().IsDialogActive()) Fresh.Play("press OK\nwait 0.5");
        if (!UILeaderboards.IsActive())
        {
            BaseScreen.CloseAllScreens();
            UILeaderboards.LoadAndShow(null, Strike);
        }
        Fresh.Play($"until Leaderboards\nwait 0.3\npress {tab}");
        Fresh.StepUntil(static () => !LeaderboardsService.IsFetchingOrSubmittingInProgress());
        Fresh.Steps(10);
        return string.Join(" ", UILeaderboards.instance!.Node.GetAllBelow<Label>().Where(static l => l.Node.ActiveInTree
            && l.Node.LossyScale.X > 0 && l.Text.Length > 0).Select(static l => l.Text));
    }

    [Fact]
    public void Friends_overtake_each_other()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        Computer.On(first, "Greta", static () =>
        {
            PlayerProgressService.Get()!.SetCountrySelection("SE, Sweden");
            Computer.SignsIn("Facebook");
            Scores(120);
        });
        Computer.On(second, "Hugo", static () =>
        {
            PlayerProgressService.Get()!.SetCountrySelection("FR, France");
            Scores(90);
            // What was played as a guest counts from the sign-in on.
            Computer.SignsIn("Facebook");
            IsSent();
            Assert.Matches("1 Greta .* 120 .*2 Hugo .* 90", Opens("This week"));
            Assert.Matches("1 Greta .* 120 .*2 Hugo .* 90", Opens("Friends"));
            Assert.DoesNotContain("Greta", Opens("France"), StringComparison.Ordinal);

            // She stands among the milestones of his next run.
            var stats = StatsService.Get()!.GetGMHSStats(Strike)!;
            stats.BuildMilestoneStack();
            var ahead = new List<Milestone>();
            Globals.gameMode = Strike;
            for (int i = 0; i < 118; i++) StatsService.Get()!.KickResult(true, GoalRegion.Left);
            stats.BuildMilestoneStack();
            stats.GetPendingMilestones(ahead);
            Assert.Contains(ahead, static m => m is { type: eMilestoneType.Friend, runs: 120 });
            Globals.gameMode = GameMode.None;
            Scores(130);
            Assert.Matches("1 Hugo .* 130 .*2 Greta .* 120", Opens("All time"));
        });
        Computer.On(first, "Greta", static () =>
        {
            Assert.Matches("1 Hugo .* 130 .*2 Greta .* 120", Opens("This week"));
            Assert.Matches("1 Greta .* 120", Opens("Sweden"));
        });
    }
}
