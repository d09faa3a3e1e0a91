/*
 * Covers two small helpers: the loading scene, watched step by step until the game scene has
 * replaced it, and the component that fits a touch area to the boxes below its node.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>What stands beside the match and is opened by nobody.</summary>
public class AsideTests
{
    [Fact]
    public void The_bare_loading_scene_gives_way_to_the_match() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        var loading = Scenes.Load("Loading")!;
        var label = loading.Roots[0].GetBelow<Label>()!;
        var said = new List<string>();
        // The label is read before the scenes are checked, so the first text is caught even if
        // loading ends quickly.
        Fresh.StepUntil(() =>
        {
            if (label.Text is { Length: > 0 } text) said.Add(text);
            return Scenes.Find("Game") is not null && Scenes.Find("Loading") is null;
        });
        Assert.StartsWith("Loading 0", said[0]);
        Assert.EndsWith("% (1)", said[0]);
        Assert.NotNull(Globals.cricketSceneScript);
    });

    [Fact]
    public void A_touch_area_follows_what_it_belongs_to() => Fresh.Run(static () =>
    {
        var node = Scenes.Persistent.Add("Area");
        node.Add("Box").Add<Box>(static b => (b.Width, b.Height) = (40, 20)).Node.LocalPosition = new(10, 0, 0);
        var helper = node.Add<BoxColliderHelper>();
        Fresh.Steps(2);
        var box = node.Need<BoxCollider>();
        // The size comes from the child's box and the center from the child's position. Having
        // done its work the helper switches itself off.
        Assert.Equal((new Vector3(40, 20, 0), new Vector3(10, 0, 0), false), (box.Size, box.Center, helper.Enabled));
        node.GetBelow<Box>()!.Width = 60;
        // No step lies between this and the check, so enabling must measure again at once.
        helper.Enabled = true;
        Assert.Equal((60, false), (box.Size.X, helper.Enabled));
    });
}
