/*
 * Turns picture files into textures and back through SkiaSharp, with pixels as RGBA bytes whose
 * colour is not multiplied by alpha. Decoding answers null for a file it cannot read, while
 * encoding throws.
 */
using SkiaSharp;

namespace DuridaRuvir;

/// <summary>Picture files.</summary>
internal sealed class ImageCodec : IImageCodec
{
    /// <summary>Larger pictures are refused: their pixels could fill the memory.</summary>
    private const int LargestSide = 8192;

    public Texture? Decode(byte[] file)
    {
        try
        {
            using var data = SKData.CreateCopy(file);
            using var codec = SKCodec.Create(data);
            // The size is known before any pixel is decoded, so this check precedes the
            // allocation: 8192 × 8192 at 4 bytes makes 256 MiB.
            if (codec is null || codec.Info.Width > LargestSide || codec.Info.Height > LargestSide) return null;
            var texture = new Texture(codec.Info.Width, codec.Info.Height);
            var info = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
            var result = codec.GetPixels(info, texture.Pixels);
            // A file cut short still counts, with the pixels decoded so far.
            return result is SKCodecResult.Success or SKCodecResult.IncompleteInput ? texture : null;
        }
        catch (Exception e) when (e is ArgumentException or InvalidOperationException)
        {
            return null;
        }
    }

    public byte[] EncodePng(Texture texture) => Encode(texture, SKEncodedImageFormat.Png, 100);
    /// <summary>
    /// Quality 0 becomes 1 and 150 becomes 100.
    /// </summary>
    public byte[] EncodeJpeg(Texture texture, int quality) => Encode(texture, SKEncodedImageFormat.Jpeg, Math.Clamp(quality, 1, 100));

    private static unsafe byte[] Encode(Texture texture, SKEncodedImageFormat format, int quality)
    {
        // The pixmap holds only an address, so the array must stay pinned until Encode has read
        // it.
        fixed (byte* pixels = texture.Pixels)
        {
            var info = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
            using var map = new SKPixmap(info, (nint)pixels, texture.Width * 4);
            using var data = map.Encode(format, quality);
            return data?.ToArray() ?? throw new IOException($"The picture cannot be written as {format}");
        }
    }
}
