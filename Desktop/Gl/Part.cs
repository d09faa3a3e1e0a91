namespace DuridaRuvir;

/// <summary>What the drawing side keeps for one renderer: its vertices in the common buffer and its row in the part table.</summary>
internal sealed class Part(Renderer owner, int row)
{
    public Renderer Owner => owner;
    public int Row => row;
    public int First, Count, Room;
    public Mesh? Mesh;
    public Material? Material;
    public int MeshVersion, PoseVersion = -1, MaterialVersion = -1;
    /// <summary>Sphere around it in the world, for leaving out what no camera sees.</summary>
    public Vector3 Center;
    public float Radius;
    public bool Mirrored;
    public Crowd? Crowd;
    /// <summary>Text that the vertices show.</summary>
    public string? Text;
    public float TextSize;
    public Face TextFace;
    /// <summary>The material's picture, or the printed text.</summary>
    public Texture? Picture;
}

/// <summary>The instances of a crowd on the card, in blocks that lie together.</summary>
internal sealed class Crowd
{
    public readonly record struct Block(int First, int Count, Vector3 Center, float Radius);
    public uint Buffer, Layout;
    public int Version = -1;
    public InstancedRenderer.Instance[]? Items;
    public Block[] Blocks = [];
}
