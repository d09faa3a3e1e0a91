using System.Runtime.InteropServices;

namespace DuridaRuvir;

/// <summary>
/// All finished clips in one file, some 70 MB. It is only good for the very program that wrote it; a clip that does not match its check
/// sum, or a file of another length, is made again.
/// </summary>
internal static class SoundCache
{
    private static readonly byte[] Mark = [.. "sounds 1"u8, .. typeof(SoundCache).Module.ModuleVersionId.ToByteArray()];

    /// <summary>Where each clip stands in the file; null when it was written by another program, or not to its end.</summary>
    public static long[]? Places(string file, AudioClip[] clips)
    {
        try
        {
            if (!File.Exists(file)) return null;
            using var f = File.OpenHandle(file);
            var places = new long[clips.Length];
            long at = Mark.Length;
            for (int i = 0; i < clips.Length; i++) (places[i], at) = (at, at + 8 + 2 * Count(clips[i]));
            Span<byte> mark = stackalloc byte[Mark.Length];
            return RandomAccess.GetLength(f) == at && RandomAccess.Read(f, mark, 0) == mark.Length
                && mark.SequenceEqual(Mark) ? places : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
    }

    /// <summary>Null when they are not whole.</summary>
    public static short[]? Read(string file, long place, AudioClip clip)
    {
        try
        {
            using var f = File.OpenHandle(file);
            Span<byte> sum = stackalloc byte[8];
            var samples = GC.AllocateUninitializedArray<short>(Count(clip));
            var bytes = MemoryMarshal.AsBytes(samples.AsSpan());
            return RandomAccess.Read(f, sum, place) == sum.Length && RandomAccess.Read(f, bytes, place + sum.Length) == bytes.Length
                && BitConverter.ToUInt64(sum) == Sum(samples) ? samples : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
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
