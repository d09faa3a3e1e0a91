/*
 * Checks how a stuck thread is noticed and reported. The first test turns a Watchdog by hand with
 * made-up seconds, so it needs no real waiting. The long one blocks a real thread that plays the
 * interface and follows the report from the file on disk to the fake server, while the main thread
 * runs no frames. The others cover the time-out setting, the switch at the start, and which logged
 * exceptions become events. Apply changes one ANRDetector setting in a running game for those that
 * need it.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;
using DuridaRuvir;

namespace Tests;

public class HangTests
{
    /// <summary>Each letter is a second of the watched thread: "-" silent, "a" answers, "o" out of focus, "Z" an hour of sleep.</summary>
    [Theory]
    [InlineData("------------", 1)]
    [InlineData("--------a--------a", 0)]
    [InlineData("------------------------------", 1)]
    [InlineData("------------a------------", 2)]
    [InlineData("------Z------Z------", 0)]
    [InlineData("oooooooooooooooo", 0)]
    [InlineData("------o------", 0)]
    [InlineData("------o------------", 1)]
    public void A_hang_is_told_once_and_sleep_is_none(string seconds, int hangs)
    {
        Action? answer = null;
        bool away = false;
        int told = 0;
        // The dog's question is only stored, so the watched thread stays silent until the test
        // calls it. The limit is 10 seconds.
        using var dog = new Watchdog("test", a => answer = a, () => away, static () => 10, () => told++);
        dog.Turn(0.1);
        foreach (char s in seconds)
        {
            away = s == 'o';
            // Sleep is a single turn of an hour, which must not count as silence.
            if (s == 'Z') dog.Turn(3600);
            // Ten turns of 0.1 make a second. Twelve silent ones pass the limit once, and thirty
            // still once; after an answer twelve more count again. Six before and six after a
            // moment out of focus are not added up.
            for (int i = 0; i < 10; i++)
            {
                if (s == 'a') answer?.Invoke();
                dog.Turn(0.1);
            }
        }
        Assert.Equal(hangs, told);
    }

    private static void Apply(string key, string value)
    {
        // Works on a copy parsed from the text, so the change arrives like new settings. The value
        // is JSON: a string needs its own quotes.
        var settings = Json.Parse(AppSettingsService.m_Instance.GetJson()!.ToString())!;
        settings["ANRDetector"][key] = Json.Parse(value)!;
        AppSettingsService.m_Instance.ApplyNewAppSettings(settings.ToString(), "test");
        Fresh.Steps(2);
    }

    [Fact]
    public void The_report_of_a_stuck_interface_says_what_went_before_and_not_who_plays() => Fresh.Run(static () =>
    {
        var server = FakeServer.Start();
        var sent = new ConcurrentQueue<Json>();
        server.Routes["PUT /reports"] = (body, _) =>
        {
            sent.Enqueue(body);
            return (200, "{}");
        };
        var work = new BlockingCollection<Action>();
        var blocked = new ManualResetEventSlim();
        var ui = new Thread(() =>
        {
            foreach (var action in work.GetConsumingEnumerable()) action();
        })
        { IsBackground = true };
        ui.Start();
        (ANRDetector.RunOnUIThread, ANRDetector.WatchesSteppedRuns) = (work.Add, true);
        GameServices.Start();
        Fresh.StepUntil(PlayerProgressService.IsInitialized);
        Online.Renew();
        Fresh.StepUntil(static () => Online.Identity.Length > 0);
        Apply("UT_ANRTimeOutSecs", "0.4");
        Apply("DumpToS3", "true");
        PlayerProgressService.playerName = "Zoë K.";
        // Holds what must not leave the phone: the player's name, a mail address, a long key-like
        // word and the home folder. Each has to appear as "~" in the report.
        Log.Info($"Zoë K. <zoe@example.org> has {new string('k', 40)}7 in {Path.Combine(Environment.GetFolderPath(
            Environment.SpecialFolder.UserProfile), "Games")}");
        Log.Info("The last word \u2026");

        // The main thread runs no frame meanwhile: nothing may wait for it.
        var file = Path.Combine(Platform.DataFolder, "ANR_UT.txt");
        // The interface thread waits here until blocked is set, far longer than the 0.4 seconds
        // allowed.
        work.Add(blocked.Wait);
        for (var since = Stopwatch.StartNew(); sent.IsEmpty && since.Elapsed.TotalSeconds < 20;) Thread.Sleep(10);
        var report = File.ReadAllText(file);
        Assert.StartsWith("ANR in UI Thread. Timeout: 0.4\n\nUNAVAILABLE\n", report);
        Assert.Contains("~ <~> has ~ in ~/Games\nThe last word \u2026\n", report.Replace('\\', '/'));
        Assert.EndsWith(AnalyticsService.strDeviceInfo, report);
        // Longer than the time-out, so a second report of the same hang would have arrived by now.
        Thread.Sleep(700);
        var body = Assert.Single(sent);
        // The identity from the fake server is "us-east-1:1"; its colon becomes a hyphen in the
        // name.
        Assert.Matches("^ANRDumps/Android/\\d{14}-us-east-1-1\\.gz$", body["note"].AsText);
        var text = Encoding.ASCII.GetString(UtilCompression.DecompressBytes(Convert.FromBase64String(body["report"].AsText)));
        // The upload is ASCII, so the ellipsis arrives as a question mark, and the namespace is
        // cut out.
        Assert.Equal(report.Replace('\u2026', '?').Replace("DuridaRuvir.", ""), text);

        // Without a session it is refused, and that is the end of it.
        server.Valid = "another";
        int sessions = server.Sessions;
        blocked.Set();
        // Gives the interface thread time to leave its wait and answer, so that what follows is a
        // new hang.
        Thread.Sleep(300);
        blocked.Reset();
        work.Add(blocked.Wait);
        Thread.Sleep(1500);
        Fresh.Steps(120);
        // Two requests are the accepted one and the refused one: no second try and no new session.
        Assert.Equal((2, sessions), (server.Asked.Count(static a => a == "PUT /reports"), server.Sessions));
        Assert.Equal(2, Services.Events().Count(static e => e["event"].AsText == "ANRDetected"));

        // Nor does it go out when the publisher wants none.
        Apply("DumpToS3", "false");
        ANRDetector.callbackANROnMainThread!("Stuck");
        Fresh.Steps(2);
        var told = Services.Events().Last(static e => e["event"].AsText == "ANRDetected")["params"];
        Assert.Equal("SaveAbort: DumpToS3 false", told["label1"].AsText);
        blocked.Set();
    });

    [Theory]
    [InlineData("0", 10)]
    [InlineData("-3", 10)]
    [InlineData("\"soon\"", 10)]
    [InlineData("2.5", 2.5f)]
    public void Only_a_time_is_a_time_out(string value, float seconds) => Fresh.Run(() =>
    {
        GameServices.Start();
        Fresh.Steps();
        // Zero, a negative number and a word all leave the limit at 10 seconds.
        Apply("MT_ANRTimeOutSecs", value);
        Assert.Equal(seconds, ANRDetector.MT_ANRTimeOutSecs);
        Fresh.TakeErrors();
    });

    [Fact]
    public void Switched_off_at_the_start_it_is_not_there() => Fresh.Run(static () =>
    {
        Services.Start();
        Apply("ANRDetEnabled", "false");
        // The setting is read at this call, so a later call can still start the detector.
        ANRDetector.Initialize();
        Assert.False(ANRDetector.IsInitialized());
        Apply("ANRDetEnabled", "true");
        ANRDetector.Initialize();
        Assert.True(ANRDetector.IsInitialized());
    });

    [Fact]
    public void Only_what_helps_reaches_the_events() => Fresh.Run(static () =>
    {
        Services.Start();
        AnalyticsService.Initialize();
        Splash.CaptureLog("A: 1", "at Amazon.Runtime.Client()", LogKind.Exception);
        Splash.bAmazonLogging = false;
        Splash.CaptureLog("B: 1", "at Amazon.Runtime.Client()", LogKind.Exception);
        // The same exception from the same place makes one event out of three; from elsewhere it
        // makes its own. B is missing because Amazon logging was off by then.
        for (int i = 0; i < 3; i++)
            Splash.CaptureLog("ArgumentException: 1", "at UnifiedNativeAd.CheckForImpression()", LogKind.Exception);
        Splash.CaptureLog("ArgumentException: 1", "at Elsewhere()", LogKind.Exception);
        Assert.Equal(["A|Amazon.Runtime.Client", "ArgumentException|UnifiedNativeAd.CheckForImpression", "ArgumentException|Elsewhere"],
            Services.Events().Select(static e => e["params"]["description1"].AsText));
    });
}
