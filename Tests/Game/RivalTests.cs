using System.Text.RegularExpressions;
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

    /// <param name="rows">"1 Anna 30, 2 Bert 20"; what stands between name and score does not count.</param>
    private static void Sees(string rows, string tab)
    {
        var texts = Opens(tab);
        foreach (var row in rows.Split(", "))
        {
            int last = row.LastIndexOf(' ');
            Assert.True(Regex.IsMatch(texts, $"{row[..last]} [^,]*{row[last..]}\\b"), $"'{row}' is not under {tab}: {texts}");
        }
    }

    [Fact]
    public void Friends_overtake_each_other()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        // Of a server of their own: whoever else signs in with this network is a friend too.
        using var online = new LocalOnline(Fresh.Folder());
        Computer.On(first, "Greta", static () =>
        {
            PlayerProgressService.Get()!.SetCountrySelection("SE, Sweden");
            Computer.SignsIn("Facebook");
            // Who has no score yet stands among the friends all the same.
            Assert.Matches("1? ?Greta .*–.* None of your friends", Opens("Friends"));
            Scores(120);
        }, online);
        Computer.On(second, "Hugo", static () =>
        {
            PlayerProgressService.Get()!.SetCountrySelection("FR, France");
            Scores(90);
            // What was played as a guest counts from the sign-in on.
            Computer.SignsIn("Facebook");
            IsSent();
            Sees("1 Greta 120, 2 Hugo 90", "This week");
            Sees("1 Greta 120, 2 Hugo 90", "Friends");
            Assert.DoesNotContain("Greta", Opens("France"), StringComparison.Ordinal);

            // She stands among the milestones of his next run.
            var stats = StatsService.Get()!.GetGMHSStats(Strike)!;
            stats.OnHSMatchHeadStart(118, 118);
            var passed = new List<Milestone>();
            stats.innStats.Stat1Add(2);
            stats.ProcessMilestoneReward(passed, out _);
            Assert.Contains(passed, static m => m is { type: eMilestoneType.Friend, runs: 120 });
            Assert.Contains(passed, static m => m is { type: eMilestoneType.TopWeekly, runs: 120, amount: 1 });
            stats.innStats.Reset();
            Scores(130);
            Sees("1 Hugo 130, 2 Greta 120", "All time");
        }, online);
        Computer.On(first, "Greta", static () =>
        {
            Sees("1 Hugo 130, 2 Greta 120", "This week");
            Sees("1 Greta 120", "Sweden");
        }, online);
    }
}
