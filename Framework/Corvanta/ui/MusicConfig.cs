namespace DuridaRuvir;

/// <summary>A music track and the countries where it is on from the start.</summary>
public sealed partial class MusicConfig
{
    public AudioClip? music { get; init; }
    public string countriesCSV { get; init; } = "";
    public int Indx { get; private set; }
    public bool Enabled { get; set; }
}
