/*
 * Keeps each renderer's vertices, pose rows and paint row on the card. TakeParts frees the parts
 * of destroyed renderers, runs Take for each active one and then sends both tables. Take compares
 * versions and references to skip mesh, pose and material work that is already done. Vertices
 * carry the numbers of their table rows, so new pose rows mean new vertices. OpenParts must come
 * first, and _sent notes that something was uploaded or freed.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace DuridaRuvir;

/// <summary>
/// All meshes of the scene lie in one vertex buffer, each vertex with the numbers of its place and its colours, which two tables on the
/// card hold. So a whole figure of rigid bones, or a whole stadium, is one draw call.
/// </summary>
internal sealed unsafe partial class GlDevice
{
    /// <summary>
    /// Its 36 bytes match the offsets in NewLayout; a change to one needs a change to the other.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Pack = 4)]
    private struct SceneVertex
    {
        public Vector3 Position;
        public uint Normal;
        public ushort R, G, B, Slot;
        public Vector2 Uv;
        public ushort Pose, Paint;
    }

    /// <summary>
    /// Worked out once, since each vertex looks up three values; the wide range of a ushort keeps
    /// dark tones apart that a linear byte would merge.
    /// </summary>
    private static readonly ushort[] LinearOfByte =
        [.. Enumerable.Range(0, 256).Select(static i => (ushort)MathF.Round(Color.Linear(i / 255f) * 65535))];

    private readonly List<GlPart> _parts = [];
    private readonly Ranges _room = new();
    private SceneVertex[] _scratch = new SceneVertex[4096];
    private CardTable _poses = null!, _paints = null!;
    private int _vertexRoom;
    private uint _vertices, _layout;

    internal static Vector4 Linear(Color c) => new(Color.Linear(c.R), Color.Linear(c.G), Color.Linear(c.B), c.A);

    private void OpenParts()
    {
        // The buffer comes before the layout, which records its name; the storage follows in
        // Reserve.
        _vertices = _gl.GenBuffer();
        _layout = NewLayout();
        (_poses, _paints) = (new CardTable(_gl, Shaders.PoseWidth), new CardTable(_gl, Shaders.PaintWidth));
        Reserve(1 << 15);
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
        // Row numbers must reach the shader as whole numbers, so this is the integer form.
        _gl.VertexAttribIPointer(4, 2, VertexAttribIType.UnsignedShort, size, (void*)32);
        return layout;
    }

    private void Reserve(int count)
    {
        if (count <= _vertexRoom) return;
        int room = Math.Max(count, _vertexRoom * 2);
        // New storage for the same buffer drops its contents, so the old ones wait in a second
        // buffer. The first call has none to keep.
        uint kept = 0, used = (uint)(_vertexRoom * sizeof(SceneVertex));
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
            _gl.CopyBufferSubData(CopyBufferSubDataTarget.CopyReadBuffer, (CopyBufferSubDataTarget)BufferTargetARB.ArrayBuffer,
                0, 0, used);
            _gl.DeleteBuffer(kept);
        }
        _vertexRoom = room;
    }

    /// <summary>Makes sure that the part has room for so many vertices.</summary>
    private void TakeRoom(GlPart p, int count)
    {
        if (count <= p.Room) return;
        // The vertices are not carried over to the new range, so the caller must write all of them
        // again.
        _room.Give(p.First, p.Room);
        p.First = _room.Take(count);
        p.Room = count;
        Reserve(_room.End);
    }

    /// <summary>Brings vertices and table rows of all visible renderers up to date; frees what was destroyed.</summary>
    private void TakeParts()
    {
        // Backwards, because Free takes the entry out of the list.
        for (int i = _parts.Count - 1; i >= 0; i--)
            if (_parts[i].Owner.IsDestroyed) Free(i);
        var all = Renderer.Active;
        for (int i = 0; i < all.Count; i++) Take(all[i]);
        // Single bars, so that the second table is sent even when the first had changes.
        _sent |= _poses.Send() | _paints.Send();
    }

    private void Free(int i)
    {
        var p = _parts[i];
        _parts.RemoveAt(i);
        _sent = true;
        p.Owner.Drawn = null;
        _room.Give(p.First, p.Room);
        _poses.Ranges.Give(p.Pose, p.Poses);
        _paints.Ranges.Give(p.Paint, 1);
    }

    private void Take(Renderer r)
    {
        if (r.Drawn is not GlPart p)
        {
            r.Drawn = p = new GlPart(r, _paints.Ranges.Take(1));
            _parts.Add(p);
        }
        var bones = (r as MeshRenderer)?.Bones;
        // Other bones need another run of rows. The versions of -1 match nothing, so the mesh is
        // written again with the new row numbers, and the poses too.
        if (p.Poses == 0 || !ReferenceEquals(bones, p.Bones))
        {
            _poses.Ranges.Give(p.Pose, p.Poses);
            (p.Bones, p.Poses, p.PoseVersion, p.MeshVersion) = (bones, Math.Max(1, bones?.Length ?? 1), -1, -1);
            p.Pose = _poses.Ranges.Take(p.Poses);
        }
        switch (r)
        {
            case MeshRenderer m: TakeMesh(p, m.Mesh); break;
            case Particles s: TakeParticles(p, s); break;
            case Text3D t: TakeText(p, t); break;
        }
        // Comes after the switch, since TakeMesh may have reset the pose version and set the mesh
        // whose bounds are needed here.
        TakePose(p);
        if (r is not Text3D) p.Picture = r.Material.Texture;
        if (!ReferenceEquals(p.Material, r.Material) || p.MaterialVersion != r.Material.Version) TakeMaterial(p, r.Material);
    }

    private void TakeMesh(GlPart p, Mesh? mesh)
    {
        if (ReferenceEquals(p.Mesh, mesh) && (mesh is null || p.MeshVersion == mesh.Version)) return;
        int count = mesh is null ? 0 : mesh.TriangleCount * 3;
        TakeRoom(p, count);
        (p.Mesh, p.Count, p.PoseVersion) = (mesh, count, -1);
        if (mesh is null) return;
        p.MeshVersion = mesh.Version;
        var v = Scratch(count);
        for (int i = 0; i < count; i++)
        {
            // Indices are resolved here: three vertices go out for each triangle, even where
            // triangles share corners.
            int k = mesh.Indices is { } order ? order[i] : i;
            uint c = mesh.Colors[k], slot = c >> 24;
            ref var o = ref v[i];
            o.Position = mesh.Positions[k];
            o.Normal = Packed(mesh.Normals[k]);
            // Held to the part's last row, so that no vertex points into the rows of another part.
            int bone = mesh.Bones is { } bones ? Math.Min(bones[k], p.Poses - 1) : 0;
            // The unused place in a picture tells a figure's shadow where the hips are: so many rows before its own.
            o.Uv = mesh.Uv is { } uv ? uv[k] : mesh.Bones is null ? default : new Vector2(bone, 1);
            o.Pose = (ushort)(p.Pose + bone);
            o.Paint = (ushort)p.Paint;
            if (slot is >= 1 and <= 6)
            {
                // The card reads a ushort as 0 to 1, so slot 3 is sent as 28086, which arrives as
                // about 3/7.
                o.Slot = (ushort)(slot * 65535 / 7);
                if ((c & 0xFFFFFF) == 0) c = 0xFFFFFF;
            }
            else o.Slot = 0;
            (o.R, o.G, o.B) = (LinearOfByte[c & 255], LinearOfByte[c >> 8 & 255], LinearOfByte[c >> 16 & 255]);
        }
        Upload(p, v);
    }

    /// <summary>
    /// One array serves all parts and keeps its old contents, so a caller must fill every field and
    /// upload before the next call.
    /// </summary>
    private Span<SceneVertex> Scratch(int count)
    {
        if (_scratch.Length < count) _scratch = new SceneVertex[Math.Max(count, _scratch.Length * 2)];
        return _scratch.AsSpan(0, count);
    }

    private void Upload(GlPart p, ReadOnlySpan<SceneVertex> v)
    {
        if (v.Length == 0) return;
        _sent = true;
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        fixed (SceneVertex* data = v)
            _gl.BufferSubData(BufferTargetARB.ArrayBuffer, (nint)p.First * sizeof(SceneVertex),
                (nuint)(v.Length * sizeof(SceneVertex)), data);
    }

    /// <summary>
    /// Three signed numbers of ten bits, as Int2101010Rev expects: 1 becomes 511, 0 stays 0 and -1
    /// becomes 513, the low ten bits of -511.
    /// </summary>
    private static uint Packed(Vector3 n)
    {
        return Tenth(n.X) | Tenth(n.Y) << 10 | Tenth(n.Z) << 20;
        static uint Tenth(float f) => (uint)(int)MathF.Round(Math.Clamp(f, -1, 1) * 511) & 1023;
    }

    private void TakePose(GlPart p)
    {
        // Versions only grow, so that their sum tells whether any joint moved.
        long version = 0;
        if (p.Bones is { Length: > 0 }) foreach (var b in p.Bones) version += b.PoseVersion;
        else version = p.Owner.Node.PoseVersion;
        if (version == p.PoseVersion) return;
        p.PoseVersion = version;
        for (int i = 0; i < p.Poses; i++)
        {
            var m = (p.Bones is { Length: > 0 } ? p.Bones[i] : p.Owner.Node).LocalToWorld;
            var row = _poses.Change(p.Pose + i);
            // The matrix's columns become the table's vectors; the fourth, which is 0, 0, 0, 1 in
            // an affine matrix, is left out.
            row[0] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            row[1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            row[2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
            if (i == 0) p.Mirrored = m.GetDeterminant() < 0;
            // Without a mesh there are no bounds to go by, and an infinite radius passes the test
            // in Frustum.Sees.
            var (center, radius) = p.Mesh is null ? (m.Translation, float.PositiveInfinity) : Around(p.Mesh, m);
            // The sphere keeps the centre of the first bone and widens until each further one fits
            // in: a distance of 3 and a radius of 2 need 5.
            if (i == 0) (p.Center, p.Radius) = (center, radius);
            else p.Radius = Math.Max(p.Radius, Vector3.Distance(p.Center, center) + radius);
        }
    }

    private static (Vector3 Center, float Radius) Around(Mesh mesh, in Matrix4x4 m)
    {
        var (min, max) = mesh.Bounds;
        // The longest of the matrix's three axes, so that an uneven scale does not make the sphere
        // too small: scales of 1, 2 and 3 give 3.
        float scale = MathF.Sqrt(Math.Max(m.M11 * m.M11 + m.M12 * m.M12 + m.M13 * m.M13, Math.Max(
            m.M21 * m.M21 + m.M22 * m.M22 + m.M23 * m.M23, m.M31 * m.M31 + m.M32 * m.M32 + m.M33 * m.M33)));
        return (Vector3.Transform((min + max) / 2, m), (max - min).Length() / 2 * scale);
    }

    private void TakeMaterial(GlPart p, Material m)
    {
        (p.Material, p.MaterialVersion) = (m, m.Version);
        var row = _paints.Change(p.Paint);
        var all = Linear(m.Color);
        row[0] = new Vector4(m.TextureOffset, m.TextureScale.X, m.TextureScale.Y);
        // The first number is 2 for metal, 1 for lit or far and 0 for the rest; metal wins over
        // both.
        row[1] = new Vector4(m.Metal ? 2 : m.Shading == Shading.Lit || m.Far ? 1 : 0, m.Emission,
            m.Fog && m.Shading != Shading.Glow ? 1 : 0, m.DoubleSided ? 1 : 0);
        row[2] = all;
        // The named colours take places 3 to 8, each tinted by the material's own colour, so a row
        // needs at least nine vectors.
        for (int i = 0; i < 6; i++) row[3 + i] = Linear(m.NamedColors[i]) * all;
    }
}
