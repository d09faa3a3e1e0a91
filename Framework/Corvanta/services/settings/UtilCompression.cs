using System.Text;

namespace DuridaRuvir;

/// <summary>
/// Blocks in the format of LZF, as the settings server sends them: no header, no stored length. A first byte below 32 means that one byte
/// more than it says follows as it is. Any other one repeats what came before: three bits of length, thirteen bits of distance.
/// </summary>
public static class UtilCompression
{
    private const int LargestOutput = 1 << 20; // many times the settings of today
    private const int LongestRun = 32, LongestRepeat = 264, Farthest = 1 << 13;

    /// <summary>Raises <see cref="InvalidDataException"/> for a damaged block.</summary>
    public static byte[] DecompressBytes(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length == 0) throw Damaged();
        var output = new byte[Math.Min(LargestOutput, bytes.Length * 4)];
        int to = 0;
        for (int at = 0; at < bytes.Length;)
        {
            int first = bytes[at++], length = first < LongestRun ? first + 1 : (first >> 5) + 2;
            if (length == 9 && first >= LongestRun) length += at < bytes.Length ? bytes[at++] : throw Damaged();
            if (to + length > LargestOutput) throw Damaged();
            if (to + length > output.Length) Array.Resize(ref output, Math.Min(LargestOutput, Math.Max(output.Length * 2, to + length)));
            if (first < LongestRun)
            {
                if (at + length > bytes.Length) throw Damaged();
                bytes.Slice(at, length).CopyTo(output.AsSpan(to));
                (at, to) = (at + length, to + length);
                continue;
            }
            int from = at < bytes.Length ? to - 1 - ((first & 31) << 8 | bytes[at++]) : -1;
            if (from < 0) throw Damaged();
            // Byte by byte: what is repeated may reach into itself.
            for (int end = to + length; to < end;) output[to++] = output[from++];
        }
        return output[..to];

        static InvalidDataException Damaged() => new("A damaged LZF block");
    }

    public static string DecompressBytesToStringUTF8(ReadOnlySpan<byte> bytes) => Encoding.UTF8.GetString(DecompressBytes(bytes));

    public static byte[] CompressBytes(ReadOnlySpan<byte> bytes)
    {
        var output = new byte[bytes.Length + bytes.Length / LongestRun + 1]; // what cannot be made smaller grows a little
        var seen = new int[1 << 14]; // where three bytes with this sum stood last, plus one
        int to = 0, waiting = 0;
        for (int at = 0; at < bytes.Length;)
        {
            int length = 0, distance = 0;
            if (at + 2 < bytes.Length)
            {
                ref int last = ref seen[((bytes[at] << 16 | bytes[at + 1] << 8 | bytes[at + 2]) * 0x9E3779B1u) >> 18 & 0x3FFF];
                distance = at - last; // one less than the way back
                if (last > 0 && distance < Farthest)
                    length = bytes[at..].CommonPrefixLength(bytes.Slice(last - 1, Math.Min(LongestRepeat, bytes.Length - at)));
                last = at + 1;
            }
            if (length < 3)
            {
                at++;
                if (++waiting == LongestRun) AsItIs(bytes, at);
                continue;
            }
            AsItIs(bytes, at);
            at += length;
            length -= 2;
            output[to++] = (byte)(Math.Min(length, 7) << 5 | distance >> 8);
            if (length >= 7) output[to++] = (byte)(length - 7);
            output[to++] = (byte)distance;
        }
        AsItIs(bytes, bytes.Length);
        return output[..to];

        void AsItIs(ReadOnlySpan<byte> all, int end)
        {
            if (waiting == 0) return;
            output[to++] = (byte)(waiting - 1);
            all.Slice(end - waiting, waiting).CopyTo(output.AsSpan(to));
            to += waiting;
            waiting = 0;
        }
    }
}
