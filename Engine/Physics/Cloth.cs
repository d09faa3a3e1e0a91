namespace DuridaRuvir;

/// <summary>The cloth on a node: puts its shape into the solver above it.</summary>
public sealed class Cloth : Component
{
    public ClothShape? Shape { get; set; }
    public ClothSolver? Solver { get; set; }
    /// <summary>For each point of the shape its particle in the solver; empty until the cloth is awake.</summary>
    public int[] SolverIndices { get; private set; } = [];

    protected internal override void Wake()
    {
        Solver ??= Node.GetAbove<ClothSolver>(includeInactive: true);
        if (Solver is not null && Shape is not null) SolverIndices = Solver.AddCloth(Shape, Node.LocalToWorld);
    }

    /// <summary>Back to the shape it was made in, at rest.</summary>
    public void ResetParticles()
    {
        if (Solver is null || Shape is null) return;
        var toWorld = Node.LocalToWorld;
        for (int i = 0; i < SolverIndices.Length; i++)
        {
            int k = SolverIndices[i];
            Solver.Positions[k] = Solver.PrevPositions[k] = Solver.RenderablePositions[k] =
                new Vector4(Vector3.Transform(Shape.Points[i], toWorld), 0);
            Solver.Velocities[k] = Solver.AngularVelocities[k] = default;
        }
    }
}
