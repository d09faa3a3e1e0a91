/*
 * Pins down how data is kept: JSON documents in memory, the Ledger that carries fields to and from
 * them, and the files on disk. The file tests write into a folder from Fresh.Folder, then damage,
 * lock or block what lies there and read it back. SafeFile keeps the generation before as ".old"
 * and writes the next one by way of ".new"; Prefs saves through it into preferences.json. A
 * restart is played by several Fresh.Run bodies, one after the other, on the same data folder.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>
/// In the first theory a null for the written text means that the input comes back unchanged, so
/// numbers such as 1.50 and -0 keep their spelling. A key given twice keeps its first place and its
/// last value: a, b, a with 1, 2, 3 becomes a = 3, b = 2. Half of a surrogate pair is written as an
/// escape, a whole pair as the character itself.
/// </summary>
public class DataTests
{
    // ---- JSON

    [Theory]
    [InlineData("{\"b\":1,\"a\":[1.50,-0,2e3,\"x\"],\"c\":{},\"d\":null,\"e\":true}", null)]
    [InlineData(" { \"b\" : 1 , \"a\" : [ ] } \n", "{\"b\":1,\"a\":[]}")]
    [InlineData("{\"a\":1,\"b\":2,\"a\":3}", "{\"a\":3,\"b\":2}")]
    [InlineData("\"\\u0006\\ud83d\\ude00 \\/ \\\" \\ud800\"", "\"\\u0006\U0001F600 / \\\" \\ud800\"")]
    [InlineData("\"as it is: 10 %, \u00e9\"", null)]
    public void A_document_keeps_order_and_text(string text, string? written) =>
        Assert.Equal(written ?? text, Json.Parse(text)!.ToString());

    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("[1,]")]
    [InlineData("{\"a\"1}")]
    [InlineData("{a:1}")]
    [InlineData("\"open")]
    [InlineData("\"\\u12\"")]
    [InlineData("01x")]
    [InlineData("-Infinity")]
    [InlineData("NaN")]
    [InlineData("1 2")]
    public void What_is_no_document_is_none(string text) => Assert.Null(Json.Parse(text));

    /// <summary>
    /// A parser that went one call deeper per bracket without a limit would overflow the stack,
    /// which .NET cannot catch: the whole test process would end.
    /// </summary>
    [Fact]
    public void A_document_nested_without_end_is_none() => Assert.Null(Json.Parse(new string('[', 1_000_000)));

    /// <summary>
    /// Reading does not throw, whatever the kind. Numbers are cut towards zero and held within the
    /// range of int, so 9999999999 gives int.MaxValue, while 1e999 is beyond double and reads as 0.
    /// The literal true counts as 1, but the text "True" is true only as a bool and 0 as a number.
    /// A list reads as empty text.
    /// </summary>
    [Theory]
    [InlineData("20", 20, 20.0, true, "20")]
    [InlineData("\"20\"", 20, 20.0, true, "20")]
    [InlineData("\" 1.9 \"", 1, 1.9, true, " 1.9 ")]
    [InlineData("-1.9", -1, -1.9, true, "-1.9")]
    [InlineData("0", 0, 0.0, false, "0")]
    [InlineData("1e30", int.MaxValue, 1e30, true, "1e30")]
    [InlineData("-1e30", int.MinValue, -1e30, true, "-1e30")]
    [InlineData("1e999", 0, 0.0, false, "1e999")]
    [InlineData("9999999999", int.MaxValue, 9999999999.0, true, "9999999999")]
    [InlineData("true", 1, 1.0, true, "true")]
    [InlineData("\"True\"", 0, 0.0, true, "True")]
    [InlineData("\"1,5\"", 0, 0.0, false, "1,5")]
    [InlineData("\"NaN\"", 0, 0.0, false, "NaN")]
    [InlineData("null", 0, 0.0, false, "null")]
    [InlineData("[1]", 0, 0.0, false, "")]
    public void A_value_reads_as_whatever_is_asked(string text, int i, double d, bool b, string s)
    {
        var culture = CultureInfo.CurrentCulture;
        // German writes 0,1 for 0.1. Reading and writing must keep to the point, or a save would
        // change its meaning with the language of the machine.
        CultureInfo.CurrentCulture = Cultures.Of("de");
        try
        {
            var v = Json.Parse(text)!;
            Assert.Equal((i, d, b, s), (v.AsInt, v.AsDouble, v.AsBool, v.AsText));
            Json written = 0.1f;
            Assert.Equal("0.1", written.ToString());
        }
        finally { CultureInfo.CurrentCulture = culture; }
    }

    [Fact]
    public void Reading_what_is_missing_chains_and_never_creates()
    {
        var doc = Json.NewObject();
        // Each index into something missing gives another missing node, so the chain needs no
        // checks, and the document stays empty.
        var missing = doc["a"]["b"][3]["c"];
        Assert.Equal((true, 0, 0f, "", false), (missing.IsMissing, missing.AsInt, missing.AsFloat, missing.AsText, missing.AsBool));
        Assert.Equal("{}", doc.ToString());

        for (int i = 0; i < 30; i++) doc["k" + i] = i;
        // Taking out k3 moves what stood behind it, so k20 and k29 show that keys are still found
        // afterwards. The count is 30 - 1 + 1, since a missing node that is assigned is stored as
        // null.
        doc.Remove("k3");
        doc["k20"] = "new";
        doc["copy"] = doc["none"];
        Assert.Equal((30, "new", 29, true), (doc.Count, doc["k20"].AsText, doc["k29"].AsInt, doc["copy"].IsNull));
        var copy = doc.Clone();
        copy["k1"] = "changed";
        Assert.Equal(1, doc["k1"].AsInt);
    }

    [Fact]
    public void A_value_below_a_missing_node_is_lost_and_said_to_be() => Fresh.Run(() =>
    {
        var doc = Json.NewObject();
        // Reading doc["a"] creates nothing, so there is no parent in which b could be stored. The
        // write is dropped, and the error names the key.
        doc["a"]["b"] = 1;
        Assert.Equal("{}", doc.ToString());
        Assert.Contains("'b'", Assert.Single(Fresh.TakeErrors()));
    });

    /// <summary>
    /// The initial values differ from what an absent entry reads as, so a field that was not
    /// touched can be told from one that was cleared.
    /// </summary>
    private sealed class Sticker
    {
        public int Count = 3, Page = 2;
        public float Shine = 0.1f;
        public double Since = 1e-7;
        public bool Rare = true;
        public string Name = "Ébène";
        public DateTime? Opened = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc);

        /// <summary>
        /// Serves both directions: with Ledger.To the fields go into the document, with Ledger.From
        /// they are set from it. That is why they are passed by ref, and why Opened, which goes as
        /// text, brings a setter along.
        /// </summary>
        public void Keep(Ledger l)
        {
            // Steps into the section first, so that the keys below lie under "Sticker" and not at
            // the top of the document.
            l = l["Sticker"];
            l.Keep("count", ref Count);
            l.Keep("page", ref Page, otherwise: 1);
            l.Keep("shine", ref Shine);
            l.Keep("since", ref Since);
            l.Keep("rare", ref Rare);
            l.Keep("name", ref Name);
            l.Keep("opened", Util.GetStringFromDateTime(Opened), v => Opened = Util.GetDateTimeFromString(v.AsText));
        }
    }

    [Fact]
    public void One_line_writes_reads_and_clears_a_field()
    {
        // The name is already there and is overwritten in its place; new keys go behind it. The
        // entries "else" and "z", which Sticker does not know, must survive the write.
        var doc = Json.Parse("""{"Sticker":{"name":"","else":[1]},"z":0}""")!;
        new Sticker().Keep(Ledger.To(doc));
        Assert.Equal(
            """{"Sticker":{"name":"Ébène","else":[1],"count":3,"page":2,"shine":0.1,"since":1E-07,"rare":true,"opened":"20260302120000"},"z":0}""", doc.ToString());

        // Starts with everything cleared, so that the comparison fails for any field that is not
        // read.
        var read = new Sticker { Count = 0, Page = 0, Shine = 0, Since = 0, Rare = false, Name = "", Opened = null };
        read.Keep(Ledger.From(doc));
        Assert.Equivalent(new Sticker(), read);

        // The section is absent, is a number, or holds nulls and values of the wrong kind. In each
        // case the fields are cleared instead of keeping what they had, and Page falls back to the
        // 1 it names as otherwise.
        foreach (var nothing in (string[])["{}", """{"Sticker":7}""", """{"Sticker":{"count":null,"page":[],"name":null,"opened":{}}}"""])
        {
            read = new Sticker();
            read.Keep(Ledger.From(Json.Parse(nothing)!));
            Assert.Equivalent(new Sticker { Count = 0, Page = 1, Shine = 0, Since = 0, Rare = false, Name = "", Opened = null }, read);
        }
    }

    // ---- files

    [Fact]
    public void Preferences_read_the_last_write_and_survive_a_restart()
    {
        // Made outside the worlds, so the folder outlives each of them.
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            CultureInfo.CurrentCulture = Cultures.Of("de");
            // The key is a control character and the text ends in half a surrogate pair, which has
            // no form in UTF-8 and is lost unless it is escaped.
            Prefs.SetText("\u0006", "line\nbreak \u0001 \ud800");
            Prefs.SetFloat("\"", 0.1f);
            Prefs.SetInt("gone", 1);
            Prefs.SetInt("n", int.MinValue);
            Prefs.Delete("gone");
            Assert.Equal((0.1f, false, 7), (Prefs.GetFloat("\""), Prefs.Has("gone"), Prefs.GetInt("gone", 7)));
        }, data);
        Fresh.Run(() =>
        {
            Assert.Equal(("line\nbreak \u0001 \ud800", 0.1f, int.MinValue, false),
                (Prefs.GetText("\u0006"), Prefs.GetFloat("\""), Prefs.GetInt("n"), Prefs.Has("gone")));
            // A deletion with no other change beside it must reach the file too; the next run
            // looks for it.
            Prefs.Delete("n");
        }, data);
        Fresh.Run(() =>
        {
            Assert.Equal((false, true), (Prefs.Has("n"), Prefs.Has("\u0006")));
            Prefs.DeleteAll();
        }, data);
        Fresh.Run(() => Assert.False(Prefs.Has("\u0006")), data);
    }

    [Fact]
    public void A_damaged_file_gives_the_generation_before_and_is_set_aside()
    {
        var path = Path.Combine(Fresh.Folder(), "progress");
        // Leaves "three" in the file and "two" as the generation before it.
        foreach (var text in (string[])["one", "two", "three"]) Assert.True(SafeFile.Write(path, text));
        var bytes = File.ReadAllBytes(path);
        // A single flipped bit must be noticed, though the file keeps its length.
        bytes[1] ^= 1;
        File.WriteAllBytes(path, bytes);
        Assert.Equal("two", SafeFile.ReadText(path));
        // Saving over it must not push out the one whole generation there is.
        Assert.True(SafeFile.Write(path, "four"));
        // Now "four" is damaged. That "two" still comes back shows that the damaged "three" was
        // not moved into its place by the save.
        File.WriteAllText(path, "cut");
        Assert.Equal("two", SafeFile.ReadText(path));
        // Reading leaves a damaged file where it is; only a save moves it away.
        Assert.Equal("cut", File.ReadAllText(path));
        SafeFile.Delete(path);
        // Delete takes the older generation along; otherwise "two" would come back here.
        Assert.Null(SafeFile.Read(path));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void When_both_generations_are_damaged_neither_is_written_over(bool newest)
    {
        var folder = Fresh.Folder();
        var path = Path.Combine(folder, "progress");
        foreach (var text in (string[])["long ago", "now"]) Assert.True(SafeFile.Write(path, text));
        // Cuts "long ago" short. Then the newest file is either damaged as well or missing, so no
        // whole generation is left in either case.
        File.WriteAllText(path + ".old", "long a");
        if (newest) File.WriteAllText(path, "no");
        else File.Delete(path);
        // Saves three times, because a later save could still push out what the first one set
        // aside.
        foreach (var text in (string[])["new", "newer", "newest"]) Assert.True(SafeFile.Write(path, text));
        Assert.Equal("newest", SafeFile.ReadText(path));
        // Each damaged content is found once under a name of its own; with the newest file missing
        // there is only the old one.
        Assert.Equal(newest ? ["long a", "no"] : ["long a"], Directory.GetFiles(folder, "*.damaged*").Select(File.ReadAllText).Order());
    }

    [Fact]
    public void A_file_that_is_held_for_a_moment_is_not_damaged()
    {
        var path = Path.Combine(Fresh.Folder(), "progress");
        foreach (var text in (string[])["one", "two"]) Assert.True(SafeFile.Write(path, text));
        // Nobody else can open the file for 300 ms. Reading has to wait for it: taking the lock
        // for damage would give back "one" and lose the last save.
        var held = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None);
        using var timer = new Timer(_ => held.Dispose(), null, 300, Timeout.Infinite);
        Assert.Equal("two", SafeFile.ReadText(path));

        // Nor is it in the way of the next save, whichever of its files somebody looks into.
        using var next = new FileStream(path + ".new", FileMode.Create, FileAccess.ReadWrite, FileShare.Read);
        using var later = new Timer(_ => next.Dispose(), null, 300, Timeout.Infinite);
        Assert.True(SafeFile.Write(path, "three"));
        Assert.Equal("three", SafeFile.ReadText(path));
    }

    [Fact]
    public async Task A_scanner_that_holds_every_changed_file_costs_no_save()
    {
        var folder = Fresh.Folder();
        var path = Path.Combine(folder, "progress");
        using var ended = new CancellationTokenSource();
        // Looks every millisecond or so and holds each file it finds new or changed for 200 ms.
        // The saves below come about 20 ms apart, so they keep meeting files that are still held.
        var scanner = Task.Run(async () =>
        {
            var seen = new Dictionary<string, DateTime>();
            for (; !ended.IsCancellationRequested; await Task.Delay(1))
                foreach (var f in new DirectoryInfo(folder).GetFiles())
                    try
                    {
                        // Without this the scanner would open unchanged files again and again, and
                        // there would be no moment at which they are free.
                        if (seen.TryGetValue(f.Name, out var before) && before == f.LastWriteTimeUtc) continue;
                        var held = f.Open(FileMode.Open, FileAccess.Read, FileShare.Read);
                        seen[f.Name] = f.LastWriteTimeUtc;
                        _ = Task.Delay(200).ContinueWith(_ => held.Dispose(), TaskScheduler.Default);
                    }
                    catch (IOException) { /* being written, or gone by now */ }
        });
        for (int i = 0; i < 10; i++)
        {
            Assert.True(SafeFile.Write(path, $"save {i}"));
            Assert.Equal($"save {i}", SafeFile.ReadText(path));
            await Task.Delay(20);
        }
        await ended.CancelAsync();
        // The token only ends the loop and is not given to the delay, so this wait throws nothing
        // for the cancelling, but does bring out any other failure of the scanner.
        await scanner;
    }

    [Fact]
    public void On_a_disk_that_takes_nothing_the_game_goes_on_and_the_old_file_stays() => Fresh.Run(() =>
    {
        var refused = new List<string>();
        SafeFile.Refused = (path, _) => refused.Add(Path.GetFileName(path));
        // A first save that succeeds, so that there is an old file to compare with.
        Prefs.SetInt("kicks", 1);
        Assert.True(Prefs.Flush());
        var file = Path.Combine(Platform.DataFolder, "preferences.json");
        var before = File.ReadAllText(file);

        // No room for the new generation; on Linux this is what a full disk answers.
        if (OperatingSystem.IsLinux()) File.CreateSymbolicLink(file + ".new", "/dev/full");
        else Directory.CreateDirectory(file + ".new");
        // Where ".new" is a directory no file can be opened under that name, so the save fails
        // there just as on the full disk.
        Prefs.SetInt("kicks", 2);
        Assert.False(Prefs.Flush());
        // The value stays in memory while the file keeps its former content.
        Assert.Equal((2, before), (Prefs.GetInt("kicks"), File.ReadAllText(file)));
        Assert.Equal(["preferences.json"], refused);

        // As soon as there is room again, it is kept.
        if (Directory.Exists(file + ".new")) Directory.Delete(file + ".new");
        // On Linux the link is still in place if the failed save left it, since Directory.Exists
        // is false for it; the save itself has to get past it.
        Assert.True(Prefs.Flush());
        // Reads the file again, so that the 2 comes from the disk and not from memory.
        Prefs.Open();
        Assert.Equal(2, Prefs.GetInt("kicks"));
    });

    [Fact]
    public void A_data_folder_that_cannot_be_made_does_not_stop_the_game()
    {
        // A path that leads through a plain file cannot be made into a folder, on any system.
        var file = Path.Combine(Fresh.Folder(), "file");
        File.WriteAllText(file, "");
        Fresh.Run(() =>
        {
            Prefs.SetInt("kicks", 1);
            World.SetFocus(false);
            World.SetFocus(true);
            Fresh.Steps();
            Assert.Equal((1, 1), (Prefs.GetInt("kicks"), Time.FrameCount));
        }, Path.Combine(file, "below"));
    }
}
