/*
 * Drives the native advert code against a FakePhone that stands in for Java, and checks what it
 * leaves on the screen and alive in the phone. Start puts the phone in place, lets a player arrive
 * and hands over settings. From there a test either goes the whole way through NativeAdManager and
 * a NativeAdView, or uses Ask to make an AdmobNativeAd directly with an Ear that writes down what
 * it hears. The phone answers through its numbered Loaders, and Steps must run before the results
 * of an answer are read.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>A phone's advert network answers on its own threads, and its views lie over the game: nothing of it may stay behind.</summary>
public class PhoneAdvertTests
{
    /// <summary>
    /// The phone is set before the player arrives, so that the services find it when they start.
    /// The text in more lands between two members of AdsService and must therefore bring its own
    /// closing comma. Empty slots give the manager no placement, so phone.Loaders then counts just
    /// the requests that a test makes through Ask.
    /// </summary>
    private static FakePhone Start(string more = "", string slots = "\"N_M:AdMob,123\"")
    {
        var phone = new FakePhone();
        (Platform.Java, Platform.Device) = (phone, new TestDevice());
        Player.ArrivesAndIsReady();
        Player.GetsSettings($$$"""
            {"AdsService": {"NativeAdmobEnabled": true, "NativeActivation": {"k1": 9999, "k3": 1}, {{{more}}}
                            "NativeAdPlacementIds_Android": {"Disabled": "", "FullyLoaded": [{{{slots}}}]} } }
            """);
        return phone;
    }

    private static BaseNativeAd? Ready() => NativeAdManager.inst.GetFullyLoadedUnshownAd(true);

    /// <summary>
    /// Stops at the first step that has an advert ready; after 900 steps without one the assertion
    /// ends the test.
    /// </summary>
    private static void UntilReady(FakePhone phone)
    {
        for (int i = 0; i < 900 && Ready() is null; i++) phone.Steps(1);
        Assert.NotNull(Ready());
    }

    [Fact]
    public void An_advert_lies_over_its_card_is_paid_and_goes_with_it() => Fresh.Run(static () =>
    {
        using var phone = Start("\"UseOnPaidEventListener\": true, \"NativeAdManager\": {\"ManualImgDownload\": false},");
        var ad = FakePhone.Advert("Boots", "Shoes");
        phone.Serves = () => ad;
        UntilReady(phone);
        // The part of the slot after the comma, 123, is what reaches the loader, as house/123.
        Assert.Contains("AdLoader$Builder.new(Context,house/123)", phone.Calls);
        Assert.Contains("Bundle.putString(npa,1)", phone.Calls);
        var slot = (AdMobNativeAd)Ready()!;
        Assert.Equal(("Boots", "Shoes", 1), (slot.adUnit.title, slot.GetAdapterName(), phone.Alive));

        var place = NativeAdView.LayOut(Scenes.Persistent.Add("Canvas", static n => n.Add<UICamera>()), "Here", 600);
        place.bIsStatic = false;
        // While bIsStatic is false the place refuses to show, and the caller may ask again later;
        // the same call succeeds once it is true.
        Assert.False(place.OnScreenShown());
        place.bIsStatic = true;
        Assert.True(place.OnScreenShown());
        phone.Steps(10);
        Assert.Equal("NativeAdView View ImageView View View", string.Join(' ', phone.Screen.Select(static v => v.Type)));
        phone.Pays(phone.Loaders[0], ad, 1234567, 3);
        phone.Steps(2);
        // 1234567 was paid; the range of one to either side leaves room for rounding in the
        // floating point value.
        Assert.InRange(slot.GetRevPaid(), 1234566, 1234568);
        // The total belongs to the player and not to this advert, so it is read just before the
        // impression and compared as a difference.
        int seen = PlayerProgressService.Get()!.GetTotalNativeAdImpressions();
        phone.Tells(phone.Loaders[0], "onAdImpression");
        phone.Steps(10);
        Assert.Equal((seen + 1, BaseNativeAd.LoadStatus.ImpressionLogged),
            (PlayerProgressService.Get()!.GetTotalNativeAdImpressions(), slot.status));

        // Hiding after a logged impression uses the advert up: its views go, the phone holds no
        // advert, and the slot is back at None for the next load.
        place.OnScreenHidden();
        phone.Steps(5);
        Assert.Equal((0, 0, BaseNativeAd.LoadStatus.None), (phone.Screen.Count, phone.Alive, slot.status));

        // The next one is served by the same loader in the same views, which lie where they lay. A click ends it.
        Time.Pass(100);
        UntilReady(phone);
        Assert.Single(phone.Loaders);
        // Clearing the calls here makes the check below judge the second showing alone; the first
        // one had to create and place its views.
        phone.Calls.Clear();
        Assert.True(place.OnScreenShown());
        phone.Steps(10);
        Assert.Equal(5, phone.Screen.Count);
        Assert.DoesNotContain(phone.Calls, static c => c.Contains("setX") || c.Contains("View.new"));
        phone.Tells(phone.Loaders[0], "onAdClicked");
        phone.Steps(60);
        Assert.Equal((0, 0), (phone.Screen.Count, phone.Alive));
        Assert.Empty(phone.Wrong);
    });

    /// <summary>
    /// Joins what it hears into one string, so that a single comparison proves which calls came, in
    /// what order and how often.
    /// </summary>
    private sealed class Ear : AdmobNativeAd.IListener
    {
        /// <summary>
        /// Volatile, so that the test's thread sees the last text even when another thread wrote
        /// it.
        /// </summary>
        public volatile string Heard = "";
        public void OnNativeAdLoaded(AdmobNativeAd ad) => Heard += "loaded ";
        public void OnAdClicked() => Heard += "clicked ";
        public void OnAdFailedToLoad(string error) => Heard += error + " ";
        /// <summary>
        /// Up to six decimals, without trailing zeros: 1000001 millionths are heard as 1.000001.
        /// </summary>
        public void OnAdPaid(double value, string currency) => Heard += Util.Format("{0:0.######} {1} ", value, currency);
        public void OnAdImpression() => Heard += "seen ";
    }

    /// <summary>
    /// Asks without the manager and returns at once; the answer is heard after later steps of the
    /// phone.
    /// </summary>
    private static (AdmobNativeAd Ad, Ear Ear) Ask(FakePhone phone, string id = "P")
    {
        var ear = new Ear();
        var ad = new AdmobNativeAd(phone, ear);
        ad.LoadAd(id, new([], false), false);
        return (ad, ear);
    }

    [Fact]
    public void Loaders_serve_one_request_at_a_time_and_only_their_own_kind() => Fresh.Run(static () =>
    {
        using var phone = Start(slots: "");
        // A silent phone leaves the requests open, so their loaders stay taken while the next ones
        // ask.
        phone.IsSilent = true;
        var (first, ear) = Ask(phone);
        Ask(phone);
        Assert.Equal(2, phone.Loaders.Count);
        // Two open requests for P hold two loaders. Ending the first frees its loader for the
        // third request, Q needs one of its own, which makes three, and a further P finds both P
        // loaders taken, which makes four.
        first.Destroy();
        var (third, _) = Ask(phone);
        Ask(phone, "Q");
        Assert.Equal(3, phone.Loaders.Count);
        AdsService.bUseOnPaidEventListener = true;
        Ask(phone);
        Assert.Equal(4, phone.Loaders.Count);

        // It comes when nobody waits any more.
        third.Destroy();
        // Loader 0 served the first request and then the third, and both are destroyed. The late
        // advert must be ended, and the first one's Ear must stay empty.
        phone.Brings(phone.Loaders[0], FakePhone.Advert("late"));
        phone.Tells(phone.Loaders[0], "onAdImpression");
        phone.Steps(5);
        Assert.Equal(("", 0), (ear.Heard, phone.Alive));

        // Two answers to one request: the second is ended at once.
        var (twice, hears) = Ask(phone, "R");
        // R is a new kind and gets the fifth loader, at index 4.
        phone.Brings(phone.Loaders[4], FakePhone.Advert("one"));
        phone.Brings(phone.Loaders[4], FakePhone.Advert("two"));
        phone.Steps(5);
        Assert.Equal(("loaded ", "one", 1), (hears.Heard, twice.headline, phone.Alive));
        Assert.Empty(phone.Wrong);
    });

    [Fact]
    public void What_the_network_tells_is_heard_and_only_sure_money_counts() => Fresh.Run(static () =>
    {
        using var phone = Start(slots: "");
        AdsService.bUseOnPaidEventListener = true;
        var ad = FakePhone.Advert("a");
        phone.Serves = () => ad;
        var (_, ear) = Ask(phone);
        phone.Steps(3);
        // Pays 1000000 to 1000003 with precision 0 to 3, so that the amount tells which precision
        // was let through: 1 and 3 are heard, 0 and 2 are not.
        for (int precision = 0; precision < 4; precision++) phone.Pays(phone.Loaders[0], ad, 1000000 + precision, precision, "EUR");
        phone.Tells(phone.Loaders[0], "onAdClicked");
        // Opening follows a click and adds no word of its own.
        phone.Tells(phone.Loaders[0], "onAdOpened");
        phone.Rest();
        Assert.Equal("loaded 1.000001 EUR 1.000003 EUR clicked ", ear.Heard);

        phone.Serves = static () => null;
        phone.IsSilent = false;
        var (_, none) = Ask(phone);
        var (_, empty) = Ask(phone, "Q");
        // The newest loader is the one for Q. It hears the usual refusal and also an answer that
        // holds no advert; both must end as an error text and not as a load.
        phone.Brings(phone.Loaders[^1], null);
        phone.Steps(3);
        Assert.Equal(("no fill ", "no fill null nativeAd "), (none.Heard, empty.Heard));
    });

    [Fact]
    public void Views_stand_only_for_what_the_card_has() => Fresh.Run(static () =>
    {
        using var phone = Start(slots: "");
        phone.Serves = static () => FakePhone.Advert("a", icon: false);
        var (ad, _) = Ask(phone);
        phone.Steps(3);
        // The uneven numbers show how sizes become whole pixels: 50.9 is cut to 50, not rounded to
        // 51. An empty rectangle stands for a part that the card lacks.
        Rect all = new(0, 0, 300, 200), part = new(10.5f, 20, 50.9f, 30);
        ad.Show(all, part, part, default, part, default);
        phone.Steps(2);
        // Three parts have a place, but this advert has no icon, so two views stand inside the
        // NativeAdView.
        Assert.Equal("NativeAdView View View", string.Join(' ', phone.Screen.Select(static v => v.Type)));
        Assert.DoesNotContain(phone.Calls, static c => c.Contains("setBodyView") || c.Contains("setMediaView"));
        Assert.Contains("ViewGroup$LayoutParams.new(50,30)", phone.Calls);
        // A failure of the system leaves nothing on the screen in the end.
        ad.Destroy();
        phone.Steps(2);
        Assert.Equal((0, 0), (phone.Screen.Count, phone.Alive));
        Assert.Empty(phone.Wrong);
    });

    /// <summary>The network's threads run as they like here: no frame waits for them.</summary>
    [Fact]
    public void Whatever_comes_when_nothing_stays_behind() => Fresh.Run(static () =>
    {
        using var phone = Start(slots: "");
        var asked = new List<AdmobNativeAd>();
        for (int i = 0; i < 400; i++)
        {
            // At most four adverts are held at a time, under two ids.
            if (asked.Count < 4) asked.Add(Ask(phone, i % 3 == 0 ? "P" : "Q").Ad);
            var one = asked[Rng.Range(0, asked.Count)];
            if (Rng.Range(0, 3) == 0) one.Show(new(0, 0, 9, 9), new(0, 0, 5, 5), new(0, 0, 4, 4), default, default, default);
            if (Rng.Range(0, 3) == 0)
            {
                one.Destroy();
                // A destroyed advert leaves the list, so that no later round shows or destroys it
                // again.
                asked.Remove(one);
            }
            // Steps the game and not the phone, so that answers may fall between any two frames.
            Fresh.Steps();
        }
        phone.Steps(3);
        foreach (var ad in asked) ad.Destroy();
        phone.Steps(5);
        Assert.Equal((0, 0), (phone.Screen.Count, phone.Alive));
        // Two ids need at least one loader apiece, and four held adverts need at most four per id,
        // hence 2 to 8. More would mean that freed loaders are not taken again.
        Assert.InRange(phone.Loaders.Count, 2, 8);
        Assert.Empty(phone.Wrong);
        Assert.Empty(Fresh.TakeErrors());
    });

    [Fact]
    public void Without_a_phone_there_is_none() => Fresh.Run(static () =>
    {
        // Java goes away after the settings named a placement; 900 frames, as many as UntilReady
        // allows, must then bring no advert.
        using (Start()) Platform.Java = null;
        Fresh.Steps(900);
        Assert.Null(Ready());
    });
}
