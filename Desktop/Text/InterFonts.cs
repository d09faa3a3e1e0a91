using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace DuridaRuvir;

/// <summary>
/// The interface's face comes inside a package's assembly. It is read as data, never loaded as code: its resource holds an index (length
/// of the index, version, number of entries; then path, offset and size of each) and the font files after it.
/// </summary>
internal static class InterFonts
{
    public static Dictionary<string, byte[]> Read(string assembly)
    {
        var fonts = new Dictionary<string, byte[]>();
        using var pe = new PEReader(File.OpenRead(assembly));
        var metadata = pe.GetMetadataReader();
        foreach (var handle in metadata.ManifestResources)
        {
            var resource = metadata.GetManifestResource(handle);
            if (metadata.GetString(resource.Name) != "!AvaloniaResources") continue;
            var section = pe.GetSectionData(pe.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress);
            var all = section.GetReader((int)resource.Offset, section.Length - (int)resource.Offset);
            int length = all.ReadInt32(), start = all.Offset;
            int index = all.ReadInt32();
            all.ReadInt32();
            int count = all.ReadInt32();
            for (int i = 0; i < count; i++)
            {
                string path = all.ReadSerializedString()!;
                int offset = all.ReadInt32(), size = all.ReadInt32();
                if (!path.EndsWith(".ttf", StringComparison.Ordinal) || offset + size > length) continue;
                var font = section.GetReader((int)resource.Offset + 4 + 4 + index + offset, size);
                fonts[Path.GetFileNameWithoutExtension(path)] = font.ReadBytes(size);
            }
        }
        return fonts;
    }
}
