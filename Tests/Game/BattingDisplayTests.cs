/*
 * Plays practice deliveries through scripted input and checks what the batting display answers:
 * the timing verdict, the buttons in reach, the count on a boost and the wrapping of text over the
 * pitch. A test body runs inside Fresh.Run; all but the text test call NetsTests.Open first,
 * because they read the live match through InPlay. Fresh.Play takes a script of commands parted by
 * line breaks, and the asserts then read the state it left. Some tests write static settings such
 * as Batsman.EARLY_TIMING_SECS or UserSettings.UseReady, and they do so before the step that reads
 * them.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>What the player presses while he bats, and what the displays answer.</summary>
public class BattingDisplayTests
{
    private static BattingHUD Display => InPlay.Batting.GetHUD();

    /// <summary>
    /// Three presses of Strike are compared: one that brings up the advice, one after the advice
    /// was switched off, and one with the ball in the air.
    /// </summary>
    [Fact]
    public void Strike_waits_for_the_ball_says_so_once_and_counts_once() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        Fresh.Play("wait 0.5\npress btnDir1\nwait 0.2\npress I am ready\nwait 1.5\npress Strike\nuntil Wait for the ball");
        // Once the advice is dismissed for good, pressing Strike with the ball still in hand must
        // neither open a dialog nor start a stroke.
        Fresh.Play("press Don't show this again\nwait 0.3\npress OK\nwait 0.4\npress Strike\nwait 0.3");
        Assert.False(DialogService.Get().IsDialogActive());
        Assert.True(InPlay.Ball.IsInHand());
        Fresh.StepUntil(static () => !InPlay.Ball.IsInHand(), 3);
        // A tenth of a second after the release is far ahead of the right moment, so the one
        // stroke is spent on a verdict of too early.
        Fresh.Play("wait 0.1\npress Strike\nwait 0.1");
        Assert.Equal(eTimingStatus.TooEarly, InPlay.TimingHint.timingStatus);
        Assert.Equal("Too early", InPlay.TimingHint.lblStatus.Text);
        // There is nothing left to press.
        Assert.False(Display.btnStrike.IsInReach());
        // The next delivery starts a fresh choice; the third direction must arrive as 3 with the
        // aerial part at 0.
        InPlay.Practice.StartDelivery();
        Fresh.Play("wait 0.2\npress btnDir3");
        Assert.Equal((3, 0), (InPlay.Batsman.shotSel.iDir, InPlay.Batsman.shotSel.iAerial));
    });

    /// <summary>
    /// The two flags are opposites: with the setting on, a direction leaves the Ready button
    /// waiting; with it off, the same press sets the bowler running and brings up Strike.
    /// </summary>
    [Theory]
    [InlineData(true, false), InlineData(false, true)]
    public void Without_the_Ready_button_a_direction_is_enough(bool usesReady, bool runs) => Fresh.Run(() =>
    {
        NetsTests.Open();
        UserSettings.UseReady = usesReady;
        Fresh.Play("wait 2.5\npress btnDir2\nwait 0.1");
        Assert.Equal(runs, InPlay.Bowler.IsBowlAnimActive());
        Assert.Equal(runs, Display.btnStrike.Node.IsSeen());
        Assert.Equal(!runs, Display.btnReady.Node.IsSeen());
        // Whoever needs no button may step until the ball comes.
        Fresh.Play(usesReady ? "press I am ready" : "wait 0.1");
        Assert.Equal(!usesReady, Display.swipeController.Enabled);
    });

    /// <summary>
    /// With the perfect moment at 1, a perfect window of 0.125 and an early one of 0.25, the rows
    /// fit bounds counted back from 1: 0.9 is perfect, 0.8 is early, and exactly 0.75 is already
    /// too early. Past 1 it is late, as at 1.1.
    /// </summary>
    [Theory]
    [InlineData(1.1f, eTimingStatus.Late, 2), InlineData(1, eTimingStatus.Perfect, 0), InlineData(0.9f, eTimingStatus.Perfect, 0)]
    [InlineData(0.8f, eTimingStatus.Early, 0), InlineData(0.75f, eTimingStatus.TooEarly, 0), InlineData(0.5f, eTimingStatus.TooEarly, 0)]
    public void The_meter_judges_by_the_ball_s_own_clock(float t, eTimingStatus verdict, int late) => Fresh.Run(() =>
    {
        NetsTests.Open();
        Batsman.EARLY_TIMING_SECS = 0.25f;
        var (hint, ball) = (InPlay.TimingHint, InPlay.Ball);
        (hint.perfectDelay, hint.dynamicPerfectTimingMaxDelay, hint.nLateStrikePress) = (1, 0.125f, 1);
        ball.speed = 20;
        ball.Node.Position = new Vector3(0, 4, 41);
        ball.BallPhysicsInit_ComputeOnly(new Vector3(0, 1, 2), ball.Node.Position);
        ball.BallReleased();
        // The ball is moved on by t in one call and no frame runs before the press, so the verdict
        // can rest on nothing but the ball's own time.
        ball.BallPhysicsUpdate(t);
        hint.OnStrikeBtnPressed();
        Assert.Equal((verdict, late), (hint.timingStatus, hint.nLateStrikePress));
        // Measured against its starting place, the marker goes from -1 at release to 1 at the
        // perfect moment. At 0.75 it stands at 0.5, and at 1.1 at 1.2, so it is not held at the
        // end of the bar.
        float way = hint.marker.Node.LocalPosition.X / -hint.initMarkerX;
        Assert.Equal(2 * t - 1, way, 0.001f);
    });

    [Fact]
    public void The_zones_are_their_share_of_the_bar_and_none_before_it_has_a_length() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        var hint = InPlay.TimingHint;
        (hint.perfectDelay, hint.dynamicPerfectTimingMaxDelay) = (0, 0.1f);
        hint.UpdateHintMeters();
        Assert.Equal((0, 0), (hint.yellow.Node.LocalScale.X, hint.green.Node.LocalScale.X));
        hint.perfectDelay = 0.5f;
        Batsman.EARLY_TIMING_SECS = 0.25f;
        hint.UpdateHintMeters();
        // The shares are 0.25 / 0.5 = 0.5 for yellow and 0.1 / 0.5 = 0.2 for green.
        Assert.Equal((0.5f, 0.2f), (hint.yellow.Node.LocalScale.X, hint.green.Node.LocalScale.X));
        // A defensive shot has no early limit on the bar: yellow fills its whole length.
        InPlay.Batsman.SetSelectedShot(Batsman.SHOT_DIR_DEFENSE, 1);
        hint.UpdateHintMeters();
        Assert.Equal(1, hint.yellow.Node.LocalScale.X);
    });

    [Fact]
    public void A_power_up_is_counted_by_balls_that_count() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        // Four are owned at the start and one use lasts three deliveries, which gives the numbers
        // expected below: activating leaves 4 - 1 = 3 in stock, and 3 balls to go.
        Player.GetsSettings("""
            {"Upgradables":[{"Key":"BattingPowerupTiming","Name":"Timing","InitValue":12,"InitBalance":4,"MaxBalance":5,
             "InitPurchaseCost":40,"LastsForDeliveries":3,"ValueIncrAddToProgressIndx":-1,"Upgrades":[]}]}
            """);
        var (button, u) = (Display.btnBoostTiming, UpgradesService.Get()!.GetUpradable("BattingPowerupTiming")!);
        button.PopulateUI();
        Assert.False(button.Node.ActiveSelf, "shown in practice");
        Globals.gameMode = GameMode.HighScore;
        u.Activate("Test");
        button.PopulateUI();
        Assert.Equal((true, "3", "3"), (button.Node.ActiveSelf, button.lblCount.Text, button.lblActiveFor.Text));
        // One boost goes through all three rows in this order, so the 2 after the legal ball also
        // shows that the two before it took nothing. The return value tells whether the delivery
        // was counted.
        foreach (var (type, left) in ((ePitchType, int)[])[(ePitchType.Ball, 3), (ePitchType.None, 3), (ePitchType.Legal, 2)])
        {
            Assert.Equal(type == ePitchType.Legal, InPlay.Batting.OnDeliveryFinished(type, true));
            Assert.Equal((left, left.ToString()), (u.nActivated, button.lblActiveFor.Text));
        }
        // A replayed ball is legal too, yet it must not use up the boost a second time.
        InPlay.Match.bIsReplaying = true;
        Assert.False(InPlay.Batting.OnDeliveryFinished(ePitchType.Legal, true));
        InPlay.Match.bIsReplaying = false;
        // He let it pass, and the settings are kind to that.
        Batsman.defenceOrLeaveAloneConsumesPowerup = false;
        InPlay.Batsman.SetSelectedShot(Batsman.SHOT_DIR_LEAVEALONE, 0);
        Assert.False(InPlay.Batting.OnDeliveryFinished(ePitchType.Legal, true));
        Assert.Equal(2, u.nActivated);
        // The mode is static and was changed above, so it is put back before the test ends.
        Globals.gameMode = GameMode.Practice;
        Fresh.TakeErrors();
    });

    [Fact]
    public void A_text_over_the_pitch_stays_within_its_width() => Fresh.Run(static () =>
    {
        var node = Scenes.Persistent.Add("Text");
        var mesh = node.Add<Text3D>(static t => t.Size = 1);
        var text = node.Add<SmartTextMesh>();
        // Two blanks in a row must survive when no width is set.
        text.Text = "One  two";
        Assert.Equal("One  two", mesh.Text);
        mesh.Text = "WWWW";
        // Half of Bounds.X serves as the width here and in the check below. The limit is four
        // letters plus a hair, so that rounding cannot push a full line over it.
        text.MaxWidth = mesh.Bounds.X / 2 + 0.01f;
        text.Text = "WWWWWWWWWW i";
        // Letters are equally wide here, and so is a blank.
        Assert.Equal(string.Join(Environment.NewLine, "WWWW", "WWWW", "WW", "i "), mesh.Text);
        foreach (var line in mesh.Text.Split(Environment.NewLine))
        {
            // The mesh itself is the ruler: it takes one line at a time without its trailing
            // blank, is measured, and gets the whole text back for the next round.
            string all = mesh.Text;
            mesh.Text = line.TrimEnd();
            Assert.True(mesh.Bounds.X / 2 <= text.MaxWidth, line);
            mesh.Text = all;
        }
        // Width 0 means no limit. The text is not set again, so the unbroken string has to be kept
        // apart from what the mesh shows.
        text.MaxWidth = 0;
        Assert.Equal("WWWWWWWWWW i", mesh.Text);
    });
}
