/*
 * Reads files broken on purpose, and fails when a reader throws, refuses the undamaged file or
 * takes more than a second. Damaged starts the host, sets the codec, makes a good file of each of
 * four kinds and pairs it with a reader that answers true for read and false for refused. Damage
 * then makes a new broken copy for each round, and the reader is timed on it. One Random runs
 * through the picture and all rounds, so the same two arguments give the same files.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Text;

namespace DuridaRuvir;

/// <summary>Feeds, pictures and bundles come from outside, and may be damaged in any way: each is read or refused, at once.</summary>
public static class DamagedBench
{
    private const double LongestMilliseconds = 1000;

    [Bench("damaged", "reads 100000 damaged feeds, pictures and bundles; 'damaged 1000 7' reads fewer, by other dice")]
    private static int Damaged(string[] args)
    {
        int times = KickBench.Number(args, 0, 100000);
        var dice = new Random(KickBench.Number(args, 1, 1));
        Log.Sink = static (_, _) => { };
        Host.Start(new HostSetup
        {
            Seed = 1, SteppedFrom = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc), DataFolder = Scratch.Folder(),
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "Content"),
            Rooms = [typeof(Host).Assembly, typeof(BaseScreen).Assembly],
        });
        Images.Codec = new ImageCodec();
        var picture = new Texture(64, 16);
        dice.NextBytes(picture.Pixels);
        byte[] png = Images.Codec.EncodePng(picture), jpeg = Images.Codec.EncodeJpeg(picture, 80);
        (string Name, byte[] Good, Func<byte[], bool> Read)[] kinds =
        [
            ("feeds", Resources.Bytes("Text/Boards.xml")!, Reader()), ("PNG", png, ReadPicture), ("JPEG", jpeg, ReadPicture),
            ("bundles", Zip(("Brand_Ground.png", png), ("b.jpg", jpeg)), static file => BrandBundle.Read(file) is { } b
                && b.Picture("Brand_Ground") is not null),
        ];
        int faults = 0;
        foreach (var (name, good, read) in kinds)
        {
            // A refusal is no fault further down, so a reader that refuses everything would pass
            // without this check. It stands outside the try: an exception here ends the bench.
            if (!read(good)) Fault("the good one is refused");
            int whole = 0;
            double longest = 0;
            for (int i = 0; i < times / kinds.Length; i++)
            {
                var file = Damage(good, dice);
                long start = Stopwatch.GetTimestamp();
                try { if (read(file)) whole++; } catch (Exception e) { Fault(e.ToString()); }
                longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            if (longest > LongestMilliseconds) Fault("one took too long");
            Console.WriteLine($"{name,-8} {times / kinds.Length,6} read, {whole,6} of them as if whole, the slowest in {longest:0} ms");

            void Fault(string what)
            {
                // The count is shared by all kinds and goes on after the fifth, which is the last
                // one printed.
                if (faults++ < 5) Console.WriteLine($"{name}: {what}");
            }
        }
        Host.Stop();
        return faults == 0 ? 0 : 1;
    }

    /// <summary>One that stands by itself and only reads.</summary>
    public static AffiliateFeed LooseFeed()
    {
        var set = new AffiliateFeedSet();
        set.Init(Json.Parse("""{"Name": "Custom"}""")!);
        var feed = new AffiliateFeed();
        feed.Init(Json.Parse("""{"Country": "__", "rssURL": ""}""")!, "", set);
        return feed;
    }

    private static Func<byte[], bool> Reader()
    {
        var feed = LooseFeed();
        // One feed parses all the files in turn. GetString puts replacement characters for bytes
        // that are not UTF-8 instead of throwing, so such files still reach Parse.
        return file => feed.Parse(Encoding.UTF8.GetString(file), "").Units.Count > 0;
    }

    private static bool ReadPicture(byte[] file)
    {
        var (width, height) = ImageSize.Read(file);
        // The size is checked before decoding, so that a damaged header cannot ask for a huge
        // picture. The product is a long because two ints could overflow; 1024 by 1024 is already
        // too much.
        return width > 0 && height > 0 && (long)width * height < 1 << 20 && Images.Decode(file) is not null;
    }

    private static byte[] Zip(params (string Name, byte[] Content)[] files)
    {
        using var all = new MemoryStream();
        // The archive writes its directory when it is disposed, so this block has to end before
        // ToArray.
        using (var zip = new ZipArchive(all, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, content) in files)
            {
                using var to = zip.CreateEntry(name).Open();
                to.Write(content);
            }
        return all.ToArray();
    }

    /// <summary>Some bytes changed, an end lost, or a piece there many times.</summary>
    private static byte[] Damage(byte[] good, Random dice)
    {
        byte[] file = [.. good];
        for (int n = dice.Next(1, 12); n > 0; n--)
            file[dice.Next(file.Length)] = dice.Next(2) == 0 ? (byte)dice.Next(256) : good[dice.Next(good.Length)];
        // Of a hundred files about 20 are cut, 16 get a repeated piece and 64 have only their
        // changed bytes.
        if (dice.Next(5) == 0) return file[..dice.Next(file.Length)];
        if (dice.Next(5) > 0) return file;
        // The piece has 0 to 199 bytes and comes 1 to 499 times, so a file grows by 99102 bytes at
        // most.
        int from = dice.Next(file.Length), to = dice.Next(from, Math.Min(file.Length, from + 200));
        return [.. file[..from], .. Enumerable.Repeat(file[from..to], dice.Next(1, 500)).SelectMany(static piece => piece), .. file[to..]];
    }
}
