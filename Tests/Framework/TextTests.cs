/*
 * Checks the helpers that turn values into text and back, along with the nations, the options, the
 * block lists and the text drawn in the scene. Most tests compare a table of inputs with exact
 * results, since rounding, padding and line breaks are what matters. Those that need services,
 * nodes or Prefs run inside Fresh.Run.
 */
using DuridaRuvir;

namespace Tests;

public class TextTests
{
    [Theory]
    [InlineData("de")]
    [InlineData("ar")]
    [InlineData("tr")]
    public void What_is_stored_reads_the_same_everywhere(string culture)
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = Cultures.Of(culture);
        try
        {
            var date = new DateTime(2024, 3, 1, 9, 5, 7);
            // Fourteen digits with leading zeros, so stored stamps also sort by time as text.
            Assert.Equal("20240301090507", Util.GetStringFromDateTime(date));
            Assert.Equal(date, Util.GetDateTimeFromString("20240301090507"));
            // Any other form gives null and no exception, so callers have to check for it.
            Assert.Null(Util.GetDateTimeFromString("2024-03-01"));
            Assert.Equal("03/01/2024 09:05:07", Util.ToString(date));
            Assert.Equal(("1234.5", "-0.25", "1234.50"), (Util.ToString(1234.5), Util.ToString(-0.25f), Util.Format("{0:0.00}", 1234.5)));
            // The comma parts thousands here, even under a culture such as German where it marks
            // the decimals.
            Assert.True(Util.TryParseFloat("1,234.5", out float f) && f == 1234.5f);
            Vector3 v = default;
            Assert.True(UtilExt.JsonArrToVec3(null, "none", ref v) == false && v == default);
        }
        finally
        {
            // Put back even after a failed check, or tests that run later on this thread would
            // inherit the culture.
            CultureInfo.CurrentCulture = before;
        }
    }

    /// <summary>
    /// The depth counts units from the largest one on, and an empty unit uses up a place: 86460
    /// seconds are 1 day, 0 hours and 1 minute, so depth 2 stops before the minute. A month has 30
    /// days and a year twelve of those, so 62208000 seconds, or 720 days, make 2 years.
    /// </summary>
    [Theory]
    [InlineData(0, false, 2, "0 sec")]
    [InlineData(0, true, 2, "0 s")]
    [InlineData(59, false, 2, "59 secs")]
    [InlineData(125, false, 2, "2 mins 5 secs")]
    [InlineData(3725, false, 2, "1 hour 2 mins")]
    [InlineData(3725, true, 3, "1 h 2 m 5 s")]
    [InlineData(86460, false, 2, "1 day")]
    [InlineData(86460, false, 3, "1 day 1 min")]
    [InlineData(2592000, false, 2, "1 month")]
    [InlineData(62208000, false, 2, "2 years")]
    [InlineData(-5, false, 2, "")]
    public void Durations(long seconds, bool shortNames, int depth, string text) =>
        Assert.Equal(text, UtilExt.ConvertSecondsToReadableTime(seconds, shortNames, false, depth, false));

    /// <summary>
    /// Halves go to the even digit: 12.25 becomes 12.2 and 12.75 becomes 12.8. The text is centred
    /// in the width, with the odd blank on the right: "0.5%" in 9 places gets two before and three
    /// behind.
    /// </summary>
    [Theory]
    [InlineData(12.25f, 6, "12.2% ")]
    [InlineData(12.75f, 6, "12.8% ")]
    [InlineData(0.5f, 9, "  0.5%   ")]
    [InlineData(0.05f, 0, "0.0%")]
    [InlineData(0f, 6, " 0.0% ")]
    [InlineData(100f, 6, "100.0%")]
    public void Percentages(float percent, int width, string text) => Fresh.Run(() =>
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        // With the cache on, equal arguments must return the very same string, which Assert.Same
        // checks below.
        UtilExt.bPercentStringUseCache = true;
        Assert.Equal(text, UtilExt.GetPercentString(percent, "{0:0.#}%", 1, width));
        Assert.Same(UtilExt.GetPercentString(percent, "{0:0.#}%", 1, width), UtilExt.GetPercentString(percent, "{0:0.#}%", 1, width));
        Assert.Equal(" 8% ", UtilExt.GetPercentString(7.51f, "{0:0}%", -1, 4));
    });

    [Fact]
    public void Prices_round_to_a_step_that_grows()
    {
        // The step is 1 at 3.5, 5 at 52.5, 10 at 105, 100 at 1250 and 1000 at 123456. Halves go to
        // the even multiple: 105 falls to 100 and 115 rises to 120.
        float[] from = [2.5f, 3.5f, 49.5f, 52.5f, 57.5f, 99, 105, 115, 1250, 1350, 99950, 123456, -2.5f];
        Assert.Equal([2, 4, 50, 50, 60, 100, 100, 120, 1200, 1400, 100000, 123000, -2], from.Select(Util.SpecialRound));
    }

    [Fact]
    public void Only_web_and_mail_addresses_leave_the_game() => Fresh.Run(() =>
    {
        Services.Start();
        var opened = new List<string>();
        // Only notes the address, so nothing opens on the machine that runs the tests.
        Platform.OpenAddress = a => { opened.Add(a); return true; };
        foreach (var url in (string[])["file:///etc/passwd", "/bin/sh", "steam://run/1", "javascript:alert(1)", "",
            "https://example.org/a?b=c"]) UtilExt.OpenURL(url);
        // The & in the subject must be escaped, or the mail program would take what follows for
        // another field.
        UtilExt.LaunchEmail("a@example.org", "50 % & more", "Hello,\nyou");
        Fresh.Steps(20);
        Assert.Equal(["https://example.org/a?b=c", "mailto:a@example.org?subject=50%20%25%20%26%20more&body=Hello%2C%0Ayou"], opened);
    });

    [Fact]
    public void The_nations_are_whole() => Fresh.Run(() =>
    {
        var nations = WorldCupModeConfig.Get().cpn;
        // Fails on a gap, a double rank or a wrong order among the first 31.
        Assert.Equal(Enumerable.Range(1, 31), nations.top31Sorted.Select(static n => n.worldRank));
        Assert.Equal(File.ReadLines(Path.Combine(AppContext.BaseDirectory, "Content/Text/CountryNames.txt")).Count(), nations.map.Count);
        Assert.All(nations.map.Values, n =>
        {
            Assert.True(nations.map.ContainsKey(n.rivalCountryCode) && n.rivalCountryCode != n.countryCode, n.countryName);
            Assert.NotNull(Resources.Load<VectorArt>("flag/" + n.fileName));
        });
        Assert.Equal("US", nations.GetNationData("??").countryCode);
        // Blank lines are skipped, blanks around a name are cut and the first of two equal codes
        // wins. Code and name are enough, with rank 999 and the name as file name, but the line
        // for XX, which breaks off after twelve columns, is left out.
        var few = new CricketPlayingNations(
            "US,United States,\nFR, France ,\nXX,short,f,,,,1,1,1,2,3,4\nFR,Again,\n\nDE,Germany,,,,,0,0,2,255,0,0,0,0,0,FR,1");
        Assert.Equal(["US", "FR", "DE"], few.map.Keys);
        Assert.Equal(("France", 999), (few.map["FR"].fileName, few.map["FR"].worldRank));
    });

    [Fact]
    public void Options_survive_a_restart_and_bad_values()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Services.Start();
            Assert.Equal(("Fast", 225f, false, 2),
                (UserSettings.PlaySpeed, UserSettings.GetSwipeSpeedFactor(), UserSettings.PowerSaver, UserSettings.Shadows));
            // Fast is the last speed, so the next one starts over at VerySlow; the shadows go from
            // 2 round to 0 in the same way.
            UserSettings.SetNextPlaySpeed();
            UserSettings.SetNextSwipeSpeed();
            UserSettings.SetNextShadows();
            UserSettings.Sound = false;
            Assert.Equal((3f, 300f), (UserSettings.PlaySpeedBowlDelay(), UserSettings.GetSwipeSpeedFactor()));
            Assert.False(Quality.Shadows);
            Prefs.SetText("ControlsAlpha", "Turbo");
        }, data);
        Fresh.Run(() =>
        {
            Services.Start();
            Assert.Equal(("VerySlow", "Fast", 0, false),
                (UserSettings.PlaySpeed, UserSettings.SwipeSpeed, UserSettings.Shadows, UserSettings.Sound));
            // The unknown value is not just passed over when read: the default has also replaced
            // it in Prefs.
            Assert.Equal(("0.2", "0.2"), (UserSettings.ControlsAlpha, Prefs.GetText("ControlsAlpha")));
        }, data);
    }

    /// <summary>
    /// Except for 90, which stays whole, it is the first whole part that is not above 60: 144 / 2
    /// is 72, too many, so 144 / 3 gives 48. A fraction is dropped, as in 75 / 2.
    /// </summary>
    [Theory]
    [InlineData(60, 60)]
    [InlineData(75, 37)]
    [InlineData(90, 90)]
    [InlineData(100, 50)]
    [InlineData(144, 48)]
    [InlineData(165, 55)]
    public void The_full_frame_rate_is_a_whole_part_of_the_displays(int display, int full) => Fresh.Run(() =>
    {
        Platform.Device = new TestDevice { RefreshRate = display };
        Assert.Equal(full, UtilExt.GetFullFPS());
    });

    /// <summary>
    /// The device is a ModelA in IN with 2048 MB and version 11.2. An upper limit blocks what lies
    /// at or below it, so 12 covers 11.2 and 11 does not. A model with a version blocks only that
    /// very version.
    /// </summary>
    [Theory]
    [InlineData("CCs:IN,PK", false)]
    [InlineData("AllExceptCCs:US", false)]
    [InlineData("AllExceptCCs:IN", true)]
    [InlineData("UptoRamMb:3000", false)]
    [InlineData("UptoRamMb:1000", true)]
    [InlineData("UptoOSVer:12", false)]
    [InlineData("UptoOSVer:11", true)]
    [InlineData(" ModelA ", false)]
    [InlineData("ModelA, 11.2", false)]
    [InlineData("ModelA, 11", true)]
    public void A_block_list_switches_a_feature_off(string entry, bool stays) => Fresh.Run(() =>
    {
        Services.Start();
        // Starts out false, so a feature that stays on must have been switched on by the call. The
        // empty entry in the list blocks nothing.
        bool on = false;
        UtilExt.SetBlockFlag("Video", Json.Parse($$"""{"VideoBlock_Android":["", "{{entry}}"]}"""), "ModelA", "11.2", 2048, "IN", ref on);
        Assert.Equal(stays, on);
    });

    /// <summary>Measured by letters that are all equally wide.</summary>
    [Theory]
    [InlineData("eee eee eee", "eee eee\neee\n")]
    [InlineData("eeeeeeeeeeeeeeeeeeeeeeeee", "eeeeeeeeee\neeeeeeeeee\neeeee\n")]
    [InlineData("e\n\ne", "e\n\ne\n")]
    public void A_text_in_the_scene_breaks_between_words_and_cuts_only_what_is_too_long(string text, string lines) => Fresh.Run(() =>
    {
        var node = Scenes.Persistent.Add("Text");
        var mesh = node.Add<Text3D>();
        mesh.Text = "e";
        float letter = mesh.Bounds.X;
        // Ten letters fit, and the hundredth on top keeps rounding from pushing out the tenth.
        // "eee eee eee" has eleven, so it breaks after the second word.
        node.Add<TextMeshController>(c => (c.m_Text, c.m_maxWidth) = (text, 10.01f * letter));
        Fresh.Steps(2);
        Assert.Equal(lines, mesh.Text);
    });

    /// <summary>
    /// A panel 8 wide and 4 high around (1, 0), fading over 2 and 1; the text in it is twice as large and 3 to the right.
    /// </summary>
    [Fact]
    public void A_text_in_the_scene_ends_with_its_panel_wherever_it_scrolls() => Fresh.Run(static () =>
    {
        var panel = Scenes.Persistent.Add("Panel");
        panel.Add<Panel>(static p => (p.Clip, p.Softness) = (new Rect(-3, -2, 8, 4), new Vector2(2, 1)));
        var node = panel.Add("Scrolls");
        var text = node.Add("text").Add<Text3D>(static t => t.FontSize = 30);
        var shadow = node.Add("shadow").Add<Text3D>();
        text.Node.LocalScale = new Vector3(2, 2, 2);
        node.LocalPosition = new Vector3(3, 0, 0);
        node.Add<TextMeshExt>(static c => (c.bSoftClipped, c.mDepth) = (true, 4));
        Fresh.Steps(2);
        // Panel units become text units by taking off the node's 3 and halving: -3 to 5 becomes -3
        // to 1, and -2 to 2 becomes -1 to 1. The soft edges halve as well.
        Assert.Equal(new SoftClip(new Rect(-3, -1, 4, 2), new Vector4(1, 0.5f, 1, 0.5f)), text.Clip);
        // The shadow gets the depth itself and the text one more, so the text is drawn over its
        // shadow.
        Assert.Equal((36, 5, 4), (text.FontSize, text.Material.Order, shadow.Material.Order));
        node.LocalPosition = new Vector3(5, 0, 0);
        Fresh.Steps(1);
        Assert.Equal(-4, text.Clip!.Value.Area.X);
        // The fade grows from 0 at the edge to 1 where the soft margin ends, and both directions
        // are multiplied: halfway in on each gives 0.25.
        Assert.Equal([0, 0.5f, 1, 0.25f], new[] { (-4f, 0f), (-3.5f, 0f), (-2f, 0f), (-3.5f, 0.75f) }
            .Select(at => text.Clip.Value.Fade(at.Item1, at.Item2)));
    });
}
