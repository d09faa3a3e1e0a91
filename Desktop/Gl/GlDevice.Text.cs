namespace DuridaRuvir;

/// <summary>Text that stands in the scene: a picture of the line on one quad.</summary>
internal sealed unsafe partial class GlDevice
{
    /// <summary>Pixels that a line is drawn with, however large it stands in the scene.</summary>
    private const float SceneTextPixels = 128;

    private void TakeText(GlPart p, Text3D t)
    {
        if (p.Text == t.Text && p.TextSize == t.Size && p.TextFace == t.Face) return;
        if (p.Text != t.Text || p.TextFace != t.Face)
            p.Picture = t.Text.Length == 0 ? null : _atlas.Picture(t.Text, t.Face, SceneTextPixels);
        (p.Text, p.TextSize, p.TextFace) = (t.Text, t.Size, t.Face);
        p.Count = 0;
        if (p.Picture is null) return;
        TakeRoom(p, 6);
        p.Count = 6;
        float x = p.Picture.Width * t.Size / SceneTextPixels / 2, y = p.Picture.Height * t.Size / SceneTextPixels / 2;
        var v = Scratch(6);
        Quad(v, p, new Vector3(-x, -y, 0), new Vector3(x, -y, 0), new Vector3(x, y, 0), new Vector3(-x, y, 0), -Vector3.UnitZ,
            uint.MaxValue);
        Upload(p, v);
    }
}
