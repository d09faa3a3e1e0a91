namespace DuridaRuvir;

/// <summary>Ties points of the cloth on its node to another node; they follow wherever that node goes.</summary>
public sealed class ClothAttachment : Component
{
    internal static readonly List<ClothAttachment> ActiveList = [];

    public Node? Target { get; set; }
    /// <summary>Numbers of points in the cloth's shape.</summary>
    public int[] Points { get; set; } = [];
    /// <summary>From the first frame after the cloth and its target are there.</summary>
    public bool IsBound { get; private set; }

    private Vector3[] _places = [];
    private Cloth? _cloth;
    private int _poseVersion = -1;

    protected internal override void WhenEnabled() => ActiveList.Add(this);

    protected internal override void WhenDisabled()
    {
        ActiveList.Remove(this);
        if (IsBound && _cloth.Exists() && _cloth.Solver.Exists())
            foreach (int p in Points) _cloth.Solver.Release(_cloth.SolverIndices[p]);
        IsBound = false;
    }

    protected internal override void Update()
    {
        if (IsBound || !Target.Exists()) return;
        _cloth = Node.Get<Cloth>();
        if (_cloth is not { Solver: { } solver, SolverIndices.Length: > 0 }) return;
        if (_places.Length != Points.Length) _places = new Vector3[Points.Length];
        for (int i = 0; i < Points.Length; i++)
        {
            var p = solver.Positions[_cloth.SolverIndices[Points[i]]];
            _places[i] = Target.InverseTransformPoint(new Vector3(p.X, p.Y, p.Z));
        }
        _poseVersion = -1;
        IsBound = true;
        Follow(solver);
    }

    /// <summary>Holds the tied points where the target has them.</summary>
    internal void Follow(ClothSolver solver)
    {
        if (!IsBound || !Target.Exists() || _cloth?.Solver != solver || _poseVersion == Target.PoseVersion) return;
        _poseVersion = Target.PoseVersion;
        for (int i = 0; i < Points.Length; i++) solver.Hold(_cloth.SolverIndices[Points[i]], Target.TransformPoint(_places[i]));
    }
}
