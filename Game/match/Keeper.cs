/*
 * Plays the keeper's part of a kick whose outcome is already decided. Clips are loaded once into
 * lists by goal cell; PickKeepAnim then draws one for the cell and keeps its contact time, and
 * TrySave plays it and tells the observer when that time is reached. PickKeepAnim has to come
 * before TrySave, which uses the clip and time it left behind. Between kicks a standby loop mixes
 * idle and distracting moves until the state changes.
 */
namespace DuridaRuvir;

/// <summary>Shows the outcome that was drawn: a dive that meets the ball, or one that does not.</summary>
public sealed class Keeper : CharacterBase
{
    public interface Observer { void OnKeepFrameReached(); }

    public enum State { unknown = 0, Standby = 1, Ready = 2, TrySave = 3 }
    /// <summary>
    /// Frames count from the start of the clip; PickKeepAnim turns them into seconds.
    /// </summary>
    public readonly record struct SaveData(string clipName, short iAnim, float saveFrame, int iCell, Vector3 savedBallPos,
        Camera? camSlowMo);
    public readonly record struct MissData(string clipName, short iAnim, float missFrame, int iCell);

    private const float CrossFade = 0.1f;

    public Observer? observer;
    /// <summary>Percent chance of a slow-motion shot of a save, and of a distracting move after each idle loop.</summary>
    public int slowMoProb = 20;
    public float probAnimReadyToDistract = 30;
    /// <summary>For each cell the point where ball and hands meet.</summary>
    public List<Node> savedBallTrans = [];

    /// <summary>
    /// Indexed by goal cell, so cell numbers in the data must lie between 0 and 26.
    /// </summary>
    private readonly List<SaveData>[] mapSaveData = new List<SaveData>[27];
    private readonly List<MissData>[] mapMissData = new List<MissData>[27];
    private State state;
    private short iAnimDistract, iAnimReady, iAnimKeepCurr;
    private float keepFrameTime, trySaveDelay;
    /// <summary>
    /// Set when the dive is picked, not when it starts to play.
    /// </summary>
    private bool bSaveAnimActive;

    protected override string GetAnimPath() => "Animations/keeper";
    protected override float AnswerFade => 4 / FramesASecond;

    protected override void Wake()
    {
        base.Wake();
        LoadCharacter();
    }

    public void LoadCharacter()
    {
        var table = Json.Parse(Resources.Text("Text/KeeperData"))!;
        // Fresh lists each time, so loading again does not double the entries.
        for (int i = 0; i < mapSaveData.Length; i++) (mapSaveData[i], mapMissData[i]) = ([], []);
        foreach (var row in table["SaveData"].Items)
        {
            string clip = row[0].AsText;
            int cell = row[2].AsInt;
            // The meeting point is read here, so savedBallTrans must already have a node for each
            // cell that the table names.
            mapSaveData[cell]
                .Add(new SaveData(clip, LoadAnimation(clip), row[1].AsFloat, cell, savedBallTrans[cell].Position, SlowMoCam(clip)));
        }
        // One miss clip can serve several cells: a row listing cells 3 and 4 adds an entry to both
        // lists.
        foreach (var row in table["MissData"].Items)
            foreach (var cell in row[2].Items)
                mapMissData[cell.AsInt].Add(new MissData(row[0].AsText, LoadAnimation(row[0].AsText), row[1].AsFloat, cell.AsInt));
        iAnimDistract = LoadAnimation("distract_a");
        iAnimReady = LoadAnimation("idle_a");
        LoadAnswers("Saved", "Beaten");
    }

    public override void Reset()
    {
        base.Reset();
        // Without this, SetState would ignore a request for the state the last kick ended in.
        state = State.unknown;
        bSaveAnimActive = false;
    }

    /// <summary>He reaches for the ball with all he has, and gets it or nearly so.</summary>
    public bool Stretches { get; private set; }

    public State GetState() => state;
    public float GetKeepFrameTime() => keepFrameTime;
    public bool IsSaveAnimActive() => bSaveAnimActive;
    /// <summary>Poses him as he is that long into the current dive.</summary>
    public void SampleAnimation(float time) => SampleAnimation(iAnimKeepCurr, time);

    /// <summary>Picks the dive that shows the outcome. For a save the ball is to fly to where the hands will be.</summary>
    public void PickKeepAnim(int iCell, bool bGoal, ref Vector3 ballPos, out float keepTime)
    {
        bSaveAnimActive = !bGoal;
        // On a goal ballPos stays as the caller gave it; only a save moves it to the hands.
        if (bGoal)
        {
            var miss = mapMissData[iCell].PickRandom();
            iAnimKeepCurr = miss.iAnim;
            keepTime = miss.missFrame / FramesASecond;
            Stretches = miss.clipName.StartsWith("miss_short", StringComparison.Ordinal);
        }
        else
        {
            var save = mapSaveData[iCell].PickRandom();
            iAnimKeepCurr = save.iAnim;
            ballPos = save.savedBallPos;
            keepTime = save.saveFrame / FramesASecond;
            camSlowMo = save.camSlowMo;
            // Remainders 3 to 5 are the middle columns, reached without stretching. Match reads
            // this to choose the word for a failed kick.
            Stretches = iCell % GoalCells.Columns is < 3 or > 5;
        }
        keepFrameTime = keepTime;
    }

    public override void Standby() => SetState(State.Standby);
    public void Keep() => SetState(State.Ready);

    public void TrySave(float delay)
    {
        trySaveDelay = delay;
        SetState(State.TrySave);
    }

    public void SetState(State s)
    {
        // Asking for the current state again does not restart its animation.
        if (s == state) return;
        switch (s)
        {
            case State.TrySave: Act(corTrySave()); break;
            case State.Ready: PlayAnimation(iAnimReady, CrossFade, 0, false); break;
            case State.Standby: Act(corStandby()); break;
            default: UtilExt.GA_LogException("Keeper unknown state: " + s); break;
        }
        state = s;
    }

    private async Routine corTrySave()
    {
        if (UserSettings.SlowMo && camSlowMo.Exists() && Util.IsEventProbable(slowMoProb))
            Globals.SlowMKeeper.SetSlowMo(keepFrameTime, camSlowMo);
        PlayAnimation(iAnimKeepCurr, CrossFade, trySaveDelay, false);
        // The delay is taken off the wait: with contact at 0.8 seconds and a delay of 0.3, the
        // observer is told after 0.5.
        await Wait.Seconds(keepFrameTime - trySaveDelay);
        observer?.OnKeepFrameReached();
    }

    private async Routine corStandby()
    {
        short playing = iAnimDistract;
        float left = PlayAnimation(playing, CrossFade, 0, false);
        while (true)
        {
            await Wait.Seconds(left);
            // The state may have changed during the wait; the loop then ends without playing over
            // the new animation.
            if (state != State.Standby) return;
            // A distracting move can only follow an idle one, so two never come in a row.
            playing = playing == iAnimReady && Util.IsEventProbable(probAnimReadyToDistract) ? iAnimDistract : iAnimReady;
            left = PlayAnimation(playing, CrossFade, 0, false);
        }
    }
}
