namespace DuridaRuvir;

/// <summary>Pictures of the frame as it stands.</summary>
public static class ScreenPicture
{
    /// <summary>Null where nothing is drawn.</summary>
    /// <param name="leavesOut">Canvases that are not in it.</param>
    /// <param name="region">In pixels, y down.</param>
    public static Texture? Take(Func<UICamera, bool> leavesOut, Rect? region = null)
    {
        if (Graphics.Device is not { } device) return null;
        var hidden = UICamera.Active.Where(c => c.Visible && leavesOut(c)).ToList();
        if (hidden.Count == 0) return device.Capture(region);
        foreach (var c in hidden) c.Visible = false;
        World.Compose();
        try
        {
            return device.Capture(region, anew: true);
        }
        finally
        {
            foreach (var c in hidden) c.Visible = true;
            World.Compose();
        }
    }

    /// <summary>The pixels of the window that a widget covers, y down; what lies outside the window is cut off.</summary>
    public static Rect PixelsOf(Widget piece)
    {
        var r = piece.LocalRect;
        var (a, b) = (Pixel(r.X, r.Top), Pixel(r.Right, r.Y));
        return new Rect(a.X, a.Y, Math.Max(0, b.X - a.X), Math.Max(0, b.Y - a.Y));

        Vector2 Pixel(float x, float y)
        {
            var at = piece.Node.TransformPoint(new Vector3(x, y, 0));
            var p = Screen.ToPixels(new Vector2(at.X, at.Y));
            return new(Math.Clamp(MathF.Round(p.X), 0, Screen.Width), Math.Clamp(MathF.Round(p.Y), 0, Screen.Height));
        }
    }
}
