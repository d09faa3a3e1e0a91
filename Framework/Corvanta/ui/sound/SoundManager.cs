/*
 * Plays effects on a fixed pool of sources and music on one of its own. PlaySound takes an idle
 * source, starts the clip there and has MuffleMusic lower the music for the clip's length. Update
 * then moves the fades of busy sources and the state of the music on by unscaled time, so they run
 * on while game time stands still. Wake makes the sources, so it comes before all of this.
 */
namespace DuridaRuvir;

/// <summary>Plays every effect and the music, as the player's two switches allow.</summary>
public sealed partial class SoundManager : Component
{
    private const int maxSndSources = 16;

    public static SoundManager? instance { get; private set; }
    public static SoundManager? Get() => instance;

    private readonly List<WrappedAudioSource> audioSources = new(maxSndSources);
    private bool bLoggedMaxSrcsUsed;

    public float masterVolume { get; set; } = 1;

    [Startup]
    private static void Start() => Scenes.Persistent.Add("SoundManager", n => n.Add<SoundManager>(SetTracks));

    protected override void Wake()
    {
        // A second manager gets no sources, and its Update does nothing.
        if (instance.Exists()) return;
        instance = this;
        for (int i = 0; i < maxSndSources; i++)
            audioSources.Add(new WrappedAudioSource(Node.Add("sndSrc" + i).Add<AudioSource>()));
        audioSrc = Node.Add<AudioSource>(static a => a.IsMusic = true);
    }

    protected override void WhenDestroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void Update()
    {
        // A frame of more than a second is skipped whole, so a fade does not jump to its end after
        // a stall.
        if (instance != this || Time.UnscaledDeltaTime > 1) return;
        foreach (var src in audioSources)
            if (src.IsBusy()) src.Update(Time.UnscaledDeltaTime);
        UpdateMusicState(Time.UnscaledDeltaTime);
    }

    /// <summary>Plays a clip once; the music makes room for it. With all sources in use, all give way.</summary>
    public WrappedAudioSource? PlaySound(AudioClip? aClip, float volume = 1, float fadeInSecs = 0)
    {
        if (aClip is null || !UserSettings.Sound) return null;
        var src = audioSources.Find(static s => !s.IsBusy());
        if (src is null)
        {
            if (!bLoggedMaxSrcsUsed)
                UtilExt.GA_LogExceptionFormat("Max audio sources used. Stopping all to play this clip:{0} | Currently Playing Clips: {1}",
                    false, aClip.Name, string.Join(", ", audioSources.Select(static s => s.clip!.Name)));
            bLoggedMaxSrcsUsed = true;
            foreach (var s in audioSources) s.Stop();
            src = audioSources[0];
        }
        src.Play(aClip, volume, fadeInSecs);
        // A short clip does not cut down a hold that has longer to run.
        MuffleMusic(aClip.Length);
        return src;
    }

    /// <summary>One clip of the sound, picked at random.</summary>
    public WrappedAudioSource? PlaySoundVaraition(SoundVariation? sv, float volume = 1, float fadeInSecs = 0) =>
        sv is null ? null : PlaySound(sv.GetClip(), sv.vol * volume, fadeInSecs);

    /// <summary>A sound that fades out no longer counts.</summary>
    public bool IsSoundVariationPlaying(SoundVariation? sv)
    {
        // Compares clips, not names: two variations that share a clip both count as playing.
        foreach (var s in audioSources)
            if (s.IsBusy() && !s.IsFadingOut() && sv?.clips.Contains(s.clip) == true) return true;
        return false;
    }

    public void StopSoundVariation(SoundVariation? sv, float fadeOutSecs = 0)
    {
        foreach (var s in audioSources)
            if (s.IsBusy() && sv?.clips.Contains(s.clip) == true) s.FadeOut(fadeOutSecs);
    }

    /// <summary>
    /// Calls multiply: 0.5 twice leaves a quarter. Busy sources take the new value at their next
    /// Update.
    /// </summary>
    public void ScaleMasterVolumeAndActiveSources(float scale) => masterVolume *= scale;
}
