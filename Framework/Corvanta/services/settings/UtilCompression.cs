using System.Runtime.InteropServices;
using System.Text;

namespace DuridaRuvir;

/// <summary>Blocks of the LZF library, as the settings server sends them: no header, no stored length.</summary>
public static partial class UtilCompression
{
    private const string Library = "liblzf.so.1";
    private const int TooSmall = 7; // the library's word for "the output does not fit"
    private const int LargestOutput = 1 << 20; // many times the settings of today

    [LibraryImport(Library, SetLastError = true)]
    private static partial uint lzf_decompress(ReadOnlySpan<byte> in_data, uint in_len, Span<byte> out_data, uint out_len);

    [LibraryImport(Library, SetLastError = true)]
    private static partial uint lzf_compress(ReadOnlySpan<byte> in_data, uint in_len, Span<byte> out_data, uint out_len);

    /// <summary>False on a machine without the library: then no settings can be fetched.</summary>
    public static bool IsAvailable { get; } = NativeLibrary.TryLoad(Library, out _);

    /// <summary>Raises <see cref="InvalidDataException"/> for a damaged block.</summary>
    public static byte[] DecompressBytes(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length == 0) throw new InvalidDataException("An empty LZF block");
        for (long size = Math.Max(64, bytes.Length * 2L), last = 0; last < LargestOutput; last = size, size *= 2)
        {
            size = Math.Min(size, LargestOutput);
            var output = new byte[size];
            uint length = lzf_decompress(bytes, (uint)bytes.Length, output, (uint)size);
            if (length > 0) return output[..(int)length];
            if (Marshal.GetLastPInvokeError() != TooSmall) break;
        }
        throw new InvalidDataException("A damaged LZF block");
    }

    public static string DecompressBytesToStringUTF8(ReadOnlySpan<byte> bytes) => Encoding.UTF8.GetString(DecompressBytes(bytes));

    public static byte[] CompressBytes(ReadOnlySpan<byte> bytes)
    {
        var output = new byte[bytes.Length + bytes.Length / 16 + 64]; // what cannot be made smaller grows a little
        uint length = lzf_compress(bytes, (uint)bytes.Length, output, (uint)output.Length);
        return output[..(int)length];
    }
}
