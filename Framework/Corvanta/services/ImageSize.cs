/*
 * Finds the width and height of a picture from its header bytes alone. Read tells the format by
 * its signature and takes both numbers from fixed offsets, while WebP and JPEG have methods of
 * their own because their layout varies. The number helpers read at the start of the span they
 * get, so callers slice to the field first.
 */
using System.Buffers.Binary;

namespace DuridaRuvir;

/// <summary>Reads how large a picture is without decoding it: PNG, JPEG, GIF, WebP, BMP.</summary>
public static class ImageSize
{
    /// <summary>0 by 0 when the file is none of these or ends too soon.</summary>
    public static (int Width, int Height) Read(ReadOnlySpan<byte> f)
    {
        // The furthest field read here is the BMP height, bytes 22 to 25, so 26 bytes keep these
        // slices in range.
        if (f.Length < 26) return default;
        if (f[0] == 0x89 && f[1..4].SequenceEqual("PNG"u8)) return (Big32(f[16..]), Big32(f[20..]));
        if (f.StartsWith("GIF8"u8)) return (Little16(f[6..]), Little16(f[8..]));
        // A BMP whose rows run from the top down stores its height as a negative number.
        if (f.StartsWith("BM"u8)) return (Little32(f[18..]), Math.Abs(Little32(f[22..])));
        if (f.StartsWith("RIFF"u8) && f[8..12].SequenceEqual("WEBP"u8)) return WebP(f);
        return f[0] == 0xFF && f[1] == 0xD8 ? Jpeg(f) : default;
    }

    private static int Big16(ReadOnlySpan<byte> f) => BinaryPrimitives.ReadUInt16BigEndian(f);
    private static int Big32(ReadOnlySpan<byte> f) => BinaryPrimitives.ReadInt32BigEndian(f);
    private static int Little16(ReadOnlySpan<byte> f) => BinaryPrimitives.ReadUInt16LittleEndian(f);
    private static int Little24(ReadOnlySpan<byte> f) => f[0] | f[1] << 8 | f[2] << 16;
    private static int Little32(ReadOnlySpan<byte> f) => BinaryPrimitives.ReadInt32LittleEndian(f);

    private static (int, int) WebP(ReadOnlySpan<byte> f)
    {
        if (f.Length < 30) return default;
        var kind = f[12..16];
        // The upper two bits of each field hold a scaling hint, not size.
        if (kind.SequenceEqual("VP8 "u8)) return (Little16(f[26..]) & 0x3FFF, Little16(f[28..]) & 0x3FFF);
        // Stored less one: 799 means 800.
        if (kind.SequenceEqual("VP8X"u8)) return (Little24(f[24..]) + 1, Little24(f[27..]) + 1);
        if (!kind.SequenceEqual("VP8L"u8)) return default;
        // Width lies in the lowest 14 bits and height in the next 14, both less one.
        int bits = Little32(f[21..]);
        return ((bits & 0x3FFF) + 1, (bits >> 14 & 0x3FFF) + 1);
    }

    /// <summary>Walks from segment to segment up to the one that starts a frame.</summary>
    private static (int, int) Jpeg(ReadOnlySpan<byte> f)
    {
        // A segment's length counts its own two bytes but not the two of the marker: length 16 at
        // 2 leads to 20. C4, C8 and CC lie in the range of frame markers but start no frame.
        for (int at = 2; at + 9 <= f.Length && f[at] == 0xFF; at += 2 + Big16(f[(at + 2)..]))
            if (f[at + 1] is >= 0xC0 and <= 0xCF and not (0xC4 or 0xC8 or 0xCC)) return (Big16(f[(at + 7)..]), Big16(f[(at + 5)..]));
        return default;
    }
}
