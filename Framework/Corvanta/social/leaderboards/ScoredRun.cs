namespace DuridaRuvir;

/// <summary>A score with the head start and the history of the same run; they never travel apart.</summary>
/// <param name="Trans">Its credits, oldest first, as numbers between commas.</param>
public readonly record struct ScoredRun(int Score, int HeadStart, string Trans)
{
    public static readonly ScoredRun None = new(0, 0, "");
}
