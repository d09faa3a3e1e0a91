/*
 * Drives ad cards through loading, showing, counting, ageing and failing, with a fake web, a test
 * device and a clock that the tests move. Most tests call Start, which installs the fakes, brings
 * the player in and sends settings that name the slots; NativeAdManager then loads cards, which
 * Ready looks up and UntilReady waits for. Others use the private Slot, whose load ends only when
 * the test says so, to reach the rules of BaseNativeAd without the manager. Place lays out a view
 * that shows a card between OnScreenShown and OnScreenHidden. Platform, AdsService and the manager
 * are static, so tests that touch them run inside Fresh.Run.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Cards are kept ready in slots, shown at most once, counted when seen, and come again after a failure.</summary>
public class NativeAdTests
{
    private const string Feed = "https://example.org/cards.xml";

    /// <summary>
    /// The text of more lands inside the item, so a test can add filters to it. Limits of 99 are
    /// far above what a test shows.
    /// </summary>
    private static string Item(string id, string more = "", string picture = "", string link = "https://example.org/go") =>
        $"<item><id>{id}</id><title>{id}</title><description>d</description><link>{link}</link>"
        + $"<icon>{picture}</icon><cover>{picture}</cover><cta>Go</cta>"
        + $"<placement>P</placement><impPerDay>99</impPerDay><impTotal>99</impTotal>{more}</item>";

    /// <summary>With a feed of these items, these slots and every place switched on.</summary>
    private static Web Start(string slots, string items = "", string more = "")
    {
        // The fakes have to stand before the player arrives and the settings come in, since
        // loading starts from those. Slots go into a JSON array as they are, so each needs its own
        // quotes and commas between; more stands before another key and has to end with a comma.
        var web = new Web { [Feed] = "<rss><channel>" + items + "</channel></rss>" };
        Platform.Device = new TestDevice();
        Platform.Http = web;
        Player.ArrivesAndIsReady();
        Player.GetsSettings($$$"""
            { {{{FeedTests.Service([Feed])}}},
             "AdsService": {"NativeActivation": {"k1": 9999, "k3": 1}, {{{more}}}
                            "NativeAdPlacementIds_Android": {"Disabled": "", "FullyLoaded": [{{{slots}}}]} } }
            """);
        return web;
    }

    /// <summary>
    /// Null means that no loaded, unshown card fits. True demands a rewarded slot, but false takes
    /// either kind: Native_Late is rewarded and is found both ways.
    /// </summary>
    private static BaseNativeAd? Ready(bool rewarded = false) => NativeAdManager.inst.GetFullyLoadedUnshownAd(rewarded);
    private static void UntilReady(bool rewarded = false) => Fresh.StepUntil(() => Ready(rewarded) is not null, 40);

    [Fact]
    public void The_boards_card_needs_no_network_grows_old_and_stays_off_screens() => Fresh.Run(static () =>
    {
        Platform.Device = new TestDevice { HasNetwork = false };
        Player.ArrivesAndIsReady();
        UntilReady();
        var slot = Ready()!;
        Assert.Equal(("Native_Board", "Affiliate", false, false), (slot.key, slot.GetNetwork(), slot.HasLink(), slot.bRewarded));
        Assert.False(AdsService.IsNativeInterstitialReadyIgnoreCooldown(false));
        Assert.Null(Ready(rewarded: true));
        var titles = new HashSet<string>();
        int thrownAway = 0;
        for (int i = 0; i < 20; i++)
        {
            titles.Add(slot.adUnit.title);
            // The handler is added anew in each round to the same slot. A total of 20 therefore
            // shows that each one runs once; if they stayed attached, the rounds would add up to 1
            // + 2 + ... + 20 = 210.
            slot.OnDisposedCallback += () => thrownAway++;
            Time.Pass(301);
            // Asked before any frame has run, so an aged card is refused at once and not just
            // after the next update.
            Assert.Null(Ready());
            UntilReady();
        }
        Assert.Equal(20, thrownAway);
        Assert.InRange(titles.Count, 4, 20);
        UserSettings.Ads = false;
        Time.Pass(301);
        Fresh.Steps(900);
        Assert.Null(Ready());
    });

    /// <summary>
    /// A line reads key, colon, network, placement, then optionally the rewarded flag and a further
    /// placement. Blanks and the case of the flag do not matter, a flag left out counts as true,
    /// and what follows a second colon is dropped. A flag that is no boolean, or a missing
    /// placement, gives null.
    /// </summary>
    [Theory]
    [InlineData("Native_Menu:AdMob,123", "AdMob Native_Menu 123 True ")]
    [InlineData(" A : Affiliate , P , FALSE , Q : more", "Affiliate A P False Q")]
    [InlineData("A:Affiliate,P,maybe", null)]
    [InlineData("A:Affiliate", null)]
    [InlineData("A", null)]
    [InlineData("", null)]
    public void A_line_names_a_slot(string line, string? slot) => Assert.Equal(slot, NativeAdPlace.Parse(line, 0) is var (network, p)
        ? $"{network} {p.key} {p.placementID} {p.bRewarded} {p.placementIDNoMed}" : null);

    [Fact]
    public void A_malformed_line_is_skipped_and_later_ones_count() => Fresh.Run(static () =>
    {
        var said = new List<string>();
        // Listens before Start, because the complaint about the broken line comes while the
        // settings are taken in.
        Log.Sink += (line, _) => said.Add(line);
        Start("\"broken\", \"X:FAN,P\", \"Native_Late:Affiliate,P,true\"", Item("a"));
        Assert.Single(said, static e => e.Contains("no slot: broken"));
        UntilReady(rewarded: true);
        // The index is 0 although the slot stands third in the list: the two lines before it take
        // up no number.
        Assert.Equal(("Native_Late", "Late", 0), (Ready()!.key, Ready()!.unitGroup, Ready()!.adManagerIndx));
        // The same list once more changes nothing; a switch does.
        var slot = Ready();
        AdsService.SetFromAppSettings();
        Assert.Same(slot, Ready());
        AdsService.bAppSettingsNativeAffiliateEnabled = false;
        // Flipping the switch is followed by a Load, and only after that is the old slot expected
        // to be purged.
        NativeAdManager.inst.Load(null, true);
        Assert.True(slot!.bPurged);
        Assert.Null(Ready());
    });

    /// <summary>
    /// A slot without a network: Request claims to have begun and does nothing more, so the load
    /// stays open until the test calls Succeeds or OnAdLoadFail. Holds stands for the content and
    /// decides IsValid.
    /// </summary>
    private sealed class Slot(string key = "Test_Slot") : BaseNativeAd(new(key, "id", indx: 0))
    {
        public bool Holds;
        public override string GetNetwork() => "Test";
        public override bool IsValid() => Holds;
        public override bool IsLoadingEnabled() => true;
        public override bool LoadingOrLoadedLimitReached() => false;
        protected override bool LoadsInLowMemory => true;
        public override void CTAClicked() { }
        protected override bool Request() => true;
        public void Succeeds(string title, string icon = "", string cover = "")
        {
            // Set before the success is reported, so that the slot already counts as valid when
            // the base class handles it.
            Holds = true;
            adUnit.Set(title, "", "", icon, cover);
            OnAdLoadSuccess();
        }
        public override void DisposeAd()
        {
            Holds = false;
            base.DisposeAd();
        }
    }

    /// <summary>
    /// Two runs share one data folder, so the second sees what the first one stored.
    /// </summary>
    [Fact]
    public void Who_has_nothing_is_asked_later_each_time_also_after_a_restart()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            Player.ArrivesAndIsReady();
            var slot = new Slot();
            foreach (var (error, least, most) in ((string, double, double)[])
            [
                ("No-Fill", 60, 71), ("No-Fill", 90, 101), ("no fill", 150, 161), ("Network Error", 30, 39),
                ("no fill, asked too frequently", 2250, 2271), ("SDK disabled", 11700, 11721), ("Bad data.", 30, 39), ("what", 60, 69),
            ])
            {
                // Of two at once one counts.
                slot.OnAdLoadFail("first");
                // The later error decides the wait, and the pair adds one failure, not two: eight
                // rounds give the count of 8 that is checked after the restart.
                slot.OnAdLoadFail(error);
                Fresh.Steps(3);
                // The wait depends on the kind of error as well as on the count: no-fill answers
                // in a row give at least 60, 90 and 150, then a network error falls back to 30
                // although it is the fourth failure.
                Assert.InRange(slot.nextLoadAfterT - Time.RealTime, least - 0.1, most + 0.1);
                Assert.False(slot.LoadAd());
            }
            // Without this the counts might not be on disk when the second run reads them.
            Prefs.Flush();
        }, data);
        Fresh.Run(static () =>
        {
            Player.ArrivesAndIsReady();
            var slot = new Slot();
            // Failures are stored by key: the same key finds its 8 again, another key starts at 0.
            // The wait itself does not hold after the restart, as the next LoadAd is accepted.
            Assert.Equal((8, 0), (slot.nSuccessiveLoadFails, new Slot("Other").nSuccessiveLoadFails));
            Assert.True(slot.LoadAd());
            slot.Succeeds("title");
            Fresh.Steps(10);
            Assert.Equal((0, BaseNativeAd.LoadStatus.FullyLoaded), (slot.nSuccessiveLoadFails, slot.status));
        }, data);
    }

    [Fact]
    public void Pictures_that_are_missing_or_too_large_leave_the_card_without_them() => Fresh.Run(static () =>
    {
        var web = Start("");
        const string large = "https://example.org/large.png", good = "https://example.org/good.png",
            none = "https://example.org/none.png";
        // 700 << 10 is 716,800 bytes. A HEAD request finds the size first, so the large picture is
        // never fetched; the missing one is still tried with a second request. The card becomes
        // ready in all four cases.
        web.Files[large] = new byte[700 << 10];
        web.Files[good] = new byte[100];
        foreach (var (icon, asked) in ((string, string)[])
            [(good, $"HEAD {good},{good}"), (large, $"HEAD {large}"), (none, $"HEAD {none},{none}"), ("", "")])
        {
            web.Asked.Clear();
            var slot = new Slot();
            Assert.True(slot.LoadAd());
            slot.Succeeds("title", icon);
            Fresh.StepUntil(slot.IsFullyLoadedAndUnshown, 5);
            // Every address ends with an empty string, so the length is checked first; otherwise
            // the case without an icon would list whatever else was asked.
            Assert.Equal(asked, string.Join(',', web.Asked.Where(a => icon.Length > 0 && a.EndsWith(icon, StringComparison.Ordinal))));
        }
        var nameless = new Slot();
        nameless.LoadAd();
        // A blank title, unlike a missing picture, makes the card unusable, and the slot goes back
        // to None.
        nameless.Succeeds(" ");
        Fresh.Steps(10);
        Assert.Equal(BaseNativeAd.LoadStatus.None, nameless.status);
    });

    [Fact]
    public void Nothing_is_asked_for_during_a_kick() => Fresh.Run(static () =>
    {
        var web = Start("");
        var slot = new Slot();
        slot.LoadAd();
        Resources.Instantiate("Prefabs/HUDFPS");
        HUDFPS.inst!.PerformanceCriticalSectionStart();
        web.Asked.Clear();
        // The card arrives inside the critical section, so its picture requests have to be held
        // back and not dropped.
        slot.Succeeds("title", "https://example.org/a.png", "https://example.org/b.png");
        Fresh.Steps(60);
        Assert.Empty(web.Asked);
        HUDFPS.inst.PerformanceCriticalSectionEnd();
        Fresh.StepUntil(slot.IsFullyLoadedAndUnshown, 5);
        // Two pictures with two requests each, a HEAD and the fetch after it.
        Assert.Equal(4, web.Asked.Count);
    });

    /// <summary>
    /// An address wrapped in the u parameter is unescaped and used alone. Where the query lacks its
    /// question mark, the first ampersand becomes one; a proper address and an empty one stay as
    /// they are.
    /// </summary>
    [Theory]
    [InlineData("https://a.org/x?u=http%3A%2F%2Fb.org%2Fi.png", "http://b.org/i.png")]
    [InlineData("https://a.org/x&w=1&h=2", "https://a.org/x?w=1&h=2")]
    [InlineData("https://a.org/x?w=1&h=2", "https://a.org/x?w=1&h=2")]
    [InlineData("", "")]
    public void Addresses_of_pictures_are_put_right(string url, string right) =>
        Assert.Equal(right, BaseNativeAd.NativeAdUnit.FixUrl(url));

    /// <summary>
    /// Each place gets a canvas and camera of its own, so several can stand side by side under
    /// different keys.
    /// </summary>
    private static NativeAdView Place(string key = "Here") =>
        NativeAdView.LayOut(Scenes.Persistent.Add("Canvas " + key, static n => n.Add<UICamera>()), key, 600);

    [Fact]
    public void A_card_counts_after_a_second_in_view_and_the_next_one_waits() => Fresh.Run(static () =>
    {
        Start("\"Native_A:Affiliate,P\"", Item("a") + Item("b"));
        UntilReady();
        var (place, other, slot) = (Place(), Place("There"), Ready()!);
        var progress = PlayerProgressService.Get()!;
        int seen = progress.GetTotalNativeAdImpressions();
        Assert.False(place.IsShown());

        // Too short to be seen: the same card comes again.
        Assert.True(place.OnScreenShown());
        // There is one slot, so while the first place holds its card the other finds nothing.
        Assert.Equal((true, true, false), (place.IsShown(), place.IsUsing(slot), other.OnScreenShown()));
        Fresh.Steps(30);
        place.OnScreenHidden();
        Assert.Equal((false, seen), (place.IsShown(), progress.GetTotalNativeAdImpressions()));
        Assert.Same(slot, Ready());

        Assert.True(place.OnScreenShown());
        // These 70 steps pass the mark that the earlier 30 did not reach. The count goes up while
        // the card is still in view, and hiding it then uses it up.
        Fresh.Steps(70);
        Assert.Equal((seen + 1, BaseNativeAd.LoadStatus.ImpressionLogged), (progress.GetTotalNativeAdImpressions(), slot.status));
        place.OnScreenHidden();
        Assert.Null(Ready());
        // Even 600 steps bring no second card; only the time passed below lets the slot load
        // again.
        Fresh.Steps(600);
        Assert.False(other.OnScreenShown());
        Time.Pass(90);
        UntilReady();
        Assert.True(other.OnScreenShown());
        UserSettings.Ads = false;
        Assert.False(other.OnScreenShown());
    });

    [Fact]
    public void A_thousand_cards_in_turn_leave_nothing_behind() => Fresh.Run(static () =>
    {
        const string picture = "https://example.org/large.png";
        Images.Codec = new ImageCodec();
        var web = Start("");
        web.Files[picture] = new ImageCodec().EncodePng(new Texture(256, 256));
        var place = Place("Interstitial");
        // Weak references, so that the list itself does not keep the textures alive.
        var textures = new List<WeakReference>();
        for (int i = 0; i < 1000; i++)
        {
            var slot = new Slot();
            slot.Succeeds("title", picture);
            Fresh.StepUntil(slot.IsFullyLoadedAndUnshown, 5);
            // This slot is unknown to the manager, so it is handed to the place directly.
            place.nAdToShow = slot;
            Assert.True(place.OnScreenShown());
            textures.Add(new(place.Node.GetAllBelow<Picture>().Select(static p => p.Texture).OfType<Texture>().First()));
            // Logs the impression by hand instead of waiting in view. Only a card that was counted
            // is disposed on hiding; an unseen one would be kept for another showing.
            slot.ExternalLogImpression();
            place.OnScreenHidden();
            Assert.False(slot.IsValid());
            web.Asked.Clear();
        }
        // The memory of the process is shared with other tests; the pictures are most of what a card takes.
        GC.Collect();
        // A few of the last cards may still be referenced, so up to 5 of the 1000 are allowed.
        Assert.InRange(textures.Count(static t => t.IsAlive), 0, 5);
    });

    [Theory]
    [InlineData("<filters>AdViewKey:There</filters>", "true", " There")]
    [InlineData("<interstitialOnly>true</interstitialOnly>", "true", "")]
    [InlineData("", "false", "")]
    [InlineData("", "true", "Here There")]
    public void A_place_takes_only_what_fits_it(string more, string rewarded, string fits) => Fresh.Run(() =>
    {
        Start($"\"N_A:Affiliate,P,{rewarded}\"", Item("a", more));
        Fresh.Steps(900);
        // Select is lazy, so Here is shown and hidden before There is laid out, and the unseen
        // card is free again for it. Only the end is trimmed: when Here fails, its empty text
        // leaves the leading space of " There".
        Assert.Equal(fits, string.Join(' ', ((string[])["Here", "There"]).Select(static key =>
        {
            var place = Place(key);
            bool shown = place.OnScreenShown();
            place.OnScreenHidden();
            return shown ? key : "";
        })).TrimEnd());
    });

    [Fact]
    public void A_full_screen_card_is_closed_once_after_some_seconds() => Fresh.Run(static () =>
    {
        Start("\"Native_A:Affiliate,P,false\"", Item("a"));
        UntilReady();
        Assert.False(AdsService.ShowInterstitial("Inters_Test"));
        Fresh.Steps(30);
        var ear = new Ear();
        AdsService.Get()!.AddObserver(ear);
        Assert.False(AdsService.ShowInterstitial("FreeDiamonds", null, true));
        Assert.True(AdsService.ShowInterstitial("Inters_Test"));
        // The button is there from the start but inactive, so the search has to include inactive
        // nodes.
        var close = NativeInterstitialView.inst!.Node.GetAllBelow<Button>(includeInactive: true).Find(static b => b.Node.Name == "Close")!;
        Fresh.Steps(200);
        Assert.False(close.Node.ActiveInTree);
        // Without a large picture it is a line in the middle, not an empty wall.
        var card = NativeInterstitialView.inst!.Node.GetBelow<NativeAdView>()!.Node;
        Assert.Equal((88f, -316f), (card.Need<Box>().Height, card.LocalPosition.Y));
        // Still hidden after 200 steps and active after 220, so the delay ends between the two.
        Fresh.Steps(20);
        Assert.True(close.Node.ActiveInTree);
        close.Click();
        Assert.False(NativeInterstitialView.IsOpen());
        Fresh.Steps(120);
        // Ear appends on each call, so a card closed twice would read "seenseen".
        Assert.Equal("seen", ear.Heard);
        Assert.False(AdsService.ShowInterstitial("Inters_Test"));
    });

    private sealed class Ear : AdsService.Observer
    {
        public string Heard = "";
        void AdsService.Observer.OnInterstitialClosed(bool bImpressionLogged) => Heard += bImpressionLogged ? "seen" : "unseen";
    }

    [Fact]
    public void Networks_are_asked_told_and_opened_as_the_player_agreed() => Fresh.Run(static () =>
    {
        Platform.Adverts = new TestAdverts { IsNetwork = true };
        string opened = "";
        // Keeps the last address opened, so that the test can see where a click leads, or that it
        // leads nowhere.
        Platform.OpenAddress = address =>
        {
            opened = address;
            return true;
        };
        var web = Start("\"N_A:Appnext,7\", \"N_S:Smaato,8\"", "", """
            "NativeAppnextEnabled": true, "NativeSmaatoEnabled": true,
            "NativeAdManager": {"AppnextHost": "next.example", "SmaatoHost": "maat.example", "SmaatoPublisherID": "1234567890"},
            """);
        // Both addresses are matched whole. The one for Next carries the machine's id, the one for
        // Maat ends in the dnt flag, True until the player agrees.
        const string next = "https://next.example/offerWallApi.aspx?pimp=1&tid=API&id=7&did=id-of-this-machine",
            maat = "https://maat.example/oapi/v6/ad?pub=1234567890&format=native&extensions=omid&adspace=8&coppa=0&dnt=";
        web[maat + "True"] = """
            {"native": {"link": {"url": "https://maat.example/go", "clicktrackers": ["https://maat.example/click"]},
             "assets": [{"title": {"text": "Maat"}}, {"img": {"url": ""}}, {"img": {"url": ""}}, {"data": {"value": "b"}}, {"data": {"value": "c"}}],
             "eventtrackers": [{"url": "https://maat.example/seen"}]}}
            """;
        web[next] = """
            {"apps": [{"title": "Next", "desc": "b", "urlImg": "", "urlImgWide": "", "buttonText": "c", "urlApp": "file:///etc/passwd",
             "pixelImp": "https://next.example/seen"}]}
            """;
        UntilReady();
        Assert.Equal("Maat", Ready()!.adUnit.title);
        // Before consent Next is not asked at all, while Maat is asked without the id.
        Assert.DoesNotContain(web.Asked, static a => a.Contains("next.example"));
        var place = Place();
        Assert.True(place.OnScreenShown());
        // The card has to stay in view long enough to count, since the address for seen is called
        // before the one for the click.
        Fresh.Steps(70);
        place.Node.GetAllBelow<Button>().Find(static b => b.Node.Name == "CTA")!.Click();
        Fresh.Steps(20);
        Assert.Equal("https://maat.example/go", opened);
        Assert.Equal(["https://maat.example/seen", "https://maat.example/click"], web.Asked.TakeLast(2));
        place.OnScreenHidden();

        GDPRScreen2.SetUsingPersonalizedAds(true);
        Time.Pass(100);
        // After consent both can load, so this waits for the title and not just for any card.
        Fresh.StepUntil(() => Ready()?.adUnit.title == "Next", 20);
        Assert.Contains(web.Asked, static a => a.StartsWith(maat + "False&ifa=id-of-this-machine", StringComparison.Ordinal));
        Assert.True(place.OnScreenShown());
        place.Node.GetAllBelow<Button>().Find(static b => b.Node.Name == "CTA")!.Click();
        Fresh.Steps(20);
        // The link of this card has the file scheme, so the click opens nothing and the address
        // from the earlier card remains.
        Assert.Equal("https://maat.example/go", opened);
    });
}
