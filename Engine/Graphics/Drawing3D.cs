namespace DuridaRuvir;

/// <summary>A picture in memory. Pixels are RGBA, row 0 on top.</summary>
public sealed class Texture : EngineObject
{
    public Texture(int width, int height, byte[]? pixels = null)
    {
        (Width, Height) = (width, height);
        Pixels = pixels ?? new byte[width * height * 4];
    }

    public int Width { get; }
    public int Height { get; }
    /// <summary>Empty once the card has a picture that nobody reads any more.</summary>
    public byte[] Pixels { get; private set; }
    /// <summary>Raise it after changing pixels, so that the renderer takes them again.</summary>
    public int Version { get; set; } = 1;
    /// <summary>Repeats outside 0 to 1 instead of clamping.</summary>
    public bool Repeat { get; set; }
    /// <summary>
    /// Its colours are multiplied by their alpha already, as <see cref="Shading.Painted"/> wants them; a colour without alpha adds light.
    /// </summary>
    public bool Multiplied { get; init; }
    /// <summary>What the drawing side keeps for this picture.</summary>
    public object? Drawn { get; set; }
    public void Destroy() => IsDestroyed = true;

    private bool _isReadonly;

    /// <summary>Nobody reads or changes its pixels from now on: they go as soon as they are on the card.</summary>
    public void MakeReadonly()
    {
        _isReadonly = true;
        Version++;
    }

    /// <summary>Itself, or a copy of that height: each pixel is the mean of those it stands for.</summary>
    public Texture NoHigherThan(int height) => Height <= height ? this : Shrunk(Math.Max(1, Width * height / Height), height);

    /// <summary>A copy of that size, which is not above its own.</summary>
    public Texture Shrunk(int width, int height)
    {
        var copy = new Texture(width, height);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                int left = x * Width / width, right = Math.Max(left + 1, (x + 1) * Width / width);
                int top = y * Height / height, foot = (y + 1) * Height / height, count = (right - left) * (foot - top);
                for (int c = 0; c < 4; c++)
                {
                    int sum = count / 2;
                    for (int v = top; v < foot; v++)
                        for (int u = left; u < right; u++) sum += Pixels[(v * Width + u) * 4 + c];
                    copy.Pixels[(y * width + x) * 4 + c] = (byte)(sum / count);
                }
            }
        return copy;
    }

    /// <summary>Its smaller copies, the largest first, if they were made ahead.</summary>
    public byte[][]? Smaller { get; private set; }

    /// <summary>
    /// On a worker, for a picture that does not change any more: without a card the first frame with it would take longer.
    /// </summary>
    public void MakeSmaller()
    {
        var pixels = Pixels;
        if (Drawn is not null || pixels.Length == 0) return;
        var copies = new List<byte[]>();
        new SmallerCopies().Make(pixels, Width, Height, !Multiplied, (_, _, _, copy) => copies.Add(copy.ToArray()));
        if (Drawn is null) Smaller = [.. copies];
    }

    /// <summary>The drawing side has all of it.</summary>
    public void Sent()
    {
        Smaller = null;
        if (_isReadonly) Pixels = [];
    }
}

/// <summary>
/// Triangles with flat normals and vertex colours. Winding: cross(b - a, c - a) points out of the solid. Fixed once made, but for
/// positions and colours that move with <see cref="Version"/>, as in the net and the ball's trail.
/// </summary>
public sealed class Mesh
{
    public required string Name { get; init; }
    public required Vector3[] Positions { get; init; }
    public required Vector3[] Normals { get; init; }
    /// <summary>
    /// sRGB, packed like <see cref="Color.Packed"/>. Its alpha byte is the recolour slot: 255 keeps the colour, 1 to 6 takes the
    /// material's _Clr1 to _Clr6, darkened by the vertex' own colour (0 is white too).
    /// </summary>
    public required uint[] Colors { get; init; }
    /// <summary>Place in the picture, 0 to 1 from its lower left corner.</summary>
    public Vector2[]? Uv { get; init; }
    /// <summary>
    /// For a figure: the joint that carries each vertex, an index into <see cref="MeshRenderer.Bones"/>.
    /// Positions are then in that joint's space.
    /// </summary>
    public byte[]? Bones { get; init; }
    /// <summary>Raised after changing positions, so that the renderer takes them again.</summary>
    public int Version { get; set; } = 1;
    /// <summary>Null: every three vertices are a triangle.</summary>
    public int[]? Indices { get; init; }
    public int TriangleCount => (Indices?.Length ?? Positions.Length) / 3;

    private (Vector3, Vector3)? _bounds;
    /// <summary>Told for a mesh whose places change, else found once.</summary>
    public (Vector3 Min, Vector3 Max) Bounds
    {
        init => _bounds = value;
        get
        {
            if (_bounds is { } b) return b;
            var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            foreach (var p in Positions) { min = Vector3.Min(min, p); max = Vector3.Max(max, p); }
            _bounds = (min, max);
            return (min, max);
        }
    }
}

public enum Shading
{
    /// <summary>Vertex colour x the scene's lights.</summary>
    Lit,
    /// <summary>Vertex colour x material colour, no light.</summary>
    Flat,
    /// <summary>Added to what is behind: lamps, shafts.</summary>
    Glow,
    /// <summary>
    /// The light is painted into the picture, which must be <see cref="Texture.Multiplied"/>: costs a fraction of the others.
    /// </summary>
    Painted,
    /// <summary>
    /// Painted people, dressed in the material's _Clr1 to _Clr6 and moved by <see cref="Graphics.Crowd"/>. The picture tells how much is
    /// skin (red), shirt (green) and white (blue); each vertex' normal holds when its owner stirs, how much it sways, and the light there.
    /// </summary>
    Crowd,
}

/// <summary>How a mesh is painted.</summary>
public sealed class Material
{
    private Color _color = Color.White;
    private Vector2 _textureOffset, _textureScale = Vector2.One;
    private float _emission;

    public string Name { get; init; } = "";
    public Shading Shading { get; init; }
    /// <summary>Multiplied with everything; its alpha below 1 blends.</summary>
    public Color Color { get => _color; set { _color = value; Version++; } }
    public float Alpha { get => Color.A; set => Color = Color.WithAlpha(value); }
    /// <summary>
    /// Share of its own colour that it shows without any light: lines, posts, cups; painted boards that shine in a dark stadium.
    /// </summary>
    public float Emission { get => _emission; set { _emission = value; Version++; } }
    /// <summary>Mirrors the lamps, the dark stands and the grass round it: cups, coins, gems.</summary>
    public bool Metal { get; init; }
    public Texture? Texture { get; set; }
    public Vector2 TextureOffset { get => _textureOffset; set { _textureOffset = value; Version++; } }
    public Vector2 TextureScale { get => _textureScale; set { _textureScale = value; Version++; } }
    public bool DoubleSided { get; init; }
    public bool Fog { get; init; } = true;
    /// <summary>See-through: drawn after the solid parts and hides nothing behind it (net, veil, number on a shirt).</summary>
    public bool Blend { get; init; }
    /// <summary>
    /// Low numbers are drawn first, and in each number solid parts before blended ones. The ground shadows come between 0 and 1. So a veil
    /// of order 2 dims the stadium, and a solid keeper of order 5 stands in front of it undimmed.
    /// </summary>
    public int Order { get; set; }
    /// <summary>A crowd that is always far away: nobody leaves his seat, and much air lies before it.</summary>
    public bool Far { get; init; }
    /// <summary>Is not hidden by what stands before it (the veil in the goal's mouth).</summary>
    public bool OnTop { get; init; }
    /// <summary>A striped pattern over the colour, so that a state is never told by colour alone.</summary>
    public bool Striped { get; set; }
    /// <summary>Goes up with every change that the drawing side keeps.</summary>
    public int Version { get; private set; }

    private readonly Color[] _named = [Color.White, Color.White, Color.White, Color.White, Color.White, Color.White];
    /// <summary>Named colours "_Clr1" to "_Clr6".</summary>
    public Color GetColor(string name) => Slot(name) is >= 0 and var i ? _named[i] : Color;
    public void SetColor(string name,
        Color color)
    { if (Slot(name) is >= 0 and var i) { _named[i] = color; Version++; } else Color = color; }
    public ReadOnlySpan<Color> NamedColors => _named;
    private static int Slot(string name) => name is ['_', 'C', 'l', 'r', >= '1' and <= '6' and var d] ? d - '1' : -1;
}

/// <summary>Anything a camera draws in 3D.</summary>
public abstract class Renderer : Component
{
    internal static readonly List<Renderer> ActiveList = [];
    /// <summary>All renderers that are switched on, for the drawing side.</summary>
    public static IReadOnlyList<Renderer> Active => ActiveList;

    public Material Material { get; set; } = new();
    /// <summary>What the drawing side keeps for this renderer.</summary>
    public object? Drawn { get; set; }
    protected internal override void WhenEnabled() => ActiveList.Add(this);
    protected internal override void WhenDisabled() => ActiveList.Remove(this);
}

public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }
    /// <summary>The joints of a mesh with <see cref="DuridaRuvir.Mesh.Bones"/>: a whole figure is one draw call.</summary>
    public Node[]? Bones { get; set; }
    /// <summary>Throws the star of flat shadows on the ground.</summary>
    public bool CastsShadow { get; set; }
    /// <summary>Is never seen itself, only what it throws on the ground.</summary>
    public bool Hidden { get; set; }
    /// <summary>
    /// Pressed flat onto the ground as a dark spot, weaker the higher it is:
    /// where boots touch the grass. As dark as its vertices are bright.
    /// </summary>
    public bool Touches { get; set; }
}

/// <summary>The scene's light: a hemisphere and directional lights, see the numbers in the stadium's tables.</summary>
public sealed class Light : Component
{
    internal static readonly List<Light> ActiveList = [];
    public static IReadOnlyList<Light> Active => ActiveList;
    /// <summary>
    /// Light from all sides, <see cref="Color"/> from above and <see cref="Ground"/> from below, instead of one direction.
    /// </summary>
    public bool Hemisphere { get; set; }
    public Color Color { get; set; } = Color.White;
    public Color Ground { get; set; } = Color.White;
    public float Intensity { get; set; } = 1;
    /// <summary>Towards the light, in the space of the game.</summary>
    public Vector3 Direction { get; set; } = Vector3.UnitY;
    protected internal override void WhenEnabled() => ActiveList.Add(this);
    protected internal override void WhenDisabled() => ActiveList.Remove(this);
}

/// <summary>One of the flat shadows that every caster throws on the ground (y = 0).</summary>
public sealed record GroundShadow(Vector3 Towards, Color Color);

/// <summary>A simple quality switch that the settings screen turns.</summary>
public static class Quality
{
    /// <summary>One name for each <see cref="Level"/>.</summary>
    public static readonly string[] Names = ["Low", "Medium", "High"];
    /// <summary>0 low, 1 medium, 2 high: the share of pixels that the scene is drawn in. The interface is always sharp.</summary>
    public static int Level { get; set; } = 2;
    /// <summary>Samples a pixel: 0, 2, 4 or 8. The desktop may fall back to less.</summary>
    public static int AntiAliasing { get; set; } = 4;
    public static bool Shadows { get; set; } = true;
}

/// <summary>Paper: small quads that fall. On real time, as it falls behind screens that hold the match.</summary>
public sealed class Particles : Renderer
{
    public struct Particle { public Vector3 Position, Velocity, Spin, Turn; public Vector2 Size; public uint Color; public float Life; }
    public Particle[] Items { get; set; } = [];
    public int Count { get; set; }
    public Vector3 Gravity { get; set; }
    public float Drag { get; set; }

    protected internal override void Update()
    {
        float dt = Time.UnscaledDeltaTime;
        for (int i = 0; i < Count; i++)
        {
            ref var p = ref Items[i];
            p.Life -= dt;
            p.Velocity += (Gravity - p.Velocity * Drag) * dt;
            p.Position += p.Velocity * dt;
            p.Turn += p.Spin * dt;
            if (p.Life <= 0) { p = Items[--Count]; i--; }
        }
    }
}

/// <summary>Text standing in the 3D scene, its lines centred on its node; readable when looking along the node's +z.</summary>
public sealed class Text3D : Renderer
{
    public string Text { get; set; } = "";
    /// <summary>Height of a line in the node's units.</summary>
    public float Size { get; set; } = 1;
    public Face Face { get; set; } = Face.Black;
    /// <summary>Pixels that a line is printed with, however large it stands in the scene: more for one that is seen from near.</summary>
    public int FontSize { get; set; } = 128;
    /// <summary>In the node's own space; null shows the whole text.</summary>
    public SoftClip? Clip { get; set; }
    /// <summary>Width and height of the printed text in the node's units, known right after the text is set.</summary>
    public Vector2 Bounds
    {
        get
        {
            var whole = Vector2.Zero;
            foreach (var line in Text.AsSpan().EnumerateLines())
            {
                var size = TextTools.Measure(line, Face, 100) * (Size / 100);
                whole = new Vector2(Math.Max(whole.X, size.X), whole.Y + size.Y);
            }
            return whole;
        }
    }
}
