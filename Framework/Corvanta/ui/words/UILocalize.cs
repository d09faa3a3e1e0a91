namespace DuridaRuvir;

/// <summary>
/// Keeps a label in the player's language: the label's own text is the key, or a number whose digits follow the language. A field's hint
/// and a picture with words in it follow too.
/// </summary>
public sealed class UILocalize : Component
{
    private string shown = "", mLanguage = "";

    public string key { get; set; } = "";
    public bool locNumbers { get; set; }
    /// <summary>The table around it is laid out again after a change.</summary>
    public bool repositionTableInParent { get; set; }
    /// <summary>So is the ground that fits around the label.</summary>
    public bool updateLabelWithBGInParent { get; set; }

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
        if (key.Length == 0) return;
        if (Get<Label>() is { } label)
        {
            // A text that the screen has put there since is the screen's.
            if (label.Text != shown && label.Text != key) return;
            if (Node.GetAbove<TextField>() is { } field && field.Label == label) field.Hint = shown = Words();
            else label.textLoc = shown = Words();
        }
        else if (Get<Sprite>() is { } picture) picture.Name = shown = Words();
        else return;
        mLanguage = Localization.instance.currentLanguage;
        if (repositionTableInParent) Util.GetComponentInUpTree<Table>(Node)?.Reposition();
        if (updateLabelWithBGInParent && Node.GetAbove<UILabelWithBG>() is { } ground) ground.scaleBGNow = true;
    }

    private string Words() => locNumbers ? Localization.LocalizeNumber(key) : Localization.Localize(key);
}
