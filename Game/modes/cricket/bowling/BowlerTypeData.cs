namespace DuridaRuvir;

/// <summary>One arm of a bowler: where he starts, the clip of his run with its moments, and the balls he has.</summary>
public sealed class BowlerTypeData
{
    public const int BitMask_WIDE = 1;

    public eBowlerType type;
    public Node transInit = null!;
    /// <summary>Of the clip, thirty a second.</summary>
    public float frameRelease, frameFootStep01, frameFootStep02, frameKneeUp = 3;
    public Clip clip = null!;
    public short animIndx;
    public Vector3 ballReleaseLoc;
    /// <summary>By <see cref="eDeliverySetType"/>.</summary>
    public List<List<AutoBallData>> iBallArr = [[], [], []];

    /// <param name="filter">1 for no wide, 2 for a wide.</param>
    public AutoBallData GetBallData(int set, int filter) => default;
}
