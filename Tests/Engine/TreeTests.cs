/*
 * Checks how scenes load and unload, what failed lookups return, and how a node keeps its pose
 * under a new parent. The attributed methods supply scenes and a template that the tests ask for
 * by name. Loading in the background moves on with `Fresh.Steps`, so those tests count frames
 * against `Scenes.LoadFrames`.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Scenes, templates and places in the tree.</summary>
public class TreeTests
{
    [Scene("TreeTests.Ground")]
    private static void Ground(Scene scene)
    {
        scene.Add("Ground", static n => n.Add("Players").Add("striker"));
        scene.Add("Stand");
    }

    [Scene("TreeTests.Broken")]
    private static void Broken(Scene scene) => throw new InvalidOperationException("no grass");

    [Template("TreeTests/Ball")]
    private static Node Ball() => new("ball");

    [Fact]
    public void Scenes_load_beside_each_other_and_go_one_by_one() => Fresh.Run(() =>
    {
        var order = new List<string>();
        // Three loads of the same layout run side by side: one is held back from activation, and
        // the other two differ in priority. The one with the higher priority must complete first
        // although it was asked for last.
        var held = Scenes.LoadAsync("TreeTests.Ground", allowActivation: false)!;
        var low = Scenes.LoadAsync("TreeTests.Ground")!;
        var high = Scenes.LoadAsync("TreeTests.Ground")!;
        high.Priority = 1;
        low.Completed = _ => order.Add("low");
        high.Completed = _ => order.Add("high");
        var progress = new List<float>();
        for (int i = 0; i < Scenes.LoadFrames; i++)
        {
            Assert.False(low.IsDone);
            progress.Add(low.Progress);
            Fresh.Steps();
        }
        Assert.Equal(["high", "low"], order);
        Assert.Equal((1f, true, "TreeTests.Ground"), (low.Progress, low.IsDone, low.Scene!.Name));
        Assert.True(progress[0] == 0 && progress[^1] is > 0 and < 1);
        // Further frames do not finish a load that may not activate; one step after permission it
        // is there as the third scene.
        Fresh.Steps(10);
        Assert.False(held.IsDone);
        held.AllowActivation = true;
        Fresh.Steps();
        Assert.Equal(3, Scenes.Loaded.Count);

        // All three scenes contain this path, and the lookup yields the node of the first one
        // loaded. `Persist` takes it out of that scene, so it outlives the unloading, and the same
        // path then leads to a copy in another scene.
        var striker = Scenes.FindNode("/Ground/Players/striker")!;
        Assert.Same(striker.Scene, Scenes.Loaded[0]);
        Assert.Equal(["Ground", "Stand"], striker.Scene!.Roots.Select(static r => r.Name));
        Scenes.Persist(striker);
        Scenes.Unload(Scenes.Loaded[0]);
        Assert.True(striker.Exists());
        Assert.Equal(2, Scenes.Loaded.Count);
        Assert.NotNull(Scenes.FindNode("/Ground/Players/striker"));
    });

    [Fact]
    public void What_cannot_be_loaded_is_none_and_never_throws() => Fresh.Run(() =>
    {
        Assert.Null(Scenes.Load("TreeTests.Nowhere"));
        Assert.Null(Scenes.LoadAsync("TreeTests.Nowhere"));
        var broken = Scenes.LoadAsync("TreeTests.Broken")!;
        Fresh.Steps(Scenes.LoadFrames);
        // A layout that throws still ends its load, with full progress and no scene, so code that
        // waits for `IsDone` is not stuck.
        Assert.Equal((true, 1f, null), (broken.IsDone, broken.Progress, broken.Scene));
        // Counted before the resource lookups, so these errors stem from the scene calls alone.
        Assert.Equal(4, Fresh.TakeErrors().Length);

        Assert.Null(Resources.Instantiate("TreeTests/Nothing"));
        Assert.Null(Resources.Text("Text/Nothing"));
        Assert.Null(Resources.Bytes("../Engine.dll"));
        Assert.Null(Resources.Load<Mesh>("mesh/nothing"));
        Assert.Null(Scenes.FindNode("/Nowhere/at/all"));
        Assert.Equal("/ball", Resources.Instantiate("TreeTests/Ball")!.Path);
    });

    [Fact]
    public void A_node_keeps_its_place_in_the_world_when_asked() => Fresh.Run(() =>
    {
        var stand = Scenes.Persistent.Add("stand");
        (stand.LocalPosition, stand.LocalEuler, stand.LocalScale) = (new Vector3(10, 0, 0), new Vector3(0, 90, 0), new Vector3(2));
        var ball = Scenes.Persistent.Add("ball");
        ball.LocalPosition = new Vector3(1, 2, 3);
        // The version counts changes of the pose in the world: one for the new parent and one more
        // when that parent moves, although the ball itself is not touched.
        int version = ball.PoseVersion;
        ball.SetParent(stand, keepWorldPose: true);
        Assert.True(Vector3.Distance(new Vector3(1, 2, 3), ball.Position) < 1e-4f);
        // Under a parent of scale 2 the ball needs 0.5 to keep its size.
        Assert.Equal(new Vector3(0.5f), ball.LocalScale);
        Assert.Equal(version + 1, ball.PoseVersion);
        stand.LocalPosition = default;
        Assert.Equal(version + 2, ball.PoseVersion);
        // The stand went from x = 10 to 0 and took the ball along, from 1 to -9.
        Assert.True(Vector3.Distance(new Vector3(-9, 2, 3), ball.Position) < 1e-4f);
        // The ball is already below the stand, so this would close a circle in the tree.
        Assert.Throws<ArgumentException>(() => stand.Parent = ball);
    });
}
