using System.Buffers.Binary;

namespace DuridaRuvir;

/// <summary>The ball that systems show for the program, drawn like the window's own.</summary>
internal static class IconBench
{
    private static readonly int[] Sizes = [16, 24, 32, 48, 64, 256];

    [Bench("icon", "draws the program's icon; 'icon Desktop/Penalty.ico'")]
    private static void Write(string[] arguments)
    {
        Host.Start(new HostSetup { Rooms = [typeof(IconArt).Assembly] });
        var ball = Resources.Load<VectorArt>("icon/ball") ?? throw new InvalidOperationException("there is no ball");
        var codec = new ImageCodec();
        byte[][] pictures = [.. Sizes.Select(s => codec.EncodePng(InterfaceAtlas.Picture(ball, s, Palette.Blue)))];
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
        File.WriteAllBytes(arguments is [var path] ? path : "Penalty.ico", [.. head, .. pictures.SelectMany(static p => p)]);
    }
}
