namespace DuridaRuvir;

/// <summary>
/// The two choices of a kick, in every mode: a highlight runs over a few cells of the goal until a tap stops it, then an arrow swings over
/// a meter until another does. Highlight and arrow show the true state of every frame, and a press counts at its own time.
/// </summary>
public abstract partial class GMHUDPenaltyBase : GameModeHUDBase
{
    private const string NoValue = "---";
    private const float BigNumberAfter = 0.1f, BigNumberSecs = 0.5f;

    // Groups of the display that come and go together, each with the tween that shows it forwards.
    public Panel pnlInfo = null!, pnlGoalSelCommon = null!, pnlGoalCellSel = null!, pnlGoalChanceSel = null!, pnlMisc = null!;
    public TweenAlpha twInfo = null!, twGoalSelCommon = null!, twGoalCellSel = null!, twGoalChanceSel = null!, twMisc = null!;
    /// <summary>Chance of the highlighted cell, chance of the kick, read-out of the meter, and the copy that flies between them.</summary>
    public Label lblGoalSelProb = null!, lblInfoGoalProb = null!, lblChancePercent = null!, lblFlyHelper = null!;
    /// <summary>The new score, while the goal is seen.</summary>
    public Label lblBigNumber = null!;
    public TweenAlpha twBigNumber = null!;
    public TweenPosition tpFlyHelper = null!;
    public TweenAlpha taFlyHelper = null!;
    public GoalGrid grid = null!;
    public PressLight pressLight = null!;
    protected Node lblTapToSelect = null!, lblTapToStop = null!;
    private Node starPrompt = null!;
    public CellSelectRewCell rewCell = null!;
    public GMHintsPenaltyStrSavBase? hints;
    private Routine choice;

    protected abstract GMContPenaltyBase Controller { get; }
    public override int GetGoalCellSelected() => indxCellUser;

    /// <summary>Before the first choice: what the mode has to show. Ends when the highlight may run.</summary>
    protected abstract Routine corBeforeChoice();
    /// <summary>The groups that step aside for a hint.</summary>
    protected abstract Tween[] GroupsForHints { get; }
    private Tween[]? groupsForHints;
    /// <summary>Before the kick everything but the chance steps aside. Its plate lies below the one that goes.</summary>
    protected virtual void HideForKick()
    {
        twGoalSelCommon.ToStart();
        Aside(Globals.twHUDMain);
        Aside(twMisc);
    }

    /// <summary>What leads to other screens goes as soon as the cell is chosen.</summary>
    protected virtual void HideButtons() => InPlay.Hud.ShowButtons(false);

    /// <summary>Everybody saw the kick go well: the count rises before the result is settled.</summary>
    public virtual void ShowPoint() { }

    /// <summary>The foot has met the ball: a chance is no news any more.</summary>
    public void HideChance()
    {
        if (pnlInfo.Alpha == 0) return;
        if (pnlInfo.Node.ActiveInTree)
        {
            Aside(twInfo);
            return;
        }
        // Seen slowly; it must not come back after that.
        twInfo.Halt();
        pnlInfo.Alpha = 0;
    }

    /// <summary>A number where one looks, for half a second. Ends when it has gone.</summary>
    protected async Routine corBigNumber(string text)
    {
        lblBigNumber.Text = text;
        twBigNumber.ToStart();
        lblBigNumber.Node.SetActive(true);
        Spot.Top.Claim(lblBigNumber.Node);
        await Wait.Seconds(BigNumberAfter);
        await corIn(twBigNumber);
        await Wait.Seconds(BigNumberSecs - twBigNumber.Duration);
        Aside(twBigNumber);
        await Wait.For(twBigNumber);
        lblBigNumber.Node.SetActive(false);
    }

    /// <summary>From one kick to the next pause button and score stay where they are.</summary>
    public void KeepCorners()
    {
        Globals.twHUDMain.ToEnd();
        twMisc.ToEnd();
    }

    protected static void Aside(Tween tw) => UtilExt.TWPlayOut(tw);
    protected static async Routine corIn(Tween tw)
    {
        UtilExt.TWResetAndPlay(tw, true);
        await Wait.For(tw);
    }

    public void StartGoalCellSelect()
    {
        choice.Stop();
        choice = Run(corCellSelect());
    }

    private async Routine corCellSelect()
    {
        await corBeforeChoice();
        pnlGoalSelCommon.Node.SetActive(true);
        await corIn(twGoalSelCommon);
        Aim(true);
        pnlGoalCellSel.Node.SetActive(true);
        tellsOfStar = WillShow(IsGreenCellHintDue());
        if (tellsOfStar) lblTapToSelect.SetActive(false);
        await corIn(twGoalCellSel);
        Spot.Top.Claim(pnlGoalCellSel.Node);
        InitCellSequence();
        await corCellSequence();
        if (IsRewCellSelected()) await rewCell.corTryCollectRew();
        Aside(twGoalCellSel);
        await Wait.For(twGoalCellSel);
        pnlGoalCellSel.Node.SetActive(false);
        Aim(false);
        Controller.OnCellSelected();
    }

    public void StartGoalChanceSelect()
    {
        SetChanceArrowToVal(0);
        ReadOut(0);
        choice.Stop();
        choice = Run(corGoalChanceSelect());
    }

    /// <summary>Whoever leaves in the middle of a choice leaves none open.</summary>
    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        (CellShown, ArrowSwings) = (-1, false);
    }

    public override void Reset(bool bAuto)
    {
        HUDFPS.inst?.PerformanceCriticalSectionEnd();
        base.Reset(bAuto);
        StopAllRoutines();
        pnlInfo.Alpha = pnlMisc.Alpha = Globals.pnlMain.Alpha = 0;
        twInfo.Halt();
        twMisc.Halt();
        Globals.twHUDMain.Halt();
        pnlGoalSelCommon.Node.SetActive(false);
        pnlGoalCellSel.Node.SetActive(false);
        pnlGoalChanceSel.Node.SetActive(false);
        InPlay.Hud.ShowButtons(true);
        bTapped = ArrowSwings = false;
        CellShown = -1;
        Aim(false);
        grid.Reset();
        pressLight.Node.SetActive(false);
        lblGoalSelProb.Text = lblInfoGoalProb.Text = NoValue;
        lblGoalSelProb.Color = lblInfoGoalProb.Color = Palette.Chalk;
        lblChancePercent.Node.SetActive(true);
        lblGoalSelProb.Node.SetActive(true);
        lblFlyHelper.Node.SetActive(false);
        lblBigNumber.Node.SetActive(false);
        tsChanceArrow.ToStart();
        rewCell.Reset();
        hints?.Reset();
    }

    /// <summary>While the player aims the cells show.</summary>
    private static void Aim(bool aims) => Globals.inst.goGoalCells?.SetActive(aims);

    /// <summary>A copy of a label flies to another and fades.</summary>
    protected async Routine corFly(Label from, Label to)
    {
        lblFlyHelper.SetText(from.Letters);
        lblFlyHelper.Size = from.Size;
        lblFlyHelper.Color = from.Color;
        lblFlyHelper.Node.SetActive(true);
        UtilExt.SetTweenFromTo(tpFlyHelper, from.Node, to.Node);
        UtilExt.TWResetAndPlay(taFlyHelper, true);
        await corIn(tpFlyHelper);
    }

    protected Routine corHint(GMHintsPenaltyStrSavBase.HintType type, params ReadOnlySpan<Node> aside)
    {
        if (!hints.Exists()) return default;
        // Both plates fade for it, and two numbers would cross.
        SayChanceBelow();
        return hints.corShowHint(type, groupsForHints ??= GroupsForHints, aside);
    }

    /// <summary>A card is about to come: the prompt of the choice would only flash up before it.</summary>
    private bool WillShow(bool hint) => hint && hints.Exists() && UserSettings.TimingHint;

    /// <summary>The plate below says what the one over it says.</summary>
    private void SayChanceBelow()
    {
        lblInfoGoalProb.SetText(lblGoalSelProb.Letters);
        lblInfoGoalProb.Color = lblGoalSelProb.Color;
    }
}
