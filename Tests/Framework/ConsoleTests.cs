/*
 * Drives the debug console through its own buttons and compares the text of its label with what
 * the filters should let through. Open and Filter prepare it, Take feeds it lines directly, and
 * Shown reads the result. The first test keeps its folder for a second launch, to see that the
 * filters and the open state return.
 */
using DuridaRuvir;

namespace Tests;

public class ConsoleTests
{
    private static string Shown()
    {
        // Lines may come from other threads, so the game steps before the label is read.
        Fresh.Steps();
        return debugConsole.inst!.Node.GetAllBelow<Label>(includeInactive: true).Single(static l => l.Node.Name == "Label").Text;
    }

    private static void Open()
    {
        Services.Start();
        debugConsole.Open();
        Fresh.Steps(20);
        Fresh.Play("press btnConsole\nwait 0.3\npress btnSettings\nwait 0.3");
    }

    private static void Filter(string check, string input, string words) =>
        Fresh.Play($"press {check}\nwait 0.3\npress {input}\nwait 0.3\ntype {words}\nkey Enter\nwait 0.3");

    [Fact]
    public void Words_choose_what_is_shown_and_errors_always_are()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            Open();
            Filter("Without", "inpFilterExclude", "net");
            // Blanks and empty entries must drop out, leaving "ads" as the single word.
            Filter("Only", "inpFilterInclude", ", ads ,,");
            var console = debugConsole.inst!;
            console.Clear();
            foreach (var line in (string[])["some ads", "a net", "ads in a net", "nothing"]) console.Take(line, LogKind.Info);
            // The error has no "ads" in it and does have "net", yet it shows, cut to its first
            // line.
            Services.OnAnotherThread(() => console.Take("a net broke\n  at its corner\n  and fell", LogKind.Error));
            console.Take("ads are late", LogKind.Warning);
            // "ads in a net" stays, so a wanted word outweighs an unwanted one while both filters
            // are on.
            Assert.Equal("cleared\n[ffffff]some ads\n[ffffff]ads in a net\n[ff0000]a net broke\n[ffff00]ads are late", Shown());

            // A second press switches Only off, and "net" alone decides.
            Fresh.Play("press Only\nwait 0.3");
            console.Clear();
            foreach (var line in (string[])["some ads", "a net", "ads in a net", "nothing"]) console.Take(line, LogKind.Info);
            Assert.Equal("cleared\n[ffffff]some ads\n[ffffff]nothing", Shown());
            Assert.Equal(("", "net"), (Prefs.GetText("debugConsole.FiltersInclude"), Prefs.GetText("debugConsole.FiltersExclude")));
        }, data);
        Fresh.Run(static () =>
        {
            Services.Start();
            debugConsole.Open();
            debugConsole.inst!.Take("a net", LogKind.Info);
            debugConsole.inst.Take("a ball", LogKind.Info);
            // It is open, as it was left.
            Assert.Equal("\n[ffffff]a ball", Shown());
        }, data);
    }

    [Fact]
    public void Closed_and_written_to_by_many_it_keeps_its_length() => Fresh.Run(static () =>
    {
        Open();
        var console = debugConsole.inst!;
        Fresh.Play("press btnConsole\nwait 0.3");
        var writers = Enumerable.Range(0, 8).Select(n => new Thread(() =>
        {
            for (int i = 0; i < 5000; i++) console.Take($"{n} {i} {new string('x', 100)}", LogKind.Info);
        })).ToList();
        writers.ForEach(static w => w.Start());
        writers.ForEach(static w => w.Join());
        Fresh.Play("press btnConsole\nwait 0.3");
        var lines = Shown().TrimStart('\n').Split('\n');
        // A line takes 8 + 60 characters and a line break, so 217 lines make 14,973 and one more
        // would pass 15,000.
        Assert.InRange(Shown().Length, 14_900, 15_000);
        Assert.All(lines, static l => Assert.Equal("[ffffff]".Length + 60, l.Length));
    });
}
