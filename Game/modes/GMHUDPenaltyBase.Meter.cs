namespace DuridaRuvir;

// The second choice: how well.
public abstract partial class GMHUDPenaltyBase
{
    /// <summary>Seconds of one sweep; 0 for no meter at this level.</summary>
    public float arrowPeriod = 1;
    /// <summary>Time to stop the arrow before it flickers, and while it does.</summary>
    public float arrowSelSecs = 3, arrowSelSecsExtra = 2;
    /// <summary>The arrow, and how far from the middle of the meter it swings.</summary>
    public Node arrow = null!;
    public float arrowReach = 207.5f;
    public TweenScale tsChanceArrow = null!;

    private const float ReadOutSecs = 0.1f, LatePauseSecs = 0.5f, FinalChanceSecs = 0.25f, MiddlePercent = 95, BestJumps = 1.35f;
    private float chanceArrowPercentSel, chanceArrowPercentSelPrev;

    /// <summary>The arrow can be stopped now.</summary>
    public bool ArrowSwings { get; private set; }

    public float GetChanceArrowPercentSel() => chanceArrowPercentSel;

    /// <summary>The cell's chance by the meter, whole percent, half to even.</summary>
    public int GetFinalGoalProb() => (int)MathF.Round(GetUserCellProb() * chanceArrowPercentSel / 100, MidpointRounding.ToEven);

    /// <summary>1 in the middle, 0 at the ends; the sign tells the half.</summary>
    public float GetChanceArrowVal()
    {
        float y = arrow.LocalPosition.Y;
        return y > 0 ? (arrowReach - y) / arrowReach : (-arrowReach - y) / arrowReach;
    }

    public float GetChanceArrowPercent() => Math.Abs(GetChanceArrowVal()) * 100;

    public void SetChanceArrowToVal(float v) => SetArrowY(arrowReach * v - arrowReach);
    private void SetArrowY(float y) => arrow.LocalPosition = arrow.LocalPosition with { Y = y };

    private async Routine corGoalChanceSelect()
    {
        if (arrowPeriod <= 0)
        {
            chanceArrowPercentSel = 100;
            Controller.DrawArrow();
        }
        else
        {
            HUDFPS.inst?.PerformanceCriticalSectionStart();
            pnlGoalChanceSel.Node.SetActive(true);
            bool tellsOfArrow = WillShow(IsArrowHintDue());
            lblTapToStop.SetActive(!tellsOfArrow);
            await corIn(twGoalChanceSel);
            if (tellsOfArrow) await corHint(GMHintsPenaltyStrSavBase.HintType.StopArrowMiddle, [lblTapToStop]);
            await corChanceArrow();
            Aside(twGoalChanceSel);
            lblChancePercent.Node.SetActive(false);
            // Two numbers over each other would be none.
            lblGoalSelProb.Text = "";
            await corFly(lblChancePercent, lblGoalSelProb);
            lblFlyHelper.Node.SetActive(false);
            HUDFPS.inst?.PerformanceCriticalSectionEnd();
        }
        lblGoalSelProb.SetText(GetPercentString_Deci0(GetFinalGoalProb()).AsSpan().Trim());
        // Gold is only what could not be better, and it jumps as the run-up begins.
        bool best = IsMaxCellSelected() && chanceArrowPercentSel >= MiddlePercent;
        lblGoalSelProb.Color = best ? Palette.Sun : Palette.Chalk;
        await Wait.Seconds(FinalChanceSecs);
        // On the same place the plate goes on into the kick.
        SayChanceBelow();
        if (best) lblInfoGoalProb.Bump(BestJumps);
        HideForKick();
        Controller.SetState(GMContPenaltyBase.State.Striking);
        chanceArrowPercentSelPrev = chanceArrowPercentSel;
    }

    private void ReadOut(float percent) => lblChancePercent.SetText(GetPercentString_Deci1(percent).AsSpan().Trim());

    private async Routine corChanceArrow()
    {
        bTapped = false;
        ArrowSwings = true;
        CrowdMix.ArrowStarts();
        double start = Time.GameTime, limit = arrowSelSecs, written = -1;
        bool late = false;
        timeStood = false;
        while (true)
        {
            if (timeStood)
            {
                (start, limit, late, timeStood, bTapped) = (Time.GameTime, arrowSelSecs, false, false, false);
                tsChanceArrow.ToStart();
            }
            double now = Time.GameTime - start;
            SetArrowY(ArrowAt(now));
            chanceArrowPercentSel = GetChanceArrowPercent();
            if (Time.RealTime - written >= ReadOutSecs)
            {
                written = Time.RealTime;
                ReadOut(chanceArrowPercentSel);
            }
            if (bTapped)
            {
                // The press came some time before this frame: the arrow stops where it stood then.
                SetArrowY(ArrowAt(Math.Max(0, now - tapAge)));
                chanceArrowPercentSel = GetChanceArrowPercent();
                break;
            }
            if (now >= limit)
            {
                if (late) break;
                late = true;
                limit += arrowSelSecsExtra;
                tsChanceArrow.Play();
            }
            await Wait.NextFrame;
        }
        bTapped = false;
        ArrowSwings = false;
        Controller.DrawArrow();
        CrowdMix.ArrowStops();
        // Wood, the higher the nearer; the middle rings.
        if (chanceArrowPercentSel >= MiddlePercent)
        {
            SoundList.PlaySoundVariation("ArrowMiddle");
            pressLight.Leave(arrow.Parent!.Position, new(WidestBar, BarHeight));
        }
        else SoundList.PlaySoundStep("ArrowStop", 1 + (int)(7 * chanceArrowPercentSel / MiddlePercent));
        ReadOut(chanceArrowPercentSel);
        tsChanceArrow.ToStart();
        if (late) await Wait.Seconds(LatePauseSecs);
    }

    /// <summary>There and back without easing, one way in a period, from the lower end.</summary>
    private float ArrowAt(double t)
    {
        double turns = t / arrowPeriod % 2;
        return (float)((turns < 1 ? turns : 2 - turns) * 2 - 1) * arrowReach;
    }
}
