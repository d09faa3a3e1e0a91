/*
 * Opens the game's screens in the real languages and in a made-up one called Long, and gathers
 * what WordsInView.Faults finds wrong with the words in view. Each test calls Speak first, brings
 * up screens directly or by playing, lets frames pass and then looks. Faults are kept as texts
 * with their place and asserted at the end, so one run names them all. Longer makes the words of
 * Long out of the English table. The last test finds its messages by searching the source code
 * with two patterns.
 */
using System.Text.RegularExpressions;
using DuridaRuvir;

namespace Tests;

/// <summary>
/// Translations are longer than English. One is made here that is longer than any, and every screen is looked at in it: no word may stand
/// outside the window, on another word or sign, or over the edge of its ground. A title that fails needs its <c>width</c>.
/// </summary>
public partial class LongWordsTests
{
    /// <summary>
    /// The order matters: text in braces, marks in brackets and a written-out \n are matched whole
    /// before letters get their turn. Otherwise the letters inside them would be lengthened and the
    /// marks broken.
    /// </summary>
    [GeneratedRegex(@"\{[^}]*\}|\[[0-9A-Fa-f]{6}\]|\[-\]|\\n|\p{L}+")]
    private static partial Regex Pieces();

    /// <summary>
    /// +60 % up to 10 letters, +40 % up to 25, +30 % beyond, spread over the words; line breaks and what the game puts in stay.
    /// </summary>
    private static string Longer(string text)
    {
        int letters = text.Count(char.IsLetter);
        double share = letters <= 10 ? 0.6 : letters <= 25 ? 0.4 : 0.3, owed = 0;
        return Pieces().Replace(text, m =>
        {
            if (!char.IsLetter(m.Value[0])) return m.Value;
            // What rounding leaves is carried on to the next word. "Play now" has 7 letters, so
            // the share is 0.6: "Play" is owed 2.4 and gets 2, "now" is owed 1.8 + 0.4 = 2.2 and
            // gets 2, which makes "Pläyen nöwen".
            owed += m.Length * share;
            // This cannot be negative, which Enumerable.Range would refuse: the carry is never
            // below -0.5, and a word adds at least 0.3.
            int more = (int)Math.Round(owed);
            owed -= more;
            var word = m.Value.Replace('a', 'ä').Replace('e', 'é').Replace('o', 'ö').Replace('u', 'ů');
            return word + string.Concat(Enumerable.Range(0, more).Select(static i => "enstärung"[i % 9]));
        });
    }

    /// <summary>Long: no language, but longer than any.</summary>
    public static TheoryData<string> All => [.. LanguagesTests.All, "Long"];

    /// <summary>
    /// Comes before anything is loaded in each test. A real language is just named in Prefs; Long
    /// has no table of its own, so one is made here, handed over and then made the current one.
    /// </summary>
    internal static void Speak(string language)
    {
        TextTools.Atlas = new InterfaceAtlas(Path.Combine(AppContext.BaseDirectory, "Fonts", "Inter.bin"));
        if (language != "Long")
        {
            Prefs.SetText("Language", language);
            return;
        }
        // A line holds a key and a text with " #=# " between them; lines that do not split into
        // exactly two are dropped. The key must stay as it is, or the game would not find the
        // text.
        var texts = Resources.Text("Localization/English")!.Split('\n').Select(static l => l.Split(" #=# "))
            .Where(static l => l.Length == 2);
        WordsTests.Languages(("Long", string.Join('\n', texts.Select(static l => $"{l[0]} #=# {Longer(l[1])}"))));
        Localization.instance.currentLanguage = "Long";
    }

    [Theory]
    [MemberData(nameof(All))]
    public void Every_screen_has_room_for_its_words(string language) => Fresh.Run(() =>
    {
        Speak(language);
        Player.ArrivesAndIsReady();
        Scenes.Load("SoundList");
        var faults = new List<string>();
        foreach (var name in LayoutTests.SceneNames)
        {
            // A name that gives no scene is passed over, while a scene without a BaseScreen is
            // still looked at.
            if (Scenes.Load(name) is not { } scene) continue;
            var screen = scene.Roots.SelectMany(static r => r.GetAllBelow<BaseScreen>(includeInactive: true)).FirstOrDefault();
            screen?.Show();
            Fresh.Steps(60);
            faults.AddRange(WordsInView.Faults().Select(f => $"{name}: {f}"));
            screen?.Hide(false);
            Fresh.Steps(20);
            // SoundList was loaded once for all rounds and has to stay. The others go, so that
            // their words are not found again under the next scene's name.
            foreach (var loaded in Scenes.Loaded.Where(static l => l.Name != "SoundList").ToArray()) Scenes.Unload(loaded);
            BaseScreen.HideAllActiveScreens();
        }
        Fresh.TakeErrors();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    });

    [Theory]
    [MemberData(nameof(All))]
    public void So_has_the_game_on_a_players_way_through_it(string language) => Fresh.Run(() =>
    {
        Speak(language);
        var faults = new List<string>();
        // What only flies past is none.
        void Look(string where)
        {
            // A fault counts if it is found again, in the same words, eight frames later. ToArray
            // makes sure that the first look is over before those frames pass.
            var seen = WordsInView.Faults().ToArray();
            if (seen.Length == 0) return;
            Fresh.Steps(8);
            faults.AddRange(WordsInView.Faults().Intersect(seen).Select(f => $"{where}: {f}"));
        }
        void Play(string where, string steps)
        {
            Fresh.Play(steps);
            Look(where);
        }

        Scenes.Load("Splash");
        Play("main menu", "until Settings\nwait 1");
        PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
        Play("settings", "press Settings\nuntil Country\nwait 0.6");
        Play("main menu", "press Back\nuntil Strike Turbo\nwait 0.6");
        foreach (var mode in new[] { "Strike Turbo", "Save Relax" })
        {
            Play(mode + " menu", $"press {mode}\nuntil Back\nwait 0.6");
            Fresh.Play("press Play\nuntil pause");
            // The first 16 rounds press Space and wait half a second each, about 8 seconds of
            // play. No count ends the loop: one of the two screens has to come.
            for (int i = 0; !NewHighScoreScreen.IsActive() && !SaveMeScreen.IsActive(); i++)
            {
                Fresh.Play(i < 16 ? "key Space\nwait 0.5" : "wait 0.5");
                Look(mode);
                // After some real kicks a good run is to end.
                if (i < 16 || ((GMContPenaltyBase)InPlay.Controller).GetState() != GMContPenaltyBase.State.CellSelect) continue;
                // Done only while the game waits in CellSelect. The bad kick is left to the game's
                // next update instead of being made here, between frames.
                Trial.Score(12);
                TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: false));
            }
            // A run ends in one of two ways. If going on is offered, that is refused first, and
            // Continue then leads to the mode's menu. If not, play resumes after Continue and has
            // to be left by pause and Menu. Both ways meet at the mode's menu.
            bool mayGoOn = SaveMeScreen.IsActive();
            if (mayGoOn)
            {
                Play("play on", "wait 1");
                Play("quit", "press Quit run\nwait 0.6");
                Fresh.Play("press Yes");
            }
            Play("new high score", "until Continue\nwait 1");
            Fresh.Play("press Continue");
            if (!mayGoOn)
            {
                Play("paused", "until pause\nwait 5\npress pause\nwait 0.6");
                Fresh.Play("press Menu");
            }
            Play(mode + " menu", "until Back\nwait 0.6");
            Play("main menu", "press Back\nuntil Settings\nwait 0.6");
        }
        Fresh.TakeErrors();
        // The same place is looked at many times, so equal faults are put together with their
        // number.
        Assert.True(faults.Count == 0, string.Join("\n", faults.CountBy(static f => f).Select(static f => $"{f.Key} ({f.Value} x)")));
    });

    [Fact]
    public void So_have_the_players_numbers_with_eight_digits_and_all_answers() => Fresh.Run(() =>
    {
        Speak("Long");
        Player.ArrivesAndIsReady();
        Scenes.Load("SoundList");
        Trial.Career(100_000);
        var faults = new List<string>();
        void Look(string steps)
        {
            // The steps also serve as the name of the place in the fault.
            Fresh.Play(steps + "\nwait 1");
            faults.AddRange(WordsInView.Faults().Select(f => $"{steps}: {f}"));
        }

        UIStats.LoadAndShow(null, GameMode.None);
        Look("until Stats");
        foreach (var gm in Modes.All) Look("press " + gm.Name);
        UIStats.instance!.Hide(false);
        UIWagonWheel.LoadAndShow(null);
        Look("until WagonWheel");
        UIWagonWheel.instance!.Hide(false);
        UIInfo.LoadAndShow(null);
        Look("until Info");
        foreach (var page in (string[])["About", "Tips", "Questions"]) Look("press " + page);
        UIInfo.instance!.Hide(false);
        // Of each achievement the last star is one short, then it waits to be collected.
        foreach (int missing in (ReadOnlySpan<int>)[1, 0])
        {
            foreach (var a in Modes.All.SelectMany(static gm => AchievementsService.Get()!.GetAchievements(gm.Id).Values))
            {
                // The second round meets the list filled by the first, so it is cleared. With 3
                // tiers, two rewards are entered as claimed, and progress is one short of the
                // third target, then right at it.
                a.rewardsClaimed.Clear();
                a.rewardsClaimed.AddRange(Enumerable.Repeat(1, a.Tiers - 1));
                a.UpdateProgress(a.progressTragets[a.Tiers - 1] - missing);
            }
            UIAchievements.LoadAndShow(null, Modes.All[0].Id);
            Look("until Achievements");
            foreach (var gm in Modes.All) Look("press " + gm.Name);
            UIAchievements.instance!.Hide(false);
        }
        Fresh.TakeErrors();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    });

    [Fact]
    public void So_has_the_shop_when_everything_is_on_offer() => Fresh.Run(() =>
    {
        Speak("Long");
        Platform.Store = new TestStore { Customer = static (_, _) => { } };
        Player.ArrivesAndIsReady();
        Scenes.Load("SoundList");
        // The offer and the purchase need the biller to be ready, so frames pass until it says so.
        Fresh.StepUntil(static () => IAPPackService.Get()!.IsBillerInitSuccessful());
        TimerService.Get()!.m_TotalUpdateTimeAllSessions = 3600;
        IAPPackService.Get()!.ActivatePercentExtraOffer(25, 100_000);
        IAPPackService.Get()!.PurchasePack("chest", "Test");
        var faults = new List<string>();
        foreach (var open in (Action[])[static () => UIShop.LoadAndShow(null, ""), static () => SpecialOfferScreen.LoadAndShow(null)])
        {
            open();
            // One wait serves both openings. It works for the second only because the shop is
            // hidden at the end of the first round; otherwise it would be over at once.
            Fresh.StepUntil(static () => UIShop.IsActive() || SpecialOfferScreen.IsActive());
            Fresh.Steps(60);
            faults.AddRange(WordsInView.Faults());
            BaseScreen.HideAllActiveScreens();
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    });

    [Theory]
    [MemberData(nameof(All))]
    public void So_have_the_mines_at_their_largest(string language) => Fresh.Run(() =>
    {
        Speak(language);
        Player.ArrivesAndIsReady();
        Scenes.Load("SoundList");
        // Written in after the player has arrived and before any screen opens, so the screens
        // below are built from these levels.
        PlayerProgressService.Get()!.ProgressFromString("""
            {"Upgradables":{"GoldMineCapacity":{"level":10},"GemMineCapacity":{"level":10} },
            "Stats":{"VuvodidOzavudUrovo":{"totalGoalsLeft":300} } }
            """);
        var faults = new List<string>();
        foreach (var feature in Enum.GetValues<eFeatureUnlocked>())
        {
            FeatureUnlockedScreen.LoadAndShow(null, feature);
            Fresh.StepUntil(static () => FeatureUnlockedScreen.IsActive());
            Look();
            BaseScreen.HideAllActiveScreens();
        }
        UIShop.LoadAndShow(null, "");
        Fresh.StepUntil(static () => UIShop.IsActive());
        Look();
        // Digging, they tell the time.
        foreach (var mine in CollectorService.Get()!.Collectors) mine.Collect(1);
        // The shop is still open from before and is looked at a second time, now with the mines at
        // work.
        Look();
        Assert.True(faults.Count == 0, string.Join("\n", faults));

        void Look()
        {
            Fresh.Steps(70);
            faults.AddRange(WordsInView.Faults());
        }
    });

    /// <summary>
    /// Group 1 tells which call it is and group 2 holds its arguments. These may run over several
    /// lines, as the pattern stops at a semicolon and not at a line end.
    /// </summary>
    [GeneratedRegex("""\b(ShowMessge|MessageToast\.Show|UIToolTip\.Show)\(([^;]*);""")]
    private static partial Regex Openings();

    /// <summary>
    /// Takes one or two quoted keys, so both sides of a choice such as Loc(won ? "A" : "B") are
    /// found. A call without a quoted key gives nothing.
    /// </summary>
    [GeneratedRegex("""\bLoc\([^"()]*"([^"]+)"(?:[^"()]*"([^"]+)")?\)""")]
    private static partial Regex Keys();

    /// <summary>Each message, toast and tip that the code opens, with long numbers in it, over the menu.</summary>
    [Theory]
    [MemberData(nameof(All))]
    public void So_have_questions_toasts_and_tips(string language) => Fresh.Run(() =>
    {
        Speak(language);
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 1");
        var faults = new List<string>();
        int opened = 0;
        foreach (var opening in WordsLintTests.Sources().SelectMany(static f => Openings().Matches(File.ReadAllText(f))))
        {
            // Group 0 is the whole match and is skipped, and the second key is often not there,
            // hence the test for Success. Loc gives the text in the current language, in which {0}
            // becomes 12 345.
            var texts = Keys().Matches(opening.Groups[2].Value).SelectMany(static m => m.Groups.Values.Skip(1))
                .Where(static g => g.Success)
                .Select(static g => Regex.Replace(Loc(g.Value), @"\{\d\}", "12 345")).ToArray();
            // Without a quoted key there is nothing to show, and the call is not counted as opened
            // either.
            if (texts.Length == 0) continue;
            opened++;
            switch (opening.Groups[1].Value)
            {
                case "ShowMessge":
                    // The first text is the title and the others, line by line, the message, which
                    // is empty if there is just one.
                    DialogService.Get().ShowMessge(texts[0], string.Join("\n", texts.Skip(1)), MessageBoxType.YesNoCancel, null, null,
                        bDontShowAgainEnabled: true);
                    break;
                // With a single text, first and last are the same, and it is passed for both.
                case "MessageToast.Show": MessageToast.Show(texts[0], texts[^1], aHoldSecs: 10); break;
                default: UIToolTip.Show(texts[^1], MenuScreen.instance!.Node.FindDeep("Strike Turbo")!); break;
            }
            Fresh.Steps(30);
            faults.AddRange(WordsInView.Faults().Select(f => $"{opening.Groups[1]} {texts[0]}: {f}"));
            // All three kinds are closed, whichever was opened, so that none is left over for the
            // next look.
            DialogService.Get().GetMessageDialogGame()?.CloseImmediate();
            MessageToast.Hide();
            UIToolTip.OnScreenClosed();
        }
        // If the calls were renamed, the patterns would find nothing and the test would pass
        // without having looked at anything.
        Assert.True(opened > 20, $"only {opened} were found");
        // What is too long is seen.
        MessageToast.Show(new string('W', 120));
        Fresh.Steps(30);
        Assert.NotEmpty(WordsInView.Faults());
        Fresh.TakeErrors();
        Assert.True(faults.Count == 0, string.Join("\n", faults.Distinct()));
    });
}
