namespace DuridaRuvir;

/// <summary>
/// Keeps a label in the player's language: the label's own text is the key, or a number whose digits follow the language.
/// </summary>
public sealed class UILocalize : Component
{
    private string shown = "", mLanguage = "";

    public string key { get; set; } = "";
    public bool locNumbers { get; set; }

    protected override void Wake()
    {
        if (key.Length == 0) key = Get<Label>()?.Text ?? "";
    }

    protected override void WhenEnabled()
    {
        if (Localization.instance.currentLanguage != mLanguage) Localize();
    }

    /// <summary>The texts changed.</summary>
    public void OnLocalize(Localization loc)
    {
        if (Enabled && loc.currentLanguage != mLanguage) Localize();
    }

    public void Localize()
    {
        // A text that the screen has put there since is the screen's.
        if (key.Length == 0 || Get<Label>() is not { } label || label.Text != shown && label.Text != key) return;
        mLanguage = Localization.instance.currentLanguage;
        label.textLoc = shown = locNumbers ? Localization.LocalizeNumber(key) : Localization.Localize(key);
    }
}
