using DuridaRuvir;
using SkiaSharp;

namespace Tests.Art;

public class DrawingTests
{
    [Fact]
    public void Every_icon_shape_and_flag_can_be_drawn() => Fresh.Run(() =>
    {
        var wrong = new List<string>();
        foreach (var path in IconArt.Paths)
        {
            if (Resources.Load<VectorArt>(path) is not { } art) { wrong.Add(path + " is not there"); continue; }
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
}
