/*
 * Rewraps what the mesh shows now, not m_Text, and leaves the record of the last wrap alone, so
 * Wrap replaces the result only once m_Text or m_maxWidth changes. Measuring goes through WidthOf,
 * which overwrites the mesh's text. Both methods therefore read the text before they measure and
 * write it back last.
 */
namespace DuridaRuvir;

// Other ways to break the text that is there.
public sealed partial class TextMeshController
{
    /// <summary>
    /// At least 1, or the cutting loops would take nothing off and never end.
    /// </summary>
    private int MaxChars => Math.Max(1, (int)(m_maxWidth / WidthOf("e")));
    private float GetSpaceWidth() => WidthOf("x x") - WidthOf("xx");

    private float WidthOf(string text)
    {
        var mesh = Node.Need<Text3D>();
        mesh.Text = text;
        return mesh.Bounds.X;
    }

    /// <summary>By the number of letters: nothing is measured word by word.</summary>
    public void UpdateFast()
    {
        var mesh = Node.Need<Text3D>();
        var lines = new List<string>();
        var text = mesh.Text;
        int most = MaxChars;
        foreach (var line in text.Split('\n'))
        {
            var rest = line;
            while (rest.Length > most)
            {
                // A space just past the limit still counts: with 5 letters, "hello world" gives
                // "hello" and "world". Without one the word is cut.
                int space = rest.LastIndexOf(' ', most), end = space > 0 ? space : most;
                lines.Add(rest[..end]);
                rest = rest[(space > 0 ? end + 1 : end)..];
            }
            lines.Add(rest);
        }
        mesh.Text = string.Join('\n', lines);
    }

    /// <summary>Word by word, whatever lines there were.</summary>
    public void Update1()
    {
        var mesh = Node.Need<Text3D>();
        var words = mesh.Text.Split([' ', '\t', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries);
        var wrapped = new System.Text.StringBuilder();
        float space = GetSpaceWidth(), used = 0;
        foreach (var word in words)
        {
            float width = WidthOf(word);
            bool fits = used + space + width <= m_maxWidth;
            if (wrapped.Length > 0) wrapped.Append(fits ? ' ' : '\n');
            // The first word, or one that starts a line, counts without a space; too long a word
            // stays whole.
            used = wrapped.Length > 0 && fits ? used + space + width : width;
            wrapped.Append(word);
        }
        mesh.Text = wrapped.ToString();
    }
}
