namespace DuridaRuvir;

/// <summary>Leads the batsman through a delivery.</summary>
public sealed partial class BattingController
{
    /// <summary>No shot while the bowler still holds the ball.</summary>
    public static bool bNoStrikeWithBallInHand = true;
}
