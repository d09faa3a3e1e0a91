/*
 * Builds the display of both choices and fills the fields that the selection routines later fade,
 * move and write to. LayOutChoices is the way in: it lays two chance plates on one spot, then adds
 * the cells, the meter, the flying number and the button that takes the tap. It has to run before
 * LayOutHelp, which marks nodes made here, and NameChance needs both to have run.
 */
namespace DuridaRuvir;

// Where the two choices stand. The goal keeps the middle.
public abstract partial class GMHUDPenaltyBase
{
    /// <summary>A group that fades in and out as one. Until its turn comes it is not seen.</summary>
    protected static (Panel, TweenAlpha) Fading(Node n, float seconds = 0.09f)
    {
        var panel = n.Add<Panel>(p => p.Alpha = 0);
        var tween = n.Add(new TweenAlpha { From = 0, To = 1, Duration = seconds, Ease = Ease.OutCubic });
        return (panel, tween);
    }

    private readonly List<Label> chanceWords = [];

    /// <summary>What the player waits for goes fast.</summary>
    private const float ChoiceFadeSecs = 0.05f, FlySecs = 0.12f, TurboDarkSecs = 0.3f;

    protected void LayOutChoices(Node at, Mode mode, bool strikes)
    {
        if (mode.IsTurbo) delaySeqEnd = TurboDarkSecs;
        // The chance stands still above the bar: first that of the highlighted cell, then over the same place that of the kick.
        var info = at.Group("pnlInfo");
        (pnlInfo, twInfo) = Fading(info);
        LayOutChance(info, strikes, out lblInfoGoalProb);
        lblInfoGoalProb.Node.WillMove();
        var common = at.Group("pnlGoalSelCommon");
        (pnlGoalSelCommon, twGoalSelCommon) = Fading(common, ChoiceFadeSecs);
        LayOutChance(common, strikes, out lblGoalSelProb);

        var cells = at.Group("pnlGoalCellSel");
        (pnlGoalCellSel, twGoalCellSel) = Fading(cells, ChoiceFadeSecs);
        LayOutCells(cells);
        // Two nodes, because two conditions switch them: corCellSelect hides the outer one when a
        // hint is due, while Update hides the prompt inside whenever the help has the keys.
        lblTapToSelect = cells.Corner(Pivot.Bottom).Group("lblTapToSelect");
        starPrompt = lblTapToSelect.Prompt("Stop on the star").At(640, 685);
        LayOutMeter(at.Group("pnlGoalChanceSel"));

        pressLight = PressLight.Build(at);

        lblFlyHelper = at.Number("", 46).Aligned(TextAlign.Right, 140).Named("lblFlyHelper");
        tpFlyHelper = lblFlyHelper.Node.Add(new TweenPosition { Duration = FlySecs, Ease = Ease.OutCubic });
        // corFly waits for the position tween only, so this fade must not last longer than the
        // flight.
        taFlyHelper = lblFlyHelper.Node.Add(new TweenAlpha { From = 1, To = 0.6f, Duration = FlySecs });

        var big = at.Corner(Pivot.Top).Group("BigNumber");
        lblBigNumber = big.Number("", 104).Aligned(TextAlign.Center, 400).At(440, 22);
        // Behind it white shirts and flags are waved.
        (lblBigNumber.OutlineColor, lblBigNumber.OutlineWidth) = (Palette.Ink, 5);
        // corBigNumber takes this duration off its holding time, 0.5 - 0.09 = 0.41 seconds, so it
        // must stay below BigNumberSecs.
        twBigNumber = lblBigNumber.Node.Add(new TweenAlpha { From = 0, To = 1, Duration = 0.09f, Ease = Ease.OutCubic });

        // Any press on the play field is the tap; what lies over it keeps its clicks.
        var ground = at.Add("Field").At(640, 360);
        // Added last, the field would lie over everything else and take its clicks.
        ground.SiblingIndex = 0;
        field = ground.Add<Button>(b => (b.Width, b.Height, b.OnPress, b.SkipFocus, b.Clicked) = (4000, 4000, true, true, OnTapToSelect));
    }

    /// <summary>The quality of the choice. It is no chance: cell and kick must both come off.</summary>
    private static string ChanceOf(bool strikes) => strikes ? "Aim" : "Reach";

    /// <summary>Where the sides take turns, each kick says what its chance is of.</summary>
    protected void NameChance(bool strikes)
    {
        foreach (var words in chanceWords) words.textLoc = Loc(ChanceOf(strikes));
        chanceHelp.Title = ChanceOf(strikes);
    }

    /// <summary>
    /// The position is fixed here so that both plates coincide; SayChanceBelow copies text and
    /// colour to the lower one before the upper one goes.
    /// </summary>
    private void LayOutChance(Node at, bool strikes, out Label number)
    {
        var plate = Pale.Group(at).Plate(300, 68).At(490, 138);
        var words = plate.Text(ChanceOf(strikes), 22, Face.Bold, Palette.Chalk);
        chanceWords.Add(words);
        words.Aligned(TextAlign.Left, 126).At(20, 12).Height = 45;
        number = plate.Number("", 46).Aligned(TextAlign.Right, 140).At(142, 6);
    }

    private void LayOutCells(Node at)
    {
        grid = at.Add<GoalGrid>();
        best0(at.Add("Best"));
        var reward = at.Add("RewardCell");
        reward.Add<Box>(b => (b.Width, b.Height, b.Radius, b.Color, b.Border, b.BorderColor) = (70, 70, 8, Palette.Plate, 3,
            Palette.Chalk));
        rewCell = reward.Add<CellSelectRewCell>();
        // Both icons stand on the same spot and would cover each other if shown together.
        rewCell.sprSC1 = Coin("coin");
        rewCell.sprHC = Coin("diamond");
        rewCell.lblAmt = reward.Number("", 20).Aligned(TextAlign.Center, 70).At(-35, 4);

        var edge = at.Add("Highlight");
        grid.highlightEdge = edge.Add<Box>(b => (b.Radius, b.Color, b.BorderColor) = (12, Color.Clear, Palette.Ink));
        grid.highlight = edge.Add("Ring").Add<Box>(b => (b.Radius, b.BorderColor) = (10, Palette.Chalk));

        void best0(Node n)
        {
            grid.best = n.Add<Box>(b => (b.Radius, b.Color, b.Border, b.BorderColor) = (8, Palette.Sun, 2, Palette.Ink));
            grid.bestStar = n.Add("Star").Add<Sprite>(s => (s.Name, s.Width, s.Height, s.Color) = ("icon/star", 44, 44, Palette.Ink));
        }

        Sprite Coin(string name) => reward.Add(name, n => n.LocalPosition = new Vector3(0, 10, 0))
            .Add<Sprite>(s => (s.Name, s.Width, s.Height) = ("icon/" + name, 34, 34));
    }

    /// <summary>
    /// Odd, so that one bar is the exact middle: k runs from -12 to 12. The 12.5 used below is half
    /// of this count and has to change with it.
    /// </summary>
    private const int Bars = 25;
    private const float BarStep = 16.6f, BarHeight = 12, NarrowestBar = 34, WidestBar = 126;

    /// <summary>Shape, brightness and number all say "middle".</summary>
    private void LayOutMeter(Node at)
    {
        (pnlGoalChanceSel, twGoalChanceSel) = Fading(at, ChoiceFadeSecs);
        lblTapToStop = at.Corner(Pivot.Bottom).Prompt("Stop in the middle").At(640, 685);
        var plate = at.Corner(Pivot.Center).Plate(176, 486, 14).At(1036, 138);
        lblChancePercent = plate.Number("", 38).Aligned(TextAlign.Center, 176).At(0, 16);
        var scale = plate.Group("Scale").At(88, 270);
        for (int i = 0; i < Bars; i++)
        {
            int k = i - Bars / 2;
            // The middle bar has v = 1 and the full width of 126; the outermost have v = 0.04 and
            // are about 36 wide.
            float v = 1 - Math.Abs(k) / 12.5f, w = Mathx.Lerp(NarrowestBar, WidestBar, MathF.Pow(v, 1.15f));
            // On each side of the gold bar every shade covers three bars: 1 to 3, 4 to 6, 7 to 9
            // and 10 to 12.
            var color = k == 0 ? Palette.Sun : Color.Rgb(v > 0.72f ? 0xA9B5FF : v > 0.48f ? 0x7484F2 : v > 0.24f ? 0x4B5ACD : 0x343E9C);
            scale.Add("Bar", n => n.LocalPosition = new Vector3(0, -k * BarStep, 0))
                .Add<Box>(b => (b.Width, b.Height, b.Radius, b.Color) = (w, BarHeight, 3, color));
        }
        // 207.5, half a step beyond the centre of the last bar. With this reach the arrow reads
        // 100 * v percent at the centre of a bar, for example 92 beside the middle.
        arrowReach = 12.5f * BarStep;
        // Stays a direct child of the scale: corChanceArrow takes the parent's position as the
        // middle of the meter.
        arrow = scale.Add("Arrow");
        arrow.Add<Sprite>(s => (s.Name, s.Width, s.Height) = ("shape/meter-arrow", 172, 50));
        // Plays only in the extra time, once arrowSelSecs has run out without a tap.
        tsChanceArrow = arrow.Add(new TweenScale
        {
            From = Vector3.One, To = new Vector3(1.12f, 1.12f, 1), Duration = 1f / 6,
            Style = TweenStyle.PingPong
        });
    }
}
