/*
 * Checks what becomes of logged events: which are written, how they are cut to size, and what is
 * remembered from launch to launch. Most tests start the services, initialize AnalyticsService,
 * log something and read the written events back through Services.Events. Where events may still
 * be waiting, steps come before the reading. Tests about earlier launches run Fresh.Run several
 * times on one folder.
 */
using DuridaRuvir;

namespace Tests;

public class AnalyticsTests
{
    /// <summary>
    /// Puts the code next to the category, as most tests need only these. Inside this class the
    /// name hides the game's own Log, which therefore has to be written in full.
    /// </summary>
    private static void Log(string category, string code = "", string action = "", string label = "", long value = 0) =>
        UtilExt.GA_LogEvent(category, action, label, value, evCode: code);

    [Fact]
    public void The_trail_holds_the_last_nine_codes_and_skipped_events_count() => Fresh.Run(() =>
    {
        Services.Start();
        // The exchange works on the text, so it finds the empty list only when written exactly
        // like this. An entry is a category, or a category and an action with a comma between.
        AppSettingsService.m_Instance.ApplyNewAppSettings(AppSettingsService.m_Instance.GetJson()!.ToString()
            .Replace("\"EventsToSkip\":[]", "\"EventsToSkip\":[\"Noise\",\"Tutorial,Prompt\"]"), "test");
        AnalyticsService.Initialize();
        Fresh.Steps();
        // Ten codes and "noiz" make eleven, so A and B fall out of the nine. Events without a code
        // leave no mark in the trail.
        for (char c = 'A'; c <= 'J'; c++) Log("E" + c, c + "___");
        Log("Noise", "noiz");
        Log("Tutorial", "", "Prompt");
        Log("Tutorial", "", "Yes");
        Services.OnAnotherThread(() => Log("Elsewhere"));
        Assert.Equal("C___D___E___F___G___H___I___J___noiz", UtilExt.GetPrevEvCodesCSV());
        // The event from the other thread needs a step before it can be read.
        Fresh.Steps();
        var names = Services.Events().Select(static e => e["event"].AsText).ToList();
        Assert.DoesNotContain("Noise", names);
        Assert.Equal(["Tutorial", "Elsewhere"], names[^2..]);
    });

    [Fact]
    public void Events_keep_the_limits_and_wait_for_the_kick_to_end() => Fresh.Run(() =>
    {
        Log("Before_the_service_is_ready");
        Services.Start();
        AnalyticsService.Initialize();
        // While this section lasts nothing is written, not even the event logged before the start.
        // That one must be kept and come out first.
        HUDFPS.inst!.PerformanceCriticalSectionStart();
        Fresh.Steps(5);
        Assert.Empty(Services.Events());
        HUDFPS.inst.PerformanceCriticalSectionEnd();
        Fresh.Steps();
        // The name is cut to 40. The label of 450 characters is split by hundreds: one part of a,
        // two of b, and the remaining 150 are dropped.
        Log(new string('n', 45), "", "act", new string('a', 100) + new string('b', 350), 3);
        // The value counts millionths: 158800 becomes 0.1588.
        Log("AdImp_RewAd", "", "", "", 158800);
        UtilExt.GA_LogException(new string('x', 150), true);
        UtilExt.GA_LogScreen("Upgrades");
        var events = Services.Events();
        Assert.Equal("Before_the_service_is_ready", events[0]["event"].AsText);
        var (limits, advert, failure, screen) = (events[1], events[2], events[3], events[4]);
        Assert.Equal(40, limits["event"].AsText.Length);
        var p = limits["params"];
        Assert.Equal(["category", "action", "label1", "label2", "label3", "val"], p.Keys); // 45 characters of category fit a value
        Assert.Equal(new string('b', 100), p["label3"].AsText);
        Assert.Equal(("0.1588", "INR"), (advert["params"]["value"].AsText, advert["params"]["currency"].AsText));
        Assert.Equal((100, 50, "True"),
            (failure["params"]["description1"].AsText.Length, failure["params"]["description2"].AsText.Length,
            failure["params"]["isFatal"].AsText));
        Assert.Equal("ScrOpn_Upgrades", screen["event"].AsText);
        Assert.EndsWith("oUpg", UtilExt.GetPrevEvCodesCSV());
    });

    /// <summary>A match reports in the middle of a kick.</summary>
    [Fact]
    public void An_event_takes_no_memory_and_says_how_the_game_is_set() => Fresh.Run(static () =>
    {
        GameServices.Start();
        Fresh.StepUntil(PlayerProgressService.IsInitialized);
        Fresh.Steps();
        // The numbers in the texts count too: building ordinary strings from them would allocate
        // and fail this.
        Assert.Equal(0, Fresh.Allocated(static () => UtilExt.GA_LogEvent("Kick", $"kicks:{3}", $"goals:{2}")));
        UserSettings.Music = false;
        // The 12 comes back as the seventh of the flags, so they are read when the event is
        // logged, not once at the start.
        PlayerProgressService.Get()!.progressFastUsageCountDaily = 12;
        Log("Last");
        Assert.Equal("0,1,0,1,1,2,12,0,0,0,1,0", Services.Events()[^1]["user"]["cD_UFlags"].AsText);
    });

    [Fact]
    public void An_exception_in_the_log_becomes_an_event() => Fresh.Run(() =>
    {
        Services.Start();
        AnalyticsService.Initialize();
        try { throw new InvalidOperationException("broken: badly"); } catch (Exception e) { DuridaRuvir.Log.Exception(e); }
        // Must add no event: exactly one is expected below, the one of the exception.
        DuridaRuvir.Log.Error("only for the log");
        Assert.Single(Fresh.TakeErrors(), static l => l.Contains("broken"));
        var sent = Assert.Single(Services.Events());
        Assert.StartsWith("InvalidOperationException|", sent["params"]["description1"].AsText);
    });

    [Fact]
    public void A_launch_knows_how_the_ones_before_went()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Services.Start();
            AnalyticsService.Initialize();
            Assert.True(AnalyticsService.ReadFirstLaunch());
            AnalyticsService.SetFirstLaunchFlag();
            // Ten seconds of play, 1000 away and 1.5 more give one session and a play time of 10.
            // The time away is not counted, and the last 1.5 seconds show in the next launch, as
            // 11.
            Fresh.Steps(600);
            Services.Away(1000);
            Fresh.Steps(90);
            Assert.Equal((1, 10), (AnalyticsService.m_Instance.GetNSessions24Hrs(), AnalyticsService.m_Instance.GetPlayTime24Hrs()));
        }, data);
        Fresh.Run(() =>
        {
            // An hour later is still within the 24, so the first session counts along and makes
            // two.
            Time.Pass(3600);
            Services.Start();
            AnalyticsService.Initialize();
            Fresh.Steps();
            Assert.False(AnalyticsService.ReadFirstLaunch());
            Assert.Equal((2, 11), (AnalyticsService.m_Instance.GetNSessions24Hrs(), AnalyticsService.m_Instance.GetPlayTime24Hrs()));
            Assert.DoesNotContain(Services.Events(), static e => e["event"].AsText == "PrevSessionCrash");
            Disk.Finish();
            // Taken while the launch is still running, after the disk has finished writing.
            // Fresh.Run then ends in good order and may change the file, so the copy is put back
            // afterwards and the third launch finds one that never ended.
            File.Copy(Path.Combine(data, "preferences.json"), Path.Combine(data, "at-the-crash"));
        }, data);
        File.Move(Path.Combine(data, "at-the-crash"), Path.Combine(data, "preferences.json"), overwrite: true);
        Fresh.Run(() =>
        {
            Services.Start();
            AnalyticsService.Initialize();
            Assert.Contains(Services.Events(), static e => e["event"].AsText == "PrevSessionCrash");
        }, data);
    }

    [Fact]
    public void The_file_of_events_does_not_grow_for_ever() => Fresh.Run(() =>
    {
        Services.Start();
        AnalyticsService.Initialize();
        AnalyticsFile.Close();
        // The labels alone come to 2.7 million characters, more than the upper bound, so old
        // events must have gone. The lower bound shows that not everything went.
        for (int i = 0; i < 9000; i++) Log("Event", "", "", new string('e', 300));
        // Length throws if a file is missing, so the ".old" one must exist as well.
        long size = new FileInfo(AnalyticsFile.FilePath).Length + new FileInfo(AnalyticsFile.FilePath + ".old").Length;
        Assert.InRange(size, 1_000_000, 2_200_000);
    });

    [Fact]
    public void What_killed_the_last_launch_is_left_out_once()
    {
        var data = Fresh.Folder();
        var ran = new List<string>();
        // Safe has a start and an end, Risky only a start, which marks it as what was running at
        // the crash.
        File.WriteAllText(Path.Combine(data, "crashDet.txt"),
            "start 20260101000000 Safe\nend 20260101000000 Safe\nstart 20260101000001 Risky\n");
        for (int launch = 1; launch <= 2; launch++)
            Fresh.Run(() =>
            {
                // Init comes before the guarded calls in each launch. The first leaves Risky out,
                // the second runs it again.
                CrashResponse.Init();
                CrashResponse.ExecuteIfNotCrashed("Risky", () => ran.Add("risky " + launch));
                CrashResponse.ExecuteIfNotCrashed("Safe", () => ran.Add("safe " + launch));
            }, data);
        Assert.Equal(["safe 1", "risky 2", "safe 2"], ran);
    }
}
