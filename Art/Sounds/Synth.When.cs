/*
 * Lists when and how a layer sounds, as Soundings that Layer renders and mixes in turn. People win
 * over Play, and Play over Hits. Pitch, length and seed decide whether Layer can reuse a tape:
 * Bars keeps one seed, so a repeated note is made once, while a crowd has a seed per person and
 * hits have one each.
 */
namespace DuridaRuvir;

/// <summary>When a layer sounds: single hits, a crowd of people, or bars of music.</summary>
internal static partial class Synth
{
    private static IEnumerable<Sounding> When(SoundRecipe s, VoiceRecipe v, int seed) =>
        v.People is { } crowd ? Crowd(crowd, v.Seconds ?? s.Seconds + s.Lap, seed)
        : v.Play is { } bars ? Bars(s, v, bars, seed)
        : v.Hits.Select((h, i) => new Sounding((int)(h.At * SampleRate), h.Pitch, h.Level, v.Pan,
            v.Seconds ?? s.Seconds + s.Lap, seed + i));

    private static IEnumerable<Sounding> Crowd(VoiceRecipe.Crowd c, double seconds, int seed)
    {
        for (int j = 0; j < c.Count; j++)
        {
            double Own(int i) => Chance(seed + 1000 + j, i);
            // With EveryMax at 0 the gap is about 1e9 seconds and outlasts the window, so each
            // person is heard at most once.
            double gap = c.EveryMax > 0 ? c.EveryMin + (c.EveryMax - c.EveryMin) * (0.5 + 0.5 * Own(0)) : 1e9;
            double t = c.From + Math.Min(gap, c.To - c.From) * (0.5 + 0.5 * Own(1)), pitch = Math.Pow(2, c.Semitones * Own(2) / 12);
            double level = 0.65 + 0.35 * Own(3), pan = c.Width * Own(4);
            for (int i = 5; t < c.To; i++)
            {
                yield return new Sounding((int)(t * SampleRate), pitch, (float)(level * (c.Level?.At(t) ?? 1)), (float)pan,
                    seconds, seed + j);
                t += gap * (1 + 0.12 * Own(i));
            }
        }
    }

    /// <summary>
    /// A letter for each bar; a bar is a row of equal steps: x or notes or a chord, . goes on, - rests, a comma plays softly.
    /// </summary>
    private static IEnumerable<Sounding> Bars(SoundRecipe s, VoiceRecipe v, string bars, int seed)
    {
        for (int b = 0; b < bars.Length; b++)
        {
            string bar = v.Bars.GetValueOrDefault(bars[b], "-");
            // A chord name without spaces is one step that fills the bar, not a step for each
            // letter.
            string[] row = bar.Contains(' ') || s.IsChord(bar) ? bar.Split(' ') : [.. bar.Select(static c => c.ToString())];
            double step = 16.0 * s.Step / row.Length;
            for (int i = 0; i < row.Length; i++)
            {
                string what = row[i];
                if (what is "." or "-") continue;
                int end = i + 1;
                while (end < row.Length && row[end] == ".") end++;
                // Only rows of 16 swing: with Swing 0.2 and Step 5000 the odd steps come 1000
                // samples late.
                double at = (16.0 * b * s.Step) + i * step + (row.Length == 16 && i % 2 == 1 ? s.Swing * s.Step : 0);
                double level = (what[^1] == ',' ? 0.55 : 1) * (1 + 0.12 * Chance(seed, 16 * b + i));
                // A plain x leaves the layer's own frequency as it is; notes give hertz that
                // multiply it.
                foreach (double pitch in what == "x" ? [1] : s.Notes(what.TrimEnd(',')))
                    yield return new Sounding((int)at, pitch, (float)level, v.Pan, v.Seconds ?? (end - i) * step / SampleRate, seed);
            }
        }
    }
}
