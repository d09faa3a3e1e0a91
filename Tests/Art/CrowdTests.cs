/*
 * Plays kicks and splash scenes and reads from the shared Graphics.Crowd and Graphics.CrowdLight
 * how the stands react. The kick test enters a mode, picks Brazil, forces one goal and one miss,
 * then compares the crowd's colours with the kit of the player's own man. The splash test switches
 * between two backdrops. Both step the game until the mood has had time to change.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The stands follow the play.</summary>
public class CrowdTests
{
    private static GMContPenaltyBase Controller => (GMContPenaltyBase)InPlay.Controller;
    private static float Mood => Graphics.Crowd.Y;

    private static float Apart(Color a, Color b) => new Vector3(a.R - b.R, a.G - b.G, a.B - b.B).Length();

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo, true)]
    [InlineData(GameMode.PenaltySaveTurbo, false)]
    public void Two_nations_wear_what_their_men_wear_and_take_a_kick_as_theirs(GameMode gm, bool strikes) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
        InPlay.Match.StartNewMatch();
        foreach (bool goal in (bool[])[true, false])
        {
            Controller.ForceKick(4, goal);
            Fresh.StepUntil(static () => Mood != 0, 5);
            // The mood is 1 when the kick went the player's way: a goal when he strikes, no goal
            // when he keeps. A goal against his keeper gives true == false, so -1.
            Assert.Equal(goal == strikes ? 1 : -1, Mood);
            Fresh.StepUntil(static () => Mood == 0, 6);
            Globals.cutsceneManager.Abort();
            InPlay.Match.StartNewMatch();
            Fresh.Steps(2);
        }

        // The player's own man is the striker or the keeper, depending on the mode.
        var own = strikes ? Globals.striker.Node : Globals.keeper.Node;
        var people = Globals.transGame.Find("Stadium")!.GetAllBelow<MeshRenderer>(includeInactive: true).First(static r =>
            r.Material.Shading == Shading.Crowd).Material;
        Fresh.StepUntil(static () => Veil.IsShown, 20);
        Assert.True(Apart(people.GetColor("_Clr1"), Color.Rgb(0xFFDC00)) < 0.35f);
        Assert.True(Apart(people.GetColor("_Clr1"), own.Find("Upper")!.Need<MeshRenderer>().Material.GetColor("_Clr1")) < 0.35f);
        // The third colour must stand apart from the first, or the stands would look like one
        // nation.
        Assert.True(Apart(people.GetColor("_Clr1"), people.GetColor("_Clr3")) > 0.25f);
        Fresh.Steps(90);
        Assert.Equal((0, 0.78f), (Mood, MathF.Round(Graphics.CrowdLight, 2)));
    });

    [Fact]
    public void The_party_ends_with_the_winners_and_begins_again_with_them() => Fresh.Run(static () =>
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 1");
        // The second round shows that the cheer starts again after the menu backdrop has ended it.
        for (int i = 0; i < 2; i++)
        {
            Splash.ShowFigures("Backdrops/cheer");
            Fresh.Steps(120);
            Assert.Equal(1, Mood);
            Splash.ShowFigures("Backdrops/menu");
            Fresh.Steps(45);
            Assert.Equal(0, Mood);
        }
    });
}
