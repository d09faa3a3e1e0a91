namespace DuridaRuvir;

/// <summary>The loading bar. A ball rolls along it, to the foot that waits at its end.</summary>
public sealed class SplashBar : Component
{
    private const float BallRadius = 0.55f;
    /// <summary>Half of the ball at the bar's height, on the canvas.</summary>
    private const float HalfBall = 28;
    private const int Steps = 7;
    private const float SecsInHurry = 0.25f;

    private float from, seconds;
    private double start;
    private Vector3 foot;
    private Node? shadow;

    public ProgressBar Bar { get; set; } = null!;
    /// <summary>The way that still lies before the ball.</summary>
    public Box Rest { get; set; } = null!;
    /// <summary>The ball of the picture, where it lies at the foot.</summary>
    public Node? Ball
    {
        get;
        set
        {
            field = value;
            if (value is not null) (foot, shadow) = (value.LocalPosition, value.Parent?.Find("Spot"));
            Place();
        }
    }

    /// <summary>Its lamps go on with the bar.</summary>
    public Node? Stadium { get; set; }
    private float lit = -1;

    /// <summary>For those who know the game: it is close behind the loading, and only the ball at the foot is heard.</summary>
    public bool Hurries { get; set; }

    /// <summary>0 to 1, as shown.</summary>
    public float Value => Bar.Value;
    public float Target { get; private set; }

    public void MoveTo(float target, float seconds)
    {
        if (target == Target && seconds > 0) return;
        if (Hurries) seconds = Math.Min(seconds, SecsInHurry);
        (from, Target, this.seconds, start) = (Value, target, seconds, Time.RealTime);
        if (seconds <= 0) Bar.Value = target;
        Place();
    }

    protected override void Update()
    {
        if (Value == Target) return;
        float passed = seconds <= 0 ? 1 : (float)Math.Min(1, (Time.RealTime - start) / seconds);
        int before = (int)(Steps * Value);
        Bar.Value = passed >= 1 ? Target : from + (Target - from) * passed;
        int now = (int)(Steps * Value);
        // Wood, a note higher each time; the last is the ball at the foot.
        if (now > before && (!Hurries || now == Steps)) SoundList.PlaySoundStep("ArrowStop", now);
        Place();
    }

    /// <summary>At once: the picture goes, and a stadium out of sight hears of no lamps.</summary>
    public void Finish()
    {
        MoveTo(1, 0);
        LateUpdate();
    }

    protected override void LateUpdate()
    {
        if (lit == Value) return;
        lit = Value;
        Stadium.OrNull()?.Broadcast("LightLamps", Value);
    }

    // The ball rolls ahead of the bar. The camera sees x = 0 in its middle, so a place on the way is a share of the foot's own.
    private void Place()
    {
        float left = Bar.Width * (1 - Value);
        Rest.Width = Math.Max(0, left - 2 * HalfBall);
        if (Ball.OrNull() is not { } ball) return;
        float end = Node.LocalPosition.X + Bar.Width + HalfBall - 640, here = end - left;
        float x = foot.X * here / end;
        ball.LocalPosition = foot with { X = x };
        shadow?.LocalPosition = shadow.LocalPosition with { X = x };
        ball.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, (foot.X - x) / BallRadius);
    }
}
