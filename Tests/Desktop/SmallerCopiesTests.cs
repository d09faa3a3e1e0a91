/*
 * Compares the smaller copies that SmallerCopies computes from raw bytes with the mipmaps that the
 * driver generates from the same pixels, for sRGB and for linear colours. The texture has to be
 * filled and stay bound before Make is called, because the callback reads each level back from the
 * bound texture.
 */
using DuridaRuvir;
using Silk.NET.OpenGL;

namespace Tests;

/// <summary>The game's own smaller copies of pictures are those that the driver makes.</summary>
[Collection("Display")]
public unsafe class SmallerCopiesTests
{
    [DrawingFact]
    public void They_are_the_drivers_own_whatever_the_size()
    {
        using var window = new GameWindow("Test", 64, 64, offscreen: true);
        var gl = GL.GetApi(window.Find);
        // A fixed seed, so a failure comes back with the same pixels.
        var random = new Random(7);
        // Even and odd sides, a single column, and a strip whose short side reaches 1 long before
        // the other.
        foreach (var (width, height) in new[] { (64, 32), (37, 23), (40, 27), (1, 9), (513, 3) })
            foreach (var format in new[] { InternalFormat.Srgb8Alpha8, InternalFormat.Rgba8 })
            {
                var pixels = new byte[width * height * 4];
                random.NextBytes(pixels);
                gl.BindTexture(TextureTarget.Texture2D, gl.GenTexture());
                fixed (byte* p = pixels)
                    gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0, PixelFormat.Rgba,
                        PixelType.UnsignedByte, p);
                gl.GenerateMipmap(TextureTarget.Texture2D);
                int levels = 0;
                new SmallerCopies().Make(pixels, width, height, format == InternalFormat.Srgb8Alpha8, (level, w, h, copy) =>
                {
                    levels = level;
                    var wanted = new byte[w * h * 4];
                    fixed (byte* p = wanted)
                        gl.GetTexImage(TextureTarget.Texture2D, level, PixelFormat.Rgba, PixelType.UnsignedByte, p);
                    for (int i = 0; i < wanted.Length; i++)
                        Assert.True(Math.Abs(wanted[i] - copy[i]) <= 3,
                            $"{format} {width} x {height}, copy {level}, byte {i}: {copy[i]} for {wanted[i]}");
                });
                // Copies must go down to 1 x 1: 513 x 3 needs 9, from 256 x 1 on. A callback that
                // never ran leaves 0 and fails too.
                Assert.Equal(BitOperations.Log2((uint)Math.Max(width, height)), levels);
            }
    }
}
