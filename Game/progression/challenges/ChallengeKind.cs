namespace DuridaRuvir;

/// <summary>Where the game stands with a kick.</summary>
/// <param name="Score">Of the run; 0 in a shoot-out.</param>
/// <param name="Kicks">The same.</param>
/// <param name="WonOver">The kick won a shoot-out over so many kicks a side; 0 if not.</param>
public readonly record struct Standing(int Score, int Kicks, int WonOver);

/// <summary>One kind of daily challenge: a row of <see cref="All"/>.</summary>
/// <param name="Type">Its name in the settings and in what the player has.</param>
/// <param name="Icon">What a step is stamped with.</param>
/// <param name="Words">
/// Key of what is to be done: {0} stands for how often, or for the score, {1} for the kicks a side. Achievements that count the same have
/// the same words.
/// </param>
/// <param name="Counts">Whether a kick was a step.</param>
public sealed record ChallengeKind(eChallengeType Type, string Icon, string Words, Func<SettledKick, Standing, bool> Counts)
{
    /// <summary>The words for keeping goal, where they differ.</summary>
    public string? WordsKeeping { get; init; }
    /// <summary>The score that a run has to reach; 0 where any will do.</summary>
    public int Score { get; init; }
    /// <summary>The length of the shoot-outs to win; 0 where none has to be won.</summary>
    public int KicksASide { get; init; }

    public static readonly ChallengeKind[] All =
    [
        Run(eChallengeType.HS25, 25), Run(eChallengeType.HS50, 50), Run(eChallengeType.HS100, 100), Run(eChallengeType.HS200, 200),
        Run(eChallengeType.HS300, 300), Run(eChallengeType.HS500, 500), Run(eChallengeType.HS800, 800), Run(eChallengeType.HS1000, 1000),
        Run(eChallengeType.HS1200, 1200),
        new(eChallengeType.Goals, "ball", "achGoldenBootDesc", static (kick, _) => kick.Success),
        new(eChallengeType.Kicks, "kick", "achPersistenceDesc", static (_, _) => true),
        new(eChallengeType.LeftGoals, "ball", "achLeftGoalsDesc", Into(GoalRegion.Left)),
        new(eChallengeType.CenterGoals, "ball", "achCenterGoalsDesc", Into(GoalRegion.Center)),
        new(eChallengeType.RightGoals, "ball", "achRightGoalsDesc", Into(GoalRegion.Right)),
        new(eChallengeType.LuckyLuke, "star", "achLuckyLukeDesc", static (kick, _) => kick.WasLucky)
        {
            WordsKeeping = "achPnSvLuckyLukeDesc",
        },
        new(eChallengeType.Perfectionist, "star", "achPerfectionistDesc", static (kick, _) => kick.WasSure)
        {
            WordsKeeping = "achPnSvPerfectionistDesc",
        },
        Perfect(eChallengeType.Perfect25, 25), Perfect(eChallengeType.Perfect50, 50), Perfect(eChallengeType.Perfect100, 100),
        new(eChallengeType.Saves, "glove", "achPnSvGoldenGloveDesc", static (kick, _) => kick.Success),
        new(eChallengeType.Keeps, "glove", "achPnSvPersistenceDesc", static (_, _) => true),
        new(eChallengeType.LeftSaves, "glove", "achPnSvLeftSavesDesc", Into(GoalRegion.Left)),
        new(eChallengeType.CenterSaves, "glove", "achPnSvCenterSavesDesc", Into(GoalRegion.Center)),
        new(eChallengeType.RightSaves, "glove", "achPnSvRightSavesDesc", Into(GoalRegion.Right)),
        Win(eChallengeType.TMPS03Win, 3), Win(eChallengeType.TMPS05Win, 5), Win(eChallengeType.TMPS07Win, 7),
        Win(eChallengeType.TMPS09Win, 9), Win(eChallengeType.TMPS11Win, 11),
    ];

    public static ChallengeKind Of(eChallengeType type) => Array.Find(All, k => k.Type == type)!;

    private static Func<SettledKick, Standing, bool> Into(GoalRegion region) => (kick, _) => kick.Success && kick.Region == region;

    private static ChallengeKind Run(eChallengeType type, int score) =>
        new(type, "ball", "dcDescHSN", (kick, now) => kick.Success && now.Score == score) { Score = score };

    /// <summary>Without a miss.</summary>
    private static ChallengeKind Perfect(eChallengeType type, int score) =>
        new(type, "ball", $"ach{type}Desc", (kick, now) => kick.Success && now.Score == score && now.Kicks == score)
        {
            WordsKeeping = $"achPnSv{type}Desc",
        };

    private static ChallengeKind Win(eChallengeType type, int kicksASide) =>
        new(type, "trophy", "dcDescTMPSNWin", (_, now) => now.WonOver == kicksASide) { KicksASide = kicksASide };
}
