namespace DuridaRuvir;

// What the settings say of a bowler who plays by himself.
public sealed partial class Bowler
{
    /// <summary>Curve of the fastest swing of a bowler who plays by himself.</summary>
    public static float[] eqAIMaxSwingSpeedF = [];

    /// <summary>Percent chance that he bowls so, or that his side plays so.</summary>
    public float probAINoball, probAIWide, probAITightenField, probAITightenBowling;

    public float ProbAINoBall { get => probAINoball; set => probAINoball = value; }
    public float ProbAIWide { get => probAIWide; set => probAIWide = value; }
    public float ProbAITightenField { get => probAITightenField; set => probAITightenField = value; }
    public float ProbAITightenBowling { get => probAITightenBowling; set => probAITightenBowling = value; }
    public void UpdateProbAI() { }
}
