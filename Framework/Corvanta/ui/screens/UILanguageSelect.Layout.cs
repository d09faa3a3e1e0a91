namespace DuridaRuvir;

public sealed partial class UILanguageSelect
{
    private const float Room = 1200, StripHeight = 56, RowHeight = 108, RowGap = 14, LargestFlag = 50;

    private readonly Dictionary<string, TabFace> strip = [];
    private Node goBtnClose = null!;
    private Label title = null!;
    private ItemList<LocalizationConfigData> list = null!;

    [Scene("LanguageSelect")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UILanguageSelect>("LanguageSelect");
        at.Dim().Node.Add<EmptyStand>();
        s.goBtnClose = at.Back(nameof(OnBtnClose)).Node;
        s.title = at.Word("Language", 44, width: 1000);

        var row = at.Row(0, name: "Countries").At(40, 116);
        string[] countries = [.. s.Countries()];
        float width = Math.Min(76, Room / countries.Length), flag = Math.Min(LargestFlag, width - 12);
        foreach (var code in countries)
        {
            var tab = row.Tab("", null, nameof(OnChkCountry), width, StripHeight, centered: true).Named(code);
            tab.Button.Surface().Flag(code, flag).At((width - flag) / 2, (StripHeight - flag * 2 / 3) / 2);
            tab.Button.Node.Need<ButtonFace>().Box.Alpha = 0;
            tab.Button.UserData = code;
            s.strip[code] = tab;
        }

        s.list = at.List<LocalizationConfigData>(Room, 4 * RowHeight + 3 * RowGap, RowHeight + RowGap, edge: 16, cell: cell =>
        {
            var button = cell.Button(ButtonKind.Plate, "", null, nameof(OnBtnLanguage), Room, RowHeight, left: true, radius: 14);
            var face = button.Surface();
            var name = face.Heading("", 80).At(32, 0);
            (name.Face, name.Tracking) = (Face.Black, -0.05f);
            var template = face.Group("displayRoot").At(32, 8);
            var tick = face.Fill(60, 60, Palette.Ink, 30, "Tick").At(Room - 92, 24);
            tick.Icon("tick", 34).At(13, 13);
            return (language, _) => s.ShowLanguage(language, button, name, template, tick);
        }).At(40, 204);
        s.list.Grows = true;
    }

    private void ShowLanguage(LocalizationConfigData language, Button button, Label name, Node template, Node tick)
    {
        bool inForce = language.fileName == Localization.instance.currentLanguage;
        button.Node.Name = language.iso2Name + "-" + selCountryCode;
        button.FirstFocus = inForce;
        button.Node.Need<ButtonFace>().Become(inForce ? ButtonKind.Sun : ButtonKind.Plate);
        tick.SetActive(inForce);
        tick.GetBelow<Sprite>(includeInactive: true)!.Color = Palette.Chalk;
        for (int i = template.ChildCount; i-- > 0;) template.Child(i).DestroyNow();
        bool drawn = language.displayTemplate.Length > 0;
        if (drawn) Resources.Instantiate("Localization/" + language.displayTemplate, template);
        // Each says its own name, whatever the others are called in it.
        name.Raw(drawn ? "" : language.displayName);
    }
}
