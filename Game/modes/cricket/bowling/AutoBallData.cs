namespace DuridaRuvir;

/// <summary>A kind of ball that a bowler has, and the one that was drawn from it last.</summary>
public struct AutoBallData
{
    /// <summary>For a bowler without any of the kind that is wanted: at the stumps, and not fast.</summary>
    public static readonly AutoBallData Straight = new() { probMiddle = 100, swingDir = 3, speedMin = 0.3f, speedMax = 0.3f };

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

    /// <summary>The first nine, as the settings list them.</summary>
    public static AutoBallData Of(Json row) => new()
    {
        probMiddle = row[0].AsInt, probEdge = row[1].AsInt, probCorner = row[2].AsInt, probBall = row[3].AsInt, swingDir = row[4].AsInt,
        swingMin = row[5].AsFloat, swingMax = row[6].AsFloat, speedMin = row[7].AsFloat, speedMax = row[8].AsFloat
    };

    /// <summary>Draws a ball.</summary>
    public void Update(IReadOnlyDictionary<ePitchRegions, List<int>> cells)
    {
        int r = Rng.Range(0, 100);
        var region = r <= probMiddle ? ePitchRegions.Middle
            : r <= probMiddle + probEdge ? ePitchRegions.Edges
            : r <= probMiddle + probEdge + probCorner ? ePitchRegions.Corners : ePitchRegions.Ball;
        iCell = cells[region].PickRandom();
        iSwing = swingDir == -1 ? Rng.Range(0, 9) : swingDir;
        swingMag = Rng.Range(swingMin, swingMax);
        speedMag = Rng.Range(speedMin, speedMax);
    }

    // A ball is drawn anew after a restart: nothing of it is kept.
    public void FromJson(Json jn) { }
    public Json SetJsonNode(Json jn, string key) => jn;
}
