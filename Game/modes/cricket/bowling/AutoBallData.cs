namespace DuridaRuvir;

/// <summary>A kind of ball that a bowler has, and the one that was drawn from it last.</summary>
public struct AutoBallData
{
    /// <summary>Percent by region.</summary>
    public int probMiddle, probEdge, probCorner, probBall;
    /// <summary>0 to 8; -1 for any.</summary>
    public int swingDir;
    public float swingMin, swingMax, speedMin, speedMax;
    /// <summary>See <see cref="BowlerTypeData.BitMask_WIDE"/>.</summary>
    public int bfAttributes;
    /// <summary>Drawn: cell and swing, and where the two arrows stop.</summary>
    public int iCell, iSwing;
    public float swingMag, speedMag;

    /// <summary>Draws a ball.</summary>
    public void Update(IReadOnlyDictionary<ePitchRegions, List<int>> cells) { }

    public void FromJson(Json jn) { }
    public Json SetJsonNode(Json jn, string key) => jn;
}
