using System.Runtime.InteropServices;

namespace DuridaRuvir;

/// <summary>
/// All finished clips in one file, some 70 MB. It is only good for the very program that wrote it; a clip that does not match its check
/// sum, or a file of another length, is made again.
/// </summary>
internal static class SoundCache
{
    private static readonly byte[] Mark = [.. "sounds 1"u8, .. typeof(SoundCache).Module.ModuleVersionId.ToByteArray()];

    /// <summary>Fills the clips that the file holds whole.</summary>
    public static void Read(string file, AudioClip[] clips)
    {
        try
        {
            if (!File.Exists(file)) return;
            using var f = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read, 0, FileOptions.SequentialScan);
            Span<byte> mark = stackalloc byte[Mark.Length], sum = stackalloc byte[8];
            if (f.Length != Mark.Length + clips.Sum(static c => 8L + 2 * Count(c))) return;
            f.ReadExactly(mark);
            if (!mark.SequenceEqual(Mark)) return;
            foreach (var clip in clips)
            {
                var samples = new short[Count(clip)];
                f.ReadExactly(sum);
                f.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan()));
                if (BitConverter.ToUInt64(sum) == Sum(samples)) clip.Samples = samples;
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { /* what is missing is made again */ }
    }

    public static void Write(string file, AudioClip[] clips)
    {
        if (clips.Any(static c => c.Samples is null)) return;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using (var f = new FileStream(file + ".new", FileMode.Create, FileAccess.Write, FileShare.None, 0))
            {
                f.Write(Mark);
                foreach (var clip in clips)
                {
                    f.Write(BitConverter.GetBytes(Sum(clip.Samples)));
                    f.Write(MemoryMarshal.AsBytes(clip.Samples.AsSpan()));
                }
            }
            File.Move(file + ".new", file, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The sounds could not be kept for the next start: {e.Message}");
            try { File.Delete(file + ".new"); } catch (Exception x)
                when (x is IOException or UnauthorizedAccessException) { /* the next write replaces it */ }
        }
    }

    private static int Count(AudioClip clip) => (int)Math.Round((double)clip.Length * clip.SampleRate) * clip.Channels;

    private static ulong Sum(ReadOnlySpan<short> samples)
    {
        ulong h = 14695981039346656037;
        foreach (ulong v in MemoryMarshal.Cast<short, ulong>(samples)) h = ulong.RotateLeft((h ^ v) * 0x9E3779B97F4A7C15, 23);
        foreach (short v in samples[^(samples.Length % 4)..]) h = (h ^ (ushort)v) * 0x9E3779B97F4A7C15;
        return h;
    }
}
