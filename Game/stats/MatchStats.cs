namespace DuridaRuvir;

/// <summary>The match in progress of one tournament.</summary>
public sealed partial class MatchStats
{
    public string? VSCountryCode;
    /// <summary>What the match brought in and cost besides goals.</summary>
    public int adScore, hcDebitted, hcCreditted;
    public float iapSpend;
    public bool IsEndOfMatch() => false;
    public void OnLOMatchCompleted() { }
}
