/*
 * Shows a row of gold, silver and bronze discs with their counts. Build makes the three in that
 * order, and UpdateUI hides those not won, or the whole row if there are none.
 */
namespace DuridaRuvir;

/// <summary>The medals of the week that were won in a mode. There are none where no leaderboards are.</summary>
public sealed class UIStatsMedals : Component
{
    private readonly Label[] counts = new Label[3];

    public static UIStatsMedals Build(Node at) => at.Row(22, Pivot.Left, "Medals").Add<UIStatsMedals>(m =>
    {
        for (int i = 0; i < 3; i++)
        {
            var medal = m.Node.Row(10, name: "Medal");
            var disc = medal.Fill(38, 38, UILeaderboards.MedalColors[i], 19);
            disc.Heading(LocNum(i + 1), 20, i == 2 ? Palette.Chalk : Palette.Ink).Aligned(TextAlign.Center, 38).At(0, 6);
            m.counts[i] = medal.Number("", 26, Palette.Chalk);
        }

        static string LocNum(int n) => Words.LocNum(n);
    });

    /// <summary>
    /// The result tells UIStatsPenaltyRun whether to leave room for the row; its figures then start
    /// at 434 instead of 374.
    /// </summary>
    public bool UpdateUI(int nGold, int nSilver, int nBronze)
    {
        int[] won = [nGold, nSilver, nBronze];
        for (int i = 0; i < 3; i++)
        {
            counts[i].Text = Words.LocNum(won[i]);
            counts[i].Node.Parent!.SetActive(won[i] > 0);
        }
        Node.SetActive(won.Sum() > 0);
        return won.Sum() > 0;
    }
}
