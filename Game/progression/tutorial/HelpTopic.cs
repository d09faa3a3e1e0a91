namespace DuridaRuvir;

/// <summary>What can be asked about the display of a match: the question marks there and the help in the menus tell the same.</summary>
/// <param name="Picture">Template of its moving picture.</param>
public sealed record HelpTopic(string Title, string Text, string Picture)
{
    public static readonly HelpTopic
        Score = new("Score", "cshScore", "Help/score"),
        Speed = new("Speed", "cshSpeed", "Help/speed"),
        Rewards = new("Rewards ahead", "cshRewards", "Help/rewards"),
        /// <summary>In goal it has another title.</summary>
        Chance = new("Aim", "cshChance", "Help/chance"),
        Ring = new("The ring", "cshRing", "Help/ring"),
        Star = new("The star", "cshStar", "Help/star"),
        Cells = new("Cells that pay", "cshCells", "Help/cells");

    public static readonly HelpTopic[] All = [Score, Speed, Rewards, Chance, Ring, Star, Cells];

    /// <summary>The question mark beside a piece of the display.</summary>
    public CSHButton Mark(Node at, Node piece, float x, float y) => CSHButton.Build(at, piece, x, y, Title, Text, Picture);
}
