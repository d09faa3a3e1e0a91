/*
 * Loads one trial scene per test, works it with a play script of taps and key presses, and then
 * reads the state of the balls or scenes. Balls looks through the loaded scenes anew at each call,
 * so that balls thrown or deleted in the meantime are counted rightly.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The scenes in which something is tried by hand.</summary>
public class TestSceneTests
{
    private static List<Node> Balls() =>
        [.. Scenes.Loaded.SelectMany(static s => s.Roots).SelectMany(static r => r.GetAllBelow<RigidBody>()).Select(static b => b.Node)];

    [Fact]
    public void A_thrown_ball_stays_in_the_net_until_it_is_deleted() => Fresh.Run(static () =>
    {
        Scenes.Load("LauncherTest");
        Fresh.Steps(30);
        Fresh.Play("tap 760 300\nwait 3");
        var ball = Assert.Single(Balls()).Position;
        // In the net: between -107.5 and -95 on the Z axis.
        Assert.InRange(ball.Z, -95 - 2.5f * 5, -95);
        Fresh.Play("press High\npress Low\ntap 500 300\nwait 0.5");
        // The second tap adds a ball to the first, and of the two quality buttons the last one
        // pressed holds.
        Assert.Equal((2, 0), (Balls().Count, Quality.Level));
        Fresh.Play("press Delete thrown\nwait 0.5");
        Assert.Empty(Balls());
    });

    [Fact]
    public void A_pushed_ball_rolls_and_comes_back() => Fresh.Run(static () =>
    {
        Scenes.Load("ForceTest");
        Fresh.Steps(30);
        var places = Balls().Select(static b => b.Position).ToList();
        Fresh.Play("press Impulse\nwait 0.3");
        // The lower bound shows that the push worked at all, the upper that the ball was not flung
        // away.
        Assert.InRange(Vector3.Distance(places[0], Balls()[0].Position), 0.1f, 20);
        Fresh.Play("press Reset\nwait 0.3\npress force x\nwait 0.3\nkey Backspace\ntype x\nkey Enter\nwait 0.3\nsee 0.0");
        // Compared exactly and in order, so each ball must be back on its own place.
        Assert.Equal(places, Balls().Select(static b => b.Position));
    });

    [Fact]
    public void All_scenes_can_be_stepped_through() => Fresh.Run(static () =>
    {
        Scenes.Load("NextSceneTest");
        Fresh.Play("wait 1\npress btnNext\nwait 1\npress btnPrev\nwait 1");
        Assert.Equal(2, Scenes.Loaded.Count);
    });
}
