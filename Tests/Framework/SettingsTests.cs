/*
 * Checks AppSettingsService in a game that runs inside Fresh.Run, mostly against a LocalServer in
 * the same process. The usual path is StartWithServer, Publish, Services.Start, then frames until
 * the pull is over, and last a look through the getters or a Reader. Publish and StartWithServer
 * come before Services.Start where the first pull matters, as the service begins to pull by
 * itself. Runs that are given the same data folder act as launches of one installed game, so what
 * the service saved is carried over. The last tests need no server and put the getters, override
 * conditions, variant choice and block compression to the proof.
 */
using System.Text;
using DuridaRuvir;

namespace Tests;

public class SettingsTests
{
    /// <summary>
    /// The shipped document has no such key, so a getter answers with its default (0, or -1 where a
    /// test passes that) until a document made by Document is in force.
    /// </summary>
    private const string Key = "Test.Value";

    /// <summary>
    /// Notes what an observer sees at both moments of a change: while the new document is only
    /// proposed, and a frame later when it is in force.
    /// </summary>
    private sealed class Reader : AppSettingsService.Observer
    {
        public readonly List<string> Heard = [];
        /// <summary>
        /// Read from the proposed document, not from the one in force. It falls back to 0 when the
        /// service offers the old document again after a refusal.
        /// </summary>
        public int Value;
        public bool Fails;

        /// <summary>
        /// The first getter reads the document handed in, the second the one still in force. "5
        /// before 0" therefore proves that observers are asked before the switch.
        /// </summary>
        public void OnAppSettingsUpdating(Json jnSettings)
        {
            Value = AppSettingsService.GetIntVal(Key, 0, true, jnSettings);
            Heard.Add($"{Value} before {AppSettingsService.GetIntVal(Key)}");
            // Thrown only after Value is set, so the refusal leaves a trace that a rollback has to
            // undo. A value of 0 passes, because the old document, which lacks the key, must be
            // accepted when it is handed back.
            if (Fails && Value != 0) throw new InvalidOperationException("cannot use it");
        }

        public void OnAppSettingsUpdatedNextFrame() => Heard.Add("now " + AppSettingsService.GetIntVal(Key));
    }

    /// <summary>The document that comes with the game, with a value of our own and whatever else is wanted.</summary>
    private static string Document(int value, Action<Json>? change = null)
    {
        // The placeholder has to become the running version: a document that names another build
        // is refused, as the "other version" case below shows.
        var doc = Json.Parse(Resources.Text("Text/AppSettings")!.Replace("@build_version@", Platform.Version))!;
        doc["Test"] = Json.NewObject();
        doc["Test"]["Value"] = value;
        // Runs last, so a test can overwrite anything set before, build_version included.
        change?.Invoke(doc);
        return doc.ToString();
    }

    /// <summary>
    /// Puts the pair of files that a pull reads in place. The service compares the time to learn
    /// whether there is something new, so a changed document needs a new time to be fetched. A
    /// variant is a folder with its slash, such as "2/".
    /// </summary>
    private static void Publish(LocalServer server, string time, string document, string variant = "")
    {
        var folder = $"PlayStore/{Platform.Version}/{variant}";
        // Both files change under one lock, so a reader that takes the same lock gets no new meta
        // file with an old document.
        lock (server.Files)
        {
            // The size is the length of the plain text in characters, not that of the compressed
            // block.
            server.Files[folder + "AppSettings.jmeta"] = Encoding.UTF8.GetBytes($$"""{"time":"{{time}}","size":"{{document.Length}}"}""");
            // In spite of the ending .gz, the content is a block in the format of UtilCompression
            // itself, the one that the tests on blocks read back.
            server.Files[folder + "AppSettings.json.gz"] = UtilCompression.CompressBytes(Encoding.UTF8.GetBytes(document));
        }
    }

    /// <summary>
    /// Prepares the device, the network and the address but starts no services, so that the caller
    /// can publish first. The caller owns the server and disposes of it.
    /// </summary>
    private static LocalServer StartWithServer()
    {
        var server = new LocalServer();
        Platform.Device = new TestDevice();
        Platform.Http = new HttpService();
        AppSettingsService.filePathBase = server.Address;
        return server;
    }

    /// <summary>
    /// Asks at once instead of waiting for the scheduled time. The two frames at the end let the
    /// calls arrive that the service puts off until the next frame. Whether the document itself is
    /// fetched still depends on the time in the meta file.
    /// </summary>
    private static void Pull()
    {
        AppSettingsService.m_Instance.Pull_Immediate();
        Services.FramesUntil(() => !AppSettingsService.m_Instance.IsDownloading(), "the end of the download");
        Fresh.Steps(2);
    }

    /// <summary>The publisher writes down only what he changes.</summary>
    [Fact]
    public void The_game_takes_the_files_that_the_command_for_new_numbers_makes()
    {
        var folder = Fresh.Folder();
        Fresh.Run(() =>
        {
            using var server = StartWithServer();
            SettingsFiles.Write(Json.Parse("""{"Test": {"Value": 5}, "AdsService": {"BannerEnabled": true}}""")!, folder, Platform.Version);
            // The server knows its files by relative paths with forward slashes, so the separators
            // of the machine are turned round.
            foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
                lock (server.Files) server.Files[Path.GetRelativePath(folder, file).Replace('\\', '/')] = File.ReadAllBytes(file);
            Services.Start();
            // Taken from the shipped document before the pull. The written change does not mention
            // this key, so the same number afterwards shows that the rest was kept.
            int minutes = AppSettingsService.GetIntVal("appsettings_pull_freq_mins");
            Pull();
            Assert.Equal((5, true, minutes), (AppSettingsService.GetIntVal(Key), AppSettingsService.GetBoolVal("AdsService.BannerEnabled"),
                AppSettingsService.GetIntVal("appsettings_pull_freq_mins")));
        });
    }

    /// <summary>
    /// Three launches share one data folder: the first fetches values 5 and 6, the second finds 6
    /// without any server, and the third, under another version, drops the saved document.
    /// </summary>
    [Fact]
    public void A_changed_file_on_the_server_takes_effect_in_the_running_game_and_stays()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            using var server = StartWithServer();
            Publish(server, "1", Document(5));
            Services.Start();
            Assert.Equal(-1, AppSettingsService.GetIntVal(Key, -1));
            var reader = new Reader();
            AppSettingsService.m_Instance.AddObserver(reader);
            // While this section is open the pull has to wait. Sixty frames without a request
            // prove it, and the pull comes by itself once the section ends.
            HUDFPS.inst!.PerformanceCriticalSectionStart();
            Fresh.Steps(60);
            Assert.Empty(server.Asked); // never during a kick
            HUDFPS.inst.PerformanceCriticalSectionEnd();
            // Two entries are one whole change: the proposal and the notice in the next frame.
            Services.FramesUntil(() => reader.Heard.Count == 2, "the first launch fetches the server's document");
            Assert.Equal(["5 before 0", "now 5"], reader.Heard);

            Pull();
            Assert.Equal(1, server.Count(".gz")); // nothing new: only the small file was asked for
            Publish(server, "2", Document(6));
            // Makes the scheduled pull due, so value 6 has to arrive without a call of Pull.
            Time.Pass(24 * 3600);
            Services.FramesUntil(() => reader.Value == 6, "the next day's pull");
            Assert.Equal("2", AppSettingsService.GetCachedMetaTime());
        }, data);
        Fresh.Run(() =>
        {
            Services.Start();
            Assert.Equal(6, AppSettingsService.GetIntVal(Key));
        }, data);
        Fresh.Run(() =>
        {
            Platform.Version = "99.0.0"; // an update brings its own document
            Services.Start();
            Assert.Equal(0, AppSettingsService.GetIntVal(Key));
            Assert.Equal("99.0.0", AppSettingsService.GetStringVal("build_version"));
        }, data);
    }

    /// <summary>
    /// Objects are merged key by key: FirstLaunchBalance stays 900 although its neighbour changes.
    /// Lists are replaced whole: [3] leaves one row of the five, and [] leaves none.
    /// </summary>
    [Fact]
    public void What_a_fetched_document_leaves_out_is_as_it_came_with_the_game() => Fresh.Run(() =>
    {
        Services.Start();
        Player.GetsSettings("""{"Energy":{"RefillPercent":35,"EffectiveUsageCost":[3]},"Upgradables":[]}""");
        Assert.Equal((35, 900, 1, 0),
            (Int("Energy.RefillPercent"), Int("Energy.FirstLaunchBalance"), Rows("Energy.EffectiveUsageCost"), Rows("Upgradables")));
        // Merging starts from the shipped document, not from the last one applied, so an empty
        // document brings back 20 and the five rows.
        Player.GetsSettings("{}");
        Assert.Equal((20, 5), (Int("Energy.RefillPercent"), Rows("Energy.EffectiveUsageCost")));

        static int Int(string key) => AppSettingsService.GetIntVal(key);
        static int Rows(string key) => AppSettingsService.GetJsonArr(key)!.Count;
    });

    /// <summary>
    /// A saved document counts only together with a fitting mark in AppSettings.base. Text planted
    /// without the mark is passed over (0), one applied by the service survives the next launch
    /// (6), and once the mark is overwritten the shipped document rules again (0).
    /// </summary>
    [Fact]
    public void A_returning_player_gets_the_settings_of_the_new_game()
    {
        var data = Fresh.Folder();
        // Games until now kept their own document at the first launch.
        Fresh.Run(() => Prefs.SetText("AppSettings.json", Document(5)), data);
        Fresh.Run(() =>
        {
            Services.Start();
            Assert.Equal(0, AppSettingsService.GetIntVal(Key));
            Assert.True(AppSettingsService.m_Instance.ApplyNewAppSettings(Document(6), "test"));
        }, data);
        Fresh.Run(() =>
        {
            Services.Start();
            Assert.Equal(6, AppSettingsService.GetIntVal(Key));
            Prefs.SetText("AppSettings.base", "another game's");
        }, data);
        Fresh.Run(() =>
        {
            Services.Start();
            Assert.Equal(0, AppSettingsService.GetIntVal(Key));
        }, data);
    }

    /// <summary>
    /// The refusing observer stands in the middle on purpose: the first has already taken value 5
    /// when the second throws, so its 0 at the end shows that it was given the old document again.
    /// </summary>
    [Fact]
    public void What_an_observer_cannot_use_is_taken_back_everywhere() => Fresh.Run(() =>
    {
        using var server = StartWithServer();
        Services.Start();
        Reader first = new(), second = new() { Fails = true }, third = new();
        foreach (var r in (Reader[])[first, second, third]) AppSettingsService.m_Instance.AddObserver(r);
        // Shadows is changed too, because UserSettings draws its defaults from the document and
        // has to go back to 2 along with the rest.
        Publish(server, "1", Document(5, doc => doc["DefaultUserSettings"]["Shadows"] = 0));
        Services.FramesUntil(() => second.Heard.Count > 0 && !AppSettingsService.m_Instance.IsDownloading(), "the pull");
        Fresh.Steps(2);
        Assert.Equal((0, 0, 0, 0), (AppSettingsService.GetIntVal(Key), first.Value, second.Value, third.Value));
        Assert.Equal(2, UserSettings.Shadows);
        Pull();
        Assert.Equal(1, server.Count(".gz")); // the same document is not tried again

        // A refusal sticks to the published time, not to the service: with time "2" a new document
        // is fetched and reaches all three.
        second.Fails = false;
        Publish(server, "2", Document(7));
        Pull();
        Assert.Equal((7, 7, 7, 7), (AppSettingsService.GetIntVal(Key), first.Value, second.Value, third.Value));
    });

    /// <summary>
    /// Whatever the fault, the default of -1 has to remain. The second pull tells the cases apart:
    /// a document that was fetched and refused is not asked for again, while a missing one is.
    /// </summary>
    [Theory]
    [InlineData("damaged block")]
    [InlineData("no JSON")]
    [InlineData("other version")]
    [InlineData("first launches only")]
    [InlineData("missing")]
    [InlineData("too large")]
    public void A_document_that_is_not_for_us_changes_nothing(string fault) => Fresh.Run(() =>
    {
        using var server = StartWithServer();
        // With this flag set, a document marked ForFirstLaunchOnly is refused. The other cases do
        // not depend on it.
        AnalyticsService.SetFirstLaunchFlag();
        // "damaged block" and "missing" begin as a good document and are spoilt below, once it is
        // published. "too large" carries 1,048,576 letters of ballast.
        Publish(server, "1", fault switch
        {
            "no JSON" => "{\"build_version\":",
            "other version" => Document(5, doc => doc["build_version"] = "0.0.1"),
            "first launches only" =>
                Document(5, doc => doc["AnalyticsService"]["ABNTest"] = Json.Parse("""{"ForFirstLaunchOnly":true}""")!),
            "too large" => Document(5, static doc => doc["Ballast"] = new string('x', 1 << 20)),
            _ => Document(5),
        });
        var payload = server.Files.Keys.Single(k => k.EndsWith(".gz"));
        // Cuts the last 20 bytes off, so the block ends before its data does.
        if (fault == "damaged block") server.Files[payload] = server.Files[payload][..^20];
        if (fault == "missing") server.Files.Remove(payload);
        Services.Start();
        Services.FramesUntil(() => server.Count(".gz") == 1 && !AppSettingsService.m_Instance.IsDownloading(), "the pull");
        Pull();
        Assert.Equal(-1, AppSettingsService.GetIntVal(Key, -1));
        Assert.Equal(fault == "missing" ? 2 : 1, server.Count(".gz"));
    });

    /// <summary>
    /// The stored time for the next pull lies nine years ahead. It still holds back the pull at the
    /// start, unlike on a first launch, but for no longer than a day.
    /// </summary>
    [Fact]
    public void A_clock_that_was_years_ahead_stops_no_updates()
    {
        var data = Fresh.Folder();
        Fresh.Run(() => Prefs.SetText("AppSettings.nextpulltime", Util.ToString(Time.UtcNow.AddYears(9))), data);
        Fresh.Run(() =>
        {
            using var server = StartWithServer();
            Publish(server, "1", Document(5));
            Services.Start();
            Fresh.Steps(60);
            Assert.Empty(server.Asked);
            Time.Pass(24 * 3600);
            Services.FramesUntil(static () => AppSettingsService.GetIntVal(Key) == 5, "the next day's pull");
        }, data);
    }

    /// <summary>
    /// The strings "NaN" and "Infinity" can be read as floating-point numbers, so they could pass
    /// through a getter and spread into every sum made with them.
    /// </summary>
    [Fact]
    public void Numbers_that_are_none_spoil_neither_kicks_nor_prices() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Player.GetsSettings("""
            {"GameMode":{"CommonData":{
              "SaveMeScreen":{"ContinueRunsCostEq":["NaN",0.04,0,1,0,"Infinity"]},
              "PenStrSav":{"CpuLevel":{"DifficultyDela%":"NaN"}}}}}
            """);
        var stats = StatsService.Get()!.GetCurrGMHSStats()!;
        InPlay.Match.StartNewMatch();
        // Sixteen presses, half a second apart, are enough for kicks to end. The next check makes
        // sure of that, as the price would otherwise be tested on a match without play.
        Fresh.Play("repeat 16\nwait 0.5\nkey Space\nend");
        Assert.True(stats.GetCurrStat2() > 0, "No kick ended");
        Assert.InRange(stats.GetContinueDiamondCost(), 1, 10);
        Fresh.TakeErrors();
    });

    [Fact]
    public void Who_never_chose_keeps_the_smoothing_of_the_machine_and_reads_a_word_beside_shadows() => Fresh.Run(() =>
    {
        // Set before the services start, so that UserSettings finds 4 on the machine and has to
        // adopt it instead of writing a default over it.
        Quality.AntiAliasing = 4;
        Services.Start();
        Assert.Equal((4, 4), (Quality.AntiAliasing, UserSettings.AntiAlias));
        Player.GetsSettings("""{"DefaultUserSettings":{"Shadows":1}}""");
        Assert.Equal(("Disabled", false), (UserSettings.GetShadowSettingName(), Quality.Shadows));
    });

    /// <summary>
    /// The test is marked as not active but names variant "B". That name is reported, yet 200
    /// further frames bring no second fetch in search of a variant.
    /// </summary>
    [Fact]
    public void A_test_that_is_over_does_not_pull_for_ever() => Fresh.Run(() =>
    {
        using var server = StartWithServer();
        Publish(server, "1", Document(5, doc =>
            doc["AnalyticsService"]["ABNTest"] = Json.Parse("""{"SetActive":false,"CurrentVariant":"B"}""")!));
        Services.Start();
        Services.FramesUntil(() => AppSettingsService.GetIntVal(Key) == 5, "the document takes effect");
        Fresh.Steps(200);
        Assert.Equal(1, server.Count(".gz"));
        Assert.Equal("B", AppSettingsService.GetCurrAbnVariant());
    });

    /// <summary>
    /// The main document carries value 5 and announces three variants, and each variant's folder
    /// holds 10 plus its number. A player of variant 2 ends with value 12 and the name "2".
    /// </summary>
    [Fact]
    public void A_running_test_leads_to_the_players_own_variant() => Fresh.Run(() =>
    {
        using var server = StartWithServer();
        Publish(server, "1", Document(5, doc =>
            doc["AnalyticsService"]["ABNTest"] = Json.Parse("""{"SetActive":"yes","TotalVariants":3}""")!));
        for (int k = 1; k <= 3; k++)
            Publish(server, "v" + k, Document(10 + k, doc =>
                doc["AnalyticsService"]["ABNTest"] = Json.Parse($$"""{"SetActive":"yes","TotalVariants":3,"CurrentVariant":"{{k}}"}""")!),
                k + "/");
        Services.Start();
        PlayerProgressService.Initialize();
        // Computed with the same function and id as in the game; 100 percent leaves no player out.
        int variant = AppSettingsService.GetAbnVariant(PlayerProgressService.GetCachedIdentityId(), 3, 100);
        Services.FramesUntil(() => AppSettingsService.GetIntVal(Key) == 10 + variant, "the variant takes effect");
        Assert.Equal(variant.ToString(), AppSettingsService.GetCurrAbnVariant());
        Fresh.Steps(100);
        Pull();
        // One fetch for the main document and one for the variant. The later Pull must not start
        // that round again.
        Assert.Equal(2, server.Count(".gz"));
    });

    private sealed class Clock : TimerService.Observer
    {
        /// <summary>
        /// Stays null until the service reports a time, so it also shows that the observer was
        /// called.
        /// </summary>
        public DateTime? Told;
        public void OnApplicationFocusProcessed(bool focus) { }
        public void OnServerTimeFetched(DateTime? serverTime) => Told = serverTime;
    }

    [Theory]
    [InlineData("""{"now":{"at":"05/04/2026 10:00:00Z"}}""", true)]
    [InlineData("""{"now":{}}""", false)]
    [InlineData("sorry", false)]
    [InlineData("", false)]
    public void The_servers_date_is_trusted_and_goes_on(string answer, bool good) => Fresh.Run(() =>
    {
        CultureInfo.CurrentCulture = Cultures.Of("de"); // the fourth of May, not the fifth of April
        using var server = StartWithServer();
        AppSettingsService.filePathBase = "";
        server.Files["time"] = Encoding.UTF8.GetBytes(answer);
        Services.Start();
        // The address has spaces around it, which have to be trimmed, and "now.at" is a path into
        // the answer: the object now, then its member at.
        AppSettingsService.m_Instance.ApplyNewAppSettings(
            Document(1, doc => doc["TimerService"] = Json.Parse(
                $$$"""{"ServerTime":{"URL":" {{{server.Address}}}time ","Key":"now.at","FetchDelay":1}}""")!), "test");
        var clock = new Clock();
        var timer = TimerService.m_Instance;
        timer.AddObserver(clock);
        timer.RequestServerTime();
        // Asked twice in a row, yet the server may count only one question.
        timer.RequestServerTime();
        Services.FramesUntil(() => server.Count("time") == 1, "the question");
        if (!good)
        {
            Fresh.Steps(100);
            // Steps moves game time only. The answer comes over a real connection, so some real
            // time has to pass before it can be judged.
            Thread.Sleep(100);
            Fresh.Steps(100);
            timer.RequestServerTime(); // too soon for another try
            Fresh.Steps(100);
            Assert.Equal((false, null, 1), (timer.HasServerTime(), timer.GetServerTime(), server.Count("time")));
            return;
        }
        Services.FramesUntil(timer.HasServerTime, "the answer");
        var told = new DateTime(2026, 5, 4, 10, 0, 0, DateTimeKind.Utc);
        Assert.Equal(told, clock.Told);
        // No new question is needed: the time once told runs on with the game's clock, to within a
        // second.
        Time.Pass(3600);
        Fresh.Steps();
        Assert.Equal(told.AddHours(1), timer.GetServerTime()!.Value, TimeSpan.FromSeconds(1));
    });

    /// <summary>
    /// The last four characters are read as one number: "abcd" is 0x61626364, or 1633837924, and
    /// its last two digits give bucket 24. A share of 20 percent leaves that bucket out (-1), 25
    /// percent takes it in. An id of fewer than four characters and a count of zero variants also
    /// give -1.
    /// </summary>
    [Theory]
    [InlineData("x:abcd", 3, 100, 1)] // 0x61626364 is in bucket 24
    [InlineData("x:abcd", 3, 20, -1)]
    [InlineData("x:abcd", 5, 25, 5)]
    [InlineData("x:abcd", 0, 100, -1)]
    [InlineData("ab", 3, 100, -1)]
    [InlineData("", 3, 100, -1)]
    public void A_player_gets_a_variant_by_the_end_of_the_id(string id, int variants, int percent, int expected) =>
        Assert.Equal(expected, AppSettingsService.GetAbnVariant(id, variants, percent));

    [Fact]
    public void Getters_read_any_way_of_writing_a_value_in_every_culture() => Fresh.Run(() =>
    {
        // German writes a decimal comma, so "20.5" and "1.5" come out right only if the getters
        // ignore the player's culture.
        CultureInfo.CurrentCulture = Cultures.Of("de");
        Services.Start();
        var doc = Json.Parse("""
            {"n":100,"s":" (7) ","one":1.0,"half":1.5,"word":"abc","empty":"","yes":" TRUE ","no":1,"o":{"x":{"y":"deep"}},"a":[10,"20.5",30],
             "X-Android":5,"X":7,"Y":7,"Z-Android":"abc","F-Android":"1.5"}
            """)!;
        // Brackets mean a negative number, so " (7) " is -7. 1.0 counts as whole, but 1.5 is not
        // cut to 1: like words, objects and missing keys, it gives the default 9.
        Assert.Equal((100, -7, 1, 9, 9, 9, 9, 9),
            (Int("n"), Int("s"), Int("one"), Int("half"), Int("word"), Int("empty"), Int("o"), Int("none.at.all")));
        Assert.Equal((1.5f, 100f), (AppSettingsService.GetFloatVal("half", 0, true, doc),
            AppSettingsService.GetFloatVal("n", 0, true, doc)));
        Assert.Equal((true, false), (AppSettingsService.GetBoolVal("yes", false, true, doc),
            AppSettingsService.GetBoolVal("no", false, true, doc)));
        Assert.Equal("deep", AppSettingsService.GetStringVal("o.x.y", "", true, doc));
        // no such node: the whole document counts
        Assert.Equal(Platform.Version, AppSettingsService.GetStringVal("build_version", "", true, doc["none"]));
        Assert.Null(AppSettingsService.GetJsonArr("o", true, doc));
        // "20.5" is no whole number and index 5 is outside, so both give 9. With clamping, 5
        // becomes the last index (30) and -1 the first (10).
        Assert.Equal((10, 9, 9, 30, 10), (At(0), At(1), At(5), At(5, true), At(-1, true)));
        Assert.Equal(20.5f, AppSettingsService.GetArrayVal("a", 1, 0f, true, doc));
        // The key with "-Android" goes before the plain one: X is 5, not 7. Y has only the plain
        // key, and a missing key gives the default 1, but the unreadable Z-Android gives 0.
        Assert.Equal((5, 7, 1, 0), (Ps("X"), Ps("Y"), Ps("none"), Ps("Z")));
        Assert.Equal(1.5f, AppSettingsService.GetFloatVal_PS("F", 0, true, doc));

        int Int(string key) => AppSettingsService.GetIntVal(key, 9, true, doc);
        int Ps(string key) => AppSettingsService.GetIntVal_PS(key, 1, true, doc);
        int At(int i, bool clamp = false) => AppSettingsService.GetArrayVal("a", i, 9, true, doc, clamp);
    });

    /// <summary>
    /// A condition is property, operator and operand, split by colons. In ContainsAny, commas part
    /// the alternatives, and bars part the values that must hold together: "ModelA|OS 12" fails on
    /// the system alone. UptoRAM is an upper limit, so a machine with 2048 fits 3072 but not 1024.
    /// </summary>
    [Theory]
    [InlineData("RAM:<:3000", true)]
    [InlineData("RAM:=:2048", true)]
    [InlineData("RAM:>:2048", false)]
    [InlineData("ScreenDPI:=:420", false)]
    [InlineData("CPUFreq:>:1500", false)] // not told by the machine
    [InlineData("Battery:<:20", false)]
    [InlineData("GPU:ContainsAny:Other,GPU 6", true)]
    [InlineData("Model|OS:ContainsAny:ModelB,ModelA|OS 11", true)]
    [InlineData("Model|OS:ContainsAny:ModelA|OS 12", false)]
    [InlineData("Model|OS:ContainsAny:ModelB,", true)] // an empty model is every model
    [InlineData("Model|UptoRAM:ContainsAny:ModelA|3072,ModelB", true)]
    [InlineData("Model|UptoRAM:ContainsAny:ModelA|1024,", false)]
    [InlineData("RAM:<:many", false)]
    public void A_machine_gets_values_of_its_own(string condition, bool holds) => Fresh.Run(() =>
    {
        Platform.Device = new TestDevice();
        Services.Start();
        // The first pair replaces a value that exists, the second makes a path of which no part is
        // there yet.
        var text = Document(5, doc =>
            doc["Overrides"] = Json.Parse(
                $$"""[{"Condition":"{{condition}}","kvp":[{"key":"Test.Value","newVal":8},{"key":"New.Deep.Key","newVal":[1]}]}]""")!);
        // True in every case: a condition that fails or cannot be read drops its override, not the
        // document.
        Assert.True(AppSettingsService.m_Instance.ApplyNewAppSettings(text, "test"));
        Assert.Equal(holds ? 8 : 5, AppSettingsService.GetIntVal(Key));
        Assert.Equal(holds ? 1 : 0, AppSettingsService.GetJsonArr("New.Deep.Key")?.Count ?? 0);
    });

    [Fact]
    public void Blocks_come_back_as_they_were()
    {
        var dice = new Random(1);
        // The first 600 rounds take each length from 0 to 599 once, the rest random lengths below
        // 40,000. The fixed seed repeats the same data in each run.
        for (int i = 0; i < 1000; i++)
        {
            // From noise to one letter for ever, across every limit of runs, repeats and distances.
            var bytes = new byte[i < 600 ? i : dice.Next(40_000)];
            // Between 1 and 256 different letters, in powers of two: few make long repeats, many
            // make noise. Beyond position 9000 bytes are copied from 8192 to 8194 back, to meet
            // the limit of distance from both sides.
            int letters = 1 << dice.Next(9);
            for (int at = 0; at < bytes.Length; at++)
                bytes[at] = (byte)(dice.Next(20) == 0 ? dice.Next(256) : at > 9000 ? bytes[at - 8192 - i % 3] : dice.Next(letters));
            Assert.Equal(bytes, bytes.Length == 0 ? [] : UtilCompression.DecompressBytes(UtilCompression.CompressBytes(bytes)));
        }
    }

    [Fact]
    public void Damaged_blocks_never_do_harm()
    {
        var text = string.Concat(Enumerable.Range(0, 400).Select(i => "settings " + i % 7));
        var block = UtilCompression.CompressBytes(Encoding.UTF8.GetBytes(text));
        // The whole block must be readable before damage to it means anything. In the handmade
        // block after it, the copy reaches back less far than it is long, so it reads letters that
        // it has just written.
        Assert.Equal(text, UtilCompression.DecompressBytesToStringUTF8(block));
        // three letters, then nine from three back
        Assert.Equal("abcabcabcabc", UtilCompression.DecompressBytesToStringUTF8([2, (byte)'a', (byte)'b', (byte)'c', 7 << 5, 0, 2]));
        var dice = new Random(1);
        int refused = 0;
        for (int i = 0; i < 3000; i++)
        {
            // A range of an array is a copy, so block itself stays whole for the next round. The
            // cut may leave anything from nothing to all of it.
            var bad = block[..dice.Next(block.Length + 1)];
            for (int n = dice.Next(4); n > 0 && bad.Length > 0; n--) bad[dice.Next(bad.Length)] = (byte)dice.Next(256);
            // Only InvalidDataException counts as a refusal; any other exception ends the test.
            try { UtilCompression.DecompressBytes(bad); } catch (InvalidDataException) { refused++; }
        }
        // Below 3000, because some rounds leave the block readable; at least 500, so that the
        // damage is known to be noticed.
        Assert.InRange(refused, 500, 2999);
    }
}
