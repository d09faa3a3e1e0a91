/*
 * Opens the information window over a running game and checks its pages: the hidden figures, the
 * questions, the account texts and the moving pictures. The tips of the start screen are checked
 * here too. Settings are handed over before the window opens, and its labels and pictures are then
 * read from the live tree.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Answers without leaving the game.</summary>
public class InformationTests
{
    private static void Opens()
    {
        UIInfo.LoadAndShow(null);
        Fresh.Play("until Info\nwait 0.5");
    }

    [Fact]
    public void Five_taps_on_the_notice_line_tell_the_figures_and_closing_forgets_them() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Scenes.Load("SoundList");
        Opens();
        // Four taps, one short of what is needed, and then the window is closed.
        Fresh.Play("press About\nwait 0.2\nrepeat 4\npress Notice line\nwait 0.1\nend\nkey Escape\nwait 1");
        Opens();
        Fresh.Play("press About\nwait 0.2\npress Notice line\nwait 0.5");
        // This was the fifth tap in all but the first since opening, so nothing may appear. Four
        // more complete a new five.
        Assert.False(DialogService.Get().IsDialogActive());
        Fresh.Play("repeat 4\npress Notice line\nwait 0.1\nend\nwait 0.5\nsee nS24H:");
    });

    /// <summary>
    /// Thirteen questions are built in. From the list, the two keys with an answer are added, while
    /// the unknown text and the number are passed over. A value that is no list adds nothing.
    /// </summary>
    [Theory]
    [InlineData("""{"FAQ_Add": ["faqKeys", "nobody wrote this", 7, "faqPace"]}""", 15)]
    [InlineData("""{"FAQ_Add": "faqKeys"}""", 13)]
    [InlineData("""{"FAQ_Add": {"a": "faqKeys"}}""", 13)]
    public void Settings_add_questions_that_have_an_answer(string settings, int questions) => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Player.GetsSettings(settings);
        Assert.Equal(questions, UIInfo.GetFAQ().Count);
        Opens();
        // The two drags bring up the end of the page, where the last question shows its number.
        Fresh.Play($"press Questions\nwait 0.2\ndrag 760 600 760 100\nwait 1\ndrag 760 600 760 100\nwait 1\nsee {questions}");
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Answers_speak_of_accounts_only_where_there_are_any(bool there)
    {
        // The same reading runs once with an account signed in and once without.
        if (there) Computer.On(Fresh.Folder(), "Ann", Reads);
        else
            Fresh.Run(() =>
            {
                Player.ArrivesAndIsReady();
                Reads();
            });

        void Reads()
        {
            Opens();
            Fresh.Play("press Questions\nwait 0.2");
            var texts = UIInfo.instance!.Node.GetAllBelow<Label>().Select(static l => l.Text).ToArray();
            Assert.Contains(texts, static t => t.StartsWith("On this computer."));
            Assert.Equal(there, texts.Any(static t => t.Contains("account", StringComparison.OrdinalIgnoreCase)));
        }
    }

    [Fact]
    public void Without_stamina_no_tip_names_it() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        int all = Splash.GetTips().Length;
        Player.GetsSettings("""{"Energy": {"Enabled": false}}""");
        // Exactly one tip may go, and the list must follow settings that arrive after it was first
        // read.
        Assert.Equal(all - 1, Splash.GetTips().Length);
        Assert.DoesNotContain(Splash.GetTips(), static tip => Words.Loc(tip).Contains("stamina", StringComparison.OrdinalIgnoreCase));
    });

    [Fact]
    public void Seven_moving_pictures_take_no_memory_and_rest_out_of_view() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Opens();
        var pictures = UIInfo.instance!.Node.GetAllBelow<HelpPicture>();
        Assert.Equal(7, pictures.Count(static p => p.Enabled));
        Fresh.Steps(400);
        // The 400 steps before let the pictures set up what they need once, so only lasting use is
        // measured, and 4000 is the limit for all 400 steps together.
        Assert.InRange(Fresh.Allocated(static () => Fresh.Steps(400)), 0, 4000);
        // In a language with long words the page scrolls.
        pictures[0].Node.Parent!.Parent!.Parent!.LocalPosition += new System.Numerics.Vector3(0, 400, 0);
        Fresh.Steps(2);
        // With the page moved up by 400, three of the seven pictures are out of view and must stop
        // working.
        Assert.Equal(4, pictures.Count(static p => p.Enabled));
        // Smaller ones are large as soon as the window has room for them.
        Assert.Equal(2, Sizes());
        Screen.SetSize(900, 1200);
        Fresh.Steps(5);
        Assert.Equal(1, Sizes());

        static int Sizes() => UIInfo.instance!.Node.GetAllBelow<HelpPicture>().Select(static p => p.Node.LossyScale.X).Distinct().Count();
    });
}
