namespace DuridaRuvir;

/// <summary>
/// Fades the net where it would fight the cells or hide the ball: while a player aims, until the ball strikes it, and for a camera that
/// looks through it. When the ball comes into it on the player's account, the crowd jumps.
/// </summary>
internal sealed class NetView : Component
{
    private const float Usual = 0.5f, Aiming = 0.22f, Flight = 0.24f, Hit = 0.6f, HitSecs = 1.5f, FromBehind = 0.16f;

    private double _lastGoal = double.MinValue;
    /// <summary>The ball of this kick is in it, or was.</summary>
    private bool _hit;

    protected override void FirstFrame()
    {
        if (Node.Get<Cloth>()?.Solver is { } solver) solver.Collided += Goal;
    }

    /// <summary>The ball touches the net many times; that is one goal.</summary>
    private void Goal(ClothSolver solver, IReadOnlyList<ClothContact> contacts)
    {
        bool again = Time.GameTime - _lastGoal < 1;
        (_lastGoal, _hit) = (Time.GameTime, true);
        if (!again && !MatchFigure.PlayerKeeps) StadiumView.Current?.Cheer();
    }

    protected override void LateUpdate()
    {
        bool waits = MatchFigure.StrikerWaits;
        _hit &= !waits;
        // A white ball is small before white cords; where it strikes them they light up.
        float alpha = StadiumView.Scene() is { } c && c.Node.Position.Z < Metres.GoalLine ? FromBehind : Veil.IsShown ? Aiming
            : waits ? Usual : !_hit ? Flight : Time.GameTime - _lastGoal < HitSecs ? Hit : Usual;
        var m = Node.Need<MeshRenderer>().Material;
        if (m.Alpha != alpha) m.Alpha = alpha;
    }
}
