namespace DuridaRuvir;

/// <summary>
/// The crowd follows the kick: it murmurs, swells while the arrow swings, holds its breath before the foot meets the ball, and comes back
/// behind the roar or the groan. The levels belong to the clips of the background loop, whichever source plays them.
/// </summary>
public static class CrowdMix
{
    public const float Idle = 0.35f, Full = 1, Hush = 0.03f, After = 0.5f;

    /// <summary>A run begins, or a kick was called off.</summary>
    public static void Settle()
    {
        Fade(Murmur, (1, Idle));
        Fade(Rising, (0.2f, 0));
    }

    public static void ArrowStarts()
    {
        Fade(Murmur, (3, Full));
        Fade(Rising, (0, 1));
        if (Clips(Rising) is { Length: > 0 } clips) SoundManager.instance?.PlaySound(clips[Rng.Range(0, clips.Length)]);
    }

    public static void ArrowStops() => SoundList.StopCrowdMiscSound();

    /// <summary>The foot meets the ball in so many real seconds; half a second and more leaves time for the hush.</summary>
    public static void KickIn(float seconds)
    {
        float from = Math.Max(0, seconds - 0.5f);
        foreach (var clip in Clips(Murmur)) clip.Fade((from, clip.Level), (from + 0.2f, Hush));
        foreach (var clip in Clips(Rising)) clip.Fade((from, clip.Level), (from + 0.2f, 0));
    }

    /// <summary>Net, save, post or out.</summary>
    public static void Result() => Fade(Murmur, (1, After), (5, Idle));

    private const string Murmur = "sound/svCrowdBGLoops", Rising = "sound/Crowd-Swell";

    private static AudioClip[] Clips(string sound) => Resources.Load<AudioClip[]>(sound) ?? [];

    private static void Fade(string sound, params (float, float)[] points)
    {
        foreach (var clip in Clips(sound)) clip.Fade(points);
    }
}
