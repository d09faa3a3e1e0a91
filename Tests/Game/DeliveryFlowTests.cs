/*
 * Checks how a delivery runs from the struck ball to the next one, and what is shown in between.
 * Take puts the nets under a real Match that observes ball, batting, bowling and cutscenes, and
 * FieldingCheckTests supplies the fielder and the thrown ball. Further tests look at the parts
 * alone: how CutSceneManager queues, skips and words its scenes, and how MatchConfig reads a level
 * from the settings or falls back to its usual values.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>
/// The kick flow with a ball that is bowled: it waits for the field, tells in a word what came of it, and the next ball follows.
/// </summary>
public class DeliveryFlowTests
{
    /// <summary>
    /// From and To bound the seconds between the hit and the end of the delivery. OffTheBat tells
    /// whether the ball touched the bat, without which a catch is no wicket.
    /// </summary>
    private sealed record Stroke(string Caption, Vector3 Velocity, eOutType Out, eHitType Hit, float From, float To,
        bool OffTheBat = true);

    private static readonly Vector2 Man = new(-60, 60);

    // Watched until somebody has it or it is over the rope, 10 seconds at most; then a quarter of a second until it is dark.
    private static readonly Stroke[] Strokes =
    [
        new("OUT | Caught", new(-30, 49.03f, 30), eOutType.FlyOut, eHitType.None, 1, 2.4f),
        new("", new(-30, 49.03f, 30), eOutType.None, eHitType.None, 1, 2.6f, OffTheBat: false),
        new("", new(-30, 0, 30), eOutType.None, eHitType.None, 0.5f, 3),
        new("Four", new(60, 0, 60), eOutType.None, eHitType.HomeRun, 1.5f, 4),
        new("Six", new(60, 70, 60), eOutType.None, eHitType.HomeRun, 1.5f, 4),
    ];

    internal static Match Take()
    {
        NetsTests.Open();
        Fresh.Play("wait 0.5");
        FieldingCheckTests.Stand(Man);
        var match = InPlay.Match;
        // The match must be enabled and hear all four, as it is these events that move it from one
        // state to the next.
        match.Enabled = true;
        InPlay.Ball.observer = match;
        InPlay.Batting.observer = match;
        InPlay.Bowling.observer = match;
        Globals.cutsceneManager.observer = match;
        return match;
    }

    [Fact]
    public void A_ball_is_told_when_it_has_ended_and_counts_for_no_kick() => Fresh.Run(static () =>
    {
        var match = Take();
        int kicks = StatsService.Get()!.GetTotalKicks(), balls = 0;
        // The handler already there is kept and called first, since replacing it would cut off
        // whoever relies on the start of a delivery. The wrapper only adds the count.
        var next = InPlay.Practice.DeliveryStarted;
        InPlay.Practice.DeliveryStarted = () =>
        {
            next?.Invoke();
            balls++;
        };
        var captions = new List<string>();
        foreach (var s in Strokes)
        {
            (match.outType, match.hitType, match.pitchType, balls) = (eOutType.None, eHitType.None, ePitchType.Legal, 0);
            match.SetState(Match.State.BattingBowling);
            FieldingCheckTests.Thrown(new Vector3(0, 1, 4), s.Velocity);
            // Set after the throw and before the match is told of the hit, so that the match
            // judges this ball with the right flag.
            InPlay.Ball.collidedWithBat = s.OffTheBat;
            double hit = Time.GameTime;
            match.OnBallHittingBat(s.Velocity, 1);
            // The game is stepped until the match has its result, and the time is taken in game
            // seconds, not in those of the real clock.
            Fresh.StepUntil(() => !match.IsDeliveryResultPending(), 12);
            float waited = (float)(Time.GameTime - hit);
            string caption = Globals.cutsceneManager.IsActive() ? Globals.cutsceneManager.lblCutScene.Text : "";
            Assert.True(waited > s.From && waited < s.To, $"{s.Caption} after {waited:0.00} s");
            Assert.Equal((s.Caption, s.Out, s.Hit), (caption, match.outType, match.hitType));
            // One ball follows, and nothing is left of this one.
            Fresh.StepUntil(() => balls > 0, 4);
            // Thirty more frames give a second delivery the chance to start by mistake; the count
            // must still be 1.
            Fresh.Steps(30);
            Assert.Equal((1, false, 1), (balls, Globals.cutsceneManager.IsActive(), Time.TimeScale));
            Assert.True(Globals.pnlMain.Node.ActiveInTree && InPlay.Ball.IsInHand(), s.Caption);
        }
        Assert.Equal(kicks, StatsService.Get()!.GetTotalKicks());
        Assert.Empty(Fresh.TakeErrors());
    });

    [Fact]
    public void A_tap_ends_a_word_and_what_is_queued_follows_unless_all_is_skipped() => Fresh.Run(static () =>
    {
        Take();
        var told = new List<int>();
        var scenes = Globals.cutsceneManager;
        // Takes the place of the match as observer, so the completed scenes only land in the list.
        scenes.observer = new Ear(told);
        foreach (bool all in (bool[])[false, true])
        {
            told.Clear();
            scenes.StartCutScene(eCutSceneAnimType.umpireDeadBall, "Dead ball", CutSceneManager.BowlerIs.Bowler);
            scenes.EnqueueCutScene(eCutSceneAnimType.batsmanWalkIn);
            Fresh.Play("wait 0.5\nsee Dead ball");
            // A tap ends the first scene and lets the queued one play, and only the last is
            // reported. SkipAll drops the queue, so the report names the scene that was running.
            if (all) scenes.SkipAll();
            else Fresh.Play("tap 640 200\nwait 0.5\nsee New batter\nwait 1.6");
            Fresh.StepUntil(() => !scenes.IsActive(), 1);
            Assert.Equal([(int)(all ? eCutSceneAnimType.umpireDeadBall : eCutSceneAnimType.batsmanWalkIn)], told);
        }
        // Who leaves in the middle hears nothing of it later.
        told.Clear();
        scenes.StartCutScene(eCutSceneAnimType.umpireDeadBall, "Dead ball", CutSceneManager.BowlerIs.Bowler);
        scenes.EnqueueCutScene(eCutSceneAnimType.batsmanWalkIn);
        // Abort drops both scenes without a report. Three seconds are enough to show that nothing
        // follows late.
        scenes.Abort();
        Fresh.Play("wait 3");
        Assert.Equal((0, false), (told.Count, scenes.IsActive()));
    });

    /// <summary>
    /// Keeps the type of each scene reported, so a test sees both how many reports came and for
    /// which scene.
    /// </summary>
    private sealed class Ear(List<int> told) : CutSceneManager.Observer
    {
        public void OnCutSceneCompleted(int cutSceneType, string calledFrom) => told.Add(cutSceneType);
    }

    [Theory]
    [InlineData(ePitchType.Legal, eOutType.GroundOut, eRunsScoredType.None, eCutSceneAnimType.saveSimple, "OUT")]
    [InlineData(ePitchType.Legal, eOutType.PopOut, eRunsScoredType.None, eCutSceneAnimType.catchSimple, "OUT | Caught")]
    [InlineData(ePitchType.Legal, eOutType.FlyOut, eRunsScoredType.None, eCutSceneAnimType.catchDive, "OUT | Caught", eDiveType.Left)]
    [InlineData(ePitchType.Legal, eOutType.None, eRunsScoredType.Two, eCutSceneAnimType.saveRunning, "Two", eDiveType.None, 9f)]
    [InlineData(ePitchType.Legal, eOutType.None, eRunsScoredType.Two, eCutSceneAnimType.saveSimple, "Two", eDiveType.None, 8f)]
    [InlineData(ePitchType.Legal, eOutType.None, eRunsScoredType.Six, eCutSceneAnimType.batsmanHomeRunCeleb, "Six")]
    [InlineData(ePitchType.HitByPitch, eOutType.None, eRunsScoredType.None, eCutSceneAnimType.batsmanHitByPitch, "Hit by the ball")]
    [InlineData(ePitchType.Ball4Walk, eOutType.None, eRunsScoredType.None, eCutSceneAnimType.batsmanBall4Walk, "Fourth wide")]
    public void Each_end_has_its_word(ePitchType pitch, eOutType how, eRunsScoredType runs, eCutSceneAnimType scene, string word,
        eDiveType dive = eDiveType.None, float run = 0) => Fresh.Run(() =>
        {
            NetsTests.Open();
            // The status is filled in by hand, so no ball has to fly. Judge picks the scene and up
            // to two texts, which Caption joins as in "OUT | Caught". Two runs show the running
            // save at a distance of 9 and the simple one at 8, so the limit lies between them.
            var status = new Fielding.Status { runsScored = runs, diveType = dive, distCoveredByFielder = run };
            Assert.Equal(scene, CutSceneManager.Judge(pitch, status, how, out var first, out var second));
            Assert.Equal(word, CutSceneManager.Caption(first, second));
        });

    [Fact]
    public void A_level_is_read_whole_or_the_usual_one_is_played() => Fresh.Run(static () =>
    {
        GameServices.Start();
        Fresh.StepUntil(static () => PlayerProgressService.IsInitialized());
        Player.GetsSettings("""
            {"LevelConfig": {"ExpectedMarginMinMax": {"05nns": [-3, 7], "07Inns": [5, 1], "09Inns": ["wide", 2]}, "Levels": [
             [0, 1, 2, 0, 0.5, 0.25, 2, 30, 4, 3, 6, 8, 1.1], [0, 9, 9, 9, 2, 3, 4, 0, 0, 0, 0, 0, 1, 120, 0.5, -2], [1, 2], "none"]}}
            """);
        MatchConfig.Initialize();
        var c = MatchConfig.inst!;
        // Gives the curves known shapes, so that the offsets below can be worked out by hand.
        c.configCurves.AddRange([static t => t, static t => 2 * t, static t => 1 - t]);
        // Levels are counted from the end of the tutorials: game number first reads row 0, and
        // first + 1 reads row 1.
        int first = TutorialService.Get()!.GetTotalTutorials();

        c.LoadFromAppSettings(first, GameMode.TournamentInns5);
        Assert.Equal((30, 4, 3, 6, 8, 1.1f), (c.InitMargin, c.LossesMarginDelta, c.AbortsMarginDelta, c.LowEngHrs, c.LowEngMarginDelta,
            c.GetAssistF()));
        // The first row ends after 13 values, so target score, ad probability and cost take their
        // defaults.
        Assert.Equal((0, 1, 1), (c.GetTargetScore(), c.GetRewardAdProbF(), c.GetHCCostF()));
        // Values 1 to 3 of a row choose the curves and 4 to 6 scale them, at 5/20 = 0.25. That
        // gives 2 * 0.25 * 0.5 = 0.25, then -(1 - 0.25) * 0.25 = -0.1875, then 0.25 * 2 = 0.5.
        Assert.Equal((0.25f, -0.1875f, 0.5f), (c.GetOffsetRRR(5, 20), c.GetOffsetRRR_AI(5, 20), c.GetOffsetWFR_AI(5, 20)));
        Assert.Equal((-3, 7), (c.ClampExpectedMargin(-10), c.ClampExpectedMargin(10)));

        c.LoadFromAppSettings(first + 1, GameMode.TournamentInns7);
        // The cost of -2 is raised to 0.001.
        Assert.Equal((120, 0.5f, 0.001f), (c.GetTargetScore(), c.GetRewardAdProbF(), c.GetHCCostF()));
        // There is no curve 9, so the scales 2, 3 and 4 count as they are, the second one negated.
        Assert.Equal((2, -3, 4), (c.GetOffsetRRR(5, 20), c.GetOffsetRRR_AI(5, 20), c.GetOffsetWFR_AI(5, 20)));
        // The range [5, 1] is the wrong way round and is not used, so 50 passes unchanged.
        Assert.Equal(50, c.ClampExpectedMargin(50));
        Assert.Single(Fresh.TakeErrors());

        // A tutorial, a row that is too short, one that is no list, and a number past the last
        // row. InitForTutorial runs before each, so that values from an earlier level cannot be
        // mistaken for the usual ones.
        foreach (int game in (int[])[first - 1, first + 2, first + 3, first + 4])
        {
            c.InitForTutorial();
            c.LoadFromAppSettings(game, GameMode.TournamentInns9);
            Assert.Equal((0, 2, 0.8f, 0), (c.InitMargin, c.LossesMarginDelta, c.GetAssistF(), c.GetTargetScore()));
        }
        Assert.Equal(2, Fresh.TakeErrors().Length);
    });
}
