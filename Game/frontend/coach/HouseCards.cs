namespace DuridaRuvir;

/// <summary>
/// What the coach has to say, the most useful first: what this player has not tried yet, then how to play better. The heading stands under
/// the key, the text under the key with "Text" behind it.
/// </summary>
public static class HouseCards
{
    private const string PrefHeard = "HouseCards.Heard";

    public sealed record Card(string Key, Func<bool>? Fits = null);

    public static IReadOnlyList<Card> All { get; } =
    [
        // What is there and was not used yet.
        new("chSave", static () => !HasPlayed("Save")),
        new("chStrike", static () => !HasPlayed("Strike")),
        new("chShootout", static () => !HasPlayed("Shoot-out")),
        new("chUpgrade", static () => ServicesMediator.Get()?.TotalUpgradesAvailableForStart() > 0),
        new("chMine", static () => UIShop.GetNotificationCount() > 0),
        new("chMedal", static () => AchievementsService.Get()?.GetTotalRewardsPendingClaim() > 0),
        new("chRelax", static () => !HasPlayed(Pace.Relax)),
        new("chTurbo", static () => !HasPlayed(Pace.Turbo)),
        new("chHeadStart", static () => TopScore >= 25),
        new("chChallenges", static () => Total >= 25),
        // How to play better.
        new("chCorners", static () => Strikes),
        new("chStar", static () => Strikes),
        new("chMiddle"),
        new("chKeeperRing", static () => Keeps),
        new("chKeeperWait", static () => Keeps),
        new("chPayingCells", static () => Total >= 10),
        new("chMilestones", static () => Modes.Current?.IsRun != false),
        new("chStamina"),
        new("chHelp"),
        new("chChests", static () => Total >= 50 && CommodityService.ChestOf(CommodityService.keyStrSC1)?.IsAtMaxLevel() == false),
        new("chBreath"),
        new("chSlow", static () => Total >= 25),
        new("chCoaches", static () => CoachesManager.Get()?.HasWorkForOneMore() == true && Total >= 100),
        new("chUndo", static () => HasPlayed("Shoot-out")),
    ];

    private static bool HasPlayed(string title) => HasPlayed(m => m.Title == title);
    private static bool HasPlayed(Pace pace) => HasPlayed(m => m.Pace == pace);
    private static bool HasPlayed(Func<Mode, bool> which) =>
        Modes.Playable.Any(m => which(m) && StatsService.Get()?.GetGMStats(m.Id)?.GetTotalStat2() > 0);

    private static int Total => ServicesMediator.GetTotalStat1();
    private static int TopScore => Modes.Playable.Max(static m => StatsService.Get()?.GetGMHSStats(m.Id)?.GetTopScore() ?? 0);
    private static bool Strikes => Modes.Current?.Side != Side.Keeps;
    private static bool Keeps => Modes.Current is { Side: not Side.Strikes };

    /// <summary>The first that fits and was not heard yet. When all that fit were heard, they begin anew.</summary>
    public static Card Next()
    {
        var heard = Prefs.GetText(PrefHeard).Split(',', StringSplitOptions.RemoveEmptyEntries).ToList();
        var fitting = All.Where(static c => c.Fits?.Invoke() != false).ToList();
        var next = fitting.Find(c => !heard.Contains(c.Key));
        if (next is null)
        {
            // Not the last one twice in a row.
            heard.RemoveAll(key => key != heard[^1] && fitting.Exists(c => c.Key == key));
            next = fitting.Find(c => !heard.Contains(c.Key)) ?? fitting[0];
            heard.Clear();
        }
        heard.Add(next.Key);
        Prefs.SetText(PrefHeard, string.Join(',', heard));
        return next;
    }
}
