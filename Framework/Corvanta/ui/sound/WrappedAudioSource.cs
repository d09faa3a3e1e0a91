namespace DuridaRuvir;

/// <summary>
/// One of the sources that effects take turns on. Its loudness is the sound's own,
/// times the fade, times the level that its player may move.
/// </summary>
public sealed class WrappedAudioSource
{
    private float volume = 1, fade = 1, fadePerSecond;

    internal WrappedAudioSource(AudioSource source) => audioSource = source;

    public AudioSource audioSource { get; }
    public AudioClip? clip => audioSource.Clip;
    /// <summary>For sounds that grow and shrink while they play, like the crowd.</summary>
    public float level { get; set; } = 1;

    public bool IsBusy() => audioSource.IsPlaying;
    public bool IsFadingOut() => fadePerSecond < 0;

    internal void Play(AudioClip aClip, float aVolume, float fadeInSecs)
    {
        audioSource.Stop();
        (audioSource.Clip, audioSource.Loop, volume, level) = (aClip, false, aVolume, 1);
        (fade, fadePerSecond) = fadeInSecs > 0 ? (0f, 1 / fadeInSecs) : (1, 0);
        Update(0);
        audioSource.Play();
    }

    public void Stop() => audioSource.Stop();

    /// <summary>Silent after that time, or at the clip's end if that comes first.</summary>
    public void FadeOut(float secs)
    {
        if (!IsBusy()) return;
        secs = Math.Min(secs, clip!.Length - audioSource.Position);
        if (secs <= 0) Stop();
        else fadePerSecond = -fade / secs;
    }

    internal void Update(float seconds)
    {
        fade = Math.Clamp(fade + fadePerSecond * seconds, 0, 1);
        if (fadePerSecond < 0 && fade == 0) Stop();
        if (fade == (fadePerSecond < 0 ? 0 : 1)) fadePerSecond = 0;
        audioSource.Volume = UserSettings.Sound ? (SoundManager.Get()?.masterVolume ?? 1) * volume * fade * level : 0;
    }
}
