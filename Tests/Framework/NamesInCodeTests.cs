using System.Text.RegularExpressions;
using DuridaRuvir;
using Found = System.Text.RegularExpressions.Match;

namespace Tests;

/// <summary>
/// An icon that nobody has drawn is not seen, a sound that nobody has made is not heard, and the game plays on without a word.
/// </summary>
public partial class NamesInCodeTests
{
    [GeneratedRegex("""\b(\w+)\((this )?([^()]*?)\bstring\?? icon\b""")]
    private static partial Regex TakesIcon();

    [GeneratedRegex("""(?<start>"icon/|\b[iI]con = ")(?<name>\w+)"(?! \+)""")]
    private static partial Regex WholeIcon();

    [GeneratedRegex("""\b(?:PlaySoundVariation(?:RT)?|PlaySoundStep|FadeOut|Play)\(""")]
    private static partial Regex Plays();

    [GeneratedRegex("""\b(?:sfx\w*|ClickSound) = "(?<name>[^"]+)"|"(?<name>sv[A-Z][^"]*)" """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex WholeSound();

    /// <summary>What an argument may come to. What it is compared with, and what more is put to, is no name.</summary>
    [GeneratedRegex("""(?<!(?:[=!]=|\bis|\bor) )"(?<name>[^"]+)"(?! (?:=>|or|\+))""")]
    private static partial Regex Names();

    private static readonly Dictionary<string, string> Code =
        WordsLintTests.Sources().ToDictionary(static f => Path.GetFileName(f), File.ReadAllText);

    [Fact]
    public void Each_icon_that_the_code_names_is_drawn()
    {
        var named = new Dictionary<string, string>();
        // Pieces of the kit are called on a node from anywhere; all others take icons in their own file.
        var takers = Code.SelectMany(static f => TakesIcon().Matches(f.Value).Select(m =>
            (File: m.Groups[2].Success ? "" : f.Key, Call: (m.Groups[2].Success ? @"\." : @"(?<![.\w])") + m.Groups[1].Value + @"\(",
                Place: m.Groups[3].Value.Count(static c => c == ',') - (m.Groups[2].Success ? 1 : 0)))).Distinct().ToArray();
        foreach (var (file, code) in Code)
        {
            foreach (var (_, call, place) in takers.Where(t => t.File.Length == 0 || t.File == file))
                foreach (Found m in Regex.Matches(code, call))
                    if (Arguments(code, m.Index + m.Length).ElementAtOrDefault(place) is { } icon) Take(Names(), icon, file);
            Take(WholeIcon(), code, file);
        }
        Assert.True(named.Count > 60, $"Only {named.Count} icons were found");
        IconArt.Register();
        Assert.Equal([], named.Where(static n => Resources.Load<VectorArt>("icon/" + n.Key) is null));

        void Take(Regex names, string text, string file)
        {
            foreach (Found m in names.Matches(text)) named.TryAdd(m.Groups["name"].Value, file);
        }
    }

    [Fact]
    public void Each_sound_that_the_code_names_is_made_and_each_that_is_made_is_named()
    {
        var named = new Dictionary<string, string>();
        foreach (var (file, code) in Code)
        {
            foreach (Found m in Plays().Matches(code))
                foreach (var argument in Arguments(code, m.Index + m.Length).Take(2)) // some begin with a delay
                    foreach (Found name in Names().Matches(argument)) named.TryAdd(name.Groups["name"].Value, file);
            foreach (Found m in WholeSound().Matches(code)) named.TryAdd(m.Groups["name"].Value, file);
        }
        Assert.True(named.Count > 50, $"Only {named.Count} sounds were found");
        var made = SoundArt.Names.ToHashSet();
        Assert.Equal([], named.Where(n => !made.Contains(n.Key)));
        // Names that are kept elsewhere first, and put together of two.
        Assert.Equal([], made.Where(static n => !Code.Values.Any(code =>
            code.Contains($"\"{n}\"") || code.Contains($"\"{n[..(n.IndexOf('-') + 1)]}\" +"))));
    }

    /// <summary>What stands between the commas of a call.</summary>
    /// <param name="code">The whole file.</param>
    /// <param name="at">Behind the bracket that opens it.</param>
    private static IEnumerable<string> Arguments(string code, int at)
    {
        int start = at, depth = 0;
        for (bool quoted = false; at < code.Length && depth >= 0; at++)
        {
            char c = code[at];
            if (c == '"' && code[at - 1] != '\\') quoted = !quoted;
            if (quoted) continue;
            if (c is '(' or '[' or '{') depth++;
            else if (c is ')' or ']' or '}') depth--;
            if (depth >= 0 && (c != ',' || depth > 0)) continue;
            yield return code[start..at];
            start = at + 1;
        }
    }
}
