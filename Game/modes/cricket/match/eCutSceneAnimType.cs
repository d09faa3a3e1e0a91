namespace DuridaRuvir;

/// <summary>What is shown after a ball. Only a failed kick has a scene of its own; the others are told in a word.</summary>
public enum eCutSceneAnimType
{
    umpireWide = 0, umpireNoBall = 1, umpireOut = 2, umpireFour = 3, umpireSix = 4, catchSimple = 5, catchDive = 6, catchJump = 7,
    saveSimple = 8, saveRunning = 9, saveDive = 10, bowlerSave = 11, batsmanWalkOut = 12, batsmanWalkIn = 13, umpireDeadBall = 14,
    umpireFreeHit = 15, umpire3rdUmp = 16, umpireLegBye = 17, umpireBye = 18, umpireShortBall = 19, umpirePenalty5 = 20,
    umpireRevokeLast = 21, umpireShortRun = 22, umpireNewBall = 23, umpireNotOut = 24, umpirePostReviewNotOut = 25, umpireThirdUmp = 26,
    captainReviewRequest = 27, batsmanReviewRequest = 28, umpireFoul = 29, umpireStrike1 = 30, umpireStrike2 = 31, umpireStrikeOut = 32,
    umpireBall = 33, umpireBall4TakeBase = 34, umpireTime = 35, batsmanRun = 36, batsmanHomeRunCeleb = 37, batsmanHitByPitch = 38,
    batsmanBall4Walk = 39, none = 40
}
