namespace DuridaRuvir;

/// <summary>Lines are broken in the order in which they are read, and then turned into the order in which they are seen.</summary>
public sealed partial class Label
{
    private static byte[] _levels = [];
    private static bool _turns;

    /// <summary>Stands behind a bracket that is no colour mark, and is never printed.</summary>
    private const char Plain = '\u2060';

    /// <summary>A text by somebody else, such as a player's name, so that no label takes "[000000]" in it for a colour.</summary>
    public static string AsTyped(string text) => text.Replace("[", "[" + Plain, StringComparison.Ordinal);

    private static void ReadOrder(int length)
    {
        var text = _plain.AsSpan(0, length);
        _turns = ReadingOrder.Turns(text);
        if (!_turns) return;
        if (_levels.Length < length) _levels = new byte[_plain.Length];
        foreach (var paragraph in text.Split('\n')) ReadingOrder.Read(text[paragraph], _levels.AsSpan(paragraph));
    }

    /// <summary>Letters that read from the right come from the font as they are seen: here they get the order of reading.</summary>
    private void PutInOrder(int first)
    {
        if (!_turns) return;
        for (int i = first; i < _glyphs.Count; i++) _glyphs[i] = _glyphs[i] with { Level = _levels[_glyphs[i].Cluster] };
        for (int i = first, end; i < _glyphs.Count; i = end)
        {
            for (end = i + 1; end < _glyphs.Count && _glyphs[end].Cluster <= _glyphs[end - 1].Cluster;) end++;
            if (_glyphs[i].Level == 1 || _glyphs[i].Cluster > _glyphs[end - 1].Cluster) _glyphs.Reverse(i, end - i);
        }
    }

    private void Turn(Line line)
    {
        for (int level = 2; level > 0; level--)
            for (int i = line.First, last = line.First + line.Count, end; i < last; i = end)
            {
                for (end = i; end < last && _glyphs[end].Level >= level;) end++;
                if (end > i) _glyphs.Reverse(i, end - i);
                else end++;
            }
    }
}
