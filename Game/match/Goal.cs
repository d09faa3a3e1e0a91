/*
 * Runs the goal net through a cycle of settling, sleep and waking. Reset starts a kick: it
 * restores the saved shape and halts the cloth, or lets it run if no shape is saved yet.
 * LateUpdate watches a running net and, once it is at rest, saves its shape the first time and
 * halts it. OnBallCrossedGoalLine wakes the net and passes the ball to physics, after which
 * OnContacts tells the ball when the cloth was touched. With bUsePhysicsGoalNet off, a plain
 * collider takes the place of the cloth.
 */
namespace DuridaRuvir;

/// <summary>
/// A goal and its net of cloth. The net sleeps in a saved shape while nothing touches it, so that every kick starts alike and costs
/// nothing; it wakes when the ball crosses the line, and then the physics engine has the ball.
/// </summary>
public sealed class Goal : Component
{
    /// <summary>
    /// Reset means the cloth runs and may fall asleep, Sleeping that its updater is halted.
    /// Activated means it was woken for the ball and stays awake until the next Reset.
    /// </summary>
    public enum GoalNetState { Reset = 0, Sleeping = 1, Activated = 2 }

    public bool bUsePhysicsGoalNet = true, bSleepNetOptimization = true;
    public Node goNet = null!, goGoalPoles = null!;
    /// <summary>The anchors of the net, and where they are drawn to once it hangs.</summary>
    public Node? goCornerL, goCornerR, goCenter, goCornerLStretch, goCornerRStretch, goCenterStretch;
    /// <summary>Stands in for the cloth when that is off.</summary>
    public Collider? collider;

    private const float ContactDistance = 0.01f, LongestWaitForNet = 10;

    private GoalNetState state;
    /// <summary>
    /// The setting as it was at the last Reset, so that the next one can tell whether the cloth was
    /// in use.
    /// </summary>
    private bool _bUsingPhysicsGoalNet = true;
    private ClothUpdater netUpdater = null!;
    private ClothSolver netSolver = null!;
    private Cloth netCloth = null!;
    private ClothRenderer netClothRen = null!;
    private List<ClothAttachment> netAttachments = null!;
    private int lastSleepFrame = -1;
    /// <summary>
    /// Filled the first time the net settles and not replaced later, so that each kick starts from
    /// the same shape.
    /// </summary>
    private readonly List<Vector4> savedPositionsSettled = [];

    public GoalNetState State => state;

    protected override void Wake()
    {
        netUpdater = Node.Need<ClothUpdater>();
        netSolver = Node.Need<ClothSolver>();
        netCloth = goNet.Need<Cloth>();
        netClothRen = goNet.Need<ClothRenderer>();
        netAttachments = goNet.GetAllBelow<ClothAttachment>(includeInactive: true);
    }

    protected override void FirstFrame()
    {
        netSolver.Collided += OnContacts;
        // The anchors move only after the attachments are bound. Moved earlier, they would be
        // bound in the stretched place and pull on nothing.
        TimerService.Get()?.DelayedCall_ChkFunc(() => netAttachments.TrueForAll(static a => a.IsBound), CornerStretch, LongestWaitForNet);
    }

    private void CornerStretch()
    {
        Move(goCornerL, goCornerLStretch);
        Move(goCornerR, goCornerRStretch);
        Move(goCenter, goCenterStretch);

        static void Move(Node? anchor, Node? to) { if (anchor.Exists() && to.Exists()) anchor.Position = to.Position; }
    }

    // ---- sleep

    protected override void LateUpdate()
    {
        // Before the first solver step the particles have not moved yet and would pass for a net
        // at rest.
        if (!bUsePhysicsGoalNet || !bSleepNetOptimization || !goNet.ActiveInTree || state != GoalNetState.Reset || netUpdater.Halted
            || netSolver.StepCount < 1) return;
        // The net must be at rest in two frames running. At rest in frame 100, it only notes 100;
        // at rest again in 101, it sleeps. If 101 shows movement, the count starts anew at the
        // next quiet frame.
        if (Time.FrameCount == lastSleepFrame || !CheckIfNetParticlesAreAsleep()) return;
        int before = lastSleepFrame;
        lastSleepFrame = Time.FrameCount;
        if (before != lastSleepFrame - 1) return;
        if (savedPositionsSettled.Count == 0) savedPositionsSettled.AddRange(netSolver.Positions);
        PutNetToSleep();
    }

    public void PutNetToSleep()
    {
        state = GoalNetState.Sleeping;
        netUpdater.Halted = true;
    }

    public void ActivateSleepingNet()
    {
        state = GoalNetState.Activated;
        netUpdater.Halted = false;
    }

    private bool CheckIfNetParticlesAreAsleep()
    {
        // Compares kinetic energy per unit of mass, half the squared speed: a speed of 0.1 counts
        // as 0.005. A single particle above the threshold keeps the whole net awake.
        float threshold = netSolver.SleepThreshold;
        foreach (var v in netSolver.Velocities)
            if (0.5f * (v.X * v.X + v.Y * v.Y + v.Z * v.Z) > threshold) return false;
        return true;
    }

    private bool RestoreNetState()
    {
        // False tells Reset that there is nothing to restore, and the net must settle by itself.
        if (netCloth.SolverIndices.Length == 0 || savedPositionsSettled.Count == 0) return false;
        for (int i = 0; i < netCloth.SolverIndices.Length; i++)
        {
            // Current, previous and drawn positions get the same value and the speeds become zero,
            // so no movement of the last kick is left over.
            netSolver.RenderablePositions[i] = netSolver.PrevPositions[i] = netSolver.Positions[i] = savedPositionsSettled[i];
            netSolver.Velocities[i] = netSolver.AngularVelocities[i] = default;
        }
        return true;
    }

    // ---- a kick

    public void Reset()
    {
        state = GoalNetState.Reset;
        if (!bUsePhysicsGoalNet)
        {
            // The cloth needs clearing only when it has just been switched off. If it was off at
            // the last Reset too, it has not moved since.
            if (_bUsingPhysicsGoalNet)
            {
                netCloth.ResetParticles();
                netClothRen.Rebuild();
            }
            PutNetToSleep();
        }
        else if (bSleepNetOptimization && RestoreNetState())
        {
            // The restored shape is rebuilt for display before the updater is halted.
            netClothRen.Rebuild();
            PutNetToSleep();
        }
        else netUpdater.Halted = false;
        // Must follow the branches above, which still need the old value.
        _bUsingPhysicsGoalNet = bUsePhysicsGoalNet;
        // Exactly one of cloth and collider stops the ball.
        if (collider.Exists()) collider.Node.SetActive(!bUsePhysicsGoalNet);
        InPlay.Ball.ResetPhysics();
    }

    public void OnBallCrossedGoalLine()
    {
        if (!bUsePhysicsGoalNet) return;
        // A net that is still settling runs already. A sleeping one is woken before the ball is
        // given to physics, so that it can give way.
        if (state == GoalNetState.Sleeping) ActivateSleepingNet();
        InPlay.Ball.UsePhysics();
    }

    private void OnContacts(ClothSolver solver, IReadOnlyList<ClothContact> contacts)
    {
        if (Globals.ball is not { } ball) return;
        for (int i = 0; i < contacts.Count; i++)
        {
            // Contacts may be reported before anything touches: one at 0.03 is passed over, one at
            // 0.004 counts.
            if (contacts[i].Distance >= ContactDistance || contacts[i].Owner is null) continue;
            ball.OnCollidedWithObiNet();
            // One touch is enough: the ball is told at most once for each report of the solver.
            return;
        }
    }
}
