namespace DuridaRuvir;

// Around the ball's flight: the run-up, and what both players and the camera make of the result.
public abstract partial class GMContPenaltyBase
{
    private const float ScorerSecs = 0.1f, ScoreUpSecs = 0.1f;
    /// <summary>Seconds of the run-up at which a foot comes down.</summary>
    private readonly (float At, string Sound)[] steps = [(0.30f, "svFootStep01"), (0.57f, "svFootStep02"), (0.83f, "svFootStep01")];

    /// <summary>Kicks in a row that went well.</summary>
    private int inARow;
    private bool bGood;
    private Routine aftermath;

    /// <summary>A kick that was taken and did not go well ends the row; one that starts again does not.</summary>
    private void CountRow()
    {
        if (state >= State.Striking && !bGood) inARow = 0;
        bGood = false;
    }

    private async Routine corRunUp()
    {
        Rig.Follow("runUp");
        float now = 0;
        foreach (var (at, sound) in steps)
        {
            await Wait.Seconds(at - now);
            now = at;
            SoundList.PlaySoundVariation(sound);
        }
    }

    /// <summary>After a touch, a post or the line; the last of them counts.</summary>
    private void Decided()
    {
        aftermath.Stop();
        aftermath = Run(corAftermath(InPlay.Match.bGoal));
    }

    private async Routine corAftermath(bool goal)
    {
        string how = Globals.keeper.Answer(goal ? "Beaten" : "Saved");
        if (goal && IsPlayerStriking())
        {
            await Wait.Seconds(ScorerSecs);
            Rig.Follow("goal", Globals.striker.Answer("Scored"));
            return;
        }
        Globals.striker.Answer(goal ? "Scored" : "Missed");
        // To the side where ball and keeper are.
        Rig.Follow(IsPlayerStriking() ? "missed" : goal ? "beaten" : "saved", how,
            mirrored: !IsPlayerStriking() && InPlay.Ball.Node.Position.X > 0);
    }

    /// <summary>Successes in a row climb a scale.</summary>
    private async Routine corScoreUp()
    {
        (inARow, bGood) = (inARow + 1, true);
        await Wait.Seconds(ScoreUpSecs);
        SoundList.PlaySoundStep("ScoreUp", inARow);
    }
}
