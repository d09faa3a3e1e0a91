/*
 * Searches the game's sources, layouts and text data for words that the player could not read in
 * his language. One test gathers the keys in use and fails on those without an English line, with
 * two, or with an unfilled place. The other fails on message calls that hold plain words instead
 * of a lookup. Both take the code from Sources.
 */
using System.Text.RegularExpressions;
using DuridaRuvir;

namespace Tests;

/// <summary>Everything that code, layouts or data say has its text.</summary>
public partial class WordsLintTests
{
    /// <summary>
    /// Sees literal keys alone: Loc("Full") matches, Loc(name) does not. The group "fills" takes
    /// part when the lookup is the first argument of Format or FormatUI. Named groups are numbered
    /// after the others, so the key is group 1.
    /// </summary>
    [GeneratedRegex("""(?<fills>\bFormat(?:UI)?\(\s*(?:\w+\.)?)?\bLoc(?:alize)?\("([^"]+)"\)""")]
    private static partial Regex Spoken();

    [Fact]
    public void No_text_is_missing_in_English() => Fresh.Run(() =>
    {
        var texts = new ByteReader(Resources.Bytes("Localization/English.txt")!).ReadDictionary();
        var nets = Nets.Words;
        var missing = new SortedDictionary<string, string>();
        void Need(string key, string where, bool inNets = false)
        {
            // An empty key asks for nothing. TryAdd keeps the first place where a key was found
            // missing.
            if (key.Length > 0 && !texts.ContainsKey(key) && !(inNets && nets.ContainsKey(key))) missing.TryAdd(key, where);
        }

        // Filled by the loop over the sources and searched by the one over the layouts, so the
        // sources have to come first.
        string netsCode = "";
        foreach (var file in Sources())
        {
            string code = File.ReadAllText(file);
            bool inNets = file.Contains("cricket");
            if (inNets) netsCode += code;
            foreach (System.Text.RegularExpressions.Match m in Spoken().Matches(code))
            {
                string key = m.Groups[1].Value;
                Need(key, Path.GetFileName(file), inNets);
                // The speed is filled in when it changes.
                if (!m.Groups["fills"].Success && key != "SpeedN" && texts.TryGetValue(key, out var text) && text.Contains("{0"))
                    missing.TryAdd(key, Path.GetFileName(file) + " shows its places unfilled");
            }
        }
        foreach (var tip in Resources.Text("Text/LoadingTips_Config")!.Split('\n', StringSplitOptions.TrimEntries))
            Need(tip, "LoadingTips_Config");
        // A line "x" needs both "x_Q" and "x_A". Empty lines are stopped here, since "_Q" would no
        // longer be empty for Need.
        foreach (var question in Resources.Text("Text/FAQ")!.Split('\n', StringSplitOptions.TrimEntries))
            foreach (var part in (ReadOnlySpan<string>)["_Q", "_A"])
                if (question.Length > 0) Need(question + part, "FAQ");
        foreach (var option in UserSettings.ShadowSettingNames.Concat(UserSettings.AntiAliasSettingNames)
            .Concat(Util.GetQualitySettingNames())) Need(option, "UserSettings");
        // A label without a key is looked up by its own text. The nets' words count too where
        // their code names the scene in a Scene attribute, or where the label is switched off.
        foreach (var (name, root) in Layouts())
            foreach (var words in root.GetAllBelow<UILocalize>(includeInactive: true))
                if (words.Enabled && !words.locNumbers)
                    Need(words.key.Length > 0 ? words.key : words.Get<Label>()!.Text, name,
                        inNets: netsCode.Contains($"[Scene(\"{name}\")]") || IsOff(words.Node));

        // The dictionary has one entry for each key and would hide a repeat, so the raw lines are
        // counted, those of both texts together.
        var lines = (Resources.Text("Localization/English") + Nets.Text("English.cricket.txt")).Split('\n');
        var twice = lines.Where(static l => l.Contains(" #=# "))
            .Select(static l => l.Split(" #=# ")[0]).CountBy(static k => k).Where(static k => k.Value > 1);
        foreach (var (key, _) in twice) missing.Add(key, "written twice");
        Assert.True(missing.Count == 0,
            "Whatever the player reads has a line \"key #=# text\" in Content/Localization/English.txt, or in the one of the nets. "
            + "These have none, or two, or are said without what the game fills in:\n"
            + string.Join("\n", missing.Select(static m => $"{m.Key}   ({m.Value})")));
    });

    /// <summary>Whoever shows the screen has to switch it on: the nets do so with what only they have.</summary>
    private static bool IsOff(Node node)
    {
        // The climb ends at the node with the BaseScreen, whose own switch is not looked at.
        for (var n = node; n is not null && n.Get<BaseScreen>() is null; n = n.Parent)
            if (!n.ActiveSelf) return true;
        return false;
    }

    // What is said at once, up to the buttons of a question, and without what was looked up.
    [GeneratedRegex("""\b(?:[sS]howMessge|MessageToast\.Show|UIToolTip\.Show)\((?:(?!MessageBoxType)[^;])*""")]
    private static partial Regex Sayings();

    /// <summary>
    /// Counts the brackets, so that Loc(Name("x")) goes as a whole and not just up to the first
    /// closing one.
    /// </summary>
    [GeneratedRegex("""\b\w*Loc\((?>[^()]|(?<open>\()|(?<-open>\)))*(?(open)(?!))\)""")]
    private static partial Regex LookedUp();

    /// <summary>
    /// Words are two letters in a row, the first not behind a backslash: "\n\n" does not count. The
    /// outer spaces keep the quotes apart from the raw string's and are ignored in the pattern.
    /// </summary>
    [GeneratedRegex(""" "(?:[^"\\]|\\.)*?(?<!\\)\p{L}{2}[^"]*" """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Bare();

    /// <summary>
    /// Lookups are cut out first, or the key in Loc("Full") would count as words. Colour marks such
    /// as "[ffff00]" hold letters too and are dropped at the end.
    /// </summary>
    private static IEnumerable<string> BareTexts(string code) => Sayings().Matches(code)
        .SelectMany(static saying => Bare().Matches(LookedUp().Replace(saying.Value, ""))).Select(static text => text.Value)
        .Where(static text => !text.StartsWith("\"["));

    [Fact]
    public void Nothing_is_said_in_English_alone()
    {
        // Shows that the patterns do find something, without which the empty result below would
        // prove little. "key" is not reported because the match stops at MessageBoxType.
        Assert.Equal(["\"Disk full\"", "\"Really?\"", "\"{n} kicks\""], BareTexts("""
            MessageToast.Show("Disk full", Loc("Full"), "[ffff00]");
            DialogService.Get().ShowMessge(Loc(sure ? "Yes" : "No"), "Really?" + "\n\n" + Loc(Name("x")), MessageBoxType.OK, "key");
            UIToolTip.Show($"{n} kicks", at);
            """));
        var bare = Sources().SelectMany(static f => BareTexts(File.ReadAllText(f)).Select(text => $"{text}   ({Path.GetFileName(f)})"));
        Assert.Equal([], bare);
    }

    internal static IEnumerable<string> Sources()
    {
        // Climbs from the folder of the running tests to the one with the solution, and throws if
        // there is none above.
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Penalty.slnx"))) folder = folder.Parent!;
        return new[] { "Framework", "Game" }
            .SelectMany(room => Directory.EnumerateFiles(Path.Combine(folder.FullName, room), "*.cs", SearchOption.AllDirectories))
            .Where(static f => !f.Contains("obj"));
    }

    /// <summary>Every scene and template that players see, built but not awake.</summary>
    private static IEnumerable<(string Name, Node Root)> Layouts()
    {
        foreach (var name in Scenes.Names.Where(static n => !n.Contains("Gallery") && !n.Contains("Test")).ToArray())
            foreach (var root in Scenes.LayOut(name)?.Roots.ToArray() ?? []) yield return (name, root);
        foreach (var path in Resources.TemplatePaths.ToArray())
            if (Resources.LayOut(path) is { } root) yield return (path, root);
    }
}
