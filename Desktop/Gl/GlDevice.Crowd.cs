/*
 * Sorts a crowd's instances into blocks by their place on the ground, so that DrawCrowd can leave
 * out blocks the camera does not see. TakeCrowd calls Seat when the instances have changed, and
 * Seat fills the blocks and the instance buffer that DrawCrowd reads later. TakeParticles instead
 * writes loose quads into the common vertex buffer, six vertices for each item.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace DuridaRuvir;

/// <summary>The many: crowds, falling paper, and text that stands in the scene.</summary>
internal sealed unsafe partial class GlDevice
{
    /// <summary>
    /// Its 40 bytes match the offsets 0, 16 and 32 that DrawCrowd gives for attributes 5 to 7.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Pack = 4)]
    private struct InstanceVertex
    {
        public Vector4 Place, ScaleAndTurn;
        public ushort R, G, B, A;
    }

    /// <summary>Blocks along each side of the ground that a crowd covers.</summary>
    private const int CrowdCells = 16;

    private void TakeCrowd(GlPart p, InstancedRenderer r)
    {
        var crowd = p.Crowd ??= new GlCrowd { Buffer = _gl.GenBuffer(), Layout = NewCrowdLayout() };
        // Both must match, since another array may carry the same version number.
        if (crowd.Version == r.Version && ReferenceEquals(crowd.Items, r.Instances)) return;
        (crowd.Version, crowd.Items, crowd.Blocks) = (r.Version, r.Instances, []);
        if (r.Instances.Length > 0 && p.Mesh is not null) Seat(crowd, r.Instances, p.Mesh);
    }

    private void Seat(GlCrowd crowd, InstancedRenderer.Instance[] items, Mesh mesh)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var i in items) { min = Vector3.Min(min, i.Position); max = Vector3.Max(max, i.Position); }
        // Keeps Cell from dividing by zero when all stand in one line or on one spot.
        var size = Vector3.Max(max - min, new Vector3(1e-3f));
        // Cells are numbered row by row along Z. The factor 15.99 keeps the farthest instance in
        // cell 15 instead of 16; halfway along both sides gives 7 * 16 + 7 = 119.
        int Cell(in InstancedRenderer.Instance i) =>
            (int)((i.Position.Z - min.Z) / size.Z * (CrowdCells - 0.01f)) * CrowdCells + (int)((i.Position.X - min.X) / size.X * (CrowdCells - 0.01f));
        var sorted = items.OrderBy(i => Cell(i)).ToArray();

        var (low, high) = mesh.Bounds;
        float reach = Math.Max(low.Length(), high.Length());
        var blocks = new List<GlCrowd.Block>();
        var data = new InstanceVertex[sorted.Length];
        for (int first = 0, i = 0; i < sorted.Length; i++)
        {
            var s = sorted[i];
            data[i] = new InstanceVertex
            {
                Place = new Vector4(s.Position, s.Phase), ScaleAndTurn = new Vector4(s.Scale, s.Turn),
                R = LinearOfByte[s.Color & 255], G = LinearOfByte[s.Color >> 8 & 255], B = LinearOfByte[s.Color >> 16 & 255], A = 65535,
            };
            // The block goes on while the next instance is in the same cell; sorting has put them
            // side by side.
            if (i + 1 < sorted.Length && Cell(sorted[i + 1]) == Cell(s)) continue;
            var (a, b) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            float scale = 0;
            for (int k = first; k <= i; k++)
            {
                a = Vector3.Min(a, sorted[k].Position);
                b = Vector3.Max(b, sorted[k].Position);
                scale = Math.Max(scale, Math.Max(sorted[k].Scale.X, Math.Max(sorted[k].Scale.Y, sorted[k].Scale.Z)));
            }
            // The sphere spans half the diagonal of the box around the positions, plus the mesh's
            // reach at the block's largest scale.
            blocks.Add(new GlCrowd.Block(first, i + 1 - first, (a + b) / 2, (b - a).Length() / 2 + reach * scale));
            first = i + 1;
        }
        crowd.Blocks = [.. blocks];
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, crowd.Buffer);
        fixed (InstanceVertex* v = data)
            _gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(data.Length * sizeof(InstanceVertex)), v, BufferUsageARB.StaticDraw);
    }

    private uint NewCrowdLayout()
    {
        uint layout = NewLayout();
        for (uint i = 5; i < 8; i++)
        {
            _gl.EnableVertexAttribArray(i);
            _gl.VertexAttribDivisor(i, 1);
        }
        return layout;
    }

    private void DrawCrowd(GlPart p, InstancedRenderer r, GlProgram program, in Frustum frustum)
    {
        var crowd = p.Crowd!;
        _gl.BindVertexArray(crowd.Layout);
        // The attribute pointers below take the buffer that is bound now.
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, crowd.Buffer);
        // The remainder stays small enough for a float to keep fine steps of time after a long
        // run.
        _gl.Uniform2(program.Hop, r.Hop, (float)(Time.GameTime % 1000));
        var toWorld = r.Node.LocalToWorld;
        // For an even scale s the length is s times the root of 3, so this gives s back.
        float scale = r.Node.LossyScale.Length() / MathF.Sqrt(3);
        var blocks = crowd.Blocks;
        for (int i = 0; i < blocks.Length; i++)
        {
            if (!Sees(blocks[i], frustum)) continue;
            // Visible blocks that follow one another also lie together in the buffer, so they
            // become one draw: blocks of 5 and 7 instances give a count of 12.
            int first = blocks[i].First, count = blocks[i].Count;
            while (i + 1 < blocks.Length && Sees(blocks[i + 1], frustum)) count += blocks[++i].Count;
            // The draw call takes no first instance, so the pointers are moved to it.
            nint at = (nint)first * sizeof(InstanceVertex);
            uint size = (uint)sizeof(InstanceVertex);
            _gl.VertexAttribPointer(5, 4, VertexAttribPointerType.Float, false, size, (void*)at);
            _gl.VertexAttribPointer(6, 4, VertexAttribPointerType.Float, false, size, (void*)(at + 16));
            _gl.VertexAttribPointer(7, 4, VertexAttribPointerType.UnsignedShort, true, size, (void*)(at + 32));
            _gl.DrawArraysInstanced(PrimitiveType.Triangles, p.First, (uint)p.Count, (uint)count);
            Counted(p.Count / 3 * count);
        }
        _gl.BindVertexArray(_layout);

        bool Sees(in GlCrowd.Block b, in Frustum f) => f.Sees(Vector3.Transform(b.Center, toWorld), (b.Radius + Math.Abs(r.Hop)) * scale);
    }

    private void TakeParticles(GlPart p, Particles s)
    {
        int count = s.Count * 6;
        // Room for the whole array is taken at once, so that more items later need no new range.
        if (count > p.Room) TakeRoom(p, Math.Max(count, s.Items.Length * 6));
        p.Count = count;
        var v = Scratch(count);
        for (int i = 0; i < s.Count; i++)
        {
            ref var item = ref s.Items[i];
            var turn = Quaternion.CreateFromYawPitchRoll(item.Turn.Y, item.Turn.X, item.Turn.Z);
            var x = Vector3.Transform(new Vector3(item.Size.X / 2, 0, 0), turn);
            var y = Vector3.Transform(new Vector3(0, item.Size.Y / 2, 0), turn);
            Quad(v[(i * 6)..], p, item.Position - x - y, item.Position + x - y, item.Position + x + y, item.Position - x + y,
                Vector3.Transform(Vector3.UnitZ, turn), item.Color);
        }
        Upload(p, v);
    }

    private static void Quad(Span<SceneVertex> v, GlPart p, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal, uint color)
    {
        var o = new SceneVertex
        {
            Normal = Packed(normal), Pose = (ushort)p.Pose, Paint = (ushort)p.Paint,
            R = LinearOfByte[color & 255], G = LinearOfByte[color >> 8 & 255], B = LinearOfByte[color >> 16 & 255],
        };
        // The triangles are a b c and a c d. One vertex is changed and copied from step to step,
        // so the order of these lines decides which corner gets which Uv.
        o.Position = a; v[0] = v[3] = o;
        o.Position = b; o.Uv = Vector2.UnitX; v[1] = o;
        o.Position = c; o.Uv = Vector2.One; v[2] = v[4] = o;
        o.Position = d; o.Uv = Vector2.UnitY; v[5] = o;
    }
}
