/*
 * Runs the advert service against a made-up web and checks which cards can be drawn, what was
 * asked for and what a click does. Start puts the web and device in place, lets the player arrive,
 * hands over settings built by Sets or SeveralSets, and steps frames until the feeds are through.
 * Drawn then asks for a card 200 times and joins the distinct names in ordinal order, capitals
 * before small letters, leaving out draws that gave nothing. Tests that need several sessions pass
 * one data folder to several Fresh.Run worlds. The last test leaves the feeds and looks at the
 * cache for downloads.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Cards come from feeds, whole or not at all, and one bad feed silences nobody else.</summary>
public class FeedTests
{
    private const string Good = "https://example.org/good.xml";

    /// <summary>
    /// The id serves as title too, so the names from Drawn read as ids. Tests change the limit by
    /// replacing the literal "&lt;impPerDay&gt;9", which does nothing if the 9 here is changed
    /// alone.
    /// </summary>
    private static string Item(string id, string more = "", string placement = "P") =>
        $"<item><id>{id}</id><title>{id}</title><description>d</description><link></link><icon></icon><cover></cover><cta></cta>"
        + $"<placement>{placement}</placement><impPerDay>9</impPerDay><impTotal>99</impTotal>{more}</item>";

    private static string Feed(params string[] items) => "<rss><channel>" + string.Concat(items) + "</channel></rss>";

    /// <summary>
    /// An array of addresses is one element of the params array, so all of them land in a single
    /// set.
    /// </summary>
    private static string Sets(params string[] addresses) => SeveralSets(addresses);
    /// <summary>
    /// Service numbers the categories 10 * n + i: the second feed of the second set gets "11". They
    /// stay distinct as long as no set but the last has more than ten feeds.
    /// </summary>
    private static string SeveralSets(params string[][] sets) => "{" + Service(sets) + "}";

    /// <summary>The settings of these feeds, to stand beside others.</summary>
    internal static string Service(params string[][] sets) => "\"AffiliateService\": {\"FeedSets\": ["
        + string.Join(',', sets.Select(static (set, n) => """{"Name": "Custom", "Prob": 1, "Feeds": ["""
            + string.Join(',', set.Select((a, i) => $$"""{"Country": "__", "rssURL": "{{a}}", "Category": "{{10 * n + i}}"}""")) + "]}"))
        + "]}";

    /// <summary>
    /// Addresses without an entry in files are left unknown to the web, which is how tests make a
    /// dead feed.
    /// </summary>
    private static Web Start(string settings, params (string Address, string Text)[] files)
    {
        var web = new Web();
        foreach (var (address, text) in files) web[address] = text;
        Platform.Device = new TestDevice();
        Platform.Http = web;
        Player.ArrivesAndIsReady();
        Player.GetsSettings(settings);
        Fresh.StepUntil(AffiliateService.AllFeedSetsLoaded, 15);
        return web;
    }

    /// <summary>The cards that can be drawn, in order of their names.</summary>
    private static string Drawn(string placement = "P") => string.Join(',', Enumerable.Range(0, 200)
        .Select(_ => AffiliateService.GetAdUnit(placement)?.name).OfType<string>().Distinct().Order(StringComparer.Ordinal));

    [Fact]
    public void A_bad_feed_is_refused_and_the_others_go_on() => Fresh.Run(static () =>
    {
        var dtd = "<!DOCTYPE rss [<!ENTITY a \"b\">]>" + Feed(Item("dtd"));
        var web = Start(Sets("http://example.org/open.xml", "file:///etc/passwd", "asset://../secret.xml", "https://example.org/large.xml",
                "https://example.org/dtd.xml", "https://example.org/deep.xml",
                "https://example.org/text.xml", "https://example.org/none.xml", Good,
                "http://127.0.0.1/own.xml"),
            ("http://example.org/open.xml", Feed(Item("open"))), ("https://example.org/dtd.xml", dtd),
            ("https://example.org/large.xml", Feed(Item("large"), new string(' ', 256 << 10))),
            ("https://example.org/text.xml", "no cards"),
            ("https://example.org/deep.xml", string.Concat(Enumerable.Repeat("<a>", 30000).Concat(Enumerable.Repeat("</a>", 30000)))),
            (Good, Feed(Item("good"), "<item><id>half</id></item>", Item("R&D"), Item("R&amp;D 2"))),
            ("http://127.0.0.1/own.xml", Feed(Item("own"))));
        // Within the good feed the card with nothing but an id is dropped and its neighbours stay.
        // A bare ampersand and an escaped one are both read.
        Assert.Equal("R&D,R&D 2,good,own", Drawn());
        // A refused address must not even be requested; dropping its answer would not be enough.
        Assert.DoesNotContain("http://example.org/open.xml", web.Asked);
        Assert.DoesNotContain(web.Asked, static a => a.StartsWith("file", StringComparison.Ordinal));
        Fresh.TakeErrors();

        // It was mended on the server, and comes with the next try.
        web["https://example.org/text.xml"] = Feed(Item("mended"));
        // The pause makes the next try fall due, and the frames after it give the answer time to
        // arrive.
        Time.Pass(70);
        Fresh.Steps(60);
        Assert.Contains("mended", Drawn());
        Fresh.TakeErrors();
    });

    /// <summary>One set has a feed with nothing for this player and a dead one beside the good one, another has nothing else.</summary>
    [Fact]
    public void Whatever_else_is_drawn_a_card_that_fits_is_shown() => Fresh.Run(static () =>
    {
        const string Elsewhere = "https://example.org/elsewhere.xml", Dead = "https://example.org/dead.xml";
        // The shop has nothing yet for a player who has just come.
        var shop = Item("shop").Replace("<link>", "<link>app:IAPShop");
        // The second set holds only a feed for placement Q, so a draw that lands there, or on the
        // dead feed, has to go on to another.
        Start(SeveralSets([Elsewhere, Dead, Good], [Elsewhere]),
            (Good, Feed(Item("good"), shop)), (Elsewhere, Feed(Item("other", placement: "Q"))));
        // One draw could hit the good feed by luck; a hundred in a row must not give a single
        // null.
        Assert.All(Enumerable.Range(0, 100), static _ => Assert.Equal("good", AffiliateService.GetAdUnit("P")?.name));
        Fresh.TakeErrors();
    });

    [Fact]
    public void A_feed_is_kept_for_a_day_once_it_was_read()
    {
        var data = Fresh.Folder();
        // Hours to age the stamp, text on the web, then the cards and the number of requests
        // expected. Unreadable text is not kept, so the second world asks again. After 23 hours
        // the kept "first" is shown without a request; 2 more make 25, and the feed is fetched
        // anew.
        foreach (var (hours, text, seen) in ((double, string, string)[])[(0, "no cards", " 1"), (0, Feed(Item("first")), "first 1"),
            (23, Feed(Item("second")), "first 0"), (2, Feed(Item("third")), "third 1")])
            Fresh.Run(() =>
            {
                // The clock starts anew in each world, so what was kept is made older.
                const string stamp = "Custom.0...xml.timestamp";
                // The key has to match the one the service writes. If it does not, nothing is made
                // older and the last case fails.
                if (Prefs.Has(stamp))
                    Prefs.SetText(stamp, Util.ToString(long.Parse(Prefs.GetText(stamp), CultureInfo.InvariantCulture)
                        - (long)(hours * TimeSpan.TicksPerHour)));
                var web = Start(Sets(Good), (Good, text));
                Assert.Equal(seen, $"{Drawn()} {web.Asked.Count(static a => a == Good)}");
                Fresh.TakeErrors();
                Prefs.Flush();
            }, data);
    }

    [Fact]
    public void A_card_is_for_whom_it_names_and_as_often_as_it_says()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            // The expected names show a player in the US who has paid nothing, on a Monday, 2
            // March. "payer" is kept out by MinIAP:1, yet "twice", which has the same condition
            // but names CC two times, is drawn.
            Start(Sets(Good), (Good, Feed(
                Item("all"), Item("here", "<filters>CC: US - IN, PlayerType:0-2</filters>"),
                Item("elsewhere", "<filters>CC:IN</filters>"),
                Item("payer", "<filters>MinIAP:1</filters>"), Item("newer", "<filters>MinVersion:999</filters>"),
                Item("monday", "<filters>WeekDayUTC:Mo,YYYYMMDDUTC:xxxx0302</filters>"),
                Item("sunday", "<filters>WeekDayUTC:Su</filters>"),
                Item("twice", "<filters>CC:US,CC:IN,MinIAP:1</filters>"), Item("other", placement: "Q"),
                Item("never", "").Replace("<impPerDay>9", "<impPerDay>0"), Item("once").Replace("<impPerDay>9", "<impPerDay>1"))));
            Assert.Equal("all,here,monday,once,twice", Drawn());
            AffiliateAdUnit once;
            // Ends because the line above has shown that "once" can be drawn; a null card would
            // throw here.
            do once = AffiliateService.GetAdUnit("P")!; while (once.name != "once");
            // This uses up its single impression of the day, so it is missing from the next draw.
            once.OnImpression("test");
            Assert.Equal("all,here,monday,twice", Drawn());
            Prefs.Flush();
        }, data);
        Fresh.Run(static () =>
        {
            // This web has no file for the feed. The impression counted in the world before is
            // known only through the shared data folder.
            Start(Sets(Good));
            Assert.DoesNotContain("once", Drawn());
            AffiliateService.Clear();
        }, data);
        // The next day it may be seen again, however late its feed comes.
        Fresh.Run(static () =>
        {
            // The clock starts anew in each world, so a full day is added before the feed comes,
            // and the count of the day before no longer holds.
            Time.Pass(86400);
            Start(Sets(Good), (Good, Feed(Item("once").Replace("<impPerDay>9", "<impPerDay>1"))));
            Assert.Equal("once", Drawn());
        }, data);
    }

    [Fact]
    public void A_link_opens_a_page_or_a_place_in_the_game_and_nothing_else() => Fresh.Run(static () =>
    {
        string opened = "";
        // Both ways out append to the same string, so a link that opened twice or in both places
        // would fail as well.
        Platform.OpenAddress = a =>
        {
            opened += "web " + a;
            return true;
        };
        Player.ArrivesAndIsReady();
        // The percentage is read from the card's ctaParams and appended: "ExtraPercent:20" turns
        // "app:IAPShop" into "app:IAPShop20".
        UtilExt.s_OpenInternalAppUrl = (url, unit) =>
            opened += "game " + url + (unit.TryGetCTAParamVal("ExtraPercent", 0, out var percent) ? percent : "");
        foreach (var (link, opens) in ((string, string)[])
        [
            ("https://example.org/a", "web https://example.org/a"), ("http://example.org", "web http://example.org"),
            ("app:IAPShop", "game app:IAPShop20"), ("", ""), ("file:///etc/passwd", ""), ("mailto:a@example.org", ""), ("/bin/sh", ""),
            ("javascript:alert(1)", ""), ("steam://run/1", ""),
        ])
        {
            opened = "";
            new AffiliateAdUnit { link = link, ctaParams = "ExtraPercent:20" }.OnClick("test", true);
            Fresh.Steps(20);
            Assert.Equal((link, opens), (link, opened));
        }
    });

    [Fact]
    public void A_shop_s_items_are_cut_out_of_their_descriptions() => Fresh.Run(static () =>
    {
        // The name, prices and picture stand only in the description's HTML; the settings below
        // give the marks before (A) and after (B) each of them.
        static string Of(string id, string struck, string price) => $"<item><guid>x_{id}</guid><link>https://shop.example/{id}</link>"
            + $"<description><![CDATA[<img src='https://small.example/{id}.png'/><b>{id}</b>{struck} <i>Rs {price}</i> ok]]>"
            + "</description></item>";
        // The address pattern comes out as US.xml for this player, and the feed for GB has no
        // address at all.
        Start("""
            {"AffiliateService": {"FeedSets": [{"Name": "Amazon", "Prob": 1, "Placement": "P", "linkAppend": "?by=us", "imgURLReplace":
             "small,large", "FilterOut": "toy", "FSEEBs": {"name": {"A": ["<b>"], "B": ["</b>"]}, "priceStriked": {"A": ["<s>"], "B": ["</s>"]},
             "price": {"A": ["<i>"], "B": ["</i>"]}, "price_ns": {"A": ["<i>"], "B": ["</i>"]}, "imageURL": {"A": ["src='"], "B": ["'"]}},
             "Feeds": [{"Country": "IN,US", "rssURL": "https://example.org/{0}{{0}}.xml", "Category": "a"}, {"Country": "GB", "rssURL": ""}]}]}}
            """,
            ("https://example.org/US.xml", Feed(Of("ball", "<s>Rs 1000</s>", "750"), Of("shirt", "", "12.50"), Of("Toy", "", "5"),
                Of("free", "", "nothing"))));
        // "Toy" falls to the filter "toy", whatever the case of its letters, and "free" has no
        // number for a price. "shirt" has no struck price and is still a card.
        Assert.Equal("ball,shirt", Drawn());
        AffiliateAdUnit ball;
        do ball = AffiliateService.GetAdUnit("P")!; while (ball.name != "ball");
        // 750 instead of 1000 is 25% off. The picture's host went from small to large, the link
        // got its ending, and 18 characters are just the coloured discount.
        Assert.Equal(("https://large.example/ball.png", "https://shop.example/ball?by=us", "Rs 750", "[ff0000]25% OFF[-]"),
            (ball.imageURL, ball.link, ball.cta, ball.description[..18]));
    });

    [Fact]
    public void The_board_has_something_to_say_in_every_language() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        var feed = DamagedBench.LooseFeed();
        var text = Resources.Text("Text/Boards.xml")!;
        var english = feed.Parse(text, "en").Units;
        Assert.True(english.Count >= 8);
        // Each language needs as many cards as English, with names of 1 to 18 characters. A name
        // equal to an English one counts as not translated.
        Assert.All(Localization.Config!.configs, language =>
        {
            var cards = feed.Parse(text, language.iso2Name).Units;
            Assert.Equal((language.iso2Name, english.Count), (language.iso2Name, cards.Count));
            Assert.All(cards, static card => Assert.InRange(card.name.Length, 1, 18));
            if (language.iso2Name != "en") Assert.Empty(cards.Select(static c => c.name).Intersect(english.Select(static c => c.name)));
        });
    });

    [Fact]
    public void A_download_is_kept_until_nobody_asks_for_it()
    {
        // These names are those of files on disk, so a changed hash would no longer find earlier
        // downloads. The second half of the last one is a negative 32-bit number widened to 64
        // bits without a sign: -472453403 becomes 18446744073237098213.
        Assert.Equal(["371857150-371857150", "1093630535-287061483", "372029373-18446744073237098213"],
            ((string[])["", "abcd", "abc"]).Select(CachingService.GetHashCodeInt64));
        Fresh.Run(static () =>
        {
            const string a = "https://example.org/a.png", b = "https://example.org/b.png";
            var web = new Web { [a] = "one", [b] = "two" };
            Platform.Http = web;
            Player.ArrivesAndIsReady();
            Assert.Equal(("one", "one", "two", 404), (Get(a), Get(a), Get(b), Ask("https://example.org/c").Status));
            // Four calls but three requests: the second one for a came from the cache.
            Assert.Equal(3, web.Asked.Count(static x => x.StartsWith("https://example.org", StringComparison.Ordinal)));

            // No address from outside opens a file, not even one of these.
            var copy = Path.Combine(Platform.DataFolder, "CachingService", CachingService.GetHashCodeInt64(a));
            Assert.Equal("one", File.ReadAllText(copy));
            Assert.NotEqual(200, Ask("file://" + copy).Status);

            // One is asked for again after two days, the other is not.
            Time.Pass(48 * 3600);
            Get(a);
            Time.Pass(25 * 3600);
            World.SetFocus(false);
            World.SetFocus(true);
            // Clearing is not done at once after the focus returns, hence the 2700 frames;
            // Disk.Finish then waits before the files are looked for.
            Fresh.Steps(60 * 45);
            Disk.Finish();
            Assert.Equal([true, false], ((string[])[a, b]).Select(static x =>
                File.Exists(Path.Combine(Platform.DataFolder, "CachingService", CachingService.GetHashCodeInt64(x)))));
        });

        static string Get(string address) => Ask(address).Text;
        // A failed request gives an answer too, so callers can read its status; Answer is null
        // only if the request was not done in time.
        static HttpAnswer Ask(string address)
        {
            var request = CachingService.getCachedWWW(address);
            Fresh.StepUntil(() => request.IsDone, 5);
            Fresh.Steps(10);
            return request.Answer!;
        }
    }
}
