using DuridaRuvir;

namespace Tests;

public partial class SoundTests
{
    private static readonly Lazy<string> Data = new(Fresh.Folder);

    /// <summary>Starts the game's sounds and waits for them. They are then in the data folder.</summary>
    private static AudioClip[] Listen()
    {
        Audio.Mix(new float[2]);
        SoundArt.Begin().Wait();
        AudioClip[] clips = [.. Figures.Split('\n').Select(static row => Resources.Load<AudioClip>("sound/" + row.Trim().Split(' ')[0])!)];
        foreach (var clip in clips) clip.Fetch();
        return clips;
    }

    private static string Print(AudioClip[] clips)
    {
        using var all = System.Security.Cryptography.IncrementalHash.CreateHash(System.Security.Cryptography.HashAlgorithmName.SHA256);
        foreach (var c in clips) all.AppendData(System.Runtime.InteropServices.MemoryMarshal.AsBytes(c.Samples.AsSpan()));
        return Convert.ToHexString(all.GetHashAndReset());
    }

    /// <summary>So far a sound may be tuned anew before its figures are. One that is silent or clips is further off.</summary>
    private const double MostDecibels = 1;

    [Fact]
    public void Every_sound_is_as_long_and_as_loud_as_it_was_tuned() => Fresh.Run(() =>
    {
        var wrong = new List<string>();
        foreach (var (row, clip) in Figures.Split('\n').Zip(Listen()))
        {
            var want = row.Trim().Split(' ');
            double sum = 0, peak = 0;
            foreach (short s in clip.Samples!)
            {
                double v = s / 32767.0;
                sum += v * v;
                peak = Math.Max(peak, Math.Abs(v));
            }
            double rms = 10 * Math.Log10(sum / clip.Samples.Length), top = 20 * Math.Log10(peak);
            int length = clip.Samples.Length / clip.Channels;
            var found = string.Create(CultureInfo.InvariantCulture, $"{clip.Name} {clip.Channels} {length} {rms:0.00} {top:0.00}");
            if (clip.Channels != int.Parse(want[1]) || length != int.Parse(want[2])
                || Math.Abs(clip.Length * clip.SampleRate - length) > 0.5
                || Math.Abs(rms - double.Parse(want[3], CultureInfo.InvariantCulture)) > MostDecibels
                || Math.Abs(top - double.Parse(want[4], CultureInfo.InvariantCulture)) > MostDecibels)
                wrong.Add($"{found}, not {row.Trim()}");
            // Music goes on where it began: the step over the joint is no larger than those that the music is full of.
            if (clip.Name.StartsWith("Music", StringComparison.Ordinal))
                for (int c = 0; c < 2; c++)
                {
                    int joint = Math.Abs(clip.Samples[c] - clip.Samples[^(2 - c)]), larger = 0;
                    for (int i = c + 2; i < clip.Samples.Length; i += 2)
                        if (Math.Abs(clip.Samples[i] - clip.Samples[i - 2]) > joint) larger++;
                    if (larger < length / 100) wrong.Add($"{clip.Name} jumps by {joint} where it begins again");
                }
        }
        var tuned = Figures.Split('\n').Select(static row => row.Trim().Split(' ')[0]).ToHashSet();
        wrong.AddRange(SoundArt.Names.SelectMany(static name => Resources.Load<AudioClip[]>("sound/" + name)!)
            .Where(clip => !tuned.Contains(clip.Name)).Select(static clip => $"{clip.Name} has no row"));
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }, Data.Value);

    [Fact]
    public void The_next_start_takes_the_sounds_from_the_data_folder_and_makes_damaged_ones_again()
    {
        string file = Path.Combine(Data.Value, "cache", "sounds"), first = "", now = "";
        Fresh.Run(() => first = Print(Listen()), Data.Value);
        var written = File.GetLastWriteTimeUtc(file);

        Fresh.Run(() => now = Print(Listen()), Data.Value);
        Assert.Equal((first, written), (now, File.GetLastWriteTimeUtc(file)));

        var whole = File.ReadAllBytes(file);
        var bent = whole.ToArray();
        bent[100_000] ^= 4;
        // one clip, and a file that was cut short: all are made again, the same as before
        foreach (var damaged in (byte[][])[bent, whole[..^1]])
        {
            File.WriteAllBytes(file, damaged);
            Fresh.Run(() => now = Print(Listen()), Data.Value);
            Assert.Equal(first, now);
            Assert.True(whole.AsSpan().SequenceEqual(File.ReadAllBytes(file)));
        }

        // Whoever left early: what was finished stands there as it was, and the rest is made.
        var early = whole.ToArray();
        early.AsSpan(early.Length / 2).Clear();
        File.WriteAllBytes(file, early);
        Fresh.Run(() => now = Print(Listen()), Data.Value);
        Assert.Equal(first, now);
        Assert.True(whole.AsSpan().SequenceEqual(File.ReadAllBytes(file)));

        // Music is only read when it is heard, and made again then.
        bent = whole.ToArray();
        bent[^100_000] ^= 4;
        File.WriteAllBytes(file, bent);
        Fresh.Run(() => now = Print(Listen()), Data.Value);
        Assert.Equal(first, now);
        Assert.True(whole.AsSpan().SequenceEqual(File.ReadAllBytes(file)));
    }
}
