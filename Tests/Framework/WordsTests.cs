/*
 * Tests how texts are found by key: from language files, from the settings laid over them, and in
 * labels that follow the chosen language. Languages writes the files into the data folder of the
 * current Fresh world and adds them to Resources, so it has to be called inside Fresh.Run and
 * before the first lookup that needs them.
 */
using DuridaRuvir;

namespace Tests;

public class WordsTests
{
    /// <summary>A content folder with language files of its own.</summary>
    internal static void Languages(params (string Name, string Text)[] files)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Platform.DataFolder, "content", "Localization"));
        foreach (var (name, text) in files) File.WriteAllText(Path.Combine(folder.FullName, name + ".txt"), text);
        Resources.AddFolder(folder.Parent!.FullName);
    }

    [Fact]
    public void Texts_are_read_by_key_with_the_settings_own_over_them() => Fresh.Run(() =>
    {
        Languages(("English", "\uFEFFfirst #=# One\r\n\r\n\tbroken #=# Two\\nlines\n//hidden #=# x\nno marker#=# x\ntwice #=# "
            + "old\ntwice #=# new\nempty #=# \n"));
        // A key without a text comes back as itself: "hidden" stands behind //, "no marker" lacks
        // the space before #=#, and "empty" has nothing after it. Of two lines with one key the
        // later wins.
        Assert.Equal("One|Two\nlines|hidden|no marker|new|empty|EMPTY_KEY",
            string.Join("|", ((string[])["first", "broken", "hidden", "no marker", "twice", "empty", ""])
            .Select(static k => Loc(k))));
        Services.Start();
        Player.GetsSettings(
            """{"Localization":{"strings":[{"key":"first","English":"","Finnish":""},{"key":"twice","English":"newest","Finnish":"uusin"},{"key":"","English":"nobody","Finnish":""}]}}""");
        // An empty text in the settings does not cover the file's, so "first" stays One while
        // "twice" changes.
        Assert.Equal("One newest", Loc("first") + " " + Loc("twice"));
        // A language chosen later gets them too.
        Languages(("Finnish", "first #=# Yksi\ntwice #=# vanha"));
        Localization.instance.currentLanguage = "Finnish";
        Assert.Equal("Yksi uusin", Loc("first") + " " + Loc("twice"));
    });

    [Fact]
    public void Numbers_take_the_digits_that_a_language_has() => Fresh.Run(() =>
    {
        Languages(("English", "n1 #=# I\nn2 #=# II\nn- #=# minus"));
        // Goes sign by sign: - is minus, 1 is I, 2 is II, so -12 gives minusIII. 3 and 0 have no
        // line and stay. [112211] and [-] are left whole, but the 2 in [x2] is replaced.
        Assert.Equal("minusIII:30[112211]I[-] [xII]", LocNum("-12:30[112211]1[-] [x2]"));
        Assert.Equal("minusII", LocNum(-2));
    });

    [Fact]
    public void A_language_that_cannot_be_read_changes_nothing_and_can_be_chosen_again()
    {
        // Shared by both runs, which makes the second a restart: its statics are new and only the
        // folder's content carries over.
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Languages(("English", "hello #=# Hello"), ("Klingon", ""));
            Prefs.SetText("Language", "Klingon");
            var words = Localization.instance;
            // The Klingon file is there but empty, so English is used although the other was
            // stored as the choice.
            Assert.Equal(("English", "Hello", 1f), (words.currentLanguage, words.Get("hello"), Localization.GetTextScaleF()));
            words.currentLanguage = "Finnish";
            words.currentLanguage = "Klingon";
            Assert.Equal("Hello", words.Get("hello"));
            Languages(("Finnish", "hello #=# Moi"));
            // The same choice failed above while the file was missing; that failure must not be
            // remembered.
            words.currentLanguage = "Finnish";
            Assert.Equal(("Moi", 1f), (words.Get("hello"), Localization.GetTextScaleF()));
        }, data);
        Fresh.Run(() =>
        {
            Resources.AddFolder(Path.Combine(Platform.DataFolder, "content"));
            // Without its record it gives way to English, and is still what the player chose.
            Assert.Equal(("Hello", "Finnish"), (Loc("hello"), Prefs.GetText("Language", "")));
        }, data);
    }

    [Fact]
    public void Fixed_labels_follow_the_language_and_leave_what_the_screen_wrote() => Fresh.Run(() =>
    {
        Languages(("English", "hello #=# Hello\nSpeed 2 #=# looked up"), ("Finnish", "hello #=# Moi"));
        var canvas = new Node("Canvas");
        canvas.Add<UICamera>();
        var (plain, written) = (canvas.Add("a").Add<Label>(static l => l.Text = "hello"),
            canvas.Add("b").Add<Label>(static l => l.Text = "hello"));
        plain.Node.Add<UILocalize>();
        written.Node.Add<UILocalize>();
        Scenes.Persist(canvas);
        Assert.Equal("Hello Hello", plain.Text + " " + written.Text);
        written.Text = "27";
        Localization.Config!.configs.Add(new LocalizationConfigData { fileName = "Finnish", sizeScale = 1.25f });
        Localization.instance.currentLanguage = "Finnish";
        // 20 times 1.25 is 25 for the label that still follows its key. The one set to "27" keeps
        // both its text and its size.
        Assert.Equal(("Moi 27", 25f, 20f), (plain.Text + " " + written.Text, plain.Size, written.Size));
        Localization.instance.currentLanguage = "English";
        Assert.Equal(("Hello", 20f), (plain.Text, plain.Size));
        // Also what it wrote before anybody could see it.
        var tag = canvas.Add("c");
        tag.SetActive(false);
        var late = tag.Text("hello");
        late.Text = "Speed 2";
        tag.SetActive(true);
        // "Speed 2" is a key as well, so a label that still followed the language would now read
        // "looked up".
        Assert.Equal("Speed 2", late.Text);
    });
}
