namespace DuridaRuvir;

/// <summary>What a cloth is made of, in the space of its node. Triangles show their outside as a mesh does.</summary>
public sealed class ClothShape
{
    public required Vector3[] Points { get; init; }
    /// <summary>Pairs of points that keep the distance they have here.</summary>
    public required (int A, int B)[] Links { get; init; }
    public required int[] Triangles { get; init; }
    /// <summary>Mass of one point beside a ball of 0.43.</summary>
    public float PointMass { get; init; } = 0.01f;
    /// <summary>How far a link gives way: 0 is a steel wire.</summary>
    public float Give { get; init; }
    /// <summary>Part of the world's gravity that it feels; a tight net hardly hangs.</summary>
    public float Weight { get; init; } = 1;
    /// <summary>Part by which the links are shorter than they were made, so that the cloth is drawn tight between its ties.</summary>
    public float Tension { get; init; }
}
