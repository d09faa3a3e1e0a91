using System.Buffers.Binary;

namespace DuridaRuvir;

/// <summary>The ball that systems show for the program, drawn like the window's own.</summary>
internal static class IconBench
{
    private static readonly int[] Sizes = [16, 24, 32, 48, 64, 256];

    /// <summary>How macOS calls pictures of these sizes.</summary>
    private static readonly (string Type, int Size)[] MacSizes = [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512)];

    [Bench("icon", "draws the program's icon; 'icon Desktop/Penalty.ico', 'icon Desktop/macOS/Penalty.icns'")]
    private static void Write(string[] arguments)
    {
        Host.Start(new HostSetup { Rooms = [typeof(IconArt).Assembly] });
        var ball = Resources.Load<VectorArt>("icon/ball") ?? throw new InvalidOperationException("there is no ball");
        var codec = new ImageCodec();
        byte[] Draw(int size) => codec.EncodePng(InterfaceAtlas.Picture(ball, size, Palette.Blue));
        var path = arguments is [var given] ? given : "Penalty.ico";
        File.WriteAllBytes(path, Path.GetExtension(path) == ".icns" ? ForMac(Draw) : ForWindows([.. Sizes.Select(Draw)]));
    }

    /// <summary>Each part begins with its type and its length, and so does the whole.</summary>
    private static byte[] ForMac(Func<int, byte[]> draw)
    {
        static byte[] Part(string type, byte[] content)
        {
            var head = new byte[8];
            System.Text.Encoding.ASCII.GetBytes(type, head);
            BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), 8 + content.Length);
            return [.. head, .. content];
        }
        return Part("icns", [.. MacSizes.SelectMany(s => Part(s.Type, draw(s.Size)))]);
    }

    private static byte[] ForWindows(byte[][] pictures)
    {
        // Six bytes, then sixteen for each picture: width, height, and where its file stands.
        var head = new byte[6 + 16 * Sizes.Length];
        (head[2], head[4]) = (1, (byte)Sizes.Length);
        int at = head.Length;
        for (int i = 0; i < Sizes.Length; i++)
        {
            var entry = head.AsSpan(6 + 16 * i, 16);
            entry[0] = entry[1] = (byte)Sizes[i]; // 256 is written as 0
            (entry[4], entry[6]) = (1, 32);
            BinaryPrimitives.WriteInt32LittleEndian(entry[8..], pictures[i].Length);
            BinaryPrimitives.WriteInt32LittleEndian(entry[12..], at);
            at += pictures[i].Length;
        }
        return [.. head, .. pictures.SelectMany(static p => p)];
    }
}
