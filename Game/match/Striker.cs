/*
 * Plays the striker's idle and kick animations and tells one observer when the ball is met.
 * LoadCharacter fills a table of strikes by cell from JSON; Strike picks one at random for the
 * cell and works out the contact time. SetState then starts the animation and corKick, which waits
 * that time and calls OnBallKicked. Strike must set timeToBallContact and camSlowMo before
 * SetState, because corKick reads both.
 */
namespace DuridaRuvir;

/// <summary>Kicks where the controller says, and tells when his foot meets the ball.</summary>
public sealed class Striker : CharacterBase
{
    public interface Observer
    {
        /// <param name="delay">Seconds that have passed since the contact.</param>
        void OnBallKicked(float delay);
    }

    /// <summary>
    /// Reset goes back to unknown, so the next Standby or Strike is not taken for a repeat.
    /// </summary>
    public enum State { unknown = 0, Standby = 1, Kicking = 2 }
    public readonly record struct StrikeData(string clipName, short iAnim, float strieFrame, int iCell, Camera? camSlowMo);

    private const float CrossFade = 0.1f;

    public Observer? observer;
    /// <summary>Percent chance of a slow-motion shot, and the goal chance from which one is worth it.</summary>
    public int slowMoProb = 40, slowMoMinGoalProb = 95;

    /// <summary>
    /// Indexed by cell, 0 to 26. Strike needs at least one entry in the cell it is given.
    /// </summary>
    private readonly List<StrikeData>[] mapStrikeData = new List<StrikeData>[27];
    private State state;
    private short iAnimIdle, iAnimStrikeRight;
    private float timeToBallContact;

    protected override string GetAnimPath() => "Animations/striker";
    protected override void Wake()
    {
        base.Wake();
        LoadCharacter();
    }

    public void LoadCharacter()
    {
        // Fresh lists, so that loading again replaces the strikes instead of doubling them.
        for (int i = 0; i < mapStrikeData.Length; i++) mapStrikeData[i] = [];
        // A row holds clip name, contact frame and a list of cells; it is entered once under each
        // of its cells.
        foreach (var row in Json.Parse(Resources.Text("Text/StrikerData"))!["StrikeData"].Items)
            foreach (var cell in row[2].Items)
                mapStrikeData[cell.AsInt].Add(
                    new StrikeData(row[0].AsText, LoadAnimation(row[0].AsText), row[1].AsFloat, cell.AsInt, SlowMoCam(row[0].AsText)));
        iAnimIdle = LoadAnimation("idle_a");
        iAnimStrikeRight = LoadAnimation("kickRight_a");
        LoadAnswers("Scored", "Missed");
    }

    public override void Reset()
    {
        base.Reset();
        state = State.unknown;
    }

    public override void Standby() => SetState(State.Standby);

    /// <summary>Starts the kick; the ball is met after <paramref name="secs"/> and flies with <paramref name="swing"/>.</summary>
    public void Strike(int iCell, out float secs, out Vector3 swing)
    {
        var data = mapStrikeData[iCell].PickRandom();
        // Frames become seconds: at 30 frames a second, frame 12 would give 0.4.
        secs = timeToBallContact = data.strieFrame / FramesASecond;
        swing = new Vector3(2, 0, 0);
        camSlowMo = data.camSlowMo;
        SetState(State.Kicking);
    }

    public void SetState(State s)
    {
        // A repeated state does nothing: a second Strike without Standby or Reset between starts
        // no new corKick.
        if (s == state) return;
        if (s == State.Kicking)
        {
            PlayAnimation(iAnimStrikeRight, CrossFade, 0, false);
            Act(corKick());
        }
        else if (s == State.Standby) PlayAnimation(iAnimIdle, CrossFade, 0, false);
        else UtilExt.GA_LogException("Striker unknown state: " + s);
        state = s;
    }

    private async Routine corKick()
    {
        // Slow motion needs the user's setting, a camera for this clip, the random draw, and a
        // coming goal that was likely enough.
        if (UserSettings.SlowMo && camSlowMo.Exists() && Util.IsEventProbable(slowMoProb)
            && Globals.currGMController is { bGoal: true } c && c.goalProb >= slowMoMinGoalProb)
            Globals.SlowMStriker.SetSlowMo(timeToBallContact, camSlowMo);
        double t0 = Time.GameTime;
        await Wait.Seconds(timeToBallContact);
        // Waits end on a frame, so a little late: due at 0.4 and resumed at 0.416, it passes
        // 0.016.
        observer?.OnBallKicked((float)(Time.GameTime - t0 - timeToBallContact));
    }
}
