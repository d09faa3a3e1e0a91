/*
 * Checks the display of a match under the player's own settings: its controls stay usable when
 * they are nearly transparent, the marks of the help keep apart, and size and opacity are stepped
 * through and saved. Matches are entered through KickTests.Enter, and UntilPlayerChooses waits
 * until a cell of the goal is shown, the moment at which the buttons are pressed. The saving is
 * checked by two runs that share one data folder.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The display of a match as the player wants it.</summary>
public class MatchLayoutTests
{
    /// <summary>
    /// The cast holds only inside a penalty match, so enter one first.
    /// </summary>
    private static GMHUDPenaltyBase Hud => ((GMContPenaltyBase)InPlay.Controller).Hud;
    private static void UntilPlayerChooses() => Fresh.StepUntil(static () => Hud.CellShown >= 0, 10);

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo)]
    [InlineData(GameMode.PenaltyStrikeRelax)]
    [InlineData(GameMode.PenaltySaveTurbo)]
    [InlineData(GameMode.PenaltySaveRelax)]
    [InlineData(GameMode.PenaltyShootoutTurbo)]
    [InlineData(GameMode.PenaltyShootoutRelax)]
    public void However_pale_everything_stays_in_reach(GameMode gm) => Fresh.Run(() =>
    {
        // The text alone changes nothing in the running game; LoadFromPlayerPrefs has to read it
        // before the match is entered.
        Prefs.SetText(UserSettings.STR_CONTROLS_ALPHA, "0.2");
        UserSettings.LoadFromPlayerPrefs();
        bool run = Modes.Of(gm)!.IsRun;
        KickTests.Enter(gm, run ? SubGameMode.None : SubGameMode.PenaltyShootout03);
        UntilPlayerChooses();
        if (run)
        {
            // A run with some score is begun anew, and the Head start and btnMysteryBox pages are
            // opened and left with Escape. Each time the match must come back to the player's
            // choice.
            Trial.Score(60);
            InPlay.Match.StartNewMatch();
            UntilPlayerChooses();
            Fresh.Play("press Head start\nuntil chk25\nwait 0.5\nkey Escape\nwait 0.5");
            UntilPlayerChooses();
            Fresh.Play("press btnMysteryBox\nuntil Open\nwait 0.5\nkey Escape\nwait 0.5");
            UntilPlayerChooses();
        }
        Fresh.Play("press btnHelp\nwait 3");
        Assert.True(CSHMasterButton.IsOpen);
        // Its key opens a question mark now.
        Assert.NotNull(PlayScript.Run("see Stop on the star"));
        // The chance, the ring and the star; in a run the score too.
        Assert.InRange(Globals.transUIRootHUD.Root.GetAllBelow<CSHButton>().Count, run ? 4 : 3, 7);
        NoMarkLiesOnAnother();
        Fresh.Play("press btnHelp\nwait 0.5\nsee Stop on the star\npress pause\nuntil Resume");
        // Single fails both when no pale panel is found and when two differ, so all of them share
        // the chosen 0.2.
        Assert.Equal(0.2f, Hud.Node.GetAllBelow<Pale>().Select(static p => p.Node.Need<Panel>().Alpha).Distinct().Single());
        // The pause ends the help, which would shine through it.
        Fresh.Play("press Resume\nwait 0.5\npress btnHelp\nwait 3\npress pause\nuntil Resume");
        Assert.Empty(Globals.transUIRootHUD.Root.GetAllBelow<CSHButton>());
        Fresh.Play("press Resume\nwait 0.5");
        // Leaving the pause must set time going again and must not bring the help back.
        Assert.Equal((1, false), (Time.TimeScale, CSHMasterButton.IsOpen));
    });

    /// <summary>Wherever the ring stops, and wherever the star is.</summary>
    private static void NoMarkLiesOnAnother()
    {
        // One number runs through all pairs: the quotient is the ring and the remainder the star.
        // Number 1 is ring 0 with star 1, and the pairs where both share a cell are included.
        for (int cells = 0; cells < GoalCells.Count * GoalCells.Count; cells++)
        {
            var (ring, star) = (cells / GoalCells.Count, cells % GoalCells.Count);
            Hud.grid.ShowHighlight(ring, ring == star);
            Hud.grid.ShowBest(star);
            // The marks are read only after a step, which lets them follow the ring and the star.
            Fresh.Steps();
            var marks = Globals.transUIRootHUD.Root.GetAllBelow<CSHButton>().Select(static m => m.Node.Position).ToArray();
            for (int i = 0; i < marks.Length; i++)
                for (int j = 0; j < i; j++)
                    Assert.True(Vector3.Distance(marks[i], marks[j]) >= 40, $"ring {ring}, star {star}: {marks[i]} and {marks[j]}");
        }
    }

    [Fact]
    public void Sizes_and_transparency_step_round_and_stay()
    {
        // The second run gets the same folder and so starts from what the first one saved.
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            UISettings.LoadAndShow(null);
            Fresh.Play("until Settings\nwait 0.5\npress Match layout\nuntil CustomizeHUD\nwait 0.5");
            SamplesStandOverTheGoal();
            // The fourth press comes round to "0" again, so there are three sizes. Opacity stops
            // at its second step, which is the index 1 expected in the next run.
            foreach (var size in (string[])["0", "0.8", "1", "0"]) Fresh.Play($"press OnBtnMilestones\nwait 0.1\nsee Size: {size}");
            foreach (var alpha in (string[])["0.2", "0.4"]) Fresh.Play($"press OnBtnTransparency\nwait 0.1\nsee Opacity: {alpha}");
            Fresh.Play("key Escape\nuntil Country");
        }, data);
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Assert.Equal((0, 1), (UserSettings.GetMilestonesSizeIndex(), UserSettings.GetControlsAlphaIndex()));
            // "7" is none of the sizes, and a stored text like that falls back to "1".
            Prefs.SetText(UserSettings.STR_MILESTONES_SIZE, "7");
            UserSettings.LoadFromPlayerPrefs();
            Assert.Equal("1", UserSettings.MilestonesSize);
        }, data);
    }

    private static void SamplesStandOverTheGoal()
    {
        var seen = WordsInView.Seen(BaseScreen.Front!.uiCam!).ToArray();
        int pieces = 0;
        // Sides hold left, right, top and foot in this order, and here they grow downwards:
        // "above" means a smaller number.
        foreach (var (node, _, (left, right, top, foot)) in seen.Select(static p => (p.Node, p.Look, Of(p.Sides))))
        {
            if (!node.Contains("/Milestones/") && !node.Contains("/Controls/") && !node.Contains("/OnBtn")) continue;
            // There is a stand and a goal in each half of the 1280 wide window; 640 is its middle,
            // and a piece is measured against those of its own half.
            var (stand, goal) = (Beside("/Stand"), Beside("/Goal"));
            Assert.True(left >= stand.Left && right <= stand.Right, node);
            // Buttons lie below the stand, while samples lie within it and end above the goal.
            Assert.True(node.Contains("/OnBtn") ? top >= stand.Foot : top >= stand.Top && foot <= goal.Top, node);
            pieces++;

            (float Left, float Right, float Top, float Foot) Beside(string name) =>
                Of(seen.Single(p => p.Node.EndsWith(name, StringComparison.Ordinal) && p.Sides.X < 640 == left < 640).Sides);
        }
        // A renamed node would slip through the filter unchecked, so the number of pieces is
        // checked as well.
        Assert.InRange(pieces, 15, 40);

        static (float Left, float Right, float Top, float Foot) Of(Vector4 sides) => (sides.X, sides.Y, sides.Z, sides.W);
    }
}
