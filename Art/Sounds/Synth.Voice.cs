/*
 * Fills one mono buffer with a voice: Voice picks a source, shapes its level by flutter, envelope,
 * fade and release, and filters the result last. The buffer must come in as zeros, because Struck,
 * Saws and Sine add to what is there. Tones works out a frequency curve in cycles per sample and
 * hands it to Saws or Sine. Those two ask Wander for a pitch and a level per Step samples and draw
 * straight lines between them, so the slow arrays need one value past the last block.
 */
using System.Runtime.Intrinsics;

namespace DuridaRuvir;

/// <summary>A single voice: its source, then its level over time, then its filters.</summary>
internal static partial class Synth
{
    /// <summary>
    /// Divided by a time and by SampleRate, its Exp is a factor per sample; multiplied in for that
    /// whole time it leaves 0.001 of the level.
    /// </summary>
    private const double To60dB = -6.908; // e^-6.908 is -60 dB

    private static void Voice(Span<float> x, VoiceRecipe v, double pitch, double seconds, int seed)
    {
        switch (v.Kind)
        {
            case VoiceRecipe.Source.Noise: Noise(x, seed); break;
            case VoiceRecipe.Source.Modes: Struck(x, v, pitch); break;
            default: Tones(x, v, pitch, seed); break;
        }
        // Wander takes seed + 1 and seed + 2; another offset keeps the flutter from moving in step
        // with jitter and tremble.
        if (v.Flutter.Rate > 0) Flutter(x, v.Flutter, seed + 5);
        if (v.Envelope is { } envelope)
        {
            using var tape = new Tape(x.Length);
            var level = tape.Samples;
            envelope.Fill(level);
            for (int i = 0; i < x.Length; i++) x[i] *= level[i];
        }
        if (v.FadeSeconds > 0)
        {
            double level = 1, less = Math.Exp(To60dB / v.FadeSeconds / SampleRate);
            for (int i = 0; i < x.Length; i++, level *= less) x[i] *= (float)level;
        }
        // every voice fades after its time, so that nothing clicks
        for (int i = Math.Max(0, (int)(seconds * SampleRate)); i < x.Length; i++)
            x[i] *= (float)Math.Clamp((seconds + v.Release - (double)i / SampleRate) / v.Release, 0, 1);

        if (v.HighPass is { } high) new Filter(FilterKind.HighPass, [(high, 0.7, 1)], 1).Run(x);
        if (v.Bands.Length > 0) // side by side; noise is tuned by them
            new Filter(FilterKind.BandPass, [.. v.Bands.Select(static b => (b.Frequency, b.Q, b.Level))],
                v.Kind == VoiceRecipe.Source.Noise ? pitch : 1).Run(x);
        if (v.LowPass is { } low) new Filter(FilterKind.LowPass, [(low, 0.7, 1)], 1).Run(x);
    }

    /// <summary>A struck body: each of its modes is a vector that turns and shrinks.</summary>
    private static void Struck(Span<float> x, VoiceRecipe v, double pitch)
    {
        foreach (var mode in v.Modes)
        {
            double f = v.Frequency!.At(0) * pitch * mode.Ratio;
            // Above 22050 Hz, half the sample rate, a mode would fold back as a wrong lower tone;
            // the limit stays well below that.
            if (f >= 18000) continue;
            double shrink = Math.Exp(To60dB / mode.Seconds / SampleRate);
            var (sin, cos) = Math.SinCos(2 * Math.PI * f / SampleRate);
            (sin, cos) = (sin * shrink, cos * shrink);
            // Starting with b at 0 makes the first sample 0, so the hit begins without a click. At
            // 441 Hz the vector turns 3.6 degrees a sample, one round in 100.
            double a = mode.Level, b = 0;
            for (int i = 0; i < x.Length; i++)
            {
                x[i] += (float)b;
                (a, b) = (a * cos - b * sin, a * sin + b * cos);
            }
        }
    }

    /// <summary>Sines with one modulator, or saws; many of them are a crowd, each wandering in pitch and level.</summary>
    private static void Tones(Span<float> x, VoiceRecipe v, double pitch, int seed)
    {
        // One value for each block begun and one to aim at: 130 samples make three blocks and get
        // 130 / 64 + 2 = 4.
        int n = x.Length, steps = n / Step + 2;
        using var tape = new Tape(n);
        var frequency = tape.Samples;
        v.Frequency!.Fill(frequency, pitch / SampleRate);
        if (v.Vibrato.Rate > 0)
            for (int i = 0; i < n; i++)
                frequency[i] *= (float)Math.Exp(Math.Log(2) * v.Vibrato.Semitones / 12
                    * Math.Sin(2 * Math.PI * v.Vibrato.Rate * i / SampleRate));

        if (v.Kind == VoiceRecipe.Source.Saw)
            for (int j = 0; j < v.Count; j += Lanes) Saws(x, frequency, v, seed, j, steps);
        else
            for (int j = 0; j < v.Count; j++) Sine(x, frequency, v, seed + 77 * j, steps);

        // Voices out of step add up by power, not by height: 16 of them reach about 4 times the
        // level of one, and are scaled by 1/4.
        float all = 1 / MathF.Sqrt(v.Count);
        for (int i = 0; i < n; i++) x[i] *= all;
        if (v.Vibrato.Rate > 0)
            for (int i = 0; i < n; i++) x[i] *= 1 - v.Vibrato.Dip
                * (float)(0.5 - 0.5 * Math.Sin(2 * Math.PI * v.Vibrato.Rate * i / SampleRate));
    }

    /// <summary>
    /// How a voice strays from the written pitch and how its level trembles, a value for every <see cref="Step"/> samples; returns where
    /// in its wave it starts.
    /// </summary>
    private static double Wander(VoiceRecipe v, int seed, Span<float> pitch, Span<float> level)
    {
        // Saws passes the same arrays for each voice, and pitch is read below even without jitter,
        // so the last voice's values must go.
        pitch.Clear();
        level.Clear();
        if (v.Jitter.Rate > 0) Drift(pitch, seed + 1, v.Jitter.Rate);
        if (v.Tremble.Rate > 0) Drift(level, seed + 2, v.Tremble.Rate);
        double away = v.Spread * Chance(seed, 1);
        for (int k = 0; k < pitch.Length; k++) pitch[k] = (float)Math.Exp(Math.Log(2) / 12 * (away + v.Jitter.Depth * pitch[k]));
        if (v.Tremble.Rate > 0)
            for (int k = 0; k < level.Length; k++) level[k] = (float)(1 - v.Tremble.Depth * (0.5 + 0.5 * level[k]));
        else level.Fill(1);
        // Several voices start at scattered places, or they would begin as one loud wave; a lone
        // voice starts at 0.
        return v.Count > 1 ? Chance(seed, 2) : 0;
    }

    private const int Lanes = 8;

    /// <summary>Eight saws at once. A whole number that runs over is a saw by itself, and drops nothing where it wraps.</summary>
    private static void Saws(Span<float> x, ReadOnlySpan<float> frequency, VoiceRecipe v, int seed, int first, int steps)
    {
        float[] pitches = new float[steps * Lanes], levels = new float[steps * Lanes], pitch = new float[steps], level = new float[steps];
        var phase = Vector256<int>.Zero;
        for (int j = first; j < Math.Min(first + Lanes, v.Count); j++)
        {
            double start = Wander(v, seed + 77 * j, pitch, level);
            // One cycle is 2^32. A start of 0 becomes -2^31, the foot of the ramp; the way through
            // long keeps the low 32 bits, so -0.5 wraps to 0.
            phase = phase.WithElement(j - first, (int)(long)((start - 0.5) * 4294967296.0));
            for (int k = 0; k < steps; k++)
                (pitches[k * Lanes + j - first], levels[k * Lanes + j - first]) = (pitch[k] * 4294967296f, level[k]);
        }
        for (int k = 0, i = 0; i < x.Length; k++)
        {
            var (f, g) = (Vector256.Create(pitches, k * Lanes), Vector256.Create(levels, k * Lanes) * (1 / 2147483648f));
            var df = (Vector256.Create(pitches, (k + 1) * Lanes) - f) * (1f / Step);
            var dg = (Vector256.Create(levels, (k + 1) * Lanes) * (1 / 2147483648f) - g) * (1f / Step);
            for (int end = Math.Min(i + Step, x.Length); i < end; i++, f += df, g += dg)
            {
                // 441 Hz is 0.01 of a cycle, a step of about 42.9 million. The step fits an int
                // only below half a cycle per sample, 22050 Hz.
                phase += Vector256.ConvertToInt32(f * frequency[i]);
                x[i] += Vector256.Sum(Vector256.ConvertToSingle(phase) * g);
            }
        }
    }

    private static void Sine(Span<float> x, ReadOnlySpan<float> frequency, VoiceRecipe v, int seed, int steps)
    {
        float[] pitch = new float[steps], level = new float[steps];
        double phase = Wander(v, seed, pitch, level), m = v.Modulator.Index, less = m > 0
            ? Math.Exp(To60dB / v.Modulator.Seconds / SampleRate) : 0;
        for (int k = 0, i = 0; i < x.Length; k++)
        {
            double f = pitch[k], df = (pitch[k + 1] - f) / Step, g = level[k], dg = (level[k + 1] - g) / Step;
            for (int end = Math.Min(i + Step, x.Length); i < end; i++, f += df, g += dg, m *= less)
            {
                // Phase is summed up, not computed from i, so a changing pitch bends the wave
                // without a jump; the modulator follows the same phase and keeps its ratio.
                phase += frequency[i] * f;
                double bend = m > 0 ? m * Math.Sin(2 * Math.PI * v.Modulator.Ratio * phase) : 0;
                x[i] += (float)(Math.Sin(2 * Math.PI * phase + bend) * g);
            }
        }
    }

    private static void Flutter(Span<float> x, (double Rate, double Depth) flutter, int seed)
    {
        var walk = new float[x.Length / Step + 2];
        Drift(walk, seed, flutter.Rate);
        for (int k = 0, i = 0; i < x.Length; k++)
        {
            // Flutter only lowers the level: a walk of -1 gives 1, a walk of 1 gives 1 - Depth.
            double g = 1 - flutter.Depth * (0.5 + 0.5 * walk[k]), dg = -flutter.Depth * 0.5 * (walk[k + 1] - walk[k]) / Step;
            for (int end = Math.Min(i + Step, x.Length); i < end; i++, g += dg) x[i] *= (float)g;
        }
    }
}
