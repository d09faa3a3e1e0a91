using System.Runtime.CompilerServices;
using SkiaSharp;

namespace DuridaRuvir;

/// <summary>
/// Pages of white or coloured pictures for the interface: letters, icons,
/// flags, discs and rings, each drawn once for the size it is shown in.
/// </summary>
internal sealed partial class InterfaceAtlas : IAtlas
{
    public const int PageSize = 2048;

    private sealed class Page
    {
        // The system hands the memory out empty: what is never drawn on costs nothing.
        public readonly SKBitmap Bitmap = new(new SKImageInfo(PageSize, PageSize, SKColorType.Rgba8888, SKAlphaType.Premul),
            SKBitmapAllocFlags.ZeroPixels);
        public readonly SKCanvas Canvas;
        public readonly List<(int Top, int Height, int Right)> Shelves = new(200);
        public int Foot;
        public int ChangedTop = PageSize, ChangedBottom;
        public Page() => Canvas = new SKCanvas(Bitmap);
    }

    private readonly List<Page> _pages = [];
    private readonly Dictionary<(string, int), AtlasPlace?> _art = new(500);
    private readonly Dictionary<(int, int), AtlasPlace> _rounds = new(500);
    private readonly AtlasPlace _spot;

    // Tools that are kept: much is drawn for the first time between two kicks, and no frame of a match shall take memory for it.
    private readonly SKPaint _white = Paint(SKColors.White), _colour = Paint(SKColors.White);
    private readonly SKPath _lines = new();
    private readonly SKPathBuilder _pen = new();

    public InterfaceAtlas(string fontAssembly) : this(new FontShelf(fontAssembly)) { }

    private InterfaceAtlas(FontShelf fonts)
    {
        _fonts = fonts;
        var place = Take(4, 4, out var canvas);
        canvas.Clear(SKColors.White);
        canvas.Restore();
        var middle = (place.Min + place.Max) / 2;
        _spot = place with { Min = middle, Max = middle };
    }

    public int PageCount => _pages.Count;

    private static readonly SKFont NoFont = new(SKTypeface.Empty);

    /// <summary>
    /// Paint with smooth edges. The library's usual way to it comes with a font, and for that reads all fonts of the system first.
    /// </summary>
    private static SKPaint Paint(SKColor color)
    {
        var paint = PaintWith(NoFont);
        (paint.IsAntialias, paint.Color) = (true, color);
        return paint;
    }

    [UnsafeAccessor(UnsafeAccessorKind.Constructor)]
    private static extern SKPaint PaintWith(SKFont font);

    /// <summary>An empty atlas with the same fonts, for a window of another size; this one is not used any more.</summary>
    public InterfaceAtlas Renew()
    {
        foreach (var page in _pages)
        {
            page.Canvas.Dispose();
            page.Bitmap.Dispose();
        }
        return new InterfaceAtlas(_fonts);
    }

    /// <summary>Rows of a page that changed since the last call, with their pixels; none when nothing did.</summary>
    public ReadOnlySpan<byte> TakeChanges(int page, out int top, out int rows)
    {
        var p = _pages[page];
        (top, rows) = (p.ChangedTop, Math.Max(0, p.ChangedBottom - p.ChangedTop));
        (p.ChangedTop, p.ChangedBottom) = (PageSize, 0);
        return rows == 0 ? default : p.Bitmap.GetPixelSpan().Slice(top * PageSize * 4, rows * PageSize * 4);
    }

    /// <summary>The first rows of a page.</summary>
    public ReadOnlySpan<byte> TopOf(int page, int rows) => _pages[page].Bitmap.GetPixelSpan()[..(rows * PageSize * 4)];

    /// <summary>Room for a picture; the canvas starts at its corner, is clipped to it, and must be restored.</summary>
    private AtlasPlace Take(int width, int height, out SKCanvas canvas)
    {
        // What is larger than a page is cut: nothing in a window of sensible size is.
        width = Math.Clamp(width, 1, PageSize - 2);
        height = Math.Clamp(height, 1, PageSize - 2);
        for (int i = 0; ; i++)
        {
            if (i == _pages.Count) _pages.Add(new Page());
            var page = _pages[i];
            if (Find(page, width + 1, height + 1) is not var (x, y)) continue;
            page.ChangedTop = Math.Min(page.ChangedTop, y);
            page.ChangedBottom = Math.Max(page.ChangedBottom, y + height);
            canvas = page.Canvas;
            canvas.Save();
            canvas.ClipRect(new SKRect(x, y, x + width, y + height));
            canvas.Translate(x, y);
            return new AtlasPlace(i, new Vector2(x, y) / PageSize, new Vector2(x + width, y + height) / PageSize, width, height);
        }
    }

    /// <summary>Pictures stand in rows; a row takes what is at most a third lower than itself.</summary>
    private static (int X, int Y)? Find(Page page, int width, int height)
    {
        for (int i = 0; i < page.Shelves.Count; i++)
        {
            var (top, rowHeight, right) = page.Shelves[i];
            if (height > rowHeight || height * 3 < rowHeight * 2 || right + width > PageSize) continue;
            page.Shelves[i] = (top, rowHeight, right + width);
            return (right, top);
        }
        if (page.Foot + height > PageSize) return null;
        int y = page.Foot;
        page.Shelves.Add((y, height, width));
        page.Foot += height;
        return (0, y);
    }

    public AtlasPlace Disc(float radiusPixels)
    {
        int width = (int)MathF.Round(radiusPixels * 2);
        return width < 1 ? _spot : Round(width, 0);
    }

    public AtlasPlace Ring(float radiusPixels, float thicknessPixels) =>
        Round(Math.Max(1, (int)MathF.Round(radiusPixels * 2)), Math.Max(1, (int)MathF.Round(thicknessPixels * 8)));

    /// <summary>A disc, or a ring of so many eighths of a pixel.</summary>
    private AtlasPlace Round(int width, int eighths)
    {
        if (_rounds.TryGetValue((width, eighths), out var place)) return place;
        place = Take(width, width, out var canvas);
        float thick = Math.Min(eighths / 8f, width / 2f);
        (_white.IsStroke, _white.StrokeWidth) = (eighths > 0, thick);
        canvas.DrawCircle(width / 2f, width / 2f, (width - thick) / 2f, _white);
        canvas.Restore();
        return _rounds[(width, eighths)] = place;
    }

    public AtlasPlace? Art(string path, float pixelHeight)
    {
        int height = Math.Max(1, (int)MathF.Round(pixelHeight));
        if (_art.TryGetValue((path, height), out var place)) return place;
        if (Resources.Load<VectorArt>(path) is { } art) place = Draw(art, height);
        return _art[(path, height)] = place;
    }

    private AtlasPlace Draw(VectorArt art, int height)
    {
        float scale = height / art.Height;
        var place = Take((int)MathF.Round(art.Width * scale), height, out var canvas);
        Draw(art, scale, canvas, _colour, _lines);
        canvas.Restore();
        return place;
    }

    /// <summary>A drawing as a picture of its own, with a ground of that colour behind it.</summary>
    public static unsafe Texture Picture(VectorArt art, int height, Color ground)
    {
        float scale = height / art.Height;
        var texture = new Texture((int)MathF.Round(art.Width * scale), height);
        fixed (byte* pixels = texture.Pixels)
        {
            // Opaque where it is covered, so that it does not matter that colours are multiplied by their alpha.
            using var surface = SKSurface.Create(new SKImageInfo(texture.Width, height, SKColorType.Rgba8888, SKAlphaType.Premul),
                (nint)pixels);
            using var paint = Paint(new SKColor((byte)(ground.R * 255), (byte)(ground.G * 255), (byte)(ground.B * 255)));
            surface.Canvas.DrawRoundRect(new SKRect(0, 0, texture.Width, height), height / 5f, height / 5f, paint);
            surface.Canvas.Translate(texture.Width * 0.12f, height * 0.12f);
            using var shape = new SKPath();
            Draw(art, scale * 0.76f, surface.Canvas, paint, shape);
        }
        return texture;
    }

    private static void Draw(VectorArt art, float scale, SKCanvas canvas, SKPaint paint, SKPath shape)
    {
        canvas.Scale(scale);
        if (art.CornerRadius > 0)
            canvas.ClipRoundRect(new SKRoundRect(new SKRect(0, 0, art.Width, art.Height), art.CornerRadius),
                SKClipOperation.Intersect, true);
        (paint.StrokeCap, paint.StrokeJoin) = (SKStrokeCap.Round, SKStrokeJoin.Round);
        foreach (var layer in art.Layers)
        {
            if (!Outline.Read(layer.Path, shape)) { Log.Error($"A layer of '{art.Name}' cannot be read: {layer.Path}"); continue; }
            var c = layer.Color ?? Color.White;
            paint.Color = new SKColor((byte)(c.R * 255 + 0.5f), (byte)(c.G * 255 + 0.5f), (byte)(c.B * 255 + 0.5f),
                (byte)(c.A * layer.Alpha * 255 + 0.5f));
            paint.IsStroke = !layer.Fill;
            paint.StrokeWidth = layer.Stroke;
            canvas.DrawPath(shape, paint);
        }
    }
}
