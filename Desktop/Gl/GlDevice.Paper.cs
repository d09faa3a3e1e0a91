/*
 * Builds two triangles for each particle anew on every call of TakeParticles and uploads them in
 * one go to the part's range of the common vertex buffer. Quad turns four corners into six
 * vertices that carry the part's pose and paint numbers.
 */
namespace DuridaRuvir;

/// <summary>Falling paper, and the quads that it shares with text that stands in the scene.</summary>
internal sealed unsafe partial class GlDevice
{
    private void TakeParticles(GlPart p, Particles s)
    {
        int count = s.Count * 6;
        if (count > p.Room) TakeRoom(p, Math.Max(count, s.Items.Length * 6));
        p.Count = count;
        var v = Scratch(count);
        for (int i = 0; i < s.Count; i++)
        {
            ref var item = ref s.Items[i];
            var turn = Quaternion.CreateFromYawPitchRoll(item.Turn.Y, item.Turn.X, item.Turn.Z);
            // Half a side each, so that the item's position is the middle of its sheet.
            var x = Vector3.Transform(new Vector3(item.Size.X / 2, 0, 0), turn);
            var y = Vector3.Transform(new Vector3(0, item.Size.Y / 2, 0), turn);
            Quad(v[(i * 6)..], p, item.Position - x - y, item.Position + x - y, item.Position + x + y, item.Position - x + y,
                Vector3.Transform(Vector3.UnitZ, turn), item.Color);
        }
        Upload(p, v);
    }

    private static void Quad(Span<SceneVertex> v, GlPart p, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal, uint color)
    {
        // The top byte of the colour is not used, and Slot and the first Uv stay zero.
        var o = new SceneVertex
        {
            Normal = Packed(normal), Pose = (ushort)p.Pose, Paint = (ushort)p.Paint,
            R = LinearOfByte[color & 255], G = LinearOfByte[color >> 8 & 255], B = LinearOfByte[color >> 16 & 255],
        };
        o.Position = a; v[0] = v[3] = o;
        o.Position = b; o.Uv = Vector2.UnitX; v[1] = o;
        o.Position = c; o.Uv = Vector2.One; v[2] = v[4] = o;
        o.Position = d; o.Uv = Vector2.UnitY; v[5] = o;
    }
}
