using System.IO.Compression;

namespace DuridaRuvir;

/// <summary>
/// A sponsor's pictures: a zip of nothing else. It comes from outside, so one that is larger than any need is refused whole.
/// </summary>
public sealed class BrandBundle
{
    public const int LargestFile = 16 << 20;
    private const int LargestContent = 64 << 20, MostEntries = 32;

    private readonly Dictionary<string, byte[]> pictures = [];

    /// <summary>Null when the file is no such bundle. On any thread; nothing is written to the disk.</summary>
    public static BrandBundle? Read(byte[] file)
    {
        if (file.Length > LargestFile) return null;
        try
        {
            using var zip = new ZipArchive(new MemoryStream(file));
            if (zip.Entries.Count is 0 or > MostEntries) return null;
            var bundle = new BrandBundle();
            int room = LargestContent;
            foreach (var entry in zip.Entries)
            {
                if (entry.FullName.AsSpan().IndexOfAny('/', '\\', ':') >= 0 || Unpack(entry, room) is not { } content
                    || ImageSize.Read(content) is not ( > 0, > 0)
                    || !bundle.pictures.TryAdd(Path.GetFileNameWithoutExtension(entry.FullName), content)) return null;
                room -= content.Length;
            }
            return bundle;
        }
        // A damaged one fails in many ways.
        catch (Exception) { return null; }
    }

    /// <summary>What an entry says of its size may be a lie.</summary>
    private static byte[]? Unpack(ZipArchiveEntry entry, int room)
    {
        using var from = entry.Open();
        using var content = new MemoryStream();
        var piece = new byte[16 << 10];
        while (from.Read(piece) is > 0 and var read)
        {
            if (content.Length + read > room) return null;
            content.Write(piece, 0, read);
        }
        return content.ToArray();
    }

    /// <summary>By its file name, without the ending.</summary>
    public Texture? Picture(string name)
    {
        if (!pictures.TryGetValue(name, out var file)) return null;
        var (width, height) = ImageSize.Read(file);
        return (long)width * height / 1024 > NativeAdView.IMAGE_MAX_KPIXELS ? null : Images.Decode(file);
    }
}
