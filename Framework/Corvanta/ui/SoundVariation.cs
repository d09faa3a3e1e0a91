namespace DuridaRuvir;

/// <summary>A sound by name: one of its clips is picked each time.</summary>
public sealed class SoundVariation
{
    public string name { get; init; } = "";
    public List<AudioClip?> clips { get; init; } = [];
    public float vol { get; init; } = 1;
}
