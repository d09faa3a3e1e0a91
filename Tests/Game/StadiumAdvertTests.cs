/*
 * Checks which zip bundles pass as a sponsor's pictures, whose picture then lies on the boards,
 * and what stands on the board beside the goal with and without a feed. Web, codec and device go
 * into Platform and Images before KickTests.Enter starts play. Sponsors arrive through
 * Player.GetsSettings and are told apart by the width of the boards' texture after a new match.
 * Cards change in BrandAdService.OnFadeOutComplete, which the tests call themselves. The services
 * keep static state, so the stadium cases run inside Fresh.Run, and two runs given the same folder
 * share what was saved.
 */
using System.IO.Compression;
using DuridaRuvir;

namespace Tests;

/// <summary>What a sponsor or a feed brings into the stadium, and that it leaves again.</summary>
public class StadiumAdvertTests
{
    /// <summary>
    /// Four bytes for each pixel, all 200. The content does not matter; the tests know a picture
    /// again by its width.
    /// </summary>
    private static byte[] Png(int width = 128, int height = 10) =>
        new ImageCodec().EncodePng(new Texture(width, height, [.. Enumerable.Repeat((byte)200, width * height * 4)]));

    /// <summary>
    /// A name may come twice: an archive in Create mode takes a second entry of the same name,
    /// which the row "one twice" needs.
    /// </summary>
    private static byte[] Zip(params (string Name, byte[] Content)[] files)
    {
        using var all = new MemoryStream();
        // The archive writes its directory when it is disposed, so this block must end before
        // ToArray; leaveOpen keeps the stream usable after that.
        using (var zip = new ZipArchive(all, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, content) in files)
            {
                // Create mode allows one open entry at a time, so this one is closed before the
                // next round.
                using var to = zip.CreateEntry(name).Open();
                to.Write(content);
            }
        return all.ToArray();
    }

    /// <summary>
    /// Read gives null for a refused bundle. The limits show in pairs of rows: 32 pictures pass and
    /// 33 do not; one entry of 33 MB passes and two are refused, so sizes count together. One bad
    /// entry spoils the bundle even beside a good picture.
    /// </summary>
    [Fact]
    public void A_bundle_is_pictures_and_nothing_else()
    {
        // A picture by its first bytes, and endless.
        byte[] long_ = [.. Png(), .. new byte[33 << 20]];
        // The added zeros shrink to very little in the zip, so the row of 66 MB is refused only if
        // unpacked sizes are counted. The row's name stands on both sides of the comparison so
        // that a failure tells which row it was.
        foreach (var (what, bundle, good) in ((string, byte[], bool)[])
        [
            ("a picture", Zip(("Brand_Ground.png", Png())), true),
            ("32 of them", Zip([.. Enumerable.Range(0, 32).Select(static i => ($"{i}.png", Png()))]), true),
            ("33 of them", Zip([.. Enumerable.Range(0, 33).Select(static i => ($"{i}.png", Png()))]), false),
            ("one twice", Zip(("a.png", Png()), ("a.png", Png())), false),
            ("with a path", Zip(("a.png", Png()), ("../b.png", Png())), false),
            ("with a text", Zip(("a.png", Png()), ("b.txt", "words and more words, and no picture"u8.ToArray())), false),
            ("33 MB", Zip(("a.png", long_)), true), ("66 MB", Zip(("a.png", long_), ("b.png", long_)), false),
            ("nothing", Zip(), false), ("no zip", Png(), false),
        ])
            Assert.Equal((what, good), (what, BrandBundle.Read(bundle) is not null));
    }

    private static Material Boards => Globals.transGame.Find("Stadium/Boards")!.Need<MeshRenderer>().Material;

    /// <summary>
    /// Each row is a JSON array of country, bundle name, a number, first day and last day, the days
    /// written as 20260302 for 2 March 2026. The country "__" reaches the player in the US too.
    /// </summary>
    private static void Sponsors(params string[] rows)
    {
        // With three dollar signs only three braces open a hole, so the JSON's own braces stay
        // text. No rows give an empty list, which takes the last sponsor away.
        Player.GetsSettings($$$"""{"BrandPlacement": {"Countries": [{{{string.Join(',', rows)}}}]}}""");
        // Nothing is loaded during a kick.
        HUDFPS.inst!.PerformanceCriticalSectionEnd();
        BrandPlacementService.OnCountrySelected();
        Fresh.Steps(30);
        // The steps before give the bundle time to load; the boards are looked at after a new
        // match has begun.
        InPlay.Match.StartNewMatch();
        Fresh.Steps(2);
    }

    [Fact]
    public void A_sponsor_runs_round_the_pitch_in_his_countries_and_on_his_days() => Fresh.Run(static () =>
    {
        var web = new Web
        {
            Files =
            {
                ["https://brand.example/android/brand_placement_A"] = Zip(("Brand_Ground.png", Png(128))),
                ["https://brand.example/android/brand_placement_B"] = Zip(("Brand_Ground.png", Png(256))),
                ["https://brand.example/android/brand_placement_C"] = Zip(("Brand_Ground.png", Png()), ("a/b.png", Png())),
            }
        };
        (Images.Codec, Platform.Http, Platform.Device) = (new ImageCodec(), web, new TestDevice());
        // No slash at the end here, but one in the next test; both must lead to the same
        // /android/brand_placement_ address.
        Deployment.Json["BrandBaseAddress"] = "https://brand.example";
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        // Taken before a sponsor has come, as the width to which the boards must return.
        int own = Boards.Texture!.Width;
        // It is 2 March 2026, and the player is in the US.
        foreach (var (rows, width) in ((string[], int)[])
        [
            ([], own),
            (["""["__", "A", 1, 20260101, 20260302]"""], 128),
            (["""["__", "A", 1, 20260101, 20260302]""", """["US", "B", 1, 20260302, 20260302]"""], 256),
            (["""["__", "A", 1, 20260101, 20260301]""", """["US", "B", 1, 20260303, 20260401]""", """["IN", "B", 1, 20200101, 20400101]"""],
                own),
            (["""["US", "C", 1, 20200101, 20400101]"""], own),
            (["""["US", "B", 2, 20200101, 20400101]"""], 256),
        ])
        {
            // The rows follow each other in one run, so each must also clear away the one before.
            // With A for "__" and B for the US both in time, B wins with 256. Both days count: B
            // is shown when 20260302 is its first and last day. A that ended on 1 March, B that
            // begins on 3 March and B for IN leave the own picture, and so does C, whose bundle is
            // refused for its path.
            Sponsors(rows);
            Assert.Equal((string.Join(' ', rows), width), (string.Join(' ', rows), Boards.Texture!.Width));
        }
        // B still lies on the boards with 256 here. Switching adverts off must take him away with
        // the next match.
        UserSettings.Ads = false;
        InPlay.Match.StartNewMatch();
        Assert.Equal(own, Boards.Texture!.Width);
        Fresh.TakeErrors();
    });

    /// <summary>Each start takes the last sponsor's copy from the disk, before it is known whether he is still one.</summary>
    [Fact]
    public void A_sponsor_whose_time_is_over_leaves_with_the_copy_that_the_start_took()
    {
        // Both runs use this folder, so the second finds the copy that the first has loaded.
        var data = Fresh.Folder();
        static void Begin(IHttp web)
        {
            (Platform.Http, Images.Codec, Platform.Device) = (web, new ImageCodec(), new TestDevice());
            Deployment.Json["BrandBaseAddress"] = "https://brand.example/";
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        }

        Fresh.Run(static () =>
        {
            Begin(new Web { Files = { ["https://brand.example/android/brand_placement_A"] = Zip(("Brand_Ground.png", Png(128))) } });
            Sponsors("""["__", "A", 1, 20260101, 20260302]""");
            Assert.Equal(128, Boards.Texture!.Width);
        }, data);
        Fresh.Run(static () =>
        {
            // This web has no files, so a bundle that becomes available can come only from the
            // disk.
            Begin(new Web());
            Fresh.StepUntil(BrandPlacementService.IsPlacementBundleAvailable);
            // The same sponsor, but his last day is now 1 March, the day before today.
            Sponsors("""["__", "A", 1, 20260101, 20260301]""");
            Assert.Equal(("", false), (BrandPlacementService.GetBrandName(), Boards.Texture!.Width == 128));
        }, data);
    }

    [Fact]
    public void A_publisher_s_card_stands_on_the_board() => Fresh.Run(static () =>
    {
        // The cover is left empty on purpose, so the card must show its icon and hide its cover.
        static string Card(string id, string link) => $"<item><id>{id}</id><title>{id}</title><description>d</description>"
            + $"<link>{link}</link><icon>https://example.org/i.png</icon><cover></cover><cta>Look</cta><placement>Board</placement>"
            + "<impPerDay>9</impPerDay><impTotal>9</impTotal></item>";
        var web = new Web { Files = { ["https://example.org/i.png"] = Png(64, 64) } };
        web["https://example.org/a.xml"] = "<rss><channel>" + Card("New shirts", "https://example.org") + "</channel></rss>";
        (Images.Codec, Platform.Http, Platform.Device) = (new ImageCodec(), web, new TestDevice());
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        HUDFPS.inst!.PerformanceCriticalSectionEnd();
        Player.GetsSettings("{" + FeedTests.Service(["https://example.org/a.xml"]) + "}");
        // Waits for the manager and for the card with its pictures; before that a fade would find
        // nothing to put up.
        Fresh.StepUntil(static () => BrandNativeManager.IsInitialized()
            && NativeAdManager.inst.GetFullyLoadedUnshownAd(false) is { adUnit.title: "New shirts" }, 60);
        var card = Globals.transGame.Find("Ground/Brand_Ground_Native/Front/Native")!;
        var title = card.Find("Title")!.Need<Text3D>();
        // Only between two kicks.
        Assert.NotEqual("New shirts", title.Text);
        // The loaded card is taken over here and not when it arrives, which the check before has
        // shown.
        BrandAdService.OnFadeOutComplete();
        Assert.Equal(("New shirts", true, false, true), (title.Text, card.Find("Icon")!.ActiveSelf, card.Find("Cover")!.ActiveSelf,
            BrandNativeManager.HasMore()));
    });

    /// <summary>From behind the goal nobody could read it.</summary>
    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo, true)]
    [InlineData(GameMode.PenaltySaveTurbo, false)]
    public void Beside_the_goal_stands_a_board_for_who_strikes(GameMode gm, bool strikes) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        HUDFPS.inst!.PerformanceCriticalSectionEnd();
        // No feed is set in this test, so the board shows its own word "Penalty" and HasMore stays
        // false.
        Fresh.StepUntil(BrandNativeManager.IsInitialized, 10);
        // After the way into play.
        Fresh.StepUntil(static () => InPlay.Controller is GMContPenaltyBase { } c
            && c.GetState() == GMContPenaltyBase.State.CellSelect, 20);
        Fresh.Steps(2);
        var board = Globals.transGame.Find("Ground/Brand_Ground_Native/Front")!;
        Assert.Equal(("Penalty", strikes, false),
            (board.Find("Logos")!.Need<Text3D>().Text, board.ActiveInTree, BrandNativeManager.HasMore()));
        // The setting takes effect at the next fade. For the keeper the board must stay away also
        // when adverts are switched on again.
        UserSettings.Ads = false;
        BrandAdService.OnFadeOutComplete();
        Assert.False(board.ActiveInTree);
        UserSettings.Ads = true;
        BrandAdService.OnFadeOutComplete();
        Assert.Equal(strikes, board.ActiveInTree);
    });
}
