namespace DuridaRuvir;

/// <summary>Pictures of things in depth, for use on a screen. There are none where nothing is drawn.</summary>
public static class Photos
{
    /// <summary>What a camera sees, as wide as a window.</summary>
    /// <param name="height">On the canvas.</param>
    public static Texture? Take(Camera camera, float height)
    {
        float pixels = height * Math.Max(1, Screen.Scale);
        return camera.RenderNow((int)(pixels * 16 / 9), (int)pixels);
    }

    public static Texture? Take(Camera camera, Color ground, float height)
    {
        (camera.Sky, camera.Fog) = (new Sky(ground, ground, ground), null);
        return Take(camera, height);
    }

    /// <summary>With nothing behind what the camera sees.</summary>
    public static Texture? CutOut(Camera camera, float height)
    {
        // What differs between a black and a white ground is not the thing itself.
        if (Take(camera, Color.Black, height) is not { } dark || Take(camera, Color.White, height) is not { } light) return null;
        for (int i = 0; i < dark.Pixels.Length; i += 4)
        {
            int seen = 255 - (light.Pixels[i + 1] - dark.Pixels[i + 1]);
            for (int c = 0; c < 3; c++) dark.Pixels[i + c] = (byte)(seen > 0 ? Math.Min(255, dark.Pixels[i + c] * 255 / seen) : 0);
            dark.Pixels[i + 3] = (byte)Math.Clamp(seen, 0, 255);
        }
        light.Destroy();
        dark.Version++;
        return dark;
    }
}
