/*
 * Covers the canvas with a grid of quads whose corners each take their alpha from At.
 */
namespace DuridaRuvir;

/// <summary>Darkens the rim of the window softly and leaves the goal bright.</summary>
public sealed class Vignette : Widget
{
    private const int Columns = 16, Rows = 9;
    private const float Dark = 0.42f;
    private static readonly Vector2 Middle = new(0, -40), Reach = new(900, 560);

    protected override void Draw(UIPainter painter)
    {
        float w = Screen.CanvasWidth, h = Screen.CanvasHeight;
        for (int j = 0; j < Rows; j++)
            for (int i = 0; i < Columns; i++)
            {
                Vector2 a = new(-w / 2 + w * i / Columns, h / 2 - h * j / Rows), c = new(-w / 2 + w * (i + 1) / Columns, h / 2 - h * (j + 1) / Rows);
                Vector2 b = new(c.X, a.Y), d = new(a.X, c.Y);
                painter.Quad(a, b, c, d, At(a), At(b), At(c), At(d));
            }
    }

    /// <summary>
    /// Distance counts in units of Reach, so equal darkness forms ellipses around Middle. Up to
    /// 0.55 it is clear, from 1 on it has Dark; at 0.775 it is halfway, alpha 0.21.
    /// </summary>
    private static Color At(Vector2 p) => Palette.Ink.WithAlpha(Dark * Math.Clamp((((p - Middle) / Reach).Length() - 0.55f) / 0.45f, 0, 1));
}
