/*
 * Forces misses into several cells, once as striker and once as keeper, and checks the picture of
 * the scene that follows. The figures and the ball on the pitch are compared before, during and
 * after it, and each round ends with a new match so that the next cell starts afresh.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The scene after a miss: he who failed is near, and behind him the other side is glad.</summary>
public class AfterMissTests
{
    private static CharacterBase Own => Globals.IsPlayerStriking() ? Globals.striker : Globals.keeper;
    private static CharacterBase Lucky => Globals.IsPlayerStriking() ? Globals.keeper : Globals.striker;
    /// <summary>
    /// In the order of the player's own man, the other one and the ball. During the scene only the
    /// middle one is active, as the man who failed is then shown by a figure of the scene's own.
    /// </summary>
    private static (bool, bool, bool) Seen => (Own.Node.ActiveInTree, Lucky.Node.ActiveInTree, InPlay.Ball.Node.ActiveInTree);

    [Theory]
    [InlineData(GameMode.PenaltyStrikeRelax)]
    [InlineData(GameMode.PenaltySaveRelax)]
    public void The_lucky_one_is_seen_beside_him_wherever_the_ball_went(GameMode gm) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        UserSettings.SlowMo = false;
        int[] cells = [0, 8, 13, 18, 26];
        foreach (int cell in cells)
        {
            Fresh.StepUntil(static () => ((GMContPenaltyBase)InPlay.Controller).GetState() == GMContPenaltyBase.State.CellSelect, 10);
            Assert.Equal((true, true, true), Seen);
            // Puts the kick into the game's next update instead of between two steps.
            TimerService.Get()!.ExecuteOnNextUpdate(() => Trial.Kick(good: false, cell));
            Fresh.StepUntil(Globals.cutsceneManager.IsActive, 8);
            for (int i = 0; i < 3; i++)
            {
                // Looks 2, 30 and 58 steps into the scene, so that a figure drifting out of place
                // is noticed.
                Fresh.Steps(i == 0 ? 2 : 28);
                Assert.Equal((false, true, false), Seen);
                var camera = StadiumView.Scene()!;
                var man = Globals.cutsceneManager.Node.GetAllBelow<Figure>().Single();
                float he = camera.WorldToScreen(man.Node.FindDeep("Bip01")!.Position).X,
                    other = camera.WorldToScreen(Lucky.transRootBone.Position).X;
                // On a screen 1000 wide with the loser at 600, the other must stand between 120
                // and 520: inside the picture, and clearly to his left.
                Assert.True(other > 0.12f * Screen.Width && other < he - 0.08f * Screen.Width, $"cell {cell}: {other:0} beside {he:0}");
            }
            // Once it ends by itself, and then somebody leaves in the middle of it.
            if (cell == 0) Fresh.StepUntil(static () => !Globals.cutsceneManager.IsActive(), 3);
            else Globals.cutsceneManager.Abort();
            Assert.Equal((true, true, true), Seen);
            InPlay.Match.StartNewMatch();
        }
    });
}
