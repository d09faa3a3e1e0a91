namespace DuridaRuvir;

/// <summary>
/// The goal mouth as 9 columns by 3 rows. Column 0 lies at the positive x edge, which is the striker's left; row 0 is the bottom one.
/// </summary>
public static class GoalCells
{
    public const int Columns = 9, Rows = 3, Count = Columns * Rows;

    public static float Width => 2 * Globals.inst.goalHalfWidth / Columns;
    public static float Height => Globals.inst.goalHeight / Rows;

    /// <summary>Middle of a cell on the goal line.</summary>
    public static Vector3 Position(int cell) => Corner(cell % Columns + 0.5f, cell / Columns + 0.5f);

    /// <summary>A point of the grid, in columns and rows.</summary>
    public static Vector3 Corner(float column, float row) =>
        new(Globals.inst.goalHalfWidth - Width * column, Height * row, Globals.inst.goalLineZMin);
}
