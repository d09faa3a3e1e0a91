namespace DuridaRuvir;

/// <summary>
/// The coin behind the toss: it waits in the air, flies as long as it whirrs, falls on the grass and rocks until it lies.
/// </summary>
public sealed class TossCoin : Component
{
    private const float FlightSecs = 1.1f, Height = 3, FallSecs = 0.55f, FallHeight = 4;
    private const int HalfTurns = 8;

    private Node? coin;
    private Vector3 place;
    private Quaternion turn, lies;
    private double start, fell = double.MinValue;
    private Action? landed;

    /// <summary>On which side it will fall.</summary>
    private bool fallsHeads;

    /// <summary>In the air before the call, or on the grass with that side up.</summary>
    public void Show(bool? landedHeads)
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

    public void Flip(bool heads, Action then)
    {
        (fallsHeads, landed, start) = (heads, then, Time.RealTime);
    }

    public void Stop() => (landed, fell) = (null, double.MinValue);

    protected override void Update()
    {
        if (landed is { } then)
        {
            float t = (float)(Time.RealTime - start) / FlightSecs;
            if (t < 1)
            {
                if (!coin.Exists()) return;
                coin.LocalPosition = place + new Vector3(0, Height * 4 * t * (1 - t), 0);
                coin.LocalRotation = Turned((HalfTurns + (fallsHeads ? 0 : 1)) * t);
                return;
            }
            (landed, fell) = (null, Time.RealTime);
            then();
        }
        if (fell > 0 && coin.Exists()) Fall((float)(Time.RealTime - fell) / FallSecs);
    }

    /// <summary>Down on the grass, once up again, and still.</summary>
    private void Fall(float t)
    {
        if (t >= 1) (t, fell) = (1, double.MinValue);
        float high = t < 0.3f ? 1 - t * t / 0.09f : Math.Max(0, 0.9f * (t - 0.3f) * (0.7f - t));
        coin!.LocalPosition = place + new Vector3(0, FallHeight * high, 0);
        coin.LocalRotation = lies * Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.6f * (1 - t) * (1 - t) * MathF.Sin(18 * t));
    }

    /// <summary>By so many half turns over its edge.</summary>
    private Quaternion Turned(float halfTurns) => turn * Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI * halfTurns);
}
