namespace DuridaRuvir;

/// <summary>
/// Makes a sound from its recipe: layers of voices, the stadium around them, low cut, gain and a soft ceiling.
/// All chance is a hash of seed and place, so that a sound has the same samples in every run, whatever else is made beside it.
/// </summary>
internal static partial class Synth
{
    public const int SampleRate = 44100;
    /// <summary>Samples between two values of what changes slowly.</summary>
    private const int Step = 64;
    private const float Ceiling = 0.8f, LowCut = 30;

    /// <summary>One sounding of a layer. Equal pitch, length and seed sound the same and are made once.</summary>
    private readonly record struct Sounding(int At, double Pitch, float Level, float Pan, double Seconds, int Seed);

    /// <summary>16-bit samples, left and right in turn where there are two channels.</summary>
    public static short[] Render(SoundRecipe s, int variation)
    {
        int length = (int)Math.Round((s.Seconds + s.Lap) * SampleRate), seed = s.Seed * 7919 + variation * 104729;
        double tune = Math.Pow(2, (s.Vary * Chance(seed, 0) + s.Tune[variation % s.Tune.Length]) / 12);
        var tapes = new List<Tape>();
        try
        {
            Tape[] Channels()
            {
                for (int c = 0; c < s.Channels; c++) tapes.Add(new Tape(length));
                return [.. tapes[^s.Channels..]];
            }
            var dry = Channels();
            var send = s.Room is null ? null : Channels();
            for (int i = 0; i < s.Layers.Length; i++) Layer(s, s.Layers[i], tune, seed + 500009 * i, dry, send);
            if (s.Room is { } room)
                Room(dry, send!, room.Level, room.Seconds, room.Dull,
                    lead: s.IsMusic ? (int)Math.Min(2 * room.Seconds * SampleRate, length) : 0);
            foreach (var c in dry) Finish(c, s);
            return Interleave(dry, s.Thin);
        }
        finally
        {
            foreach (var t in tapes) t.Dispose();
        }
    }

    private static void Layer(SoundRecipe s, VoiceRecipe layer, double tune, int seed, Tape[] dry, Tape[]? send)
    {
        var made = new Dictionary<(double, double, int), Tape>();
        try
        {
            foreach (var e in When(s, layer, seed))
            {
                double seconds = Math.Min(e.Seconds, layer.Audible);
                if (!made.TryGetValue((e.Pitch, seconds, e.Seed), out var voice))
                {
                    made[(e.Pitch, seconds, e.Seed)] = voice = new Tape((int)((seconds + layer.Release) * SampleRate));
                    Voice(voice.Samples, layer, e.Pitch * tune, seconds, e.Seed);
                }
                for (int c = 0; c < dry.Length; c++)
                {
                    double side = dry.Length == 1 ? 1 : Math.Cos((1 + e.Pan) * Math.PI / 4 - c * Math.PI / 2) * Math.Sqrt(2);
                    float level = (float)(e.Level * layer.Level * side);
                    Place(dry[c].Samples, voice.Samples, e.At, level, s.IsMusic);
                    if (send is not null && layer.Send > 0) Place(send[c].Samples, voice.Samples, e.At, level * layer.Send, s.IsMusic);
                }
            }
        }
        finally
        {
            foreach (var t in made.Values) t.Dispose();
        }
    }

    /// <summary>Adds a voice to a channel. Music wraps round, so that the last bar rings on into the first.</summary>
    private static void Place(Span<float> channel, ReadOnlySpan<float> voice, int at, float level, bool wrap)
    {
        while (voice.Length > 0 && at < channel.Length)
        {
            int n = Math.Min(voice.Length, channel.Length - at);
            var to = channel.Slice(at, n);
            for (int i = 0; i < to.Length; i++) to[i] += voice[i] * level;
            if (!wrap) return;
            voice = voice[n..];
            at = 0;
        }
    }

    /// <summary>Low cut, joint, gain, soft ceiling, ends.</summary>
    private static void Finish(Tape tape, SoundRecipe s)
    {
        var x = tape.Samples;
        var cut = new Filter(FilterKind.HighPass, [(new Curve((0, LowCut)), 0.7, 1)], 1);
        if (s.IsMusic) // as if the loop had been playing for a second already
        {
            using var before = new Tape(SampleRate);
            x[^SampleRate..].CopyTo(before.Samples);
            cut.Run(before.Samples);
        }
        cut.Run(x);
        if (s.Lap > 0) // a bed's end fades into its start
        {
            int lap = (int)(s.Lap * SampleRate);
            var tail = x[^lap..];
            for (int i = 0; i < lap; i++)
            {
                var (sin, cos) = Math.SinCos((double)i / lap * Math.PI / 2);
                x[i] = (float)(x[i] * sin + tail[i] * cos);
            }
            tape.Cut(x.Length - lap);
            x = tape.Samples;
        }
        float gain = (float)s.Gain / Ceiling;
        for (int i = 0; i < x.Length; i++) x[i] = Ceiling * MathF.Tanh(x[i] * gain);
        if (s.Fade > 0) // neighbours fade in and out in straight lines: both ends are lifted, so that their sum stays level
            for (int i = 0; i < x.Length; i++)
            {
                double u = Math.Min(i, x.Length - 1 - i) / (s.Fade * SampleRate);
                if (u < 1) x[i] = (float)(x[i] / Math.Sqrt(u * u + (1 - u) * (1 - u)));
            }
        if (s.IsEndless) return;
        int end = (int)(0.012 * SampleRate);
        for (int i = 0; i < end; i++) x[^(i + 1)] *= (float)i / end;
    }

    private static short[] Interleave(Tape[] channels, int thin)
    {
        var all = new short[channels.Length * ((channels[0].Length + thin - 1) / thin)];
        for (int c = 0; c < channels.Length; c++)
        {
            var from = channels[c].Samples;
            for (int i = 0, to = c; i < from.Length; i += thin, to += channels.Length) all[to] = (short)MathF.Round(from[i] * 32767);
        }
        return all;
    }

    // ---- chance

    private static uint Mix(uint x)
    {
        x = (x ^ x >> 16) * 0x7FEB352D;
        x = (x ^ x >> 15) * 0x846CA68B;
        return x ^ x >> 16;
    }

    /// <summary>-1 to 1, always the same for the same seed and place.</summary>
    private static double Chance(int seed, int place) => Mix((uint)place ^ Mix((uint)seed)) / 2147483648.0 - 1;

    private static void Noise(Span<float> to, int seed)
    {
        uint s = Mix((uint)seed);
        for (int i = 0; i < to.Length; i++) to[i] = (int)(Mix((uint)i ^ s) ^ 0x80000000) * (1 / 2147483648f);
    }

    /// <summary>
    /// A smooth random walk between -1 and 1 with so many targets a second; one value for every <see cref="Step"/> samples.
    /// </summary>
    private static void Drift(Span<float> to, int seed, double rate)
    {
        double a = 0, b = 0;
        for (int k = 0, at = -1; k < to.Length; k++)
        {
            double t = (double)k * Step / SampleRate * rate;
            if ((int)t != at)
            {
                at = (int)t;
                (a, b) = (Chance(seed, at), Chance(seed, at + 1));
            }
            to[k] = (float)(a + (b - a) * (0.5 - 0.5 * Math.Cos(Math.PI * (t - at))));
        }
    }
}
