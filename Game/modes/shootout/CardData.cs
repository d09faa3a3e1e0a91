namespace DuridaRuvir;

/// <summary>What a tournament is called, what its winner is told, and how large its cup is.</summary>
public sealed record CardData(string Title, string WinMsg, float Cup)
{
    /// <summary>By tournament.</summary>
    private static readonly CardData[] cards =
    [
        new("Three-kick cup", "winThree", 0.72f), new("Five-kick cup", "winFive", 0.79f), new("Seven-kick cup", "winSeven", 0.86f),
        new("Nine-kick cup", "winNine", 0.93f), new("Eleven-kick cup", "winEleven", 1),
    ];

    public static CardData Of(TournamentStats t) => cards[(int)t.sgm - 1];
}
