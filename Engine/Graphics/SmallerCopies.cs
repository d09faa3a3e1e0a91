namespace DuridaRuvir;

/// <summary>
/// The smaller copies of a picture that are shown from afar, each half as large as the one before. Without a card the driver takes far
/// longer for them than the game does.
/// </summary>
public sealed class SmallerCopies
{
    private const int Steps = 1 << 14;
    private static readonly ushort[] Plain = [.. Enumerable.Range(0, 256).Select(static i => (ushort)(i * (Steps - 1) / 255))];
    private static readonly ushort[] Light =
        [.. Enumerable.Range(0, 256).Select(static i => (ushort)MathF.Round(Color.Linear(i / 255f) * (Steps - 1)))];
    private static readonly byte[] OfPlain = Back(Plain), OfLight = Back(Light);

    private byte[] _copies = [];
    private int[] _row = [];

    public delegate void Taker(int level, int width, int height, ReadOnlySpan<byte> pixels);

    /// <summary>For each step the byte whose own step is nearest.</summary>
    private static byte[] Back(ushort[] steps)
    {
        var bytes = new byte[Steps];
        for (int i = 0, b = 0; i < Steps; i++)
        {
            while (b < 255 && steps[b + 1] - i < i - steps[b]) b++;
            bytes[i] = (byte)b;
        }
        return bytes;
    }

    /// <param name="pixels">Four bytes each.</param>
    /// <param name="width">Of the picture itself.</param>
    /// <param name="height">The same.</param>
    /// <param name="inLight">Colours are mixed as light is, not as the numbers they are kept as.</param>
    /// <param name="take">Gets each copy, the largest first.</param>
    public void Make(ReadOnlySpan<byte> pixels, int width, int height, bool inLight, Taker take)
    {
        if (_copies.Length < pixels.Length) _copies = new byte[pixels.Length];
        if (_row.Length < width * 4) _row = new int[width * 4];
        var room = _copies.AsSpan();
        for (int level = 1; width > 1 || height > 1; level++)
        {
            int w = Math.Max(1, width / 2), h = Math.Max(1, height / 2);
            var copy = room[..(w * h * 4)];
            Halve(pixels, width, height, copy, w, h, inLight);
            take(level, w, h, copy);
            pixels = copy;
            room = room[copy.Length..];
            (width, height) = (w, h);
        }
    }

    private void Halve(ReadOnlySpan<byte> from, int width, int height, Span<byte> into, int w, int h, bool inLight)
    {
        var (steps, bytes) = inLight ? (Light, OfLight) : (Plain, OfPlain);
        var row = _row.AsSpan(0, width * 4);
        for (int y = 0, o = 0; y < h; y++)
        {
            var (top, below) = Between(y, height, h);
            var a = from.Slice(top * width * 4, row.Length);
            var b = from.Slice(Math.Min(top + 1, height - 1) * width * 4, row.Length);
            for (int i = 0; i < row.Length; i += 4)
            {
                row[i] = steps[a[i]] * (256 - below) + steps[b[i]] * below;
                row[i + 1] = steps[a[i + 1]] * (256 - below) + steps[b[i + 1]] * below;
                row[i + 2] = steps[a[i + 2]] * (256 - below) + steps[b[i + 2]] * below;
                row[i + 3] = Plain[a[i + 3]] * (256 - below) + Plain[b[i + 3]] * below;
            }
            for (int x = 0; x < w; x++, o += 4)
            {
                var (left, beside) = Between(x, width, w);
                int l = left * 4, r = Math.Min(left + 1, width - 1) * 4;
                for (int k = 0; k < 4; k++)
                {
                    int step = (row[l + k] * (256 - beside) + row[r + k] * beside + (1 << 15)) >> 16;
                    into[o + k] = (k == 3 ? OfPlain : bytes)[step];
                }
            }
        }
    }

    /// <summary>
    /// Where the middle of a smaller copy's pixel lies in the larger one: the pixel before it, and how far on to the next, in 256ths. Only
    /// in an even number of pixels is that always half-way.
    /// </summary>
    private static (int Before, int Share) Between(int i, int size, int smaller)
    {
        int place = (2 * i + 1) * size * 128 / smaller - 128;
        return (place >> 8, place & 255);
    }
}
