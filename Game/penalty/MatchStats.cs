namespace DuridaRuvir;


/// <summary>The match in progress of one tournament.</summary>
public sealed partial class MatchStats
{
    public string? VSCountryCode;
    public bool IsEndOfMatch() => false;
    public void OnLOMatchCompleted() { }
}
