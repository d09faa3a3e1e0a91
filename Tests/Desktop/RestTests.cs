using DuridaRuvir;
using Silk.NET.OpenGL;

namespace Tests;

/// <summary>
/// A frame that is like the one before is not drawn again, and a match is drawn into the window itself: nobody sees either.
/// </summary>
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

    /// <summary>
    /// Pixels of the window (their colours) that are further from those of a frame drawn afresh.
    /// The two are rounded apart by one here and there.
    /// </summary>
    private static int Old(GL gl, GlDevice device, int levels = 2)
    {
        var (shown, fresh) = (InWindow(gl), device.Capture().Pixels);
        int old = 0;
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width * 4; x++)
                if (x % 4 != 3 && Math.Abs(shown[y * Width * 4 + x] - fresh[(Height - 1 - y) * Width * 4 + x]) > levels) old++;
        return old;
    }

    /// <summary>The game as far as its menu, in a window that nobody sees.</summary>
    private static void InMenu(Action<GL, GlDevice> body, bool drawsIntoWindow = false)
    {
        using var window = new GameWindow("Test", Width, Height, offscreen: true);
        var atlas = new InterfaceAtlas(Path.Combine(AppContext.BaseDirectory, "Fonts", "Inter.bin"));
        var device = new GlDevice(window.Find, atlas) { DrawsIntoWindow = drawsIntoWindow && window.HasDepth };
        Assert.Equal(drawsIntoWindow, device.DrawsIntoWindow);
        (Graphics.Device, TextTools.Atlas, World.Draw) = (device, atlas, device.Draw);
        Scenes.Load("Empty");
        Fresh.Play("until Settings");
        body(GL.GetApi(window.Find), device);
    }

    [DrawingFact]
    public void A_match_looks_the_same_drawn_into_the_window()
    {
        if (OperatingSystem.IsMacOS()) return;
        Fresh.Run(static () => InMenu(static (gl, device) =>
        {
            foreach (var mode in (string[])["Strike Turbo", "Save Turbo"])
            {
                Fresh.Play($"wait 1\npress {mode}\nwait 0.5\npress Play\nuntil Stop on the star");
                Trial.Kick(good: true);
                for (int i = 0; i < 12; i++)
                {
                    Fresh.Steps(10);
                    // Only at outlines a pixel may fall to the other side.
                    Assert.InRange(Old(gl, device, levels: 8), 0, Width * Height / 300);
                }
                Fresh.Play("until pause\npress pause\nuntil Menu\nwait 0.5\npress Menu\nuntil Back\nwait 0.5\npress Back\nuntil Settings");
            }
        }, drawsIntoWindow: true));
    }

    [DrawingFact]
    public void A_still_menu_keeps_its_picture_and_never_shows_an_old_one()
    {
        if (OperatingSystem.IsMacOS()) return;
        Fresh.Run(static () => InMenu(static (gl, device) =>
        {
            Fresh.Play("wait 8");
            Assert.InRange(Drawn(120), 0, 5);
            Fresh.Play("press Settings\nwait 4");
            Assert.InRange(Drawn(120), 0, 5);
            // Everything moves: a kick behind the pause, and the way there.
            Fresh.Play("press Back\nwait 1\npress Play\nuntil Stop on the star");
            Drawn(60);
            World.LookAway();
            Fresh.Play("until Paused\nwait 3");
            Assert.InRange(Drawn(120), 0, 5);

            int Drawn(int frames) => RestTests.Drawn(gl, device, frames);
        }));
    }

    [DrawingFact]
    public void The_paper_of_a_new_best_comes_to_rest()
    {
        if (OperatingSystem.IsMacOS()) return;
        Fresh.Run(static () => InMenu(static (gl, device) =>
        {
            Fresh.Play("press Play\nuntil Stop on the star");
            Trial.Score(12);
            Trial.Kick(good: false);
            Fresh.Play("until New high score\nwait 2");
            Assert.InRange(Drawn(gl, device, 30), 25, 30);
            Fresh.Play("wait 8.5");
            Assert.InRange(Drawn(gl, device, 120), 0, 5);
        }));
    }

    /// <summary>How many of the next frames are drawn anew; none may show anything old.</summary>
    private static int Drawn(GL gl, GlDevice device, int frames)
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
}
