/*
 * Checks that PlayerProgressService brings a player's progress through ends, kills, damage, slow
 * or full disks and changed settings. One Fresh.Run is one run of the game, and runs that are
 * given the same data folder find what the run before left there; between them a test copies, cuts
 * or deletes files. A run saves when it ends, while Player.Saves forces a save in its midst. Many
 * expected numbers start from what a new player owns: 20 diamonds and 5 of the second currency,
 * which the document calls Lives. The file wraps the progress as text inside an outer document, so
 * tests that look into it parse twice.
 */
using DuridaRuvir;

namespace Tests;

public class ProgressTests
{
    /// <summary>
    /// The names of the other copies are made from this one by adding an ending, such as .new or
    /// .old.
    /// </summary>
    private const string Store = "progress.json";

    /// <summary>
    /// A part of the progress with a node of its own, which can be made to fail in the middle of a
    /// save.
    /// </summary>
    private sealed class Album : PlayerProgressService.Observer
    {
        public int Stickers;
        public Action? AfterWrite;

        /// <summary>
        /// The same method reads and writes, as the Ledger decides. AfterWrite runs when Stickers
        /// is already in the node, so an exception from it leaves the node half written.
        /// </summary>
        public void Keep(Ledger l)
        {
            l["Album"].Keep("Stickers", ref Stickers);
            if (!l.Reads) AfterWrite?.Invoke();
        }
    }

    private static int Diamonds => CommodityService.GetHCBalance();

    [Fact]
    public void Progress_survives_an_end_a_kill_and_a_damaged_newest_file()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Assert.Equal((20, 5), (Diamonds, CommodityService.GetSC1Balance()));
            // 20 + 80 = 100. No save is asked for here; the end of the run writes it.
            CommodityService.CreditHC(80, "Test");
        }, data);
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Assert.Equal(100, Diamonds);
            CommodityService.CreditHC(11, "Test");
            Player.Saves();
            // The program is killed: what follows reaches no disk.
            File.Copy(Path.Combine(data, Store), Path.Combine(data, "killed"));
            CommodityService.CreditHC(1000, "Test");
        }, data);
        // The end of the run wrote the 1000 too. Putting back the earlier copy undoes that, as if
        // the program had died right after the save at 111.
        File.Move(Path.Combine(data, "killed"), Path.Combine(data, Store), overwrite: true);
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Assert.Equal(111, Diamonds);
            CommodityService.CreditHC(1, "Test");
        }, data);
        var newest = File.ReadAllBytes(Path.Combine(data, Store));
        // Half of the newest file is no document any more. It held 112, so finding 111 proves that
        // the copy before it was read.
        File.WriteAllBytes(Path.Combine(data, Store), newest[..(newest.Length / 2)]);
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Assert.Equal(111, Diamonds);
        }, data);
    }

    [Fact]
    public void A_service_that_comes_last_finds_its_node_as_it_left_it()
    {
        var data = Fresh.Folder();
        // The first run finds nothing and leaves 7; the second and third must find that 7.
        foreach (int stickers in (int[])[0, 7, 7])
            Fresh.Run(() =>
            {
                var album = new Album();
                // The observer joins as the last row of the start, so its node must still be
                // handed to it.
                Player.Arrives(late: () => PlayerProgressService.Get()!.AddObserver(album));
                Player.IsReady();
                Assert.Equal(stickers, album.Stickers);
                album.Stickers = 7;
                Player.Saves();
            }, data);
    }

    [Fact]
    public void What_is_the_same_on_both_sides_is_compared_again_after_some_play() => Computer.On(Fresh.Folder(), "Ida", static () =>
    {
        Computer.SignsIn();
        Computer.Syncs();
        var progress = PlayerProgressService.Get()!;
        // The seconds add up since the last sync: 60 are too few, 60 + 20 are enough, and after
        // that sync the count begins anew, so 0 starts none.
        foreach (var (secs, looks) in ((int, bool)[])[(0, false), (60, false), (20, true), (0, false)])
        {
            TimerService.Get()!.m_TotalUpdateTimeAllSessions += secs;
            progress.AutoCloudSync();
            // The seconds stand on both sides so that a failure names its row.
            Assert.Equal((secs, looks), (secs, progress.bCloudSyncInProgress));
            Computer.WaitsForSync();
        }
    });

    [Fact]
    public void A_full_disk_is_told_once_and_tried_again()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            // A folder that bears the name of the new file makes the write fail, much as a full
            // disk would.
            var blocked = Directory.CreateDirectory(Path.Combine(data, Store + ".new"));
            CommodityService.CreditHC(5, "Test");
            Player.Saves();
            Fresh.Steps(5);
            Assert.True(DialogService.Get().IsDialogActive());
            blocked.Delete();
            // Nothing changed since, yet the text is still owed to the disk.
            Player.Saves();
        }, data);
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            // 20 + 5: the second save wrote the credit although nothing had changed since the
            // failed one.
            Assert.Equal(25, Diamonds);
        }, data);
    }

    [Fact]
    public void One_broken_part_keeps_neither_the_others_nor_its_own_past_from_the_disk()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            var (broken, sound) = (new Album(), new Album());
            Player.Arrives(late: () =>
            {
                PlayerProgressService.Get()!.AddObserver(broken);
                // The sound part comes after the broken one, so it is written just if the
                // exception does not end the whole save.
                PlayerProgressService.Get()!.AddObserver(new SecondAlbum(sound));
            });
            Player.IsReady();
            broken.Stickers = sound.Stickers = 3;
            Player.Saves();
            broken.Stickers = sound.Stickers = 4;
            broken.AfterWrite = () => throw new InvalidOperationException("half written");
            Player.Saves();
            var doc = Json.Parse(SafeFile.ReadText(Path.Combine(data, Store)))!["\u0006"].AsText;
            // The broken part keeps 3 from its last good save, and the half written 4 is dropped;
            // the sound part has its new 4.
            Assert.Equal((3, 4), (Json.Parse(doc)!["Album"]["Stickers"].AsInt, Json.Parse(doc)!["Second"].AsInt));
            Fresh.TakeErrors();
            // The end of the run saves once more, and by then the part must be whole again.
            broken.AfterWrite = null;
        }, data);
    }

    [Fact]
    public void Progress_that_a_backup_holds_for_a_moment_is_waited_for_while_frames_go_on()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Player.Saves();
            CommodityService.CreditHC(80, "Test");
        }, data);
        Fresh.Run(() =>
        {
            // Held open without sharing, the file can't be read by the game until the block ends.
            using (new FileStream(Path.Combine(data, Store), FileMode.Open, FileAccess.Read, FileShare.None))
            {
                // Arrives alone, because IsReady waits for the progress, which can't come while
                // the file is held.
                Player.Arrives();
                Fresh.Steps(120);
                Assert.False(PlayerProgressService.IsInitialized());
            }
            Player.IsReady();
            Assert.Equal(100, Diamonds);
        }, data);
    }

    [Fact]
    public void What_waits_for_a_save_is_done_once_whatever_it_does() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        var paid = new List<string>();
        PlayerProgressService.OnceSaved(() => paid.Add("before"));
        // Stands between the two others to show that its exception keeps neither the rest of the
        // row nor the save from going on.
        PlayerProgressService.OnceSaved(static () => throw new InvalidOperationException("the shop is shut"));
        PlayerProgressService.OnceSaved(() =>
        {
            paid.Add("after");
            // Added while the row is being worked off, so it belongs to the next save and not to
            // this one.
            PlayerProgressService.OnceSaved(() => paid.Add("next time"));
        });
        Player.Saves();
        Assert.Equal(["before", "after"], paid);
        Player.Saves();
        // A second save with nothing left in the row: "next time" must not appear twice.
        Player.Saves();
        Assert.Equal(["before", "after", "next time"], paid);
        Assert.Contains("the shop is shut", Fresh.TakeErrors().Single());
    });

    /// <summary>
    /// Writes a bare number under a name of its own, so that two albums in one document don't share
    /// the Album node.
    /// </summary>
    private sealed class SecondAlbum(Album album) : PlayerProgressService.Observer
    {
        public void Keep(Ledger l) => l.Keep("Second", ref album.Stickers);
    }

    [Fact]
    public void Malformed_members_read_as_their_defaults_and_are_written_whole_again()
    {
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            // A number written as text still counts, so "31" gives 31. A list in place of a number
            // gives 0 for Lives, and a list in place of the Energy node gives the 900 of a new
            // player.
            PlayerProgressService.Get()!.ProgressFromString(
                """{"Commodities":{"Diamonds":"31","Lives":[]},"ProgressIndices":7,"Upgradables":"x","Energy":[1],"Stats":{"PenaltySaveTurbo":3},"TotalIAPSpend":"much"}""");
            Assert.Equal((31, 0, 900), (Diamonds, CommodityService.GetSC1Balance(), EnergyService.Get()!.GetBalance()));
            Player.Saves();
            var doc = PlayerProgressService.GetProgressJson()!;
            // Members that came as a number, a text or a list must be objects again after the
            // save.
            foreach (var node in (Json[])[doc["ProgressIndices"], doc["Upgradables"], doc["Energy"],
                doc["Stats"]["PenaltySaveTurbo"]["innStats"]]) Assert.True(node.IsObject);
            // A text that is no document changes nothing.
            PlayerProgressService.Get()!.ProgressFromString("{\"Commodities\":");
            Assert.Equal(31, Diamonds);
        });
    }

    [Fact]
    public void A_returning_player_without_progress_gets_it_from_the_dump_or_is_asked()
    {
        var data = Fresh.Folder();
        Fresh.Run(Player.ArrivesAndIsReady, data);
        // Takes the progress and its copies but leaves the other files, so the game still knows
        // that somebody played here.
        void Lose()
        {
            foreach (var file in Directory.GetFiles(data, Store + "*")) File.Delete(file);
        }
        Lose();
        File.WriteAllText(Path.Combine(data, "pg.dmp"), """{"Commodities":{"Diamonds":44,"Lives":1}}""");
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Assert.Equal(44, Diamonds);
            // The dump is used up once it is read; the next run gets its 44 from the progress
            // file.
            Assert.False(File.Exists(Path.Combine(data, "pg.dmp")));
        }, data);
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Assert.Equal(44, Diamonds);
        }, data);
        Lose();
        Fresh.Run(() =>
        {
            Player.Arrives();
            // With neither progress nor dump the player is asked, and the progress stays
            // uninitialized until then instead of starting quietly from nothing.
            Fresh.StepUntil(() => DialogService.Get().IsDialogActive(), 2);
            Assert.False(PlayerProgressService.IsInitialized());
        }, data);
    }

    [Fact]
    public void After_the_last_sign_out_nothing_is_saved_until_a_document_was_read()
    {
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            CommodityService.CreditHC(500, "Test");
            Player.Saves();
            var service = PlayerProgressService.Get()!;
            service.OnLoggedOut();
            Player.Saves();
            // The save just after the sign-out must write no file, since the progress in memory
            // belongs to nobody now.
            Assert.Null(SafeFile.ReadText(Path.Combine(Platform.DataFolder, Store)));
            // These frames let the service read a document again; after that a save is allowed,
            // and it holds the 20 of a new player, not the 520 from before.
            Fresh.Steps(10);
            Player.Saves();
            Assert.Equal(20, Diamonds);
            Assert.Contains("\\\"Diamonds\\\":20", SafeFile.ReadText(Path.Combine(Platform.DataFolder, Store)));
        });
    }

    /// <summary>
    /// The Whistle starts at value 10 with a balance of 1. In a row of Upgrades the 9 is the price
    /// in the second currency and the 5 is what the value gains, so level 3 is worth 10 + 2 * 5 =
    /// 20.
    /// </summary>
    private const string Tracks = """
        {"Upgradables":[{"Key":"Whistle","InitValue":10,"InitBalance":1,"Upgrades":[[0,600,9,0,5,0],[0,600,9,0,5,0],[0,600,9,0,5,0]]}],"ProgressService":{"ProgressIndices":[{"Name":"XP","InitVal":1}]}}
        """;

    /// <summary>The player's level is the first index, also in the hours until the next start.</summary>
    [Fact]
    public void The_players_level_stays_when_another_index_leaves_the_settings() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        var progress = PlayerProgressService.Get()!;
        Player.GetsSettings("""{"ProgressService":{"ProgressIndices":[{"Name":"XP","InitVal":1},{"Name":"SP","InitVal":0}]}}""");
        Assert.True(progress.ProgressFromString("""{"ProgressIndices":{"XP":31,"SP":5}}"""));
        // Index 0 must still be XP with its own 31, and not SP with 5.
        Assert.Equal(("XP", 31), (progress.GetProgressName(0), progress.GetProgress(0)));
    });

    [Fact]
    public void A_payment_and_what_was_paid_for_are_kept_both_or_neither_and_looking_away_keeps_the_rest()
    {
        var data = Fresh.Folder();
        string paid = "", away = "";
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Player.GetsSettings(Tracks);
            CommodityService.CreditSC1(100, "Test", true);
            Assert.True(UpgradesService.Get()!.GetUpradable("Whistle")!.StartUpgrade());
            // One frame without Player.Saves must be enough to bring the payment and the upgrade
            // to the disk together.
            Fresh.Steps(1);
            paid = KeptTests.Killed(data);
            // A changed name alone has not reached the first folder; losing the focus brings it
            // into the second.
            PlayerProgressService.playerName = "Away";
            World.SetFocus(false);
            away = KeptTests.Killed(data);
            World.SetFocus(true);
        }, data);
        foreach (var (folder, name) in ((string, string)[])[(paid, ""), (away, "Away")])
        {
            var doc = Json.Parse(Json.Parse(SafeFile.ReadText(Path.Combine(folder, Store)))!["\u0006"].AsText)!;
            // 5 + 100 - 9 = 96: the price is gone, and the line below finds the upgrade that it
            // bought.
            Assert.Equal((96, name), (doc["Commodities"]["Lives"].AsInt, doc["playerName"].AsText));
            Assert.NotEqual(0, doc["Upgradables"]["Whistle"]["timeUpgradeStarted"].AsInt);
        }
    }

    [Fact]
    public void No_frame_waits_for_a_slow_disk_and_what_needs_it_comes_after_it() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Player.Saves();
        // Otherwise the frames would wait for the workers, and this test could not see that the
        // game doesn't.
        Scenes.WaitForWorkers = false;
        var disk = new ManualResetEventSlim();
        bool waited = false;
        // Blocks the disk's queue until the event is set, so the saves after it must wait. The two
        // minutes keep a failing test from hanging, and waited stays false if they run out.
        Disk.Later(() => waited = disk.Wait(TimeSpan.FromMinutes(2)));
        CommodityService.DebitHC(3, "Test");
        bool held = false;
        PlayerProgressService.OnceSaved(() => held = true);
        Fresh.Steps(30);
        Assert.False(held);
        disk.Set();
        // Waits for the queue, so the write is done and the OnceSaved action has run when it
        // returns.
        PlayerProgressService.Get()!.FinishSaving();
        // A frame that waits for the disk waits until it gives up.
        Assert.Equal((true, true), (waited, held));
        Assert.Contains("\\\"Diamonds\\\":17", SafeFile.ReadText(Path.Combine(Platform.DataFolder, Store)));
    });

    [Fact]
    public void What_is_damaged_is_set_aside_and_the_player_told()
    {
        var data = Fresh.Folder();
        void Damage(string file)
        {
            // The older copy is damaged as well, or the game would simply fall back on it. The
            // text names its file, so the copies set aside can be told apart.
            foreach (var copy in (string[])["", ".old"]) File.WriteAllText(Path.Combine(data, file + copy), "damaged " + file + copy);
        }
        // Sorted by content, because the order in which a folder lists its files is not fixed.
        string[] Aside() => [.. Directory.GetFiles(data, "*.damaged*").Select(File.ReadAllText).Order()];

        Fresh.Run(Player.ArrivesAndIsReady, data);
        Damage("preferences.json");
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Fresh.Play("until preferences.json.damaged1\nwait 1\npress OK\nwait 1");
        }, data);
        Assert.Equal(["damaged preferences.json", "damaged preferences.json.old"], Aside());

        Damage(Store);
        Fresh.Run(() =>
        {
            bool left = false;
            // Catches the exit, so that leaving the game sets a flag and does not end the test.
            Platform.Exit = () => left = true;
            Player.Arrives();
            Fresh.Play("until damaged and cannot be read\nwait 1\npress Yes\nwait 1\npress OK\nwait 1\npress OK\nwait 1");
            Assert.True(left);
        }, data);
        // The two preferences files from the earlier run are still there: setting aside more must
        // not overwrite them.
        Assert.Equal(["damaged preferences.json", "damaged preferences.json.old", "damaged " + Store, "damaged " + Store + ".old"],
            Aside());
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Assert.Equal(20, Diamonds);
        }, data);
    }

    [Fact]
    public void Paid_levels_outlive_settings_that_do_not_know_them_and_debts_are_no_balance() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Player.GetsSettings(Tracks);
        PlayerProgressService.Get()!.ProgressFromString(
            """{"Commodities":{"Diamonds":-7,"Lives":-1},"Energy":{"balance":-3},"Upgradables":{"Whistle":{"level":3,"timeUpgradeStarted":1,"balance":-2}}}""");
        // A negative balance counts as none at all, so all three fall back to their starting
        // values.
        Assert.Equal((20, 5, 1), (Diamonds, CommodityService.GetSC1Balance(), Whistle.GetBalance()));
        Assert.True(EnergyService.Get()!.GetBalance() > 0);
        Assert.Equal((3, 20f), (Whistle.GetLevel(), Whistle.GetValue()));
        // Cuts the second and third upgrades away. The paid level stays 3, but the value is that
        // of the highest level still known, 10 + 5 = 15, and the upgrade begun in the document no
        // longer counts as running.
        Player.GetsSettings(Tracks.Replace(",[0,600,9,0,5,0],[0,600,9,0,5,0]]", "]"));
        Assert.Equal((3, 15f, true, false), (Whistle.GetLevel(), Whistle.GetValue(), Whistle.IsAtMaxLevel(), Whistle.IsUpgrading()));
        Fresh.Steps(10);
        // Saves under the shorter settings, where the level must not be cut down to what they
        // know; with the full ones it is worth 20 again.
        Player.Saves();
        Player.GetsSettings(Tracks);
        Assert.Equal((3, 20f), (Whistle.GetLevel(), Whistle.GetValue()));
    });

    private static Upgradable Whistle => UpgradesService.Get()!.GetUpradable("Whistle")!;

    /// <summary>
    /// A threshold must be exceeded, not just reached: 50 is still level 1, and 51 is level 2 with
    /// 100 - 51 = 49 to go. At 50 the distance is 50, as it runs to the next threshold above the
    /// progress, which is 100. Where none lies above, it is -1. Without thresholds the progress
    /// itself is the level.
    /// </summary>
    [Theory]
    [InlineData(new int[] { }, 7, 7, 7, -1)]
    [InlineData(new[] { 0 }, 7, 1, 0, -1)]
    [InlineData(new[] { 0, 50, 100 }, 0, 1, 0, 50)]
    [InlineData(new[] { 0, 50, 100 }, 50, 1, 0, 50)]
    [InlineData(new[] { 0, 50, 100 }, 51, 2, 50, 49)]
    [InlineData(new[] { 0, 50, 100 }, 100, 2, 50, -1)]
    [InlineData(new[] { 0, 50, 100 }, 101, 3, 100, -1)]
    public void A_level_is_the_band_that_the_progress_stands_in(int[] thresholds, int progress, int level, int threshold, int toNext)
    {
        var index = new PlayerProgressService.ProgressIndex("XP", progress, thresholds);
        // The band counts from 0 and the level from 1.
        Assert.Equal((level, threshold, toNext),
            (index.GetBandIndx() + 1, index.GetBandThreshold(), index.GetPointsNeededToProgressToNextLevel()));
    }
}
