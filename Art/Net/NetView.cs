namespace DuridaRuvir;

/// <summary>
/// Fades the net where it would fight the cells: while a player aims, and for a camera that looks through it. When the ball comes into it
/// on the player's account, the crowd jumps.
/// </summary>
internal sealed class NetView : Component
{
    private const float Usual = 0.5f, Aiming = 0.22f, FromBehind = 0.16f;

    private double _lastGoal = double.MinValue;

    protected override void FirstFrame()
    {
        if (Node.Get<Cloth>()?.Solver is { } solver) solver.Collided += Goal;
    }

    /// <summary>The ball touches the net many times; that is one goal.</summary>
    private void Goal(ClothSolver solver, IReadOnlyList<ClothContact> contacts)
    {
        bool again = Time.GameTime - _lastGoal < 1;
        _lastGoal = Time.GameTime;
        if (!again && !MatchFigure.PlayerKeeps) StadiumView.Current?.Cheer();
    }

    protected override void LateUpdate()
    {
        float alpha = StadiumView.Scene() is { } c && c.Node.Position.Z < Metres.GoalLine ? FromBehind : Veil.IsShown ? Aiming : Usual;
        var m = Node.Need<MeshRenderer>().Material;
        if (m.Alpha != alpha) m.Alpha = alpha;
    }
}
