namespace DuridaRuvir;

/// <summary>The language of the game: each says its own name, and a press changes it at once. Flags lead to those of a country.</summary>
public sealed partial class UILanguageSelect : BaseScreen
{
    private static bool bSelectionOptional;

    /// <summary>Always in the strip, whether a language names it or not.</summary>
    public string countryCodeShow { get; set; } = "US";

    private string selCountryCode = "";

    public static void LoadAndShow(BaseScreen? scrBack, bool selectionOptional)
    {
        bSelectionOptional = selectionOptional;
        Open<UILanguageSelect>(scrBack);
    }

    /// <summary>There is something to choose from.</summary>
    public static bool IsOffered => Readable.Skip(1).Any();

    private static IEnumerable<LocalizationConfigData> Readable => Localization.Config?.configs.Where(static c => c.CanBeRead) ?? [];

    private IEnumerable<string> Countries() => WorldCupModeConfig.Get().cpn.top31Countries.Select(static n => n.countryCode)
        .Where(code => code == countryCodeShow || Localization.Config?.HasCountry(code) == true);

    public override void Show()
    {
        base.Show();
        ShowClose(bSelectionOptional);
        var device = Localization.instance.DeviceCountryCode;
        // The machine speaks of a kingdom, the game of its nations. One that names no country leaves the player's own.
        string[] homes = [device == "GB" ? "EN" : device, PlayerProgressService.Get()?.GetCodeForCountrySet() ?? ""];
        Select(Array.Find(homes, strip.ContainsKey) ?? strip.Keys.First());
    }

    private void ShowClose(bool show)
    {
        goBtnClose.SetActive(show);
        title.At(show ? 112 : 40, 32);
    }

    private void OnChkCountry(Button flag) => Select((string)flag.UserData!);

    private void Select(string country)
    {
        selCountryCode = country;
        strip[country].Select();
        // Only the chosen flag has a ground.
        foreach (var tab in strip.Values) tab.Node.Need<ButtonFace>().Fill = Palette.Chalk.WithAlpha(tab.Selected ? 1 : 0);
        ShowLanguages();
        List.ToTop();
    }

    /// <summary>Large rows where the window is high enough for all of them.</summary>
    private ItemList<LocalizationConfigData> List =>
        2 * HighWindow.Room >= Rows * (HighRow + HighGap - LowRow - LowGap) ? lstHigh : lstLow;

    private void ShowLanguages()
    {
        foreach (var l in (ReadOnlySpan<ItemList<LocalizationConfigData>>)[lstLow, lstHigh]) l.Node.SetActive(l == List);
        // What is spoken there comes first, then what is offered everywhere.
        List.Show(Readable.Where(c => c.MatchesCountry(selCountryCode)).OrderByDescending(c => c.HasCountry(selCountryCode)));
    }

    protected override void Update()
    {
        base.Update();
        if (List.Node.ActiveSelf) return;
        var focus = Node.GetAllBelow<Button>().Find(static b => b.HasFocus)?.UserData;
        ShowLanguages();
        if (focus is LocalizationConfigData language) List.GoTo(language);
    }

    private void OnBtnLanguage(Button pressed)
    {
        var language = (LocalizationConfigData)pressed.UserData!;
        Localization.instance.currentLanguage = language.fileName;
        UtilExt.GA_LogEvent("Language", language.fileName);
        ShowClose(true);
        ShowLanguages();
    }

    private void OnBtnClose() => Hide(true);

    protected override void OnBack()
    {
        if (goBtnClose.ActiveSelf) OnBtnClose();
    }
}
