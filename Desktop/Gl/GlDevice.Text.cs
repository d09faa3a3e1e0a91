namespace DuridaRuvir;

/// <summary>Text that stands in the scene: a picture of the line on one quad, or on as many as its faded edges make of it.</summary>
internal sealed unsafe partial class GlDevice
{
    /// <summary>Just below half a step between two colour slots, so that the vertex keeps its slot.</summary>
    private const float FadedAway = 0.499f / 7 * ushort.MaxValue;

    private void TakeText(GlPart p, Text3D t)
    {
        bool printed = p.Text == t.Text && p.TextFace == t.Face && p.FontSize == t.FontSize;
        if (printed && p.TextSize == t.Size && p.Clip == t.Clip) return;
        if (!printed) p.Picture = t.Text.Length == 0 ? null : _atlas.Picture(t.Text, t.Face, t.FontSize);
        (p.Text, p.TextSize, p.TextFace, p.FontSize, p.Clip) = (t.Text, t.Size, t.Face, t.FontSize, t.Clip);
        p.Count = 0;
        if (p.Picture is null) return;
        float x = p.Picture.Width * t.Size / t.FontSize / 2, y = p.Picture.Height * t.Size / t.FontSize / 2;
        var clip = t.Clip ?? new SoftClip(new Rect(-x, -y, 2 * x, 2 * y), default);
        Span<float> xs = stackalloc float[4], ys = stackalloc float[4];
        int nx = clip.CutsX(xs, -x, x), ny = clip.CutsY(ys, -y, y);
        if (xs[nx - 1] <= xs[0] || ys[ny - 1] <= ys[0]) return;
        p.Count = 6 * (nx - 1) * (ny - 1);
        TakeRoom(p, p.Count);
        var v = Scratch(p.Count);
        for (int j = 0, at = 0; j + 1 < ny; j++)
            for (int i = 0; i + 1 < nx; i++, at += 6)
                Quad(v[at..], p, new Vector3(xs[i], ys[j], 0), new Vector3(xs[i + 1], ys[j], 0), new Vector3(xs[i + 1], ys[j + 1], 0),
                    new Vector3(xs[i], ys[j + 1], 0), -Vector3.UnitZ, uint.MaxValue);
        foreach (ref var o in v)
        {
            o.Uv = new Vector2(o.Position.X / x + 1, o.Position.Y / y + 1) / 2;
            o.Slot = (ushort)((1 - clip.Fade(o.Position.X, o.Position.Y)) * FadedAway);
        }
        Upload(p, v);
    }
}
