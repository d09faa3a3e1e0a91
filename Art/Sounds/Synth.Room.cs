using System.Runtime.Intrinsics;

namespace DuridaRuvir;

/// <summary>The stadium: eight delay lines that feed each other, one in each lane; even ones are heard left, odd ones right.</summary>
internal static partial class Synth
{
    private static readonly int[] Lines = [1427, 1637, 1871, 2053, 2297, 2579, 2843, 3119];

    /// <param name="lead">Samples of the end that are played into the room first: a loop starts with its own tail.</param>
    private static void Room(Tape[] dry, Tape[] send, float level, double seconds, float dull, int lead)
    {
        const int mask = 4095; // longer than the longest line
        var past = new Vector256<float>[mask + 1];
        Span<float> keep = stackalloc float[8];
        for (int i = 0; i < 8; i++) keep[i] = (1 - dull) * (float)Math.Pow(10, -3.0 * Lines[i] / SampleRate / seconds);
        var stay = Vector256.Create<float>(keep);
        var (soft, last) = (Vector256.Create(dull), Vector256<float>.Zero);
        var signs1 = Vector256.Create(1f, -1, 1, -1, 1, -1, 1, -1);
        var signs2 = Vector256.Create(1f, 1, -1, -1, 1, 1, -1, -1);
        var signs4 = Vector256.Create(1f, 1, 1, 1, -1, -1, -1, -1);
        var left = Vector256.Create(1f, 0, 1, 0, 1, 0, 1, 0);
        var scale = Vector256.Create(1 / MathF.Sqrt(8));
        bool stereo = dry.Length == 2;
        Span<float> dry0 = dry[0].Samples, dry1 = dry[^1].Samples, send0 = send[0].Samples, send1 = send[^1].Samples;
        level *= stereo ? 0.5f : 0.35f;

        for (int i = -lead, n = dry0.Length; i < n; i++)
        {
            var y = Vector256.Create(
                past[i - 1427 & mask][0], past[i - 1637 & mask][1], past[i - 1871 & mask][2], past[i - 2053 & mask][3],
                past[i - 2297 & mask][4], past[i - 2579 & mask][5], past[i - 2843 & mask][6], past[i - 3119 & mask][7]);
            last = y = stay * y + soft * last;
            if (i >= 0)
            {
                float even = Vector256.Sum(y * left), all = Vector256.Sum(y);
                if (stereo) dry1[i] += level * (all - even);
                dry0[i] += level * (stereo ? even : all);
            }
            // Sums and differences in three rounds spread every line over all.
            y = Vector256.Shuffle(y, Vector256.Create(1, 0, 3, 2, 5, 4, 7, 6)) + y * signs1;
            y = Vector256.Shuffle(y, Vector256.Create(2, 3, 0, 1, 6, 7, 4, 5)) + y * signs2;
            y = Vector256.Shuffle(y, Vector256.Create(4, 5, 6, 7, 0, 1, 2, 3)) + y * signs4;
            int at = i < 0 ? n + i : i;
            float l = send0[at], r = send1[at];
            past[i & mask] = y * scale + Vector256.Create(l, r, l, r, l, r, l, r);
        }
    }
}
