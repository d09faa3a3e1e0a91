namespace DuridaRuvir;

public enum TweenStyle { Once, PingPong, Loop }
public enum Ease { Linear, In, Out, InOut, OutCubic, InCubic, OutBack, Sine }

/// <summary>
/// Moves one value of its node between two ends. Runs on real time (screens open while game time stands still), ends on the exact
/// value and then disables itself. Plays forwards and backwards from wherever it stands.
/// </summary>
public abstract class Tween : Component
{
    private double _clock;
    private double _delayLeft;
    private int _direction = 1;

    protected Tween() => Enabled = false;

    public float Duration { get; set; } = 0.2f;
    public float Delay { get; set; }
    public TweenStyle Style { get; set; }
    public Ease Ease { get; set; } = Ease.Linear;
    /// <summary>Runs on game time instead: stands still with it.</summary>
    public bool OnGameTime { get; set; }
    /// <summary>Starts forwards when the node is first active.</summary>
    public bool PlayOnWake { get; set; }
    /// <summary>One action; setting another replaces it. Called after the end value was applied; may set the next one.</summary>
    public Action? Finished { get; set; }

    public bool IsPlaying => Enabled;
    public bool IsForwards => _direction > 0;

    /// <summary>0 at the start value, 1 at the end value; setting it applies the value.</summary>
    public float Factor
    {
        get => (float)_clock;
        set { _clock = Math.Clamp(value, 0f, 1f); Apply(Curve((float)_clock)); }
    }

    public void Play(bool forwards = true)
    {
        _direction = forwards ? 1 : -1;
        _delayLeft = Delay;
        Enabled = true;
        Apply(Curve((float)_clock));
    }

    public void PlayForwards() => Play(true);
    public void PlayBackwards() => Play(false);
    /// <summary>To the start value, then forwards.</summary>
    public void Restart() { _clock = 0; Play(true); }
    /// <summary>Stops where it is; the completion action is not called.</summary>
    public void Halt() => Enabled = false;
    public void ToStart() { Enabled = false; Factor = 0; }
    public void ToEnd() { Enabled = false; Factor = 1; }

    /// <summary>Applies the value at a factor of 0 to 1; exact at both ends.</summary>
    protected abstract void Apply(float factor);

    protected internal override void Wake()
    {
        if (PlayOnWake) Restart();
    }

    protected internal override void Update()
    {
        double dt = OnGameTime ? Time.DeltaTime : Time.UnscaledDeltaTime;
        if (_delayLeft > 0)
        {
            _delayLeft -= dt;
            if (_delayLeft > 0) return;
            dt = -_delayLeft;
        }
        _clock += _direction * (Duration <= 0 ? 1 : dt / Duration);
        bool past = _direction > 0 ? _clock >= 1 : _clock <= 0;
        if (past && Style != TweenStyle.Once && Duration > 0)
        {
            if (Style == TweenStyle.Loop) _clock -= Math.Floor(_clock);
            else
            {
                // Reflect what went past the end, so that the swing keeps its period at any frame rate.
                double turns = Math.Abs(_clock) % 2;
                (_clock, _direction) = turns > 1 ? (2 - turns, -1) : (turns, 1);
            }
            past = false;
        }
        if (past)
        {
            _clock = _direction > 0 ? 1 : 0;
            Apply((float)_clock);
            Enabled = false;
            Finished?.Invoke();
            return;
        }
        Apply(Curve((float)_clock));
    }

    private float Curve(float t) => Curve(Ease, t);

    /// <summary>How far along it is after a part of the time, both 0 to 1. Some go a little over on the way.</summary>
    public static float Curve(Ease ease, float t) => t is <= 0f or >= 1f ? Math.Clamp(t, 0f, 1f) : ease switch
    {
        Ease.In => t * t,
        Ease.Out => 1 - (1 - t) * (1 - t),
        Ease.InOut => t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t),
        Ease.InCubic => t * t * t,
        Ease.OutCubic => 1 - (1 - t) * (1 - t) * (1 - t),
        Ease.OutBack => 1 + 2.70158f * MathF.Pow(t - 1, 3) + 1.70158f * MathF.Pow(t - 1, 2),
        Ease.Sine => 0.5f - 0.5f * MathF.Cos(MathF.PI * t),
        _ => t,
    };
}

public sealed class TweenPosition : Tween
{
    public Vector3 From { get; set; }
    public Vector3 To { get; set; }
    protected override void Apply(float f) => Node.LocalPosition = f >= 1 ? To : From + (To - From) * f;
}

public sealed class TweenScale : Tween
{
    public Vector3 From { get; set; } = Vector3.One;
    public Vector3 To { get; set; } = Vector3.One;
    protected override void Apply(float f) => Node.LocalScale = f >= 1 ? To : From + (To - From) * f;
}

/// <summary>Degrees.</summary>
public sealed class TweenRotation : Tween
{
    public Vector3 From { get; set; }
    public Vector3 To { get; set; }
    protected override void Apply(float f) => Node.LocalEuler = f >= 1 ? To : From + (To - From) * f;
}

/// <summary>Of the panel or widget on the same node.</summary>
public sealed class TweenAlpha : Tween
{
    public float From { get; set; } = 1;
    public float To { get; set; } = 1;
    protected override void Apply(float f)
    {
        float a = f >= 1 ? To : From + (To - From) * f;
        if (Node.Get<Panel>() is { } p) p.Alpha = a;
        else if (Node.Get<Widget>() is { } w) w.Alpha = a;
    }
}
