namespace DuridaRuvir;

/// <summary>The second part of a caption: how it came to that.</summary>
public enum eCutSceneText2
{
    t2None = 0, t2LBW = 1, t2Bowled = 2, t2Catch = 3, t2Wide = 4, t2Noball = 5, t2NotOut = 6, t2Foul = 7, t2FoulTip = 8
}
