namespace DuridaRuvir;

internal static class TestWords
{
    /// <summary>Test scenes speak to those who work on the game: their texts are no keys.</summary>
    public static void WithoutWords(this Node root)
    {
        foreach (var words in root.GetAllBelow<UILocalize>(includeInactive: true)) words.Enabled = false;
    }
}
