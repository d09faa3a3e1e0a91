/*
 * Follows single kicks from the choice to the counted result and checks the score, the display,
 * the time scale, memory use and the files on disk. Most tests enter a mode with KickTests.Enter,
 * bring about a kick with Trial.Kick, Controller.ForceKick or Shoot, and step frames until the
 * kick count or the controller's state changes. Controller, Run and Kicks look up the current mode
 * on each use, so after a change of mode the same name reads another run. The last test copies the
 * data folder at chosen moments and starts the game from those copies.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>How a kick ends, whatever the ball does and whoever leaves.</summary>
public class KickFlowTests
{
    private static GMContPenaltyStrSavBase Controller => (GMContPenaltyStrSavBase)InPlay.Controller;
    private static GMHSStatsBase Run => StatsService.Get()!.GetCurrGMHSStats()!;
    private static int Kicks => Run.GetTotalStat2();

    /// <summary>A kick that flies where the test wants, past a keeper who is beaten.</summary>
    private static void Shoot(float x, float y, float z, float secs)
    {
        // The draw is a goal for each shot, even for those aimed wide. The ball's path is replaced
        // after it, so the score can only follow where the ball really goes.
        Controller.ForceKick(4, goal: true);
        InPlay.Ball.SetKickParams(new Vector3(x, y, z), default, secs);
    }

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo, true)]
    [InlineData(GameMode.PenaltySaveTurbo, false)]
    public void A_goal_is_what_crosses_the_line_between_the_posts_and_under_the_bar(GameMode gm, bool strikes) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        int strays = 0;
        // Counts the log's report of a kick that ended nowhere. Just one shot below stops short of
        // the line, hence the 1 expected at the end; a wide or high shot must not be reported.
        Log.Sink += (text, _) => strays += text.Contains("A kick ended nowhere") ? 1 : 0;
        // Targets are set relative to the goal's own measures, so they keep their meaning if the
        // goal is resized: 0.45 inside the post goes in, 0.05 inside comes out again.
        float line = Globals.inst.goalLineZMin, wide = Globals.inst.goalHalfWidth, high = Globals.inst.goalHeight;
        foreach (var (x, y, z, secs, goal) in ((float, float, float, float, bool)[])
            [
                (-12, 6, line, 0.7f, true), (wide - 1, 2, line, 0.7f, true),
                (wide + 1.5f, 2, line, 0.7f, false), (-30, 5, line, 0.7f, false), (0, high + 1.5f, line, 0.7f, false), // past it
                (wide - 0.45f, 3, line, 0.7f, true), (wide - 0.05f, 3, line, 0.7f, false), // in off the post, out off the post
                (0, 0.5f, -45, 2, false), // hardly touched: it stops on the way
            ])
        {
            int kicks = Kicks, points = Run.GetTotalStat1();
            Shoot(x, y, z, secs);
            // The limit grows with the flight: 5.7 for a shot of 0.7, and 7 for the one that takes
            // 2.
            Fresh.StepUntil(() => Kicks > kicks, 1 + secs + 3 + 1);
            // A point is due when goal and strikes agree: a striker scores with a goal, a keeper
            // with a ball that stays out. A wide shot in the save mode gives false == false, so
            // the points must rise.
            Assert.True(Run.GetTotalStat1() > points == (goal == strikes), $"to {x}, {y}, {z}: crossed at {InPlay.Ball.CrossedAt}");
            // A miss may start a scene or end the run, so both are cleared away before the next
            // shot.
            Globals.cutsceneManager.Abort();
            InPlay.Match.StartNewMatch();
            Fresh.Steps(2);
        }
        Assert.Equal(1, strays);
    });

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo)]
    [InlineData(GameMode.PenaltySaveTurbo)]
    public void From_the_whistle_to_the_result_a_kick_takes_no_memory(GameMode gm) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        var robot = new Robot(0);
        // A reward that is paid, or a collection that another test brings about, makes some kicks take a little: not each of them.
        var wasteful = new List<int>();
        // One kick without a wasteful frame is enough to pass, and up to 14 are tried. Code that
        // allocates during every kick can never bring a 0 into the list.
        while (wasteful.Count < 14 && !wasteful.Contains(0))
        {
            int kicks = Kicks, frames = 0;
            // The robot plays in the loop's last part, outside the two memory readings, so what it
            // allocates itself is not held against the game.
            for (double end = Time.GameTime + 30; Kicks == kicks; robot.Play(Controller.hud))
            {
                Assert.True(Time.GameTime < end && !Run.IsGameOver, $"kick {kicks} does not end");
                // Read before the step, so the frame that leads into CellSelect is not measured.
                // The comparison relies on the order of the State values. The frame that counts
                // the kick is left out too, by the check on Kicks.
                bool whistled = Controller.GetState() >= GMContPenaltyBase.State.CellSelect;
                long before = GC.GetAllocatedBytesForCurrentThread();
                Fresh.Steps();
                if (whistled && Kicks == kicks && GC.GetAllocatedBytesForCurrentThread() > before) frames++;
            }
            wasteful.Add(frames);
        }
        Assert.True(wasteful.Contains(0), $"frames that took memory, kick by kick: {string.Join(", ", wasteful)}");
    });

    [Theory]
    [InlineData(GameMode.PenaltySaveRelax, SubGameMode.None)]
    [InlineData(GameMode.PenaltyShootoutTurbo, SubGameMode.PenaltyShootout05)]
    public void The_score_stays_on_show_from_a_success_to_the_next_choice(GameMode gm, SubGameMode sgm) => Fresh.Run(() =>
    {
        KickTests.Enter(gm, sgm);
        var hud = ((GMContPenaltyBase)InPlay.Controller).Hud;
        Fresh.StepUntil(() => hud.CellShown >= 0);
        Trial.Kick(good: true);
        // The big number has to come and go first; the check on the panel covers the time from
        // there to the next lit cell.
        Fresh.StepUntil(() => hud.lblBigNumber.Node.ActiveSelf, 5);
        Fresh.StepUntil(() => !hud.lblBigNumber.Node.ActiveSelf, 5);
        for (double end = Time.GameTime + 10; hud.CellShown < 0; Fresh.Steps())
        {
            Assert.True(Time.GameTime < end);
            Assert.Equal(1, hud.pnlMisc.Alpha);
        }
    });

    /// <summary>From 20 points on it is speed 4.</summary>
    [Fact]
    public void The_speed_is_written_large_only_when_it_changes() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.PenaltyStrikeRelax);
        var hud = ((GMContPenaltyStrSavBase)InPlay.Controller).hud;
        Fresh.StepUntil(() => hud.CellShown >= 0);
        // Four good kicks from 17 lead to 18, 19, 20 and 21. The first shows speed 3 large because
        // the jump in score changed it, the third shows speed 4 large on reaching 20, and the
        // other two stay at scale 1.
        Trial.Score(17);
        var seen = new List<string>();
        for (int kick = 0; kick < 4; kick++)
        {
            Trial.Kick(good: true);
            float largest = 0;
            for (double end = Time.GameTime + 20; hud.CellShown < 0; Fresh.Steps())
            {
                Assert.True(Time.GameTime < end);
                if (hud.goLevel.ActiveInTree) largest = Math.Max(largest, hud.goLevel.LocalScale.X);
            }
            // Gives the label time to shrink back, so that the second figure is its resting size.
            Fresh.Steps(30);
            seen.Add($"{hud.lblLevel.Text}: {largest}, then {hud.goLevel.LocalScale.X}");
        }
        Assert.Equal(["Speed 3: 1.25, then 1", "Speed 3: 1, then 1", "Speed 4: 1.25, then 1", "Speed 4: 1, then 1"], seen);
    });

    [Fact]
    public void A_won_shoot_out_is_in_full_view_until_the_result_covers_it() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.PenaltyShootoutTurbo, SubGameMode.PenaltyShootout03);
        var match = StatsService.Get()!.GetCurrMatchStats()!;
        var hud = ((GMContPenaltyBase)InPlay.Controller).Hud;
        // A shoot-out can be decided before its kicks are used up, so the match is asked for its
        // end. Both sides' lists are added because either may grow.
        while (!match.IsEndOfMatch())
        {
            int kicks = match.Player.goals.Count + match.Rival.goals.Count;
            Fresh.StepUntil(() => hud.CellShown >= 0);
            Trial.Kick(good: true);
            Fresh.StepUntil(() => match.Player.goals.Count + match.Rival.goals.Count > kicks, 10);
        }
        // Measured in real time, so the limit still runs out if game time is held. The cover is
        // checked in each frame up to the result, as a short flash would be missed otherwise.
        for (double end = Time.RealTime + 5; !MatchResultScreen.IsActive(); Fresh.Steps())
        {
            Assert.True(Time.RealTime < end);
            Assert.False(Globals.fadeEffect.cover.Node.ActiveSelf);
        }
    });

    [Fact]
    public void Saving_a_match_takes_no_memory_of_its_frame() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        var progress = PlayerProgressService.Get()!;
        // The least allocation fails this, since the measured amount is compared with exactly 0.
        Assert.Equal(0, Fresh.Allocated(() => progress.Save(bLastSaveFrameCheckON: false)));
    });

    [Fact]
    public void Whoever_leaves_takes_no_result_along() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        int kicks = Kicks;
        Controller.ForceKick(3, goal: true);
        // The result is due but not yet booked, the moment when a late delivery could land in
        // whichever mode is open next.
        Fresh.StepUntil(InPlay.Match.IsDeliveryResultPending, 4);
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
        Globals.SetGameMode(GameMode.PenaltySaveRelax, SubGameMode.None);
        Fresh.Steps(120);
        // Kicks and Run now read the save mode. After 120 frames there it must have received
        // neither the kick nor the goal; the last lines check that the first mode did not gain one
        // either.
        Assert.Equal((0, 0), (Kicks, Run.GetTotalStat1()));
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
        Globals.SetGameMode(GameMode.VuvodidOzavudUrovo, SubGameMode.None);
        Assert.Equal(kicks, Kicks);
    });

    [Fact]
    public void Nobody_meets_rivals_in_his_own_shirt_in_a_mode_that_rested_when_he_changed_it() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.PenaltyStrikeRelax);
        Controller.UpdateCPUCharacterCC(out var rival);
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
        // He takes the rival's own country while no mode is open, so the mode can notice the clash
        // only on being entered again.
        PlayerProgressService.Get()!.SetCountrySelection(rival + ",Rival,Rival");
        Globals.SetGameMode(GameMode.PenaltyStrikeRelax, SubGameMode.None);
        Controller.UpdateCPUCharacterCC(out var now);
        // The lengths are checked as well, since two empty codes or one missing code would make
        // the comparison meaningless.
        Assert.True(rival.Length == 2 && now.Length == 2 && now != rival, $"{rival}, {now}");
    });

    [Fact]
    public void Putting_the_window_away_settles_a_kick_that_is_due_at_once_and_only_once() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        foreach (int frames in (int[])[1, 32]) // before and during the fade
        {
            int kicks = Kicks;
            Controller.ForceKick(3, goal: false);
            Fresh.StepUntil(InPlay.Match.IsDeliveryResultPending, 4);
            Fresh.Steps(frames);
            Assert.Equal(kicks, Kicks);
            World.SetFocus(false);
            // No frame passes between losing the focus and this check, so the result must be
            // booked inside that very call. The later checks show that the delivery still under
            // way does not book it again.
            Assert.Equal(kicks + 1, Kicks);
            World.SetFocus(true);
            Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.Standby, 5);
            Assert.Equal(kicks + 1, Kicks);
            // The next kick waits for him.
            Fresh.StepUntil(PauseScreen.IsActive, 2);
            Fresh.Play("wait 0.5\nkey Escape");
            Fresh.StepUntil(static () => !PauseScreen.IsActive() && Controller.GetState() == GMContPenaltyBase.State.CellSelect, 3);
            Assert.Equal(kicks + 1, Kicks);
        }
    });

    [Fact]
    public void A_new_kick_ends_slow_motion_and_hints_and_gives_back_only_what_they_took() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.CellSelect);
        var other = new object();
        foreach (bool paused in new[] { false, true })
        {
            UserSettings.SlowMo = true;
            (Globals.striker.slowMoProb, Globals.striker.slowMoMinGoalProb) = (100, 0);
            Trial.Kick(good: true);
            Fresh.StepUntil(static () => Globals.SlowMStriker.GetState() == SlowMoManager.SlowMoManagerState.SlowSpeed, 4);
            // The kick camera is off during slow motion, so finding it on after the restart shows
            // that it was given back.
            Assert.False(InPlay.Match.GetKickCam()!.Enabled);
            Restart(paused);
            Assert.True(InPlay.Match.GetKickCam()!.Enabled && Controller.hud.pnlInfo.Node.ActiveInTree
                && !Globals.tapToSkip.pnl.Node.ActiveInTree);

            UserSettings.TimingHint = true;
            _ = Controller.hud.hints!.Run(
                Controller.hud.hints.corShowHint(GMHintsPenaltyStrSavBase.HintType.RewardCells, null,
                    [Controller.hud.grid.highlight.Node]));
            Fresh.Steps(30);
            // The hint has stopped time and switched off the HUD camera; without this check the
            // restart might have nothing to undo.
            Assert.Equal((0, false), (Time.TimeScale, InPlay.HudUICam.Enabled));
            Restart(paused);
            Assert.True(InPlay.HudUICam.Enabled && Controller.hud.grid.highlight.Node.ActiveSelf
                && !Controller.hud.hints.Node.ActiveSelf);
            UserSettings.TimingHint = false;
        }

        // Somebody else may hold the time meanwhile: it stands still until he lets go.
        void Restart(bool paused)
        {
            if (paused) TimePause.Hold(other, 0);
            InPlay.Match.StaminaAddedContinueMatch();
            Assert.Equal(paused ? 0 : 1, Time.TimeScale);
            TimePause.Release(other);
            Assert.Equal(1, Time.TimeScale);
        }
    });

    [Fact]
    public void A_tap_skips_the_slow_moment_and_the_scene_after_a_miss() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.CellSelect);
        UserSettings.SlowMo = true;
        Globals.keeper.slowMoProb = 100;
        Trial.Kick(good: false, cell: 17);
        Fresh.StepUntil(static () => Globals.SlowMKeeper.GetState() == SlowMoManager.SlowMoManagerState.SlowSpeed);
        Tap(Key.Space);
        // The tap must end the slow moment completely: full speed and the kick camera back on, not
        // just a faster clock.
        Assert.Equal((1, true), (Time.TimeScale, InPlay.Match.GetKickCam()!.Enabled));
        Fresh.StepUntil(Globals.cutsceneManager.IsActive, 2);
        Fresh.Steps(3);
        Tap(Key.PadA);
        // The short limit is what proves the skip, and the count of 1 after it shows that cutting
        // the scene short neither loses the kick nor books it twice.
        Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.Standby, 0.3);
        Assert.Equal(1, Kicks);

        // Press and release each get a frame of their own, so the game can see the key both go
        // down and come up.
        static void Tap(Key key)
        {
            Input.Push(new InputEvent(InputKind.Down, key, default, Time.RealTime));
            Fresh.Steps();
            Input.Push(new InputEvent(InputKind.Up, key, default, Time.RealTime));
            Fresh.Steps();
        }
    });

    [Fact]
    public void A_lost_kick_counts_once_whenever_the_game_is_killed()
    {
        string data = Fresh.Folder(), drawn = Fresh.Folder(), counted = Fresh.Folder(), saved = Fresh.Folder(), left = Fresh.Folder(),
            second = Fresh.Folder();
        Fresh.Run(() =>
        {
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
            Lose();
            // The kick is chosen and its loss drawn, but not yet counted; this copy must still
            // bring it back as one kick.
            Copy(data, drawn);
            Fresh.StepUntil(static () => Kicks == 1);
            Copy(data, counted);
            Player.Saves();
            Copy(data, saved);
            // Killed between the save and the removal of the mark.
            Copy(data, left);
            // Puts the mark back beside a save that already holds its kick. Counting both would
            // give 2, while 1 is expected.
            foreach (var mark in Directory.GetFiles(drawn, "kick-*")) File.Copy(mark, Path.Combine(left, Path.GetFileName(mark)));
            Assert.Empty(Directory.GetFiles(saved, "kick-*"));

            Player.Saves();
            Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.Standby);
            Lose();
            Fresh.StepUntil(static () => Kicks == 2);
            Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.Standby);
            // The save that holds the second must leave the mark of the third alone.
            Lose();
            Player.Saves();
            // Two kicks are counted and saved, and the third is known only by its mark, which
            // gives 3 on the next start.
            Copy(data, second);
        }, data);
        foreach (var (folder, kicks) in ((string, int)[])[(drawn, 1), (counted, 1), (saved, 1), (left, 1), (second, 3)])
        {
            // Killed once more before anything is saved, it is still the same kick.
            var again = Fresh.Folder();
            // The copy is taken straight after loading, before this test saves anything, so the
            // second start meets whatever the first left on disk. A kick added anew at each start
            // would show up here.
            Fresh.Run(() => { Comes(kicks); Copy(folder, again); }, folder);
            Fresh.Run(() => Comes(kicks), again);
        }

        static void Comes(int kicks)
        {
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
            Assert.Equal((kicks, 0), (Kicks, Run.GetTotalStat1()));
        }

        static void Lose()
        {
            Fresh.StepUntil(static () => Controller.hud.CellShown >= 0);
            // Both draws are set to 0, so whichever cell is lit the kick is lost. Waiting for
            // ChanceSelect makes sure that the choice has been taken in before any copy is made.
            Controller.specialCellProb = Controller.otherCellProb = 0;
            Controller.hud.OnTapToSelect();
            Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.ChanceSelect);
        }

        // The disk as it is at this moment, which is all that a killed game leaves.
        static void Copy(string from, string to)
        {
            // Pending writes are completed first, so that the copy does not catch a half-written
            // state. The session is still running, so nothing done at a proper end gets in.
            Disk.Finish();
            foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
            {
                if (Path.GetFileName(file) == "running") continue;
                var copy = Path.Combine(to, Path.GetRelativePath(from, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy, overwrite: true);
            }
        }
    }
}
