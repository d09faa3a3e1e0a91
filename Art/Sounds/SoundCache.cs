using System.Runtime.InteropServices;

namespace DuridaRuvir;

/// <summary>
/// All finished clips in one file, some 70 MB, each at its own place and written as soon as it is made: whoever leaves early has a part of
/// them at the next start. It is only good for the very program that wrote it, and a clip must match its check sum.
/// </summary>
internal sealed class SoundCache
{
    private const int SumBytes = sizeof(ulong);
    private static readonly byte[] Mark = [.. "sounds 2"u8, .. typeof(SoundCache).Module.ModuleVersionId.ToByteArray()];

    private readonly string _file;
    private readonly Dictionary<AudioClip, long> _places = [];
    private readonly long _length = Mark.Length;
    private int _refused;

    public SoundCache(string file, IEnumerable<AudioClip> clips)
    {
        _file = file;
        foreach (var clip in clips) (_places[clip], _length) = (_length, _length + SumBytes + 2 * Count(clip));
        if (!Fits()) Begin();
    }

    private bool Fits()
    {
        try
        {
            if (!File.Exists(_file)) return false;
            using var f = Open(FileAccess.Read);
            Span<byte> mark = stackalloc byte[Mark.Length];
            return RandomAccess.GetLength(f) == _length && RandomAccess.Read(f, mark, 0) == mark.Length && mark.SequenceEqual(Mark);
        }
        catch (Exception e) when (SafeFile.IsRefusal(e)) { return false; }
    }

    private void Begin()
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(_file)!);
            using var f = File.OpenHandle(_file, FileMode.Create, FileAccess.Write);
            RandomAccess.SetLength(f, _length);
            RandomAccess.Write(f, Mark, 0);
        }
        catch (Exception e) when (SafeFile.IsRefusal(e)) { GiveUp(e); }
    }

    private Microsoft.Win32.SafeHandles.SafeFileHandle Open(FileAccess access) =>
        File.OpenHandle(_file, FileMode.Open, access, FileShare.ReadWrite);

    /// <summary>It was written; whether it is whole shows when it is read.</summary>
    public bool Has(AudioClip clip)
    {
        try
        {
            using var f = Open(FileAccess.Read);
            Span<byte> sum = stackalloc byte[SumBytes];
            return RandomAccess.Read(f, sum, _places[clip]) == SumBytes && sum.ContainsAnyExcept((byte)0);
        }
        catch (Exception e) when (SafeFile.IsRefusal(e)) { return false; }
    }

    /// <summary>Null when they are not whole.</summary>
    public short[]? Read(AudioClip clip)
    {
        try
        {
            using var f = Open(FileAccess.Read);
            Span<byte> sum = stackalloc byte[SumBytes];
            var samples = GC.AllocateUninitializedArray<short>(Count(clip));
            var bytes = MemoryMarshal.AsBytes(samples.AsSpan());
            return RandomAccess.Read(f, sum, _places[clip]) == SumBytes
                && RandomAccess.Read(f, bytes, _places[clip] + SumBytes) == bytes.Length
                && BitConverter.ToUInt64(sum) == Sum(samples) ? samples : null;
        }
        catch (Exception e) when (SafeFile.IsRefusal(e)) { return null; }
    }

    /// <summary>Several clips can be written at once. The sum comes last: without it there is no clip.</summary>
    public void Write(AudioClip clip, short[] samples)
    {
        if (_refused > 0) return;
        try
        {
            using var f = Open(FileAccess.Write);
            RandomAccess.Write(f, MemoryMarshal.AsBytes(samples.AsSpan()), _places[clip] + SumBytes);
            RandomAccess.Write(f, BitConverter.GetBytes(Sum(samples)), _places[clip]);
        }
        catch (Exception e) when (SafeFile.IsRefusal(e)) { GiveUp(e); }
    }

    /// <summary>On a full disk the player's progress needs the room more.</summary>
    private void GiveUp(Exception why)
    {
        if (Interlocked.Exchange(ref _refused, 1) > 0) return;
        Log.Warning($"The sounds could not be kept for the next start: {why.Message}");
        try { File.Delete(_file); }
        catch (Exception e) when (SafeFile.IsRefusal(e)) { /* the next start tries again */ }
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
