namespace DuridaRuvir;

/// <summary>
/// Looks along its node's +z. The game's space is left-handed (x to the left of a striker who shoots towards -z); the camera's
/// view turns it once, so no game code needs to know. The component's switch and the node's are two.
/// </summary>
public sealed class Camera : Component
{
    internal static readonly List<Camera> ActiveList = [];
    /// <summary>Cameras that are switched on, lowest order first.</summary>
    public static IReadOnlyList<Camera> Active => ActiveList;
    public static Camera? Main => ActiveList.Count > 0 ? ActiveList[0] : null;

    public int Order { get => _order; set { _order = value; Sort(); } }
    private int _order;
    /// <summary>Vertical, in degrees, for 16:9 and wider; in narrower windows the horizontal one is kept.</summary>
    public float FieldOfView { get; set; } = 40;
    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 2000;
    /// <summary>Part of the window, 0 to 1, y up.</summary>
    public Rect Viewport { get; set; } = new(0, 0, 1, 1);
    public int LayerMask { get; set; } = Layers.All;
    /// <summary>Replaces the projection, for a mirrored camera; then set <see cref="InvertCulling"/> too.</summary>
    public Matrix4x4? Projection { get; set; }
    public bool InvertCulling { get; set; }
    /// <summary>Clears depth and paints the sky first; a second camera over the first leaves it off.</summary>
    public bool Clears { get; set; } = true;
    public Sky? Sky { get; set; }
    public Fog? Fog { get; set; }

    protected internal override void WhenEnabled() { ActiveList.Add(this); Sort(); }
    protected internal override void WhenDisabled() => ActiveList.Remove(this);
    private static void Sort() => ActiveList.Sort(static (a, b) => a._order.CompareTo(b._order));

    public Matrix4x4 View
    {
        get
        {
            var q = Node.Rotation;
            var p = Node.Position;
            Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(q) * Matrix4x4.CreateTranslation(p), out var m);
            return m;
        }
    }

    /// <summary>Left-handed perspective, depth -1 to 1 as OpenGL wants it.</summary>
    public Matrix4x4 GetProjection(float aspect)
    {
        if (Projection is { } own) return own;
        float tan = MathF.Tan(FieldOfView * Mathx.Deg2Rad / 2);
        if (aspect < 16f / 9) tan *= 16f / 9 / aspect;
        float n = Near, f = Far;
        return new Matrix4x4(
            1 / (tan * aspect), 0, 0, 0,
            0, 1 / tan, 0, 0,
            0, 0, (f + n) / (f - n), 1,
            0, 0, -2 * f * n / (f - n), 0);
    }

    /// <summary>Place in the window in pixels, y down; z is the distance along the view, negative behind.</summary>
    public Vector3 WorldToScreen(Vector3 world)
    {
        float w = Screen.Width * Viewport.Width, h = Screen.Height * Viewport.Height;
        var v = Vector3.Transform(world, View);
        var c = Vector4.Transform(new Vector4(v, 1), GetProjection(w / h));
        float iw = c.W == 0 ? 0 : 1 / c.W;
        return new Vector3(
            Screen.Width * Viewport.X + (c.X * iw + 1) / 2 * w,
            Screen.Height * (1 - Viewport.Top) + (1 - c.Y * iw) / 2 * h, v.Z);
    }

    /// <summary>The ray under a place in the window (pixels, y down).</summary>
    public (Vector3 Origin, Vector3 Direction) RayAt(Vector2 screen)
    {
        float w = Screen.Width * Viewport.Width, h = Screen.Height * Viewport.Height;
        var p = GetProjection(w / h);
        float x = ((screen.X - Screen.Width * Viewport.X) / w * 2 - 1) / p.M11;
        float y = (1 - (screen.Y - Screen.Height * (1 - Viewport.Top)) / h * 2) / p.M22;
        return (Node.Position, Vector3.Normalize(Vector3.Transform(new Vector3(x, y, 1), Node.Rotation)));
    }

    /// <summary>Draws this camera now into a texture of its own.</summary>
    public Texture? RenderNow(int width, int height) => Graphics.Device?.Render(this, width, height);
}

/// <summary>Three colours from the top of the sky to the horizon.</summary>
public sealed record Sky(Color Top, Color Middle, Color Horizon);
public sealed record Fog(Color Color, float Near, float Far);

/// <summary>Size of the window and of the canvas in it.</summary>
public static class Screen
{
    /// <summary>Pixels.</summary>
    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;
    /// <summary>Pixels for a canvas unit.</summary>
    public static float Scale { get; private set; } = 1;
    /// <summary>Canvas units that the whole window shows; at least 1280 x 720.</summary>
    public static float CanvasWidth => Width / Scale;
    public static float CanvasHeight => Height / Scale;
    /// <summary>Goes up with every resize.</summary>
    public static int Version { get; private set; }

    public static void SetSize(int width, int height)
    {
        if (width < 1 || height < 1 || (width == Width && height == Height)) return;
        (Width, Height) = (width, height);
        Scale = Math.Min(width / 1280f, height / 720f);
        Version++;
    }

    /// <summary>Pixels with y down to canvas units with y up and 0 in the middle.</summary>
    public static Vector2 ToCanvas(Vector2 pixels) => new((pixels.X - Width / 2f) / Scale, (Height / 2f - pixels.Y) / Scale);
    public static Vector2 ToPixels(Vector2 canvas) => new(canvas.X * Scale + Width / 2f, Height / 2f - canvas.Y * Scale);
}

/// <summary>What the drawing side offers beyond drawing each frame; absent without a renderer.</summary>
public interface IGraphicsDevice
{
    Texture Render(Camera camera, int width, int height);
    /// <summary>The finished frame, or a region of it in pixels with y down.</summary>
    /// <param name="anew">Something was hidden or shown since.</param>
    Texture Capture(Rect? region = null, bool anew = false);
    int DrawCalls { get; }
    int Triangles { get; }
}

public static class Graphics
{
    public static IGraphicsDevice? Device { get; set; }
    /// <summary>The flat shadows that casters throw.</summary>
    public static GroundShadow[] Shadows { get; set; } = [];
    /// <summary>
    /// The crowd's own time; who is glad: 1 the player's side, -1 the guests, 0 nobody; seconds since that began, and left of it.
    /// </summary>
    public static Vector4 Crowd { get; set; }
    /// <summary>How bright the crowd is, in every <see cref="Shading.Crowd"/>.</summary>
    public static float CrowdLight { get; set; } = 1;
    /// <summary>Part of the lamps that are lit, for what is <see cref="Shading.Painted"/>.</summary>
    public static float LampsLit { get; set; } = 1;
}

/// <summary>Picture files; the desktop brings the codecs.</summary>
public interface IImageCodec
{
    /// <summary>PNG, JPEG, WebP or the first GIF frame; null when it cannot be read.</summary>
    Texture? Decode(byte[] file);
    byte[] EncodePng(Texture texture);
    byte[] EncodeJpeg(Texture texture, int quality);
}

public static class Images
{
    public static IImageCodec? Codec { get; set; }
    public static Texture? Decode(byte[] file) => Codec?.Decode(file);
}
