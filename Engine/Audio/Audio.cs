namespace DuridaRuvir;

/// <summary>Sound in memory: 16-bit, mono or stereo. A clip may still be in the making; it then plays from where it would be by now once ready.</summary>
public sealed class AudioClip
{
    public required string Name { get; init; }
    public int SampleRate { get; init; } = 48000;
    public int Channels { get; init; } = 1;
    /// <summary>Interleaved; null until it is ready.</summary>
    public volatile short[]? Samples;
    /// <summary>Known before the samples are.</summary>
    public required float Length { get; init; }
}

/// <summary>Plays one clip at a time. The mixer has one music source and up to 16 effects; the quietest effect gives way.</summary>
public sealed partial class AudioSource : Component
{
    public AudioClip? Clip { get; set; }
    public float Volume { get; set; } = 1;
    public float Pitch { get; set; } = 1;
    public bool Loop { get; set; }
    public bool IsMusic { get; set; }
    public partial bool IsPlaying { get; }
    /// <summary>Seconds into the clip.</summary>
    public partial float Position { get; set; }
    public partial void Play();
    public partial void Pause();
    public partial void Resume();
    public partial void Stop();
}

/// <summary>Mixes all sources; the desktop's sound device pulls from it on a thread of its own. No sound card is not an error.</summary>
public static partial class Audio
{
    public const int SampleRate = 48000;
    /// <summary>Everything, 0 to 1.</summary>
    public static float MasterVolume { get; set; } = 1;
    /// <summary>Fills interleaved stereo, -1 to 1. Called from the device's thread; also by tests.</summary>
    public static partial void Mix(Span<float> stereo);
}
