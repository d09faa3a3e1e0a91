/*
 * Holds the volumes and the list of music tracks, and takes single clips, variations and music
 * through separate methods. Calls go through the one instance, which may be null, as may the
 * sources that the play methods return.
 */
namespace DuridaRuvir;

/// <summary>Plays every effect and the music.</summary>
public sealed partial class SoundManager : Component
{
    public static SoundManager? instance { get; private set; }
    public static SoundManager? Get() => instance;
    public float masterVolume { get; set; } = 1;
    public float musicVolume { get; set; } = 0.3f;
    /// <summary>
    /// The list can be filled but not replaced, so a reference to it stays good.
    /// </summary>
    public List<MusicConfig> musicConfigs { get; } = [];

    public WrappedAudioSource? PlaySound(AudioClip aClip, float volume = 1, float fadeInSecs = 0) => null;
    public AudioSource? PlaySoundVaraition(SoundVariation? sv, float volume = 1, float fadeInSecs = 0) => null;
    public bool IsSoundVariationPlaying(SoundVariation? sv) => false;
    public void StopSoundVariation(SoundVariation? sv, float fadeOutSecs = 0) { }
    public void StopSnd(AudioClip aClip) { }
    public void UpdateMusic() { }
    public void PlayMusic(MusicConfig cfg) { }
    /// <summary>
    /// Unlike the overload for a MusicConfig, this one takes a bare clip, which may be null, with
    /// fade and looping chosen by the caller.
    /// </summary>
    public void PlayMusic(AudioClip? aClip, float fadeTime, bool stopCurrent, bool loop) { }
    public void StopMusic(float fadeTime) { }
    public void PauseMusic(float fadeTime) { }
    public void UnpauseMusic(float fadeTime) { }
    public void OnMusicSettingChanged() { }
    public void ScaleMasterVolumeAndActiveSources(float scale) { }
}
