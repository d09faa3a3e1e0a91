/*
 * Plays whole games against test doubles for the device and the advert network, then reads the
 * stored answer back from GDPRScreen2. The doubles go into Platform before the player arrives or a
 * scene loads, so the first decision already sees them. The first test launches twice on one
 * folder, because an answer has to outlive the launch; the other two stay within one launch.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Whether adverts may be personal is asked where it matters, and the last word counts.</summary>
public class ConsentTests
{
    [Theory]
    [InlineData("https://example.org/privacy", true, true)]
    [InlineData("", true, false)]
    [InlineData("https://example.org/privacy", false, false)]
    public void The_question_comes_before_the_game_only_for_who_needs_it(string address, bool personal, bool asked)
    {
        var data = Fresh.Folder();
        // Only the first launch may ask. The second has to reach Settings without anyone pressing
        // Yes.
        for (int launch = 0; launch < 2; launch++)
            Fresh.Run(() =>
            {
                Platform.Adverts = new TestAdverts { IsNetwork = personal };
                Deployment.Json = Json.Parse($$"""{"ConsentFirst": "{{address}}"}""")!;
                var opened = "";
                Platform.OpenAddress = a => (opened = a).Length > 0;
                Scenes.Load("Empty");
                if (asked && launch == 0)
                {
                    Fresh.Play("until Adverts that suit you?\nwait 1\npress Learn more");
                    // Reading the policy opens its address but does not count as an answer.
                    Assert.Equal((address, false), (opened, GDPRScreen2.GDPRSet()));
                    Fresh.Play("press Yes");
                }
                Fresh.Play("until Settings");
                Assert.Equal((asked, asked), (GDPRScreen2.GDPRSet(), GDPRScreen2.UsingPersonalizedAds()));
                Assert.Null(Scenes.Find("GDPRScreen"));
                Prefs.Flush();
            }, data);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void A_newcomer_is_asked_from_the_level_that_the_publisher_names(int least, bool asked) => Fresh.Run(() =>
    {
        (Platform.Device, Platform.Adverts) = (new TestDevice { HasNetwork = true }, new TestAdverts { IsNetwork = true });
        Player.ArrivesAndIsReady();
        // Three dollar signs make three braces the mark of a value, so the last two braces remain
        // JSON.
        Player.GetsSettings($$$"""{"GDPRScreen": {"MinLevel": {{{least}}}}}""");
        Assert.Equal(asked, GDPRScreen2.ShouldAsk);
    });

    [Theory]
    [InlineData(true, false, 2)]
    [InlineData(false, false, 1)]
    [InlineData(true, true, 1)]
    public void Where_the_system_asks_its_answer_counts(bool allowed, bool once, int asked) => Fresh.Run(() =>
    {
        var device = new TestDevice { AsksAboutTracking = true, WillAllowTracking = allowed };
        (Platform.Device, Platform.Adverts) = (device, new TestAdverts { IsNetwork = true });
        Player.ArrivesAndIsReady();
        if (once) Player.GetsSettings("""{"GDPRScreen": {"ATTRequestOnce": true}}""");
        GDPRScreen2.RequestATTAuthIfPersonalizedAdsSet();
        // Without a yes to personal adverts the system is not asked.
        Assert.Equal(0, device.TimesAsked);
        GDPRScreen2.LoadAndShow(null);
        Fresh.Play("until Continue\nwait 1\npress Continue\nwait 1");
        Assert.Equal((1, allowed), (device.TimesAsked, GDPRScreen2.UsingPersonalizedAds()));
        GDPRScreen2.RequestATTAuthIfPersonalizedAdsSet();
        // A refusal ends the asking. After a consent the second request asks again, unless
        // ATTRequestOnce is set.
        Assert.Equal(asked, device.TimesAsked);
    });
}
