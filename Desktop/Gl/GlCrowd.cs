namespace DuridaRuvir;

/// <summary>The instances of a crowd on the card, in blocks that lie together.</summary>
internal sealed class GlCrowd
{
    public readonly record struct Block(int First, int Count, Vector3 Center, float Radius);
    public uint Buffer, Layout;
    public int Version = -1;
    public InstancedRenderer.Instance[]? Items;
    public Block[] Blocks = [];
}
