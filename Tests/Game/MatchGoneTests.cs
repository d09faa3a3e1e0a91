using DuridaRuvir;

namespace Tests;

/// <summary>The whole scene of the match can go: what still runs then finds none, and the next one is played like the first.</summary>
public class MatchGoneTests
{
    /// <param name="secs">After the kick was chosen: in its flight, in its result, in the next choice.</param>
    /// <param name="good">A bad one ends the run with its screens.</param>
    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo, true, 1)]
    [InlineData(GameMode.VuvodidOzavudUrovo, true, 2.5)]
    [InlineData(GameMode.PenaltySaveTurbo, false, 3)]
    [InlineData(GameMode.PenaltySaveTurbo, false, 8)]
    public void The_game_starts_over_in_the_middle_of_a_run(GameMode gm, bool good, float secs) => Fresh.Run(() =>
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 0.5");
        PlayerProgressService.Get()!.SetCountrySelection("FR, France");
        for (int round = 0; round < 2; round++)
        {
            Fresh.Play($"press {(gm == GameMode.PenaltySaveTurbo ? "Save" : "Strike")} Turbo\nwait 0.5\npress Play");
            Fresh.StepUntil(static () => SaveMeScreen.IsActive()
                || Globals.currGMController is GMContPenaltyBase { Hud.CellShown: >= 0 }, 10);
            // A lost run waits for an answer until its record has had a page.
            Assert.Equal(round == 1 && !good && secs < 8, SaveMeScreen.IsActive());
            if (!SaveMeScreen.IsActive())
            {
                Trial.Score(30);
                TimerService.Get()!.ExecuteOnNextUpdate(() => Trial.Kick(good));
            }
            Fresh.Play($"wait {secs}");
            InPlay.Hud.OnGoToMenuFromPauseScreen();
            MenuScreen.instance!.LoadScene("Splash");
            Assert.Equal((null, null, null, null), (Globals.match, Globals.ball, Globals.hud, Globals.currGMController));
            Fresh.Play("until Settings\nwait 3");
        }
    });
}
