/*
 * Sorts the cells of the grid into regions by their distance from the middle, and says how long a
 * field stays. MapRegions runs once in Wake and fills the map; the region queries here and the
 * draw in AutoBallData then only read it.
 */
namespace DuridaRuvir;

// The grid before the batsman, and when the field behind it changes.
public sealed partial class BowlingController
{
    public readonly Dictionary<ePitchRegions, List<int>> pitchRegionTypeToCellsMap = [];

    public readonly Dictionary<GameMode, int> nextFieldChangeAtDeliver = [];
    /// <summary>
    /// The maximum itself is not drawn: after 6 balls, 2 and 5 give ball 8, 9 or 10. Tight fielding
    /// gives 7, and easy batting with a hold of 3 gives 9.
    /// </summary>
    public int fieldAutoChangeHoldMin = 2, fieldAutoChangeHoldMax = 5, hsModeMakeEasyFieldHold = 3;

    private void MapRegions()
    {
        // Each region gets its list first, so that the loop below can add to it and a lookup finds
        // the key even if no cell falls into the region.
        for (var region = ePitchRegions.Corners; region < ePitchRegions.Count; region++) pitchRegionTypeToCellsMap[region] = [];
        for (int cell = 0; cell < BowlingHUD.Columns * BowlingHUD.Rows; cell++) pitchRegionTypeToCellsMap[RegionOf(cell)].Add(cell);
    }

    private static ePitchRegions RegionOf(int cell)
    {
        // Cells are numbered row by row: the quotient is the row and the remainder the column.
        var (row, column) = Math.DivRem(cell, BowlingHUD.Columns);
        // The regions are tested from the outside in. A cell 5 columns away is Ball, 1 column and
        // 2 rows is Middle, 3 and 4 is Corners, and 2 and 4 is Edges, because corners need more
        // than 2 columns.
        float x = Math.Abs(column - BowlingHUD.MiddleColumn), y = Math.Abs(row - BowlingHUD.MiddleRow);
        return x > 4 || y > 6 ? ePitchRegions.Ball
            : x < 2 && y < 3 ? ePitchRegions.Middle
            : x > 2 && y > 3 ? ePitchRegions.Corners : ePitchRegions.Edges;
    }

    public bool IsPitchBall() => IsCellInRegion(iPitchCoords.iCell, ePitchRegions.Ball);
    public bool IsCellInRegion(int cell, ePitchRegions region) => pitchRegionTypeToCellsMap[region].Contains(cell);
    public int GetRandomPitchCell(ePitchRegions region) => pitchRegionTypeToCellsMap[region].PickRandom();

    public int GetClosestPitchCell(Vector3 to, ePitchRegions region)
    {
        // Also the result for a region without cells. Of two cells equally near, the first one
        // found stays.
        int best = 0;
        float nearest = float.MaxValue;
        foreach (int cell in pitchRegionTypeToCellsMap[region])
        {
            float d = Vector3.DistanceSquared(bowlingHUD.CellToPitchPos(cell), to);
            if (d < nearest) (nearest, best) = (d, cell);
        }
        return best;
    }

    /// <summary>At which ball the field changes next.</summary>
    public int NextFieldChangeDeliveryDelta(int deliveriesFaced) => deliveriesFaced
        + (bMakeHSModeBattingEasy ? hsModeMakeEasyFieldHold
            : bAITightenFielding ? 1 : Rng.Range(fieldAutoChangeHoldMin, fieldAutoChangeHoldMax));
}
