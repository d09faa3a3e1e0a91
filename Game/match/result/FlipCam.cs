namespace DuridaRuvir;

/// <summary>Mirrors a camera's picture left to right, so that one scene serves both sides of the field.</summary>
public sealed class FlipCam : Component
{
    /// <summary>Materials with texts or logos, mirrored back so that they stay readable.</summary>
    public List<Material> matsToFlip = [];
    private bool bFlip;
    private Camera cam = null!;

    protected override void Wake() => cam = Node.GetBelow<Camera>(includeInactive: true)!;

    public void Flip()
    {
        cam.Projection = Matrix4x4.CreateScale(-1, 1, 1) * cam.GetProjection((float)Screen.Width / Screen.Height);
        cam.InvertCulling = true;
        FlipMaterials();
        bFlip = true;
    }

    public void UnFlip()
    {
        if (!bFlip) return;
        cam.Projection = null;
        cam.InvertCulling = false;
        FlipMaterials();
        bFlip = false;
    }

    private void FlipMaterials()
    {
        foreach (var m in matsToFlip)
        {
            m.TextureOffset = m.TextureOffset with { X = 1 - m.TextureOffset.X };
            m.TextureScale = m.TextureScale with { X = -m.TextureScale.X };
        }
    }
}
