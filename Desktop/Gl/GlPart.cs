namespace DuridaRuvir;

/// <summary>
/// What the drawing side keeps for one renderer: its vertices in the common buffer, its places and its colours in the tables.
/// </summary>
internal sealed class GlPart(Renderer owner, int paint)
{
    public Renderer Owner => owner;
    /// <summary>Row of its colours.</summary>
    public int Paint => paint;
    /// <summary>Rows of its places: one, or one for each joint.</summary>
    public int Pose, Poses;
    public int First, Count, Room;
    public Mesh? Mesh;
    public Node[]? Bones;
    public Material? Material;
    public int MeshVersion, MaterialVersion = -1;
    public long PoseVersion = -1;
    /// <summary>Sphere around it in the world, for leaving out what no camera sees.</summary>
    public Vector3 Center;
    public float Radius;
    public bool Mirrored;
    /// <summary>Text that the vertices show.</summary>
    public string? Text;
    public float TextSize;
    public Face TextFace;
    public int FontSize;
    public SoftClip? Clip;
    /// <summary>The material's picture, or the printed text.</summary>
    public Texture? Picture;
}
