namespace DuridaRuvir;

/// <summary>Helps a new batsman to time the shot.</summary>
public sealed partial class TimingHint
{
    /// <summary>Up to these scores and deliveries the hint and the help with the line are there.</summary>
    public static int timingHintUptoRuns = 45, timingHintUptoDeliveries = 6, alignAssistUptoRuns = 45;
}
