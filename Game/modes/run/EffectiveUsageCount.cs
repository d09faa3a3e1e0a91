namespace DuridaRuvir;

/// <summary>
/// How often the player has paid to go faster in these hours of play, wherever it was, and what that adds to the next price in diamonds.
/// A feature whose settings name no such prices shows nothing, adds nothing and is not counted.
/// </summary>
public sealed class EffectiveUsageCount : Component
{
    private Label lblEffCountDaily = null!;
    private int countD, cost;
    private int? countC;

    /// <param name="side">The end of the line that stands at the place given.</param>
    public static EffectiveUsageCount Build(Node at, Pivot side = Pivot.Left)
    {
        var row = at.Row(10, side, "SpeedUps");
        row.Icon("speed", 22, Palette.Fog);
        row.Text("effectiveUsageCount_title", 17, color: Palette.Fog);
        return row.Add<EffectiveUsageCount>(e =>
        {
            e.lblEffCountDaily = row.Heading("", 17, Palette.Chalk);
            row.Icon("info", 22, Palette.Fog).Clickable(nameof(OnBtnShowInfo));
        });
    }

    public bool IsEnabled() => Node.ActiveSelf;
    public int GetCost() => cost;

    /// <param name="currCount">Uses of the feature itself, for the details; null where nobody counts them.</param>
    public void UpdateUI(int? currCount, string featureKey) => UpdateUI(currCount, AppSettingsService.GetJsonNode(featureKey, false));

    public void UpdateUI(int? currCount, Json? jn)
    {
        cost = 0;
        var costs = jn?["EffectiveUsageCost"];
        bool counted = costs is { Count: > 0 };
        Node.SetActive(counted);
        if (!counted) return;
        (countC, countD) = (currCount, PlayerProgressService.Get()?.progressFastUsageCountDaily ?? 0);
        lblEffCountDaily.Text = LocNum(countD);
        cost = AppSettingsService.GetArrayVal(costs, countD, 0, bClampIndx: true);
    }

    /// <summary>A price in diamonds with what today's uses add. What is free stays free.</summary>
    public int WithSurcharge(int diamonds) => diamonds == 0 ? 0 : diamonds + cost;

    /// <summary>Counts a paid use into the day.</summary>
    public void CountUse()
    {
        if (IsEnabled()) PlayerProgressService.Get()?.OnProgressFastUsage();
    }

    private void OnBtnShowInfo()
    {
        if (PlayerProgressService.Get() is not { } progress) return;
        string here = countC is { } c ? Util.FormatUI(Loc("effectiveUsageCount_here"), LocNum(c)) + " " : "";
        DialogService.Get().ShowMessge(Loc("effectiveUsageCount_title"), here + Util.FormatUI(Loc("effectiveUsageCount_body"), "",
            LocNum(countD), UtilExt.ConvertSecondsToReadableTime(progress.secsPerGameDay),
            UtilExt.ConvertSecondsToReadableTime((int)progress.secsTillEndOfGameDay)), MessageBoxType.Cancel);
    }
}
