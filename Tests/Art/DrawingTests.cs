/*
 * Checks the vector art and the scaling of textures. Each icon path is loaded and its layers are
 * parsed by Skia, with failures gathered in a list so that one run names them all. The texture
 * test needs no game run and compares sizes and pixels directly.
 */
using DuridaRuvir;
using SkiaSharp;

namespace Tests;

public class DrawingTests
{
    [Fact]
    public void Every_icon_shape_and_flag_can_be_drawn() => Fresh.Run(() =>
    {
        var wrong = new List<string>();
        foreach (var path in IconArt.Paths)
        {
            if (Resources.Load<VectorArt>(path) is not { } art) { wrong.Add(path + " is not there"); continue; }
            // A quarter of the size may stick out on each side: art 100 wide may reach from -25 to
            // 125.
            var field = new SKRect(-art.Width / 4, -art.Height / 4, art.Width * 1.25f, art.Height * 1.25f);
            foreach (var layer in art.Layers)
            {
                using var p = SKPath.ParseSvgPathData(layer.Path);
                if (p is null || p.IsEmpty || !field.Contains(p.Bounds)) wrong.Add($"{path}: {layer.Path}");
            }
        }
        Assert.Empty(wrong);
        Assert.Equal(Resources.Load<VectorArt>("flag/FI")!.Layers, Resources.Load<VectorArt>("Flags/Finland.png")!.Layers);
        Assert.Null(Resources.Load<VectorArt>("flag/??"));
    });

    [Fact]
    public void A_picture_that_is_too_high_keeps_its_shape_and_its_light()
    {
        // 2340 * 480 / 1080 = 1040.
        var small = new Texture(2340, 1080).NoHigherThan(480);
        Assert.Equal((1040, 480), (small.Width, small.Height));
        var row = new Texture(4, 2,
            [10, 0, 0, 255, 20, 0, 0, 255, 0, 40, 0, 0, 0, 80, 0, 0, 30, 0, 0, 255, 40, 0, 0, 255, 0, 0, 0, 0, 0, 0, 0, 0]);
        Assert.Same(row, row.NoHigherThan(2));
        // Each new pixel is the plain mean of a 2 by 2 block: (10 + 20 + 30 + 40) / 4 = 25, and
        // (40 + 80 + 0 + 0) / 4 = 30, though those four pixels have alpha 0.
        Assert.Equal([25, 0, 0, 255, 0, 30, 0, 0], row.NoHigherThan(1).Pixels);
    }
}
