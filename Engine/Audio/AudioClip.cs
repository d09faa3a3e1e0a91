namespace DuridaRuvir;

/// <summary>
/// Sound in memory: 16-bit, mono or stereo. A clip may still be in the making; it then plays from where it would be by now once ready.
/// The game's are <c>Resources.Load&lt;AudioClip[]&gt;("sound/BallKick")</c>, all variations, and
/// <c>Resources.Load&lt;AudioClip&gt;("sound/BallKick-2")</c>, one.
/// </summary>
public sealed class AudioClip
{
    public required string Name { get; init; }
    public int SampleRate { get; init; } = 48000;
    public int Channels { get; init; } = 1;
    /// <summary>Interleaved; null until it is ready.</summary>
    public volatile short[]? Samples;
    /// <summary>Brings samples that are kept elsewhere until somebody hears the clip; null for all others.</summary>
    public Action? Bring;
    /// <summary>Known before the samples are.</summary>
    public required float Length { get; init; }

    /// <summary>Brings what is kept elsewhere, now.</summary>
    public void Fetch() => Interlocked.Exchange(ref Bring, null)?.Invoke();
}
