namespace DuridaRuvir;

/// <summary>The coin behind the toss: it waits in the air, flies as long as it whirrs, and lies where it fell.</summary>
public sealed class TossCoin : Component
{
    private const float FlightSecs = 1.1f, Height = 5;
    private const int HalfTurns = 8;

    private Node? coin;
    private Vector3 place;
    private Quaternion turn;
    private double start;
    private Action? landed;

    /// <summary>The side that lies up.</summary>
    public bool Heads { get; private set; } = true;

    /// <summary>In the air before the call, or on the grass with that side up.</summary>
    public void Show(bool? landedHeads)
    {
        Take(NationStage.Show(landedHeads is null ? "toss" : "landed"));
        // On the grass it was laid with tails up.
        if (coin.Exists() && landedHeads == true) coin.LocalRotation = turn * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI);
    }

    private void Take(Node? stage)
    {
        if (coin.Exists()) (coin.LocalPosition, coin.LocalRotation) = (place, turn);
        coin = stage?.Find("Coin");
        if (coin.Exists()) (place, turn) = (coin.LocalPosition, coin.LocalRotation);
    }

    public void Flip(bool heads, Action then)
    {
        (Heads, landed, start) = (heads, then, Time.RealTime);
    }

    public void Stop() => landed = null;

    protected override void Update()
    {
        if (landed is not { } then) return;
        float t = (float)(Time.RealTime - start) / FlightSecs;
        if (t >= 1)
        {
            landed = null;
            then();
            return;
        }
        if (!coin.Exists()) return;
        coin.LocalPosition = place + new Vector3(0, Height * 4 * t * (1 - t), 0);
        coin.LocalRotation = Turned((HalfTurns + (Heads ? 0 : 1)) * t);
    }

    /// <summary>By so many half turns over its edge.</summary>
    private Quaternion Turned(float halfTurns) => turn * Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI * halfTurns);
}
