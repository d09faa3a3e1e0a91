namespace DuridaRuvir;

/// <summary>
/// Sound in memory: 16-bit, mono or stereo. A clip may still be in the making; it then plays from where it would be by now once ready.
/// The game's are <c>Resources.Load&lt;AudioClip[]&gt;("sound/BallKick")</c>, all variations, and <c>Resources.Load&lt;AudioClip&gt;("sound/BallKick-2")</c>, one.
/// </summary>
public sealed class AudioClip
{
    public required string Name { get; init; }
    public int SampleRate { get; init; } = 48000;
    public int Channels { get; init; } = 1;
    /// <summary>Interleaved; null until it is ready.</summary>
    public volatile short[]? Samples;
    /// <summary>Known before the samples are.</summary>
    public required float Length { get; init; }

    private sealed record Course(double Since, float From, (float Seconds, float Level)[] Points);
    private volatile Course? _course;

    /// <summary>
    /// Scales whatever plays this clip, beside the sources' own volumes: from the present level in straight lines through these points,
    /// each so many seconds from now.
    /// </summary>
    public void Fade(params (float Seconds, float Level)[] points) => _course = new Course(Audio.Clock, Level, points);

    /// <summary>Where <see cref="Fade"/> has got to; 1 without one.</summary>
    public float Level
    {
        get
        {
            if (_course is not { } course) return 1;
            float now = (float)(Audio.Clock - course.Since), at = 0, level = course.From;
            foreach (var (seconds, next) in course.Points)
            {
                if (now < seconds) return level + (next - level) * (now - at) / (seconds - at);
                (at, level) = (seconds, next);
            }
            return level;
        }
    }
}
