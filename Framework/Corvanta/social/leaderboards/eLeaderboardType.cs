namespace DuridaRuvir;

/// <summary>The tabs of the leaderboards. Each has its name under "LB_" and its own.</summary>
public enum eLeaderboardType { Global = 0, Friends = 1, CurrWeek = 2, PrevWeek = 3, Country = 4, Private = 5 }
