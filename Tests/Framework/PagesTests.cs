using DuridaRuvir;

namespace Tests;

/// <summary>
/// The pages that a player comes to, in every language, in the usual window and in a high one: no word is cut or lies on another. The ways
/// there are play scripts, which take pictures too: <c>dotnet run --project Bench -- --scene WholeTrial --play Bench/Pages/run.txt</c>.
/// </summary>
public partial class PagesTests
{
    private static readonly string[] Ways = ["newcomer", "pages", "run", "shootout", "tired"];

    public static TheoryData<string, string> All
    {
        get
        {
            var all = new TheoryData<string, string>();
            foreach (var way in Ways) foreach (var language in LanguagesTests.All) all.Add(way, language);
            return all;
        }
    }

    private static string Script(string way)
    {
        using var text = new StreamReader(typeof(Trial).Assembly.GetManifestResourceStream("Pages/" + way)!);
        return text.ReadToEnd();
    }

    /// <summary>What only flies past is none.</summary>
    private static IEnumerable<string> LastingFaults()
    {
        var seen = WordsInView.Faults().ToArray();
        if (seen.Length == 0) return seen;
        Fresh.Steps(8);
        return WordsInView.Faults().Intersect(seen);
    }

    [Theory]
    [MemberData(nameof(All))]
    public void Every_word_has_its_place(string way, string language) => Fresh.Run(() =>
    {
        LongWordsTests.Speak(language);
        var faults = new List<string>();
        int pages = 0;
        Scenes.Load("WholeTrial");
        var failure = PlayScript.Run(Script(way), said =>
        {
            pages++;
            Look();
            foreach (var (w, h) in (ReadOnlySpan<(int, int)>)[(900, 1200), (1280, 720)])
            {
                Screen.SetSize(w, h);
                Fresh.Steps(20);
                Look();
            }

            void Look() =>
                faults.AddRange(LastingFaults().Select(f => $"{said.Split(':')[0]} at {Screen.Width} x {Screen.Height}: {f}"));
        });
        Fresh.TakeErrors();
        Assert.True(failure is null, failure);
        Assert.True(pages > 3, $"only {pages} pages");
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    });
}
