namespace DuridaRuvir;

// One track at a time, moving on as the hours pass. It fades, pauses, and makes room for effects.
public sealed partial class SoundManager
{
    private enum MusicSrcState { FadingOut, FadingIn, Playing, Pausing, Paused, Unpausing, Stopped, MuffleIn, MuffleOut, MuffleHold }

    private const string PrefTrack = "SoundManager.iCurMusic", PrefChosen = "SoundManager.dtCurMusic";
    private const float muffledVol = 0.3f, muffleFadeInPeriod = 0.3f, muffleFadeOutPeriod = 2, RestBetweenTracks = 2;

    private MusicSrcState musicSrcState = MusicSrcState.Stopped;
    private float fadeTotalTime, fadeTimeLeft, muffleHoldTimeLeft, relativeVolume, restLeft;
    private float? unpauseAfterwards;
    /// <summary>-1 before one was chosen, and while all are off.</summary>
    private int iCurMusic = -1;
    private bool knowsTracks;
    private AudioSource audioSrc = null!;
    private AudioClip? musicClip;

    private bool IsSounding => musicSrcState is MusicSrcState.Playing or MusicSrcState.MuffleIn or MusicSrcState.MuffleHold
        or MusicSrcState.MuffleOut;

    public float musicVolume { get; set; } = 0.3f;
    public List<MusicConfig> musicConfigs { get; } = [];

    private static void SetTracks(SoundManager m)
    {
        foreach (var name in (ReadOnlySpan<string>)["Music-Menu", "Music-Lively", "Music-Calm"])
            m.musicConfigs.Add(new MusicConfig { track = name });
    }

    protected override void FocusChanged(bool focus)
    {
        if (focus && instance == this) UpdateMusic();
    }

    /// <summary>Chooses the track of this hour; the next <see cref="PlayMusic(AudioClip?, float, bool, bool)"/> plays it.</summary>
    public void UpdateMusic()
    {
        if (musicConfigs.Count == 0) return;
        var country = ReadTracks();
        var now = Time.UtcNow.ToLocalTime();
        if (Util.GetDateTimeFromString(Prefs.GetText(PrefChosen, "")) is { } chosen)
        {
            int last = Math.Clamp(Prefs.GetInt(PrefTrack, 0), 0, musicConfigs.Count - 1);
            iCurMusic = FindTrack(chosen.Hour == now.Hour ? last : last + 1);
            if (chosen.Hour == now.Hour) return;
        }
        else iCurMusic = musicConfigs.FindIndex(c => c.Enabled && c.IsFor(country)) is >= 0 and int i ? i : FindTrack(0);
        Prefs.SetInt(PrefTrack, Math.Max(0, iCurMusic));
        Prefs.SetText(PrefChosen, Util.GetStringFromDateTime(now));
    }

    /// <summary>Which tracks are on, as the player left them or else as it is usual in his country, which is the answer.</summary>
    public string ReadTracks()
    {
        PluginNative.GetDeviceLocale(out _, out var country);
        if (!knowsTracks)
            for (int i = 0; i < musicConfigs.Count; i++) musicConfigs[i].Init(i, country);
        knowsTracks = true;
        return country;
    }

    /// <summary>The first one that is switched on, from there on and round again; -1 when all are off.</summary>
    private int FindTrack(int from)
    {
        for (int i = 0; i < musicConfigs.Count; i++)
            if (musicConfigs[(from + i) % musicConfigs.Count] is { Enabled: true } track) return track.Indx;
        return -1;
    }

    /// <summary>One that goes off while it plays gives way to the next; the first that comes on ends the silence.</summary>
    public void OnTrackSwitched(MusicConfig cfg)
    {
        if (cfg.Enabled ? iCurMusic >= 0 : iCurMusic != cfg.Indx) return;
        iCurMusic = FindTrack(cfg.Indx);
        Prefs.SetInt(PrefTrack, Math.Max(0, iCurMusic));
        PlayMusic(null, 1, stopCurrent: true, false);
    }

    public void PlayMusic(MusicConfig cfg)
    {
        iCurMusic = cfg.Indx;
        PlayMusic(cfg.music, 2, true, false);
    }

    /// <summary>Plays the chosen track, or the clip when there is none. With music switched off it is only remembered.</summary>
    public void PlayMusic(AudioClip? aClip, float fadeTime, bool stopCurrent, bool loop)
    {
        if (musicSrcState != MusicSrcState.Stopped && !stopCurrent) return;
        if (iCurMusic < 0) UpdateMusic();
        if (musicConfigs.Count > 0) aClip = iCurMusic >= 0 ? musicConfigs[iCurMusic].music : null;
        if (aClip == musicClip && IsSounding) return;
        musicClip = aClip;
        if (aClip is null) StopMusic(fadeTime);
        if (aClip is null || !UserSettings.Music) return;
        (audioSrc.Clip, audioSrc.Loop) = (aClip, loop);
        SetMusicVolume(0);
        audioSrc.Play();
        restLeft = RestBetweenTracks;
        Fade(MusicSrcState.FadingIn, fadeTime);
    }

    public void OnMusicSettingChanged()
    {
        if (UserSettings.Music) PlayMusic(musicClip, 2, stopCurrent: musicSrcState == MusicSrcState.FadingOut, false);
        else StopMusic(1);
    }

    public void StopMusic(float fadeTime)
    {
        if (musicSrcState != MusicSrcState.Stopped) Fade(MusicSrcState.FadingOut, fadeTime, relativeVolume);
    }

    public void PauseMusic(float fadeTime)
    {
        unpauseAfterwards = null;
        if (musicSrcState is not (MusicSrcState.Paused or MusicSrcState.Stopped or MusicSrcState.Pausing))
            Fade(MusicSrcState.Pausing, fadeTime, relativeVolume);
    }

    /// <summary>Asked for while the music still fades into its pause, it comes back right after.</summary>
    public void UnpauseMusic(float fadeTime)
    {
        if (musicSrcState == MusicSrcState.Pausing) unpauseAfterwards = fadeTime;
        if (musicSrcState != MusicSrcState.Paused) return;
        audioSrc.Resume();
        Fade(MusicSrcState.Unpausing, fadeTime);
    }

    /// <summary>Lowers the music for so long.</summary>
    private void MuffleMusic(float duration)
    {
        if (!UserSettings.Music) return;
        bool muffled = musicSrcState is MusicSrcState.MuffleIn or MusicSrcState.MuffleHold;
        if (muffled && duration <= muffleHoldTimeLeft) return;
        muffleHoldTimeLeft = duration;
        if (musicSrcState is not (MusicSrcState.FadingIn or MusicSrcState.Playing or MusicSrcState.MuffleOut)) return;
        // From wherever its loudness stands.
        Fade(MusicSrcState.MuffleIn, muffleFadeInPeriod, (relativeVolume - muffledVol) / (1 - muffledVol));
    }

    /// <param name="part">How much of the way is still to go: a fade starts at the loudness that another has reached.</param>
    private void Fade(MusicSrcState state, float seconds, float part = 1)
    {
        musicSrcState = state;
        fadeTotalTime = seconds;
        fadeTimeLeft = seconds * Math.Clamp(part, 0, 1);
    }

    private void SetMusicVolume(float relative)
    {
        relativeVolume = relative;
        audioSrc.Volume = masterVolume * musicVolume * relative;
    }

    private void UpdateMusicState(float seconds)
    {
        if (musicSrcState is MusicSrcState.Paused or MusicSrcState.Stopped) return;
        fadeTimeLeft = Math.Max(0, fadeTimeLeft - seconds);
        float left = fadeTotalTime > 0 ? fadeTimeLeft / fadeTotalTime : 0;
        bool over = fadeTimeLeft <= 0;
        switch (musicSrcState)
        {
            case MusicSrcState.FadingIn or MusicSrcState.Unpausing:
                SetMusicVolume(1 - left);
                if (over) musicSrcState = MusicSrcState.Playing;
                break;
            case MusicSrcState.FadingOut:
                SetMusicVolume(left);
                if (!over) break;
                audioSrc.Stop();
                musicSrcState = MusicSrcState.Stopped;
                break;
            case MusicSrcState.Pausing:
                SetMusicVolume(left);
                if (!over) break;
                audioSrc.Pause();
                musicSrcState = MusicSrcState.Paused;
                if (unpauseAfterwards is { } fade) UnpauseMusic(fade);
                unpauseAfterwards = null;
                break;
            case MusicSrcState.MuffleIn:
                SetMusicVolume(muffledVol + (1 - muffledVol) * left);
                if (over) musicSrcState = MusicSrcState.MuffleHold;
                break;
            case MusicSrcState.MuffleHold:
                muffleHoldTimeLeft -= seconds;
                if (muffleHoldTimeLeft <= 0) Fade(MusicSrcState.MuffleOut, muffleFadeOutPeriod);
                break;
            case MusicSrcState.MuffleOut:
                SetMusicVolume(1 - (1 - muffledVol) * left);
                if (over) musicSrcState = MusicSrcState.Playing;
                break;
            case MusicSrcState.Playing:
                SetMusicVolume(1);
                break;
        }
        PlayOn(seconds);
    }

    /// <summary>After its end and a short rest, the track of the hour plays again.</summary>
    private void PlayOn(float seconds)
    {
        if (audioSrc.Loop || musicSrcState is MusicSrcState.Pausing or MusicSrcState.Paused or MusicSrcState.Stopped
            || audioSrc.IsPlaying) return;
        restLeft -= seconds;
        if (restLeft > 0) return;
        musicSrcState = MusicSrcState.Stopped;
        PlayMusic(musicClip, 2, false, false);
    }
}
