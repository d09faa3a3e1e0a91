namespace DuridaRuvir;

/// <summary>Everything that runs beside the screens, in the order of its start.</summary>
public static class GameServices
{
    public static List<Action> All { get; } =
    [
        ServicesMediator.AnswerFramework,
        .. FrameworkServices.All,
        StatsService.Initialize,
        TutorialService.Initialize,
        ServicesMediator.Initialize,
        CoachesManager.Initialize,
        DailyChallengeService.Initialize,
        APMysteryBoxManager.Initialize,
        AddModes,
    ];

    /// <summary>At once, without a splash: for tests, benches and pictures.</summary>
    /// <param name="late">Further rows at the end of the list.</param>
    public static void Start(params Action[] late) => FrameworkServices.Start([.. All, .. late]);

    private static void AddModes()
    {
        foreach (var m in Modes.All)
        {
            LeaderboardsService.Get()?.AddGameModeLeaderboard(m.Id, bHasWeeklyLB: m.IsRun);
            AchievementsService.Get()?.AddGameModeAchievements(m.Id);
            DailyChallengeService.Get()?.AddGameModeChallenges(m.Id);
        }
    }
}
