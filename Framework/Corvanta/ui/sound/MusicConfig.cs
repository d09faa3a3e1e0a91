namespace DuridaRuvir;

/// <summary>A music track. It is on from the start in the countries it names, and wherever the player switched it on.</summary>
public sealed class MusicConfig
{
    public const string Everywhere = "*";

    private bool bEnabled;

    /// <summary>Name of its sound.</summary>
    public string track { get; init; } = "";
    public AudioClip? music => Resources.Load<AudioClip>($"sound/{track}-1");
    /// <summary>Country codes, or <see cref="Everywhere"/>.</summary>
    public string countriesCSV { get; init; } = Everywhere;
    public int Indx { get; private set; }

    public bool Enabled
    {
        get => bEnabled;
        set
        {
            if (bEnabled == value) return;
            bEnabled = value;
            Prefs.SetInt(GetKey(), value ? 1 : 0);
        }
    }

    internal void Init(int indx, string deviceCC)
    {
        Indx = indx;
        bEnabled = Prefs.Has(GetKey()) ? Prefs.GetInt(GetKey(), 0) != 0 : IsFor(deviceCC);
    }

    internal bool IsFor(string deviceCC) => countriesCSV == Everywhere || countriesCSV.Contains(deviceCC);
    private string GetKey() => "MusicConfig." + Indx.ToString(CultureInfo.InvariantCulture);
}
