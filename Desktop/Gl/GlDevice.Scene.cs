/*
 * Draws the scene for one camera at a time. DrawCamera sends the camera's view to the shaders,
 * lets Collect list the visible parts with a sort key each, sorts them, and joins neighbours of
 * equal DrawState into one draw call. Sky and ground shadows are slipped in between, at fixed
 * places in the key order. The list of ranges is shared by the parts and the shadows, so a list
 * must be drawn before the next one is begun. OpenScene has to run before the first camera.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace DuridaRuvir;

/// <summary>Draws what the cameras see.</summary>
internal sealed unsafe partial class GlDevice
{
    /// <summary>
    /// The runtime repeats the single field MaxLights times, which gives rows of four floats
    /// without gaps, as a uniform block needs them.
    /// </summary>
    [InlineArray(Shaders.MaxLights)]
    private struct LightRows { private Vector4 _first; }

    /// <summary>The shaders' View block.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct ViewBlock
    {
        /// <summary>
        /// The bytes go to the card as they lie here, so order and types must match the shaders'
        /// block. Whole rows of four floats need no padding; a lone float or Vector3 would shift
        /// what follows.
        /// </summary>
        public Matrix4x4 ViewProjection;
        public Vector4 Eye, Forward, FogColor, Fog, Sky, Ground;
        public LightRows Directions, Colors;
        public Matrix4x4 Unproject;
        public Vector4 SkyTop, SkyMiddle, SkyHorizon;
        public Vector4 Crowd;
    }

    /// <summary>
    /// The names become the shaders' defines in upper case, so renaming one changes what is
    /// compiled. Collect keeps seven bits of the value in its sort key: values up to 127 fit.
    /// </summary>
    [Flags]
    private enum Variant { Plain = 0, Textured = 1, Striped = 2, Shadow = 4, Painted = 8, Crowd = 16, Figure = 32 }

    /// <summary>Laid: colours that are multiplied by their alpha already.</summary>
    private enum Mixing { None, Fade, Blend, Add, Laid }

    /// <summary>All that must be equal for two parts to share a draw call.</summary>
    private readonly record struct DrawState(Variant Variant, uint Texture, Mixing Mixing, bool Cull, bool Mirrored, bool OnTop);

    /// <summary>Height of the flat shadows over the ground, above the pitch's lines.</summary>
    private const float ShadowHeight = 0.06f;

    /// <summary>
    /// Filled on first use by Program, one entry for each combination of flags that was asked for.
    /// </summary>
    private readonly Dictionary<Variant, GlProgram> _programs = [];
    /// <summary>
    /// Keys and items belong together by index and grow together. They are kept between frames, so
    /// entries past the current count are leftovers.
    /// </summary>
    private ulong[] _keys = new ulong[256];
    private GlPart[] _items = new GlPart[256];
    private int[] _firsts = new int[256];
    private uint[] _counts = new uint[256];
    /// <summary>
    /// How many entries of _firsts and _counts are valid. Whoever starts a new list sets it to 0;
    /// drawing leaves it as it is.
    /// </summary>
    private int _ranges;
    private uint _viewBuffer, _emptyLayout;
    private GlProgram? _sky;

    private GlProgram Program(Variant v)
    {
        if (_programs.TryGetValue(v, out var p)) return p;
        // Painted | Crowd, for example, gives the defines PAINTED and CROWD. Plain is 0 and gives
        // none.
        var defines = new List<string>();
        foreach (var flag in Enum.GetValues<Variant>())
            if (flag != 0 && (v & flag) != 0) defines.Add(flag.ToString().ToUpperInvariant());
        return _programs[v] = new GlProgram(_gl, Shaders.SceneVertex, Shaders.SceneFragment, [.. defines]);
    }

    private void OpenScene()
    {
        _viewBuffer = _gl.GenBuffer();
        _gl.BindBuffer(BufferTargetARB.UniformBuffer, _viewBuffer);
        // Only the room is reserved here. The buffer stays at binding 0, so TakeView merely has to
        // replace its contents.
        _gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(ViewBlock), null, BufferUsageARB.DynamicDraw);
        _gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, _viewBuffer);
        _emptyLayout = _gl.GenVertexArray();
    }

    /// <summary>One camera into the current framebuffer of that size.</summary>
    private void DrawCamera(Camera camera, int width, int height)
    {
        var port = camera.Viewport;
        int x = (int)(port.X * width), y = (int)(port.Y * height), w = (int)(port.Width * width), h = (int)(port.Height * height);
        // Fractions are cut off, so a narrow viewport can end up with no pixels. Leaving here also
        // keeps the aspect below from dividing by zero.
        if (w < 1 || h < 1) return;
        _gl.Viewport(x, y, (uint)w, (uint)h);
        if (camera.Clears)
        {
            var back = camera.Sky?.Horizon ?? camera.Fog?.Color ?? Color.Black;
            // Clearing ignores the viewport; without the scissor one camera would wipe the
            // pictures of the others.
            _gl.Enable(EnableCap.ScissorTest);
            _gl.Scissor(x, y, (uint)w, (uint)h);
            _gl.ClearColor(back.R, back.G, back.B, 1);
            // Clearing obeys the write masks, so both must be open or old depth and stencil values
            // would stay.
            _gl.DepthMask(true);
            _gl.StencilMask(255);
            _gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
            _gl.Disable(EnableCap.ScissorTest);
        }

        var view = TakeView(camera, (float)w / h);
        var frustum = new Frustum(view.ViewProjection);
        int count = Collect(camera, view, frustum);
        Array.Sort(_keys, _items, 0, count);

        _gl.BindVertexArray(_layout);
        _poses.Use(TextureUnit.Texture1);
        _paints.Use(TextureUnit.Texture2);
        // Set binds pictures to the active unit, which must be 0, as units 1 and 2 hold poses and
        // paints.
        _gl.ActiveTexture(TextureUnit.Texture0);
        _gl.Enable(EnableCap.DepthTest);
        _gl.DepthFunc(DepthFunction.Lequal);

        // True means done or not needed. A camera that does not clear gets no sky, which would
        // cover what is there already.
        bool sky = camera.Sky is null || !camera.Clears, shadows = false;
        for (int i = 0; i < count;)
        {
            // Keys under 1 << 48 are solid parts of order 0 or less. The sky follows them, so that
            // they hide it, and comes before the blended parts, which need it behind them. Shadows
            // wait until order 1. Both calls change the program and other state, and the shadows
            // use the range list, so they stand before Set and the new list.
            if (!sky && _keys[i] >= 1UL << 48) { DrawSky(); sky = true; }
            if (!shadows && _keys[i] >= OrderKey(1)) { DrawShadows(camera.LayerMask); shadows = true; }
            var part = _items[i];
            var state = StateOf(part);
            Set(state, camera.InvertCulling);
            _ranges = 0;
            // Equal state alone is not enough to go on: the run also ends where the sky or the
            // shadows are still due, or they would come too late.
            do AddRange(_items[i++]);
            while (i < count && StateOf(_items[i]) == state && (shadows || _keys[i] < OrderKey(1)) && (sky || _keys[i] < 1UL << 48));
            DrawRanges();
        }
        // No part reached the threshold, perhaps because there are none at all.
        if (!sky) DrawSky();
        if (!shadows) DrawShadows(camera.LayerMask);
        _gl.DepthMask(true);
        _gl.Disable(EnableCap.DepthTest);
        _gl.Disable(EnableCap.CullFace);
        _gl.Disable(EnableCap.Blend);
    }

    /// <summary>
    /// Overwrites the one view buffer, so it is called before anything of this camera is drawn.
    /// </summary>
    private ViewBlock TakeView(Camera camera, float aspect)
    {
        var v = ViewOf(camera, aspect);
        _gl.BindBuffer(BufferTargetARB.UniformBuffer, _viewBuffer);
        _gl.BufferSubData(BufferTargetARB.UniformBuffer, 0, (nuint)sizeof(ViewBlock), &v);
        return v;
    }

    /// <summary>
    /// Sends nothing, because SceneRests compares the same block to find out whether the picture
    /// changed. A value put in here that differs in every frame would keep the scene from ever
    /// resting.
    /// </summary>
    private static ViewBlock ViewOf(Camera camera, float aspect)
    {
        var node = camera.Node;
        // Forward's W makes its dot product with (point, 1) the depth along the view: looking
        // along +Z from z = 5, a point at z = 12 gives 12 - 5 = 7. Without fog its near and far
        // distances stay at 1e9 and 2e9.
        var v = new ViewBlock
        {
            ViewProjection = camera.View * camera.GetProjection(aspect),
            Eye = new Vector4(node.Position, 1),
            Forward = new Vector4(node.Forward, -Vector3.Dot(node.Forward, node.Position)),
            Fog = new Vector4(1e9f, 2e9f, Graphics.CrowdLight, Graphics.LampsLit),
            Crowd = Graphics.Crowd,
        };
        Matrix4x4.Invert(v.ViewProjection, out v.Unproject);
        // Only X and Y of Fog are replaced; Z and W keep the crowd's light and the lamps.
        if (camera.Fog is { } fog) (v.FogColor, v.Fog) = (Plain(fog.Color), v.Fog with { X = fog.Near, Y = fog.Far });
        if (camera.Sky is { } sky) (v.SkyTop, v.SkyMiddle, v.SkyHorizon) = (Plain(sky.Top), Plain(sky.Middle), Plain(sky.Horizon));
        // What is shown alone before a plain ground has no air: its corners stay as bright as its middle.
        v.SkyHorizon.W = camera is { Sky: not null, Fog: not null } ? 1 : 0;
        int n = 0;
        for (int i = 0; i < Light.Active.Count; i++)
        {
            var light = Light.Active[i];
            var color = Linear(light.Color) * light.Intensity;
            // Hemisphere lights are summed and take no row. Directed lights beyond MaxLights are
            // left out, in the order of Light.Active, and unused rows stay zero.
            if (light.Hemisphere)
            {
                v.Sky += color;
                v.Ground += Linear(light.Ground) * light.Intensity;
            }
            else if (n < Shaders.MaxLights)
            {
                v.Directions[n] = new Vector4(Vector3.Normalize(light.Direction), 0);
                v.Colors[n++] = color;
            }
        }
        return v;

        static Vector4 Plain(Color c) => new(c.R, c.G, c.B, c.A);
    }

    /// <summary>
    /// Order -8000 gives 1 &lt;&lt; 48, order 0 gives 8001 &lt;&lt; 48 and order 1 gives 8002
    /// &lt;&lt; 48. The clamp keeps the sum at 1 or more, so everything below 1 &lt;&lt; 48 is left
    /// to the solid parts that precede the sky.
    /// </summary>
    private static ulong OrderKey(int order) => (ulong)(Math.Clamp(order, -8000, 8000) + 8001) << 48;

    /// <summary>Lists the parts that the camera sees, with the keys that put them in the order of drawing.</summary>
    private int Collect(Camera camera, in ViewBlock view, in Frustum frustum)
    {
        int n = 0;
        var all = Renderer.Active;
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i].Drawn is not GlPart p || p.Count == 0 || (camera.LayerMask & 1 << p.Owner.Node.Layer) == 0) continue;
            // Meshes that touch the ground are drawn by DrawShadows instead. Text and particles
            // are not tested against the frustum.
            if (p.Owner is MeshRenderer mesh && (mesh.Hidden || mesh.Touches || !frustum.Sees(p.Center, p.Radius))) continue;
            if (n == _keys.Length)
            {
                Array.Resize(ref _keys, n * 2);
                Array.Resize(ref _items, n * 2);
            }
            var m = p.Material!;
            var mixing = MixingOf(p);
            // A new picture is sent now: later it would take the place of the one that is being drawn with.
            uint picture = TextureOf(p);
            ulong key;
            // Solid parts are grouped by variant, picture and sidedness to save state changes.
            // Cutting the picture to 16 bits can only mix two groups; StateOf still compares the
            // full number.
            if (mixing == Mixing.None)
            {
                key = m.Order <= 0 ? 0 : OrderKey(m.Order);
                key |= (ulong)((int)VariantOf(p) & 127) << 40 | (ulong)(picture & 0xFFFF) << 24 | (m.DoubleSided ? 1UL << 23 : 0);
            }
            else
            {
                // For floats from 0 up, the bits grow with the value, so subtracting them sorts
                // from far to near: depth 2 gives 0x3FFFFFFF and comes before depth 1 with
                // 0x407FFFFF. The clamp keeps out the sign bit. Bit 47 puts blended parts after
                // solid ones of the same order.
                float far = Math.Max(0, Vector4.Dot(view.Forward, new Vector4(p.Center, 1)));
                key = OrderKey(m.Order) | 1UL << 47 | (ulong)(uint)(int.MaxValue - BitConverter.SingleToInt32Bits(far)) << 16;
            }
            // Array.Sort does not keep equal keys in order. The index settles ties the same way in
            // each frame and leaves neighbours together for AddRange.
            _keys[n] = key | (uint)(i & 0xFFFF);
            _items[n++] = p;
        }
        return n;
    }

    private static Mixing MixingOf(GlPart p)
    {
        // The first match wins: a glowing material adds even if it is also marked to blend, and
        // text blends even in a full colour.
        var m = p.Material!;
        if (m.Shading is Shading.Painted or Shading.Crowd) return m.Blend || m.Color.A < 1 ? Mixing.Laid : Mixing.None;
        return m.Shading == Shading.Glow ? Mixing.Add : m.Blend || p.Owner is Text3D ? Mixing.Blend : m.Color.A < 1 ? Mixing.Fade
            : Mixing.None;
    }

    private static Variant VariantOf(GlPart p) =>
        (p.Picture.Exists() ? Variant.Textured : 0) | (p.Material!.Striped ? Variant.Striped : 0) | p.Material.Shading switch
        {
            Shading.Painted => Variant.Painted,
            Shading.Crowd => Variant.Painted | Variant.Crowd,
            Shading.Lit when p.Bones is { Length: > 0 } => Variant.Figure,
            _ => 0,
        };

    /// <summary>
    /// Not a mere lookup: a picture with a new version is sent here, which replaces the active
    /// unit's binding and sets _sent.
    /// </summary>
    private uint TextureOf(GlPart p) => p.Picture.Exists() ? SceneTexture(p.Picture) : 0;

    private DrawState StateOf(GlPart p)
    {
        var m = p.Material!;
        return new DrawState(VariantOf(p), TextureOf(p), MixingOf(p), !m.DoubleSided && p.Owner is not (Particles or Text3D),
            p.Mirrored, m.OnTop);
    }

    /// <summary>
    /// Sets the full state except for the vertex layout and the uniforms, which callers set
    /// afterwards because they belong to the current program.
    /// </summary>
    private void Set(in DrawState s, bool inverted)
    {
        _gl.UseProgram(Program(s.Variant).Id);
        if (s.Texture != 0) _gl.BindTexture(TextureTarget.Texture2D, s.Texture);
        if (s.Cull) _gl.Enable(EnableCap.CullFace); else _gl.Disable(EnableCap.CullFace);
        // The game's space is left-handed: a face that is counter-clockwise by its numbers shows clockwise.
        _gl.FrontFace(s.Mirrored != inverted ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        if (s.OnTop) _gl.Disable(EnableCap.DepthTest); else _gl.Enable(EnableCap.DepthTest);
        // Depth is written for None and Fade, and in neither case when the part is on top.
        _gl.DepthMask(s.Mixing is Mixing.None or Mixing.Fade && !s.OnTop);
        if (s.Mixing == Mixing.None) { _gl.Disable(EnableCap.Blend); return; }
        _gl.Enable(EnableCap.Blend);
        // Laid colours hold their alpha already: white at 0.25 arrives as 0.25 and is added to
        // 0.75 of what is behind. Add leaves the target's alpha alone.
        if (s.Mixing == Mixing.Laid) _gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        else if (s.Mixing == Mixing.Add)
            _gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.One, BlendingFactor.Zero, BlendingFactor.One);
        else _gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One,
            BlendingFactor.OneMinusSrcAlpha);
    }

    private void AddRange(GlPart p)
    {
        // A part that starts where the last range ends extends it: 0 to 35 followed by first 36 is
        // one range.
        if (_ranges > 0 && _firsts[_ranges - 1] + (int)_counts[_ranges - 1] == p.First)
        {
            _counts[_ranges - 1] += (uint)p.Count;
            return;
        }
        if (_ranges == _firsts.Length)
        {
            Array.Resize(ref _firsts, _ranges * 2);
            Array.Resize(ref _counts, _ranges * 2);
        }
        (_firsts[_ranges], _counts[_ranges++]) = (p.First, (uint)p.Count);
    }

    private void DrawRanges()
    {
        // The list is not emptied, which lets DrawStar draw it once for each light.
        if (_ranges == 0) return;
        uint vertices = 0;
        for (int i = 0; i < _ranges; i++) vertices += _counts[i];
        fixed (int* first = _firsts)
        fixed (uint* count = _counts)
            _gl.MultiDrawArrays(PrimitiveType.Triangles, first, count, (uint)_ranges);
        Counted((int)vertices / 3);
    }

    private void DrawSky()
    {
        _sky ??= new GlProgram(_gl, Shaders.SkyVertex, Shaders.SkyFragment);
        _gl.UseProgram(_sky.Id);
        _gl.Disable(EnableCap.Blend);
        _gl.Disable(EnableCap.CullFace);
        _gl.Enable(EnableCap.DepthTest);
        // The sky is tested against the solid parts' depth but leaves none itself, so later parts
        // are not hidden by it.
        _gl.DepthMask(false);
        // The core profile wants a vertex array bound even when no attributes are read. The
        // scene's own is put back after, since Set does not do it.
        _gl.BindVertexArray(_emptyLayout);
        _gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        _gl.BindVertexArray(_layout);
        Counted(1);
    }

    /// <summary>The star of shadows, and where players touch the ground.</summary>
    private void DrawShadows(int layers)
    {
        var lights = Graphics.Shadows;
        if (!Quality.Shadows || lights.Length == 0) return;
        // The second TakeGround replaces the casters' list, so the star must be drawn first.
        if (TakeGround(layers, touches: false)) DrawStar(lights);
        if (!TakeGround(layers, touches: true)) return;
        Set(new DrawState(Variant.Shadow | Variant.Figure, 0, Mixing.Blend, false, false, false), false);
        var program = Program(Variant.Shadow | Variant.Figure);
        var color = lights[0].Color;
        _gl.Uniform4(program.Flat, 0, 0, ShadowHeight, 0);
        _gl.Uniform4(program.ShadowColor, color.R, color.G, color.B, 1);
        DrawRanges();
    }

    /// <summary>
    /// Every floodlight flattens all casters onto the ground; the stencil keeps one light's shadow from darkening twice.
    /// </summary>
    private void DrawStar(GroundShadow[] lights)
    {
        Set(new DrawState(Variant.Shadow, 0, Mixing.Blend, false, false, false), false);
        var program = Program(Variant.Shadow);
        _gl.Enable(EnableCap.StencilTest);
        _gl.StencilMask(255);
        _gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
        for (int i = 0; i < lights.Length; i++)
        {
            var (towards, color) = lights[i];
            // Light i marks its pixels with i + 1 and skips those marked so already. The next
            // light has another number and may darken them again. Counting from 1 keeps the first
            // light apart from the cleared 0.
            _gl.StencilFunc(StencilFunction.Notequal, i + 1, 255);
            // The sideways lean for each unit of height: towards (2, 4, -1) gives 0.5 and -0.25. Y
            // must not be zero.
            _gl.Uniform4(program.Flat, towards.X / towards.Y, towards.Z / towards.Y, ShadowHeight, 0);
            _gl.Uniform4(program.ShadowColor, color.R, color.G, color.B, color.A);
            DrawRanges();
        }
        _gl.Disable(EnableCap.StencilTest);
    }

    /// <summary>Lists what throws shadows, or what touches the ground.</summary>
    private bool TakeGround(int layers, bool touches)
    {
        // Neither the frustum nor Hidden is asked: a caster outside the view, or one not drawn
        // itself, can still throw a shadow into it.
        _ranges = 0;
        var all = Renderer.Active;
        for (int i = 0; i < all.Count; i++)
            if (all[i] is MeshRenderer { Drawn: GlPart { Count: > 0 } p } r && (touches ? r.Touches : r.CastsShadow)
                && (layers & 1 << r.Node.Layer) != 0)
                AddRange(p);
        return _ranges > 0;
    }
}
