namespace DuridaRuvir;

public sealed partial class UICountrySelect
{
    private const float FlagWidth = 168, FlagHeight = 112;

    private readonly Dictionary<string, TabFace> filters = [];
    private Node goBtnClose = null!, list = null!;
    private DragPanel scroll = null!;

    [Scene("CountrySelect")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UICountrySelect>("CountrySelect");
        at.Dim();
        s.goBtnClose = at.Back(nameof(OnBtnClose)).Node;
        at.Word("Your country", 44).At(112, 32);

        var row = at.Row(5, name: "Filters").At(40, 100);
        foreach (var filter in new[] { All, Top }.Concat(Enumerable.Range('A', 26).Select(static c => ((char)c).ToString())))
        {
            var tab = row.Tab(filter, null, nameof(OnChkFilter), filter.Length > 1 ? 58 : 36.5f, 40, 17, centered: true);
            if (filter.Length == 1) tab.Button.Content().GetBelow<Label>()!.Raw(filter);
            tab.Button.UserData = filter;
            s.filters[filter] = tab;
        }

        var window = at.Add("Countries", n => n.Add<Panel>(static p =>
        {
            p.Clip = new Rect(-20, -564, 1280, 580);
            p.Softness = new Vector2(0, 16);
        })).At(40, 156);
        s.list = window.Add("List", n => n.Add<Grid>(g => (g.CellWidth, g.CellHeight, g.PerLine) = (206.4f, 174, 6))).At(0, 16);
        s.scroll = window.Add<DragPanel>(p => p.Content = s.list);
    }

    private void AddCountry(string[] line, string name)
    {
        var b = list.Button(ButtonKind.Plate, "", null, nameof(OnBtnCountry), FlagWidth, FlagHeight, radius: 13).Named(name);
        b.UserData = string.Join(',', line);
        b.Surface().Flag(line[0], FlagWidth);
        b.Surface().Heading("", 18, Palette.Chalk).Aligned(TextAlign.Center, FlagWidth + 30).At(-15, FlagHeight + 10).textLoc = name;
    }
}
