namespace DuridaRuvir;

/// <summary>Drives the solver on its node on the fixed step, unless it is halted.</summary>
public sealed class ClothUpdater : Component
{
    internal static readonly List<ClothUpdater> ActiveList = [];

    /// <summary>A halted net costs nothing and keeps its shape.</summary>
    public bool Halted { get; set; }
    public ClothSolver? Solver { get; set; }

    protected internal override void Wake() => Solver ??= Node.Get<ClothSolver>();

    protected internal override void WhenEnabled()
    {
        ActiveList.Add(this);
        Physics.Hook();
    }

    protected internal override void WhenDisabled() => ActiveList.Remove(this);

    internal void Step(float dt)
    {
        if (!Halted && Solver.Exists()) Solver.Step(dt);
    }
}
