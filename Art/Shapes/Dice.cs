namespace DuridaRuvir;

/// <summary>Scatters things the same way in every run, whatever the game rolls.</summary>
internal struct Dice(uint seed)
{
    private uint _s = seed;
    /// <summary>0 to 1.</summary>
    public float Next() => (_s = _s * 1664525 + 1013904223) / 4294967296f;
    public float Next(float from, float to) => from + (to - from) * Next();
}
