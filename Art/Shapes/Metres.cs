namespace DuridaRuvir;

/// <summary>
/// The tables of the stadium and the players are in metres: x to the striker's right, y up, z from the goal line to the pitch. The game
/// has 5 units to the metre and x to the striker's left. Everything built here passes through this file, and nothing else turns it.
/// </summary>
public static class Metres
{
    public const float Units = 5;
    /// <summary>Where goal line 1 lies in the game.</summary>
    public const float GoalLine = -95;

    /// <summary>A place relative to the middle of the goal line, or a length.</summary>
    public static Vector3 ToUnits(Vector3 metres) => new(-Units * metres.X, Units * metres.Y, Units * metres.Z);
    public static Vector3 ToUnits(float x, float y, float z) => ToUnits(new Vector3(x, y, z));

    /// <summary>A place in the game's world.</summary>
    public static Vector3 ToWorld(float x, float y, float z) => ToUnits(x, y, z) + new Vector3(0, 0, GoalLine);

    public static Vector3 Direction(float x, float y, float z) => Vector3.Normalize(new Vector3(-x, y, z));

    /// <summary>A turn, seen in the mirror.</summary>
    public static Quaternion Turn(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);

    /// <summary>Degrees about the three axes; the first letter of the order is the outermost turn.</summary>
    public static Quaternion Turn(Vector3 degrees, string order = "XYZ")
    {
        var q = Quaternion.Identity;
        foreach (char c in order)
            q *= c switch
            {
                'X' => Quaternion.CreateFromAxisAngle(Vector3.UnitX, degrees.X * Mathx.Deg2Rad),
                'Y' => Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees.Y * Mathx.Deg2Rad),
                _ => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, degrees.Z * Mathx.Deg2Rad),
            };
        return Turn(q);
    }
}
