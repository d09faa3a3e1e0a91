/*
 * Opens the settings screen by script and checks that its rows, the stored settings and the world
 * outside agree: the window, the mail program and the store. Platform services are replaced before
 * the player arrives, and the server's settings are given before the screen is opened. What has to
 * outlast a restart is tested with several runs on one data folder.
 */
using DuridaRuvir;

namespace Tests;

public class OptionsTests
{
    /// <summary>
    /// In the same order as the values of Chosen, since the test compares the two by index. A new
    /// option needs its place in both.
    /// </summary>
    private static readonly string[] Rows = ["Sound", "Music switch", "Slow Motion", "Hint", "Graphics", "Shadows", "Anti Aliasing"];

    private static string[] Chosen() =>
    [
        $"{UserSettings.Sound}", $"{UserSettings.Music}", $"{UserSettings.SlowMo}", $"{UserSettings.TimingHint}",
        UserSettings.GetGraphicsQualitySettingName(), UserSettings.GetShadowSettingName(), UserSettings.GetAntiAliasSettingName(),
    ];

    /// <summary>
    /// Keeps whatever is set, by the game or by the test, so a test can switch the window behind
    /// the screen's back as a key would.
    /// </summary>
    private sealed class SlowWindow : IFullScreen
    {
        public bool IsThere => true;
        public bool On { get; set; }
    }

    [Fact]
    public void The_screen_is_filled_from_the_settings_and_a_key_shows_there() => Fresh.Run(static () =>
    {
        Platform.FullScreen = new SlowWindow { On = true };
        Player.ArrivesAndIsReady();
        UISettings.LoadAndShow(null);
        Fresh.Play("until Settings\nwait 0.5");
        bool Shown() => BaseScreen.Instance<UISettings>()!.Node.FindDeep("Full screen")!.Need<CheckBox>().Checked;
        Assert.True(Shown());
        Fresh.Play("press Full screen\nwait 0.3");
        Assert.Equal((false, false), (Shown(), Platform.FullScreen.On));
        // Changed without the screen, which has to notice by itself within two steps. The press
        // that follows must start from the state now shown and switch it off.
        Platform.FullScreen.On = true;
        Fresh.Steps(2);
        Assert.True(Shown());
        Fresh.Play("press Full screen\nwait 0.3");
        Assert.Equal((false, false), (Shown(), Platform.FullScreen.On));
    });

    [Theory]
    [InlineData("Hint")]
    [InlineData("Shadows")]
    [InlineData("Country")]
    public void A_card_has_room_for_another_row(string neighbour) => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        UISettings.LoadAndShow(null);
        Fresh.Play("until Settings\nwait 0.5");
        var rows = BaseScreen.Instance<UISettings>()!.Node.FindDeep(neighbour)!.Parent!;
        // The row is added to the card in which the neighbour stands, and UpdateAllUI then has to
        // make the card grow around it.
        var row = rows.SwitchRow("Sound", "sound", "OnBtnSound").Node.GetAbove<Box>()!;
        BaseScreen.Instance<UISettings>()!.UpdateAllUI();
        Fresh.Steps(2);
        var card = rows.Parent!.Need<Box>();
        // And no more than that, whatever rows are hidden.
        Assert.InRange(row.Node.Position.Y - row.Height - (card.Node.Position.Y - card.Height), 0, 12);
    });

    [Fact]
    public void A_mail_can_be_written_without_a_network() => Fresh.Run(static () =>
    {
        Platform.Device = new TestDevice { HasNetwork = false };
        var opened = new List<string>();
        // Notes the address in place of opening it, and reports success.
        Platform.OpenAddress = a => { opened.Add(a); return true; };
        Player.ArrivesAndIsReady();
        Player.GetsSettings("""{"URLs":{"SupportEmail":"us@example.com"}}""");
        UISettings.LoadAndShow(null);
        Fresh.Play("until Settings\nwait 0.5\npress Feedback\nwait 0.5");
        Assert.StartsWith("mailto:us@example.com?", Assert.Single(opened));
    });

    [Fact]
    public void Every_option_stays_as_it_was_chosen()
    {
        var data = Fresh.Folder();
        string[] chosen = [];
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            UISettings.LoadAndShow(null);
            Fresh.Play("until Settings\nwait 0.5");
            var before = Chosen();
            foreach (var row in Rows) Fresh.Play($"press {row}\nwait 0.3");
            chosen = Chosen();
            // One press has to change each option from what it was. Otherwise the comparison after
            // the restart could pass with values that were never stored.
            for (int i = 0; i < Rows.Length; i++) Assert.True(before[i] != chosen[i], $"{Rows[i]} stays {chosen[i]}");
        }, data);
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Assert.Equal(chosen, Chosen());
            // Only the music is set here, so the third run shows whether Sound kept its stored
            // value of false.
            UserSettings.Music = true;
        }, data);
        // Neither of the two speaks for the other.
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Assert.Equal((false, true), (UserSettings.Sound, UserSettings.Music));
        }, data);
    }

    [Theory]
    [InlineData("9.0", "https://store.example", 1, "Update")]
    [InlineData("9.0", "", 0, "")]
    [InlineData("", "https://store.example", 0, "Rate the game")]
    public void The_badge_counts_a_new_version_only_where_a_row_leads_to_it(string latest, string store, int news, string row) =>
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            // With three dollar signs only triple braces are filled in, so the two that close the
            // JSON stay as text.
            Player.GetsSettings($$$"""{"latest_version": "{{{latest}}}", "AppStoreURLs": {"Android": "{{{store}}}"}}""");
            Assert.Equal(news, UISettings.GetNotificationCount());
            UISettings.LoadAndShow(null);
            Fresh.Play("until Settings\nwait 0.5" + (row.Length > 0 ? "\nsee " + row : ""));
            // PlayScript.Run returns the failure as text, or null when the script went through. A
            // result that is not null therefore means that no Update row was seen.
            if (row != "Update") Assert.NotNull(PlayScript.Run("see Update", static _ => { }));
        });
}
