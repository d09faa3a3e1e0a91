/*
 * Drives the real shop through a stepped game with random adverts and compares what the player was
 * paid with what should have been earned. Tips sets up the host, the adverts and the settings,
 * then calls Ask until the count is reached or one round returns a complaint. Frames advance only
 * while Ask or PlayScript runs them, and in those frames Answer's delayed calls and corWatch's
 * routines play the provider. The two sides meet in allEarned, which corWatch raises and Ask
 * checks against the diamond balance.
 */
namespace DuridaRuvir;

/// <summary>
/// A player who never gets enough of tips, and whoever serves them gives his answers late, twice, never or in the wrong order: each reward
/// is paid once, nothing is paid without one, and the screen below answers again.
/// </summary>
public static class TipsBench
{
    /// <summary>Providers that fail rest for half a minute at a time.</summary>
    private const double LongestRest = 150, LongestWait = 40;

    /// <summary>
    /// Running totals for the whole bench, so Ask works with differences. An advert adds at most
    /// one to allEarned, however often it says Earned.
    /// </summary>
    private static int exceptions, allEarned, showings;

    [Bench("tips", "asks 2000 times for an advert whose provider answers at random; 'tips 10000 7' asks more, by other dice")]
    private static int Tips(string[] args)
    {
        int times = KickBench.Number(args, 0, 2000);
        Log.Sink = static (line, kind) =>
        {
            // The two excepted texts neither count nor print. The counter goes on rising after the
            // fifth printed line, because the exit code depends on it.
            if (kind == LogKind.Exception && !line.Contains("released while it was open") && !line.Contains("Stuck in loading")
                && exceptions++ < 5) Console.WriteLine(line);
        };
        Host.Start(new HostSetup
        {
            Seed = KickBench.Number(args, 1, 1), SteppedFrom = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc),
            DataFolder = Scratch.Folder(), FirstScene = "Empty", ContentFolder = Path.Combine(AppContext.BaseDirectory, "Content"),
            Rooms = [typeof(Host).Assembly, typeof(BaseScreen).Assembly, typeof(Match).Assembly, typeof(ArtRoom).Assembly],
        });
        Platform.Adverts = new TestAdverts { Serves = static (_, _) => Rng.Value < 0.05f ? null : Advert(), Answers = Answer };
        Scenes.Load("Splash");
        var stuck = PlayScript.Run("until Settings\nwait 1", static _ => { });
        AppSettingsService.Get()!.ApplyNewAppSettings("{\"build_version\":\"" + Util.GetVersion() + """
            ","AdsService":{"PlayerTypeAdDailyLimit":{"RewardedAd":[-1,-1,-1,-1,-1,-1,-1]},"UnitManagerExpBackoffEq":[0,0,0,1,0,0],
            "AdmobLoadingTimeout":{"Secs":10},"FreeCurrencyAds":[{"strKey":"Gift","currency":"HC","nReward":1,"cooldownHrs":0}]}}
            """, "bench");
        UIShop.LoadAndShow(MenuScreen.instance, "Bench");
        for (int i = 1; i <= times && stuck is null; i++)
        {
            stuck = Ask();
            // With fewer than ten rounds times / 10 is 0, and Max keeps the remainder from
            // dividing by zero.
            if (i % Math.Max(1, times / 10) == 0 || i == 1)
                Console.WriteLine($"{i,6} asked: {showings,6} shown, {allEarned,6} earned, {GC.GetTotalMemory(true) / 1e6,6:0.0} MB, "
                    + $"{TestAdvert.Alive,2} adverts alive, {Routine.Alive,3} routines");
        }
        Host.Stop();
        // Up to three living adverts pass. A complaint from the rounds is kept in preference to
        // this one.
        if (TestAdvert.Alive > 3) stuck ??= $"{TestAdvert.Alive} adverts were never released";
        if (stuck is not null) Console.WriteLine("Fault: " + stuck);
        return stuck is null && exceptions == 0 ? 0 : 1;
    }

    /// <summary>One press, and all that comes of it. Answers what is wrong afterwards.</summary>
    private static string? Ask()
    {
        double end = Time.RealTime + LongestRest;
        // A press that fails gives its reason, here no. A message may be in the way or no advert
        // ready, so it confirms, runs 20 frames and tries again until LongestRest is over.
        while (PlayScript.Run("press Gift 0", static _ => { }) is { } no)
        {
            if (Time.RealTime > end) return no;
            PlayScript.Run("press msgOK", static _ => { });
            for (int i = 0; i < 20; i++) Host.Frame();
        }
        int before = CommodityService.GetHCBalance(), earnedBefore = allEarned;
        end = Time.RealTime + LongestWait;
        do
        {
            if (Time.RealTime > end) return "the screen never answers again";
            for (int i = 0; i < 10; i++) Host.Frame();
            if (DialogService.Get().IsDialogActive()) PlayScript.Run("press msgOK", static _ => { });
        }
        while (!UIShop.instance!.IsTouchEnabled() || UtilExt.bActivityIndicatorActive || DialogService.Get().IsDialogActive());
        // Late or repeated news may still arrive once the screen answers; these frames let a
        // double payment show in the balance.
        for (int i = 0; i < 10; i++) Host.Frame();
        int paid = CommodityService.GetHCBalance() - before;
        // Emptied so that each round starts from nothing.
        CommodityService.DebitHC(CommodityService.GetHCBalance(), "Bench");
        return paid == allEarned - earnedBefore ? null : $"{paid} paid, {allEarned - earnedBefore} earned";
    }

    private static void Answer(Action answer)
    {
        float dice = Rng.Value;
        if (dice < 0.03f) return;
        // Of 100 answers about 3 never come, 17 come up to 900 frames late and 80 after 2 frames.
        // Those above 0.9 come a second time: 0.95 answers at frame 2 and again within the next
        // 100.
        int late = dice < 0.2f ? (int)(Rng.Value * 900) : 2;
        TimerService.Get()!.ExecuteAfterFrames(late, answer);
        if (dice > 0.9f) TimerService.Get()!.ExecuteAfterFrames(late + (int)(Rng.Value * 100), answer);
    }

    private static TestAdvert Advert() => new() { Viewer = static a => TimerService.Get()!.Run(corWatch(a)) };

    /// <summary>Whatever a bad provider may say, in any order.</summary>
    private static async Routine corWatch(TestAdvert advert)
    {
        showings++;
        bool earned = false;
        while (true)
        {
            await Wait.Frames(1 + (int)(Rng.Value * 20));
            float dice = Rng.Value;
            if (dice < 0.2f) advert.Tell(AdvertNews.Opened);
            else if (dice < 0.3f) advert.Tell(AdvertNews.Seen, AdvertNews.Clicked);
            else if (dice < 0.6f)
            {
                // May happen in several rounds, or before Opened was ever told.
                advert.Tell(AdvertNews.Earned);
                earned = true;
            }
            else break;
        }
        if (Rng.Value < 0.15f)
        {
            // Returns before allEarned is raised, so a failed showing must pay nothing, even if
            // Earned came earlier.
            advert.Tell(AdvertNews.Failed, AdvertNews.Earned, AdvertNews.Closed);
            return;
        }
        // Counted before the closing news, whose trailing Earned must not pay. Earned comes before
        // the break in 0.3 / 0.7 of showings, and 85% of those get here: about 36 in 100.
        if (earned) allEarned++;
        // Some go without a word.
        if (Rng.Value < 0.1f) advert.IsShowing = false;
        else advert.Tell(AdvertNews.Closed, AdvertNews.Closed, AdvertNews.Earned);
    }
}
