namespace DuridaRuvir;

/// <summary>
/// Sizes the fonts that are drawn at one size for all screens by the height of this one. The game draws letters for the size
/// they are shown in, so its list is empty.
/// </summary>
public sealed class FontScaler : Component
{
    /// <summary>A font with its size in pixels as it was designed.</summary>
    public sealed class FontData
    {
        public int originalSize { get; init; }
        public float scale { get; internal set; } = 1;
        public int size { get; internal set; }
    }

    public List<FontData> fontsD { get; } = [];
    /// <summary>Height of a screen on which fonts keep their size.</summary>
    public int baseHeight { get; set; } = 600;
    public float exponent { get; set; } = 0.9f;

    protected override void FirstFrame() => ResizeFonts(Screen.Height);

    public void ResizeFonts(int screenHeight)
    {
        float scale = MathF.Pow((float)screenHeight / baseHeight, exponent);
        foreach (var f in fontsD) (f.scale, f.size) = (scale, (int)MathF.Ceiling(scale * f.originalSize));
    }
}
