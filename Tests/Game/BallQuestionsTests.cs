/*
 * Puts the game into situations that may raise a question during practice or in the nets, answers
 * it by script and checks what follows. Each table is run in order within one world, and its later
 * rows rely on settings and answers left by the earlier ones. A question stops the clock, and
 * after the answer time has to run again.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>What is asked about a ball: only when there is a reason, and the answer is heeded.</summary>
public class BallQuestionsTests
{
    [Fact]
    public void A_hint_comes_with_its_reason_and_not_again_when_it_was_sent_away() => Fresh.Run(static () =>
    {
        var match = DeliveryFlowTests.Take();
        int balls = 0;
        var next = InPlay.Practice.DeliveryStarted;
        // Wraps the handler that is already there and calls it first, so counting the balls does
        // not cut the game off from its own signal.
        InPlay.Practice.DeliveryStarted = () =>
        {
            next?.Invoke();
            balls++;
        };
        const string noShot = "Select Shot", slow = "msgLowFPSTitle";
        // Each row gives a frame length and the expected answer: 0.04 seconds, or 25 frames a
        // second, raises nothing, while 0.1, or 10 a second, does. The order matters, as the third
        // row turns the check off and the fifth sends the hint away for good.
        foreach (var (what, ask, frame, says, answer, follows) in ((string, Action, double, string, string, int)[])[
            ("quick enough", match.CheckForLowFPS, 0.04, "", "", 0),
            ("slow", match.CheckForLowFPS, 0.1, slow, "press msgOK", 1),
            ("slow, but he does not mind", () => { UserSettings.FPSCheck = false; match.CheckForLowFPS(); }, 0.1, "", "", 0),
            ("no direction", Runup, 0.016, noShot, "press msgOK", 0),
            ("none again", Runup, 0.016, noShot, "press Don't show this again\npress msgOK", 0),
            ("no more hints", Runup, 0.016, "", "", 0)])
        {
            // Fills more than a second with frames of the given length, so that the rate is
            // measured on them alone; with 0.1 that is about a dozen.
            for (double seconds = 0; seconds < 1.2; seconds += frame) World.Step(frame);
            // Cleared just before asking, so that only balls started by the question or its answer
            // count.
            balls = 0;
            ask();
            Fresh.Steps(30);
            Assert.Equal((what, says.Length > 0), (what, DialogService.Get().IsDialogActive()));
            if (says.Length == 0) continue;
            Assert.Equal(0, Time.TimeScale);
            Fresh.Play($"see {BaseScreen.Loc(says)}\n{answer}\nwait 0.8");
            Assert.Equal((what, follows, 1), (what, balls, Time.TimeScale));
        }
        Assert.Empty(Fresh.TakeErrors());

        void Runup()
        {
            // Without the delay the hint is due as soon as the runup starts, and the reset leaves
            // no shot selected, which is its reason.
            match.runupToShowSelectShowMsgDelay = 0;
            InPlay.Batting.GetHUD().Reset(false);
            match.OnRunupStarted();
            Fresh.Steps(60);
        }
    });

    /// <summary>
    /// Only a marginal ball with no way of being out leads to the review. The last row repeats the
    /// third and expects nothing, because the match has had its question.
    /// </summary>
    [Fact]
    public void A_close_one_is_asked_about_once_in_a_match() => Fresh.Run(static () =>
    {
        var match = DeliveryFlowTests.Take();
        foreach (var (marginal, how, asks) in ((bool, eOutType, bool)[])[
            (false, eOutType.None, false), (true, eOutType.FlyOut, false), (true, eOutType.None, true), (true, eOutType.None, false)])
        {
            (match.pitchType, match.outType, InPlay.Ball.lbwData.bMarginal) = (ePitchType.Legal, how, marginal);
            match.OnCutSceneCompleted((int)eCutSceneAnimType.none, "");
            Assert.Equal((marginal, how, asks), (marginal, how, Globals.cutsceneManager.IsActive()));
            if (asks) Fresh.Play("wait 0.5\nsee Review");
            Fresh.StepUntil(static () => !Globals.cutsceneManager.IsActive(), 4);
            Fresh.Steps(30);
            Assert.True(InPlay.Ball.IsInHand());
        }
        Assert.Empty(Fresh.TakeErrors());
    });

    /// <summary>
    /// Three cases: refused, agreed without a network, and agreed online. Only the last may send an
    /// event and a letter.
    /// </summary>
    [Theory]
    [InlineData("No", true, 0), InlineData("Yes", false, 0), InlineData("Yes", true, 1)]
    public void A_ball_is_reported_only_by_who_says_so_and_is_online(string answer, bool online, int reports) => Fresh.Run(() =>
    {
        Platform.Device = new TestDevice { HasNetwork = online };
        string letter = "";
        // Catches the address instead of opening it, and reports success if there was one.
        Platform.OpenAddress = url => (letter = url).Length > 0;
        NetsTests.Open();
        Player.GetsSettings("""{"URLs":{"SupportEmail":"us@example.com"}}""");
        Fresh.Play("wait 1");
        // Nothing has been bowled yet.
        Assert.NotNull(PlayScript.Run("press ReportDelivery"));
        new NetsRobot(NetsBatsman.Computer).Play(static () => 1 / 60.0);
        Fresh.Play($"wait 0.5\npress ReportDelivery\nwait 0.5\nsee Report Delivery\npress {answer}\nwait 0.8");
        // Read before the second question is answered, to be compared with what the letter
        // carries.
        var record = InPlay.Match.rData.ToString();
        if (reports > 0) Fresh.Play("press Yes\nwait 0.8");
        else if (!online) Fresh.Play($"see {BaseScreen.Loc("No Internet")}\npress msgOK\nwait 0.8");
        Assert.Equal(reports, Services.Events().Count(static e => e["event"].AsText == "ReportingDelivery"));
        // The text is escaped inside the address, so it has to be unescaped before the record can
        // be found in it.
        Assert.Equal(reports > 0, Uri.UnescapeDataString(letter).Contains(record));
        Assert.Equal((false, 1), (DialogService.Get().IsDialogActive(), Time.TimeScale));
        Assert.Empty(Fresh.TakeErrors());
    });
}
