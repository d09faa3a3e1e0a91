/*
 * Plays a whole delivery for the computer by making the same display calls in turn, with short
 * waits between them. AutoSelectPitchCoords first settles the ball, and then cell, swing direction
 * and swing amount call one another; speed and power-ups are called when Enter reaches their
 * states. Replays take their values from the match record and lessons from TutorialService.
 * Otherwise Memory decides: while bWasBowled is true a new ball is drawn and stored, and while it
 * is false the stored one is used again.
 */
namespace DuridaRuvir;

// The computer bowls: it chooses the whole ball and then presses what a player would.
public sealed partial class BowlingController
{
    /// <summary>
    /// Above 1, which is full speed, so GetAbsoluteSpeed goes beyond the bowler's maximum.
    /// </summary>
    private const float NoBallSpeed = 1.1f;

    /// <summary>
    /// Tight bowling goes before easy batting wherever both are set.
    /// </summary>
    public bool bMakeHSModeBattingEasy, bAITightenFielding, bAITightenBowling;
    public bool AITightenFielding() => bAITightenFielding;

    private void AutoPlay()
    {
        // Has to come first: the presses read the cell and the swing from iPitchCoords.
        AutoSelectPitchCoords();
        AutoPitchCell();
    }

    /// <summary>Chooses a ball: that of a replay or of a lesson, the one that was never bowled, or a new one.</summary>
    public void AutoSelectPitchCoords()
    {
        // Only the cell and the direction are needed here; the two amounts are read from the
        // record when their arrows are stopped.
        if (Replays)
        {
            (iPitchCoords.iCell, iPitchCoords.iSwing) = (InPlay.Match.rData.pitchCell, InPlay.Match.rData.swingDir);
            return;
        }
        if (IsScripted)
        {
            TutorialService.GetDeliveryPitchCoords(ref iPitchCoords);
            return;
        }
        var m = Memory;
        var bowler = InPlay.Bowler;
        if (!m.bWasBowled)
        {
            // The unfinished ball returns with the boosts it had, so that breaking off a delivery
            // does not bring an easier one.
            iPitchCoords = m.pitchPoint;
            bowler.SetBoosts(m.boostSwing, m.boostSpeed);
            InPlay.Fielding.SetBoosts(m.boostReflex, m.boostAgility);
            bowlingHUD.UpdateBoosterLabels();
            return;
        }
        int any = Rng.Range(0, (int)eDeliverySetType.count);
        int set = bAITightenBowling ? (int)eDeliverySetType.Hard : bMakeHSModeBattingEasy ? (int)eDeliverySetType.Easy : any;
        // GetBallData hands out a copy, so the draw below leaves the ball lists unchanged.
        iPitchCoords = bowler.btdCurr.GetBallData(set, Util.IsEventProbable(bowler.probAIWide) ? 2 : 1);
        iPitchCoords.Update(pitchRegionTypeToCellsMap);
        // Kept before any press, so that the same cell and direction come again if the delivery is
        // broken off.
        m.pitchPoint = iPitchCoords;
    }

    private static bool IsScripted => TutorialService.GetDeliveryConfigArr().Length > 0;

    // ---- the presses

    public void AutoPitchCell()
    {
        bowlingHUD.SelectPitchCell(iPitchCoords.iCell);
        CallAfter(0.3f, AutoSwingDirSelect);
    }

    public void AutoSwingDirSelect()
    {
        bowlingHUD.SetSwingDir(iPitchCoords.iSwing);
        CallAfter(0.1f, AutoSwingAmountSelect);
    }

    public void AutoSwingAmountSelect()
    {
        // A new amount is stored in Memory as it is drawn. bWasBowled stays true here, since the
        // speed must still be drawn as new.
        float v;
        if (Replays) v = InPlay.Match.rData.swingAmt;
        else if (IsScripted) v = TutorialService.DeliverySwingAmt();
        else if (Memory is { bWasBowled: true } m)
            m.swing = v = bAITightenBowling ? Rng.Range(0.5f, 1) : bMakeHSModeBattingEasy ? Rng.Range(0.4f, 0.5f) : iPitchCoords.swingMag;
        else v = Memory.swing;
        bowlingHUD.StopSwingArrowAt(v);
    }

    public void AutoSpeedSelect()
    {
        // Rolled once per delivery. A replay takes its speed from the record whatever the chance
        // is.
        bool noBall = !Replays && Util.IsEventProbable(InPlay.Bowler.probAINoball);
        float v;
        if (Replays) v = InPlay.Match.rData.speedAmt;
        else if (IsScripted) v = noBall && TutorialService.bAllowNoBall ? NoBallSpeed : TutorialService.DeliverySpeed();
        else if (Memory is { bWasBowled: true } m)
        {
            v = noBall ? NoBallSpeed : iPitchCoords.speedMag;
            // Tight bowling is either fast or slow, half and half, and its speed replaces that of
            // a no-ball too. Easy batting leaves a no-ball as it is. The speed is the last value
            // to be drawn, so the ball then counts as chosen and not yet bowled.
            if (bAITightenBowling) v = Util.IsEventProbable(50) ? Rng.Range(0.7f, 1) : Rng.Range(0, 0.3f);
            else if (!noBall && bMakeHSModeBattingEasy) v = Rng.Range(0.2f, 0.3f);
            (m.speed, m.bWasBowled) = (v, false);
            (m.boostSwing, m.boostSpeed) = (InPlay.Bowler.swingBoost, InPlay.Bowler.speedBoost);
            (m.boostReflex, m.boostAgility) = (InPlay.Fielding.reachBoost, InPlay.Fielding.speedBoost);
        }
        else v = Memory.speed;
        bowlingHUD.StopSpeedArrowAt(v);
    }

    public void AutoPowerupSelect() => bowlingHUD.SetPowerupSelectionDone();
}
