namespace DuridaRuvir;

/// <summary>Mixes all sources; the desktop's sound device pulls from it on a thread of its own. No sound card is not an error.</summary>
public static class Audio
{
    public const int SampleRate = 48000;
    public const int MostEffects = 16;
    /// <summary>Everything, 0 to 1.</summary>
    public static float MasterVolume { get; set; } = 1;
    /// <summary>Called once, as soon as somebody listens: sounds that take long to make are only made then.</summary>
    public static Action? Listening { get; set; }

    /// <summary>Volume goes from silence to full in no less than this, so that nothing clicks.</summary>
    private const float Ramp = 1 / (0.004f * SampleRate);
    /// <summary>Voices that fade out after a stop are heard beside those that play.</summary>
    private static readonly Voice[] Voices = new Voice[48];
    private static readonly Lock Gate = new();

    private struct Voice
    {
        public AudioSource? Source;
        public AudioClip Clip;
        /// <summary>Seconds into the clip.</summary>
        public double At;
        public float Gain;
        public bool Held, Ending, Begun;
    }

    internal static void Start(AudioSource source, AudioClip clip)
    {
        lock (Gate)
        {
            int quietest = -1, effects = 0, free = -1;
            float least = float.MaxValue;
            for (int i = 0; i < Voices.Length; i++)
            {
                ref var v = ref Voices[i];
                if (v.Source is null) { if (free < 0) free = i; continue; }
                if (v.Ending) continue;
                if (v.Source == source || source.IsMusic && v.Source.IsMusic) { v.Ending = true; continue; }
                if (v.Source.IsMusic) continue;
                effects++;
                if (v.Source.Volume < least) (least, quietest) = (v.Source.Volume, i);
            }
            if (!source.IsMusic && effects >= MostEffects) Voices[quietest].Ending = true;
            if (free >= 0) Voices[free] = new Voice { Source = source, Clip = clip };
        }
    }

    internal static void End(AudioSource source)
    {
        lock (Gate)
            for (int i = 0; i < Voices.Length; i++)
                if (Voices[i].Source == source) Voices[i].Ending = true;
    }

    internal static void Hold(AudioSource source, bool hold)
    {
        lock (Gate)
            for (int i = 0; i < Voices.Length; i++)
                if (Voices[i].Source == source) Voices[i].Held = hold;
    }

    /// <summary>The old place fades out while the new one starts.</summary>
    internal static void Seek(AudioSource source, float seconds)
    {
        lock (Gate)
            for (int i = 0; i < Voices.Length; i++)
            {
                if (Voices[i].Source != source || Voices[i].Ending) continue;
                var moved = Voices[i];
                Voices[i].Ending = true;
                (moved.At, moved.Gain, moved.Begun) = (seconds, 0, false);
                int free = Array.FindIndex(Voices, static v => v.Source is null);
                if (free >= 0) Voices[free] = moved;
                return;
            }
    }

    /// <summary>Fills interleaved stereo, -1 to 1. Called from the device's thread; also by tests.</summary>
    public static void Mix(Span<float> stereo)
    {
        stereo.Clear();
        if (Listening is { } listening)
        {
            Listening = null;
            listening();
        }
        lock (Gate)
            for (int i = 0; i < Voices.Length; i++)
                if (Voices[i].Source is not null && !Add(ref Voices[i], stereo)) Voices[i] = default;
        // Loud moments bend before the edge instead of breaking at it.
        for (int i = 0; i < stereo.Length; i++)
        {
            float x = stereo[i], a = MathF.Abs(x);
            if (a > 0.8f) stereo[i] = MathF.CopySign(0.8f + 0.2f * MathF.Tanh((a - 0.8f) * 5), x);
        }
    }

    /// <summary>False when the voice has ended.</summary>
    private static bool Add(ref Voice v, Span<float> stereo)
    {
        var (source, clip) = (v.Source!, v.Clip);
        if (source.IsStale) return false;
        int frames = stereo.Length / 2;
        bool loop = source.Loop, silent = v.Held || v.Ending || !World.HasFocus;
        double step = Math.Max(0, source.Pitch) / SampleRate;
        if (clip.Samples is not { Length: > 0 } samples)
        {
            if (clip.Bring is not null) Task.Run(clip.Fetch);
            // Not made yet: time goes on without sound.
            if (!v.Held) v.At += step * frames;
            return !v.Ending && (loop || v.At < clip.Length);
        }
        int channels = clip.Channels, length = samples.Length / channels;
        double at = v.At * clip.SampleRate;
        float goal = silent ? 0 : Math.Clamp(source.Volume, 0, 1) * Math.Clamp(MasterVolume, 0, 1);
        // A sound that starts at its first sample has its own attack; softening it would take the thump out of a kick.
        if (!v.Begun) (v.Begun, v.Gain) = (true, at == 0 ? goal : 0);
        float gain = v.Gain;
        double pace = step * clip.SampleRate;
        for (int f = 0; f < frames; f++)
        {
            if (gain != goal) gain = gain < goal ? Math.Min(goal, gain + Ramp) : Math.Max(goal, gain - Ramp);
            if (gain == 0 && silent)
            {
                v.Gain = 0;
                v.At = at / clip.SampleRate;
                return !v.Ending;
            }
            if (at >= length)
            {
                if (!loop) return false;
                at %= length;
            }
            int i = (int)at;
            float u = (float)(at - i);
            float left = Between(samples, channels, 0, i, length, u, loop);
            float right = channels == 1 ? left : Between(samples, channels, 1, i, length, u, loop);
            stereo[2 * f] += left * gain;
            stereo[2 * f + 1] += right * gain;
            at += pace;
        }
        v.Gain = gain;
        v.At = at / clip.SampleRate;
        return true;
    }

    /// <summary>A cubic through four samples.</summary>
    private static float Between(short[] s, int channels, int channel, int i, int length, float u, bool loop)
    {
        float b = s[i * channels + channel];
        if (u == 0) return b / 32768f;
        float a = Get(i - 1), c = Get(i + 1), d = Get(i + 2);
        return (b + 0.5f * u * (c - a + u * (2 * a - 5 * b + 4 * c - d + u * (3 * (b - c) + d - a)))) / 32768f;

        float Get(int k)
        {
            if (k < 0) k = loop ? k + length : 0;
            if (k >= length) { if (!loop) return 0; k -= length; }
            return s[k * channels + channel];
        }
    }
}
