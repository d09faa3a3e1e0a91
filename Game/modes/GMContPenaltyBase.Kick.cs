namespace DuridaRuvir;

// The draw, the kick that shows it, and what comes of it.
public abstract partial class GMContPenaltyBase
{
    /// <summary>Adds the player's chance as that of a goal: when he keeps, a good chance is a bad one for the ball.</summary>
    private int AsGoalProb(int playerChance) => IsPlayerStriking() ? playerChance : 100 - playerChance;

    public int GetGoalProb() => AsGoalProb(Hud.GetUserCellProb());
    public int GetFinalGoalProb() => AsGoalProb(Hud.GetFinalGoalProb());

    /// <summary>Decides the second draw. It is thrown with the choice of the cell, too: nobody leaves to throw again.</summary>
    private float arrowDice;
    /// <summary>The kick is under way.</summary>
    public bool IsDrawn { get; private set; }

    /// <summary>The cell is chosen. What is lost even with the best arrow is lost from here on.</summary>
    public void DrawCell()
    {
        IsDrawn = true;
        goalProb = GetGoalProb();
        EvaluateGoalProb(Rng.Value);
        EvaluateGoalProb(arrowDice = Rng.Value);
    }

    /// <summary>The arrow stands, or there is none at this level: the second draw, in the frame in which the player sees it.</summary>
    public void DrawArrow()
    {
        goalProb = GetFinalGoalProb();
        EvaluateGoalProb(arrowDice);
    }

    public void OnCellSelected() => SetState(State.ChanceSelect);

    /// <summary>Draws, unless the outcome is already bad for the player: that is final.</summary>
    private void EvaluateGoalProb(float dice)
    {
        if (bGoal != IsPlayerStriking()) return;
        bGoal = goalProb >= alwaysScoreMinProb || Util.IsEventProbable(goalProb, dice);
        SetRequiresCheatPrevent();
    }

    private void OnStateAttempting()
    {
        int cell = Hud.GetGoalCellSelected();
        chanceSldValPrev = Hud.GetChanceArrowPercentSel();
        bMaxCellSelPrev = Hud.IsMaxCellSelected();
        if (cell is < 0 or >= GoalCells.Count)
        {
            UtilExt.GA_LogExceptionFormat("OnStateAttempting, out of bounds iCell:{0}, cellPos.Count:{1}", false, cell, GoalCells.Count);
            cell = 0;
        }
        Strike(cell);
    }

    /// <summary>
    /// Kicks at once with this cell and outcome, as if they had been chosen and drawn. Keeping, a goal goes into that cell too.
    /// </summary>
    public void ForceKick(int cell, bool goal)
    {
        StopAllRoutines();
        Hud.ForceCell(cell);
        bGoal = goal;
        state = State.Striking;
        Strike(cell);
    }

    /// <summary>Makes all three show the outcome: where the ball goes, what the keeper does, and when they meet.</summary>
    private void Strike(int cell)
    {
        var target = Vector3.Zero;
        if (bGoal)
        {
            if (!IsPlayerStriking()) cell = Hud.GetIndxCellMaxChance();
            target = GoalCells.Position(cell);
        }
        Globals.keeper.PickKeepAnim(cell, bGoal, ref target, out float flightTime);
        target += bGoal ? Util.GetRandomVec3(Hud.toPosDeltaXMinMaxGoal, Hud.toPosDeltaYMinMaxGoal)
            : Util.GetRandomVec3(Hud.toPosDeltaXMinMaxSave, Hud.toPosDeltaYMinMaxSave);
        Globals.striker.Strike(cell, out float contact, out var swing);
        CrowdMix.KickIn(contact);
        Run(corRunUp());
        Globals.keeper.Keep();
        InPlay.Ball.SetKickParams(target, new Vector2(swing.X, swing.Y), flightTime);
        BrandAdService.BannersShow(false);
    }

    // ---- what striker, keeper and ball tell

    public virtual void OnBallKicked(float delay)
    {
        SoundList.PlaySoundVariation("BallKick");
        Hud.HideChance();
        InPlay.Ball.BallReleased();
        InPlay.Ball.BallPhysicsInitSoccer();
        InPlay.Ball.BallPhysicsUpdate(delay);
        Globals.keeper.TrySave(delay);
        InPlay.Match.OnBallKicked(InPlay.Ball.FlightTime);
        if (EnergyService.Get() is { } energy && energy.GetBalance() > 0)
            energy.ConsumeEnergy(Match.GetStaminaUsedPerStrokeOrBall(), "PnlStrTurUserKick");
    }

    public void OnKeepFrameReached() => bHandsAtBall = !bGoal;
    public void OnCollidedWithStriker() { }

    public void OnCollidedWithGoalPole()
    {
        InPlay.Match.OnCollidedWithGoalPole();
        Decided();
        if (!bGoal) MoveCrowd(glad: !IsPlayerStriking());
    }

    public void OnCollidedWithGoalNet() => SetState(State.GoalScored);

    public void OnPassedGoalLine1()
    {
        InPlay.Match.OnPassedGoalLine1(GetGoal1Region());
        UpdateHUD();
        Decided();
        if (!InPlay.Ball.CrossedInsideGoal) MoveCrowd(glad: !IsPlayerStriking());
        else if (IsPlayerStriking()) Hud.ShowPoint();
    }

    public void OnPassedGoalLine2()
    {
        InPlay.Match.OnPassedGoalLine2(GetGoal1Region());
        UpdateHUD();
    }

    public void OnCollidedWithKeeper()
    {
        UpdateHUD();
        SetState(State.GoalSaved);
    }

    private const float CrowdDelay = 0.3f;

    private void OnStateGoalScored()
    {
        if (IsPlayerStriking())
        {
            SoundList.PlaySoundVariation("BallHitNetCheer");
            Run(corScoreUp());
            return;
        }
        SoundList.PlaySoundVariation("BallHitNet");
        SoundList.PlaySoundVariation(CrowdDelay, "Crowd-Dissapointed");
        MoveCrowd(glad: false);
    }

    private void OnStateGoalSaved()
    {
        SoundList.PlaySoundVariation("KeeperSave");
        InPlay.Match.OnCollidedWithKeeper();
        Decided();
        SoundList.PlaySoundVariation(CrowdDelay, IsPlayerStriking() ? "Crowd-Dissapointed" : "Crowd-Cheer");
        MoveCrowd(glad: !IsPlayerStriking());
        if (IsPlayerStriking()) return;
        Hud.ShowPoint();
        Run(corScoreUp());
    }

    /// <summary>The player's side of it; for his goals the net wakes it.</summary>
    private static void MoveCrowd(bool glad) => Globals.transGame.Find("Stadium")?.Broadcast(glad ? "Cheer" : "Groan");
}
