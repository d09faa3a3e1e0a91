/*
 * Filters a buffer in place through parallel second-order sections and replaces each sample with
 * the sum of the lanes. Run has Aim compute the coefficients at the start, and again for each
 * block of 64 samples if any frequency curve moves. The delays _z1 and _z2 outlive a call, so one
 * instance belongs to one signal, while curve time begins at 0 in every call.
 */
using System.Runtime.Intrinsics;

namespace DuridaRuvir;

internal enum FilterKind { LowPass, HighPass, BandPass }

/// <summary>Up to four filters of 12 dB an octave side by side, one in each lane; their sum goes on. It may move.</summary>
internal sealed class Filter(FilterKind kind, (Curve Frequency, double Q, float Level)[] bands, double tune)
{
    private const int Step = 64;
    /// <summary>
    /// Lanes without a band stay zero and add nothing to the sum.
    /// </summary>
    private Vector256<double> _b0, _b1, _b2, _a1, _a2, _z1, _z2;

    public void Run(Span<float> x)
    {
        bool moves = bands.Any(static b => !b.Frequency.IsLevel);
        Aim(0);
        for (int i = 0; i < x.Length;)
        {
            if (moves && i > 0) Aim((double)i / Synth.SampleRate);
            int end = moves ? Math.Min(i + Step, x.Length) : x.Length;
            var (b0, b1, b2, a1, a2, z1, z2) = (_b0, _b1, _b2, _a1, _a2, _z1, _z2);
            for (; i < end; i++)
            {
                var v = Vector256.Create((double)x[i]);
                var y = b0 * v + z1;
                // The order matters: z1 takes the z2 of the sample before, which the next line
                // overwrites.
                z1 = b1 * v - a1 * y + z2;
                z2 = b2 * v - a2 * y;
                x[i] = (float)Vector256.Sum(y);
            }
            (_z1, _z2) = (z1, z2);
        }
    }

    private void Aim(double time)
    {
        for (int i = 0; i < bands.Length; i++)
        {
            var (frequency, q, level) = bands[i];
            // The cap keeps the tuned frequency below half the sample rate.
            var (sin, c) = Math.SinCos(2 * Math.PI * Math.Min(frequency.At(time) * tune, 0.45 * Synth.SampleRate) / Synth.SampleRate);
            // Dividing by 1 + a normalises the section; level goes only into the b terms, so it
            // scales the output and leaves the feedback alone.
            double a = sin / (2 * q), all = level / (1 + a);
            var (b0, b1, b2) = kind switch
            {
                FilterKind.LowPass => ((1 - c) / 2, 1 - c, (1 - c) / 2),
                FilterKind.HighPass => ((1 + c) / 2, -1 - c, (1 + c) / 2),
                _ => (a, 0, -a), // 0 dB in the middle
            };
            (_b0, _b1, _b2) = (_b0.WithElement(i, b0 * all), _b1.WithElement(i, b1 * all), _b2.WithElement(i, b2 * all));
            (_a1, _a2) = (_a1.WithElement(i, -2 * c / (1 + a)), _a2.WithElement(i, (1 - a) / (1 + a)));
        }
    }
}
