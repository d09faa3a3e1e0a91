namespace DuridaRuvir;

/// <summary>A gradient over the whole window, with its stops counted along the canvas.</summary>
public class Scrim : Widget
{
    public bool Down { get; set; }
    public (float At, Color Color)[] Stops { get; set; } = [];

    protected override void Draw(UIPainter painter)
    {
        // The first and last colour go on to the window's edges, however wide it is.
        // Where it belongs to a part of a page that hangs from the upper edge, it has gone up with it.
        float w = Screen.CanvasWidth / 2 + 40, h = Screen.CanvasHeight / 2 + 40 + HighWindow.Room;
        for (int i = 0; i <= Stops.Length; i++)
        {
            var (from, to) = (Stops[Math.Max(0, i - 1)], Stops[Math.Min(i, Stops.Length - 1)]);
            if (from.Color.A <= 0 && to.Color.A <= 0) continue;
            float length = Down ? 720 : 1280, edge = Down ? h : w;
            float a = i == 0 ? -edge : from.At * length - length / 2, b = i == Stops.Length ? edge : to.At * length - length / 2;
            painter.Fill(Down ? new Rect(-w, -b, 2 * w, b - a) : new Rect(a, -h, b - a, 2 * h), 0, from.Color, to.Color, Down);
        }
    }
}
