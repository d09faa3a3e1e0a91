/*
 * Runs the advert service against a scripted provider and checks loading, showing, rewards, limits
 * and settings. Start hands the provider to Platform.Adverts, lets the player arrive, applies
 * settings if there are any and then adds an Ear, whose text records the service's callbacks in
 * order. UntilReady waits for a loaded advert and Shows takes one from the wish to its end. Tests
 * that hand one data folder to two Fresh.Run calls play a restart, and flush the preferences in
 * between.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Adverts come, pay and go as they should, whoever serves them and however badly.</summary>
public class AdvertTests
{
    /// <summary>
    /// Writes one letter per callback, so that order and number compare as one string: "xl" is a
    /// failed load and then a good one. Case matters, since F is finished and f is failed.
    /// </summary>
    private sealed class Ear : AdsService.Observer
    {
        public string Heard = "";
        void AdsService.Observer.OnVideoLoaded() => Heard += "l";
        void AdsService.Observer.OnVideoLoadFailed() => Heard += "x";
        void AdsService.Observer.OnVideoFinished() => Heard += "F";
        void AdsService.Observer.OnVideoSkipped() => Heard += "s";
        void AdsService.Observer.OnVideoFailed() => Heard += "f";
        void AdsService.Observer.OnAdmobInterstitialClosed() => Heard += "i";
    }

    /// <summary>
    /// The provider has to stand in Platform.Adverts before the player arrives. The Ear comes last,
    /// so it hears nothing of what the service told during arrival or while the settings were
    /// applied.
    /// </summary>
    private static (TestAdverts Adverts, Ear Ear) Start(TestAdverts? adverts = null, string settings = "")
    {
        Platform.Adverts = adverts ??= new();
        Player.ArrivesAndIsReady();
        if (settings.Length > 0) Player.GetsSettings(settings);
        var ear = new Ear();
        AdsService.Get()!.AddObserver(ear);
        return (adverts, ear);
    }

    private static void UntilReady() => Fresh.StepUntil(AdsService.IsRewardVideoReady, 10);

    /// <summary>One showing, from the wish to the end of all that follows.</summary>
    private static void Shows(double secs = 1)
    {
        Assert.True(AdsService.ShowRewardedAd("Test"));
        Assert.True(UtilExt.bActivityIndicatorActive);
        // Sixty steps make a second, so 6 seconds are 360 steps. By then both flags must have
        // fallen, however the advert ended.
        Fresh.Steps((int)(secs * 60));
        Assert.Equal((false, false), (UtilExt.bActivityIndicatorActive, AdsService.bAdMobVideoIsOpened));
    }

    [Fact]
    public void Without_anybody_who_serves_adverts_there_are_none() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Fresh.Steps(600);
        Assert.Equal((false, false, 0f, false), (AdsService.IsRewardVideoReady(),
            BaseScreenWithRewardedAd.IsRewAdAvailable("SaveMeScreen"), AdsService.GetPlTypRewardedAdProb(), AdsService.ComesUnasked));
    });

    [Fact]
    public void However_an_advert_tells_its_end_it_is_told_once()
    {
        // In each row the first of Earned, Closed and Failed decides: Closed before Earned is "s",
        // and an Earned after it changes nothing. Without any of them, leaving the screen counts
        // as skipped.
        foreach (var (news, heard) in ((AdvertNews[], string)[])
        [
            ([AdvertNews.Opened, AdvertNews.Earned, AdvertNews.Closed], "F"),
            ([AdvertNews.Earned, AdvertNews.Earned, AdvertNews.Closed, AdvertNews.Closed, AdvertNews.Earned], "F"),
            ([AdvertNews.Opened, AdvertNews.Closed, AdvertNews.Earned, AdvertNews.Closed], "s"),
            ([AdvertNews.Closed], "s"),
            ([AdvertNews.Failed, AdvertNews.Earned, AdvertNews.Closed], "f"),
            ([AdvertNews.Opened, AdvertNews.Earned], "F"), // gone from the screen without a word
            ([], "s"),
        ])
            Fresh.Run(() =>
            {
                var (adverts, ear) = Start(new TestAdverts
                {
                    Serves = (_, _) => new TestAdvert
                    {
                        Viewer = a =>
                        {
                            // All the news comes at once, and then the advert leaves the screen.
                            // The rows without Closed or Failed depend on IsShowing to end the
                            // showing.
                            a.Tell(news);
                            a.IsShowing = false;
                        }
                    }
                });
                UntilReady();
                // Loading has already written an "l". The next advert loads during the six seconds
                // too, which is why "l" is taken out again before comparing.
                ear.Heard = "";
                Shows(secs: 6);
                // The news stands on both sides only so that a failure names its row.
                Assert.Equal((string.Join(' ', news), heard), (string.Join(' ', news), ear.Heard.Replace("l", "")));
                Assert.Equal(1, TestAdvert.Alive);
                UntilReady();
            });
    }

    [Fact]
    public void An_answer_counts_once_and_only_for_the_last_request() => Fresh.Run(() =>
    {
        // Holds the provider's answers back until the test calls them, so a request stays open as
        // long as the test likes.
        var answers = new List<Action>();
        var (adverts, ear) = Start(new TestAdverts { Answers = answers.Add });
        Fresh.StepUntil(() => answers.Count == 1, 5);
        // Two minutes later it is given up, and another one is asked for.
        Fresh.StepUntil(() => answers.Count == 2, 130);
        Fresh.TakeErrors();
        // First the late answer to the abandoned request, then the right one, then each of them
        // again. Only one "l" and one living advert may come of the four.
        foreach (int i in (int[])[0, 1, 1, 0]) answers[i]();
        Fresh.Steps(10);
        Assert.Equal(("l", 1, true), (ear.Heard, TestAdvert.Alive, AdsService.IsRewardVideoReady()));
        Assert.Equal(["Rewarded house/r", "Rewarded house/r"], adverts.Asked);
    });

    /// <summary>
    /// The star gives way to ids that bring their own quotes: "a", "b" become a list of two units.
    /// </summary>
    private static string Units(string ids) =>
        """{"AdsService": {"AdMobUnitIds_Android": {"Med": {"Rewarded": [*], "Interstitial": ["a"], "Banner": ["a"]}}}}""".Replace("*", ids);

    [Fact]
    public void Units_that_fail_rest_longer_each_time_also_after_a_restart()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            var (adverts, ear) = Start(new TestAdverts { Serves = static (_, unit) => unit == "house/b" ? new TestAdvert() : null },
                Units("\"a\", \"b\""));
            // Unit a gets null and b an advert, hence "xl". Only the last two requests are
            // compared, because arrival comes before the settings and may have asked for something
            // already.
            Fresh.StepUntil(() => ear.Heard.EndsWith('l'), 40);
            Assert.Equal(("xl", "Rewarded house/a,Rewarded house/b"), (ear.Heard, string.Join(',', adverts.Asked.TakeLast(2))));
            // The failure of unit a must reach the folder, or the second run would begin with the
            // shortest rest.
            Prefs.Flush();
        }, data);
        Fresh.Run(() =>
        {
            Time.Pass(20);
            // The start of this run is the first entry, so the first gap is what remains of the
            // rest from the run before. The gaps must lie in 40 to 100, 240 to 300 and 540 to 600
            // seconds.
            var asked = new List<DateTime> { Time.UtcNow };
            Start(new TestAdverts
            {
                Serves = (_, _) =>
                {
                    asked.Add(Time.UtcNow);
                    return null;
                }
            }, Units("\"a\""));
            // Four entries give three gaps. The clock jumps ten seconds a round, and the steps let
            // the service notice.
            while (asked.Count < 4)
            {
                Time.Pass(10);
                Fresh.Steps(10);
            }
            // It had failed once already, some seconds ago, and the next try may be half a minute late.
            Assert.Equal([true, true, true], asked.Zip(asked.Skip(1), static (a, b) => (b - a).TotalSeconds)
                .Zip([40, 240, 540], static (secs, rest) => secs >= rest && secs < rest + 60));
        }, data);
    }

    [Fact]
    public void Five_rewards_a_day_and_again_tomorrow()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            var (adverts, _) = Start();
            for (int i = 0; i < 5; i++)
            {
                UntilReady();
                Shows();
                // Showing an advert is not enough here: the reward is reported by a call of its
                // own.
                AdsService.OnAdRewardGiven();
            }
            Prefs.Flush();
        }, data);
        Fresh.Run(() =>
        {
            Start();
            // Five seconds in which an advert could have loaded. None may be ready, because the
            // limit was kept over the restart.
            Fresh.Steps(300);
            Assert.Equal((true, false), (AdsService.AdRewardDailyLimitHit("SaveMeScreen"), AdsService.IsRewardVideoReady()));
            // That is 43,260 seconds, so the limit lifts well before 24 hours have passed since
            // the last reward.
            Time.Pass(12 * 3600 + 60);
            UntilReady();
            Assert.False(AdsService.AdRewardDailyLimitHit("SaveMeScreen"));
        }, data);
    }

    [Fact]
    public void A_network_needs_the_web_and_the_players_switch() => Fresh.Run(() =>
    {
        Platform.Device = new TestDevice { HasNetwork = true };
        var (adverts, _) = Start(new TestAdverts { IsNetwork = true });
        UntilReady();
        // Takes effect without a step, although an advert is loaded. Once the provider is no
        // network the same advert may be offered again, with the switch still off.
        UserSettings.Ads = false;
        Assert.False(BaseScreenWithRewardedAd.IsRewAdAvailable("SaveMeScreen"));
        adverts.IsNetwork = false;
        Assert.True(BaseScreenWithRewardedAd.IsRewAdAvailable("SaveMeScreen"));
    });

    [Fact]
    public void Settings_of_the_wrong_kind_leave_the_last_good_ones() => Fresh.Run(() =>
    {
        Start(settings: """
            {"AdsService": {"InterstitialCooldownEq": [1, 2, 3], "AdmobInterstitialActivation": {"CooldownDueToHCSpendEq": "soon"},
             "PlayerTypeAdDailyLimit": {"RewardedAd": ["many"]}, "AdmobLoadingTimeout": {"Secs": "long"}, "ActiveInterstitialPlacements": 7,
             "RewardVideoProb_Android": [["__", 30], ["US", "x"], 5], "FreeCurrencyAds": [{"strKey": "A", "currency": "HC", "nReward": 2,
             "cooldownHrs": 1}, {"strKey": "A", "currency": "HC", "nReward": 50, "cooldownHrs": 1}, "free", {"strKey": "B"}]}}
            """);
        int diamonds = CommodityService.GetHCBalance();
        // Spending must still work when the equation for the cooldown after spending is a word.
        Assert.True(CommodityService.DebitHC(3, "Test"));
        Assert.Equal(diamonds - 3, CommodityService.GetHCBalance());
        Assert.Equal((5f, 30, true), (AdsService.GetPlTypAdReward1DayLimit("x"), AdsService.GetVideoProb(),
            AdsService.InterstitialActiveForPlacement("SaveMeToMenu")));
        // One of four entries is left: the second A is a duplicate and does not overwrite the 2
        // with 50, "free" is no object, and B lacks its other fields.
        Assert.Equal([("A", 2)], AdsService.freeCurrAds.Select(static a => (a.strKey, a.nReward)));
    });

    /// <summary>
    /// Answers any request with status 200 and the text of that moment. The answer is posted, so it
    /// arrives after Send has returned.
    /// </summary>
    private sealed class Where(Func<string> answer) : IHttp
    {
        public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
            Action<HttpAnswer> then) => MainThread.Post(() => then(new(200, System.Text.Encoding.UTF8.GetBytes(answer()),
                new Dictionary<string, string>(), null)));
    }

    [Fact]
    public void A_country_is_two_letters_or_nothing() => Fresh.Run(static () =>
    {
        var answer = "";
        Platform.Device = new TestDevice { HasNetwork = true };
        Platform.Http = new Where(() => answer);
        Start(settings: """{"AdsService": {"GeoIP": {"URL": "https://example.org/where", "MinGPTM": 0, "FetchPeriodHrs": 0}}}""");
        // The order of the rows matters, as they share one run. The first sets FR, the next five
        // must leave it alone, and the last is trimmed and put in capitals to replace it.
        foreach (var (said, country) in ((string, string)[])
        [
            ("""{"country_code": "fr"}""", "FR"), ("""{"country_code": "USA"}""", "FR"), ("""{"country_code": "1;"}""", "FR"),
            ("""{"country": "DE"}""", "FR"), ("no JSON", "FR"), ("", "FR"), ("""{"country_code": " de "}""", "DE"),
        ])
        {
            answer = said;
            AdsService.UpdateGeoIPCountryCode();
            Fresh.Steps(20);
            Assert.Equal((said, country), (said, AdsService.GetLocCountryCode()));
        }
    });
}
