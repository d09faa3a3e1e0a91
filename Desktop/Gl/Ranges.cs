/*
 * Keeps the free gaps of a table in a list and fills the first that is large enough before the end
 * grows; gaps that touch are joined when a stretch comes back.
 */
namespace DuridaRuvir;

/// <summary>Hands out stretches of a long table and takes them back.</summary>
internal sealed class Ranges
{
    private readonly List<(int First, int Count)> _gaps = new(64);
    /// <summary>Everything handed out lies before this.</summary>
    public int End { get; private set; }

    public int Take(int count)
    {
        for (int i = 0; i < _gaps.Count; i++)
        {
            var gap = _gaps[i];
            if (gap.Count < count) continue;
            // From gap (10, 8), Take(3) returns 10 and leaves (13, 5).
            if (gap.Count == count) _gaps.RemoveAt(i);
            else _gaps[i] = (gap.First + count, gap.Count - count);
            return gap.First;
        }
        End += count;
        return End - count;
    }

    public void Give(int first, int count)
    {
        if (count == 0) return;
        // With gaps (0, 4) and (6, 2), Give(4, 2) leaves (0, 8). It runs backwards because
        // RemoveAt shifts later entries.
        for (int i = _gaps.Count - 1; i >= 0; i--)
        {
            var gap = _gaps[i];
            if (gap.First + gap.Count != first && first + count != gap.First) continue;
            (first, count) = (Math.Min(first, gap.First), count + gap.Count);
            _gaps.RemoveAt(i);
        }
        _gaps.Add((first, count));
    }
}
