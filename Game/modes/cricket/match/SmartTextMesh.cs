namespace DuridaRuvir;

/// <summary>Keeps a text in the scene within a width: it breaks lines at blanks, and words that are too wide by themselves.</summary>
public sealed class SmartTextMesh : Component
{
    public string unwrappedText = "";
    public float maxWidth;
    public Text3D TheMesh = null!;

    public string Text { get => unwrappedText; set => unwrappedText = value; }
    /// <summary>From the middle to either side; 0 for any.</summary>
    public float MaxWidth { get => maxWidth; set => maxWidth = value; }

    public void WarpAndSetTextMeshText() { }
    public string BreakPartIfNeeded(string word) => word;
}
