namespace DuridaRuvir;

/// <summary>
/// Plays one clip at a time. The mixer has one music source and up to 16 effects; the quietest effect gives way. Where a sound is and
/// when it ends follows the game's real time, so that a run without a sound card is the same run. A node that is switched off is silent.
/// </summary>
public sealed class AudioSource : Component
{
    public AudioClip? Clip { get; set; }
    public float Volume { get; set; } = 1;
    public float Pitch
    {
        get => _pitch;
        set
        {
            _from = Position;
            _since = Time.UnscaledTime;
            _pitch = value;
        }
    }
    public bool Loop { get; set; }
    public bool IsMusic { get; set; }

    private float _pitch = 1;
    private bool _playing, _paused;
    private double _from, _since;
    private AudioClip? _started;

    public bool IsPlaying => _playing && !_paused && (Loop || Raw < (_started?.Length ?? 0));

    /// <summary>It ended a while ago and the device never came to it: too late to play it.</summary>
    internal bool IsStale => _playing && !Loop && !_paused && Raw > (_started?.Length ?? 0) + 0.25;

    private double Raw => _paused ? _from : _from + (Time.UnscaledTime - _since) * _pitch;

    /// <summary>Seconds into the clip.</summary>
    public float Position
    {
        get
        {
            if (!_playing || _started is not { Length: > 0 } clip) return 0;
            double at = Raw;
            return (float)(Loop ? at - Math.Floor(at / clip.Length) * clip.Length : Math.Clamp(at, 0, clip.Length));
        }
        set
        {
            (_from, _since) = (value, Time.UnscaledTime);
            if (_playing) Audio.Seek(this, value);
        }
    }

    /// <summary>From the start.</summary>
    public void Play()
    {
        if (Clip is null || Node is not { ActiveInTree: true }) return;
        (_playing, _paused, _started, _from, _since) = (true, false, Clip, 0, Time.UnscaledTime);
        Audio.Start(this, Clip);
    }

    public void Pause()
    {
        if (!_playing || _paused) return;
        _from = Position;
        _paused = true;
        Audio.Hold(this, true);
    }

    public void Resume()
    {
        if (!_playing || !_paused) return;
        (_paused, _since) = (false, Time.UnscaledTime);
        Audio.Hold(this, false);
    }

    public void Stop()
    {
        if (!_playing) return;
        (_playing, _paused, _started, _from) = (false, false, null, 0);
        Audio.End(this);
    }

    protected internal override void WhenDisabled() => Stop();
}
