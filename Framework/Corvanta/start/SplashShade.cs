namespace DuridaRuvir;

/// <summary>Quiet ground under the splash's words. Lamps above and the rolling ball below stay bright.</summary>
public sealed class SplashShade : Widget
{
    // Places on the canvas with the darkness there; the two are multiplied.
    private static readonly (float At, float Dark)[] Across = [(0, 0.86f), (563, 0.58f), (845, 0)],
        Down = [(110, 0), (210, 1), (596, 1), (650, 0.25f)];

    protected override void Draw(UIPainter painter)
    {
        float side = Screen.CanvasWidth / 2 + 40, foot = Screen.CanvasHeight / 2 + 40;
        Span<(float At, float Dark)> x = [(640 - side, Across[0].Dark), .. Across], y = [.. Down, (360 + foot, Down[^1].Dark)];
        for (int i = 1; i < x.Length; i++)
            for (int j = 1; j < y.Length; j++)
            {
                var (l, r, t, b) = (x[i - 1], x[i], y[j - 1], y[j]);
                painter.Quad(Place(l, t), Place(r, t), Place(r, b), Place(l, b), Shade(l, t), Shade(r, t), Shade(r, b), Shade(l, b));
            }
    }

    private static Vector2 Place((float At, float) x, (float At, float) y) => new(x.At - 640, 360 - y.At);
    private static Color Shade((float, float Dark) x, (float, float Dark) y) => Palette.Ink.WithAlpha(x.Dark * y.Dark);
}
