namespace DuridaRuvir;

/// <summary>A piece of a screen of which each language has a template of its own: the text of a key names it.</summary>
public sealed class LocalizePrefab : Component
{
    private Node? goLocalized;
    private string mLanguage = "";

    /// <summary>Folder of the templates.</summary>
    public string prefabDir { get; set; } = "";
    public string key { get; set; } = "prefab_SplashTitle";

    protected override void WhenEnabled() => OnLocalize(Localization.instance);

    /// <summary>The texts changed.</summary>
    public void OnLocalize(Localization loc)
    {
        if (loc.currentLanguage == mLanguage) return;
        mLanguage = loc.currentLanguage;
        goLocalized.OrNull()?.DestroyNow();
        goLocalized = Resources.Instantiate(prefabDir + "/" + Localization.Localize(key), Node);
    }
}
