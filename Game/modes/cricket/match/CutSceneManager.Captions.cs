/*
 * Tells the result of a ball, or another event such as a new batter, as a caption over the field.
 * For a ball, StartCutScene filters with IsTold, lets Judge choose the scene and its words, and
 * joins these with Caption. Other events enter through the second StartCutScene, and both paths
 * end in Tell, which shows the text and starts the fade. Scenes that should follow wait in
 * cutsceneQueue, and PlaysNext takes one of them at a time.
 */
namespace DuridaRuvir;

// A ball of the other sport is told in a word over the field. What is queued follows it.
public sealed partial class CutSceneManager
{
    /// <summary>Who has the ball in the scene.</summary>
    public enum BowlerIs { Bowler = 0, Fielder = 1, Keeper = 2, Captain = 3 }

    private const float CaptionSecs = 1.4f, CheerDelay = 0.03f, CheerFade = 2;
    /// <summary>Further, as a part of what is wide, and a fielder has run for it.</summary>
    private const float Running = 5;

    // A failed kick has the other "Out".
    private static readonly string[] Keys1 = ["Ground Out", "OUT", "One", "Two", "Three", "Four", "Six", "Strike One", "Strike Two",
        "Strike Out", "Hit by Pitch", "Ball 4 Walk", "New Batter"];
    /// <summary>
    /// Caption indexes both arrays by enum value, so their order must match eCutSceneText1 and
    /// eCutSceneText2. An empty entry here means that the first word stands alone.
    /// </summary>
    private static readonly string[] Keys2 = ["", "LBW", "Bowled", "Caught", "Wide", "No Ball", "Not Out", "Foul", ""];

    private readonly Queue<eCutSceneAnimType> cutsceneQueue = new();
    private eCutSceneText1 text1;
    private eCutSceneText2 text2;
    /// <summary>Behind a word the field is reset, so it ends in the dark.</summary>
    private bool tells;

    // ---- what came of a ball

    public void StartCutScene(ePitchType deliveryType, in Fielding.Status status, eOutType wicketType)
    {
        // Scenes still waiting from an earlier ball are dropped, and a ball that is not told
        // leaves none as the last scene.
        cutsceneQueue.Clear();
        lastPlayedCutScene = eCutSceneAnimType.none;
        bool isOut = deliveryType == ePitchType.Legal && wicketType != eOutType.None, bats = Globals.IsPlayerStriking();
        if (!IsTold(deliveryType, status, wicketType))
        {
            // A strike-out without runs gets here: it has no caption, but the crowd still falls
            // silent when the player bats. Completed is called directly, because no caption will
            // start that could lead to it.
            if (isOut && bats) SoundList.StopCrowdBG();
            Completed();
            return;
        }
        if (isOut)
        {
            SoundManager.Get()?.PauseMusic(1);
            if (bats) SoundList.StopCrowdBG();
        }
        var type = Judge(deliveryType, status, wicketType, out text1, out text2);
        Tell(type, Caption(text1, text2));
        // Only a six has this scene. The player's own gets the loud cheer, the opponent's just
        // mild applause.
        if (type == eCutSceneAnimType.batsmanHomeRunCeleb) CallAfter(CheerDelay, bats ? PlaySoundCheerSix : Applaud);
    }

    /// <summary>
    /// False for a plain ball, for a foul, and for a legal delivery without runs that took no
    /// wicket or ended in a strike-out. A legal delivery with one run is told, and so is a walk.
    /// </summary>
    private static bool IsTold(ePitchType deliveryType, in Fielding.Status status, eOutType wicketType) =>
        deliveryType != ePitchType.Ball && !status.bFoul && !(deliveryType == ePitchType.Legal
            && wicketType is eOutType.None or eOutType.StrikeOut && status.runsScored == eRunsScoredType.None);

    /// <summary>The scene that would tell it, and its words.</summary>
    public static eCutSceneAnimType Judge(ePitchType deliveryType, in Fielding.Status status, eOutType wicketType,
        out eCutSceneText1 text1, out eCutSceneText2 text2)
    {
        (text1, text2) = (eCutSceneText1.t1None, eCutSceneText2.t2None);
        // The fielding decides the scene unless something below overrides it. A dive goes before a
        // run, and with WIDE_OFF at 1.67 a fielder counts as running beyond 5 * 1.67 = 8.35.
        var type = status.diveType != eDiveType.None ? eCutSceneAnimType.saveDive
            : status.distCoveredByFielder > Running * Globals.inst.WIDE_OFF ? eCutSceneAnimType.saveRunning : eCutSceneAnimType.saveSimple;
        if (deliveryType == ePitchType.Ball4Walk) (text1, type) = (eCutSceneText1.t1Ball4Walk, eCutSceneAnimType.batsmanBall4Walk);
        if (deliveryType == ePitchType.HitByPitch) (text1, type) = (eCutSceneText1.t1HitByPitch, eCutSceneAnimType.batsmanHitByPitch);
        // A wicket returns inside this block, so runs scored on the same ball do not reach the
        // caption. If it was no catch, the scene from the fielding stays; for a catch, a jump goes
        // before a dive.
        if (deliveryType == ePitchType.Legal && wicketType != eOutType.None)
        {
            text1 = eCutSceneText1.t1Out;
            if (!Match.IsCatch(wicketType)) return type;
            text2 = eCutSceneText2.t2Catch;
            return status.bJump ? eCutSceneAnimType.catchJump
                : status.diveType != eDiveType.None ? eCutSceneAnimType.catchDive : eCutSceneAnimType.catchSimple;
        }
        if (status.runsScored == eRunsScoredType.None) return type;
        // Runs replace the words set for a walk or a hit by pitch, but keep their scene unless it
        // is a six. The last arm takes every value that is not named, so a new kind of run would
        // be told as a six.
        text1 = status.runsScored switch
        {
            eRunsScoredType.One => eCutSceneText1.t1One,
            eRunsScoredType.Two => eCutSceneText1.t1Two,
            eRunsScoredType.Three => eCutSceneText1.t1Three,
            eRunsScoredType.Four => eCutSceneText1.t1Four,
            _ => eCutSceneText1.t1Six,
        };
        return text1 == eCutSceneText1.t1Six ? eCutSceneAnimType.batsmanHomeRunCeleb : type;
    }

    /// <summary>
    /// Gives "Four" when the second word is empty, the second word alone when the first is t1None,
    /// and otherwise both, as in "OUT | Caught". The first key is read in each case, so even t1None
    /// has to be a valid index of Keys1.
    /// </summary>
    public static string Caption(eCutSceneText1 text1, eCutSceneText2 text2)
    {
        string first = Keys1[(int)text1], second = Keys2[(int)text2];
        if (second.Length == 0) return Loc(first);
        return text1 == eCutSceneText1.t1None ? Loc(second) : Util.FormatUI("{0} | {1}", Loc(first), Loc(second));
    }

    // ---- anything else that is to be told

    /// <param name="labelLoc">A finished text; empty for the scene's own.</param>
    public void StartCutScene(eCutSceneAnimType cutsceneType, string labelLoc, BowlerIs bis)
    {
        // A slowed or stopped game goes back to normal pace before the scene starts.
        TimerService.SetTimeScale(1);
        if (labelLoc.Length == 0 && cutsceneType == eCutSceneAnimType.batsmanWalkIn)
            labelLoc = Loc(Keys1[(int)eCutSceneText1.t1NewBatter]);
        Tell(cutsceneType, labelLoc);
    }

    public void EnqueueCutScene(eCutSceneAnimType cutsceneType) => cutsceneQueue.Enqueue(cutsceneType);

    public void PlayQueuedCutScene(eCutSceneAnimType cutsceneType)
    {
        // The label is filled first because the call below passes on whatever it holds. Any other
        // queued scene therefore repeats the words that are already there.
        if (cutsceneType == eCutSceneAnimType.batsmanWalkIn)
        {
            SoundList.PlayCrowdBG();
            lblCutScene.Text = Loc(Keys1[(int)eCutSceneText1.t1NewBatter]);
        }
        StartCutScene(cutsceneType, lblCutScene.Text, BowlerIs.Bowler);
    }

    /// <summary>What is shown, and all that waits behind it.</summary>
    public void SkipAll()
    {
        // Emptied before the skip, so that PlaysNext finds nothing to start when the current scene
        // ends.
        cutsceneQueue.Clear();
        if (IsActive()) OnSkip();
    }

    public void Reset()
    {
        lastPlayedCutScene = eCutSceneAnimType.none;
        // Drops the delayed calls, among them the pending end of a caption, which could otherwise
        // strike after the reset.
        CancelAllCalls();
        currCSA?.Skip();
    }

    private void Tell(eCutSceneAnimType type, string words)
    {
        Node.SetActive(true);
        (tells, lastPlayedCutScene, lblCutScene.Text) = (true, type, words);
        ShowUI(true);
        // The observer has to be in place before the fade starts, so that this manager is the one
        // to hear of it.
        Globals.fadeEffect.observer = this;
        Globals.fadeEffect.StartFadeIn(FadeTime);
        // A caption stays for 1.4 seconds before the scene completes. Without words there is
        // nothing to read, and it completes at once.
        if (words.Length > 0) CallAfter(CaptionSecs, animCompleting);
        else AnimCompleting();
    }

    /// <summary>Told in the dark; the next one begins in it.</summary>
    private bool PlaysNext()
    {
        // Cleared before the next scene starts, because Tell sets it again for that one. False as
        // a result means that the queue was empty.
        tells = false;
        if (!cutsceneQueue.TryDequeue(out var next)) return false;
        PlayQueuedCutScene(next);
        return true;
    }

    private static void PlaySoundCheerSix() => SoundList.PlaySoundGoodStrikeCheer(Rng.Range(0.5f, 1f));
    private static void Applaud() => SoundList.PlaySoundMildApplause(Rng.Range(0.5f, 1f));
}
