/*
 * Plays whole kicks and checks on the canvas that toast, hints, score, stars and meter do not
 * cover one another or the goal. Seen turns a node into the rectangle a player can make out, or
 * null, and most of the checks here compare such rectangles. Each test enters a mode through
 * KickTests.Enter inside Fresh.Run, then steps the game until a state is reached and looks.
 * Controller casts the current controller of the game, so it can be read only after a penalty mode
 * has been entered.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>At the upper edge and in the upper right corner much wants to be seen, and one thing at a time can be.</summary>
public class PlacesTests
{
    private static GMContPenaltyStrSavBase Controller => (GMContPenaltyStrSavBase)Globals.currGMController!;

    /// <summary>What the player sees of it, on the canvas; nothing while it is away.</summary>
    private static Rect? Seen(Node? piece)
    {
        // A missing or inactive piece is unseen, and so is one under a hidden UI camera; a piece
        // with no such camera above it goes on to the next check.
        if (piece is not { ActiveInTree: true } || piece.GetAbove<UICamera>() is { Visible: false }) return null;
        // A faded panel or a width scaled to nothing on any node up to the root hides the piece
        // too, although the piece itself stays active.
        for (var n = piece; n is not null; n = n.Parent)
            if (n.Get<Panel>() is { Alpha: < 0.01f } || n.LocalScale.X == 0) return null;
        // Stays null until a first widget counts, so a piece with nothing drawn in it is reported
        // as unseen and not as an empty rectangle.
        Rect? all = null;
        foreach (var w in piece.GetAllBelow<Widget>())
        {
            // Other widgets take up room without showing anything themselves, and an empty label
            // would stretch the rectangle for nothing.
            if (w is not (Box or Label or Sprite) || w is Label { Text.Length: 0 }) continue;
            // Of the ring on the best cell only the edge is drawn.
            if (w.Alpha < 0.01f && w is not Box { Border: > 0 }) continue;
            Vector3 a = w.Node.TransformPoint(new(w.LocalRect.X, w.LocalRect.Y, 0)),
                b = w.Node.TransformPoint(new(w.LocalRect.Right, w.LocalRect.Top, 0));
            // Grows the rectangle to hold the widget as well: (10, 10) to (30, 20) joined with (0,
            // 15) to (20, 40) gives (0, 10) to (30, 40). For the first widget its own corners
            // stand in for the missing ones.
            float x = Math.Min(a.X, all?.X ?? a.X), y = Math.Min(a.Y, all?.Y ?? a.Y);
            all = new Rect(x, y, Math.Max(b.X, all?.Right ?? b.X) - x, Math.Max(b.Y, all?.Top ?? b.Y) - y);
        }
        return all;
    }

    /// <summary>Below stands the ring, and what a pause has to tell is not about it.</summary>
    [Fact]
    public void A_pause_tells_at_once_and_the_match_that_goes_on_has_its_place_back() => Fresh.Run(static () =>
    {
        // The ring must be up before the pause, since the place that the toast has to give back is
        // the one above it. The toast is held for 4 seconds, far longer than the short waits, so
        // at the end it has not simply run out: the last line wants "see Copied" to fail.
        KickTests.Enter(GameMode.PenaltyStrikeRelax);
        Fresh.StepUntil(static () => Controller.hud.CellShown >= 0, 10);
        Fresh.Play("press pause\nuntil Resume\nwait 1");
        MessageToast.Show("Copied", aHoldSecs: 4);
        Fresh.Play("wait 0.5\nsee Copied\npress Resume\nwait 0.5");
        Assert.NotNull(PlayScript.Run("see Copied"));
    });

    [Theory]
    [InlineData(GameMode.PenaltyStrikeRelax)]
    [InlineData(GameMode.PenaltySaveTurbo)]
    public void In_a_long_run_with_full_chests_and_new_stars_no_two_things_stand_in_one_place(GameMode gm) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        UserSettings.TimingHint = true;
        MessageToast.Init();
        CommodityService.CreditSC1(100_000, "Test", false);
        // Leaves room for a single diamond, so that a reward soon meets a full store.
        CommodityService.CreditHC(CommodityService.GetHCCapacity() - CommodityService.GetHCBalance() - 1, "Test");
        var hud = Controller.hud;
        var robot = new Robot(0);
        var run = StatsService.Get()!.GetCurrGMHSStats()!;
        Node toast = Scenes.FindComponent<MessageToast>()!.Node.FindDeep("Toast")!,
            banner = Scenes.FindComponent<UIAchievementsNotifier>()!.Node.FindDeep("Banner")!,
            balances = CurrencyBar.Inst!.Node.FindDeep("Wallet")!,
            // The first hint tells of the cells, and so belongs over the goal.
            ofCells = hud.hints!.panels[(int)GMHintsPenaltyStrSavBase.HintType.StopInGreenCell];
        (string Name, Func<Rect?> Seen)[] top =
        [
            ("toast", () => Seen(toast)), ("star", () => Seen(banner)), ("score", () => Seen(hud.lblBigNumber.Node)),
            ("hint", () => Seen(hud.hints!.Node)),
            ("cells", () => hud.CellShown >= 0 && !ofCells.ActiveInTree ? Seen(hud.grid.highlight.Node) : null)
        ];
        (string Name, Func<Rect?> Seen)[] corner =
        [
            ("balances", () => Seen(balances)), ("pause", () => Seen(Globals.hud!.btnPause.Node)),
            ("milestones", () => Seen(hud.milestoneItems[0].Node.Parent))
        ];
        // Faults are gathered and not asserted at once, so one run reports every collision it met.
        var faults = new List<string>();
        // Counts the frames in which each piece was seen. Without it a piece that never appeared
        // would pass as one that never collided.
        var seen = new SortedDictionary<string, int>();
        for (int kick = 0; kick < 30; kick++)
        {
            // Kicks 0 to 6 reach the seven targets of the first achievement, kicks 7 to 13 those
            // of the second: kick 9 takes target 2 of RiskyCoins. From kick 14 on no star is
            // added.
            string star = kick < 7 ? "RiskyGems" : "RiskyCoins";
            if (kick < 14) Service.UpdateProgress(gm, star, Service.GetAchievements(gm)[star].progressTragets[kick % 7]);
            bool told = false;
            int kicks = run.GetTotalStat2();
            // One pass is one look at the screen, until the kick is counted. The 40 seconds keep a
            // match that hangs from running for ever.
            for (double end = Time.RealTime + 40; run.GetTotalStat2() == kicks; Fresh.Steps())
            {
                Assert.True(Time.RealTime < end && !run.IsGameOver, $"kick {kick} does not end");
                // Nothing is left to the dice.
                (Controller.specialCellProb, hud.rewCellShowProb, hud.rewCellProb) = (150, 100, 160);
                // Kicks 0, 3, 6 and so on ask for a toast once, while the ring is up, which is
                // when it has to wait for its place.
                if (hud.CellShown >= 0 && !told)
                {
                    told = true;
                    if (kick % 3 == 0) MessageToast.ShowCommodityFull("Lives");
                }
                // Every other time the cell that pays; a keeper who went for it would dive to the wrong side.
                bool earns = kick % 2 > 0 && Globals.IsPlayerStriking() && hud.rewCell.Node.ActiveSelf;
                // The robot stops the arrow. Before that the ring is stopped on the cell whose
                // chance was set above, 150 for the best and 160 for the one that pays; the two
                // differ so that they can be told apart here. Kick 3 of a striker goes for 160 if
                // the reward is shown, kick 4 for 150.
                if (hud.ArrowSwings) robot.Play(hud);
                else if (hud.CellShown >= 0 && hud.GetCellGoalProb(hud.CellShown) == (earns ? 160 : 150)) hud.OnTapToSelect();
                if (MilestoneReachedScreen.IsActive())
                {
                    Fresh.Play("wait 0.5");
                    if (Seen(toast) is not null) faults.Add($"kick {kick}: toast on the title of a milestone");
                    Fresh.Play("key Enter\nwait 0.5");
                }
                // At the upper edge two pieces seen in the same frame are already a fault,
                // wherever they stand. In the corner they may be seen together but may not overlap
                // by more than 1 in both directions.
                Look(top, static (_, _) => true);
                Look(corner, static (a, b) => Math.Min(a.Right, b.Right) - Math.Max(a.X, b.X) > 1
                    && Math.Min(a.Top, b.Top) - Math.Max(a.Y, b.Y) > 1);
            }

            void Look((string Name, Func<Rect?> Seen)[] pieces, Func<Rect, Rect, bool> collide)
            {
                for (int i = 0; i < pieces.Length; i++)
                {
                    if (pieces[i].Seen() is not { } a) continue;
                    seen[pieces[i].Name] = seen.GetValueOrDefault(pieces[i].Name) + 1;
                    // Only earlier pieces are compared, so a pair is reported once in a frame and
                    // a piece never with itself.
                    for (int j = 0; j < i; j++)
                        if (pieces[j].Seen() is { } b && collide(a, b)) faults.Add($"kick {kick}: {pieces[i].Name} on {pieces[j].Name}");
                }
            }
        }
        // The same fault over 12 frames becomes one line that ends in "12 frames".
        Assert.True(faults.Count == 0, string.Join("\n", faults.CountBy(static f => f).Select(static f => $"{f.Key}, {f.Value} frames")));
        // Each had its turn.
        Assert.Equal(top.Length + corner.Length, seen.Count(static s => s.Value > 20));
    });

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo)]
    [InlineData(GameMode.PenaltySaveTurbo)]
    public void In_every_window_the_goal_is_free_and_ring_and_star_lie_on_their_cells(GameMode gm) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        var hud = Controller.hud;
        var prompt = hud.pnlGoalCellSel.Node.FindDeep("lblTapToSelect")!;
        var meter = hud.arrow.Parent!.Parent!;
        foreach (var size in (string[])["1280 720", "2560 1080", "1024 640", "900 1200"])
        {
            Fresh.Play("size " + size);
            // In the first run, and with a meter.
            foreach (int score in (ReadOnlySpan<int>)[0, 12])
            {
                // The new match comes first, as the score is set on the run that is then current.
                InPlay.Match.StartNewMatch();
                Trial.Score(score);
                // After a kick the camera comes back from its end.
                TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: true, cell: 20));
                // Waiting for the kick to be under way keeps the next wait from being met by the
                // ring that stood before it.
                Fresh.StepUntil(static () => InPlay.Match.IsDeliveryResultPending(), 8);
                Fresh.StepUntil(() => hud.CellShown >= 0, 8);
                // Read in the first frame of the ring and compared 40 steps later with the camera
                // as it stands then. A ring placed by a camera still on its way back would be
                // found beside its cell. The cell is kept too, because the ring moves on
                // meanwhile.
                Vector3 ring = hud.grid.highlightEdge.Node.Position, star = hud.grid.best.Node.Position;
                int at = hud.CellShown;
                Fresh.Steps(40);
                Near(ring, at);
                Near(star, hud.GetIndxCellMaxChance());
                // Two opposite corners of the goal. Which of them is left or lower on the canvas
                // is not assumed, hence Min and Max below.
                Vector3 a = Corner(0, 0), b = Corner(GoalCells.Columns, GoalCells.Rows);
                if (score == 0)
                {
                    Assert.True(Seen(prompt)!.Value.Top < Math.Min(a.Y, b.Y), $"{size}: {Seen(prompt)} on the goal from {a} to {b}");
                    continue;
                }
                // With 12 points the tap on a cell is followed by the arrow, and only then is
                // there a meter to measure.
                Fresh.StepUntil(() => hud.CellShown >= 0, 8);
                hud.OnTapToSelect();
                Fresh.StepUntil(() => hud.ArrowSwings, 8);
                Assert.True(Seen(meter)!.Value.X > Math.Max(a.X, b.X), $"{size}: {Seen(meter)} on the goal from {a} to {b}");
            }
            void Near(Vector3 place, int cell)
            {
                // Cells count along the rows: with 8 columns cell 20 would be in column 4 of row
                // 2, its middle at 4.5 and 2.5. The row relies on whole division before the half
                // is added.
                var middle = Corner(cell % GoalCells.Columns + 0.5f, cell / GoalCells.Columns + 0.5f);
                var off = new Vector2(place.X - middle.X, place.Y - middle.Y);
                Assert.True(off.Length() < 1, $"{size}: {off} beside its cell");
            }
        }
        static Vector3 Corner(float column, float row) =>
            UICamera.FromWorld(Controller.GetMainCam(), GoalCells.Corner(column, row));
    });

    private static AchievementsService Service => AchievementsService.Get()!;

    [Fact]
    public void A_full_chest_is_told_beside_the_score_and_not_in_the_next_run() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.PenaltyStrikeRelax);
        MessageToast.Init();
        var toast = Scenes.FindComponent<MessageToast>()!.Node.FindDeep("Toast")!;
        var hud = Controller.hud;
        // The toast is asked for while the ring is up and must stay pending; the good kick then
        // sets it free.
        Tells();
        TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: true));
        // Up to the new score, after it again, and so for three seconds in all.
        Fresh.StepUntil(() => toast.ActiveSelf, 5);
        Fresh.StepUntil(() => hud.lblBigNumber.Node.ActiveSelf, 5);
        Assert.False(toast.ActiveSelf);
        Fresh.StepUntil(() => toast.ActiveSelf, 2);
        Assert.False(hud.lblBigNumber.Node.ActiveSelf);

        // Both ways of leaving the run must drop a toast that still waits, so none may appear in
        // the 300 looks that follow.
        foreach (var way in (string[])["press Restart\nwait 0.5\npress Yes", "press Menu"])
        {
            // A toast left from before would fail the check at the end of Tells.
            Fresh.StepUntil(() => !toast.ActiveSelf, 5);
            Tells();
            Fresh.Play("key Escape\nuntil Paused\nwait 0.5\n" + way);
            for (int i = 0; i < 300; i++, Fresh.Steps()) Assert.False(toast.ActiveSelf);
        }

        void Tells()
        {
            Fresh.StepUntil(() => hud.CellShown >= 0, 20);
            MessageToast.ShowCommodityFull("Lives");
            Fresh.Steps(5);
            Assert.False(toast.ActiveSelf);
        }
    });
}
