using DuridaRuvir;
using Silk.NET.OpenGL;

namespace Tests;

/// <summary>A frame that is like the one before is not drawn again.</summary>
[Collection("Display")]
public unsafe class RestTests
{
    private const int Width = 480, Height = 270;

    /// <summary>What the window holds, row 0 at the foot.</summary>
    private static byte[] InWindow(GL gl)
    {
        var pixels = new byte[Width * Height * 4];
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        fixed (byte* p = pixels) gl.ReadPixels(0, 0, Width, Height, PixelFormat.Rgba, PixelType.UnsignedByte, p);
        return pixels;
    }

    /// <summary>Pixels of the window (their colours) that are not those of a frame drawn afresh.</summary>
    private static int Old(GL gl, GlDevice device)
    {
        var (shown, fresh) = (InWindow(gl), device.Capture().Pixels);
        int old = 0;
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width * 4; x++)
                // The two are rounded apart by one here and there.
                if (x % 4 != 3 && Math.Abs(shown[y * Width * 4 + x] - fresh[(Height - 1 - y) * Width * 4 + x]) > 2) old++;
        return old;
    }

    [DrawingFact]
    public void A_still_menu_keeps_its_picture_and_never_shows_an_old_one()
    {
        if (OperatingSystem.IsMacOS()) return;
        Fresh.Run(static () =>
        {
            using var window = new GameWindow("Test", Width, Height, offscreen: true);
            var atlas = new InterfaceAtlas(Path.Combine(AppContext.BaseDirectory, "Fonts", "Inter.bin"));
            var device = new GlDevice(window.Find, atlas);
            (Graphics.Device, TextTools.Atlas, World.Draw) = (device, atlas, device.Draw);
            var gl = GL.GetApi(window.Find);
            Scenes.Load("Empty");
            Fresh.Play("until Settings\nwait 8");
            Assert.InRange(Drawn(120), 0, 5);
            Fresh.Play("press Settings\nwait 4");
            Assert.InRange(Drawn(120), 0, 5);
            // Everything moves: a kick behind the pause, and the way there.
            Fresh.Play("press Back\nwait 1\npress Play\nuntil Stop on the star");
            Drawn(60);
            World.LookAway();
            Fresh.Play("until Paused\nwait 3");
            Assert.InRange(Drawn(120), 0, 5);

            int Drawn(int frames)
            {
                int drawn = 0;
                for (int i = 0; i < frames; i++)
                {
                    Host.Frame();
                    if (device.TakeFresh()) drawn++;
                    if (i % 12 == 0) Assert.Equal(0, Old(gl, device));
                }
                return drawn;
            }
        });
    }
}
