namespace DuridaRuvir;

/// <summary>
/// The ball. A kick flies a closed path that meets its target after its flight time; contacts with players, posts and net turn it and are
/// told to the one observer, as is the crossing of a goal line. Only in the net does the physics engine take it over.
/// </summary>
public sealed partial class Ball : Component
{
    /// <summary>What the current mode's controller learns of a kick.</summary>
    public interface Observer2
    {
        void OnPassedGoalLine1();
        void OnPassedGoalLine2();
        void OnCollidedWithStriker();
        void OnCollidedWithGoalNet();
        void OnCollidedWithGoalPole();
        void OnCollidedWithKeeper();
    }

    public enum State { InHand = 0, Pitching = 1, PreStrikeFrame = 2, PostStrikeFrame = 3 }

    public const float gravityAcc = 49.03f;
    private const float SLIDING_BOUNCE_TIME = 0.1f, EQUILIBRIUM_VEL_MAG = 0.05f, ON_BOUNCE_SWING_SCALE = 0, Never = 999;

    public Observer2? observer2;
    public Collider collider = null!;
    public RigidBody rigidBody = null!;
    /// <summary>Through these the net feels the ball.</summary>
    public ClothCollider netCollider = null!;
    public ClothRigidBody netBody = null!;
    public Rotate compRotate = null!;
    public Node goBallShadow = null!;
    public float[] eqShadowAlpha = [1, -0.3f, 0, 0, 0.35f, 1];
    public float pitchBounce = 0.2f, pitchSlowness = 0.99f, retardation = 0.5f;
    public float bounceSndSpeedYMin = 2, bounceSndSpeedYMax = 40, bounceSndVolMin = 0.1f, bounceSndVolMax = 1;

    private State state;
    private Material matShadow = null!;
    private Vector3 initPos;
    private Quaternion initRot;
    private Vector3 toPos;
    private float flightTime;

    // The current piece of the flight: from pos0 with vel0 at iTime 0, on the ground at t1.
    private Vector3 pos0, vel0;
    private Vector2 swingAcc;
    private float iTime, iTimeTotal, t1;
    /// <summary>Seconds that the last move took.</summary>
    private float step;
    private bool sliding, equilibrium = true;

    protected override void Wake()
    {
        matShadow = goBallShadow.Need<Renderer>().Material;
        initPos = Node.Position;
        initRot = Node.Rotation;
        colMask = Layers.Mask("GoalPoles", "GoalNet");
        colMaskOnlyStriker = Layers.Mask("Striker");
        colMaskOnlyKeeper = Layers.Mask("Keeper");
        (layerKeeper, layerStriker, layerNet, layerPoles) =
            (Layers.Get("Keeper"), Layers.Get("Striker"), Layers.Get("GoalNet"), Layers.Get("GoalPoles"));
    }

    public bool IsInHand() => state == State.InHand;
    public State GetState() => state;
    public float FlightTime => flightTime;
    public void GetPosition(out Vector3 pos) => pos = Node.Position;
    public void GetVelocity(out Vector3 vel) => vel = VelocityNow();
    public void SetVelocity(Vector3 vel) => SetMotion(Node.Position, vel);

    private Vector3 VelocityNow() => new(vel0.X + swingAcc.X * iTime, vel0.Y + (swingAcc.Y - gravityAcc) * iTime, vel0.Z);

    // ---- a kick

    public void SetKickParams(Vector3 aToPos, Vector2 aSwingAcc, float aFlightTime) =>
        (toPos, swingAcc, flightTime) = (aToPos, aSwingAcc, aFlightTime);

    public void BallReleased()
    {
        compRotate.OnBallReleased();
        state = State.Pitching;
    }

    /// <summary>Starts the path that is exactly at the target after the flight time.</summary>
    public void BallPhysicsInitSoccer()
    {
        sliding = equilibrium = turned = false;
        iTime = iTimeTotal = 0;
        var p = pos0 = prevLoc = Node.Position;
        vel0 = WayTo(toPos, p, flightTime);
        t1 = Never;
        goBallShadow.SetActive(true);
    }

    /// <summary>The speed with which it leaves to be there after so long, gravity and swing considered.</summary>
    private Vector3 WayTo(Vector3 to, Vector3 from, float t)
    {
        float half = 0.5f * t * t;
        return new Vector3((to.X - from.X - half * swingAcc.X) / t, (to.Y - from.Y - half * (swingAcc.Y - gravityAcc)) / t,
            (to.Z - from.Z) / t);
    }

    protected override void Update()
    {
        if (rigidBody.Simulated) MoveShadow();
        else BallPhysicsUpdate(Time.DeltaTime);
    }

    public void BallPhysicsUpdate(float dt)
    {
        if (state == State.InHand || equilibrium) return;
        // A ball that is saved waits for the hands: on a slow display one frame would take it past them and over the line.
        if (Globals.keeper.IsSaveAnimActive() && !turned) dt = Math.Clamp(Globals.keeper.GetKeepFrameTime() - iTimeTotal, 0, dt);
        step = dt;
        iTime += dt;
        iTimeTotal += dt;
        if (sliding)
        {
            float s = MathF.Sqrt(vel0.X * vel0.X + vel0.Z * vel0.Z);
            if (s < EQUILIBRIUM_VEL_MAG) { equilibrium = true; return; }
            float keep = Math.Max(0, 1 - retardation * dt / s);
            vel0 = new Vector3(vel0.X * keep, 0, vel0.Z * keep);
            pos0 = new Vector3(pos0.X + vel0.X * dt, Radius, pos0.Z + vel0.Z * dt);
            SetLocation(pos0, true);
            return;
        }
        if (iTime >= t1) Bounce();
        SetLocation(sliding ? pos0 : At(iTime), true);
    }

    private static float Radius => Globals.inst.ballRad;

    private Vector3 At(float t) => new(
        pos0.X + vel0.X * t + 0.5f * swingAcc.X * t * t,
        pos0.Y + vel0.Y * t + 0.5f * (swingAcc.Y - gravityAcc) * t * t,
        pos0.Z + vel0.Z * t);

    /// <summary>Where the ball next meets the ground, and how it leaves it.</summary>
    public void GetBouncePosAndVel(out Vector3 pos, out Vector3 vel)
    {
        vel = new Vector3((vel0.X + swingAcc.X * t1) * pitchSlowness, -pitchBounce * (vel0.Y + (swingAcc.Y - gravityAcc) * t1),
            vel0.Z * pitchSlowness);
        pos = At(t1);
    }

    private void Bounce()
    {
        iTime -= t1;
        GetBouncePosAndVel(out var bounce, out var rebound);
        (pos0, vel0) = (bounce, rebound);
        swingAcc *= ON_BOUNCE_SWING_SCALE;
        t1 = TimeToGround();
        NotePiece();
        if (t1 < SLIDING_BOUNCE_TIME)
        {
            sliding = true;
            vel0.Y = 0;
            // Men run to where a ball that was hit will be: it rolls for the rest of the frame, too.
            if (DidHitBatOrBody()) pos0 += vel0 * iTime;
        }
        float v = Math.Abs(rebound.Y);
        if (v >= bounceSndSpeedYMin)
            SoundList.PlaySoundVariation(0f, "Bounce",
                Math.Clamp(bounceSndVolMin + (v - bounceSndSpeedYMin) / (bounceSndSpeedYMax - bounceSndSpeedYMin)
                * (bounceSndVolMax - bounceSndVolMin), bounceSndVolMin, bounceSndVolMax));
    }

    private float TimeToGround()
    {
        float g = gravityAcc - swingAcc.Y;
        return (vel0.Y + MathF.Sqrt(Math.Max(0, 2 * g * (pos0.Y - Radius) + vel0.Y * vel0.Y))) / g;
    }

    private void SetMotion(Vector3 pos, Vector3 vel)
    {
        swingAcc = Vector2.Zero;
        (pos0, vel0) = (pos, vel);
        t1 = TimeToGround();
        iTime = 0;
        sliding = false;
    }

    private void SetLocation(Vector3 to, bool checkCollision)
    {
        if (to.Y < Radius) to.Y = 1.01f * Radius;
        Node.Position = to;
        MoveShadow();
        bCollisionDetectionPending = checkCollision;
    }

    private void MoveShadow()
    {
        var p = Node.Position;
        goBallShadow.Position = new Vector3(p.X, 0.02f, p.Z);
        matShadow.Alpha = Util.ComputeLinearPlusExpo(eqShadowAlpha, (p.Y - initPos.Y) / initPos.Y);
    }

    // ---- before, between and after kicks

    public void Reset()
    {
        Enabled = true;
        state = State.InHand;
        Node.SetActive(true);
        goBallShadow.SetActive(true);
        bCollisionDetectionPending = CrossedInsideGoal = false;
        ForgetContacts();
    }

    public void SetInitialTM()
    {
        Node.Rotation = initRot;
        Node.Position = initPos;
        MoveShadow();
    }

    public void PrepareForCutScene()
    {
        Enabled = false;
        goBallShadow.SetActive(false);
        bCollisionDetectionPending = false;
    }

    public void ResetAfterCutscene() => Enabled = true;

    public void Hide()
    {
        Node.SetActive(false);
        goBallShadow.SetActive(false);
    }

    /// <summary>Hands the ball to the physics engine as it is: place, speed and spin.</summary>
    public void UsePhysics()
    {
        compRotate.Enabled = false;
        SetColliders(true);
        rigidBody.Velocity = VelocityNow();
        rigidBody.AngularVelocity = compRotate.GetAngularVel();
        rigidBody.Simulated = true;
    }

    public void ResetPhysics()
    {
        rigidBody.Simulated = false;
        compRotate.Enabled = true;
        SetColliders(false);
    }

    private void SetColliders(bool on)
    {
        collider.Enabled = netCollider.Enabled = netBody.Enabled = on;
        if (Globals.inst.floorCollider is { } floor) floor.Enabled = on;
    }

    public void OnCollidedWithObiNet() => observer2?.OnCollidedWithGoalNet();
}
