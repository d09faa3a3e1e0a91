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

    private readonly List<int> tmpLstInt = new(8), tmpLstInt2 = new(8);

    /// <param name="filter">1 for no wide, 2 for a wide.</param>
    public AutoBallData GetBallData(int set, int filter)
    {
        tmpLstInt.Clear();
        tmpLstInt2.Clear();
        if (filter is 1 or 2)
            for (int s = 0; s < iBallArr.Count; s++)
                for (int i = 0; i < iBallArr[s].Count; i++)
                    if ((filter == 2 || s == set) && IsWide(iBallArr[s][i]) == (filter == 2))
                    {
                        tmpLstInt.Add(s);
                        tmpLstInt2.Add(i);
                    }
        if (tmpLstInt.Count > 0)
        {
            int k = Rng.Range(0, tmpLstInt.Count);
            return iBallArr[tmpLstInt[k]][tmpLstInt2[k]];
        }
        var balls = iBallArr[set];
        return balls.Count == 0 ? AutoBallData.Straight : balls[(int)(Rng.Value * (balls.Count - 1))];
    }

    private static bool IsWide(in AutoBallData ball) => (ball.bfAttributes & BitMask_WIDE) != 0;
}
