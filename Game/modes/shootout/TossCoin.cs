namespace DuridaRuvir;

/// <summary>
/// The coin behind the toss: it waits in the air, flies as long as it whirrs, falls on the grass and rocks until it lies.
/// </summary>
public sealed class TossCoin : Component
{
    private const float FlightSecs = 1.1f, Height = 3, FallSecs = 0.55f, FallHeight = 4;
    /// <summary>The part of the fall after which it touches the grass.</summary>
    private const float Touch = 0.3f;
    private const int HalfTurns = 8;

    private Node? coin;
    private Vector3 place;
    private Quaternion turn, lies;
    private double start, fell = double.MinValue;
    private Action? decided, touched;

    /// <summary>On which side it will fall.</summary>
    private bool fallsHeads;

    /// <summary>Still: in the air before the call, or on the grass with that side up.</summary>
    public void Show(bool? landedHeads)
    {
        (decided, touched, fell) = (null, null, double.MinValue);
        Stand(landedHeads);
    }

    private void Stand(bool? landedHeads)
    {
        Take(NationStage.Show(landedHeads is null ? "toss" : "landed"));
        // On the grass it was laid with tails up.
        lies = landedHeads == true ? turn * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI) : turn;
        if (coin.Exists()) coin.LocalRotation = lies;
    }

    private void Take(Node? stage)
    {
        if (coin.Exists()) (coin.LocalPosition, coin.LocalRotation) = (place, turn);
        coin = stage?.Find("Coin");
        if (coin.Exists()) (place, turn) = (coin.LocalPosition, coin.LocalRotation);
    }

    /// <param name="atEnd">Once it has flown; it is still to fall.</param>
    /// <param name="atTouch">In the picture in which it touches the grass.</param>
    public void Flip(bool heads, Action atEnd, Action atTouch) =>
        (fallsHeads, decided, touched, start) = (heads, atEnd, atTouch, Time.RealTime);

    protected override void Update()
    {
        if (decided is { } then)
        {
            float t = (float)(Time.RealTime - start) / FlightSecs;
            if (t < 1)
            {
                if (!coin.Exists()) return;
                coin.LocalPosition = place + new Vector3(0, Height * 4 * t * (1 - t), 0);
                coin.LocalRotation = Turned((HalfTurns + (fallsHeads ? 0 : 1)) * t);
                return;
            }
            (decided, fell) = (null, Time.RealTime);
            then();
            Stand(fallsHeads);
        }
        if (fell < 0) return;
        float fallen = (float)(Time.RealTime - fell) / FallSecs;
        if (coin.Exists()) Fall(fallen);
        if (fallen < Touch || touched is not { } touch) return;
        touched = null;
        touch();
    }

    /// <summary>Down on the grass, once up again, and still.</summary>
    private void Fall(float t)
    {
        if (t >= 1) (t, fell) = (1, double.MinValue);
        float high = t < Touch ? 1 - t * t / (Touch * Touch) : Math.Max(0, 0.9f * (t - Touch) * (0.7f - t));
        coin!.LocalPosition = place + new Vector3(0, FallHeight * high, 0);
        coin.LocalRotation = lies * Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.6f * (1 - t) * (1 - t) * MathF.Sin(18 * t));
    }

    /// <summary>By so many half turns over its edge.</summary>
    private Quaternion Turned(float halfTurns) => turn * Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI * halfTurns);
}
