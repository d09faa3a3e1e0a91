namespace DuridaRuvir;

/// <summary>Draws the cloth on its node by moving the vertices of a mesh with the particles.</summary>
public sealed class ClothRenderer : Component
{
    /// <summary>For each vertex the point of the cloth's shape that it follows.</summary>
    public int[] VertexPoints { get; set; } = [];
    public MeshRenderer? Target { get; set; }
    /// <summary>A cloth trembles for ever: what moves less is not shown (5 mm).</summary>
    private const float Seen = 0.025f;
    private Cloth? _cloth;
    private int _shownStep = -1;

    protected internal override void Wake()
    {
        _cloth = Get<Cloth>();
        Target ??= Get<MeshRenderer>();
    }

    protected internal override void LateUpdate()
    {
        if (_cloth?.Solver is { } solver && solver.StepCount != _shownStep) Rebuild();
    }

    /// <summary>Takes the particles as they are now.</summary>
    public void Rebuild()
    {
        if (_cloth is not { Solver: { } solver, SolverIndices.Length: > 0 } || Target?.Mesh is not { } mesh) return;
        _shownStep = solver.StepCount;
        var place = Node.LocalToWorld;
        bool still = place.IsIdentity, moved = false;
        Matrix4x4.Invert(place, out var toLocal);
        for (int i = 0; i < VertexPoints.Length && !moved; i++)
            moved = Vector3.DistanceSquared(PlaceOf(i), mesh.Positions[i]) > Seen * Seen;
        if (!moved) return;
        for (int i = 0; i < VertexPoints.Length; i++) mesh.Positions[i] = PlaceOf(i);
        mesh.Version++;

        Vector3 PlaceOf(int i)
        {
            var p = solver.RenderablePositions[_cloth.SolverIndices[VertexPoints[i]]];
            var v = new Vector3(p.X, p.Y, p.Z);
            return still ? v : Vector3.Transform(v, toLocal);
        }
    }
}
