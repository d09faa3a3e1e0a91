namespace DuridaRuvir;

// The first choice: where.
public abstract partial class GMHUDPenaltyBase
{
    // Set by the controller for every kick.
    public int cellSeqLength = 5, seqRepeatCount = 3, rewCellShowProb, rewCellProb;
    public float delaySeqCell = 0.2f, delaySeqEnd = 0.5f;
    public List<(int type, int amount)>? rewCellRewards;
    /// <summary>
    /// How far the ball may miss the middle of its target, in game units: gloves must still meet it, and beaten keepers must not.
    /// </summary>
    public Vector2 toPosDeltaXMinMaxGoal = new(-0.2f, 0.2f), toPosDeltaYMinMaxGoal = new(-0.2f, 0.2f),
        toPosDeltaXMinMaxSave = new(-0.15f, 0.15f), toPosDeltaYMinMaxSave = new(-0.15f, 0.15f);
    public string sfxCell = "Bounce", sfxCellMaxChance = "Run-Scored", sfxCellRew = "CellReward",
        sfxCellSelGood = "CellSelGood", sfxCellSelRew = "CellSelReward", sfxCellSelBad = "Error";

    private const float LastCellSecs = 0.5f, HitSecs = 0.05f;

    private readonly List<int> lstCellIndices = [], lstCellIndicesLeft = [], lstCellIndicesRight = [], lstCellSeqIndices = new(8);
    private int indxCellMaxChance, indxRewCell = -1, indxCellUser;
    /// <summary>The first ring of this kick stands still for the hint about the star.</summary>
    private bool tellsOfStar;

    public void ForceCell(int cell)
    {
        StopAllRoutines();
        indxCellUser = indxCellMaxChance = cell;
        chanceArrowPercentSel = 100;
    }

    /// <summary>The cell the highlight shows now; -1 while it is dark.</summary>
    public int CellShown { get; private set; } = -1;

    public int GetIndxCellMaxChance() => indxCellMaxChance;
    public bool IsMaxCellSelected() => indxCellUser == indxCellMaxChance;
    public bool IsRewCellSelected() => indxRewCell >= 0 && indxCellUser == indxRewCell;
    public int GetCellGoalProb(int iCell) =>
        iCell == indxRewCell ? rewCellProb : iCell == indxCellMaxChance ? Controller.specialCellProb : Controller.otherCellProb;
    public int GetUserCellProb() => GetCellGoalProb(indxCellUser);

    /// <summary>A cell of the other side; the middle column counts as not left.</summary>
    public int GetOppositeSideCell(int iCell)
    {
        FillCellLists();
        return (iCell % GoalCells.Columns < 4 ? lstCellIndicesRight : lstCellIndicesLeft).PickRandom();
    }

    private void FillCellLists()
    {
        if (lstCellIndices.Count > 0) return;
        for (int i = 0; i < GoalCells.Count; i++)
        {
            lstCellIndices.Add(i);
            int column = i % GoalCells.Columns;
            if (column < 4) lstCellIndicesLeft.Add(i);
            else if (column > 4) lstCellIndicesRight.Add(i);
        }
    }

    /// <summary>Picks the cells of this kick. Keeping, the best one lies alone on its side: the dive must be right.</summary>
    public void InitCellSequence()
    {
        FillCellLists();
        lstCellSeqIndices.Clear();
        indxRewCell = -1;
        bool reward = Controller.TakePayingRing() && Controller.CanShowSaveMe() && rewCellRewards is { Count: > 0 }
            && Util.IsEventProbable(rewCellShowProb);
        if (Globals.IsPlayerStriking())
        {
            lstCellIndices.Shuffle();
            for (int i = 0; i < cellSeqLength; i++) lstCellSeqIndices.Add(lstCellIndices[i]);
            int best = Rng.Range(0, cellSeqLength);
            indxCellMaxChance = lstCellSeqIndices[best];
            if (reward) indxRewCell = lstCellSeqIndices[(best + Rng.Range(1, cellSeqLength)) % cellSeqLength];
            return;
        }
        indxCellMaxChance = Rng.Range(0, GoalCells.Count);
        var other = indxCellMaxChance % GoalCells.Columns < 4 ? lstCellIndicesRight : lstCellIndicesLeft;
        other.Shuffle();
        for (int i = 0; i < cellSeqLength - 1; i++) lstCellSeqIndices.Add(other[i]);
        if (reward) indxRewCell = lstCellSeqIndices.PickRandom();
        lstCellSeqIndices.Add(indxCellMaxChance);
        lstCellSeqIndices.Shuffle();
    }

    public async Routine corCellSequence()
    {
        rewCell.Init(indxRewCell, grid, rewCellRewards);
        // What a kick is played by comes first; what else it can win has time until another kick.
        if (!tellsOfStar && hints.Exists() && indxRewCell >= 0 && IsRewardHintDue())
            await corHint(GMHintsPenaltyStrSavBase.HintType.RewardCells,
                lblTapToSelect.ActiveSelf ? [grid.highlight.Node, lblTapToSelect] : [grid.highlight.Node]);
        grid.ShowBest(indxCellMaxChance);
        HUDFPS.inst?.PerformanceCriticalSectionStart();
        // The passes follow one beat from the first cell on: no frame rate slows them down or makes one cell easier than another.
        double start = Time.GameTime;
        timeStood = false;
        for (int pass = 0; timeStood || pass < seqRepeatCount; pass++)
        {
            if (timeStood)
            {
                // A ring that stands still would give away what comes next: it begins again, in another order.
                while (Time.TimeScale == 0) await Wait.NextFrame;
                grid.Flicker(false);
                lstCellSeqIndices.Shuffle();
                (pass, start, timeStood) = (0, Time.GameTime, false);
            }
            bool last = pass == seqRepeatCount - 1;
            if (last) grid.Flicker(true);
            bTapped = false;
            int shown = -1;
            while (!timeStood && CellAt(Time.GameTime - start) is var i && i < lstCellSeqIndices.Count)
            {
                if (i != shown)
                {
                    Highlight(lstCellSeqIndices[shown = i]);
                    if (tellsOfStar) await corHint(GMHintsPenaltyStrSavBase.HintType.StopInGreenCell, [lblTapToSelect]);
                    tellsOfStar = false;
                }
                await Wait.NextFrame;
                if (timeStood || !bTapped) continue;
                // Pressed before this frame: it counts for the cell that was on show until now.
                Choose(lstCellSeqIndices[shown]);
                SoundList.PlaySoundVariation(IsMaxCellSelected() ? sfxCellSelGood : IsRewCellSelected() ? sfxCellSelRew : sfxCellSelBad);
                if (!IsMaxCellSelected()) return;
                grid.Hit();
                pressLight.Leave(grid.best.Node.Position, new(grid.best.Width, grid.best.Height));
                await Wait.Seconds(HitSecs);
                return;
            }
            if (timeStood) continue;
            if (last) break;
            grid.HideHighlight();
            // No ring, no chance to stop it on.
            lblGoalSelProb.Text = NoValue;
            lblGoalSelProb.Color = Palette.Chalk;
            CellShown = -1;
            start += lstCellSeqIndices.Count * (double)delaySeqCell + delaySeqEnd;
            await Wait.Seconds(start - Time.GameTime);
        }
        Choose(lstCellSeqIndices[^1]);
        await Wait.Seconds(LastCellSecs);
    }

    /// <summary>How many cells of a pass have had their time; a frame that ends on the beat has reached it.</summary>
    private int CellAt(double t) => (int)((t + 1e-4) / delaySeqCell);

    private void Highlight(int cell)
    {
        CellShown = cell;
        grid.ShowHighlight(cell, overBest: cell == indxCellMaxChance);
        lblGoalSelProb.SetText(GetPercentString_Deci0(GetCellGoalProb(cell)).AsSpan().Trim());
        lblGoalSelProb.Color = cell == indxCellMaxChance ? Palette.Sun : Palette.Chalk;
        SoundList.PlaySoundVariation(cell == indxCellMaxChance ? sfxCellMaxChance : cell == indxRewCell ? sfxCellRew : sfxCell);
    }

    /// <summary>From here on the kick counts, and nothing leads out of it.</summary>
    private void Choose(int cell)
    {
        indxCellUser = cell;
        HideButtons();
        Controller.DrawCell();
        CellShown = -1;
        bTapped = false;
        grid.Flicker(false);
        HUDFPS.inst?.PerformanceCriticalSectionEnd();
    }

    protected abstract bool IsRewardHintDue();
    protected abstract bool IsGreenCellHintDue();
    protected abstract bool IsArrowHintDue();
}
