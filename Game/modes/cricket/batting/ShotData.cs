namespace DuridaRuvir;

/// <summary>One stroke: how it is played, and where the bat is when it strikes.</summary>
public struct ShotData
{
    public string name;
    /// <summary>Its clip in the batsman's list.</summary>
    public short animID;
    public short offStraightLeg, frontSqrBehind;
    /// <summary>Seconds from the start of the clip to the strike.</summary>
    public float strikeTime;
    /// <summary>The bat in the world at the strike and a thousandth of a second before it, with the batsman where he begins.</summary>
    public Matrix4x4 strikeBatTM, strikeBatPrevTM;
    /// <summary>Along this line, handle end first, the centre of a ball meets the blade.</summary>
    public Vector3 strikeBallSegP1, strikeBallSegP2;
    /// <summary>Looks at the strike in slow motion.</summary>
    public Camera? camSlowMo;
}
