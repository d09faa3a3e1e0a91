namespace DuridaRuvir;

// Pictures from files and from the web, and the nations' flags.
public static partial class UtilExt
{
    /// <summary>Size and type of a file on a server; -1 when the question could not be asked.</summary>
    public static void GetContentInfoAsync(string url, Action<long, string> resultCallback)
    {
        Platform.Http.Send("HEAD", url, null, null, 30, answer =>
        {
            long bytes = answer.Error is null ? 0 : -1;
            if (Header(answer, "Content-Length") is { Length: > 0 } length) long.TryParse(length, CultureInfo.InvariantCulture, out bytes);
            resultCallback(bytes, Header(answer, "Content-Type"));
        });
    }

    private static string Header(HttpAnswer answer, string name)
    {
        foreach (var (key, value) in answer.Headers)
            if (key.Equals(name, StringComparison.OrdinalIgnoreCase)) return value;
        return "";
    }

    /// <summary>A picture that comes with the game; a blank one when it is missing.</summary>
    public static Texture LoadImageBinary(string path)
    {
        if (Resources.Bytes(path) is { } file && Images.Decode(file) is { } texture) return texture;
        GA_LogException("Image Binary load failed: \n" + path, false);
        return new Texture(2, 2);
    }

    /// <summary>Shows a nation's flag, as wide as <paramref name="fW"/> unless it would be higher than <paramref name="fH"/>.</summary>
    public static void UpdateFlagTexture(Sprite? texFlag, string? countryCode, float fW, float fH)
    {
        if (!texFlag.Exists()) return;
        texFlag.Name = "flag/" + WorldCupModeConfig.Get().cpn.GetNationData(countryCode).fileName;
        var art = Resources.Load<VectorArt>(texFlag.Name);
        float shape = art is null ? 2 / 3f : art.Height / art.Width;
        texFlag.Width = Math.Min(fW, fH / shape);
        texFlag.Height = texFlag.Width * shape;
    }

    /// <summary>
    /// Null while it is on its way, when it is too large or no picture. The size is read first: a small file can hold a huge picture.
    /// </summary>
    public static Texture? GetTextureFromWebReq(WebRequest? www, out string type)
    {
        type = "";
        if (www?.Answer is not { } answer) return null;
        var (width, height) = ImageSize.Read(answer.Body);
        if (width <= 0 || height <= 0) GA_LogException("Unknown kind of picture", false);
        if ((long)width * height / 1024 > NativeAdView.IMAGE_MAX_KPIXELS) return null;
        type = Header(answer, "Content-Type").ToLowerInvariant();
        return width <= 0 || height <= 0 ? null : Images.Decode(answer.Body);
    }

    /// <summary>A copy with its colours multiplied by their alpha, as what is painted in the scene wants them.</summary>
    public static Texture Painted(Texture texture, bool repeat = false)
    {
        byte[] from = texture.Pixels, pixels = new byte[from.Length];
        for (int i = 0; i < from.Length; i += 4)
        {
            for (int channel = 0; channel < 3; channel++) pixels[i + channel] = (byte)(from[i + channel] * from[i + 3] / 255);
            pixels[i + 3] = from[i + 3];
        }
        return new Texture(texture.Width, texture.Height, pixels) { Multiplied = true, Repeat = repeat };
    }

    /// <summary>
    /// Halves the picture as long as it stays at least as large as it will be shown. From then on it can only be drawn.
    /// </summary>
    public static Texture FitTextureInRectangle(Texture texture, float w, float h, bool bNoUpscale)
    {
        var fitted = Halved(texture, w, h, bNoUpscale);
        Util.MakeTex2DReadonly(fitted);
        return fitted;
    }

    private static Texture Halved(Texture texture, float w, float h, bool bNoUpscale)
    {
        Util.FitInRectangle(texture.Width, texture.Height, ref w, ref h, bNoUpscale);
        int step = 1;
        while (texture.Width / (step * 2) >= w && texture.Height / (step * 2) >= h && texture.Width >= step * 2
            && texture.Height >= step * 2) step *= 2;
        if (step == 1) return texture;

        int width = texture.Width / step, height = texture.Height / step;
        var pixels = new byte[width * height * 4];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                for (int channel = 0; channel < 4; channel++)
                {
                    int sum = 0;
                    for (int dy = 0; dy < step; dy++)
                        for (int dx = 0; dx < step; dx++)
                            sum += texture.Pixels[((y * step + dy) * texture.Width + x * step + dx) * 4 + channel];
                    pixels[(y * width + x) * 4 + channel] = (byte)(sum / (step * step));
                }
        texture.Destroy();
        return new Texture(width, height, pixels);
    }
}
