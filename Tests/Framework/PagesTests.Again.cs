using System.Reflection;
using System.Text.RegularExpressions;
using DuridaRuvir;
using Page = System.Collections.Generic.List<(string Node, string Look, System.Numerics.Vector4 Sides)>;
using Pages = System.Collections.Generic.SortedDictionary<string,
    System.Collections.Generic.List<(string Node, string Look, System.Numerics.Vector4 Sides)>>;

namespace Tests;

// A page is built once and opened often. Whatever was changed in between, it looks as after a fresh start.
public partial class PagesTests
{
    /// <summary>A button that breathes, or waits until its price was read, moves by less.</summary>
    private const float Moves = 8;

    /// <summary>Clocks and mines go on meanwhile, and the first country of the list is another one in another language.</summary>
    [GeneratedRegex(@"\d+|flag/\w+")]
    private static partial Regex Varies();

    [Theory]
    [InlineData("newcomer")]
    [InlineData("pages")]
    [InlineData("run")]
    [InlineData("shootout")]
    [InlineData("tired")]
    public void A_page_looks_the_second_time_as_after_a_fresh_start(string way) => Compare(4, (isHigh, first, again) =>
    {
        Scenes.Load("WholeTrial");
        var failure = PlayScript.Run(Script(way), said =>
        {
            // A question is asked once, and a match has a test of its own.
            if (BaseScreen.Front is not { IsMatch: false } page || DialogService.Get().IsDialogActive()) return;
            // Nothing of this changes what comes after.
            var dice = typeof(Rng).GetFields(BindingFlags.Static | BindingFlags.NonPublic)
                .Select(static f => (Field: f, Value: f.GetValue(null))).ToArray();
            var notices = PopUpChain.Steps;
            PopUpChain.Steps = [];
            OpenAgain(page, isHigh, said.Split(':')[0], first, again);
            PopUpChain.Steps = notices;
            foreach (var (field, value) in dice) field.SetValue(null, value);
        });
        Assert.True(failure is null, failure);
    });

    [Fact]
    public void So_does_every_screen_by_itself() => Compare(50, static (isHigh, first, again) =>
    {
        Player.ArrivesAndIsReady();
        Scenes.Load("SoundList");
        foreach (var name in LayoutTests.SceneNames)
        {
            var page = Scenes.Load(name)?.Roots.SelectMany(static r => r.GetAllBelow<BaseScreen>(includeInactive: true)).FirstOrDefault();
            page?.Show();
            Fresh.Steps(60);
            if (page?.uiCam is not null) OpenAgain(page, isHigh, name, first, again);
            page?.Hide(false);
            Fresh.Steps(20);
            foreach (var loaded in Scenes.Loaded.Where(static l => l.Name != "SoundList").ToArray()) Scenes.Unload(loaded);
            BaseScreen.HideAllActiveScreens();
        }
    });

    [Theory]
    [InlineData("Strike Turbo")]
    [InlineData("Save Relax")]
    public void So_does_a_match_that_goes_on(string mode)
    {
        var data = Fresh.Folder();
        Page first = [], again = [];
        Fresh.Run(() =>
        {
            Begin(false);
            Fresh.Play("press Play\nuntil pause\nwait 3\ntype score 12\ntype good\nwait 9");
            Fresh.Play("press pause\nwait 1\npress Menu\nuntil Play\nwait 1");
            ComeBack(BaseScreen.Front!, true);
            GoOn(again);
        }, data);
        Fresh.Run(() =>
        {
            Begin(true);
            GoOn(first);
        }, data);
        Assert.True(first.Count > 15, $"only {first.Count} pieces");
        Assert.True(!Differences(first, again).Any(), string.Join("\n", Differences(first, again)));

        void Begin(bool isHigh)
        {
            LongWordsTests.Speak("English");
            Turn(isHigh);
            Scenes.Load("WholeTrial");
            Fresh.Play("until Settings");
            // Nothing is asked and nothing explained.
            PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
            UserSettings.TimingHint = false;
            Fresh.Play($"wait 1\npress {mode}\nwait 1");
        }

        static void GoOn(Page page)
        {
            Fresh.Play("press Play\nuntil pause\nwait 3");
            foreach (var canvas in UICamera.Active.Where(static c => c.Visible).ToArray())
                // The ring runs, so its chance is another one, and so is the best cell.
                page.AddRange(WordsInView.Seen(canvas).Where(static p =>
                    !p.Node.Contains("/pnlGoalCellSel/") && !p.Look.Contains('%') && !p.Look.Contains("---")));
        }
    }

    /// <summary>
    /// Two games go the same way, one in English in the usual window, the other in German in a high one. Each opens every page once more
    /// in the other's language and window, and has to find there what the other one saw first.
    /// </summary>
    private static void Compare(int least, Action<bool, Pages, Pages> play)
    {
        Pages usual = [], usualAgain = [], high = [], highAgain = [];
        Go(false, usual, highAgain);
        Go(true, high, usualAgain);
        Assert.True(usual.Count >= least, $"only {usual.Count} pages");
        var faults = new List<string>();
        foreach (var (seen, later) in new[] { (usual, usualAgain), (high, highAgain) })
            foreach (var (name, page) in seen) faults.AddRange(Differences(page, later[name]).Select(d => $"{name}: {d}"));
        Assert.True(faults.Count == 0, string.Join("\n", faults.Take(40)) + $"\n{faults.Count} differences");

        void Go(bool isHigh, Pages first, Pages again) => Fresh.Run(() =>
        {
            LongWordsTests.Speak("English");
            Turn(isHigh);
            play(isHigh, first, again);
            Fresh.TakeErrors();
        });
    }

    private static void Turn(bool toHigh)
    {
        Localization.instance.currentLanguage = toHigh ? "German" : "English";
        Screen.SetSize(toHigh ? 900 : 1280, toHigh ? 1200 : 720);
    }

    private static void OpenAgain(BaseScreen page, bool isHigh, string name, Pages first, Pages again)
    {
        // A pointer that lies on a button lights it up.
        Input.Push(new InputEvent(InputKind.Move, Key.None, default, Time.RealTime));
        Fresh.Steps(10);
        first[name] = [.. WordsInView.Seen(page.uiCam!)];
        int open = Array.FindIndex(Tabs(page), static t => t.Selected);
        for (int i = 0; i < Tabs(page).Length; i++)
        {
            Tabs(page)[i].Button.Click();
            Fresh.Steps();
        }
        ComeBack(page, !isHigh, open);
        // Figures count up.
        Fresh.Steps(50);
        again[name] = [.. WordsInView.Seen(page.uiCam!)];
        ComeBack(page, isHigh, open);
    }

    private static void ComeBack(BaseScreen page, bool toHigh, int tab = -1)
    {
        page.Hide(false);
        Fresh.StepUntil(() => !page.Node.ActiveInTree);
        Turn(toHigh);
        page.Show();
        Fresh.Steps(20);
        if (tab >= 0 && !Tabs(page)[tab].Selected) Tabs(page)[tab].Button.Click();
    }

    /// <summary>Some are laid out anew while the page is open.</summary>
    private static TabFace[] Tabs(BaseScreen page) =>
        [.. page.Node.GetAllBelow<TabFace>().Where(static t => t.Get<Button>() is { Interactable: true })];

    private static IEnumerable<string> Differences(Page first, Page again)
    {
        var (before, after) = (first.ToLookup(static p => p.Node), again.ToLookup(static p => p.Node));
        foreach (var node in before.Select(static p => p.Key).Union(after.Select(static p => p.Key)))
        {
            var (a, b) = (before[node].ToArray(), after[node].ToArray());
            for (int i = 0; i < Math.Max(a.Length, b.Length); i++)
                if (i >= a.Length) yield return $"{node} {Say(b[i])} is new";
                else if (i >= b.Length) yield return $"{node} {Say(a[i])} is gone";
                else if (Varies().Replace(a[i].Look, "") != Varies().Replace(b[i].Look, "") || IsElsewhere(a[i].Sides - b[i].Sides))
                    yield return $"{node} {Say(a[i])} is now {Say(b[i])}";
        }

        static bool IsElsewhere(Vector4 by) => Vector4.Abs(by) is var d && Math.Max(Math.Max(d.X, d.Y), Math.Max(d.Z, d.W)) > Moves;
        static string Say((string, string Look, Vector4 Sides) p) =>
            $"\"{p.Look.Replace("\n", "\\n")}\" at {p.Sides.X:0} to {p.Sides.Y:0}, {p.Sides.Z:0} to {p.Sides.W:0}";
    }
}
