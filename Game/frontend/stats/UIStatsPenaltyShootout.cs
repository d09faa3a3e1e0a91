/*
 * Shows matches, goals and saves of a shoot-out mode for one cup length at a time. Open keeps the
 * stats of the mode and begins with the shortest length; a press on another tab goes through
 * OnChkVS. Both end in PopulateUI_VS, which picks the TournamentStats, marks the tab and restarts
 * the count-up. UpdateUI reads only that selection.
 */
namespace DuridaRuvir;

/// <summary>The figures of a shoot-out mode, by the length of its cups.</summary>
public sealed class UIStatsPenaltyShootout : StatsPage
{
    /// <summary>
    /// Five tabs of 60 at this step end at 4 * 67.5 + 60 = 330, flush with the column.
    /// </summary>
    private const float Left = 330, Width = 397, LengthStep = 67.5f;

    private readonly List<TabFace> lengths = [];
    private Label lblMat = null!, lblWon = null!, lblLost = null!, lblPerW = null!, lblPerL = null!;
    private StatsHead goalsHead = null!, savesHead = null!;
    private StatsGoal goals = null!, saves = null!;
    private GMMatchesStatsBase gmS = null!;
    private TournamentStats tS = null!;

    public static UIStatsPenaltyShootout Build(Node at) => at.Add("Shootout").Add<UIStatsPenaltyShootout>(p =>
    {
        var n = p.Node;
        n.Heading("statsKicksASide", 20).At(40, 172);
        var tabs = n.Group("Lengths").At(40, 208);
        for (int i = 0; i < 5; i++)
        {
            var tab = tabs.Tab("", null, nameof(OnChkVS), 60, 48, centered: true);
            tab.Node.Name = $"PS{3 + 2 * i:00}";
            tab.Button.Content().Heading("", 19).Raw(LocNum(3 + 2 * i));
            // Tabs stand for 3, 5, 7, 9 and 11 kicks, so the five enum values from
            // PenaltyShootout03 on must be consecutive and in that order.
            tab.Button.UserData = (SubGameMode)((int)SubGameMode.PenaltyShootout03 + i);
            p.lengths.Add(tab);
        }
        n.Heading("statsMatches", 20).At(40, 284);
        p.lblMat = n.Number("", 110).At(40, 316);
        (p.lblMat.Overflow, p.lblMat.Width) = (Overflow.Shrink, Left);
        (p.lblWon, p.lblPerW) = Row("statsWon", 456);
        (p.lblLost, p.lblPerL) = Row("statsLost", 508);
        (p.goalsHead, p.goals) = Goal(430);
        (p.savesHead, p.saves) = Goal(430 + Width + 16);

        (Label, Label) Row(string name, float y)
        {
            var words = n.Text(name, 19).At(40, y + 12);
            (words.Overflow, words.Width) = (Overflow.Shrink, 110);
            if (name == "statsWon") n.Line(Left, 2, Palette.Blue.WithAlpha(0.6f)).At(40, y + 50);
            var count = n.Number("", 30).Aligned(TextAlign.Right).At(40 + Left - 100, y + 10);
            (count.Overflow, count.Width) = (Overflow.Shrink, 112);
            return (count, n.Heading("", 20).Aligned(TextAlign.Right).At(40 + Left, y + 13));
        }

        (StatsHead, StatsGoal) Goal(float x) =>
            (StatsHead.Build(n, Width, 50).At(x, 208), StatsGoal.Build(n, Width, 424).At(x, 250));
    });

    public bool Open(GMMatchesStatsBase of)
    {
        gmS = of;
        // Any length counts, not just the one opened first: a player with matches only at 5 kicks
        // still gets the page, with zeros at 3.
        bool played = of.GetTotalStat2() > 0 || of.Tournaments.Any(static t => t.TotalPlayed > 0);
        return played ? PopulateUI_VS(SubGameMode.PenaltyShootout03) : Open(false);
    }

    /// <summary>Of the lengths only the one that is shown.</summary>
    public override void LeaveButtonsOut() => PlaceLengths(static t => t.Selected);

    private void PlaceLengths(Predicate<TabFace> isShown)
    {
        int n = 0;
        foreach (var tab in lengths)
        {
            tab.Node.SetActive(isShown(tab));
            // Only visible tabs take a place, so a single one moves to the left end.
            if (tab.Node.ActiveSelf) tab.At(n++ * LengthStep, 0);
        }
    }

    private void OnChkVS(Button tab)
    {
        // A press on the selected tab is left alone; otherwise the press that ends the count-up
        // would start it again.
        if (!tab.Node.Need<TabFace>().Selected) PopulateUI_VS((SubGameMode)tab.UserData!);
    }

    private bool PopulateUI_VS(SubGameMode sgm)
    {
        // Must be set before Open, which calls UpdateUI at once.
        tS = gmS.GetTournamentStats(sgm)!;
        // Brings back the tabs that LeaveButtonsOut hid for a picture.
        PlaceLengths(static _ => true);
        lengths.Find(t => (SubGameMode)t.Button.UserData! == sgm)!.Select();
        return Open(true);
    }

    /// <summary>
    /// The texts of the matches are set directly and not through SetLabel, so a zero stays visible
    /// here.
    /// </summary>
    protected override void UpdateUI()
    {
        goalsHead.Show(tS.GetTotalGoals(), "statsGoalsFrom", tS.GetTotalKicks(), Part);
        savesHead.Show(tS.GetTotalSaves(), "statsSavesFrom", tS.GetTotalKeeps(), Part);
        goals.Show(0, tS.GetTotalGoals(), tS.GetTotalKicks(), Part);
        saves.Show(0, tS.GetTotalSaves(), tS.GetTotalKeeps(), Part);
        (lblMat.Text, lblWon.Text, lblLost.Text) = (Counted(tS.TotalPlayed), Counted(tS.TotalWon), Counted(tS.TotalLost));
        (lblPerW.Text, lblPerL.Text) = (Share(tS.TotalWon), Share(tS.TotalLost));

        // Unlike OneDecimal, this format prints a zero: no wins read "0%", and 7 of 12 ends at
        // "58.3%", with the decimal sign left to LocNum.
        string Share(int n) => LocNum(Util.FormatUI("{0:0.#}", Percent(n, tS.TotalPlayed) * Part)) + "%";
    }
}
