using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace DuridaRuvir;

/// <summary>
/// All meshes of the scene lie in one vertex buffer, each vertex with the number of its part; a table on the card holds the parts' places and
/// colours. So a whole figure of rigid bones, or a whole stadium, is one draw call.
/// </summary>
internal sealed unsafe partial class GlDevice
{
    [StructLayout(LayoutKind.Sequential, Pack = 4)]
    private struct SceneVertex
    {
        public Vector3 Position;
        public uint Normal;
        public ushort R, G, B, Slot;
        public Vector2 Uv;
        public uint Part;
    }

    private static readonly ushort[] LinearOfByte = [.. Enumerable.Range(0, 256).Select(static i => (ushort)MathF.Round(Linear(i / 255f) * 65535))];

    private readonly List<Part> _parts = [];
    private readonly Stack<int> _freeRows = new();
    private readonly List<(int First, int Count)> _gaps = [];
    private SceneVertex[] _scratch = new SceneVertex[4096];
    private Vector4[] _table = new Vector4[64 * Shaders.PartTexels];
    private bool _tableChanged;
    private int _rows, _vertexEnd, _vertexRoom;
    private uint _vertices, _layout, _tableBuffer, _tableTexture;

    internal static float Linear(float c) => c <= 0.04045f ? c / 12.92f : MathF.Pow((c + 0.055f) / 1.055f, 2.4f);
    internal static Vector4 Linear(Color c) => new(Linear(c.R), Linear(c.G), Linear(c.B), c.A);

    private void OpenParts()
    {
        _vertices = _gl.GenBuffer();
        _layout = NewLayout();
        _tableBuffer = _gl.GenBuffer();
        _tableTexture = _gl.GenTexture();
        _gl.BindBuffer(BufferTargetARB.TextureBuffer, _tableBuffer);
        _gl.BindTexture(TextureTarget.TextureBuffer, _tableTexture);
        _gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, _tableBuffer);
        Reserve(1 << 16);
    }

    /// <summary>A vertex layout on the common buffer; it becomes the current one.</summary>
    private uint NewLayout()
    {
        uint layout = _gl.GenVertexArray();
        _gl.BindVertexArray(layout);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        uint size = (uint)sizeof(SceneVertex);
        for (uint i = 0; i < 5; i++) _gl.EnableVertexAttribArray(i);
        _gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        _gl.VertexAttribPointer(1, 4, VertexAttribPointerType.Int2101010Rev, true, size, (void*)12);
        _gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedShort, true, size, (void*)16);
        _gl.VertexAttribPointer(3, 2, VertexAttribPointerType.Float, false, size, (void*)24);
        _gl.VertexAttribIPointer(4, 1, VertexAttribIType.UnsignedInt, size, (void*)32);
        return layout;
    }

    private void Reserve(int count)
    {
        if (count <= _vertexRoom) return;
        int room = Math.Max(count, _vertexRoom * 2);
        uint kept = 0, used = (uint)(_vertexEnd * sizeof(SceneVertex));
        if (used > 0)
        {
            kept = _gl.GenBuffer();
            _gl.BindBuffer(BufferTargetARB.CopyWriteBuffer, kept);
            _gl.BufferData(BufferTargetARB.CopyWriteBuffer, used, null, BufferUsageARB.StaticCopy);
            _gl.BindBuffer(BufferTargetARB.CopyReadBuffer, _vertices);
            _gl.CopyBufferSubData(CopyBufferSubDataTarget.CopyReadBuffer, CopyBufferSubDataTarget.CopyWriteBuffer, 0, 0, used);
        }
        // The buffer keeps its name, so that every layout stays right.
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        _gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(room * sizeof(SceneVertex)), null, BufferUsageARB.DynamicDraw);
        if (used > 0)
        {
            _gl.BindBuffer(BufferTargetARB.CopyReadBuffer, kept);
            _gl.CopyBufferSubData(CopyBufferSubDataTarget.CopyReadBuffer, (CopyBufferSubDataTarget)BufferTargetARB.ArrayBuffer, 0, 0, used);
            _gl.DeleteBuffer(kept);
        }
        _vertexRoom = room;
    }

    private int TakeRoom(int count)
    {
        for (int i = 0; i < _gaps.Count; i++)
        {
            var gap = _gaps[i];
            if (gap.Count < count) continue;
            if (gap.Count == count) _gaps.RemoveAt(i);
            else _gaps[i] = (gap.First + count, gap.Count - count);
            return gap.First;
        }
        Reserve(_vertexEnd + count);
        _vertexEnd += count;
        return _vertexEnd - count;
    }

    private void GiveRoom(Part p)
    {
        if (p.Room == 0) return;
        int first = p.First, count = p.Room;
        p.Room = p.Count = 0;
        for (int i = _gaps.Count - 1; i >= 0; i--)
        {
            var gap = _gaps[i];
            if (gap.First + gap.Count != first && first + count != gap.First) continue;
            (first, count) = (Math.Min(first, gap.First), count + gap.Count);
            _gaps.RemoveAt(i);
        }
        _gaps.Add((first, count));
    }

    /// <summary>Brings vertices and table rows of all visible renderers up to date; frees what was destroyed.</summary>
    private void TakeParts()
    {
        for (int i = _parts.Count - 1; i >= 0; i--)
        {
            var p = _parts[i];
            if (!p.Owner.IsDestroyed) continue;
            GiveRoom(p);
            _freeRows.Push(p.Row);
            if (p.Crowd is { } c) { _gl.DeleteBuffer(c.Buffer); _gl.DeleteVertexArray(c.Layout); }
            p.Owner.Drawn = null;
            _parts.RemoveAt(i);
        }
        var all = Renderer.Active;
        for (int i = 0; i < all.Count; i++) Take(all[i]);
        if (!_tableChanged) return;
        _tableChanged = false;
        _gl.BindBuffer(BufferTargetARB.TextureBuffer, _tableBuffer);
        fixed (Vector4* data = _table)
            _gl.BufferData(BufferTargetARB.TextureBuffer, (nuint)(_rows * Shaders.PartTexels * sizeof(Vector4)), data, BufferUsageARB.StreamDraw);
    }

    private void Take(Renderer r)
    {
        if (r.Drawn is not Part p)
        {
            int row = _freeRows.Count > 0 ? _freeRows.Pop() : _rows++;
            if (_rows * Shaders.PartTexels > _table.Length) Array.Resize(ref _table, _table.Length * 2);
            r.Drawn = p = new Part(r, row);
            _parts.Add(p);
        }
        switch (r)
        {
            case MeshRenderer m: TakeMesh(p, m.Mesh); break;
            case InstancedRenderer c: TakeMesh(p, c.Mesh); TakeCrowd(p, c); break;
            case Particles s: TakeParticles(p, s); break;
            case Text3D t: TakeText(p, t); break;
        }
        var node = r.Node;
        if (p.PoseVersion != node.PoseVersion) TakePose(p, node);
        if (r is not Text3D) p.Picture = r.Material.Texture;
        if (!ReferenceEquals(p.Material, r.Material) || p.MaterialVersion != r.Material.Version) TakeMaterial(p, r.Material);
    }

    private void TakeMesh(Part p, Mesh? mesh)
    {
        if (ReferenceEquals(p.Mesh, mesh) && (mesh is null || p.MeshVersion == mesh.Version)) return;
        int count = mesh is null ? 0 : mesh.TriangleCount * 3;
        if (count > p.Room)
        {
            GiveRoom(p);
            p.First = TakeRoom(count);
            p.Room = count;
        }
        p.Mesh = mesh;
        p.Count = count;
        p.PoseVersion = -1;
        if (mesh is null) return;
        p.MeshVersion = mesh.Version;
        var v = Scratch(count);
        for (int i = 0; i < count; i++)
        {
            int k = mesh.Indices is { } order ? order[i] : i;
            uint c = mesh.Colors[k], slot = c >> 24;
            ref var o = ref v[i];
            o.Position = mesh.Positions[k];
            o.Normal = Packed(mesh.Normals[k]);
            o.Uv = mesh.Uv is { } uv ? uv[k] : default;
            o.Part = (uint)p.Row;
            if (slot is >= 1 and <= 6) { o.R = o.G = o.B = 65535; o.Slot = (ushort)(slot * 65535 / 7); }
            else (o.R, o.G, o.B, o.Slot) = (LinearOfByte[c & 255], LinearOfByte[c >> 8 & 255], LinearOfByte[c >> 16 & 255], 0);
        }
        Upload(p, v);
    }

    private Span<SceneVertex> Scratch(int count)
    {
        if (_scratch.Length < count) _scratch = new SceneVertex[Math.Max(count, _scratch.Length * 2)];
        return _scratch.AsSpan(0, count);
    }

    private void Upload(Part p, ReadOnlySpan<SceneVertex> v)
    {
        if (v.Length == 0) return;
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        fixed (SceneVertex* data = v)
            _gl.BufferSubData(BufferTargetARB.ArrayBuffer, (nint)p.First * sizeof(SceneVertex), (nuint)(v.Length * sizeof(SceneVertex)), data);
    }

    private static uint Packed(Vector3 n)
    {
        return Part10(n.X) | Part10(n.Y) << 10 | Part10(n.Z) << 20;
        static uint Part10(float f) => (uint)(int)MathF.Round(Math.Clamp(f, -1, 1) * 511) & 1023;
    }

    private void TakePose(Part p, Node node)
    {
        p.PoseVersion = node.PoseVersion;
        var m = node.LocalToWorld;
        int at = p.Row * Shaders.PartTexels;
        _table[at] = new Vector4(m.M11, m.M21, m.M31, m.M41);
        _table[at + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
        _table[at + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        _tableChanged = true;
        p.Mirrored = m.GetDeterminant() < 0;
        if (p.Mesh is null) { p.Radius = float.PositiveInfinity; return; }
        var (min, max) = p.Mesh.Bounds;
        float scale = MathF.Sqrt(Math.Max(m.M11 * m.M11 + m.M12 * m.M12 + m.M13 * m.M13, Math.Max(
            m.M21 * m.M21 + m.M22 * m.M22 + m.M23 * m.M23, m.M31 * m.M31 + m.M32 * m.M32 + m.M33 * m.M33)));
        p.Center = Vector3.Transform((min + max) / 2, m);
        p.Radius = (max - min).Length() / 2 * scale;
    }

    private void TakeMaterial(Part p, Material m)
    {
        (p.Material, p.MaterialVersion) = (m, m.Version);
        int at = p.Row * Shaders.PartTexels + 3;
        _table[at++] = new Vector4(m.TextureOffset, m.TextureScale.X, m.TextureScale.Y);
        _table[at++] = new Vector4(m.Shading == Shading.Lit ? 1 : 0, m.Emission, m.Fog && m.Shading != Shading.Glow ? 1 : 0, m.DoubleSided ? 1 : 0);
        var all = Linear(m.Color);
        _table[at++] = all;
        foreach (var c in m.NamedColors) _table[at++] = Linear(c) * all;
        _tableChanged = true;
    }
}
