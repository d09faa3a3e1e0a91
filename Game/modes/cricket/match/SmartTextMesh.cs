using System.Text;

namespace DuridaRuvir;

/// <summary>Keeps a text in the scene within a width: it breaks lines at blanks, and words that are too wide by themselves.</summary>
public sealed class SmartTextMesh : Component
{
    public string unwrappedText = "";
    public float maxWidth;
    public Text3D TheMesh = null!;

    public string Text
    {
        get => unwrappedText;
        set
        {
            if (value == unwrappedText) return;
            unwrappedText = value;
            WarpAndSetTextMeshText();
        }
    }

    /// <summary>From the middle to either side; 0 for any.</summary>
    public float MaxWidth
    {
        get => maxWidth;
        set
        {
            if (value == maxWidth) return;
            maxWidth = value;
            WarpAndSetTextMeshText();
        }
    }

    protected override void Wake()
    {
        TheMesh = Node.Need<Text3D>();
        WarpAndSetTextMeshText();
    }

    private bool IsTooWide(string text)
    {
        TheMesh.Text = text;
        return TheMesh.Bounds.X * Math.Abs(Node.LossyScale.X) / 2 > maxWidth;
    }

    public void WarpAndSetTextMeshText()
    {
        // Not woken yet: that will come back here.
        if (TheMesh is null) return;
        if (maxWidth == 0)
        {
            TheMesh.Text = unwrappedText;
            return;
        }
        string text = "";
        foreach (var word in unwrappedText.Split(' '))
        {
            string part = BreakPartIfNeeded(word) + " ";
            text = IsTooWide(text + part) ? text.TrimEnd() + Environment.NewLine + part : text + part;
        }
        TheMesh.Text = text;
    }

    /// <summary>A word that is too wide by itself is cut into pieces as wide as fit.</summary>
    public string BreakPartIfNeeded(string word)
    {
        string before = TheMesh.Text;
        var cut = new StringBuilder();
        while (IsTooWide(word))
        {
            int fit = 1;
            while (fit < word.Length && !IsTooWide(word[..(fit + 1)])) fit++;
            if (fit >= word.Length) break;
            cut.Append(word, 0, fit).Append(Environment.NewLine);
            word = word[fit..];
        }
        TheMesh.Text = before;
        return cut.Length == 0 ? word : cut.Append(word).ToString().TrimEnd();
    }
}
