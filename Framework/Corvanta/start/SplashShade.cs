namespace DuridaRuvir;

/// <summary>
/// Quiet ground for the names of the games. On the splash it lies only behind the words: lamps above and the rolling ball below stay
/// bright. As the menu comes in it spreads over the whole height.
/// </summary>
public sealed class SplashShade : Scrim
{
    // Places down the canvas with the part of the darkness there.
    private static readonly (float At, float Part)[] BehindWords = [(110, 0), (210, 1), (596, 1), (650, 0.25f)];

    /// <summary>0 lies behind the words, 1 everywhere.</summary>
    private float spread = 1;
    private bool spreads;

    public static SplashShade Build(Node at) => at.Add("Scrim").Add<SplashShade>(static s =>
    {
        (s.ClickThrough, s.Width, s.Height) = (true, 4000, 4000);
        s.Stops = [(0, Palette.Ink.WithAlpha(0.86f)), (0.44f, Palette.Ink.WithAlpha(0.62f)), (0.66f, Palette.Ink.WithAlpha(0))];
    }).At(640, 360);

    public void KeepToWords() => spread = 0;
    public void Spread() => (spread, spreads) = (0, true);

    protected override void Update()
    {
        if (spreads) spread = Math.Min(1, spread + Time.UnscaledDeltaTime / Kit.ComeSecs);
    }

    protected override void Draw(UIPainter painter)
    {
        if (spread >= 1)
        {
            base.Draw(painter);
            return;
        }
        float side = Screen.CanvasWidth / 2 + 40, foot = Screen.CanvasHeight / 2 + 40;
        Span<(float At, Color Color)> x = [(0.5f - side / 1280, Stops[0].Color), .. Stops];
        Span<(float At, float Part)> y = [(360 - foot, 0), .. BehindWords, (360 + foot, BehindWords[^1].Part)];
        for (int i = 1; i < x.Length; i++)
            for (int j = 1; j < y.Length; j++)
            {
                var (l, r, t, b) = (x[i - 1], x[i], y[j - 1], y[j]);
                painter.Quad(Place(l, t), Place(r, t), Place(r, b), Place(l, b), Shade(l, t), Shade(r, t), Shade(r, b), Shade(l, b));
            }
    }

    private static Vector2 Place((float At, Color) x, (float At, float) y) => new(x.At * 1280 - 640, 360 - y.At);
    private Color Shade((float, Color Color) x, (float, float Part) y) =>
        x.Color.WithAlpha(x.Color.A * Mathx.Lerp(y.Part, 1, spread));
}
