/*
 * Lays out the country chooser: a back button, a title, a row of filter tabs and a list of flags.
 * Layout leaves the row empty; Show has LayOutFilters fill it before SetFilter looks up its tab in
 * the filters dictionary. Each tab carries its filter in UserData, where OnChkFilter reads it.
 */
namespace DuridaRuvir;

public sealed partial class UICountrySelect
{
    private const float FlagWidth = 168, FlagHeight = 112, RoomForLetters = 1079;

    private readonly Dictionary<string, TabFace> filters = [];
    private Node goBtnClose = null!, goFilters = null!;
    private string lettersOf = "";
    private Label title = null!;
    private ItemList<Country> list = null!;

    [Scene("CountrySelect")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UICountrySelect>("CountrySelect");
        at.Dim().Node.Add<EmptyStand>();
        s.Node.Add<SyncIndicator>();
        s.goBtnClose = at.Back(nameof(OnBtnClose)).Node;
        s.title = at.Word("Your country", 44, width: 1000);

        s.goFilters = at.Row(5, name: "Filters").At(40, 100);
        // Six flags and five gaps fill the width exactly: 6 * 168 + 5 * 38.4 = 1200.
        s.list = at.List<Country>(1200, 532, FlagHeight + 24, columns: 6, gap: 38.4f, edge: 16, cell: static at =>
        {
            var face = at.Button(ButtonKind.Plate, "", null, nameof(OnBtnCountry), FlagWidth, FlagHeight, radius: 13).Surface();
            var flag = face.Flag("", FlagWidth);
            var name = face.Heading("", 18, Palette.Chalk).Aligned(TextAlign.Center, FlagWidth + 30).At(-15, FlagHeight + 10);
            return (country, _) => (flag.Name, name.Text) = ("flag/" + country.Code, country.Shown);
        }).At(40, 172);
        s.list.Grows = true;
    }

    /// <summary>Letters of the names as they are shown: the row follows the language.</summary>
    private void LayOutFilters()
    {
        if (lettersOf == Localization.instance.currentLanguage) return;
        lettersOf = Localization.instance.currentLanguage;
        // The old tabs are destroyed next, so the dictionary must not go on holding them.
        filters.Clear();
        while (goFilters.ChildCount > 0) goFilters.Child(0).DestroyNow();
        // No letter leads to an empty page.
        string[] letters = [.. Countries().Select(static c => Alphabet.Letter(c.Shown)).Distinct().Order(StringComparer.Ordinal)];
        // The letters share what the two word tabs leave. With 26 letters each gets 1079 / 26 - 5,
        // about 36.5, and the row ends level with the list: 2 * (58 + 5) + 1079 - 5 = 1200.
        float width = RoomForLetters / letters.Length - 5;
        foreach (var filter in new[] { All, Top }.Concat(letters))
        {
            bool isWord = filter.Length > 1;
            var tab = goFilters.Tab(isWord ? filter : "", null, nameof(OnChkFilter), isWord ? 58 : width, 40, 17,
                centered: true).Named(filter);
            if (!isWord) tab.Button.Content().Text("", 17, Face.Bold).Raw(filter);
            tab.Button.UserData = filter;
            filters[filter] = tab;
        }
    }
}
