namespace DuridaRuvir;

/// <summary>
/// A bat in the batsman's space: two units to the metre, x to the off side, y up, z to the bowler. Its own z axis runs from the toe to the
/// end of the handle, and its face looks along -x.
/// </summary>
internal readonly record struct Bat(Vector3 Place, Quaternion Turn)
{
    /// <summary>Of the upper hand and of the lower one along its z axis, and of the toe.</summary>
    public const float Upper = 0.95f, Lower = 0.69f, Toe = -0.507f;

    /// <param name="away">Where the back of the blade looks.</param>
    public static Bat Held(Vector3 grip, Vector3 up, Vector3 away)
    {
        var z = Vector3.Normalize(up);
        return new(grip - z * Upper, Mathx.LookRotation(z, Vector3.Cross(z, away)));
    }

    public Vector3 Up => Vector3.Transform(Vector3.UnitZ, Turn);
    public Vector3 Away => Vector3.Transform(Vector3.UnitX, Turn);
    public Vector3 At(float along) => Place + Up * along;

    /// <summary>On the way from one to the other: the hands go straight, the blade turns.</summary>
    public static Bat Between(in Bat a, in Bat b, float t)
    {
        var turn = Quaternion.Slerp(a.Turn, b.Turn, t);
        return new(Vector3.Lerp(a.At(Upper), b.At(Upper), t) - Vector3.Transform(Vector3.UnitZ, turn) * Upper, turn);
    }
}
