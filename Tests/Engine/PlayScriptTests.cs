using DuridaRuvir;

namespace Tests;

public class PlayScriptTests
{
    [Scene("PlayScriptMenu")]
    private static void Layout(Scene scene) => scene.Add("Menu", n =>
    {
        n.Add<UICamera>();
        n.Add("Title", t => t.Add<Label>(l => l.Text = "Pick a [ff0000]corner[-]\nnow"));
        n.Add("Faded", t => t.Add<Label>(l => (l.Text, l.Alpha) = ("Nobody reads this", 0)));
        n.Add("Off", b => b.Add<Button>(x => x.Interactable = false)).LocalPosition = new Vector3(100, 50, 0);
    });

    [Fact]
    public void It_waits_repeats_and_sees_what_a_player_sees() => Fresh.Run(() =>
    {
        var told = new List<string>();
        Assert.Null(PlayScript.Run("""
            wait 0.5          # half a second of frames
            repeat 3
              repeat 2
                wait 0.1
              end
            end
            repeat 0
              see what is not there
            end
            focus off
            wait 60           # time goes on, frames do not
            focus on
            """));
        Assert.Equal(30 + 6 * 6, Time.FrameCount);
        Assert.Equal(0.5 + 0.6 + 60, Time.RealTime, 0.001);

        Scenes.LoadAsync("PlayScriptMenu");
        Assert.Null(PlayScript.Run("until PlayScriptMenu\nsee pick a corner now\nlist", told.Add));
        Assert.Equal("""
            screens: PlayScriptMenu, Menu
            text      640  360  "Pick a corner now"
            button    740  310  Off (off)
            """, told.Single());
    });

    [Theory]
    [InlineData("see Nobody reads this", "not to be seen")]
    [InlineData("press Off", "off")]
    [InlineData("press Play", "no such button")]
    [InlineData("until GameScreen", "not there after 30 s")]
    [InlineData("wait 1\njump", "line 2, 'jump': is no step")]
    [InlineData("wait soon", "is no step")]
    [InlineData("repeat 2\nwait 1", "'end' is missing")]
    [InlineData("end", "is no step")]
    [InlineData("key Nothing", "is no step")]
    public void A_step_that_fails_says_what_was_there(string steps, string expected) => Fresh.Run(() =>
    {
        Scenes.Load("PlayScriptMenu");
        var failure = PlayScript.Run(steps);
        Assert.Contains(expected, failure);
        if (!failure!.Contains("is no step") && !failure.Contains("missing")) Assert.Contains("Pick a corner now", failure);
    });
}
