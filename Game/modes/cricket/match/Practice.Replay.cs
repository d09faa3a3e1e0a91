namespace DuridaRuvir;

// The last ball once more: from other cameras, or past a batsman who does not stand in its way.
public sealed partial class Practice : TapToSkip.Observer
{
    private enum Look { None, Replay, Review }

    /// <summary>Real seconds in which the whole way is seen.</summary>
    private const float WaySecs = 2.5f;

    /// <summary>Asked for while a ball was on its way: it is shown when that has ended.</summary>
    private Look asked;
    private Look shows;
    /// <summary>The last whole ball met the batsman's body.</summary>
    private bool metBody;
    private int shownFrom = -1;
    private Routine ending;
    /// <summary>How both sides stood for the ball that waits meanwhile.</summary>
    private (int Field, float Reflex, float Agility, float Swing, float Speed, eBowlerType Arm) waiting;

    public void ReplayLastBall() => Ask(Look.Replay);
    public void ReviewLastBall() => Ask(Look.Review);

    private void Ask(Look what)
    {
        if (shows != Look.None) return;
        asked = what;
        if (InPlay.Ball.IsInHand()) ShowAsked();
    }

    /// <summary>False when there is nothing to show.</summary>
    private bool ShowAsked()
    {
        var what = asked;
        asked = Look.None;
        var match = InPlay.Match;
        if (what == Look.None || !match.rData.IsValid() || what == Look.Review && !metBody) return false;
        var (field, bowler) = (InPlay.Fielding, InPlay.Bowler);
        waiting = (field.GetLayout(), field.reachBoost, field.speedBoost, bowler.swingBoost, bowler.speedBoost, bowler.type);
        shows = what;
        (match.bIsReplaying, match.bReviewRequested) = (true, what == Look.Review);
        ref readonly var r = ref match.rData;
        Restore((r.fieldLayout, r.flPwReflex, r.flPwAgility, r.boPwAero, r.boPwSpeed, r.bowlerType));
        ContinueToNextDelivery();
        ShowAlignAssist(false);
        InPlay.Bowling.GetHUD().pnlBowlingMeter.Enabled = false;
        if (what == Look.Review) Globals.tapToSkip.Activate(this);
        else if (Globals.replayCamManager is { } cameras)
        {
            shownFrom = UtilMath.ClampCyclic(shownFrom + 1, 0, cameras.cams.Count - 1);
            cameras.SetNewCam(shownFrom);
            InPlay.Hud.ShowReplayCam();
        }
        return true;
    }

    private static void Restore((int Field, float Reflex, float Agility, float Swing, float Speed, eBowlerType Arm) s)
    {
        if (s.Field >= 0 && s.Field < InPlay.Fielding.layouts.Count) InPlay.Fielding.SetLayout(s.Field);
        InPlay.Fielding.SetBoosts(s.Reflex, s.Agility);
        InPlay.Bowler.SetBoosts(s.Swing, s.Speed);
        InPlay.Bowler.SetType(s.Arm);
    }

    /// <summary>Back to the ball that waits. Time, colliders and cameras are as they were.</summary>
    public void EndReplay()
    {
        if (shows == Look.None) return;
        shows = Look.None;
        ending.Stop();
        InPlay.Ball.EndReview();
        Globals.tapToSkip.Deactivate();
        SetStumps(true);
        (InPlay.Match.bIsReplaying, InPlay.Match.bReviewRequested) = (false, false);
        Restore(waiting);
    }

    /// <summary>A ball has ended in the dark: it can be shown from now on.</summary>
    private void KeepBall()
    {
        if (shows != Look.None) return;
        InPlay.Match.rData.bValid = true;
        metBody = InPlay.Ball.DidHitBody();
    }

    public void OnSkip()
    {
        if (Globals.fadeEffect.IsFading()) return;
        ending.Stop();
        InPlay.Ball.EndReview();
        CancelAllCalls();
        Fadeout();
    }

    // ---- a review

    /// <summary>Nothing stops the ball that is looked at.</summary>
    private void ClearTheWay()
    {
        if (shows != Look.Review) return;
        InPlay.Batsman.SetColliders(false);
        SetStumps(false);
        ending = Run(corWatchReview());
    }

    internal static void SetStumps(bool met)
    {
        foreach (var stumps in (ReadOnlySpan<Node?>)[InPlay.Ball.goStmpsSet1, InPlay.Ball.goStmpsSet2])
            if (stumps?.Get<Collider>() is { } c) c.Enabled = met;
    }

    private async Routine corWatchReview()
    {
        while (!InPlay.Ball.IsReviewOver) await Wait.NextFrame;
        await Wait.RealSeconds(WaySecs);
        OnSkip();
    }
}
