/*
 * Compares the text files of the other languages with the English one, and checks how a language
 * is chosen and kept. The first test reads the files directly and gathers the faults, so that one
 * run reports them together. The others start sessions with a machine locale set by Speaks;
 * sessions that share a folder share the player's saved choice, while one without a folder is a
 * first start.
 */
using System.Text.RegularExpressions;
using DuridaRuvir;

namespace Tests;

/// <summary>Every language says all that English says.</summary>
public partial class LanguagesTests
{
    private static readonly string[] Others = ["Spanish", "Portuguese", "French", "German", "Italian", "Hindi"];
    public static IEnumerable<string> All => Others.Prepend("English");

    /// <summary>Names, and words that some other language writes as English does.</summary>
    private static readonly string[] SameWords =
    [
        "Apple", "Facebook", "Google", "Penalty", "Penalty, {0}", "Turbo", "Relax", "Centre", "Champions", "Level", "Level {0}", "Menu",
        "Mines", "minute", "minutes", "Normal", "Online", "Power-ups", "Questions", "Score", "Shop", "Total", "Version",
    ];

    /// <summary>What the game fills in, colours, and breaks that part a text from the one before or after it.</summary>
    [GeneratedRegex(@"\{\d[^}]*\}|\[[0-9A-Fa-f]{6}\]|\[-\]|\A\n+|\n+\z")]
    private static partial Regex Places();

    /// <summary>
    /// A text without four letters in a row, such as "OK" or a bare number, may be the same in two
    /// languages.
    /// </summary>
    [GeneratedRegex(@"\p{L}{4}")]
    private static partial Regex Word();

    [Fact]
    public void Every_language_has_every_text_with_its_places_to_fill() => Fresh.Run(static () =>
    {
        var english = Texts("English");
        var wrong = new List<string>();
        foreach (var language in Others)
        {
            var own = Texts(language);
            // The checks stand in this order so that a key gives one fault at most: missing, then
            // wrong places, then left in English.
            foreach (var (key, text) in english)
                if (!own.TryGetValue(key, out var said)) wrong.Add($"{language} lacks: {key} #=# {text}");
                else if (!PlacesOf(said).SequenceEqual(PlacesOf(text))) wrong.Add($"{language} fills other places, {key}: {said}");
                else if (said == text && Word().IsMatch(text) && !SameWords.Contains(text)) wrong.Add($"{language}, English: {key}");
            // A dictionary holds a key once, so doubled lines can be found just in the raw text.
            wrong.AddRange(Resources.Text("Localization/" + language)!.Split('\n').Where(static l => l.Contains(" #=# "))
                .CountBy(static l => l.Split(" #=# ")[0]).Where(static k => k.Value > 1).Select(k => $"{language}, twice: {k.Key}"));
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong.Take(80)) + $"\n{wrong.Count} texts");

        static Dictionary<string, string> Texts(string language) =>
            new ByteReader(Resources.Bytes($"Localization/{language}.txt")!).ReadDictionary();
        // Sorted and without repeats, because word order differs between languages: "{0} of {1}"
        // and "{1}: {0}" have the same places.
        static IEnumerable<string> PlacesOf(string text) => Places().Matches(text).Select(static m => m.Value).Distinct().Order();
    });

    /// <summary>The machine's language at the first start, the player's from then on.</summary>
    [Fact]
    public void The_game_speaks_as_the_machine_does_until_somebody_chooses()
    {
        var data = Fresh.Folder();
        // One folder for the three runs. The first takes German from the machine, and the later
        // ones keep it although the locale has changed.
        foreach (var (locale, language, settings) in ((string, string, string)[])
            [("de_DE", "German", "Einstellungen"), ("pt_BR", "German", "Einstellungen"), ("fi_FI", "German", "Einstellungen")])
            Fresh.Run(() =>
            {
                Speaks(locale);
                Assert.Equal((language, settings), (Localization.instance.currentLanguage, Loc("Settings")));
            }, data);
        // New players each time. Finnish has no texts, so the game falls back to English.
        foreach (var (locale, language) in ((string, string)[])[("pt_BR", "Portuguese"), ("en_GB", "English"), ("fi_FI", "English")])
            Fresh.Run(() =>
            {
                Speaks(locale);
                Assert.Equal(language, Localization.instance.currentLanguage);
            });
    }

    [Fact]
    public void A_press_changes_the_language_at_once_and_for_good()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            Speaks("fr_CH");
            Scenes.Load("Splash");
            Fresh.Play("until Réglages\nwait 0.5\npress Settings\nwait 0.6\npress Language\nwait 0.6");
            // Buttons of the list carry their language as data. A language can have several, one
            // for each country, hence the Distinct.
            var languages = BaseScreen.Front!.Node.GetAllBelow<Button>().Where(static b => b.UserData is LocalizationConfigData)
                .Select(static b => ((LocalizationConfigData)b.UserData!).fileName).Distinct().ToArray();
            // What is spoken in Switzerland, then all others.
            Assert.Equal(["French", "German", "Italian", "English", "Spanish", "Portuguese", "Hindi"], languages);
            // WithGround names the flags whose background is visible, which marks the chosen
            // country. One name in the list means that the mark has moved and not been added.
            Assert.Equal(["CH"], WithGround());
            Fresh.Play("press IT\nwait 0.2");
            Assert.Equal(["IT"], WithGround());
            // Both the open page and the one behind it must change their words without being
            // loaded again.
            Fresh.Play("press it-IT\nwait 0.2\nsee Lingua\npress Back\nwait 0.6\nsee Opzioni");
        }, data);
        Fresh.Run(static () =>
        {
            Speaks("fr_CH");
            // The machine still says French, but the choice wins, and numbers are written with a
            // comma.
            Assert.Equal(("Italian", "1,5"), (Localization.instance.currentLanguage, Util.FormatUI("{0:0.0}", 1.5)));
        }, data);

        // Of the flags.
        static IEnumerable<string> WithGround() => BaseScreen.Front!.Node.GetAllBelow<TabFace>()
            .Where(static t => t.Node.Need<ButtonFace>().Box is { Alpha: > 0, Color.A: > 0 }).Select(static t => t.Node.Name);
    }

    /// <summary>
    /// To be called first in a session, before something asks for the language.
    /// </summary>
    private static void Speaks(string locale) => Platform.Device = new TestDevice { Locale = locale };
}
