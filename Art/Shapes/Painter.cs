namespace DuridaRuvir;

/// <summary>Draws small pictures for the scene from triangles and formulas, with smooth edges.</summary>
internal sealed class Painter(int width, int height)
{
    private const int Fine = 4;
    private readonly Vector4[] _ink = new Vector4[width * height * Fine * Fine];

    /// <summary>Fills with colours that carry their own alpha; corners in pixels, y down.</summary>
    public void Triangle(Vector2 a, Vector2 b, Vector2 c, Color color)
    {
        (a, b, c) = (a * Fine, b * Fine, c * Fine);
        float area = Cross(b - a, c - a);
        if (area == 0) return;
        int w = width * Fine, h = height * Fine;
        int x0 = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))), x1 = Math.Min(w - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)));
        int y0 = Math.Max(0, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y))), y1 = Math.Min(h - 1, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)));
        var ink = new Vector4(color.R, color.G, color.B, color.A);
        for (int y = y0; y <= y1; y++)
            for (int x = x0; x <= x1; x++)
            {
                var p = new Vector2(x + 0.5f, y + 0.5f);
                if (Cross(b - a, p - a) * area < 0 || Cross(c - b, p - b) * area < 0 || Cross(a - c, p - c) * area < 0) continue;
                _ink[y * w + x] = ink;
            }

        static float Cross(Vector2 u, Vector2 v) => u.X * v.Y - u.Y * v.X;
    }

    public void Box(float x, float y, float w, float h, Color color)
    {
        Triangle(new(x, y), new(x + w, y), new(x + w, y + h), color);
        Triangle(new(x, y), new(x + w, y + h), new(x, y + h), color);
    }

    /// <param name="edge">Colour of what is empty, so that no light rim shows where the picture fades out.</param>
    public Texture Finish(Color edge, bool repeat = false)
    {
        var t = new Texture(width, height) { Repeat = repeat };
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                Vector3 sum = default;
                float alpha = 0;
                for (int k = 0; k < Fine * Fine; k++)
                {
                    var p = _ink[(y * Fine + k / Fine) * width * Fine + x * Fine + k % Fine];
                    sum += new Vector3(p.X, p.Y, p.Z) * p.W;
                    alpha += p.W;
                }
                var c = alpha > 0 ? sum / alpha : new Vector3(edge.R, edge.G, edge.B);
                Set(t, x, y, new Color(c.X, c.Y, c.Z, alpha / (Fine * Fine)));
            }
        return t;
    }

    /// <summary>A picture from a formula of the pixel's place, 0 to 1, y down.</summary>
    public static Texture Formula(int width, int height, Func<float, float, Color> color)
    {
        var t = new Texture(width, height);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++) Set(t, x, y, color((x + 0.5f) / width, (y + 0.5f) / height));
        return t;
    }

    private static void Set(Texture t, int x, int y, Color c) => BitConverter.TryWriteBytes(t.Pixels.AsSpan((y * t.Width + x) * 4), c.Packed);
}
