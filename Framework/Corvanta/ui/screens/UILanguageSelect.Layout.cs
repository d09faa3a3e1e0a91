/*
 * Lays out the language chooser: a strip of country flags above two lists that share one place and
 * differ in row height. Layout makes a tab for each country code and keeps it in the strip
 * dictionary under that code, which the tab also carries in UserData. Both lists come from
 * Languages, whose cells hand their parts to ShowLanguage to be filled in for a language.
 */
namespace DuridaRuvir;

public sealed partial class UILanguageSelect
{
    private const float Room = 1200, StripHeight = 56, LargestFlag = 50;
    /// <summary>As many rows as there are languages: whoever cannot read the others sees his own at once.</summary>
    private const int Rows = 7;
    private const float LowRow = 60, LowGap = 10, HighRow = 108, HighGap = 14;

    private readonly Dictionary<string, TabFace> strip = [];
    private Node goBtnClose = null!;
    private Label title = null!;
    private ItemList<LocalizationConfigData> lstLow = null!, lstHigh = null!;

    [Scene("LanguageSelect")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UILanguageSelect>("LanguageSelect");
        at.Dim().Node.Add<EmptyStand>();
        s.goBtnClose = at.Back(nameof(OnBtnClose)).Node;
        s.title = at.Word("Language", 44, width: 1000);

        var row = at.Row(0, name: "Countries").At(40, 116);
        string[] countries = [.. s.Countries()];
        // Up to 15 countries get the full 76 each. With 20 a tab is 1200 / 20 = 60 wide and its
        // flag 48, which leaves 6 free on either side.
        float width = Math.Min(76, Room / countries.Length), flag = Math.Min(LargestFlag, width - 12);
        foreach (var code in countries)
        {
            var tab = row.Tab("", null, nameof(OnChkCountry), width, StripHeight, centered: true).Named(code);
            tab.Button.Surface().Flag(code, flag).At((width - flag) / 2, (StripHeight - flag * 2 / 3) / 2);
            tab.Button.UserData = code;
            s.strip[code] = tab;
        }

        s.lstLow = s.Languages(at, LowRow, LowGap);
        s.lstHigh = s.Languages(at, HighRow, HighGap);
    }

    private ItemList<LocalizationConfigData> Languages(Node at, float high, float gap)
    {
        // Rounding before doubling keeps the tick a whole, even size: a row of 60 gets a tick of
        // 36 with a margin of 12, a row of 108 gets 64 with 22.
        float tick = MathF.Round(high * 0.3f) * 2, margin = (high - tick) / 2;
        return at.List<LocalizationConfigData>(Room, Rows * (high + gap) - gap, high, gap: gap, edge: 16, cell: cell =>
        {
            var button = cell.Button(ButtonKind.Plate, "", null, nameof(OnBtnLanguage), Room, high, left: true, radius: 14);
            var face = button.Surface();
            var name = face.Heading("", MathF.Round(high * 0.75f)).At(30, 0);
            name.Face = Face.Black;
            var template = face.Group("displayRoot").At(30, 8);
            var mark = face.Fill(tick, tick, Palette.Ink, tick / 2, "Tick").At(Room - margin - tick - 8, margin);
            mark.Icon("tick", tick * 0.6f).At(tick * 0.2f, tick * 0.2f);
            return (language, _) => ShowLanguage(language, button, name, template, mark);
        }).At(40, 204);
    }

    private void ShowLanguage(LocalizationConfigData language, Button button, Label name, Node template, Node tick)
    {
        bool inForce = language.fileName == Localization.instance.currentLanguage;
        button.Node.Name = language.iso2Name + "-" + selCountryCode;
        button.FirstFocus = inForce;
        button.Node.Need<ButtonFace>().Become(inForce ? ButtonKind.Sun : ButtonKind.Plate);
        tick.SetActive(inForce);
        // The tick was just switched off for languages not in force, so the search has to include
        // inactive nodes.
        tick.GetBelow<Sprite>(includeInactive: true)!.Color = Palette.Chalk;
        // What an earlier call put here goes first, or two templates would overlap. Counting down
        // keeps the remaining indices valid as children leave.
        for (int i = template.ChildCount; i-- > 0;) template.Child(i).DestroyNow();
        bool drawn = language.displayTemplate.Length > 0;
        if (drawn) Resources.Instantiate("Localization/" + language.displayTemplate, template);
        // Each says its own name, whatever the others are called in it.
        name.Raw(drawn ? "" : language.displayName);
    }
}
