namespace DuridaRuvir;

/// <summary>What a challenge counts. The names are used in the settings and in the player's progress.</summary>
public enum eChallengeType
{
    /// <summary>The run's score comes so far.</summary>
    HS25, HS50, HS100, HS200, HS300, HS500, HS800, HS1000, HS1200,
    Goals, Kicks, LeftGoals, CenterGoals, RightGoals,
    /// <summary>Against the odds, and when it was sure.</summary>
    LuckyLuke, Perfectionist,
    /// <summary>So many without a miss.</summary>
    Perfect25, Perfect50, Perfect100,
    Saves, Keeps, LeftSaves, CenterSaves, RightSaves,
    /// <summary>Shoot-outs won over so many kicks.</summary>
    TMPS03Win, TMPS05Win, TMPS07Win, TMPS09Win, TMPS11Win,
}
