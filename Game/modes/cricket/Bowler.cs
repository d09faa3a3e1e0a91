namespace DuridaRuvir;

/// <summary>Throws the ball at the wicket.</summary>
public sealed partial class Bowler
{
    /// <summary>Curve of the fastest swing of a bowler who plays by himself.</summary>
    public static float[] eqAIMaxSwingSpeedF = [];
}
