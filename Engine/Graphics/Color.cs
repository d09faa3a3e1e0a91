namespace DuridaRuvir;

/// <summary>sRGB colour with alpha, each 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1f)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>0xRRGGBB.</summary>
    public static Color Rgb(int rgb, float alpha = 1f) =>
        new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f, alpha);

    /// <summary>"#RRGGBB", "RRGGBB", "#RGB", with optional alpha; white when it cannot be read.</summary>
    public static Color Parse(string text)
    {
        var s = text.AsSpan().Trim().TrimStart('#');
        if (s.Length is 3 or 4)
        {
            Span<char> full = stackalloc char[s.Length * 2];
            for (int i = 0; i < s.Length; i++) full[2 * i] = full[2 * i + 1] = s[i];
            return Parse(new string(full));
        }
        if (!uint.TryParse(s, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint v)) return White;
        return s.Length switch
        {
            6 => Rgb((int)v),
            8 => Rgb((int)(v >> 8), (v & 255) / 255f),
            _ => White,
        };
    }

    /// <summary>How well one colour is read on another, from 1, not at all, to 21, black on white.</summary>
    public static float Contrast(Color a, Color b)
    {
        var (x, y) = (Light(a), Light(b));
        return (Math.Max(x, y) + 0.05f) / (Math.Min(x, y) + 0.05f);

        static float Light(Color c) => 0.2126f * Linear(c.R) + 0.7152f * Linear(c.G) + 0.0722f * Linear(c.B);
    }

    /// <summary>The light that a part of a colour stands for.</summary>
    public static float Linear(float part) => part <= 0.04045f ? part / 12.92f : MathF.Pow((part + 0.055f) / 1.055f, 2.4f);

    public Color WithAlpha(float a) => new(R, G, B, a);
    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Packed as bytes R, G, B, A in memory order.</summary>
    public uint Packed => B8(R) | B8(G) << 8 | B8(B) << 16 | B8(A) << 24;
    private static uint B8(float v) => (uint)(Math.Clamp(v, 0f, 1f) * 255f + 0.5f);

    public string Hex => $"{B8(R):X2}{B8(G):X2}{B8(B):X2}";
}

/// <summary>Rectangle by its corner and size; y grows with the space it is used in.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);
    public bool Contains(Vector2 p) => p.X >= X && p.X < Right && p.Y >= Y && p.Y < Top;
}
