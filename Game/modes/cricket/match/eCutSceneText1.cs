namespace DuridaRuvir;

/// <summary>The first part of a caption: what the ball brought.</summary>
public enum eCutSceneText1
{
    t1None = 0, t1Out = 1, t1One = 2, t1Two = 3, t1Three = 4, t1Four = 5, t1Six = 6, t1StrikeOne = 7, t1StrikeTwo = 8, t1StrikeOut = 9,
    t1HitByPitch = 10, t1Ball4Walk = 11, t1NewBatter = 12
}
