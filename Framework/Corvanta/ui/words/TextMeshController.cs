using System.Text;

namespace DuridaRuvir;

/// <summary>Breaks a text that stands in the scene into lines, between words where it can. Every line ends with a break.</summary>
public sealed partial class TextMeshController : Component
{
    private (string, float) done;

    public string m_Text { get; set; } = "";
    /// <summary>Of a line, in the units of the text's node.</summary>
    public float m_maxWidth { get; set; } = 10;
    /// <summary>The text never changes: one look at it is enough.</summary>
    public bool m_disableWhilePlaying { get; set; } = true;

    protected override void FirstFrame()
    {
        Wrap();
        Enabled = !m_disableWhilePlaying;
    }

    protected override void Update()
    {
        if (done != (m_Text, m_maxWidth)) Wrap();
    }

    private void Wrap()
    {
        done = (m_Text, m_maxWidth);
        var mesh = Node.Need<Text3D>();
        int most = MaxChars;
        var wrapped = new StringBuilder();
        foreach (var line in m_Text.Split('\n'))
        {
            var words = line.Split(' ');
            string current = words[0];
            foreach (var word in words.Skip(1))
                if (WidthOf(current + " " + word) <= m_maxWidth) current += " " + word;
                else
                {
                    Emit(current);
                    current = word;
                }
            Emit(current);
        }
        mesh.Text = wrapped.ToString();

        // A single word that is too long is cut.
        void Emit(string text)
        {
            bool cut = WidthOf(text) > m_maxWidth;
            for (; cut && text.Length > most; text = text[most..]) wrapped.Append(text, 0, most).Append('\n');
            if (!cut || text.Length > 0) wrapped.Append(text).Append('\n');
        }
    }
}
